/*
 * Plays a hand-written battle log through BattlePlayer and checks what reaches the units, the
 * scene and the replay commands. ScriptedBattle stands in for the simulation and WatchedScene for
 * the stage, so a test appends entries, steps some frames and then looks at the player's
 * observable units or at the calls the scene has noted. Entries may be added between frames,
 * because the script keeps reporting that it is still generating. Requests go the other way, from
 * the player to the script, and accepted ones end up in the static BattleDataCache.
 */
#include <deque>
#include <gtest/gtest.h>
#include <set>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/battle/core/BattleDataCache.h"
#include "tests/stage/GameStage.h"

namespace {

using namespace RBattleSystem;
using Type = Data::BattleActionType;
using Effect = Data::EffectResult::EffectType;

// A simulation whose log the test writes.
struct ScriptedBattle : IBattleSystem {
    // Returns the entry so that a test can fill in rarer fields before the next step plays it.
    Data::BattleLogEntry& add(Type type, int time, int actor, std::vector<Data::EffectResult> results = {}) {
        Data::BattleLogEntry& entry = entries.emplace_back();
        entry.actType = type;
        entry.time = time;
        entry.actorIdx = actor;
        entry.effectResults = std::move(results);
        log.push_back(&entry);
        return entry;
    }

    void Initialize(const Data::BattleData&) override {}
    void GenerateBattleLog() override {}
    bool IsGeneratingBattleLog() const override { return true; }
    const Data::BattleState* GetBattleResult() const override { return nullptr; }
    const Data::BattleState& GetCurrentBattleState() const override { return state; }
    const Data::BattleLogEntries& GetBattleLog() const override { return log; }
    void SetAutoUseUltimateSkill(bool) override {}
    void SetEnemyAutoUseUltimateSkill(bool) override {}
    void SetSimulateTillTime(int) override {}
    void SetSimulateWave(int) override {}
    bool IsWaitingSimulate(int) const override { return true; }
    bool AddUltimateSkill(int, int) override { return acceptsCasts; }
    bool SetHeroineSkillIndex(int) override { return true; }
    // Returns the new state, not the old one, and the player copies it to the unit's
    // autoImmediately.
    bool SwitchAutoImmediatelyUltimateSkill(int) override { return isArmed = !isArmed; }
    void ModifyUnitMP(int, int) override {}
    void MergeAllMovingLog() override {}

    Data::BattleState state;
    // A deque, since log keeps pointers to the entries and emplace_back on a vector could move
    // them.
    std::deque<Data::BattleLogEntry> entries;
    Data::BattleLogEntries log;
    bool acceptsCasts = true, isArmed = false;
};

struct WatchedScene : engine::Component, Client::IBattleSceneSystem {
    void HandleDealDamage(int, bool, bool toDie, int, bool fromDoT) override {
        hits.emplace_back(toDie, fromDoT);
    }
    void HandleBuffEnd(int, int buffID) override { endedBuffs.push_back(buffID); }
    // The insertion must succeed, so a second start of an area that still stands fails the test.
    void HandleAOEStart(int, int skillID, int, int) override { EXPECT_TRUE(areas.insert(skillID).second); }
    void HandleAOEEnd(int, int skillID) override { areas.erase(skillID); }
    // The film ends at once. As this is a coroutine, the throw is handed to its promise rather
    // than raised like that of a plain function.
    engine::Routine<> HandleUltimateSkill(Entry, int, int, int, bool) override {
        if (fails) throw std::runtime_error("no film");
        co_return;
    }

    std::vector<std::pair<bool, bool>> hits;
    std::vector<int> endedBuffs;
    std::set<int> areas;
    bool fails = false;
};

// One ally, the heroine and two waves of one enemy, each with 100 HP; no HUD.
class Playback : public testing::Test {
  protected:
    // The heroine is addressed by this actor index, while the ally is 0 and the enemy of either
    // wave is 1.
    static constexpr int immediateSkill = 60203, heroine = 10000;

