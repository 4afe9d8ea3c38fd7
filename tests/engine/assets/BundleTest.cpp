/*
 * Tests bundles from their source folders to the client's cache. The first fixture writes sources
 * for three bundles that use each other, and packBundles turns them into files; its tests open
 * bundles from either place and look at sharing, unloading and the manifest. The second fixture
 * serves one packed file from a local server and counts the downloads, which shows when a fetch
 * was met from the cache.
 */
#include "engine/assets/Bundle.h"

#include "engine/assets/AssetRequest.h"
#include "engine/assets/BundleCache.h"
#include "engine/assets/BundlePacker.h"
#include "engine/assets/BundleRequest.h"
#include "engine/assets/Manifest.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/base/TestServer.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

using testing::SizeIs;

// Links a text and a template, which gives the bundles below something to depend on.
class Reader : public Component {
  public:
    AssetPtr<TextAsset> text;
    AssetPtr<Template> row;
    FIELDS(Reader, Component, text, row)
};

class BundleTest : public SceneTest {
  public:
    // The links form a chain: Event in events/spring uses ui/Screen, which uses texts/Hello.
    BundleTest() {
        device().dataFolder = folder.path / "data";
        writeFile(sources / "texts/Hello.txt", "hello");
        writeFile(sources / "texts/Bye.txt", "bye");
        writeFile(sources / "ui/Screen.template", R"({"name": "Screen", "Reader": {"text": "texts/Hello"}})");
        writeFile(sources / "events/spring/Event.template", R"({"Reader": {"row": "ui/Screen"}})");
    }

    // Declared first, since the two paths below are built from it.
    TemporaryFolder folder;
    std::filesystem::path sources = folder.path / "sources";
    std::filesystem::path packed = folder.path / "site/android";
};

TEST_F(BundleTest, givesItsAssetsByNameAndKind) {
    packBundles(sources, packed);
    // A source folder and a packed file have to behave alike, so both go through the same checks.
    for (const auto& place : {sources / "texts", packed / "texts"}) {
        auto bundle = Bundle::open("texts", place);
        ASSERT_TRUE(bundle);
        auto hello = bundle->get<TextAsset>("Hello");
        EXPECT_EQ(hello->text, "hello");
        EXPECT_EQ(hello->name, "Hello");
        // Asking again gives the same object, not a second copy. Names are matched by case, and an
        // asset asked for as the wrong kind is null.
        EXPECT_EQ(bundle->get<TextAsset>("Hello"), hello);
        EXPECT_EQ(bundle->get<TextAsset>("hello"), nullptr);
        EXPECT_EQ(bundle->get<Template>("Hello"), nullptr);

        // Even with the bundle already open, the request is done only after a step.
        AssetRequest<TextAsset> request(bundle, "Bye");
        EXPECT_FALSE(request.isDone());
        steps(1);
        EXPECT_TRUE(request.isDone());
        EXPECT_EQ(request.asset()->text, "bye");
    }
    EXPECT_EQ(Bundle::open("texts", sources / "texts/Hello.txt"), nullptr);
    EXPECT_EQ(Bundle::open("texts", sources / "nothing"), nullptr);
}

// The template finds its text while both bundles are open. Unloading takes the text out of reach
// of new lookups, but the copy still holds it.
TEST_F(BundleTest, templatesTakeAssetsOfOpenBundles) {
    auto ui = Bundle::open("ui", sources / "ui");
    auto texts = Bundle::open("texts", sources / "texts");
    auto* reader = ui->get<Template>("Screen")->copy()->get<Reader>();
    texts->unload();
    EXPECT_EQ(reader->text->text, "hello");
    EXPECT_EQ(texts->get<TextAsset>("Hello"), nullptr);
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_EQ(findAsset<TextAsset>("texts/Hello"), nullptr);
    EXPECT_THAT(errors, ElementsAre("There is no asset texts/Hello"));
}

TEST_F(BundleTest, forgetsOnlyAssetsThatNothingHolds) {
    auto texts = Bundle::open("texts", sources / "texts");
    auto hello = texts->get<TextAsset>("Hello");
    // A weak pointer watches the text without holding it, so only the bundle keeps it alive.
    std::weak_ptr<AssetBase> bye = texts->get<TextAsset>("Bye").asset();
    EXPECT_FALSE(bye.expired());
    texts->release(*hello);
    texts->releaseUnused();
    EXPECT_TRUE(bye.expired());
    // The test still holds this text, so the bundle finds the same object again instead of loading
    // another.
    EXPECT_EQ(texts->get<TextAsset>("Hello"), hello);
}

