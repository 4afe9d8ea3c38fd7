#pragma once

#include <cstdint>
#include <vector>

#include "game/battle/core/BattleActionType.h"
#include "game/battle/core/EffectResult.h"

namespace RBattleSystem::Data {

// One action of a battle: first an entry of the queue, then, once it has been carried out, of the battle log.
// Logs are stored and compared as text, so the fields, their names and their order are part of the format.
class BattleLogEntry {
  public:
    struct UnitMP {
        int actorIndex;
        int mp;
    };

    uint32_t uniqueActionID = 0;
    uint32_t sourceActionID = 0;  // the action that queued this one
    int time = 0;
    BattleActionType actType{};
    int actorIdx = 0;
    int actorPos = 0;
    int actorHP = 0;
    int forward = 0;
    std::vector<EffectResult> effectResults;
    int movingGoalPos = 0;
    int movingReachTime = 0;
    int knockbackValue = 0;  // distance still to go
    int knockbackDir = 0;
    int skillIndex = 0;
    int casterIdx = 0;
    int skillEffectID = 0;
    int skillEnhance = 0;
    int defaultTargetIndex = 0;
    int skillEffectPos = 0;
    int skillEffectForward = 0;
    int buffID = -1;
    // The caster's values when a buff with ticks took hold; its ticks go on with them.
    double casterFinalATK = 0;
    double casterFinalMAG = 0;
    double casterDamageBoostElement = 0;
    double casterFinalDamageReduceRateReduce = 0;
    double casterFinalHitRate = 0;
    double casterFinalSkillPower = 0;
    bool isIdle = false;
    bool isAutoUlt = false;
    bool isAllyWin = false;

    // For the playback alone, not part of the stored log: the new MP of everyone whose MP the action changed,
    // and the skill that an UltimateSkill cast (0: none).
    std::vector<UnitMP> changedMP;
    int castSkillID = 0;

    void SetSkillEffectData(int effectID, int index, int enhance) {
        skillEffectID = effectID;
        skillIndex = index;
        skillEnhance = enhance;
    }
    void SetBuffTickData(int buff, double finalATK, double finalMAG, double damageBoostElement,
                         double finalDamageReduceRateReduce, double finalHitRate, double finalSkillPower) {
        buffID = buff;
        casterFinalATK = finalATK;
        casterFinalMAG = finalMAG;
        casterDamageBoostElement = damageBoostElement;
        casterFinalDamageReduceRateReduce = finalDamageReduceRateReduce;
        casterFinalHitRate = finalHitRate;
        casterFinalSkillPower = finalSkillPower;
    }
    void SetBuffTickData(const BattleLogEntry& tick) {
        SetBuffTickData(tick.buffID, tick.casterFinalATK, tick.casterFinalMAG, tick.casterDamageBoostElement,
                        tick.casterFinalDamageReduceRateReduce, tick.casterFinalHitRate,
                        tick.casterFinalSkillPower);
    }

    FIELDS(BattleLogEntry, void, uniqueActionID, sourceActionID, time, actType, actorIdx, actorPos, actorHP,
           forward, effectResults, movingGoalPos, movingReachTime, knockbackValue, knockbackDir, skillIndex,
           casterIdx, skillEffectID, skillEnhance, defaultTargetIndex, skillEffectPos, skillEffectForward,
           buffID, casterFinalATK, casterFinalMAG, casterDamageBoostElement,
           casterFinalDamageReduceRateReduce, casterFinalHitRate, casterFinalSkillPower, isIdle, isAutoUlt,
           isAllyWin)
};

// The entries belong to the simulation and live until it is initialised again.
using BattleLogEntries = std::vector<BattleLogEntry*>;

// The log as it is stored and compared.
std::string BattleLogText(const BattleLogEntries& log);

}  // namespace RBattleSystem::Data
