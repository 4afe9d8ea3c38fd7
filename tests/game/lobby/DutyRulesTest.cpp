/*
 * Checks what the lobby puts before the player next: the due tutorial, the way back from a battle,
 * the quest where the main story goes on, and banners not yet shown today. Progress, flags and
 * campaigns lie in the shared player data and the last battle in BattleDataCache; tests change
 * them step by step, so later checks build on earlier ones. The stepping through characters at the
 * end is a pure calculation without a fixture.
 */
#include "game/expedition/route/MainStoryProgress.h"
#include "game/lobby/rules/BannerRecords.h"
#include "game/lobby/rules/CharacterStepping.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/lobby/rules/WayBack.h"
#include "game/masterdata/features/BannerInfo.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "tests/game/lobby/LobbyRulesTest.h"

using DutyRules = LobbyRulesTest;

TEST_F(DutyRules, TheDueTutorialFollowsQuestsAndFlags) {
    // Both features open at quest 14 of the main story, so the cases up to 13 are not mixed with
    // their tutorials.
    NextData::SetDataInfo(R"([{"id": 1, "systemKey": "RUNE", "LimitArea": 90000, "LimitStage": 14},
                              {"id": 2, "systemKey": "CRAFTING", "LimitArea": 90000, "LimitStage": 14}])");
    const std::vector<std::string> atThirteen = {"TutorialCardLevelUp", "TutorialIdleGameCollection",
                                                 "TutorialSystemWarningndTachie"};
    // Each row gives the passed quests, the flags already set and the tutorial due. With 12 and 13
    // passed, each flag set moves on to the next tutorial, until none is left at 13.
    const struct {
        int passed;
        std::vector<std::string> flags;
        const char* due;
    } cases[] = {{4, {}, ""},
                 {5, {}, "Tutorial_3"},
                 {7, {}, "Tutorial_3"},
                 {8, {}, "Tutorial_4"},
                 {9, {}, "Tutorial_5_gacha"},
                 {10, {"first_gacha"}, "Tutorial_5_goStage"},
                 {11, {}, "Tutorial_6"},
                 {12, {}, "Tutorial_8_1"},
                 {12, {"TutorialSettleExpedition"}, "Tutorial_8_2"},
                 {12, {"TutorialSettleExpedition", "TutorialQuickIdleGame"}, "Tutorial_8_3"},
                 {13, {}, "Tutorial_cardLevelUp"},
                 {13, {atThirteen[0]}, "Tutorial_idleGameCollection"},
                 {13, {atThirteen[0], atThirteen[1]}, "Tutorial_9"},
                 {13, atThirteen, ""},
                 {14, atThirteen, "Tutorial_rune"}};
    for (const auto& [passed, flags, due] : cases) {
        passMainStory(passed);
        // Replaces all flags, so none from the row before carries over.
        data().flags = flags;
        EXPECT_EQ(DueTutorial(), due) << passed;
    }
    // The guild skill settles the rune tutorial, which lets the one for crafting come up.
    data().myProfile->guildSkills = {64000};
    EXPECT_EQ(DueTutorial(), "Tutorial_crafting");  // a feature without a row has no tutorial

    passMainStory(9);
    data().flags = {};
    // Putting off sets no flag: the tutorial is merely passed over until ForgetPutOffTutorials,
    // and then it is due again.
    PutOffTutorial("Tutorial_5_gacha");
    EXPECT_EQ(DueTutorial(), "Tutorial_5_goStage");
    ForgetPutOffTutorials();
    EXPECT_EQ(DueTutorial(), "Tutorial_5_gacha");
}

