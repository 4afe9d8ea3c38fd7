/*
 * Walks from the hub into the quest selector and checks which areas, quests and tabs open, what
 * the closed ones say, and where the player stands after leaving a preparation, a story or an
 * offer. A test starts a player in the hub, taps by path and reads the screen. Where the game's
 * own areas would not do, the area and quest tables are replaced once the hub is up and before the
 * selector is opened, as the selector is to be built from them.
 */
#include <fstream>

#include "engine/base/Device.h"
#include "engine/media/VideoPlayer.h"
#include "game/assets/FileManager.h"
#include "game/quests/map/QuestMap.h"
#include "game/ui/screens/UILoading.h"
#include "tests/engine/media/SampleFilm.h"
#include "tests/road/quests/QuestsTest.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Fighting.h"

namespace {

using Selector = QuestsTest;

TEST_F(Selector, TheMarkedAreaOpensAtItsLatestQuest) {
    // Quest 13 is the last one passed, so 14 must be the marked quest, with the row 90000_014 and
    // the node Node14.
    startInHub({.passedQuest = 13});
    tap("Navigation/Quest");
    game->snapshot("selector_areas");
    tap("Areas/Rows/90000");
    game->wait(1);
    game->snapshot("selector_quests");
    EXPECT_EQ(selector().specifyQuest, 14);
    // The quest is only marked: its preparation must wait for the tap on the node.
    EXPECT_FALSE(isPreparing());
    EXPECT_TRUE(game->find("Rows/90000_014"));

    tap("Nodes/Node14");
    game->snapshot("preparation");
    EXPECT_TRUE(game->shows("WAVE 2"));
    game->pressBack();
    rest();
    // Both signs are needed: the button to the battle must be gone, and no team screen may still
    // count as the active one.
    EXPECT_FALSE(isPreparing() || UITeamForNormal::GetActiveUITeam());

    tap("Head/BackToAreas");
    tap("Head/Back");
    EXPECT_TRUE(game->canPress("Navigation/Quest"));
}

TEST_F(Selector, AClosedTabNamesTheQuestThatOpensIt) {
    // With quests 1 and 2 of area 90800 passed, quest 5 is still closed, so it has a locked node
    // and no row.
    startInHub(veteranWith({{"90700", {1}}, {"90800", {1, 2}}}), wide, "tw");
    enterArea(90800);
    game->wait(1);
    game->snapshot("selector_closed_tab");
    EXPECT_FALSE(game->find("Rows/90800_005"));
    EXPECT_EQ(game->get("Nodes/Node5").get<MapIconNode>()->State, MapNodes::State::Locked);
    // The closed tab is the last in the row; its name is read from there to build the path to its
    // lock.
    tap("Filters/Row/" + game->get("Filters/Row").childList().back()->name + "/Lock");
    EXPECT_TRUE(game->shows(BattleMapData::GetQuestName(90800, 5)));
}

TEST_F(Selector, AnAreaIsEnteredThoughItsFirstQuestIsClosed) {
    startInHub(veteran());
    BattleAreaData::SetDataInfo(R"([{"id": 90000, "order": 1, "category": 101, "mapName": "Hours"}])");
    // Quest 1 begins at hour 13, which the stage's clock has not reached; quest 2 has no hours and
    // stays open.
    BattleMapData::SetDataInfo(R"([{"areaID": 90000, "questID": 1, "hourBegin": 13},
                                   {"areaID": 90000, "questID": 2}])");
    // The mark names the table's only map, so Sheet/Enter works below without a tap on an area's
    // row.
    BattleMapData::markMapName = "Hours";
    tap("Navigation/Quest");
    tap("Sheet/Enter");
    EXPECT_TRUE(game->shows(caption("ui_time_hasNotStarted")));
    tap("Rows/90000_002");
    EXPECT_TRUE(isPreparing());
}

TEST_F(Selector, TheTabsWorkThoughTheFirstQuestIsLocked) {
    startInHub(veteran());
    BattleAreaData::SetDataInfo(R"([{"id": 90000, "order": 1, "category": 101, "mapName": "Locked"}])");
    // Quest 1 asks for quest 99, which this table lacks, so it stays locked. Quest 3 has filter 1
    // and is looked for under tab_1, quest 2 has none and is looked for under tab_0.
    BattleMapData::SetDataInfo(R"([{"areaID": 90000, "questID": 1, "preBattle": {"90000": [99]}},
                                   {"areaID": 90000, "questID": 2},
                                   {"areaID": 90000, "questID": 3, "filter": 1}])");
    BattleMapData::markMapName = "Locked";
    tap("Navigation/Quest");
    tap("Sheet/Enter");
    // Going to tab_1 first makes the step to tab_0 a real change of the list.
    for (const auto& [tab, row] : {std::pair("tab_1", "Rows/90000_003"), {"tab_0", "Rows/90000_002"}}) {
        for (UITabObject* listed : game->get("Filters").getAllBelow<UITabObject>())
            if (listed->key == tab) game->press(*listed->object());
        rest();
        EXPECT_TRUE(game->find(row));
    }
}