TEST_F(BundleTest, packingTellsWhatClientsNeedToKnow) {
    packBundles(sources, packed);
    const std::string list = readText(packed / "filelist").value();
    auto manifest = Bundle::open("android", packed / "android")->get<Manifest>("AssetBundleManifest");
    EXPECT_THAT(manifest->bundleNames(), ElementsAre("events/spring", "texts", "ui"));
    // Dependencies are followed all the way: Event names only ui, and texts comes in through
    // Screen.
    EXPECT_THAT(manifest->dependenciesOf("events/spring"), ElementsAre("texts", "ui"));
    EXPECT_THAT(manifest->dependenciesOf("texts"), IsEmpty());
    JsonValue files;
    ASSERT_TRUE(readJson(list, files).hasValue());
    // The list has the three bundles but not the manifest's own; texts is second by name.
    EXPECT_THAT(*files.list(), SizeIs(3));
    EXPECT_EQ(files.list()->at(1).member("filename")->text(), "texts");
    EXPECT_EQ(files.list()->at(1).member("size")->text(),
              std::to_string(std::filesystem::file_size(packed / "texts")));

    // Packing unchanged sources again must give the same bytes.
    const std::string bytes = readBytes(packed / "android").value();
    packBundles(sources, packed);
    EXPECT_EQ(readBytes(packed / "android"), bytes);
    EXPECT_EQ(readText(packed / "filelist"), list);

    std::filesystem::remove_all(sources / "events");
    writeFile(sources / "texts/Hello.txt", "hello!");
    packBundles(sources, packed);
    auto next = Bundle::open("android", packed / "android")->get<Manifest>("AssetBundleManifest");
    // Only texts has changed. The hash of ui stays, though its Screen uses a text from there, and
    // the packed file of the removed source folder is gone.
    EXPECT_NE(next->hashOf("texts"), manifest->hashOf("texts"));
    EXPECT_EQ(next->hashOf("ui"), manifest->hashOf("ui"));
    EXPECT_FALSE(std::filesystem::exists(packed / "events/spring"));
}

class BundleRequestTest : public BundleTest {
  public:
    BundleRequestTest() {
        packBundles(sources, packed);
        bytes = readBytes(packed / "texts").value();
        // The handler reads bytes at each request, so a test can change what is served after the
        // server has started.
        server.Get("/texts", [this](const httplib::Request&, httplib::Response& response) {
            ++downloads;
            response.set_content(bytes, "application/zip");
        });
        server.start();
    }

    // The growing R makes each address new: the first fetch asks for ?R=1, the second for ?R=2. A
    // hit in the cache can therefore rest only on name and hash.
    BundleRequest fetch(const std::string& name, const std::string& hash) {
        BundleRequest request(server.address("/" + name + "?R=" + std::to_string(++round)), name, hash);
        while (!request.isDone()) steps(1);
        return request;
    }

    std::string bytes;
    int downloads = 0;
    int round = 0;
    // Declared last and so destroyed first, before the bytes and the counter that its handler
    // uses.
    TestServer server;
};

TEST_F(BundleRequestTest, downloadsOnlyWhatIsNotInTheCache) {
    EXPECT_EQ(fetch("texts", "1").bundle()->get<TextAsset>("Hello")->text, "hello");
    EXPECT_TRUE(fetch("texts", "1").bundle());
    EXPECT_EQ(downloads, 1);
    EXPECT_TRUE(fetch("texts", "2").bundle());
    EXPECT_EQ(downloads, 2);
    // The version with hash 2 has taken the place of the one with hash 1.
    EXPECT_FALSE(bundleCache().has("texts", "1"));

    EXPECT_TRUE(fetch("texts", "").bundle());
    EXPECT_TRUE(fetch("texts", "").bundle());
    EXPECT_EQ(downloads, 4);

    // Hash 2 was in the cache until now, so one more download shows that clearing worked.
    EXPECT_TRUE(bundleCache().clear());
    EXPECT_TRUE(fetch("texts", "2").bundle());
    EXPECT_EQ(downloads, 5);
}

TEST_F(BundleRequestTest, aDamagedDownloadIsAnErrorAndLeavesTheCache) {
    bytes = "damaged";
    BundleRequest damaged = fetch("texts", "1");
    EXPECT_FALSE(damaged.bundle());
    EXPECT_EQ(damaged.error(), "texts is no bundle");
    bytes = readBytes(packed / "texts").value();
    // The same hash is downloaded again, which shows that the damaged bytes weren't kept under it.
    EXPECT_TRUE(fetch("texts", "1").bundle());
    EXPECT_EQ(downloads, 2);

    EXPECT_EQ(fetch("other", "1").error(), "404 Not Found");
    EXPECT_FALSE(fetch("../texts", "1").error().empty());
}

TEST_F(BundleRequestTest, aFileThatWasDamagedInTheCacheLeavesItToo) {
    // Put in place before anything was fetched, so the first fetch reads this file and downloads
    // nothing. It fails and drops the file; the second fetch makes the one download.
    writeFile(*bundleCache().place("texts", "1"), "damaged");
    EXPECT_TRUE(fetch("texts", "1").isDamaged());
    EXPECT_TRUE(fetch("texts", "1").bundle());
    EXPECT_EQ(downloads, 1);

    std::string scratched = bytes;
    // The file names begin with a capital, so this search hits the content of Hello.txt. The
    // bundle still opens and Bye can be read; the damage shows when Hello is asked for, and that
    // makes the next fetch download.
    scratched[scratched.find("hello")] = 'H';  // short texts lie there as they are
    writeFile(*bundleCache().place("texts", "1"), scratched);
    const auto texts = fetch("texts", "1").bundle();
    EXPECT_EQ(downloads, 1);
    EXPECT_EQ(texts->get<TextAsset>("Bye")->text, "bye");
    EXPECT_FALSE(texts->get<TextAsset>("Hello"));
    EXPECT_EQ(fetch("texts", "1").bundle()->get<TextAsset>("Hello")->text, "hello");
    EXPECT_EQ(downloads, 2);
}

TEST_F(BundleRequestTest, anAddressMayBeAFile) {
    // A path is opened during construction, without a step, and what follows the question mark is
    // left off.
    BundleRequest request((packed / "texts").string() + "?R=5", "texts", "shipped");
    EXPECT_TRUE(request.isDone());
    EXPECT_TRUE(request.bundle());
}

}  // namespace
}  // namespace engine
