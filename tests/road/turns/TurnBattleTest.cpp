/*
 * Plays quests and arena matches in the turn-based battle, from the lobby to the result and back,
 * partly by touches and partly in automatic mode. The fixture loads the settings that select this
 * battle, and its helpers wait for the command wheel, choose skills, touch units and follow the
 * battle's text log. Records kept by the server are fought again without a player, and the log
 * must come out the same as on the screen. Other tests bring in server faults, retreats and a
 * forced login, and check where the player ends up and that time runs normally again.
 */
#include <gmock/gmock.h>

#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "game/battle/client/panels/UIBattleGuildSkill.h"
#include "game/battle/legacy/commands/UIBattleCommand.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/rules/GuildSkillManager.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/GZip.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/shell/MySceneManager.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "tests/road/events/EventsTest.h"
#include "tests/road/lobby/TutorialPlaying.h"
#include "tests/road/quests/QuestsTest.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/TurnCheck.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class TurnRoad : public QuestsTest {
  protected:
    static constexpr int yard = 91700, withStories = 1, withWaves = 2, withBoss = 3;

    // The settings belong to the engine and not to the fixture, so the destructor empties the
    // overlay again; otherwise later tests in the same process would get the turn-based battle
    // too.
    TurnRoad() { engine::settings().load(engine::programFolder() / "settings/turns.json"); }
    ~TurnRoad() override { engine::settings().set("scenes.overlay", ""); }

    static TurnBaseBattleController& battle() { return *TurnBaseBattleController::Instance; }
    // Valid only once the wheel exists, as UIBattleCommand::ins is null before that. It refers to
    // the wheel's current unit, so a test that wants to remember a unit across turns has to copy
    // it, as `first` and `second` do below.
    static const TurnRules::Unit& asked() { return UIBattleCommand::ins->current; }

    void enter(int quest, int area = yard, const std::string& type = "normal") {
        LobbyMode::instance()->questEntry.EnterBattleInit(area, quest, type);
        game->awaitScene("4_battle");
    }

    void awaitWheel() {
        game->awaitButton("Command/Back");
        game->wait(0.5);
    }

    void useSkill(int skillID) {
        awaitWheel();
        game->tap("Skill_" + std::to_string(skillID));
    }

    // Takes the first unit with this card ID, which must be on the field. With no time given it is
    // a tap; held for 0.6 seconds, it opens the unit's panel.
    void touch(int cardID, double seconds = 0) {
        const auto widget =
            std::ranges::find(UIBattleUnit::List, cardID, [](const auto& one) { return one->Data->id; });
        game->hold((*widget)->object()->name + "/Token", seconds);
    }

    // The unit's first skill has to be one that asks for a target, because the touch follows at
    // once.
    void attack(int cardID) {
        awaitWheel();
        useSkill(asked()->SkillList[0]->ID);
        touch(cardID);
    }

    // What an account's growth adds to its cards, and to the points for guild skills.
    static void growAccount() {
        UserInfo& profile = *ClientData::instance().myProfile;
        profile.teamTrainingAbilityLevel.atk = 20;
        profile.yggdrasillLearnedIDs = {1, 2};
        profile.attribute[AttributeKey::Account::totalCashier] = 100000;
    }

    // Rows count from 0, and at() throws if there are too few.
    void pickGuildSkill(int row) {
        game->wait(0.5);
        game->press(*game->get("Picker/Window/Skills/View/Rows").children().at(row));
    }

    // The screen is looked at when the battle's log first holds this.
    void watchFor(const std::string& entry, const std::string& picture, double seconds = 0.15) {
        game->await(entry, [&] { return BattleDataCache::battleLog.find(entry) != std::string::npos; });
        game->wait(seconds);
        game->snapshot(picture);
    }

    // Gives the battle's text log.
    std::string fightToEnd() {
        // The log is copied at every look while it has text, so the last filled one is returned
        // even if the cache is emptied by the time the result appears. Running out of time is
        // reported, but the text gathered so far still comes back.
        std::string log;
        const auto hasEnded = [&] {
            if (!BattleDataCache::battleLog.empty()) log = BattleDataCache::battleLog;
            return BattleDataCache::result != BATTLE_RESULT::NONE;
        };
        EXPECT_TRUE(game->waitUntil(hasEnded, 900));
        return log;
    }

    void readResultAndPress(const std::string& button) {
        readResult(*game);
        game->tap(button);
    }

    void expectLobby() {
        game->awaitScene("2_Lobby");
        // A battle runs at other speeds, 3 when hurried and 0 under its menu, and none of them may
        // follow the player into the lobby.
        EXPECT_EQ(engine::time().timeScale(), 1);
    }

    // A folder is listed in no fixed order, so the index of a record means something only while
    // there is just one. With several, look for the quest's ID, as the test with the waves does.
    std::vector<BattleLog> records() const {
        std::vector<BattleLog> all;
        for (const auto& file : std::filesystem::directory_iterator(server.recordFolder()))
            engine::readJson(*engine::readText(file), all.emplace_back());
        return all;
    }

    // Fights the record four times, in two scenes at both speeds, as neither may influence the
    // outcome. The speed setting is left at true afterwards.
    void expectSameLogEverywhere(const BattleLog& record, const std::string& log) {
        for (const char* scene : {"turnbattle/BattleScene", "turnbattle/EmptyScene"})
            for (bool isFast : {false, true}) {
                ClientConfig::Set("battle_isSpeedUp", isFast);
                EXPECT_EQ(RerunTurnRecord(record, scene), log) << scene << isFast;
            }
    }

    // From the hub, through these buttons of the arena's screens.
    void challenge(std::initializer_list<const char*> way) {
        // Each screen settles before the next button is tapped. Go/Battle stays outside this
        // helper because it leaves the scene.
        const auto open = [&](const char* button) {
            game->tap(button);
            game->settle();
        };
        open("Features/Arena");
        std::ranges::for_each(way, open);
        open("Challenge");
        game->tap("Go/Battle");
        game->awaitScene("4_battle");
    }
};

