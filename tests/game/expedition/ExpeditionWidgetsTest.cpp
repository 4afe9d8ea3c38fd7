/*
 * Runs three expedition widgets in a loaded game world: a trunk stitched together from sprites, a
 * departure scene that reports its end through a callback, and an event card that hands story
 * names to its owner. The fixture loads the world before each test body. The tests drive a widget
 * through its public calls, then read the object tree or what the callbacks have gathered.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/assets/FileManager.h"
#include "game/expedition/errands/CardAnimate.h"
#include "game/expedition/errands/UIExpeditionEventCard.h"
#include "game/expedition/tree/UISpriteStitching.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/Card.h"
#include "tests/stage/GameStage.h"

namespace {

struct ExpeditionWidgetsTest : testing::Test {
    ExpeditionWidgetsTest() { stage.loadWorld(); }

    GameStage stage;
};

}  // namespace

TEST_F(ExpeditionWidgetsTest, ATrunkIsStitchedToHalfTheLengthWithoutTouchingTheGeneralGenerator) {
    auto* trunk = engine::createObject("Trunk")->add<UISpriteStitching>();
    trunk->atlas = FileManager::LoadIcon("ui/expedition", "tree");
    trunk->startSpriteName = "roots";                            // 80 high
    trunk->finishSpriteName = "crown";                           // 190
    trunk->contactSpriteNameList = {"bark0", "bark1", "bark2"};  // 70
    trunk->useRandomStateJSON = true;
    const auto pieces = [&] {
        std::vector<std::string> names;
        for (const auto* piece : trunk->object()->getAllBelow<engine::Sprite>())
            names.push_back(piece->spriteName());
        return names;
    };

    // The whole saved state is compared, so a single draw from the general generator would show.
    const std::string general = engine::generalRandom().save();
    trunk->Generate(1001);
    EXPECT_EQ(engine::generalRandom().save(), general);
    const std::vector<std::string> first = pieces();
    EXPECT_EQ(first.size(), 2u + 4);
    // Four contacts of 70 above the first one's place put the finish at 81 + 4 * 70 = 361.
    EXPECT_EQ(trunk->object()->child("Contact0")->localPosition().y, 81);
    EXPECT_EQ(trunk->object()->child("Finish")->localPosition(), glm::vec3(18.7f, 361, 0));

    // Half of 160 is 80, the height of the roots alone, so no contact or finish follows and the
    // earlier pieces must be gone.
    trunk->Generate(160);
    EXPECT_THAT(pieces(), testing::ElementsAre("roots"));
    trunk->Generate(1001);
    EXPECT_EQ(pieces(), first);
}

TEST_F(ExpeditionWidgetsTest, ADepartureCallsBackOnceHoweverItEnds) {
    using Ending = std::function<void(CardAnimate&)>;
    // Closed twice, destroyed from outside, or left to run out by itself.
    for (const Ending& end : std::vector<Ending>{[](CardAnimate& scene) { scene.Close(), scene.Close(); },
                                                 [](CardAnimate& scene) { scene.object()->destroy(); },
                                                 [&](CardAnimate&) { stage.wait(4.1); }}) {
        int calls = 0;
        // A Ref turns false once its target is gone; a plain pointer could not be tested after the
        // ending.
        const engine::Ref<CardAnimate> scene =
            stage.openTemplate("ui/expedition/2_lobby_expedition_go")->get<CardAnimate>();
        scene->Setup({21001, 20002}, [&] { ++calls; });
        EXPECT_TRUE(scene->object()->child("Team/1")->childList().at(0)->isActive());
        EXPECT_TRUE(scene->object()->child("Team/2")->childList().empty()) << "she has no model";
        end(*scene);
        stage.step(2);
        EXPECT_EQ(calls, 1);
        EXPECT_FALSE(scene);
    }
}

TEST_F(ExpeditionWidgetsTest, AnEventCardTellsOnlyTheStoriesThatWereSeen) {
    auto* tile = stage.openTemplate("ui/expedition/EventCard")->get<UIExpeditionEventCard>();
    const auto bram = std::make_shared<Card>("bram", 21001, 2, 0, 0);
    // Only the end is marked as seen, so asking for the start must tell nothing. The null card in
    // the second round must tell nothing either.
    bram->attribute["expeditionEventEnd"] = 1;
    std::vector<std::string> told;
    for (const auto& card : {bram, std::shared_ptr<Card>()}) {
        tile->Setup(card, *CardData::GetDataInfo(21001),
                    [&](const std::string& story) { told.push_back(story); });
        tile->WatchStory_start();
        tile->WatchStory_end();
    }
    EXPECT_THAT(told, testing::ElementsAre("errand_bram_end"));
}
