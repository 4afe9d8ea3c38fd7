/*
 * Tests how bundles and pictures are fetched, kept and found, against a local server and a
 * temporary data folder. A test writes files below "world", packs them into the site, and then
 * drives the asset managers frame by frame until their work is done. The server counts requests by
 * name and can refuse the first few of them, which shows how often something was asked for and
 * what happens after a failure.
 */
#include <gmock/gmock.h>
#include <map>
#include <mutex>

#include "engine/assets/BundlePacker.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "game/assets/AssetBundleManager.h"
#include "game/assets/DownloadImgManager.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/language/LangEmptyRedirectData.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TestServer.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/game/masterdata/PlayersLanguage.h"

using namespace engine;
using Bundles = AssetBundleManager;

namespace {

// A content server with the bundles that a test has packed.
struct AssetsTest : testing::Test {
    AssetsTest() {
        std::filesystem::create_directories(site);
        server.set_mount_point("/", site.string());
        // Files are counted by the last part of their path. With failures of 2 the first and
        // second request get a 503, and the third is left to the mounted folder. A name without an
        // entry has 0 failures and is served at once.
        server.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& reply) {
            const std::lock_guard lock(mutex);
            const std::string name = request.path.substr(request.path.rfind('/') + 1);
            if (++requests[name] > failures[name]) return TestServer::HandlerResponse::Unhandled;
            reply.status = 503;
            return TestServer::HandlerResponse::Handled;
        });
        server.start();
        Bundles::SetSourceAssetBundleURL(server.address("/"));
    }
    // The device outlives the test, so a folder set by one test would otherwise be used by the
    // next.
    ~AssetsTest() override { device().assetFolder = assetFolder; }

    // The folder in front of the file's name becomes the bundle: "shipped/a.txt" is the asset a of
    // the bundle shipped.
    void write(const std::string& file, const std::string& text) {
        writeFile(data.path / "world" / file, text);
    }
    // Packs everything written so far, not just what is new since the last call.
    void pack(const std::filesystem::path& below) { packBundles(data.path / "world", below / "android"); }

    // Game time moves by 0.1 a frame, so waits between retries pass quickly, while the short sleep
    // gives the server's threads real time to answer. After 10000 frames the test fails instead of
    // hanging. The assertion leaves this function alone; the caller goes on.
    void stepUntil(const std::function<bool()>& condition) {
        for (int frame = 0; frame < 10000 && !condition(); ++frame) {
            runtime.step(0.1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(condition());
    }
    // The hub owns the routine; the handle turns false when it has ended.
    void run(Routine<> routine) {
        const RoutineHandle running = CoRoutineHub::GetInstance()->start(std::move(routine));
        stepUntil([&] { return !running; });
    }
    // Checks on the way that a start isn't taken as done before a frame has passed. Returns false
    // if the operation failed, so tests can expect a failure too.
    bool initialize() {
        const auto operation = Bundles::Initialize();
        EXPECT_FALSE(Bundles::isInitDone());
        stepUntil([&] { return operation->IsDone(); });
        return !operation->HasFailed();
    }
    // The three steps build on each other: the manifest, then what has to be fetched, then the
    // download itself.
    void update() {
        ASSERT_TRUE(initialize());
        run(Bundles::FileSizeFetch());
        run(Bundles::PrepareAllAssetBundle());
    }
    // "none" stands for an asset that isn't found, so a test can compare both outcomes as text.
    static std::string textOf(const std::string& path) {
        const auto asset = FileManager::LoadTextAsset(path);
        return asset ? asset->text : "none";
    }

    LogRecorder log;
    DataFolder data;
    const std::filesystem::path site = data.path / "site";
    // Read while the fixture is built, before a test can change the device's folder.
    const std::filesystem::path assetFolder = device().assetFolder;
    // The mutex and the counts stand before the server because its handler uses them: members are
    // destroyed in reverse order, so the server goes first.
    std::mutex mutex;
    std::map<std::string, int> requests, failures;
    TestServer server;
    Runtime runtime;
};

TEST_F(AssetsTest, AnUpdateSkipsWhatIsShippedAndRetriesWhatFails) {
    write("shipped/a.txt", "a");
    device().assetFolder = data.path / "program";
    // Goes into the program's own folder, which makes this bundle a shipped one. The later
    // pack(site) offers it on the server as well, yet it must not be asked for.
    pack(device().assetFolder);
    write("shaky/b.template", R"({"name": "shipped/a"})");
    write("sound/c.txt", "c");
    pack(site);
    failures["shaky"] = 2;

    update();
    EXPECT_EQ(Bundles::ins().needToUpdateFileCount, 2);
    // shaky is asked for three times, as two refusals come before the answer.
    EXPECT_EQ(std::tuple(requests["shipped"], requests["shaky"], requests["sound"]), std::tuple(0, 3, 1));
    // Two retries must have cost at least 1 and 2 seconds of game time.
    EXPECT_GE(engine::time().gameTime, 1 + 2);
    EXPECT_EQ(Bundles::ins().DownloadingCurrent, 2);
    EXPECT_LE(Bundles::ReferenceCount("shipped"), 2);
    // The bundle was written as "shaky": capitals make no difference.
    EXPECT_TRUE(FileManager::LoadPrefab("Shaky", "b"));
    run(Bundles::FileSizeFetch());
    EXPECT_EQ(Bundles::ins().needToUpdateFileCount, 0);
}

// A file in a folder's place stands for a full disk.
TEST_F(AssetsTest, WithoutRoomAnUpdateGoesOnWhenThePlayerHasBeenTold) {
    write("art/a.txt", "a");
    write("sound/b.txt", "b");
    pack(site);
    writeFile(data.path / "bundles", "");
    ASSERT_TRUE(initialize()) << "the manifest needs no room";
    int told = 0;
    // Called after each attempt that found no room, and awaited before the next. The first call
    // changes nothing, so the second attempt fails as well; the second call removes the obstacle,
    // and the third attempt works. That makes three requests for art, while sound, which comes
    // later, needs one.
    run(Bundles::PrepareAllAssetBundle([&]() -> Routine<> {
        if (++told == 2) std::filesystem::remove(data.path / "bundles");
        co_return;
    }));
    EXPECT_EQ(told, 2);
    EXPECT_EQ(std::pair(requests["art"], requests["sound"]), std::pair(3, 1));
}

TEST_F(AssetsTest, ASecondVisitGetsTheNewContentEvenAfterAFailedManifest) {
    write("event/a.txt", "old");
    pack(site);
    update();
    const auto saved = readText(data.path / "filelist_android");
    EXPECT_EQ(textOf("a"), "old");
    // Loading the bundle once more must not keep it from being unloaded with the rest.
    Bundles::LoadAssetBundle("event");
    Bundles::UnloadAllAssetBundle();
    EXPECT_EQ(textOf("a"), "none");

    write("event/a.txt", "new");
    pack(site);
    // The counts go on from the first visit, which asked for the manifest once. A limit of 2
    // therefore refuses the next request and lets the one after it through.
    failures = {{"android", 2}, {"filelist", 2}};
    EXPECT_FALSE(initialize());
    update();
    EXPECT_EQ(textOf("Event/a"), "new");
    EXPECT_EQ(readText(data.path / "filelist_android"), saved);  // the server gave no list
}

TEST_F(AssetsTest, ASingleLoadTakesTheWantedVariantAndEndsEvenIfItFails) {
    for (const std::string bundle : {"art.hd", "art.sd", "shaky"}) write(bundle + "/a.txt", bundle);
    pack(site);
    ASSERT_TRUE(initialize());
    failures["shaky"] = 1;
    // Gives back either the asset's text or the error, so each case below is one comparison.
    const auto load = [&](const std::string& bundle, const std::string& asset) {
        const auto operation = Bundles::LoadAssetAsync(bundle, asset, typeKey<TextAsset>);
        stepUntil([&] { return operation->IsDone(); });
        return operation->HasFailed() ? operation->Error() : operation->GetAsset<TextAsset>()->text;
    };
    EXPECT_EQ(load("art", "a"), "art.hd");
    // There is no 4k variant, so the next wish, sd, is taken, even where the name asks for art.hd.
    Bundles::ins().m_ActiveVariants = {"4k", "sd"};
    EXPECT_EQ(load("art.hd", "a"), "art.sd");
    EXPECT_EQ(load("art", "../art.hd/a"), "There is no asset ../art.hd/a");
    // A single load isn't retried: the one refusal is reported, and the next call asks again and
    // works.
    EXPECT_THAT(load("shaky", "a"), testing::StartsWith("Failed downloading bundle shaky"));
    EXPECT_EQ(load("shaky", "a"), "shaky");
    EXPECT_EQ(load("../android/shaky", "a"), "There is no asset a");
}

// Takes the name by value, so the coroutine has its own copy while it waits. The flag must live
// until the routine has ended.
Routine<> EnterIsle(std::string bundle, bool* hasEntered) {
    *hasEntered = co_await Bundles::LoadLevelAsync(bundle, "isle", false);
}

TEST_F(AssetsTest, ALevelWaitsForItsBundle) {
    write("event/a.txt", "a");
    pack(site);
    ASSERT_TRUE(initialize());
    // The check runs when the scene is built, and so proves that the bundle's assets are there by
    // then.
    runtime.scenes().setList({"isle"}, [](const std::string&) { EXPECT_EQ(textOf("a"), "a"); });
    failures["event"] = 1;
    for (const bool works : {false, true}) {
        // Starts with the opposite of what is expected, so a result that is never written fails
        // the test.
        bool hasEntered = !works;
        run(EnterIsle("event", &hasEntered));
        EXPECT_EQ(hasEntered, works);
        EXPECT_EQ(runtime.scenes().active().name() == "isle", works);
    }
}

TEST_F(AssetsTest, NamesLeadToTheirBundles) {
    // A score is a text file that loads as a sound, so the test needs no recordings.
    const std::string score = "tempo 240\nvoice bell steps 2\nG6\n";
    for (const char* file : {"cv/char01/atk1.score", "sfx/click.score"}) write(file, score);
    write("lobby_ui_tw/Shop.template", R"({"name": "Shop", "at": [5, 5]})");
    write("story/ch1_TW/a.txt", "a");
    pack(site);
    Bundles::OpenPackedBundles(site / "android");

    // A voice needs its folder in its name: "Char01/atk1" leads to the asset atk1 in cv/char01.
    // The first argument of LoadCV doesn't make up for a folder that is left out.
    EXPECT_TRUE(FileManager::LoadVoice("Char01/atk1"));
    EXPECT_TRUE(FileManager::LoadCV("other", "char01/atk1"));
    EXPECT_FALSE(FileManager::LoadCV("Char01", "atk1"));
    EXPECT_FALSE(FileManager::LoadVoice("atk1"));
    EXPECT_TRUE(FileManager::LoadSFX("click"));
    // The asset exists but is a sound, so asking for a texture finds nothing.
    EXPECT_FALSE(FileManager::LoadTexture("sfx/click"));
    // The language is added to the bundle's name: with TW, "Story/Ch1/a" is found in story/ch1_TW.
    EXPECT_TRUE(FileManager::LoadTextAsset("Story/Ch1/a", "TW"));
    const Object* screen = FileManager::OpenUI("Lobby_UI", "Shop", createObject("Root"), false, "TW");
    ASSERT_TRUE(screen);
    EXPECT_FALSE(screen->isActive());
    // The template stands at 5, but an opened screen is moved to 0.
    EXPECT_EQ(screen->localPosition().x, 0);
}

TEST_F(AssetsTest, CachedIconsGoWithTheirBundles) {
    write("icons/items.atlas", R"({"sprites": {"dot": {}}})");
    write("icons/items/dot.svg", R"(<svg width="4" height="4"/>)");
    pack(site);
    Bundles::OpenPackedBundles(site / "android");
    // This first load puts the icons in the cache; after the unloading they must not be served
    // from there.
    EXPECT_TRUE(FileManager::LoadIcon("Icons/items"));
    Bundles::UnloadAllAssetBundle();
    EXPECT_FALSE(FileManager::LoadIcon("Icons/items"));
}

TEST_F(AssetsTest, ABundleIsUsableOnlyWithItsDependencies) {
    write("a/x.txt", "");
    write("b/x.txt", "");
    AssetBundles::LoadedBundles books;
    books.Add(Bundle::open("a", data.path / "world/a"));
    books.RecordDependencies("a", {"b"});
    // a is loaded but b, which it depends on, isn't, so a can't be had yet.
    EXPECT_FALSE(books.Find("a"));
    books.Add(Bundle::open("b", data.path / "world/b"));
    // Stands for another user of b. Releasing a then frees a alone and leaves b with a count of 1.
    books.AddReference("b");
    EXPECT_TRUE(books.Find("a"));
    EXPECT_THAT(books.Release("a"), testing::ElementsAre("a"));
    EXPECT_EQ(books.ReferenceCount("b"), 1);
}

TEST_F(AssetsTest, TheLatestPictureWinsAndOnlyTheWebIsAsked) {
    // The pictures differ in size, so the width tells which one the widget shows.
    writeFile(site / "slow.png", writePng(Image({2, 2})));
    writeFile(site / "kept.png", writePng(Image({3, 3})));
    auto& pictures = *DownloadImgManager::GetInstance();
    Picture* widget = createObject("Banner")->add<Picture>();
    auto show = [&](const std::string& address) {
        pictures.DownloadImg(address, widget);
        stepUntil([&] { return !pictures.IsDownloading(widget); });
    };
    // The mark in brackets is dropped from the address, so this and the later /kept.png are one
    // picture, requested once.
    show(server.address("/kept[normal].png"));
    // Three requests follow each other for one widget, and just the last may decide what it shows.
    pictures.DownloadImg(server.address("/slow.png"), widget);
    pictures.DownloadImg(server.address("/missing_[lang].png"), widget);
    show(server.address("/kept.png"));
    // Waits until the slow picture has arrived and the missing one has failed, since either could
    // still overwrite the right one.
    stepUntil([&] {
        return pictures.GetBannerList().size() == 2 &&
               std::ranges::any_of(log.lines, [](auto& line) { return line.starts_with("download failed"); });
    });
    runtime.step(0.1);
    EXPECT_FALSE(pictures.IsDownloading(widget));
    // The file exists, but the address isn't one of the web, so the widget keeps its picture of
    // width 3.
    show("file://" + (site / "slow.png").string());
    EXPECT_EQ(widget->textureSize().x, 3);
    EXPECT_EQ(widget->object()->name, "kept.png");
    EXPECT_EQ(requests["kept.png"], 1);
}

TEST_F(AssetsTest, ADamagedPictureOfTheCacheIsFetchedAgain) {
    const std::string whole = writePng(Image({3, 3}));
    writeFile(site / "news.png", whole);
    const std::string address = server.address("/news.png");
    // A cached file that lacks its last five bytes, as after a broken write. It must be replaced,
    // not shown.
    writeFile(DownloadImgManager::FileOf(address), whole.substr(0, whole.size() - 5));
    auto& pictures = *DownloadImgManager::GetInstance();
    Picture* widget = createObject("Banner")->add<Picture>();
    pictures.DownloadImg(address, widget);
    stepUntil([&] { return !pictures.IsDownloading(widget); });
    EXPECT_EQ(widget->textureSize().x, 3);
    EXPECT_EQ(readBytes(DownloadImgManager::FileOf(address)), whole);
}

TEST_F(AssetsTest, AMissingPictureIsAskedForOnceInTheSubstituteLanguage) {
    const PlayersLanguage language("tw");
    LangEmptyRedirectData::InitializeDataInfo();
    writeFile(site / "news_en.png", writePng(Image({3, 3})));
    // This one is fetched but not accepted for its width of 4097, so the widget keeps the name
    // news_en.png from the first round. The order of the names in the loop matters for that.
    writeFile(site / "huge_en.png", writePng(Image({4097, 1})));
    auto& pictures = *DownloadImgManager::GetInstance();
    Picture* widget = createObject("Banner")->add<Picture>();
    Widget* spinner = createObject("Spinner")->add<Widget>();
    for (const std::string name : {"news", "huge"}) {
        pictures.DownloadImg(server.address("/" + name + "_[lang].png"), widget, spinner);
        stepUntil([&] { return !pictures.IsDownloading(widget); });
        // One request in the player's language, then one in the substitute, and no more.
        EXPECT_EQ(std::pair(requests[name + "_tw.png"], requests[name + "_en.png"]), std::pair(1, 1));
        EXPECT_EQ(widget->object()->name, "news_en.png");
        EXPECT_FALSE(spinner->isActive());
    }
}

TEST(ReadableSize, KeepsAtMostTwoDecimals) {
    // The unit is chosen before rounding: 1048575 bytes are just under 1 MB, so they stay in KB,
    // and 1023.999 is rounded to 1024.
    for (const auto& [bytes, text] : {std::pair{1023, "1023 B"},
                                      {1024, "1 KB"},
                                      {1536, "1.5 KB"},
                                      {1048575, "1024 KB"},
                                      {1048576, "1 MB"}})
        EXPECT_EQ(AssetBundles::ReadableSize(bytes), text);
}

}  // namespace