// The commands are JSON, compressed inside the record, so they are unpacked, shortened and packed
// again. The record comes by value, which leaves the caller's whole, and it must hold at least one
// command for pop_back().
BattleLog withoutLastTurn(BattleLog record) {
    BattleReplayLog log;
    engine::readJson(*GZip::DecompressString(record.battleReplayLog), log);
    log.commands.pop_back();
    record.battleReplayLog = GZip::CompressString(engine::writeJson(log));
    return record;
}

TEST_F(TurnRoad, TheScriptedBossIsFoughtByTouchesAndItsRecordHolds) {
    constexpr int keeper = 23105, ember = 23104, lanternFlare = 64000;
    startInHub({.cardLevel = 8});
    enterArea(yard);
    tap("Rows/91700_003");
    growAccount();
    tap("Go/Battle");
    game->awaitButton("Head/Menu");
    game->await("the turn's banner", [&] { return game->find("TurnBanner") != nullptr; });
    game->wait(0.5);
    game->snapshot("turn-banner");

    awaitWheel();
    const TurnRules::Unit first = asked();
    game->tap("Command/Guild");
    game->wait(0.5);
    game->snapshot("turn-picker");
    pickGuildSkill(0);
    // Choosing a guild skill only notes it for later; the same unit still has to be given its own
    // command, which attack() does next.
    EXPECT_EQ(UIBattleGuildSkill::NextSkill->id, lanternFlare);
    game->snapshot("turn-wheel");
    attack(ember);

    awaitWheel();
    const TurnRules::Unit second = asked();
    useSkill(second->SkillList[1]->ID);
    EXPECT_FALSE(game->find("HUD/Target")) << "it has no MP yet";
    // The first unit is an ally, so touching it does not settle the attack: the choice of a target
    // stays open until Back is tapped, and the second unit is still the one asked.
    useSkill(second->SkillList[0]->ID);
    touch(first->id);
    game->snapshot("turn-target");
    game->tap("Target/Back");
    awaitWheel();
    EXPECT_EQ(asked(), second);
    // Back on the wheel goes one unit further back. The first unit is asked again, and the command
    // it had already been given is gone: -1 means that no skill is chosen.
    game->tap("Command/Back");
    awaitWheel();
    EXPECT_EQ(std::tuple(asked(), first->NextSkillID, second->NextSkillID), std::tuple(first, -1, -1));

    // Both units now get their commands anew, and from here on the battle plays by itself.
    attack(ember);
    useSkill(TurnRules::defend);
    game->tap("Head/Auto");
    watchFor("t100c20002", "turn-cut-in", 0.4);
    watchFor("s60201;t102", "turn-hit");
    game->await("the hint", [&] { return game->shows(caption("BattleHint_1")); });
    game->snapshot("turn-hint");
    game->tap("Head/Speed");
    EXPECT_EQ(engine::time().timeScale(), 3);

    const std::string log = fightToEnd();
    EXPECT_THAT(log, HasSubstr("t1c20002s64000;"));
    EXPECT_THAT(log, HasSubstr("s62105;")) << "the skill with a function";
    EXPECT_THAT(log, HasSubstr("t105c" + std::to_string(keeper)));
    readResultAndPress("End/Close");
    expectLobby();
    game->settle();
    EXPECT_TRUE(BattleMapData::GetDataInfo(yard, withBoss)->IsPassedThisQuest());

    const BattleLog record = records().at(0);
    expectSameLogEverywhere(record, log);
    BattleLog lost = record;
    lost.result = static_cast<int>(BATTLE_RESULT::LOSE);
    // Set to 0, so that the last expectation can hold only if the value is set anew later and not
    // left over from this battle.
    const int guildPoints = std::exchange(GuildSkillManager::MaxSP, 0);
    restart();  // looks through the run that ends
    game.reset();
    // The answers follow the order of the records: empty for the true one, a complaint about the
    // turn data where the last turn is missing, and one about the result where the victory is
    // called a defeat.
    EXPECT_THAT(CheckTurnRecords({record, withoutLastTurn(record), lost}),
                ElementsAre("", HasSubstr("回合資料"), HasSubstr("result")));
    EXPECT_EQ(GuildSkillManager::MaxSP, guildPoints);
}

