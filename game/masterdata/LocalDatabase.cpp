/*
 * Finds a table's enciphered text, first among those added in memory and then in the cache folder,
 * and deciphers it on each call. Nothing deciphered is kept here.
 */
#include "game/masterdata/LocalDatabase.h"

#include <filesystem>
#include <unordered_map>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "game/foundation/DeEncode.h"
#include "game/foundation/LocalFileHandler.h"

namespace LocalDatabase {
namespace {

// Holds the texts still enciphered, since GetTable deciphers both sources in the same way.
std::unordered_map<std::string, std::string> serverAdd;

std::filesystem::path dir() {
    return LocalFileHandler::instance().dir() / "localcache";
}

std::optional<std::string> ReadTableFile(const std::string& tableName) {
    const auto path = dir() / tableName;
    // The name is checked before the disk is touched; one that fails the check is logged and
    // treated like a missing file.
    auto text = engine::isSafeName(tableName) ? engine::readText(path) : std::nullopt;
    if (!text) engine::logInfo("[LocalDatabase] Get Table Failed: " + path.string() + " load nothing.");
    return text;
}

}  // namespace

std::optional<std::string> GetTable(const std::string& tableName) {
    const auto added = serverAdd.find(tableName);
    const auto text = added != serverAdd.end() ? added->second : ReadTableFile(tableName);
    // An absent table ends here as "", which keeps it apart from the empty optional of a failed
    // deciphering.
    if (!text) return "";
    return DeEncode::Decrypt(*text, DeEncode::cryptKey(), DeEncode::cryptIV());
}

void AddTable(const std::string& name, const std::string& table) {
    // A later text under the same name replaces the earlier one.
    if (!name.empty()) serverAdd[name] = table;
}

void ClearTable() {
    serverAdd.clear();
}

}  // namespace LocalDatabase
