/*
 * Checks the screens around a battle: the result pages, the verdict on the server's answer, stars,
 * the speed button and the status sheet. The fixture loads the world, sets a fresh profile and
 * opens screens under its own UI root, and tests find widgets by path through GameStage. Several
 * inputs are global, namely ClientData, ClientConfig, the lobby hooks and BuffManager. The fixture
 * resets the first when a test ends; the rest are set or cleared in the tests that use them.
 */
#include <gtest/gtest.h>

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/UIRoot.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/client/hud/BattleSpeedUp.h"
#include "game/battle/client/result/BattleSettlement.h"
#include "game/battle/client/result/ExitBattleVerdict.h"
#include "game/battle/client/result/UIBattleRes.h"
#include "game/battle/client/status/UIBattleStatus.h"
#include "game/battle/core/BattleUnitData.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

class BattleScreens : public testing::Test {
  protected:
    BattleScreens() {
        stage.loadWorld();
        ClientData::instance().myProfile = std::make_shared<UserInfo>();
    }

    ~BattleScreens() override { ClientData::Reset(); }

    UIBattleRes& openResult(const std::string& name) {
        return *FileManager::OpenUI("ui/battle", name, root, false)->get<UIBattleRes>();
    }

    // Item IDs run through six values and repeat, while amounts rise from 2. The last of 35 loots
    // is thus ID 10054 with amount 36, and the last amount is count + 1 in general.
    static UIBattleRes::Settle rewards(int count) {
        const auto settle = std::make_shared<BattleResult>();
        for (int i = 0; i < count; i++) settle->loots.emplace_back(10050 + i % 6, i + 2);
        return settle;
    }

    GameStage stage;
    // Declared after stage, so the stage exists by the time this root is created.
    engine::Object* root = engine::createUIRoot()->object();
};

TEST_F(BattleScreens, APlainResultSkipsCardsWithoutGainsAndTheNextButton) {
    int levelUps = 0;
    battleClientHooks.lobby.SetLevelUpAnimate = [&] { levelUps++; };
    const auto settle = rewards(2);
    settle->experience_player = 500;
    // No cards are given, so the page for them is left out, and the empty action leaves out the
    // button that would lead onward.
    openResult("x_btSettle").Initialize("x_btSettle_winTitle_normal", settle, {}, UIBattleRes::Action());
    stage.wait(1.5);
    stage.press("Continue/Anywhere");
    EXPECT_TRUE(stage.find("Experience") && !stage.find("End"));
    stage.wait(0.5);
    stage.press("Continue/Anywhere");
    EXPECT_TRUE(stage.find("Rewards") && stage.find("End"));
    EXPECT_FALSE(stage.find("Cards") || stage.find("Onward") || stage.find("Continue"));

    stage.wait(0.5);
    stage.snapshot("result-plain");
    EXPECT_EQ(levelUps, 0);
    stage.press("End/Close");
    // The lobby's level-up animation is started by closing the screen, not by showing the
    // experience page.
    EXPECT_EQ(levelUps, 1);
    // The hook captured a local by reference and must not outlive this test.
    battleClientHooks.lobby.SetLevelUpAnimate = [] {};
}

TEST_F(BattleScreens, CardsShowWhatTheBattleHasMadeOfThem) {
    const auto hero = std::make_shared<Card>("hero", 21002, 4, 0, 0);
    hero->SetLevel(3);  // its last point
    ClientData::instance().myCards = {hero};
    const auto settle = rewards(1);
    // Gains are matched with the card IDs given to Initialize by position. One point is enough to
    // take this card from level 3 to 4.
    settle->experience_card = {1};
    UIBattleRes& screen = openResult("x_btSettle");
    screen.Initialize("x_btSettle_winTitle_normal", settle, {"hero"}, UIBattleRes::Action());
    const auto slots = screen.object()->getAllBelow<UITemplateCard>(true);
    const auto shown =
        std::ranges::find_if(slots, [](const auto* slot) { return slot->thisAsset != nullptr; });
    // Ends the test if no slot was filled, since shown is dereferenced next.
    ASSERT_NE(shown, slots.end());
    // The screen raises a copy; the card held in ClientData keeps its level.
    EXPECT_EQ((*shown)->thisCard->GetLevel(), 4);
    EXPECT_EQ(hero->GetLevel(), 3) << "the next fetch brings it";
}

TEST_F(BattleScreens, WithoutAResultTheScreenCallsBackEvenIfThatDestroysIt) {
    // The Ref turns empty when its object is destroyed, so it can still be tested afterwards,
    // unlike a plain reference.
    const engine::Ref<UIBattleRes> screen = &openResult("x_btSettle_lose");
    // The callback destroys the screen while Initialize is still running on it, so Initialize must
    // not touch its members after the call.
    screen->Initialize("", nullptr, {}, [&] { screen->object()->destroy(); });
    EXPECT_FALSE(screen);
    EXPECT_TRUE(stage.exceptions.empty());
}