TEST_F(TurnRoad, StoriesFrameAQuestAndTheNextOneHasWaves) {
    startInHub({.cardLevel = 10});
    ClientConfig::Set("battle_autoMode", true);
    enter(withStories);
    StoryPlaying::readToEnd(*game);
    // The server does its work, but its reply arrives empty, so the client has to report again.
    // The two requests must still leave a single record, which is checked below.
    server.play({.at = "ExitBattle", .kind = Kind::Empty, .afterWork = true});
    allow("response empty");
    fightToEnd();
    readResultAndPress("End/Close");
    EXPECT_EQ(std::pair(server.count("ExitBattle"), records().size()), std::pair(2, size_t{1}));
    StoryPlaying::readToEnd(*game);
    expectLobby();

    game->settle();
    enter(withStories);
    StoryPlaying::readToEnd(*game);
    fightToEnd();
    // Unlike End/Close above, this leads straight into the quest with waves, without passing
    // through the lobby.
    readResultAndPress("Onward/Next");
    game->await("the next quest", [&] { return game->shows("WAVES 1/2"); });
    ASSERT_TRUE(game->waitUntil([&] { return game->shows("WAVES 2/2"); }, 600));
    watchFor("b89901;", "turn-wave");
    const std::string log = fightToEnd();
    readResultAndPress("End/Close");
    expectLobby();
    const std::vector<BattleLog> all = records();
    expectSameLogEverywhere(*std::ranges::find(all, withWaves, &BattleLog::questID), log);
}

