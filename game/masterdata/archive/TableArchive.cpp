/*
 * Turns a folder of hand-edited JSON tables into enciphered texts, each named by its path in the
 * folder. ReadTable yields the compact, expanded text of a file or of a folder that stands for one
 * table, and EncipherTables enciphers the result. PackTables writes these texts into a zip and
 * returns its digest, while LoadTablesFrom gives them to LocalDatabase and then sets up the master
 * data.
 */
#include "game/masterdata/archive/TableArchive.h"

#include <algorithm>
#include <simdjson.h>
#include <stdexcept>
#include <vector>

#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "game/foundation/DeEncode.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/archive/ShortForms.h"

namespace fs = std::filesystem;

namespace {

std::vector<fs::path> TableFiles(const fs::path& folder) {
    std::vector<fs::path> files;
    for (fs::recursive_directory_iterator entry(folder); entry != end(entry); ++entry) {
        if (entry->path().extension() != ".json") continue;
        files.push_back(entry->path());
        // A folder named like "Card.json" counts as one table, so its files must not be listed as
        // tables of their own.
        entry.disable_recursion_pending();
    }
    // Directories are read in no fixed order. Sorting settles the order of the archive's entries
    // and of the joined parts, without which equal tables could give different digests.
    std::sort(files.begin(), files.end());
    return files;
}

// Without the blanks that only help a person. Enciphered text no longer compresses.
std::string ReadCompact(const fs::path& file) {
    const auto content = engine::readText(file);
    if (!content) throw std::runtime_error(file.string() + " can't be read");
    const simdjson::padded_string text(*content);
    // Minifying doesn't fully check the grammar, so the text is parsed first, only for the error;
    // the parsed tree is not used.
    simdjson::dom::parser parser;
    if (const auto error = parser.parse(text).error())
        throw std::runtime_error(file.string() + ": " + simdjson::error_message(error));
    // Minified text is never longer than its source, so the source's size is enough room until the
    // real length is known.
    std::string compact(text.size(), '\0');
    size_t length = 0;
    if (const auto error = simdjson::minify(text.data(), text.size(), compact.data(), length))
        throw std::runtime_error(file.string() + ": " + simdjson::error_message(error));
    compact.resize(length);
    return compact;
}

std::string ReadExpanded(const fs::path& file) {
    std::string text = ReadCompact(file);
    // Keys of short forms begin with $, so a file without this pair of characters skips the detour
    // through JsonValue.
    if (text.find("\"$") == std::string::npos) return text;
    try {
        engine::JsonValue table;
        engine::readJson(text, table);
        return engine::writeJson(ExpandShortForms(table));
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

// The lists, or the objects, of a folder's files as one.
std::string ReadJoined(const fs::path& folder) {
    std::string brackets, entries;
    for (const auto& file : TableFiles(folder)) {
        const std::string text = ReadExpanded(file);
        // The first and last characters tell the shape. A lone number or text fails the test
        // below, as does an object among lists.
        const std::string own = {text.front(), text.back()};
        if (brackets.empty()) brackets = own;
        if (own != brackets || (own != "[]" && own != "{}"))
            throw std::runtime_error(file.string() + ": doesn't fit the other files of its table");
        // An empty file adds nothing, not even a comma: [1,2], [] and [3] join to [1,2,3].
        if (text == own) continue;
        if (!entries.empty()) entries += ',';
        entries.append(text, 1, text.size() - 2);
    }
    return brackets.empty() ? "[]" : brackets.front() + entries + brackets.back();
}

std::vector<engine::ZipFile> EncipherTables(const fs::path& tables) {
    std::vector<engine::ZipFile> files;
    for (const auto& file : TableFiles(tables)) {
        const auto text = DeEncode::EncryptString(ReadTable(file), DeEncode::cryptKey(), DeEncode::cryptIV());
        if (!text) throw std::runtime_error("the keys of the settings don't fit the cipher");
        // Names are relative with forward slashes on every platform, such as "Map/a.json".
        files.push_back({file.lexically_relative(tables).generic_string(), *text});
    }
    return files;
}

}  // namespace

std::string ReadTable(const fs::path& table) {
    return fs::is_directory(table) ? ReadJoined(table) : ReadExpanded(table);
}

std::string PackTables(const fs::path& tables, const fs::path& archive) {
    if (!engine::writeZip(archive, EncipherTables(tables)))
        throw std::runtime_error("cannot write " + archive.string());
    // The digest is taken from the file as written, so it covers the very bytes a client
    // downloads.
    return DeEncode::GetMd5Hash(engine::readBytes(archive).value());
}

void LoadTablesFrom(const fs::path& tables) {
    // All files are read and enciphered before the first is added, so a broken one throws without
    // a partial load.
    for (const auto& [name, text] : EncipherTables(tables)) LocalDatabase::AddTable(name, text);
    MasterDataManager::SetupAtOnce();
}
