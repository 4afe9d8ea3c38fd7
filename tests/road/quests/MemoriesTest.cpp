/*
 * Replays stories and battles from the page of memories and checks that the server is not told of
 * them. What the player chose in the real playing is kept as a flag and decides which choice a
 * memory allows. The battle mode and lobby mode are static, so the tests also check that a memory
 * neither suffers from an earlier mode nor hands its own on to the next battle.
 */
#include "game/battle/client/BattleController.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "tests/road/quests/QuestsTest.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Fighting.h"

namespace {

using Memories = QuestsTest;

TEST_F(Memories, AStoryIsPlayedAgainWithItsChoiceAndWithoutTheServer) {
    startInHub(veteran());
    ClientConfig::Set(ClientConfigKey::ForBool::system_playEventWhenMainStory, true);
    enterArea(90000);
    selector().SelectQuest(90000, 4);
    StoryPlaying::choose(*game, 1);
    StoryPlaying::readToEnd(*game);
    rest();
    EXPECT_EQ(server.count("ExitBattle"), 1);
    // The second choice, index 1, is stored under this flag. In the memory the first choice can
    // therefore not be pressed.
    EXPECT_TRUE(ClientData::instance().HasFlag("story_main_04_cocoa"));
    tap("Head/BackToAreas");
    tap("Head/Back");

    // Forgets the calls of the real playing, so that the sum at the end concerns the memory alone.
    server.clear();
    tap("Memories");
    game->snapshot("memories");
    game->tap("Cells/90000_004");
    StoryPlaying::readToChoice(*game);
    EXPECT_FALSE(game->canPress("Choices/List/Rows/000000"));
    StoryPlaying::choose(*game, 1);
    StoryPlaying::readToEnd(*game);
    game->awaitButton("Cells/90000_005");
    EXPECT_EQ(server.count("EnterBattle") + server.count("SetFlag"), 0);
}

TEST_F(Memories, TheTablesFirstMainAreaIsShownFirst) {
    startInHub(veteran());
    // The expected area is 90100: the first row has another category than 101, and of the two rows
    // with 101 this one stands earlier in the table. Neither the first row nor the lowest id
    // decides.
    BattleAreaData::SetDataInfo(R"([{"id": 90200, "category": 103, "mapName": "Side", "memoryCategory": 1},
                                    {"id": 90100, "category": 101, "mapName": "Side", "memoryCategory": 1},
                                    {"id": 90000, "category": 101, "mapName": "Main", "memoryCategory": 1}])");
    tap("Memories");
    EXPECT_EQ(selector().specifyArea, 90100);
}

TEST_F(Memories, AutoPlayEndsAfterAQuestThatCanBeFought) {
    startInHub(veteran());
    tap("Memories");
    tap("AutoPlay");
    EXPECT_TRUE(ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto));
    // Stands for a choice made earlier, so that the memory has one to follow.
    ClientData::instance().flags.emplace_back("story_main_04_tea");
    game->tap("Cells/90000_004");
    EXPECT_EQ(game->answer(), caption("2_lobby_system_Memory_autoPlayStory_hintMsg"));

    // Collects the ids of the objects that showed a line, one for each story played. The cell can
    // be pressed before the first story starts, so the wait also asks for at least one id;
    // otherwise it could end at once. Two ids mean that a second story followed by itself and a
    // third did not.
    std::set<int> players;
    StoryPlaying::readUntil(*game, [&] {
        if (const engine::Object* story = game->find("NextLine")) players.insert(story->id);
        return !players.empty() && game->canPress("Cells/90000_004");
    });
    EXPECT_EQ(players.size(), 2u);
}

TEST_F(Memories, ABattleIsFoughtAgainAndLeadsBack) {
    startInHub(veteran());
    // Sets the static flag as a leftover, to show that the memory's battle still finds its way
    // back to the page.
    BattleDataCache::isLobbyMode = true;  // as team training leaves it
    tap("Memories");
    tap("Cells/90000_005");
    game->snapshot("memory_preparation");
    game->tap("Go/Battle");
    awaitBattle(*game).TriggerBattleEnd(true);
    game->awaitScene("2_Lobby");
    rest();
    EXPECT_TRUE(game->canPress("Cells/90000_005"));
    EXPECT_EQ(server.count("EnterBattle") + server.count("ExitBattle"), 0);
}

TEST_F(Memories, ABattleThatIsCutOffDoesNotMakeTheNextOneAMemory) {
    startInHub(veteran());
    tap("Memories");
    tap("Cells/90000_005");
    game->tap("Go/Battle");
    awaitBattle(*game);
    // Leaves in the middle of the battle, so the usual end that would reset the mode does not
    // happen.
    game->openScene("0_Title");
    game->walkToLobby();
    EXPECT_EQ(BattleDataCache::battleMode, BATTLE_MODE::DEFAULT);
}

}  // namespace
