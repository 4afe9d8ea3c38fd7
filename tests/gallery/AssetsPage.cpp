/*
 * A gallery page that loads bundles, a picture and sounds while showing how often each bundle is
 * referenced. It runs its own local server over the default site, and a handler in front of the
 * files answers for the picture and can make one bundle request fail. The buttons start a full
 * download, unload the bundles or fetch the picture in several ways, and each late frame refreshes
 * the counters. The server answers on its own thread, so what both sides change is atomic.
 */
#include <atomic>
#include <fmt/format.h>

#include "engine/assets/BundleCache.h"
#include "engine/base/Files.h"
#include "engine/media/AudioSource.h"
#include "engine/widgets/ProgressBar.h"
#include "game/assets/AssetBundleManager.h"
#include "game/assets/DownloadImgManager.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"
#include "tests/engine/base/TestServer.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

// Bundles and pictures, from a content server of its own that can be told to fail.
class AssetsPage : public GalleryPage {
  public:
    void created() override {
        server = std::make_unique<TestServer>();
        server->set_mount_point("/", DefaultSite().string());
        server->set_pre_routing_handler(
            [this](const auto& request, auto& reply) { return Serve(request, reply); });
        // Drawn before the server starts, because its thread reads these bytes without a lock.
        pictureBytes =
            writePng(readSvg(readText(SampleWorldFolder() / "builtin/UI/Lantern.svg").value(), 1).value());
        server->start();
    }

    void started() override {
        const auto name = [](int, const std::string& bundle, BaseUITableObject* row, bool&) {
            row->SetupUID(bundle);
            row->object()->child("Name")->get<Label>()->setText(bundle);
        };
        counts->SetSort(BaseScrollView::SortByNumericNameAscending);
        start(counts->ShowListWithInfo(AssetBundleManager::BundleNames(), name));
    }

    // The other pages need the bundles.
    void destroyed() override {
        // Bundles fetched from this page's server are dropped first, and then the packed ones are
        // opened in their place.
        AssetBundleManager::UnloadAllAssetBundle();
        AssetBundleManager::OpenPackedBundles(DefaultSite() / "bundles" /
                                              AssetBundles::Utility::GetPlatformName());
    }

    bool IsBusy() const override {
        return update.isRunning() || DownloadImgManager::GetInstance()->IsDownloading(picture);
    }

    void Update() {
        // A second press does not start another download while the handle still holds one.
        if (!update) update = start(DownloadAll());
    }
    void FailNext() { failsNext = true; }
    void Unload() {
        // Stopped first, or the routine could go on loading bundles after they have been unloaded.
        update.stop();
        AssetBundleManager::UnloadAllAssetBundle();
    }

    void FromWeb() {
        // Without the stored file the picture has to come from the server, which shows in the
        // fetch counter.
        std::filesystem::remove(DownloadImgManager::FileOf(PictureAddress()));
        FromDisk();
    }
    void FromDisk() {
        // Cleared so that the old picture can't be taken for the result of the new request.
        picture->setTexture(nullptr);
        DownloadImgManager::GetInstance()->DownloadImg(PictureAddress(), picture, nullptr, false);
    }
    void Broken() {
        // Leaves only the first 20 bytes in the stored file, so that the manager comes upon a
        // damaged picture.
        writeFile(DownloadImgManager::FileOf(PictureAddress()), pictureBytes.substr(0, 20));
        FromDisk();
    }

    void Sound(std::string name) { Play(name, FileManager::LoadSFX(name)); }
    void Song(std::string name) { Play(name, FileManager::LoadBGM(name)); }
    void Voice(std::string name) { Play(name, FileManager::LoadVoice(name)); }

    void lateFrame() override {
        const auto rows = counts->GetAllObjects();
        int loaded = 0;
        for (const auto& row : rows) {
            const int count = AssetBundleManager::ReferenceCount(row->uid);
            // A bundle counts once however many references it has.
            loaded += count > 0;
            row->object()->child("Count")->get<Label>()->setText(std::to_string(count));
        }
        // An empty list divides by 1 and gives 0; 3 loaded bundles out of 12 give 0.25.
        progress->setValue(static_cast<float>(loaded) / std::max<float>(rows.size(), 1));
        fetches->setText(fmt::format("Fetched: {}", pictureRequests.load()));
    }

  private:
    std::string PictureAddress() const { return server->address("/lantern.png"); }

    // On the server's thread
    TestServer::HandlerResponse Serve(const httplib::Request& request, httplib::Response& reply) {
        if (request.path == "/lantern.png") {
            ++pictureRequests;
            reply.set_content(pictureBytes, "image/png");
        } else if (isAtBundles && failsNext.exchange(false)) {
            // Reading the flag also clears it, so just one request fails. Before the bundles' turn
            // the flag is not even read and stays set.
            reply.status = 503;
        } else {
            // Leaves the request to the mounted folder.
            return TestServer::HandlerResponse::Unhandled;
        }
        return TestServer::HandlerResponse::Handled;
    }

    Routine<> DownloadAll() {
        // A failure asked for earlier must wait until the manifest and the sizes have been
        // fetched, and hit a bundle instead.
        isAtBundles = false;
        AssetBundleManager::UnloadAllAssetBundle();
        // With an empty cache the bundles have to be downloaded again even if nothing has changed.
        bundleCache().clear();
        AssetBundleManager::SetSourceAssetBundleURL(server->address("/bundles/"));
        const auto manifest = AssetBundleManager::Initialize();
        co_await until([manifest] { return manifest->IsDone(); });
        co_await AssetBundleManager::FileSizeFetch();
        isAtBundles = true;
        co_await AssetBundleManager::PrepareAllAssetBundle();
        Report("updated, new: " + AssetBundles::ReadableSize(AssetBundleManager::ins().needToUpdateFileSize));
    }

    void Play(const std::string& name, AssetPtr<AudioClip> clip) {
        // A clip that could not be loaded is null; it is reported by name, and the previous sound
        // is stopped all the same.
        Gallery::ins->lastSound = clip ? name : name + " is not loaded";
        speaker->stop();
        if (clip) speaker->playOneShot(clip);
    }

    Ref<BaseUITable> counts;
    Ref<Label> fetches;
    Ref<ProgressBar> progress;
    Ref<Picture> picture;
    Ref<AudioSource> speaker;
    RoutineHandle update;
    std::string pictureBytes;
    // Set on the game's thread and read by the server's, which also clears the failure flag.
    std::atomic<bool> isAtBundles = false, failsNext = false;
    std::atomic<int> pictureRequests = 0;
    // Members are destroyed in reverse order, so as the last one the server is gone before the
    // bytes and flags that its handler uses.
    std::unique_ptr<TestServer> server;  // the first to end

    FIELDS(AssetsPage, GalleryPage, counts, fetches, progress, picture, speaker)
    ACTIONS(Update, FailNext, Unload, FromWeb, FromDisk, Broken, Sound, Song, Voice)
};
