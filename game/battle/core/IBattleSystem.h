#pragma once

#include "game/battle/core/BattleData.h"
#include "game/battle/core/BattleLogEntry.h"
#include "game/battle/core/BattleState.h"

namespace RBattleSystem {

// The lane battle's simulation as its players see it: give it a battle, start it, tell it how far the
// playback has come, pass on the player's commands and read the log.
class IBattleSystem {
  public:
    virtual ~IBattleSystem() = default;

    virtual void Initialize(const Data::BattleData& battleFieldData) = 0;
    // Starts the simulation. With a negative till-time the battle is over when the call returns.
    virtual void GenerateBattleLog() = 0;
    virtual bool IsGeneratingBattleLog() const = 0;
    // None until the battle has ended. Neither running nor a result: the battle failed, the log tells why.
    virtual const Data::BattleState* GetBattleResult() const = 0;
    virtual const Data::BattleState& GetCurrentBattleState() const = 0;
    virtual const Data::BattleLogEntries& GetBattleLog() const = 0;

    virtual void SetAutoUseUltimateSkill(bool value) = 0;
    virtual void SetEnemyAutoUseUltimateSkill(bool value) = 0;
    // The simulation stays behind this tick of the wave that the playback shows; negative: it need not wait.
    virtual void SetSimulateTillTime(int time) = 0;
    virtual void SetSimulateWave(int wave) = 0;
    virtual bool IsWaitingSimulate(int wave) const = 0;

    // The player's commands; false when refused.
    virtual bool AddUltimateSkill(int actorIdx, int time) = 0;
    virtual bool SetHeroineSkillIndex(int index) = 0;
    // Arms a unit to cast as soon as its MP is full, or disarms it. Returns the new state.
    virtual bool SwitchAutoImmediatelyUltimateSkill(int actorIdx) = 0;
    virtual void ModifyUnitMP(int actorIdx, int value) = 0;

    // Turns each run of single steps into one move. For a finished log.
    virtual void MergeAllMovingLog() = 0;
};

}  // namespace RBattleSystem