    Playback() {
        stage.loadWorld();
        // The cache is static and outlives a test, so it is cleared before a new player starts.
        BattleDataCache::ClearSetting();
        const auto data = std::make_shared<Data::BattleData>();
        data->timeLimit = 120;
        data->units = {unit(0)};
        data->heroineUnit = unit(0);
        data->heroineUnit->data->SkillList = {std::make_shared<BattleSkillData>(64000, 0)};
        data->enemyGroups = {{unit(1)}, {unit(1)}};

        engine::Object* field = engine::createObject("Field");
        scene = field->add<WatchedScene>();
        player = field->add<Client::BattlePlayer>();
        player->battleSceneSystem = scene;
        player->SetBattleSystem(script, *player);
        player->SetInitBattleData(data);
        player->StartPlayback();
    }

    static std::shared_ptr<Data::BattleUnit> unit(int side) {
        BattleUnitData data;
        data.Team = side;
        return std::make_shared<Data::BattleUnit>(data);
    }

    // Takes target before value, but EffectResult's own list has value before target, so the two
    // are swapped here.
    static Data::EffectResult result(Effect type, int target, int value) {
        return {type, false, false, 0, value, target};
    }

    static void step(int frames, double seconds = 1 / 60.0) {
        for (int i = 0; i < frames; i++) engine::Runtime::current().step(seconds);
    }

    std::pair<int, int> shieldAndHP(int index) const {
        return {player->GetUnit(index)->shield.Value(), player->GetUnit(index)->hp.Value()};
    }

    static const RBattleReplayLogCommand& lastCommand() {
        return BattleDataCache::battleReplayLog->rbattleCommands.back();
    }

