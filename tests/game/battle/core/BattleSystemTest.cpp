/*
 * Fights whole battles that are written as JSON and checks what they leave behind. The text goes
 * through BattleFile::Read into a BattleFileRun, and the tests question that run as soon as it is
 * constructed: System() gives the log and the last state, Answers() tells which commands were
 * accepted. The fixture's stage supplies the host component that a run needs, so it has to outlive
 * the runs. The last test does without BattleFileRun, because it has to destroy the host between
 * two calls to the system.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <map>

#include "game/battle/core/BattleFileRun.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/battle/core/BattleStage.h"

using RBattleSystem::BattleFile;
using RBattleSystem::BattleFileRun;
using RBattleSystem::BattleSystemVer2;
using RBattleSystem::Data::BattleActionType;
using RBattleSystem::Data::BattleLogEntry;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct LaneBattle : testing::Test {
    // Declared before the stage, so the recorder exists before the engine starts and until after
    // it has gone.
    LogRecorder log;
    BattleStage stage;

    BattleFileRun run(const std::string& battle, bool free = false) {
        return BattleFileRun(BattleFile::Read(battle), stage.host, free);
    }
    // Hands back the log's own pointers in log order and copies no entry, so the run has to stay
    // alive while they are used.
    std::vector<const BattleLogEntry*> entries(const BattleFileRun& run, BattleActionType type) const {
        std::vector<const BattleLogEntry*> found;
        for (const BattleLogEntry* entry : run.System().GetBattleLog())
            if (entry->actType == type) found.push_back(entry);
        return found;
    }
    // The numbers index the units of the battle state, which is how the test of places turns them
    // into positions.
    std::vector<int> targets(const BattleLogEntry& entry) const {
        std::vector<int> found;
        for (const auto& result : entry.effectResults) found.push_back(result.targetIdx);
        return found;
    }
};

}  // namespace

TEST_F(LaneBattle, EndsWithAnErrorInsteadOfNever) {
    // This and the strings below are pieces of one JSON object. Each ends with a comma because the
    // settings are appended last.
    const std::string duel = R"("timeLimit":500,"units":[{"SkillList":[{"ID":1}]}],"enemyGroups":[[{}]],)";
    // With skillTime and cd both 0, a cast takes no time, so the battle could go on casting at
    // tick 0 without getting further.
    const std::string withoutPause =
        R"("skills":[{"id":1,"effects":[1],"skillTime":0,"cd":0}],"effects":[{"id":1,"targetType":9}],)";
    const std::string backInTime =
        R"("skills":[{"id":1,"effects":[1],"skillTime":-9,"cd":0}],"effects":[{"id":1,"targetType":9}],)";
    const std::string withLateHits =
        R"("skills":[{"id":1,"effects":[1],"skillTime":0,"cd":0}],"effects":[{"id":1,"target":1,"powerAD":1}],)";
    // The key is a piece of the message that has to appear in the log. The map sorts its keys, so
    // the battles don't run in the order written here.
    const std::map<std::string, std::string> battles = {
        {"MoveTime", "{" + duel + R"("settings":{"MoveTime":-1}})"},
        {"beyond tick 0", "{" + duel + withoutPause + R"("settings":{"UnitSpawnPos":10}})"},
        {"multiply", "{" + duel + withLateHits + R"("settings":{"UnitSpawnPos":10}})"},
        {"beyond tick", "{" + duel + backInTime + R"("settings":{"UnitSpawnPos":10}})"},
        {"32 bits", R"({"timeLimit":500,"settings":{"UnitSpawnPos":10},"enemyGroups":[[{}]],
                        "units":[{"atk":2147483647,"SkillList":[{"ID":1}]}]})"},
    };
    for (const auto& [reason, battle] : battles) {
        for (bool free : {false, true}) {
            // Otherwise a line from the previous battle, or from the same battle with the other
            // value of free, could satisfy the search below.
            log.lines.clear();
            const BattleFileRun ended = run(battle, free);
            // Generation has stopped but the battle has not ended, which tells an abort from a
            // battle that somebody won.
            EXPECT_FALSE(ended.System().IsGeneratingBattleLog());
            EXPECT_FALSE(ended.HasEnded());
            EXPECT_THAT(log.lines, Contains(HasSubstr(reason)));
        }
    }
}

TEST_F(LaneBattle, BearsRowsWithHugeValues) {
    // The values sit at both ends of the signed 32-bit range. -2147483648 has no positive
    // counterpart there, so merely negating it overflows, as does adding 1 to 2147483647. The
    // result of the battle doesn't matter, just that it comes to a stop.
    const BattleFileRun ended =
        run(R"({"timeLimit":300,"settings":{"UnitSpawnPos":2147483647,"KnockbackSpeed":2147483647},
        "units":[{"agi":2147483647,"radius":2147483647,"SkillList":[{"ID":1}]}],
        "enemyGroups":[[{"agi":-2147483648,"hp":2147483647,"attackRange":2147483647,"SkillList":[{"ID":1}]}]],
        "skills":[{"id":1,"effects":[1,2],"skillTime":2147483647}],
        "effects":[{"id":1,"target":1,"position":-2147483648,"powerAD":0.1,"knockback":-2147483648,"buf":[1]},
                   {"id":2,"targetType":3,"position":2147483647,"fieldDuration":2147483647,"fieldInterval":1}],
        "buffs":[{"id":1,"turn":2147483647,"interval":1,"tickEffects":[1]}]})",
            true);
    EXPECT_FALSE(ended.System().IsGeneratingBattleLog());
}

TEST_F(LaneBattle, AHeroineCastsOnlyASkillThatSheHas) {
    // The enemy's heroine casts her first skill, but the request looks at the index that the player picked.
    const auto casts = [&](int heroineSkillIndex) {
        const BattleFileRun ended = run(R"({"timeLimit":50,"autoEnemy":true,"units":[{}],"enemyGroups":[[{}]],
            "heroineUnit":{"mp":1000,"SkillList":[{"ID":1},{"ID":1}]},
            "enemyHeroineUnits":[{"Team":1,"mp":1000,"SkillList":[{"ID":1}]}],
            "commands":[{"time":5,"op":"AddUltimateSkill","args":[10000]},{"time":5,"op":"AddUltimateSkill","args":[19999]}],
            "heroineSkillIndex":)" + std::to_string(heroineSkillIndex) +
                                        "}");
        return ended.Answers();
    };
    EXPECT_THAT(casts(0), ElementsAre(true, true));
    // Index 1 exists among the player's two skills but not in the enemy heroine's list of one, so
    // just the second command, for actor 19999, is refused. Index -1 fits neither of them.
    EXPECT_THAT(casts(1), ElementsAre(true, false));
    EXPECT_THAT(casts(-1), ElementsAre(false, false));
}

TEST_F(LaneBattle, CommandsOutOfRangeAreRefused) {
    // Actors -1 and 77 don't exist, and unit 0 has the MP but no ultimate skill in its row. The
    // heroine has one skill, so of the indices -1, 1 and 0 the last alone is accepted.
    const BattleFileRun ended = run(R"({"timeLimit":50,"units":[{"mp":1000}],"enemyGroups":[[{}]],
        "heroineUnit":{"SkillList":[{"ID":1}]},"commands":[
        {"time":1,"op":"AddUltimateSkill","args":[-1]},{"time":1,"op":"AddUltimateSkill","args":[77]},
        {"time":1,"op":"AddUltimateSkill","args":[0]},{"time":1,"op":"SetHeroineSkillIndex","args":[-1]},
        {"time":1,"op":"SetHeroineSkillIndex","args":[1]},{"time":1,"op":"SetHeroineSkillIndex","args":[0]}]})");
    EXPECT_THAT(ended.Answers(), ElementsAre(false, false, false, false, false, true));
}

// A direct hit counts its place from 1, an area from the actor.
TEST_F(LaneBattle, DirectHitsAndAreasReachDifferentPlaces) {
    const auto hit = [&](const std::string& area) {
        std::string enemies;
        // The places straddle both edges of the two stretches. The direct hit is centred on 100
        // and reaches 50 to 150, the area is centred on 101 and reaches 51 to 151.
        for (int position : {49, 50, 51, 150, 151, 152})
            enemies += R"({"hp":1000000,"isAbsolutePos":true,"initPos":)" + std::to_string(position) + "},";
        // Drops the comma after the last enemy, which JSON doesn't allow.
        enemies.pop_back();
        const BattleFileRun ended = run(R"({"timeLimit":30,"settings":{"UnitSpawnPos":0},
            "units":[{"SkillList":[{"ID":1}]}],"enemyGroups":[[)" +
                                        enemies + R"(]],"skills":[{"id":1,"effects":[1]}],
            "effects":[{"id":1,"targetType":3,"position":101,"areaRadius":50,"target":1,"powerAD":0.01)" +
                                        area + R"(},{"id":2,"target":1,"powerAD":0.01}]})");
        std::vector<int> places;
        // The positions are read after the run has finished, so the test relies on the enemies
        // still standing where they were placed.
        for (int target : targets(*entries(ended, BattleActionType::DealAtkDamage).at(0)))
            places.push_back(ended.System().GetCurrentBattleState().units[target]->Pos());
        return places;
    };
    EXPECT_THAT(hit(""), ElementsAre(50, 51, 150));
    EXPECT_THAT(hit(R"(,"fieldDuration":1,"fieldTickEffects":[2])"), ElementsAre(51, 150, 151));
}

TEST_F(LaneBattle, EntriesTellTheNewMPAndTheSkillThatWasCast) {
    const BattleFileRun ended = run(R"({"timeLimit":60,"settings":{"UnitSpawnPos":10,"MaxMP":90},
        "units":[{"SkillList":[{"ID":1}],"ultimateSkill":{"ID":7}}],"heroineUnit":{"mp":90,"SkillList":[{"ID":5},{"ID":6}]},
        "heroineSkillIndex":1,"enemyGroups":[[{"hp":1000000}]],"skills":[{"id":7,"timeline":"cut"}],
        "effects":[{"id":7,"target":1,"powerAD":0.1},{"id":1,"target":1,"powerAD":0.1}],
        "commands":[{"time":2,"op":"AddUltimateSkill","args":[10000]}]})");
    // Writes each change as actor:mp with a space behind it, hence the trailing space in the
    // expected texts.
    const auto changes = [](const BattleLogEntry& entry) {
        std::string text;
        for (const auto& [actor, mp] : entry.changedMP) text += fmt::format("{}:{} ", actor, mp);
        return text;
    };
    // The numbers are new totals and not differences: the heroine falls from 90 to 0, and her
    // entry says 0 and not -90.
    EXPECT_EQ(changes(*entries(ended, BattleActionType::StartAttacking).at(0)), "0:80 ");
    const BattleLogEntry& cast = *entries(ended, BattleActionType::UltimateSkill).at(0);
    EXPECT_EQ(changes(cast), "10000:0 ");
    // heroineSkillIndex 1 picks the second skill in her list, 6. The 7 is the ultimate skill of
    // unit 0, who was not asked to cast.
    EXPECT_EQ(cast.castSkillID, 6);
}

TEST_F(LaneBattle, EndsWithItsHost) {
    const BattleFile battle = BattleFile::Read(R"({"timeLimit":60,"units":[{}],"enemyGroups":[[{}]]})");
    // A separate object carries this system, so that destroying it leaves the fixture's own host
    // alone.
    engine::Object* scene = engine::createObject("Scene");
    BattleSystemVer2 system(*scene->add<engine::Component>());
    system.Initialize(battle.ToBattleData());
    system.SetSimulateTillTime(0);
    system.GenerateBattleLog();
    scene->destroy();
    // Changing the limit and stepping a frame gives a generation that had outlived its host the
    // chance to write entries. The empty log shows that there was none.
    system.SetSimulateTillTime(-1);
    stage.runtime.step(1.0 / 60);
    EXPECT_TRUE(system.GetBattleLog().empty());
}
