/*
 * Checks how the manager of render texture scenes shares them, makes room and ends them. Two
 * templates are packed into bundles and opened first; each request then returns a key, and the
 * tests look the scene up by that key to see whether it still lives. The manager is a singleton,
 * so all tests work on the same instance.
 */
#include "engine/assets/BundlePacker.h"
#include "game/assets/AssetBundleManager.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/figures/AutoReleaseRenderTexture.h"
#include "game/ui/figures/RenderTextureSceneManager.h"
#include "tests/engine/motion/MotionFiles.h"

using namespace engine;

namespace {

class RenderTextureSceneTest : public MotionFiles {
  public:
    RenderTextureSceneTest() {
        for (const std::string file : {"RenderTextureCG.template", "RenderTextureObj.template"})
            write("sources/lobbyui1/" + file, readText("world/bundles/lobbyui1/" + file).value());
        packBundles(folder.path / "sources", folder.path / "android");
        AssetBundleManager::OpenPackedBundles(folder.path / "android");
        time().setNow(time().now());
    }
    ~RenderTextureSceneTest() override { AssetBundleManager::UnloadAllAssetBundle(); }

    std::string model(int id) {
        // A frame passes before each request, so that later requests are younger than earlier
        // ones.
        steps(1);
        row.id = id;
        return manager.GetRenderTextureSceneObject(&row, texture);
    }
    RenderTextureSceneObject* scene(const std::string& key) {
        return manager.GetRenderTextureSceneRawObject(key);
    }

    RenderTextureSceneManager& manager = *RenderTextureSceneManager::GetInstance();
    RenderTextureSceneManager::Texture texture;
    CardInformation row;
};

TEST_F(RenderTextureSceneTest, theOneAskedForLongestAgoMakesRoom) {
    // Asking for 0, 1 and 2 again makes 3 the oldest, so the eleventh model, 10, drives out 3_ and
    // not 0_.
    for (const int id : {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 0, 1, 2}) model(id);
    EXPECT_EQ(scene(model(10))->object()->position().x, 40000);
    EXPECT_FALSE(scene("3_"));
    EXPECT_EQ(texture, scene("10_")->object()->getBelow<Camera>()->target);
}

TEST_F(RenderTextureSceneTest, modelsAreSharedUntilTheLastRelease) {
    const Ref<RenderTextureSceneObject> shared = scene(model(7));
    auto* screen = createObject("screen")->add<AutoReleaseRenderTexture>();
    // This second request for 7 is the screen's own share: the release by hand leaves the scene
    // alive, and destroying the screen gives back the last share.
    screen->SetKey(model(7));
    manager.ReleaseRenderTextureSceneObject("7_");
    EXPECT_TRUE(shared);
    screen->object()->destroy();
    EXPECT_FALSE(shared);
}

TEST_F(RenderTextureSceneTest, picturesAreBuiltAnewAndEndWithTheLobby) {
    row.id = 7;
    const Ref<RenderTextureSceneObject> first =
        scene(manager.GetRenderTextureSceneObject(&row, nullptr, texture));
    ASSERT_TRUE(first);
    EXPECT_EQ(manager.GetRenderTextureSceneObject(&row, nullptr, texture), "CG_7");
    EXPECT_FALSE(first);
    // Not every scene change ends the picture: it outlives this one and goes with the next.
    manager.ActiveSceneChanged("2_Lobby", "80_ForceReLogin");
    EXPECT_TRUE(scene("CG_7"));
    manager.ActiveSceneChanged("2_Lobby", "4_battle");
    EXPECT_FALSE(scene("CG_7"));
}

}  // namespace