TEST_F(BattleScreens, ARewardListIsUsedAgain) {
    UIBattleRes& screen = openResult("x_btSettle_onlyReward");
    // Grows, shrinks and grows again on one screen: rows left over from 35 must not show among the
    // 3, and those used again need new contents.
    for (const int count : {35, 3, 7}) {
        screen.Initialize("x_btSettle_winTitle_normal2", rewards(count), {}, UIBattleRes::Action());
        stage.wait(1.5);
        const auto rows = screen.object()->getAllBelow<UITemplateCard>();
        // Comes before rows.back(), which is undefined on an empty list.
        ASSERT_EQ(std::ssize(rows), count);
        EXPECT_EQ(rows.back()->amount, count + 1);
    }
    stage.snapshot("result-rewards");
}

// The negative codes lead to different next steps, so they are told apart. The text null is valid
// JSON without being an object, and it counts as no answer, like an empty or unparsable one.
TEST_F(BattleScreens, OnlyAReadableAnswerWithoutANegativeCodeAcceptsTheReport) {
    using enum ExitBattleVerdict::Kind;
    const std::pair<const char*, ExitBattleVerdict::Kind> answers[] = {{R"({"errorCode": 0})", Accepted},
                                                                       {R"({"errorCode": -1})", TryAgain},
                                                                       {R"({"errorCode": -2})", GiveUp},
                                                                       {R"({"errorCode": -3})", Refused},
                                                                       {"", Unanswered},
                                                                       {"null", Unanswered},
                                                                       {"<html>", Unanswered}};
    for (const auto& [text, kind] : answers)
        EXPECT_EQ(JudgeExitBattle(ServerResponseObject::Reply(text)).kind, kind) << text;
}

TEST_F(BattleScreens, OnlyVictoryAndSpeedEarnStars) {
    BattleMapInformation map;
    map.starType = {StarCondition::Victory, StarCondition::PassedInTurns, StarCondition::AllTeammateAlive};
    map.starParam2 = {3600};
    map.AutoSetup();
    // The limit is inclusive: 3600 still earns the second star and 3601 does not. The numbers
    // returned are not positions in starType, as that condition stands at 1 but comes back as 3.
    // AllTeammateAlive adds nothing in either case.
    EXPECT_EQ(BattleSettlement::EarnedStars(map, 3600), (std::vector{0, 3}));
    EXPECT_EQ(BattleSettlement::EarnedStars(map, 3601), std::vector{0});
}

TEST_F(BattleScreens, TheThirdSpeedTakesItsQualification) {
    using RBattleSystem::Client::BattleSpeedUp;
    BattleDataCache::isLobbyMode = false;
    // Steps count from zero, so the third speed is 2. With a qualification that has run out, the
    // saved 2 falls back to 1, and the lower step is also written to the settings.
    for (const auto& [endTime, step] : {std::pair("", 2), std::pair("2001/01/01 00:00+08:00", 1)}) {
        ClientConfig::Set("battle_speed", 2);
        ClientData::instance().myQualifies = {{BattleSpeedUp::vipQualifyID(), endTime}};
        engine::createObject("Speed")->add<BattleSpeedUp>();
        // The component is added after the settings and qualification are in place, and this frame
        // lets it start and apply them.
        stage.step();
        EXPECT_EQ(engine::time().timeScale(), BattleSpeedUp::timeScales[step]);
        EXPECT_EQ(ClientConfig::Get<int>("battle_speed"), step);
    }
}

TEST_F(BattleScreens, ValuesAreColouredByTheirBuffs) {
    const auto unit = std::make_shared<BattleUnitData>();
    unit->infoRef = CardData::GetDataInfo(20002);
    unit->status_all.criRate = 0.07;
    unit->status_all.skillPowerRate = 0.0625;
    // The manager is a singleton, so buffs from an earlier test could otherwise colour these
    // values.
    BuffManager::GetInstance().Reset();
    BuffManager::GetInstance().AddBuff(unit->OwnerID(), 80001, "", 1, 100);
    UIBattleStatus& sheet = *stage.openTemplate("ui/battle/StatusSheet")->get<UIBattleStatus>();
    sheet.Setup(unit);

    const auto shown = [&](const std::string& value) {
        const engine::Label& label = *stage.get("Values/" + value).get<engine::Label>();
        return std::pair(label.text(), label.colour());
    };
    EXPECT_EQ(shown("atk"), std::pair(std::string("120"), sheet.buffColor));
    // A value above zero is not enough for the buff colour: this rate is the unit's own.
    EXPECT_EQ(shown("cri"), std::pair(std::string("+7%"), sheet.normalColor));
    // 0.0625 is 6.25%, shown with one decimal as 6.2, not 6.3. A whole number such as 7 has no
    // decimal, and zero has no plus sign.
    EXPECT_EQ(shown("skillPower").first, "+6.2%");
    EXPECT_EQ(shown("criDmg").first, "0%");
    EXPECT_TRUE(stage.find("HP")) << "the main character in a team keeps her HP";
}

}  // namespace
