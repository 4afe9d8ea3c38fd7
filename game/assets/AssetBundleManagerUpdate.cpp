// Bringing all bundles up to date: manifest, file list, downloads.
#include "game/assets/AssetBundleManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/assets/IsWebAddress.h"
#include "game/foundation/LocalFileHandler.h"

namespace AssetBundles {

namespace {

// Both ways to the manifest ask for this asset: ReadManifest from a folder and Initialize through
// an operation.
const std::string MANIFEST_ASSET = "AssetBundleManifest";
// In seconds. The pause between rounds of retries doubles from the first value up to the longest:
// 1, 2, 4, 8, 16, 30, 30.
constexpr double FIRST_PAUSE = 1;
constexpr double LONGEST_PAUSE = 30;

std::filesystem::path ShippedFolder() {
    return engine::device().assetFolder / Utility::GetPlatformName();
}

// LastInfos loads and PrepareAllAssetBundle saves under this name, so both must go through here.
// Each platform has its own list.
std::string SavedListName() {
    return "filelist_" + Utility::GetPlatformName();
}

// Keeps caches on the way from answering.
std::string WithRandomQuery(const std::string& address) {
    return address + "?R=" + std::to_string(engine::generalRandom().range(0, 99999));
}

// The manifest's bundle bears the platform's name and lies directly in the given folder. The
// result is null if that bundle does not open.
engine::AssetPtr<engine::Manifest> ReadManifest(const std::filesystem::path& folder) {
    const std::string name = Utility::GetPlatformName();
    const auto bundle = engine::Bundle::open(name, folder / name);
    return bundle ? bundle->get<engine::Manifest>(MANIFEST_ASSET) : nullptr;
}

// Reads a local path at once and a web address over several frames. A failure of either gives an
// empty text, so callers can't tell it from an empty file.
engine::Routine<std::string> FetchText(std::string address) {
    if (!IsWebAddress(address)) co_return engine::readText(address).value_or("");
    const auto request = engine::httpGet(WithRandomQuery(address));
    while (!request->isDone()) co_await engine::nextFrame();
    co_return request->error().empty() ? std::string(request->text()) : std::string();
}

// That of the last complete update, or else the one that came with the program.
FileList LastInfos() {
    std::string text = LocalFileHandler::instance().Load(SavedListName(), false).value_or("");
    if (text.empty()) text = engine::readText(ShippedFolder() / "filelist").value_or("");
    // Without any readable list the result is empty, and then NewFiles counts each entry of the
    // server's list as new.
    return ReadFileList(text).value_or(FileList());
}

}  // namespace

// -- Manifest --

void AssetBundleManager::SetSourceAssetBundleURL(const std::string& absolutePath) {
    // Nothing is put between the two parts, so the path has to bring its own slash: "data/" and a
    // platform folder "X" give "data/X/". StartDownload and FileSizeFetch append bare names to the
    // result.
    ins().m_BaseDownloadingURL = absolutePath + Utility::GetPlatformName() + "/";
}

AssetBundleManager::Operation AssetBundleManager::Initialize(const std::string& manifestAssetBundleName) {
    AssetBundleManager& self = ins();
    // From here until frame() takes the new manifest over, isInitDone() is false and ordinary
    // bundles can't be loaded.
    self.m_AssetBundleManifest = nullptr;
    // If the old manifest bundle stayed loaded, LoadAssetBundleInternal would only add a reference
    // to it and fetch nothing.
    self.bundles.Drop(manifestAssetBundleName);
    self.LoadShippedManifest();
    LoadAssetBundle(manifestAssetBundleName, true);
    // Kept apart from the list of operations so that frame() knows which one brings the manifest.
    self.manifestOperation =
        self.Await(manifestAssetBundleName, MANIFEST_ASSET, engine::typeKey<engine::Manifest>);
    return self.manifestOperation;
}

// Read once and then kept, even over later calls of Initialize. A failure is only logged:
// UsesShippedCopy then answers false and bundles come from the download address.
void AssetBundleManager::LoadShippedManifest() {
    if (!m_LocalAssetBundleManifest) m_LocalAssetBundleManifest = ReadManifest(ShippedFolder());
    if (!m_LocalAssetBundleManifest) engine::logInfo("Failed to load AssetBundle!");
}

// Works without downloads or waiting. A missing manifest throws, whereas a single bundle that does
// not open is left out.
void AssetBundleManager::OpenPackedBundles(const std::filesystem::path& platformFolder) {
    AssetBundleManager& self = ins();
    self.m_AssetBundleManifest = ReadManifest(platformFolder);
    if (!isInitDone()) throw std::runtime_error("there are no packed bundles in " + platformFolder.string());
    for (const std::string& name : BundleNames())
        if (auto bundle = engine::Bundle::open(name, platformFolder / name)) self.bundles.Add(bundle);
}

// -- The update --

engine::Routine<> AssetBundleManager::FileSizeFetch() {
    AssetBundleManager& self = ins();
    self.needToUpdateFileCount = 0;
    self.needToUpdateFileSize = 0;
    // If the server's text is no list, NewInfos becomes empty, both totals stay 0 and
    // PrepareAllAssetBundle saves nothing at its end.
    self.NewInfos = ReadFileList(co_await FetchText(self.m_BaseDownloadingURL + "filelist"));
    for (const AssetBundleFileInfo& file : NewFiles(self.NewInfos.value_or(FileList()), LastInfos())) {
        ++self.needToUpdateFileCount;
        self.needToUpdateFileSize += file.size;
    }
    engine::logInfo(fmt::format("[Total Size]:{} [count]:{}", ReadableSize(self.needToUpdateFileSize),
                                self.needToUpdateFileCount));
}

engine::Routine<> AssetBundleManager::PrepareAllAssetBundle(Tell tellNoRoom) {
    if (!isInitDone()) co_return;
    AssetBundleManager& self = ins();
    const std::vector<std::string> names = BundleNames();
    self.DownloadingMax = static_cast<int>(names.size());
    self.DownloadingCurrent = 0;
    for (const std::string& name : names) {
        // Waiting before each request keeps the bundles in sequence; only a bundle's dependencies
        // download alongside it. A name that already came in as a dependency just gains a
        // reference.
        co_await NoDownloads(tellNoRoom);
        LoadAssetBundle(name);
    }
    co_await NoDownloads(tellNoRoom);

    // There is no limit to the rounds: the loop ends only when the table of errors is empty after
    // a round.
    for (double pause = FIRST_PAUSE; !self.bundles.m_DownloadingErrors.empty();
         pause = std::min(pause * 2, LONGEST_PAUSE)) {
        co_await engine::seconds(pause);
        self.RetryFailed();
        co_await NoDownloads(tellNoRoom);
    }
    // Saved last, when no error is left. An update that breaks off earlier leaves the old list in
    // place, and the next FileSizeFetch compares with that one again.
    if (self.NewInfos)
        LocalFileHandler::instance().Save(engine::writeJson(*self.NewInfos), SavedListName(), false);
}

// Waits until the list of downloads is empty. If one lacked room, it lets the caller tell the
// player, asks again for the failed bundles and waits once more, for as long as room is lacking.
// Other failures stay in the table for the caller.
engine::Routine<> AssetBundleManager::NoDownloads(Tell tellNoRoom) {
    const auto ended = [] { return !IsDownloading(); };
    co_await engine::until(ended);
    // The exchange resets the flag before the retry, so only a new lack of room, noted by Poll,
    // leads to another round. Without a callback the flag is left as it is.
    while (tellNoRoom && std::exchange(ins().lacksRoom, false)) {
        co_await tellNoRoom();
        ins().RetryFailed();
        co_await engine::until(ended);
    }
}

void AssetBundleManager::RetryFailed() {
    // A copy, because LoadAssetBundle leads to StartDownload, which erases entries from the table
    // while this loop runs.
    const auto failed = bundles.m_DownloadingErrors;
    for (const auto& [name, error] : failed) {
        engine::logWarning(error);
        LoadAssetBundle(name);
    }
    // Also removes entries for which no new download began, such as a dependency already started
    // by an earlier name. Poll enters new failures from frame(), so none of this round is lost.
    bundles.m_DownloadingErrors.clear();
}

// -- Downloads --

// A shipped copy that did not open is not tried again.
bool AssetBundleManager::UsesShippedCopy(const std::string& name) const {
    if (!m_LocalAssetBundleManifest || bundles.m_DownloadingErrors.get(name)) return false;
    const std::string hash = m_AssetBundleManifest->hashOf(name);
    // Equal hashes in the current and the shipped manifest mean that the copy inside the program
    // is up to date and need not be fetched.
    const bool isCurrent = hash == m_LocalAssetBundleManifest->hashOf(name);
    engine::logWarning((isCurrent ? "[Skip] " : "[Update Check] ") + name + " HASH:" + hash);
    return isCurrent;
}

void AssetBundleManager::StartDownload(const std::string& name, bool isManifest) {
    // The manifest is never taken from the shipped copy, and it has no hash to pass on either,
    // since hashes are read from the manifest itself.
    const bool isShipped = !isManifest && UsesShippedCopy(name);
    const std::string address =
        WithRandomQuery(isShipped ? (ShippedFolder() / name).string() : m_BaseDownloadingURL + name);
    const std::string hash = isManifest ? "" : m_AssetBundleManifest->hashOf(name);
    // Must come after UsesShippedCopy, which reads this entry to see that an earlier attempt
    // failed.
    bundles.m_DownloadingErrors.erase(name);
    m_DownloadingWWWs.push_back(
        {name, address, std::make_unique<engine::BundleRequest>(address, name, hash)});
}

bool AssetBundleManager::Poll(Download& download) {
    engine::BundleRequest& request = *download.request;
    // With several downloads running, the value is that of the one polled last.
    DownloadingCurrentProg = request.progress();
    if (!request.isDone()) return false;
    // Gathered with "or", so that a later download that fits does not wipe out the mark before
    // NoDownloads has seen it.
    lacksRoom |= request.lacksRoom();

    if (request.bundle()) {
        engine::logInfo("Downloading " + download.name + " is done");
        bundles.Add(request.bundle());
    } else if (request.isDamaged()) {
        bundles.m_DownloadingErrors[download.name] = download.name + " is not a valid asset bundle.";
    } else {
        bundles.m_DownloadingErrors[download.name] = fmt::format(
            "Failed downloading bundle {0} from {1}: {2}", download.name, download.address, request.error());
    }
    // Failed downloads count too, unless room was lacking. The value stops one below the maximum:
    // with a maximum of 3 it goes 0, 1, 2 and stays at 2.
    if (!request.lacksRoom() && DownloadingCurrent < DownloadingMax - 1) ++DownloadingCurrent;
    return true;
}

void AssetBundleManager::frame() {
    // Downloads are polled before operations, so an operation can find a bundle that arrived in
    // this same frame. Poll must not start downloads, as the list is being walked.
    std::erase_if(m_DownloadingWWWs, [&](Download& download) { return Poll(download); });
    std::erase_if(m_InProgressOperations, [](const Operation& operation) { return !operation->Update(); });
    // Taking the operation out makes this happen once for each Initialize. If it brought no asset,
    // the manifest stays null and isInitDone() stays false.
    if (manifestOperation && manifestOperation->IsDone())
        m_AssetBundleManifest = std::exchange(manifestOperation, nullptr)->GetAsset<engine::Manifest>();
}

}  // namespace AssetBundles
