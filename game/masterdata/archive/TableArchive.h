#pragma once

#include <filesystem>
#include <string>

// Packs the tables of a folder, as a person edits them, into the archive that clients download: each *.json
// at its place in the folder, enciphered. Returns the archive's digest, by which a client knows whether its
// own is up to date; equal tables give equal archives. Throws std::runtime_error if a file is no JSON or the
// archive can't be written.
//
// A long table may be a folder of its name, "Card.json/": it is packed as its files, joined in their order.
std::string PackTables(const std::filesystem::path& tables, const std::filesystem::path& archive);

// One table as it is packed, with its short forms (ShortForms.h) written out. Throws as PackTables does.
std::string ReadTable(const std::filesystem::path& table);

// Loads the same tables without an archive: for the stand-in server, tools and tests.
void LoadTablesFrom(const std::filesystem::path& tables);