TEST_F(TurnRoad, PanelsShowTheUnitsAndTheQuestAndLeadToARetreat) {
    constexpr int keeper = 23105;
    startInHub(veteran(), wide, "tw");
    enter(withBoss);
    awaitWheel();
    // The skills go to the unit itself, which the wheel shares. Show() has to be called again,
    // because the wheel was laid out for the shorter list.
    for (const int skill : {60102, 60302, 60402, 60602})
        asked()->SkillList.push_back(std::make_shared<BattleSkillData>(skill, 0));
    UIBattleCommand::ins->Show(asked());
    game->wait(0.5);
    EXPECT_TRUE(game->canPress("Skill_60602"));
    game->snapshot("turn-six-skills");
    game->tap("Head/Values");
    game->snapshot("turn-values");
    game->tap(UIBattleUnit::List.back()->object()->name + "/Values");
    game->wait(0.5);
    game->snapshot("turn-buffs");
    game->tap("Buffs/Window/Foot/OK");
    game->tap("HideValues");
    touch(keeper, 0.6);
    game->wait(0.5);
    game->snapshot("turn-unit");
    game->tap("UnitPanel/Window/Foot/OK");

    game->tap("Head/Menu");
    game->wait(0.5);
    // The menu stops the battle's time; leaving it by the back key has to start it again at normal
    // speed.
    EXPECT_EQ(engine::time().timeScale(), 0);
    EXPECT_TRUE(game->shows(engine::compose(caption("4_battle_winCon_0"), 5400)));
    game->snapshot("turn-quest");
    game->pressBack();
    EXPECT_EQ(engine::time().timeScale(), TurnBaseBattleController::NORMAL_SPEED);

    game->tap("Head/Menu");
    game->tap("Quest/Window/Retreat");
    // No returns to the quest's window, where the next tap goes.
    game->answer("No");
    game->tap("Quest/Window/Foot/Cancel");
    game->snapshot("turn-settings");
    for (const char* toTitle : {"Menu/Bind", "Device/Language", "Device/PowerSaving"})
        EXPECT_FALSE(game->find(std::string("Settings/Window/") + toTitle)) << toTitle;
    for (const std::string button : {"StoryName", "Coupon", "GetTransferID"}) {
        game->tap("Settings/Window/Menu/" + button);
        game->awaitButton("ui/common_UIPopUpInput/Window/Foot/No");
        game->snapshot("turn-" + button);
        game->pressBack();
    }
    // The battle is still held by its menu here, yet the note has to vanish by itself within three
    // seconds.
    UIPopUpNoReply::Quick("Soon gone");
    game->wait(3);
    EXPECT_FALSE(game->shows("Soon gone"));
    game->pressBack();
    EXPECT_EQ(engine::time().timeScale(), TurnBaseBattleController::NORMAL_SPEED);

    game->tap("Head/Menu");
    game->tap("Quest/Window/Retreat");
    game->answer("Yes");
    readResultAndPress("End/Close");
    expectLobby();
    EXPECT_EQ(records().at(0).result, static_cast<int>(BATTLE_RESULT::RETREAT));
}

TEST_F(TurnRoad, ALateRetreatChangesNothingAndARefusedReportLeadsToTheLobby) {
    startInHub(veteran());
    enter(withStories);
    StoryPlaying::readToEnd(*game);
    // Set before the battle ends, since the report follows by itself. The refusal is final: the
    // message is shown, and one request is all that is counted at the end.
    server.play({.at = "ExitBattle", .kind = Kind::Refusal, .number = -20});
    game->tap("Head/Auto");
    game->tap("Head/Menu");
    game->tap("Quest/Window/Retreat");
    // The question is left open while the automatic battle goes on, and Yes is given only when no
    // foe stands any more. The victory must then stay a victory.
    game->await("the last foe's fall", [] {
        return std::ranges::all_of(UIBattleUnit::List,
                                   [](const auto& shown) { return TurnRules::IsAlly(*shown->Data); });
    });
    game->wait(0.3);
    game->answer("Yes");
    fightToEnd();
    EXPECT_EQ(BattleDataCache::result, BATTLE_RESULT::WIN);
    EXPECT_THAT(game->answer(), HasSubstr(caption("2_lobby_quest_exitBattle")));
    expectLobby();  // without the end story
    EXPECT_EQ(server.count("ExitBattle"), 1);
}

