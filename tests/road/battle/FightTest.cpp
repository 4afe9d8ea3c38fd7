/*
 * Plays battles from the hub to their end and compares what is shown with what is simulated. The
 * tests enter a quest or practise one, drive it by taps, granted MP and the automatic mode, and
 * read the outcome from the screen, BattleDataCache or the battle log. The log is the measure
 * wherever two courses must be equal, as in a replay or at another frame rate. Further tests break
 * a battle off or start it with flawed data, and expect the lobby to come back in order.
 */
#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/client/scene/CutinControllor.h"
#include "game/battle/client/scene/CutinMode.h"
#include "game/battle/client/scene/SequenceController.h"
#include "game/battle/core/replay/RecordedBattle.h"
#include "game/foundation/GZip.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/ui/lists/BaseScrollView.h"
#include "tests/road/battle/BattleTest.h"

namespace {

using namespace RBattleSystem;

class Fight : public BattleTest {
  protected:
    std::string mergedLog() const {
        // Merged before it is written out, so that the texts compared by the tests come from logs
        // in the same state.
        battle->GetBattleSystem()->MergeAllMovingLog();
        return Data::BattleLogText(battle->GetBattleSystem()->GetBattleLog());
    }
};

// The parameter is true for the wide screen. It also marks the names of the pictures, so the two
// runs do not overwrite each other's.
class FightOnScreen : public Fight, public testing::WithParamInterface<bool> {
  protected:
    void snapshot(const std::string& name) { game->snapshot(name + (GetParam() ? "-wide" : "")); }

