#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/Routine.h"

// Keeps the master data on the device: the archive as the server publishes it, and unpacked beside it one
// enciphered file a table.
namespace LocalDatabase {

// Asks the server for the digest of its present archive; none if it gave no answer. (game/net)
using Digest = std::optional<std::string>;
inline std::function<engine::Routine<Digest>()> GetClientDataMD5 = []() -> engine::Routine<Digest> {
    co_return std::nullopt;
};

// Downloads the archive from the address unless the device already has the server's present one, and unpacks
// it. Ends at once while another download runs.
engine::Routine<> _InitialDownload(std::string url);
bool IsInitialFinish();
void ClearStaticData();  // a new download may start

inline float DownloadingProgress = 0;  // 0 to 1
inline bool HasLocalCache = false;     // whether the tables of this run are the server's
inline bool LacksRoom = false;         // … and if not, whether it is because the device can't store them

// The deciphered text of a table file ("Card.json", "Map/…"): "" if there is none, nothing if it can't be
// deciphered.
std::optional<std::string> GetTable(const std::string& tableName);

// The bytes of all table files together, without the maps.
size_t GetSizeOfTables();

// Enciphered texts that stand for the table files of their names until they are cleared.
void AddTable(const std::string& name, const std::string& table);
void ClearTable();

}  // namespace LocalDatabase