    GameStage stage;
    std::shared_ptr<ScriptedBattle> script = std::make_shared<ScriptedBattle>();
    WatchedScene* scene = nullptr;
    Client::BattlePlayer* player = nullptr;
};

TEST_F(Playback, TheTickIsNeverRoundedUpAndTheCountdownStopsAtZero) {
    step(60);
    // Sixty steps of 1/60 s add up to just short of tick 60, and the fraction is dropped.
    EXPECT_EQ(player->CurrentTimeStamp(), 59);
    step(90);
    // 150 frames are 2.5 s, past the limit of 120 ticks, yet the countdown does not go below zero.
    EXPECT_EQ(player->CountdownTime(), 0);
}

TEST_F(Playback, RequestsCarryTheTickThatTheSimulationHasReached) {
    // Makes the request from inside the playback of an entry, at the moment its MP change is
    // applied.
    player->GetUnit(0)->mp.OnValueChanged += [&] { player->UnitUseUltSkillEvent(0); };
    // Half a second is 30 ticks. The next step takes the player's clock to 60 while the simulation
    // still stands at 30.
    step(1, 0.5);
    script->add(Type::StartAttacking, 10, 0).changedMP = {{0, 1000}};
    step(1, 0.5);
    EXPECT_EQ(lastCommand().time, 30) << "neither the entry's 10 nor this frame's 60";

    script->state.wave = 1;
    step(1);
    player->UnitUseUltSkillEvent(heroine);
    // The simulation is already in wave 1 although no NextWave entry has been played; the command
    // follows the simulation and has tick 0 of that wave.
    EXPECT_EQ(lastCommand(), (RBattleReplayLogCommand{0, 1, heroine}));
}

// When the script refuses a cast, the player switches the unit's arming instead: the first request
// arms it and the second disarms it. Neither is written to the replay log.
TEST_F(Playback, ARefusedRequestArmsAndDisarms) {
    script->acceptsCasts = false;
    for (const bool isArmed : {true, false}) {
        player->UnitUseUltSkillEvent(0);
        EXPECT_EQ(player->GetUnit(0)->autoImmediately.Value(), isArmed);
    }
    EXPECT_TRUE(BattleDataCache::battleReplayLog->rbattleCommands.empty());
}

TEST_F(Playback, AShieldTakesAHitFirstAndTheFallenLoseTheirMarks) {
    script->add(Type::AddShield, 0, 1, {result(Effect::Shield, 1, 50)});
    script->add(Type::AddBuff, 0, 0, {{Effect::Buff, 1, 0, std::vector{80005}}});
    script->add(Type::DealAtkDamage, 0, 0, {result(Effect::Damage, 1, 30)});
    step(2);
    // The shield of 50 takes all 30, leaving 20, and HP stays at 100.
    EXPECT_EQ(shieldAndHP(1), std::pair(20, 100));

    // Of 130 damage the remaining shield takes 20. The other 110 exceed the 100 HP, which stop at
    // 0. Setting buffID is what makes the scene see the hit as damage over time.
    script->add(Type::DealAtkDamage, 0, 1, {result(Effect::Damage, 1, 130)}).buffID = 80005;
    step(1);
    EXPECT_EQ(shieldAndHP(1), std::pair(0, 0));
    EXPECT_EQ(scene->hits, (std::vector{std::pair(false, false), std::pair(true, true)}));
    EXPECT_EQ(scene->endedBuffs, std::vector{80005});
    EXPECT_EQ(player->GetUnit(0)->mp.Value(), 0) << "a buff's kill earns nothing";
}

TEST_F(Playback, AnImmediateUltimateHoldsTheClockUntilItsResultsAreShown) {
    player->skipUlt = true;
    player->GetUnit(1)->shield.SetValue(50);
    Data::BattleLogEntry& cast = script->add(Type::UltimateSkill, 0, 0,
                                             {result(Effect::Damage, 1, 25),
                                              result(Effect::Damage, 1, 35),
                                              {Effect::Buff, 0, 0, std::vector{80001}}});
    cast.castSkillID = immediateSkill;
    cast.changedMP = {{0, 600}};
    script->add(Type::DealAtkDamage, 0, 1, {result(Effect::Damage, 0, 5)});

    // Still within the hold: neither the cast's results nor the later entry has been applied,
    // though both entries are due at tick 0.
    step(110);
    EXPECT_TRUE(player->IsPaused());
    EXPECT_EQ(shieldAndHP(1), std::pair(50, 100));
    EXPECT_TRUE(scene->hits.empty());
    // A second hold on top of the ultimate's. The results still arrive during it, so they do not
    // wait for this pause to end.
    player->SetPause(true);
    step(8);
    // The hits of 25 and 35 make 60: the shield of 50 is used up and 10 come off the HP.
    EXPECT_EQ(shieldAndHP(1), std::pair(0, 90));
    EXPECT_EQ(player->GetUnit(0)->mp.Value(), 600);
    EXPECT_TRUE(player->IsPaused()) << "a tutorial has a hold of its own";
    player->SetPause(false);
    step(1);
    // With both holds gone, the entry behind the cast plays and takes its 5.
    EXPECT_EQ(shieldAndHP(0), std::pair(0, 95));
}

TEST_F(Playback, AnUltimateThatCannotBeShownStillCounts) {
    scene->fails = true;
    player->GetUnit(0)->hp.SetValue(40);
    script->add(Type::UltimateSkill, 0, 0, {result(Effect::Healing, 0, -90)}).castSkillID = immediateSkill;
    step(3);
    // The hold has to be released when the film throws, or playback would stand still for good.
    EXPECT_FALSE(player->IsPaused());
    // Healing is written as a negative value: 40 + 90 would be 130, capped at 100.
    EXPECT_EQ(shieldAndHP(0), std::pair(0, 100));
}

TEST_F(Playback, TheHeroinesAreaIsThatOfHerLastSkillAndEndsWithTheWave) {
    script->add(Type::UltimateSkill, 0, heroine).castSkillID = 64021;
    // The entry names no skill, so the player must remember the 64021 of the cast before it.
    script->add(Type::AOEStart, 0, heroine);
    step(4);
    EXPECT_EQ(scene->areas, std::set{64021});

    script->add(Type::NextWave, 1, 0);
    step(1);
    EXPECT_TRUE(scene->areas.empty());
    EXPECT_EQ(player->CurrentBattleStatus().units.size(), 3u);
    EXPECT_TRUE(player->IsPlaying());
}

// Both casts use one skill, and the scene knows an area by skill. The player therefore has to
// match an end's sourceActionID with a start's uniqueActionID: the end of 1 leaves the area
// standing, and the end of 2 removes it.
TEST_F(Playback, AnAreaThatIsCastAgainStandsUntilTheLaterOneEnds) {
    for (uint32_t cast : {1, 2}) {
        script->add(Type::UltimateSkill, 0, heroine).castSkillID = 64021;
        script->add(Type::AOEStart, 0, heroine).uniqueActionID = cast;
    }
    step(8);
    script->add(Type::AOEEnd, 0, heroine).sourceActionID = 1;
    step(1);
    EXPECT_EQ(scene->areas, std::set{64021});
    script->add(Type::AOEEnd, 0, heroine).sourceActionID = 2;
    step(1);
    EXPECT_TRUE(scene->areas.empty());
}

}  // namespace