    // Expects a battle in its first wave and leaves it running again, with the cut-ins set to
    // Always.
    void lookIntoPauseMenu() {
        game->tap("Pause");
        game->wait(0.4);
        // Kept to show at the end that no simulated time passes behind the menu, in spite of the
        // waits and taps in between.
        const int tick = player->CurrentTimeStamp();
        EXPECT_TRUE(game->shows("Wave 1 of 3"));
        snapshot("pause");
        game->tap("Cutins/Always");
        EXPECT_EQ(GetCutinMode(), CutinMode::Always);

        game->tap("PauseMenu/Window/Enemies");
        game->tap("Row4/Detail");
        game->wait(0.4);
        EXPECT_EQ(game->text("UnitDetails/Window/Status/Name"), "Puddle");
        game->tap("Previous");
        game->tap("Previous");
        EXPECT_EQ(game->text("UnitDetails/Window/Status/Name"), "Stray Spark");
        game->tap("UnitDetails/Window/Allies");
        EXPECT_FALSE(game->find("UnitDetails/Window/Status/HP")) << "the heroine has none";
        game->tap("Following");
        snapshot("details");
        // Closes the details only. The pause menu below them stays open, which is why Resume can
        // be tapped next.
        game->pressBack();
        EXPECT_EQ(player->CurrentTimeStamp(), tick);
        game->tap("Resume");
    }
};

// One battle with the hands of a player: a unit is armed, the speed changed, a guild skill picked,
// an ultimate cast, and the automatic mode does the rest. The order matters, since the later
// checks rely on the speed and the cut-in mode chosen earlier.
TEST_P(FightOnScreen, ThreeWavesAreWonByTouches) {
    startInHub(veteran(), GetParam() ? wide : upright);
    const int experienceBefore = experience();
    // These give the picker opened below something to choose from.
    ClientData::instance().myProfile->guildSkills = {64000, 64001, 64002, 64020, 64021};
    ClientData::instance().myProfile->hairID = 3;
    enter(trials, 1);
    game->wait(0.5);
    // During the entry the button must not react yet, so the test waits for it before it goes on.
    EXPECT_FALSE(game->canPress("Pause"));
    snapshot("entry");
    game->awaitButton("Pause");
    EXPECT_TRUE(game->find("Hair3_0")) << "her portrait is that of her player";

    // A touch before the MP is full is not lost: the unit stays armed and casts later.
    game->tap("Unit0");
    EXPECT_TRUE(game->find("Unit0/Armed")) << "its MP is not full";
    game->tap("Speed");
    lookIntoPauseMenu();
    // The speed was chosen before the pause menu was opened, and closing the menu must bring it
    // back.
    EXPECT_EQ(engine::time().timeScale(), 1.5f);

    game->tap("BottomLeft/Skill");
    game->wait(0.4);
    snapshot("picker");
    // Picking the first skill must also leave a command in the replay log, or the battle could not
    // be fought again from it.
    game->press(*engine::findFirst<BaseScrollView>()->GetObject(0)->object());
    EXPECT_EQ(BattleDataCache::battleReplayLog->rbattleCommands.back().type, 2);
    EXPECT_EQ(engine::time().timeScale(), 1.5f);

    game->wait(1.2);
    // The same number names the unit in the simulation and its panel, so the tap on Unit10000
    // finds full MP.
    fillMP(10000);
    snapshot("fight");
    game->tap("Unit10000");
    game->await("the cut-in", [] { return engine::findFirst<CutinControllor>(); });
    game->wait(0.4);
    snapshot("cutin");
    game->tap("Auto");
    EXPECT_TRUE(ClientConfig::Get<bool>("battle_autoMode"));

    // Waves are counted from 0 here and from 1 on the screen: 2 is the last of three.
    game->await("the last wave", [&] { return player->CurrentWave() == 2; });
    game->wait(0.8);
    snapshot("next-wave");
    // A wave that has only begun may still be paused, so both its time and the pause are looked at
    // before the boss is.
    game->await("the fight", [&] { return player->CurrentTimeStamp() > 140 && !player->IsPaused(); });
    EXPECT_EQ(game->text("Boss/Name"), "King Wobble");
    snapshot("boss");

    fightToResult(*game);
    EXPECT_EQ(BattleDataCache::starType, (std::vector{0, 3}));
    readResult(*game);
    game->wait(0.5);
    EXPECT_TRUE(game->find("Stack/Cards"));
    snapshot("victory");
    game->tap("Onward/Lobby");
    expectLobby();
    // The reward is compared after the return to the lobby, when the report of the battle has been
    // answered.
    EXPECT_EQ(experience(), experienceBefore + 60);
}

INSTANTIATE_TEST_SUITE_P(UprightAndWide, FightOnScreen, testing::Bool());

// Pictures of each battle screen in the language "tw", up to a defeat. The small team makes the
// battle end in one.
TEST_F(Fight, ItsScreensAreWholeInChinese) {
    startInHub(veteran(), wide, "tw");
    formTeam({21002, 21003});
    enter(trials, 1);
    // Leaves the screen that it opened on top, so the caller has to go back: once after the
    // picker, twice after the details, which lie above the pause menu.
    const auto look = [&](const char* button, const std::string& name) {
        game->tap(button);
        game->wait(0.4);
        game->snapshot("tw-" + name);
    };
    look("BottomLeft/Skill", "picker");
    game->pressBack();
    look("Pause", "pause");
    look("Row0/Detail", "details");
    game->pressBack();
    game->pressBack();
    EXPECT_EQ(engine::time().timeScale(), 1);

    // Armed first and filled afterwards, so the cast starts without another touch.
    game->tap("Unit0");
    fillMP(0);
    game->await("the timeline", [] { return engine::findFirst<Client::SequenceController>(); });
    game->wait(0.6);
    game->snapshot("tw-timeline");
    fightToResult(*game, Result::LOSE);
    readResult(*game);
    game->wait(1);
    game->snapshot("tw-defeat");
}

// With quest 13 passed, the button of the hub has to lead to quest 14 by itself. The test never
// names the quest to the game and checks it only in the progress, which is awaited.
TEST_F(Fight, TheNextQuestOfTheStoryIsWonFromTheHub) {
    startInHub({.passedQuest = 13, .level = 30, .cardLevel = 40});
    game->tap("MainQuest");
    game->tap("Go/Battle");
    fightBattle(*game);
    game->await("the progress", [] { return ClientData::instance().IsPassedBattle(90000, 14); });
}

// Practises each quest that has a battle and needs no rival, compares screen and simulation after
// each wave, and finally searches the collected warnings for signs of lacking content.
TEST_F(Fight, EveryQuestShowsWhatIsSimulatedAndMissesNothing) {
    server::HeadStart start = veteran();
    // The teams below are drawn from the cards 21001 to 21008, and formTeam needs each of them to
    // be owned.
    start.things.emplace_back(21008, 1);
    start.cardLevel = 10;
    startInHub(start);
    // A tutorial would pause the battle, and with nobody to close it the wave would not end.
    battleClientHooks.lobby.IsTutorial = [](engine::Object&) { return false; };
    ClientConfig::Set("battle_autoMode", true);
    // From here on the list holds what the battles themselves warn of.
    game->warnings.clear();

    int first = 0;
    for (const auto& area : BattleAreaData::GetTable())
        for (const auto& quest : BattleMapData::GetDataInfos(area->id)) {
            // An enemy in the players' slot stands for the team of a rival, which a practised
            // quest does not have.
            const bool needsRival = std::ranges::any_of(quest->pointObject, [](const MapPoint& point) {
                return point.type() == MapPointType::Enemy && point.id == MapPoint::playersSlot;
            });
            if (!quest->hasBattle() || needsRival) continue;
            SCOPED_TRACE(quest->GetName());
            std::vector<int> team;
            // With first at 0 the team is 21001 to 21005, with 3 it is 21004 to 21008, and with 6
            // it wraps round to 21007, 21008, 21001, 21002 and 21003. As 3 and 8 share no factor,
            // eight quests start with eight different cards.
            for (int place = 0; place < 5; place++) team.push_back(21001 + (first + place) % 8);
            first += 3;
            formTeam(team);
            follow(practise(*game, quest->areaID, quest->questID));
            while (!player->HasEnded()) {
                finishWave();
                // Compared between the waves, when nothing is playing and the screen has caught up
                // with the simulation.
                expectShownAsSimulated();
            }
        }
    for (const std::string& warning : game->warnings)
        for (const char* lack : {"Missing effect", "Missing background", "Missing ultimate", "no cv",
                                 "skillID:", "not found", "not implemented"})
            EXPECT_EQ(warning.find(lack), std::string::npos) << warning;
}

// The last blow of a wave may fill an armed unit's MP: its cast is then ordered and never takes place.
class Replay : public Fight, public testing::WithParamInterface<bool> {};

// Fights a battle, packs its log and casts into a record, and has that record fought again. Both
// logs must be the same text. The parameter picks the team and the guild skill, with true for
// those that lose casts.
TEST_P(Replay, ABattleIsFoughtAgainFromItsCasts) {
    const bool losesCasts = GetParam();
    startInHub(veteran());
    formTeam(losesCasts ? std::vector{21002, 21004, 21005} : std::vector{21001, 21003, 21006});
    ClientData::instance().myProfile->guildSkills = {64000, 64001};
    ClientData::instance().SetCurrentCombatGuildSkill(losesCasts ? 64000 : 64001);
    follow(practise(*game, trials, 1));
    // One touch before the automatic mode takes over, so that the record holds casts of both
    // kinds.
    game->tap("Unit1");
    game->wait(2);
    game->tap("Auto");
    while (!player->HasEnded()) finishWave();

    const ClientData& client = ClientData::instance();
    const auto record = std::make_shared<BattleLog>();
    record->areaID = trials;
    record->questID = 1;
    record->result = static_cast<int>(Result::WIN);
    record->member = client.GetTeam("normal", 0)->member;
    record->card = client.myCards;
    record->item = client.myItems;
    const std::string fought = mergedLog();
    record->battleLog = GZip::CompressString(fought);
    BattleReplayLog& replayLog = *BattleDataCache::battleReplayLog;
    // The casts are taken from the log of the battle that was fought, and the replay gets them as
    // part of the record.
    replayLog.rbattleUltLogs = UltimateSkillsOf(battle->GetBattleSystem()->GetBattleLog());
    EXPECT_GT(replayLog.rbattleUltLogs.size(), 3u);
    record->battleReplayLog = GZip::CompressString(engine::writeJson(replayLog));

    int failures = 0;
    // The hook refers to a local of this test, so it has to be replaced before the test ends, as
    // the last line does.
    battleClientHooks.legacy.SaveFailedReplay = [&](const auto&) { failures++; };
    BattleDataCache::Start({.battleMode = BATTLE_MODE::REPLAY, .replayRawData = record});
    MySceneManager::SwitchScene(MySceneManager::Type::BATTLE);
    // The first battle is still there when the scene switch begins, and the handles must move on
    // to the replay.
    awaitNextBattle();
    while (!player->HasEnded()) finishWave();
    // Compared inside EXPECT_TRUE, which keeps two whole battle logs out of the message of a
    // failure.
    EXPECT_TRUE(mergedLog() == fought);
    // The counter-check: a log with its directions turned must not pass for the same course. It
    // would fail as well if the log held no such direction.
    EXPECT_FALSE(IsSameCourse(fought, engine::replaceAll(fought, "\"forward\":-1", "\"forward\":1")));
    expectLobby();
    EXPECT_EQ(failures, 0);
    battleClientHooks.legacy.SaveFailedReplay = [](const auto&) {};
}

INSTANTIATE_TEST_SUITE_P(WithAndWithoutLostCasts, Replay, testing::Bool());

// Steps the same battle with frames of about 17, 50 and 100 milliseconds. Equal logs fall together
// in the set, so a single entry means that the course did not depend on the frames.
TEST_F(Fight, TheFrameRateChangesNothing) {
    startInHub(veteran());
    std::set<std::string> logs;
    for (const double frame : {1 / 60.0, 1 / 20.0, 2 / 20.0}) {
        follow(practise(*game, trials, 1));
        while (!player->HasEnded()) engine::Runtime::current().step(frame);
        logs.insert(mergedLog());
    }
    EXPECT_EQ(logs.size(), 1u);
}

// The timeline switches the camera of the battle off. A retreat during it must end the timeline,
// lift the pause and bring back camera and background, all by the time the question is answered.
TEST_F(Fight, ARetreatInTheMiddleOfATimelinePutsTheFieldBack) {
    startInHub(veteran());
    formTeam({21002});
    enter(trials, 1);
    game->tap("Unit0");
    fillMP(0);
    game->await("the timeline", [] { return engine::findFirst<Client::SequenceController>(); });
    // Far enough into the timeline for it to have taken over from the battle's camera, as the next
    // check confirms.
    game->wait(0.9);
    EXPECT_FALSE(battle->GetCamera()->isActive());
    game->snapshot("timeline");

    game->tap("Pause");
    game->tap("Retreat");
    game->wait(0.4);
    game->snapshot("retreat");
    game->answer("Yes");
    EXPECT_TRUE(battle->GetCamera()->isActive());
    EXPECT_FALSE(player->IsPaused());
    EXPECT_FALSE(engine::findFirst<Client::SequenceController>(true));
    EXPECT_TRUE(game->find("Field/Background"));
    EXPECT_EQ(BattleDataCache::result, Result::RETREAT);
    readResult(*game);
    game->tap("End/Close");
    expectLobby();
}

// The automatic mode must not swallow a touch: the unit is armed while no enemy is in reach, and
// its ultimate follows later.
TEST_F(Fight, ATouchUsesGrantedMPInAutomaticModeToo) {
    startInHub(veteran());
    formTeam({21001});
    ClientConfig::Set("battle_autoMode", true);
    enter(trials, 1);
    fillMP(0);
    game->tap("Unit0");
    EXPECT_TRUE(game->find("Unit0/Armed")) << "no enemy is in reach yet";
    game->await("the ultimate",
                [&] { return !UltimateSkillsOf(battle->GetBattleSystem()->GetBattleLog()).empty(); });
}

TEST_F(Fight, TheMainCharacterFightsBesideTheLantern) {
    startInHub(veteran());
    formTeam({20002});
    enter(trials, 1);
    game->wait(2);
    game->snapshot("beside-the-lantern");
    fillMP(0);
    game->tap("Unit0");
    // The log tells that the cast took place in the simulation, whatever the screen shows of it.
    game->await("the ultimate",
                [&] { return !UltimateSkillsOf(battle->GetBattleSystem()->GetBattleLog()).empty(); });
}

TEST_F(Fight, EachTimelineOfAnUltimatePlaysToItsEnd) {
    // Within this test, player is the head start and hides the handle of the fixture.
    server::HeadStart player = veteran();
    player.things.push_back({21008, 1});
    startInHub(player);
    int played = 0;
    // A copy, because the battles inside the loop bring new user data, which may change the list
    // while it is walked through.
    for (const auto& card : std::vector(ClientData::instance().myCards)) {
        const auto skill = SkillData::GetDataInfo(CardData::GetDataInfo(card->id)->ultimate);
        // Cards without an ultimate, or with one that has no timeline, have nothing to show here.
        if (!skill || skill->timeline.empty()) continue;
        SCOPED_TRACE(skill->timeline);
        formTeam({card->id});
        enter(trials, 1);
        game->tap("Unit0");
        fillMP(0);
        game->await("the timeline", [] { return engine::findFirst<Client::SequenceController>(); });
        game->wait(0.9);
        game->snapshot("timeline-" + skill->timeline);
        game->await("its end", [] { return !engine::findFirst<Client::SequenceController>(); });
        EXPECT_TRUE(battle->GetCamera()->isActive());
        fightBattle(*game, Result::WIN);
        expectLobby();
        ++played;
    }
    // Keeps the test from passing with too many cards skipped.
    EXPECT_EQ(played, 5);
}

// The largest crowd: the panels of the first and the last ally, the heroine and the buttons must
// all stay within reach.
TEST_F(Fight, TwelveASideFitTheScreen) {
    startInHub(veteran());
    follow(practiseInCrowd(*game, 12, 40000));
    game->wait(4);
    // A cut-in or a timeline pauses the battle, and the panels are to be tried while it runs.
    game->await("a calm moment", [&] { return !player->IsPaused(); });
    for (const char* panel : {"Unit0", "Unit11", "Unit10000", "Auto", "BottomLeft/Skill"})
        EXPECT_TRUE(game->canPress(panel)) << panel;
    game->snapshot("crowd");

    // The twelve allies have the numbers 0 to 11, so 13 is one of the enemies.
    fillMP(13);
    game->await("an enemy's timeline", [] { return engine::findFirst<Client::SequenceController>(); });
    game->wait(1);
    game->snapshot("enemy-timeline");
    game->tap("Pause");
    EXPECT_TRUE(game->find("Row11"));

    MySceneManager::SwitchScene(MySceneManager::Type::LOBBY);  // paused, and in the middle of the timeline
    expectLobby();
}

TEST_F(Fight, OnlyTheMainStoryHasItsTutorials) {
    startInHub(veteran());
    // Without the flag, this tutorial counts as not yet seen.
    std::erase(ClientData::instance().flags, ProjectConfig::TUTORIAL_BATTLE_GUILD_SKILL);
    bool isOpen = true;
    std::string opened;
    // The comma notes the name of the screen and then returns isOpen, so the test decides how long
    // the tutorial lasts.
    battleClientHooks.lobby.IsTutorial = [&](engine::Object& screen) { return opened = screen.name, isOpen; };

    for (const auto& [area, screen, keepsAuto] : {std::tuple(90100, "Tutorial_guildSkill_battle", true),
                                                  std::tuple(90000, "Tutorial_1_battle", false)}) {
        // Set in each round, since the tutorial of the main story switches it off and the other
        // one must leave it on.
        ClientConfig::Set("battle_autoMode", true);
        isOpen = true;
        follow(practise(*game, area, 1));
        game->await("the tutorial", [&] { return player->IsPaused(); });
        EXPECT_TRUE(opened.starts_with(screen)) << opened;
        EXPECT_EQ(ClientConfig::Get<bool>("battle_autoMode"), keepsAuto);
        isOpen = false;
        // Once the tutorial reports itself closed, the battle has two frames to go on.
        game->step(2);
        EXPECT_FALSE(player->IsPaused());
    }
}

// Four starts that cannot become a battle: a map without enemies, a quest that does not exist, an
// arena battle without a rival, and an unknown team. Each must end in the lobby, and none may be
// reported to the server.
TEST_F(Fight, ABattleThatCannotBeFoughtLeadsBack) {
    startInHub(veteran());
    allow("without a result");
    ClientConfig::Set("battle_speed", 1);
    const std::string places =
        R"([{"areaID": 90150, "questID": 1, "pointObject": [{"id": -1, "_type": 0}]}])";
    const auto withoutEnemies = std::make_shared<APIData::OverwriteMapResult>();
    withoutEnemies->areaID = trials;
    withoutEnemies->mapData = places;
    const BattleStart flawed[] = {{.areaID = trials, .questID = 1, .overwriteRes = withoutEnemies},
                                  {.areaID = trials, .questID = 99},
                                  {.areaID = trials, .questID = 1, .type = BATTLE_TYPE::PVP},
                                  {.areaID = trials, .questID = 1, .teamID = 99}};
    for (const BattleStart& battle : flawed) {
        BattleDataCache::Start(battle);
        // Empty once this lobby is gone. Without that wait, expectLobby could be content with the
        // lobby that was never left.
        const engine::Ref<LobbyMode> lobby = LobbyMode::instance();
        MySceneManager::SwitchScene(MySceneManager::Type::BATTLE);
        game->await("the lobby to be left", [&] { return !lobby; });
        expectLobby();
    }
    EXPECT_EQ(server.count("ExitBattle"), 0);
}

TEST_F(Fight, ABattleNeedsNoWidgetsButAField) {
    startInHub(veteran());
    allow("4_battle.scene");
    allow("battleunitprefabs");
    dropBundle("ui/battle");
    enter(trials, 1);
    // With no widgets to show an ultimate, the battle skips them and runs on the field alone.
    player->skipUlt = true;
    while (!player->HasEnded()) finishWave();
    expectLobby();

    // Now the field is lacking too and no battle can appear. So the entry is called directly, as
    // enter would wait for one.
    dropBundle("battlefield");
    const engine::Ref<LobbyMode> lobby = LobbyMode::instance();
    lobby->questEntry.EnterBattleInit(trials, 1, "normal");
    game->await("the lobby to be left", [&] { return !lobby; });
    expectLobby();
}

// Runs a battle in the lobby, switches its field off and on again halfway, and expects neither
// objects nor a report to remain. A battle entered afterwards must be an ordinary one again.
TEST_F(Fight, TheFieldFightsInTheLobbyAndLeavesNothingBehind) {
    startInHub(veteran());
    const size_t objectsBefore = engine::topObjects().size();
    BattleDataCache::Start({.areaID = trials, .questID = 1, .isLobbyMode = true});
    engine::Object* field = FileManager::LoadPrefab("battlefield", "BattleField")->copy();
    bool hasEnded = false;
    // Set while the field is still inactive, so the callback is in place before the battle starts.
    field->get<Client::BattleController>()->lobbyModeCallback = [&] { hasEnded = true; };
    field->setActive(true);
    game->wait(4);
    field->setActive(false);
    game->wait(1);
    field->setActive(true);
    // Only shortens the wait. It is put back below, because the lobby runs on the same clock.
    engine::time().setTimeScale(3);
    game->await("the end", [&] { return hasEnded; });
    engine::time().setTimeScale(1);
    field->destroy();

    EXPECT_EQ(engine::topObjects().size(), objectsBefore);
    EXPECT_EQ(server.count("ExitBattle"), 0);
    enter(trials, 1);
    EXPECT_EQ(BattleDataCache::restPoint.size(), 14u) << "three allies and eleven enemies";
}

}  // namespace
