/*
 * Plays quests from the list of an area or from the map of the main story through the battle, and
 * checks where the player lands and what the client remembers. A test sets the progress it needs
 * with the head start, opens the preparation and lets fight() carry the battle to the wanted
 * outcome. Refusals are queued on the test server before the button that sends the request is
 * pressed. Several checks read BattleDataCache, which is static and outlives the screens.
 */
#include "game/battle/client/BattleController.h"
#include "game/quests/prepare/QuestPrepareUI.h"
#include "tests/road/quests/QuestsTest.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Fighting.h"

namespace {

class QuestBattles : public QuestsTest {
  public:
    void fight(BATTLE_RESULT outcome, const std::string& button = "Go/Battle") {
        game->tap(button);
        fightBattle(*game, outcome);
        rest();
    }

    // The fault must be queued before the entry is requested, and it concerns the entering of a
    // battle, not other commands.
    void refuseNextEntry() {
        server.play({.at = "EnterBattle", .kind = Kind::Refusal, .text = "No.", .number = -1});
    }
};

// The changed member must be saved with the team by entering the battle, without a separate step.
// The victory then marks the quest as cleared, opens a later one and closes the preparation.
TEST_F(QuestBattles, AVictoryWithAChangedTeamLeadsBackToTheAreasQuests) {
    startInHub(veteranWith({{"90700", {1}}, {"90800", {1}}}));
    enterArea(90800);
    tap("Rows/90800_002");
    tap("Sheet/Members/4/Change");
    pick(koa);
    fight(BATTLE_RESULT::WIN);

    EXPECT_TRUE(isAmong(koa, cardsOf(savedTeam().member)));
    EXPECT_TRUE(game->find("Rows/90800_002/Cleared"));
    EXPECT_TRUE(game->canPress("Rows/90800_004"));
    EXPECT_FALSE(isPreparing());
}

TEST_F(QuestBattles, AfterADefeatTheQuestIsOfferedAgainWithAHint) {
    startInHub(veteranWith({{"90700", {1}}, {"90800", {1, 2}}}));
    enterArea(90800);
    tap("Rows/90800_003");
    fight(BATTLE_RESULT::LOSE);
    // The hint comes from the table entry of the quest that was lost, and the preparation is still
    // there behind it.
    EXPECT_EQ(game->answer(), BattleMapData::GetDataInfo(90800, 3)->GetStrategyHint());
    tap("Head/Back");

    tap("Rows/90800_004");  // it has no hint of its own
    fight(BATTLE_RESULT::LOSE);
    game->snapshot("hint_after_defeat");
    tap("Window/Foot/OK");
    EXPECT_TRUE(game->canPress("Go/Battle"));
}

TEST_F(QuestBattles, AFirstClearLeadsToTheNextArea) {
    startInHub(veteran());
    enterArea(90700);
    tap("Rows/90700_001");
    fight(BATTLE_RESULT::WIN);
    game->snapshot("selector_events");
    // The first victory in area 90700 moves the selector on to 90800, where the player can enter
    // at once.
    EXPECT_EQ(selector().specifyArea, 90800);
    EXPECT_TRUE(game->canPress("Sheet/Enter"));
}

TEST_F(QuestBattles, ARepeatFightsAsOftenAsWasChosen) {
    startInHub(veteranWith({{"90700", {1}}, {"90800", {1}}}));
    enterArea(90800);
    tap("Rows/90800_002");
    // Two presses choose two runs, which must come out as two entries counted by the server.
    for (int runs = 0; runs < 2; ++runs) tap("Repeat/Runs/Plus");
    game->tap("Repeat");
    fightToResult(*game, BATTLE_RESULT::WIN);
    // Keeps hold of the first battle's controller and waits until it is destroyed. Without that
    // the next call could find the old controller and fight a battle that is already over.
    const engine::Ref<engine::Component> first = &awaitBattle(*game);
    game->await("the next battle", [&] { return !first; });
    fightBattle(*game, BATTLE_RESULT::WIN);
    EXPECT_EQ(server.count("EnterBattle"), 2);
}

TEST_F(QuestBattles, ARefusedRepeatDoesNotRepeatTheNextBattle) {
    startInHub(veteranWith({{"90700", {1}}, {"90800", {1}}}));
    enterArea(90800);
    tap("Rows/90800_002");
    for (int runs = 0; runs < 3; ++runs) tap("Repeat/Runs/Plus");
    game->snapshot("preparation_repeat");
    refuseNextEntry();
    tap("Repeat");
    game->answer();
    // The refused entry leaves the chosen number as it was. The single battle after it must still
    // not count as part of a repeat, so its result offers no way onward.
    EXPECT_EQ(BattleDataCache::autoContinuousCounter, 3);

    game->tap("Go/Battle");
    fightToResult(*game, BATTLE_RESULT::WIN);
    readResult(*game);
    EXPECT_FALSE(game->find("Onward/Next"));
}

TEST_F(QuestBattles, TheSupporterOutlastsEditsAndARefusedEntry) {
    server::HeadStart player = veteran();
    player.level = 6;
    startInHub(player);
    enterArea(90100);
    tap("Rows/90100_001");
    tap("MemoryCards/2/Change");
    pick(picnic);
    tap("Buttons/Support");
    tap("Buttons/Apply");
    game->snapshot("team_supporter");
    const std::string supporter = UITeamForNormal::ShownSupporter();
    ASSERT_NE(supporter, "");
    // The supporter's level may not exceed that of the player, which is why the player is set to 6
    // here.
    EXPECT_LE(game->get("Supporter/Card").get<UICard>()->thisCard->GetLevel(), player.level);

    tap("MemoryCards/2/Change");
    tap("Buttons/TakeOut");
    // The memory card has left its place as 0, and the supporter does not appear among the
    // members.
    EXPECT_EQ(shownMembers(), (CardIDs{bram, saffi, nerine, 0}));

    refuseNextEntry();
    tap("Go/Battle");
    game->answer();
    game->tap("Go/Battle");
    awaitBattle(*game);
    // Neither the edit of the team nor the refused entry may have dropped the chosen supporter by
    // the time the battle begins.
    EXPECT_EQ(BattleDataCache::supporterUID, supporter);
}

TEST_F(QuestBattles, TheMapOfTheMainStoryLeadsIntoItsNextQuestAndBack) {
    startInHub({.passedQuest = 13, .level = 20, .cardLevel = 20});
    tap("Route");
    game->wait(1);
    game->snapshot("main_story_map");
    EXPECT_TRUE(game->find("Nodes/Node4") && !game->find("Nodes/Node13"));
    tap("Sheet/NextStage");
    // With 13 quests passed the map leads to the 14th.
    EXPECT_EQ(game->get("Go/Battle").getAbove<QuestPrepareUI>()->mapInfo->questID, 14);
    tap("Head/Back");

    tap("Nodes/Node14");
    fight(BATTLE_RESULT::WIN);
    StoryPlaying::readToEnd(*game);
    tap("End/Close");  // what it has brought
    game->snapshot("main_story_end");
    // After the last quest its node is gone and the sheet tells that the end is reached.
    EXPECT_TRUE(game->find("Sheet/AtTheEnd") && !game->find("Nodes/Node14"));
}

}  // namespace