TEST_F(TurnRoad, ARetreatUnderTheTurnsBannerTakesItAway) {
    startInHub(veteran());
    enter(withBoss);
    // The banner comes before the wheel, so retreating now breaks the turn off while no unit has
    // been asked yet.
    game->await("the turn's banner", [&] { return game->find("TurnBanner") != nullptr; });
    game->tap("Head/Menu");
    game->tap("Quest/Window/Retreat");
    game->answer("Yes");
    ASSERT_EQ(UIBattleCommand::ins, nullptr) << "the turn has not got as far as the wheel";
    readResult(*game);
    EXPECT_FALSE(game->find("TurnBanner"));
    game->wait(1);
    game->snapshot("turn-retreat");
}

TEST_F(TurnRoad, AnUnreadableReportIsSentAgainAndAFailedNextQuestEndsInTheLobby) {
    startInHub(veteran());
    ClientConfig::Set("battle_autoMode", true);
    for (const Kind kind : {Kind::Refusal, Kind::Close, Kind::Reply}) {
        SCOPED_TRACE(engine::enumName(kind));
        enter(withWaves);
        // The first report gets a reply that cannot be read. After the message it is sent again,
        // so each of the three rounds leaves exactly one record.
        server.play({.at = "ExitBattle", .kind = Kind::Reply, .text = "{"});
        fightToEnd();
        EXPECT_EQ(game->answer(), caption("2_lobby_quest_exitBattle") + caption("error_resultEmpty"));

        server.play({.at = "EnterBattle", .kind = kind, .number = -20, .times = 99});
        readResultAndPress("Onward/Next");
        // The message must be up before the faults are cleared, or a repeated request could still
        // get through. They must be gone before the next round, which enters the quest anew.
        game->awaitButton("MsgBox/Window/Foot/OK");
        server.clear();
        EXPECT_THAT(game->answer(), HasSubstr(caption("2_lobby_quest_enterBattle")));
        expectLobby();
        game->settle();
        game->skip(engine::TimeSpan::fromMinutes(10));
    }
    EXPECT_EQ(records().size(), 3u);
}

TEST_F(TurnRoad, AGuildSkillAsksForItsTargetAndAForcedLoginRestoresTime) {
    constexpr int pureLight = 64021, nibbler = 23102;
    startInHub();
    ClientData& client = ClientData::instance();
    // The order matters: the tutorial's skill is row 0 of the picker and pureLight row 1, which
    // `pick` relies on. Without its flag, the tutorial counts as not yet played.
    client.myProfile->guildSkills = {ProjectConfig::TUTORIAL_GUILD_SKILL_ID, pureLight};
    std::erase(client.flags, "TutorialGuildSkill_2");
    ClientConfig::Set("battle_autoMode", true);
    enter(withWaves);
    TutorialPlaying::play(*game, "Tutorial_GuildSkill_2");
    EXPECT_TRUE(client.HasFlag("TutorialGuildSkill_2"));
    // Automatic mode was switched on above, so this shows that the tutorial hands the battle back
    // to the player.
    EXPECT_FALSE(battle().isAuto);

    const auto pick = [&] {
        awaitWheel();
        game->tap("Command/Guild");
        pickGuildSkill(1);
    };
    pick();
    const TurnRules::Unit first = asked();
    // Going back while the target is asked for drops the guild skill, but the turn stays with the
    // same unit.
    game->pressBack();
    EXPECT_EQ(std::pair(asked(), UIBattleGuildSkill::NextSkill), std::pair(first, TurnRules::Skill()));
    pick();
    touch(nibbler);
    awaitWheel();
    // With a target touched, the skill is kept, and the same unit is still asked: a guild skill
    // does not use up its command.
    EXPECT_EQ(std::pair(asked(), UIBattleGuildSkill::NextTarget->id), std::pair(first, nibbler));

    game->tap("Command/Guild");
    game->tap("Picker/Window/Foot/Cancel");
    // Cancel in the picker also takes back a skill that had been chosen with its target.
    EXPECT_FALSE(UIBattleGuildSkill::NextSkill);
    EXPECT_FALSE(game->find("Guild/Chosen"));

    // The login is forced while the picker is open, so time has to be put right although the
    // battle never reaches its end.
    game->tap("Command/Guild");
    MySceneManager::ForceReLogin("");
    game->awaitScene("80_ForceReLogin");
    EXPECT_EQ(engine::time().timeScale(), 1);
}

