/*
 * Draws the figures anew from world/characters and holds them against what uses them. One test
 * compares the result byte for byte with the files kept in world/builtin, the other writes bundles
 * into the fixture's folder and looks up animations and skins in them by name.
 */
#include "engine/assets/Bundle.h"
#include "tests/engine/motion/MotionFiles.h"
#include "tools/characters/Cast.h"

using namespace engine;

namespace {

using CharactersTest = MotionFiles;

TEST_F(CharactersTest, builtinFiguresAreUpToDate) {
    for (const auto& [path, bytes] : characters::makeBuiltinFiles("world/characters"))
        EXPECT_TRUE(readBytes("world/builtin/" + path) == bytes) << path << ": run draw-builtin-figures";
}

TEST_F(CharactersTest, everyFighterKnowsWhatTheBattleAsksFor) {
    for (const auto& [path, bytes] : characters::makeBundleFiles("world/characters")) write(path, bytes);
    const auto fighters = Bundle::open("fighters", folder.path / "fighters");
    for (const auto& file : std::filesystem::directory_iterator(folder.path / "fighters")) {
        // The stem of a skeleton's file is also the name it has in the bundle, so the folder's
        // listing serves as the list of fighters.
        if (file.path().extension() != ".skeleton") continue;
        const auto data = fighters->get<SkeletonData>(file.path().stem().string());
        ASSERT_TRUE(data) << errors.at(0);
        for (const char* name :
             {"idle_f", "walk_f", "walk_b", "attack_f", "skill_f", "wound_f", "die_f", "dead"})
            EXPECT_TRUE(data->findAnimation(name)) << data->name << " " << name;
    }
    const auto hero = fighters->get<SkeletonData>("lumi_m_SkeletonData");
    for (const char* name : {"1", "1_face5", "1_hair5", "1000_m_5"})
        EXPECT_TRUE(hero->findSkin(name)) << name;
}

}  // namespace