TEST_F(DutyRules, TheWayBackLeadsToWhereTheBattleBegan) {
    using To = WayBack::To;
    // Stores area and quest as the last battle, then asks for the way back. The battle mode is
    // left as it was.
    const auto after = [](int area, int quest) {
        BattleDataCache::lastAreaID = area;
        BattleDataCache::lastQuestID = quest;
        return WayBack::Find();
    };
    EXPECT_EQ(after(-1, -1).to, To::Hub);
    EXPECT_EQ(after(MAIN_STORY, 6).to, To::MainStory);
    EXPECT_EQ(after(90200, 1).command.GetUID(), "004_090200_001");

    // The area carries the ID of a card, and it leads back to that card only once the player owns
    // it.
    EXPECT_EQ(after(21001, 1).to, To::Hub);
    own(21001);
    EXPECT_EQ(after(21001, 1).assetID, "card21001");

    data().campaignInfo["fest"] =
        read<CampaignInfo>(R"({"areaID": 90200, "uiPrefabAsset": "Fest", "dateBegin": "2000/1/1"})");
    WayBack way = after(90200, 1);
    // A running campaign on the area takes over from the plain quest command: type 101 with its
    // prefab and its key fest, and the quest is kept.
    EXPECT_EQ(
        std::tuple(way.command.GetUID(), way.command.strParam2, way.command.strParam3, way.forgetsBattle),
        std::tuple("101_090200_001", "Fest", "fest", false));
    // After its end the campaign is still the way back, but no quest is chosen any more. Before
    // its begin it does not count, and the plain quest command returns.
    data().campaignInfo["fest"]->dateEnd = "2001/1/1";
    EXPECT_EQ(after(90200, 1).command.param2, -1);
    data().campaignInfo["fest"]->dateBegin = "2999/1/1";
    EXPECT_EQ(after(90200, 1).command.GetUID(), "004_090200_001") << "it has yet to begin";

    // The same area now also belongs to a PVP entry, which goes first and has the battle
    // forgotten.
    data().pvpInfo["playercpu"] = read<CampaignInfo>(R"({"areaID": 90200})");
    way = after(90200, 1);
    EXPECT_EQ(std::tuple(way.command.type, way.command.strParam1, way.forgetsBattle),
              std::tuple(CommandType::PVP, "playercpu", true));

    // The memory mode decides before the PVP entry on this area, and its command leaves out the
    // quest.
    BattleDataCache::lastBattleMode = BATTLE_MODE::MEMORY;
    EXPECT_EQ(after(90200, 1).command.GetUID(), "012_090200_-001");
}

TEST_F(DutyRules, TheMainStoryGoesOnAtItsFirstUnpassedQuest) {
    // With 3 passed, quest 4 is next and forced. With 6 passed, quest 7 is next but free to
    // choose, so forcedQuest is null.
    passMainStory(3);
    EXPECT_EQ(MainStoryProgress::Find()->forcedQuest->questID, 4);
    passMainStory(6);
    auto progress = *MainStoryProgress::Find();
    EXPECT_EQ(
        std::tuple(progress.areaID, progress.latestQuestID, progress.cannotExploreNext, progress.forcedQuest),
        std::tuple(MAIN_STORY, 7, false, nullptr));
    // More than the story has: the progress stays on the last quest instead of running past it.
    passMainStory(99);
    progress = *MainStoryProgress::Find();
    EXPECT_TRUE(progress.cannotExploreNext);
    EXPECT_EQ(progress.latestQuestID, BattleMapData::GetDataInfos(MAIN_STORY).back()->questID);

    passMainStory(0);
    data().campaignInfo["party"] = read<CampaignInfo>(R"({"type": "birthday", "areaID": 90000})");
    // A birthday campaign alone forces nothing; the flag TutorialEnd has to be set too.
    EXPECT_FALSE(ForcedBirthdayQuest());
    data().flags = {"TutorialEnd"};
    EXPECT_EQ(ForcedBirthdayQuest()->questID, 1);
}

TEST_F(DutyRules, AStoryWaitsForTheQuestBeforeIt) {
    BattleMapData::GetDataInfos(MAIN_STORY);
    // Puts the given window into quest 2 of a chain of three, so the text has to end in a comma or
    // be empty.
    const auto find = [](const std::string& window) {
        BattleMapData::SetDataInfo(R"([{"areaID": 90000, "questID": 1}, {"areaID": 90000, "questID": 2, )" +
                                   window + R"("preBattle": {"90000": [1]}},
            {"areaID": 90000, "questID": 3, "forceBattle": true, "preBattle": {"90000": [2]}}])");
        const MainStoryProgress progress = *MainStoryProgress::Find();
        return std::tuple(progress.latestQuestID, progress.cannotExploreNext, progress.forcedQuest);
    };
    data().myQuestProgress["90000"]["1"] = {0};
    // One window opens far in the future, the other on weekday 9, which no day has. Progress then
    // stays at quest 1, and the forced quest 3 is not reached because it waits for quest 2.
    for (const char* closed : {R"("dateBegin": "2999/1/1",)", R"("weekdays": [9],)"})
        EXPECT_EQ(find(closed), std::tuple(1, true, nullptr)) << closed;
    EXPECT_EQ(find(""), std::tuple(2, false, nullptr));
}

