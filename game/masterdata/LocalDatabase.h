#pragma once

#include <optional>
#include <string>
#include <string_view>

// Keeps the master data on the device: one enciphered file a table, below the cache folder.
namespace LocalDatabase {

// The deciphered text of a table file ("Card.json", "Map/…"): "" if there is none, nothing if it can't be
// deciphered.
std::optional<std::string> GetTable(const std::string& tableName);

// Enciphered texts that stand for the table files of their names until they are cleared.
void AddTable(const std::string& name, const std::string& table);
void ClearTable();

}  // namespace LocalDatabase
