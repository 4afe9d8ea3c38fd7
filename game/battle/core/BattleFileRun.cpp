/*
 * Plays a whole battle inside the constructor. The buffs and the random table come first, then the
 * system gets the battle's data, and then the battle either runs free or is stepped frame by frame
 * with commands handed over between the steps. The buff manager and the random table are shared,
 * so starting another run changes them for everyone who uses them.
 */
#include "game/battle/core/BattleFileRun.h"

#include <stdexcept>

#include "engine/scene/Runtime.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"

namespace RBattleSystem {

BattleFileRun::BattleFileRun(const BattleFile& battle, engine::Component& host, bool free) : system(host) {
    BuffManager::GetInstance().Reset();
    BuffManager::GetInstance().SetGlobalBuff(battle.globalBuffs);
    BattleFormula::InitRandomSeed(battle.randomSeed);
    system.Initialize(battle.ToBattleData());
    system.SetAutoUseUltimateSkill(battle.autoAlly);
    system.SetEnemyAutoUseUltimateSkill(battle.autoEnemy);
    if (free) {
        system.GenerateBattleLog();
    } else {
        // Initialize leaves the system without a tick limit, so the limits set in playInStep have
        // to come after it. While a limit is set, handleHead doesn't merge moves, hence the
        // merging afterwards.
        playInStep(battle);
        system.MergeAllMovingLog();
    }
    draws = BattleFormula::randomTableCursor;
}

void BattleFileRun::playInStep(const BattleFile& battle) {
    int wave = 0;
    int time = 0;
    system.SetSimulateWave(wave);
    system.SetSimulateTillTime(time);
    system.GenerateBattleLog();
    giveCommands(battle, wave, time);
    while (system.IsGeneratingBattleLog()) {
        time++;
        // A new wave counts its ticks from 0 again. If wave 0 ended at tick 900 and the clock went
        // on, wave 1 would run through 900 ticks before its first commands came.
        if (system.GetCurrentBattleState().wave != wave) {
            wave++;
            time = 0;
        }
        system.SetSimulateWave(wave);
        system.SetSimulateTillTime(time);
        engine::Runtime::current().step(1.0 / 60);
        // The limit excludes its own tick: with time 5, actions up to tick 4 may run, so a command
        // for tick 5 comes before the actions of that tick.
        giveCommands(battle, wave, time);
    }
}

void BattleFileRun::giveCommands(const BattleFile& battle, int wave, int time) {
    // Commands of one tick are given in file order. One whose wave and tick never come up leaves
    // no answer, so answers can be shorter than the list of commands.
    for (const BattleFile::Command& command : battle.commands)
        if (command.wave == wave && command.time == time) answers.push_back(give(command));
}

bool BattleFileRun::give(const BattleFile::Command& command) {
    const auto argument = [&](size_t index) {
        if (index >= command.args.size()) throw std::runtime_error("too few args for " + command.op);
        return command.args[index];
    };
    if (command.op == "AddUltimateSkill") return system.AddUltimateSkill(argument(0), command.time);
    if (command.op == "SwitchAutoImmediatelyUltimateSkill")
        return system.SwitchAutoImmediatelyUltimateSkill(argument(0));
    if (command.op == "SetHeroineSkillIndex") return system.SetHeroineSkillIndex(argument(0));
    // The comma operator turns a call whose result doesn't matter into the answer true.
    if (command.op == "SetAutoUseUltimateSkill")
        return system.SetAutoUseUltimateSkill(argument(0) != 0), true;
    if (command.op == "ModifyUnitMP") return system.ModifyUnitMP(argument(0), argument(1)), true;
    throw std::runtime_error("unknown command " + command.op);
}

bool BattleFileRun::IsWon() const {
    // HasEnded has to be asked first: only then is the last entry the BattleResult that endWave
    // appended, and the log can't be empty.
    return HasEnded() && system.GetBattleLog().back()->isAllyWin;
}

}  // namespace RBattleSystem