TEST_F(Selector, AnAreaWithOffersLeadsToThem) {
    startInHub(veteran());
    enterArea(90200);
    game->snapshot("selector_offers");
    tap("Sheet/Shop");
    EXPECT_FALSE(game->canPress("Sheet/Shop"));
    game->pressBack();
    tap("Head/BackToAreas");
    game->snapshot("selector_area_with_an_end");
    EXPECT_FALSE(game->find("Sheet/Shop"));
}

TEST_F(Selector, FailuresOfTheProgressAreTold) {
    startInHub(veteran());
    for (const Fault& fault : faultsAt("GetAreaListAndProgress")) {
        server.play(fault);
        tap("Navigation/Quest");
        // A failed request must give back its loading screen too, or the count would stay above
        // zero.
        EXPECT_EQ(UILoading::Counter(), 0);
        EXPECT_TRUE(game->answer().starts_with(caption("2_lobby_quest_getProgress")));
        rest();
        // A refusal leaves the selector in front of the hub, so it is closed by hand before the
        // next fault; after the other faults the hub is already in reach.
        EXPECT_EQ(game->canPress("Navigation/Quest"), fault.kind != Kind::Refusal);
        if (fault.kind == Kind::Refusal) tap("Head/Back");
        server.clear();
    }
}

TEST_F(Selector, AQuestOfFixedCharactersOpensNoFormationAndClosesForItsOwnOpener) {
    startInHub(veteran());
    // The type starts with a value of neither quest, so both checks show that the call itself has
    // written it.
    std::string closed, type = "of the quest before";
    QuestSelector::ForceIntoQuest(90100, 1, {}, {}, {}, [&] { closed += "first "; }, type);
    EXPECT_EQ(type, "normal");
    tap("Head/Back");

    QuestSelector::ForceIntoQuest(90800, 4, {}, {}, {}, [&] { closed += "second"; }, type);
    rest();
    game->snapshot("preparation_fixed_team");
    EXPECT_EQ(type, "");
    EXPECT_EQ(UITeamForNormal::GetActiveUITeam(), nullptr);
    tap("Head/Back");
    // Each callback ran once and in order: the second quest did not call the first opener again.
    EXPECT_EQ(closed, "first second");
}

TEST_F(Selector, TheLastStoryOfACategoryAnnouncesItsEnd) {
    // Quests 1 to 4 are passed, so that quest 5 can be played from its row.
    startInHub(veteranWith({{"90700", {1}}, {"90800", {1, 2, 3, 4}}}));
    enterArea(90800);
    game->tap("Rows/90800_005");
    StoryPlaying::readToEnd(*game);
    EXPECT_EQ(game->answer(), caption("storyEnd_90000"));
    readResult(*game);
    game->tap("End/Close");
    rest();
    EXPECT_TRUE(game->canPress("Sheet/Enter"));
}

TEST_F(Selector, AFilmTakesThePlaceOfAnAreasIntro) {
    startInHub(veteran());
    const TemporaryFolder films;
    std::filesystem::create_directory(films.path / "areas");
    // The unnamed stream closes at the end of this statement, so the film is fully written before
    // it is loaded.
    std::ofstream(films.path / "areas/Film.y4m") << *sampleFilm(50)->bytes;
    // The asset folder is exchanged only while the film is loaded; afterwards other assets come
    // from the built-in folder again.
    const auto builtIn = std::exchange(engine::device().assetFolder, films.path);
    const auto film = FileManager::LoadVideo("areas", "Film");
    engine::device().assetFolder = builtIn;
    BattleAreaData::SetDataInfo(R"([{"id": 90000, "order": 1, "category": 101, "mapName": "Main",
        "introPrefabBundle": "areas", "introPrefabAsset": "Film", "isVideo_intro": true}])");

    tap("Navigation/Quest");
    EXPECT_TRUE(game->get("Video/Film").get<engine::VideoPlayer>()->isPlaying());
    tap("Head/Back");
    EXPECT_FALSE(game->find("Video/Film"));
}

}  // namespace