TEST_F(TurnRoad, WithoutTheSettingTheYardIsFoughtInTheLane) {
    // Undoes what the constructor has loaded, before the game starts. The same quests then run
    // without a TurnBaseBattleController.
    engine::settings().set("scenes.overlay", "");
    startInHub({.cardLevel = 10});
    for (int quest : {withWaves, withBoss}) {
        enter(quest);
        fightBattle(*game);
        game->settle();
        EXPECT_FALSE(TurnBaseBattleController::Instance);
        EXPECT_TRUE(BattleMapData::GetDataInfo(yard, quest)->IsPassedThisQuest()) << quest;
    }
}

TEST_F(TurnRoad, AnArenaMatchHasABannerAndAnAnnouncer) {
    startInHub(EventsTest::regular());
    challenge({"Duel"});
    game->await("the banner", [&] { return game->find("Versus") != nullptr; });
    game->wait(1);
    game->snapshot("turn-versus");
    game->await("the announcer", [&] { return game->find("Announcer") != nullptr; });
    game->wait(0.5);
    game->snapshot("turn-announcer");
    awaitWheel();
    EXPECT_FALSE(game->find("Command/Guild"));
    game->tap("Head/Auto");
    watchFor("t102", "turn-arena");
    const std::string log = fightToEnd();
    // This reference turns false when the first battle's controller is destroyed. The wait below
    // needs that, so that it looks for the banner of the next match and not at the battle that is
    // just ending.
    const engine::Ref<TurnBaseBattleController> first = TurnBaseBattleController::Instance;
    readResultAndPress("Onward/Next");
    // Read before the second match is over, while the folder holds just this one record.
    const BattleLog record = records().at(0);
    game->await("the next rival's banner", [&] { return !first && game->find("Versus"); });
    fightToEnd();
    readResultAndPress("End/Close");
    expectLobby();
    game->awaitButton("Challenge");
    game->settle();
    EXPECT_EQ(RerunTurnRecord(record, "turnbattle/EmptyScene"), log);
}

TEST_F(TurnRoad, ARelayHasThreeSubBattles) {
    server::HeadStart strong = EventsTest::regular();
    strong.cardLevel = 60;
    startInHub(strong);
    ClientConfig::Set("battle_autoMode", true);
    challenge({"Relay", "Done"});
    for (const char* number : {"BATTLE 1", "BATTLE 2", "BATTLE 3"})
        ASSERT_TRUE(game->waitUntil([&] { return game->shows(number); }, 900)) << number;
    game->wait(1);
    game->snapshot("turn-relay");
    // Two sub-battles are decided, each marked O or X, and the third is still open.
    EXPECT_THAT(game->text("Marks"), testing::MatchesRegex("[OX] [OX] -"));
    const std::string log = fightToEnd();
    readResultAndPress("End/Close");
    expectLobby();
    // All three sub-battles are in one record, so the rerun has to repeat the log of the whole
    // relay.
    expectSameLogEverywhere(records().at(0), log);
}

TEST_F(TurnRoad, WithoutItsSceneABattleLeadsBackToTheHub) {
    startInHub(veteran());
    allow("turnbattle");
    dropBundle("turnbattle");
    const engine::Ref<LobbyMode> lobby = LobbyMode::instance();
    // Called directly, because enter() would wait for the battle's scene, which cannot come
    // without its bundle.
    lobby->questEntry.EnterBattleInit(yard, withWaves, "normal");
    // The old lobby has to be gone first; otherwise the next wait would be met by the scene that
    // is being left.
    game->await("the lobby to be left", [&] { return !lobby; });
    game->awaitScene("2_Lobby");
}

}  // namespace