TEST_F(DutyRules, ALockedAreaDoesNotContinueTheMainStory) {
    data().myQuestProgress["90000"]["1"] = {0};
    // Two areas on one map, the first with its only quest passed, so the story can only go on in
    // 90001. The lock is put into that area's row.
    const auto next = [](const std::string& lock) {
        BattleAreaData::SetDataInfo(R"([{"id": 90000, "category": 101, "mapName": "Two"},
                                        {"id": 90001, "category": 101, "mapName": "Two", )" +
                                    lock + R"("order": 2}])");
        BattleMapData::markMapName = "Two";
        BattleMapData::SetDataInfo(R"([{"areaID": 90000, "questID": 1},
                                       {"areaID": 90001, "questID": 1, "forceBattle": true}])");
        const MainStoryProgress progress = *MainStoryProgress::Find();
        return std::tuple(progress.areaID, progress.cannotExploreNext);
    };
    EXPECT_EQ(next(""), std::tuple(90001, false));
    // Neither a level of 99 nor dates to come let the player in, so the story stays in 90000 with
    // nothing to explore.
    for (const char* lock : {R"("level": 99,)", R"("dateBegin": "2999/1/1", "dateEnd": "2999/1/2",)"})
        EXPECT_EQ(next(lock), std::tuple(90000, true)) << lock;
}

TEST_F(DutyRules, BannersWithOnePictureShareTheirRecordForADay) {
    const BannerInfo banner("banners", "ferry", true, ""), other("banners", "festival", true, "");
    BannerRecords::NoteShown(banner);
    // The record goes by the picture: the differing third argument does not matter, while another
    // picture in the same bundle has its own record.
    EXPECT_TRUE(BannerRecords::WasShownToday(BannerInfo("banners", "ferry", false, "")));
    EXPECT_FALSE(BannerRecords::WasShownToday(other));
    // Moves the clock on by 86400 seconds, one full day, after which the record no longer counts.
    foundationHooks.serverTime = [] { return ServerUtil::serverTime().addSeconds(86400); };
    EXPECT_FALSE(BannerRecords::WasShownToday(banner));
}

TEST(CharacterSteps, StopAtTheEndsOrWrap) {
    using namespace CharacterStepping;
    // Each row gives index, count, pick and mode, then the expected position. An index past the
    // end is first brought back to the last: 2 of 2 becomes 1, and Previous leads to 0. An empty
    // list gives 0 with OnlyOne, just like a single entry, and the unlisted mode 7 gives index 0.
    const struct {
        int index, count, pick, mode;
        Position after;
    } cases[] = {{2, 3, Next, Stop, {2, AtLast}},      {2, 3, Next, Wrap, {0, InBetween}},
                 {0, 3, Previous, Stop, {0, AtFirst}}, {0, 3, Previous, Wrap, {2, InBetween}},
                 {0, 3, Next, Stop, {1, InBetween}},   {2, 2, Previous, Stop, {0, AtFirst}},
                 {1, 3, Same, Stop, {1, InBetween}},   {1, 3, First, Stop, {0, AtFirst}},
                 {0, 1, Next, Wrap, {0, OnlyOne}},     {0, 0, Any, Wrap, {0, OnlyOne}},
                 {2, 3, Next, 7, {0, AtLast}}};
    // The position handed in says AtLast in every row, so a result such as InBetween must have
    // been worked out from the index and count.
    for (const auto& [index, count, pick, mode, after] : cases)
        EXPECT_EQ(Step({index, AtLast}, count, pick, mode), after)
            << index << " of " << count << ", " << pick;
}
