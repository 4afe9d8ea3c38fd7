/*
 * Plays the reveals of a pull on a stage and checks which steps appear, how they end and what a
 * skip leaves. Reveals opens one Gacha screen and sets it up anew for each thing; its callbacks
 * count ends and skips. Other tests drive the opening film and the animated object directly,
 * moving time on through the stage.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/Template.h"
#include "engine/media/VideoClip.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/scene/CutinControllor.h"
#include "game/gacha/reveal/Gacha.h"
#include "game/gacha/reveal/GachaObject.h"
#include "game/gacha/reveal/UIGachaAnimation.h"
#include "game/masterdata/cards/CardData.h"
#include "tests/engine/media/SampleFilm.h"
#include "tests/stage/GameStage.h"

namespace {

class Reveals : public testing::Test {
  public:
    Reveals() { stage.loadWorld(); }
    // The stage collects exceptions instead of failing the test by itself, so they are checked
    // here, while it still exists.
    ~Reveals() override { EXPECT_THAT(stage.exceptions, testing::IsEmpty()); }

    void reveal(int id) {
        if (!gacha) gacha = FileManager::OpenUI("lobbyui2", "animate_card", root, false)->get<Gacha>();
        // Setup comes before activation, so the screen starts with the new thing and not with the
        // one before.
        gacha->Setup({id, 1}, BaseDataInfo(id), [this] { ++ends; }, [this] { ++skips; }, {}, false);
        gacha->object()->setActive(true);
    }
    // The steps that stand for more than a moment.
    std::string stepsOf(int id) {
        reveal(id);
        std::string steps;
        // Looks every four steps for the first active step, notes it and waits until it has gone.
        // Steps that come and go between two looks are left out.
        for (stage.step(4); gacha->isActive(); stage.step(4))
            for (const char* step : {"Voice", "CutScene", "Picture"})
                if (engine::Object* shown = gacha->object()->child(step); shown->isActive()) {
                    steps += std::string(step) + " ";
                    // Asks for the state in the scene, which also turns false when the whole
                    // screen closes around a step that is still active itself.
                    stage.waitUntil([&] { return !shown->isActiveInScene(); });
                    break;
                }
        return steps;
    }

    GameStage stage;
    // Needs stage, which therefore has to be declared before it.
    engine::Object* root = stage.show(engine::createObject("Root"));
    engine::Ref<Gacha> gacha;
    int ends = 0, skips = 0;
};

TEST_F(Reveals, TheRarerTheCardTheMoreStepsItHasAndEachEndsByItself) {
    EXPECT_EQ(stepsOf(21004), "Picture ");
    EXPECT_EQ(stepsOf(21001), "Voice Picture ");
    EXPECT_EQ(stepsOf(21002), "Voice CutScene Picture ");
    EXPECT_EQ(stepsOf(10003), "Picture ");
    EXPECT_EQ(ends, 4);
}

TEST_F(Reveals, ASkipLeavesNoCutSceneBehind) {
    reveal(21002);
    stage.step(2);
    // The cut scene is already there after two steps, although Voice is shown before it.
    EXPECT_TRUE(engine::findFirst<CutinControllor>(true));
    gacha->Skip();
    // No step lies between, so Skip itself has to remove the cut scene at once. It reports through
    // the skip callback and not through the end callback.
    EXPECT_FALSE(engine::findFirst<CutinControllor>(true));
    EXPECT_EQ(std::pair(ends, skips), std::pair(0, 1));
}

TEST_F(Reveals, TheOpeningEndsWithAFilmAndWithOneThatCannotBePlayed) {
    // Both rounds must finish within the same 4 seconds, so a film that fails to play cannot hold
    // up the opening.
    for (const bool isBroken : {false, true}) {
        engine::Object* opening = FileManager::OpenUI("lobbyui2", "UIGachaAnimation1", root, false);
        opening->get<engine::VideoPlayer>()->setClip(isBroken ? std::make_shared<engine::VideoClip>("no film")
                                                              : sampleFilm(100));
        opening->get<UIGachaAnimation>()->Setup(true, {3});
        opening->setActive(true);
        stage.wait(2.5);
        EXPECT_EQ(opening->child("Film")->isActive(), !isBroken);
        EXPECT_TRUE(stage.find("1/Precious") && !stage.find("1/Rare"));
        stage.wait(1.5);
        EXPECT_TRUE(opening->get<UIGachaAnimation>()->IsFinished);
        // A leftover copy would answer the stage's searches in the next round.
        opening->destroy();
    }
}

TEST_F(Reveals, TheAnimatedRevealLeadsFromItsBurstToItsPlate) {
    // A minimal object: the GachaObject members name the children that play each part, so Step1 is
    // the child called 1.
    const engine::Template text(R"({"name": "Reveal", "GachaObject": {"Step1": "1", "Step2": "2", "CG": "CG",
        "explosion": "Burst", "infoBrand": "Plate", "continueBtn": "GoOn"}, "children": [
        {"name": "1", "active": false}, {"name": "2", "active": false}, {"name": "CG"},
        {"name": "Burst", "active": false}, {"name": "GoOn", "active": false},
        {"name": "Plate", "Label": {}, "GachaBrand": {"Name": "Plate"}}]})",
                                "sample");
    auto* object = text.copy(root)->get<GachaObject>();
    object->Setup(CardData::GetDataInfo(21002), true, [this] { ++ends; });
    // Setup shows the first step alone; the rest waits for Wait and the time after it.
    EXPECT_TRUE(stage.find("1") && !stage.find("2") && !stage.find("Plate"));
    object->Wait();
    stage.wait(2);
    EXPECT_TRUE(stage.find("Burst") && stage.find("GoOn") && stage.shows("Saffi"));
    // Rarities 4 to 6 give levels 2 to 4, and 7 drops back to 2.
    EXPECT_THAT((std::array{GachaObject::LevelOf(4), GachaObject::LevelOf(5), GachaObject::LevelOf(6),
                            GachaObject::LevelOf(7)}),
                testing::ElementsAre(2, 3, 4, 2));
}

}  // namespace
