/*
 * Keeps the archive of master data on the device up to date and hands out the deciphered tables.
 * _InitialDownload compares the archive's hash with the one the server names, downloads it if they
 * differ, and unpacks it into the cache folder. GetTable then reads from that folder, unless
 * AddTable has put a table of the same name in front. The flags HasLocalCache and LacksRoom tell
 * how the last run ended.
 */
#include "game/masterdata/archive/LocalDatabase.h"

#include <filesystem>
#include <fmt/format.h>
#include <unordered_map>

#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "engine/base/Http.h"
#include "engine/base/KeptFile.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/foundation/DeEncode.h"
#include "game/foundation/LocalFileHandler.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace LocalDatabase {
namespace {

// Counts whole downloads whose hash is compared; repeats after a failed connection happen inside
// Download and don't count.
constexpr int mostDownloads = 2;
constexpr float pauseAfterMismatch = 5;
constexpr float pauseAfterError = 1;

bool processing = false;
// Tables by name that take precedence over the files. Their text is enciphered like that of the
// files, since GetTable deciphers both.
std::unordered_map<std::string, std::string> serverAdd;

std::filesystem::path dir() {
    return LocalFileHandler::instance().dir() / "localcache";
}

std::filesystem::path archivePath() {
    return dir() / "local.zip";
}

std::optional<std::string> ReadTableFile(const std::string& tableName) {
    const auto path = dir() / tableName;
    auto text = engine::isSafeName(tableName) ? engine::readText(path) : std::nullopt;
    if (!text) engine::logInfo("[LocalDatabase] Get Table Failed: " + path.string() + " load nothing.");
    return text;
}

// While it lives, a download runs.
struct Processing {
    Processing() { processing = true; }
    ~Processing() { processing = false; }
};

// None when there is no archive, which differs from every wanted digest and so leads to a
// download.
Digest DigestOfArchive() {
    const auto bytes = engine::readKeptFile(archivePath());
    if (!bytes) return std::nullopt;
    return DeEncode::GetMd5Hash(*bytes);
}

// A failed connection is tried again without limit.
engine::Routine<> Download(std::string address) {
    while (true) {
        const auto request = engine::httpDownload(address, archivePath());
        while (!request->isDone()) {
            DownloadingProgress = request->progress();
            co_await engine::nextFrame();
        }
        if (request->outcome() == engine::HttpOutcome::Success) {
            DownloadingProgress = 1;
            co_return;
        }
        engine::logWarning("Download master data failed: " + request->error());
        // A DataError is taken as lack of room. Trying again wouldn't help, so the routine ends
        // and the caller must look at LacksRoom.
        LacksRoom = request->outcome() == engine::HttpOutcome::DataError;
        if (LacksRoom) co_return;
        co_await engine::seconds(pauseAfterError);
    }
}

// What lies there unchanged is not written again: most starts need neither time nor room for it.
bool ExtractZipFile(const std::filesystem::path& archiveFile, const std::string& password,
                    const std::filesystem::path& outFolder) {
    const auto archive = engine::ZipArchive::open(archiveFile, password);
    if (!archive) return false;
    for (size_t i = 0; i < archive->entries().size(); ++i) {
        const auto& entry = archive->entries()[i];
        // Names that isSafeName refuses are skipped without failing the whole archive.
        if (entry.isFolder || !engine::isSafeName(entry.name)) continue;
        const std::filesystem::path file = outFolder / entry.name;
        if (const auto present = engine::readKeptFile(file); present && archive->holds(i, *present)) continue;
        const auto content = archive->read(i);
        // Files written before this point stay. The next run finds them unchanged and goes on with
        // the others.
        if (!content) return false;
        engine::writeFile(file, *content);
    }
    return true;
}

bool Extract() {
    engine::logInfo("Extracting zip file");
    try {
        if (ExtractZipFile(archivePath(), "", dir())) return true;
        engine::logError("The master data can't be unpacked");
    } catch (const std::filesystem::filesystem_error& trouble) {
        // An error of the file system counts as lack of room, whereas an archive that can't be
        // read is only logged and leaves LacksRoom alone.
        engine::logWarning(std::string("The master data can't be unpacked: ") + trouble.what());
        LacksRoom = true;
    }
    return false;
}

}  // namespace

// A second call while one runs returns at once and leaves the flags to the first.
engine::Routine<> _InitialDownload(std::string url) {
    if (processing) co_return;
    // Lives in the routine's frame, so `processing` is cleared at every co_return below.
    const Processing untilTheEnd;
    HasLocalCache = LacksRoom = false;

    const Digest wanted = co_await GetClientDataMD5();
    // Without the server's digest nothing can be compared, so HasLocalCache stays false even if an
    // archive is there.
    if (!wanted) co_return;
    Digest present = DigestOfArchive();
    // With two downloads allowed, `retries` is 1 and then 0; a mismatch after the second makes it
    // -1 and ends the routine. An archive that already matches skips the loop.
    for (int retries = mostDownloads - 1; present != wanted; --retries) {
        if (retries < 0) co_return;
        engine::logInfo(fmt::format("Download master data ({}): {}", retries, url));
        // The random number varies the address, so a cache that goes by the whole address is less
        // likely to answer with an old copy.
        co_await Download(fmt::format("{}?r={}", url, engine::generalRandom().range(0, 500)));
        if (LacksRoom) co_return;
        present = DigestOfArchive();
        if (present != wanted) co_await engine::seconds(pauseAfterMismatch);
    }
    // Runs even when nothing was downloaded, which restores tables that are missing or changed in
    // the folder.
    HasLocalCache = Extract();
}

bool IsInitialFinish() {
    return !processing;
}

void ClearStaticData() {
    processing = false;
}

// A table that can't be found gives the empty text, one that can't be deciphered gives nothing.
// MasterTable::SetDataInfo empties its table for both.
std::optional<std::string> GetTable(const std::string& tableName) {
    const auto added = serverAdd.find(tableName);
    const auto text = added != serverAdd.end() ? added->second : ReadTableFile(tableName);
    if (!text) return "";
    return DeEncode::Decrypt(*text, DeEncode::cryptKey(), DeEncode::cryptIV());
}

// Counts only files directly in the folder, not those in subfolders such as "Map". A folder that
// can't be opened gives 0.
size_t GetSizeOfTables() {
    size_t bytes = 0;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(dir(), missing))
        if (file.is_regular_file() && file.path().extension() == ".json") bytes += file.file_size();
    return bytes;
}

void AddTable(const std::string& name, const std::string& table) {
    if (name.empty()) return;
    serverAdd[name] = table;
    // Maps read earlier may come from the replaced text, so they are dropped too.
    BattleMapData::ForgetMaps();
}

void ClearTable() {
    serverAdd.clear();
    BattleMapData::ForgetMaps();
}

}  // namespace LocalDatabase
