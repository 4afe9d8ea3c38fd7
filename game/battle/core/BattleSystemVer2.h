#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "game/battle/core/BattleEntryPool.h"
#include "game/battle/core/IBattleSystem.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/skills/SkillEffectData.h"

namespace RBattleSystem {

// The simulation of the lane battle. It keeps a queue of coming actions, carries out the earliest one, which
// queues others, and writes down each that took place. The same battle, seed and commands give the same log,
// to the byte, on every device: the order of the queue, of the units and of the random draws is part of the
// result.
//
// Its sources: BattleSystemVer2.cpp the battle's course, …Queue the coming actions, …Log the merging of
// moves, …Moves moving, attacking, waiting and being pushed, …Effects skills and hits, …Targets who is hit
// and who is in reach, …Ultimate MP and ultimate skills, …Buffs buffs and area effects.
class BattleSystemVer2 : public IBattleSystem, public engine::Referable {
  public:
    using BattleActionType = Data::BattleActionType;
    using BattleLogEntry = Data::BattleLogEntry;
    using BattleUnit = Data::BattleUnit;
    using EffectResult = Data::EffectResult;
    using DepartureCondition = BuffInformation::DepartureCondition;

    // The component hosts the routine; the simulation ends with it.
    explicit BattleSystemVer2(engine::Component& host) : host(&host) {}
    BattleSystemVer2(const BattleSystemVer2&) = delete;
    BattleSystemVer2& operator=(const BattleSystemVer2&) = delete;

    void Initialize(const Data::BattleData& battleFieldData) override;
    void GenerateBattleLog() override;
    bool IsGeneratingBattleLog() const override { return isGeneratingBattleLog; }
    const Data::BattleState* GetBattleResult() const override { return battleResult.get(); }
    const Data::BattleState& GetCurrentBattleState() const override { return battleStatus; }
    const Data::BattleLogEntries& GetBattleLog() const override { return battleLog; }
    void SetAutoUseUltimateSkill(bool value) override { isAutoUseUltimateSkill = value; }
    void SetEnemyAutoUseUltimateSkill(bool value) override { isEnemyAutoUseUltimateSkill = value; }
    bool SwitchAutoUseUltimateSkill() { return isAutoUseUltimateSkill = !isAutoUseUltimateSkill; }
    void SetSimulateTillTime(int time) override { simulateTillTime = time; }
    void SetSimulateWave(int wave) override { simulateWave = wave; }
    bool IsWaitingSimulate(int wave) const override;
    bool AddUltimateSkill(int actorIdx, int time) override { return AddUltimateSkill(actorIdx, time, false); }
    bool SwitchAutoImmediatelyUltimateSkill(int actorIdx) override;
    bool GetAutoImmediatelyUltimateSkill(int actorIdx) const;
    bool SetHeroineSkillIndex(int index) override;
    void ModifyUnitMP(int actorIdx, int value) override;
    void MergeAllMovingLog() override;

    void SetHeroineUnitToInitPos(BattleUnit& unit) const;
    void SetUnitToInitPos(BattleUnit& unit) const;

    // Takes stacks off the buffs that leave on this condition and gives those that follow them. Returns the
    // skills with which the unit counters.
    std::vector<int> DepartureConditionBuff(uint32_t sourceActionID, int time, BattleUnit& bu,
                                            DepartureCondition condition, const SkillInformation* triggerSDO,
                                            int skill_id);

  private:
    // Stands in place of a skill's index where an area effect or a dash belongs to the ultimate skill.
    static constexpr int ultimateSkillIndex = -2;

    struct BattleEnd {
        bool ended;
        bool allyWon;
    };
    struct AddedBuffs {
        std::vector<int> added;
        std::vector<int> stacked;  // those of them that took the place of an earlier one
    };

    // The battle's course.
    engine::Routine<> generate();
    void InitializeBattleState();
    void startWave(int wave);
    void startEnemies(int wave);
    void startEnemyHeroine(int wave);
    void placeUnits();
    void SetUnitToInitPos(int order, BattleUnit* unit) const;
    // False: the wave has ended.
    bool handleHead(int wave);
    void watchProgress(int time);
    void endWave(int wave, int time, bool allyWon);
    BattleEnd IsBattleEndedAndWin(int time) const;

    // The coming actions.
    BattleLogEntry& AddAction(uint32_t sourceActionID, int actorIdx, int time, BattleActionType type);
    BattleLogEntry& newAction(uint32_t sourceActionID, int actorIdx, int time, BattleActionType type);
    BattleLogEntry& addFollowUp(const BattleLogEntry& source, int time, BattleActionType type);
    void dropFromQueue(const BattleLogEntry& entry);
    template <class Condition>
    void removeActions(Condition matches);
    void RemoveAllActionFromCurrentAttacking(int actorIdx);
    void RemoveAllActionFromSourceActionID(uint32_t sourceActionID);
    void RemoveAllActionFromBuff(int removedBuffID, int actorIndex);
    int countWithoutTimers() const;
    bool isQueued(int actorIndex, BattleActionType type) const;
    bool CheckIsWaiting(int actorIndex) const { return isQueued(actorIndex, BattleActionType::EndWaiting); }
    bool CheckIsRegistedUltimateSkill(int actorIndex) const {
        return isQueued(actorIndex, BattleActionType::UltimateSkill);
    }
    bool CheckIsMoving(int actorIndex) const;

    // The log.
    void MergeMovingLog();

    // Carrying out one action. False: it was rejected and isn't part of the log.
    bool HandleBattleAction(BattleLogEntry& bAction);
    bool dispatch(BattleLogEntry& bAction, BattleUnit* actor);

    // Moving, attacking, waiting, being pushed.
    void handleStartMoving(BattleLogEntry& bAction, BattleUnit& actor);
    void handleEndMoving(BattleLogEntry& bAction, BattleUnit& actor);
    void handleStartAttacking(BattleLogEntry& bAction, BattleUnit& actor);
    void handleEndAttacking(BattleLogEntry& bAction, BattleUnit& actor);
    void handleEndWaiting(BattleLogEntry& bAction, BattleUnit& actor);
    bool handleStartKnockback(BattleLogEntry& bAction, BattleUnit& actor);
    void handleKnockbacking(BattleLogEntry& bAction, BattleUnit& actor);
    void pushOneStep(BattleLogEntry& bAction, BattleUnit& actor);
    bool handleUnitTeleport(BattleLogEntry& bAction, BattleUnit& actor);
    static int gapBetween(const BattleUnit& actor, const BattleUnit& target);
    bool handleUnitSkillMove(BattleLogEntry& bAction, BattleUnit& actor);
    void handleUnitEndSkillMove(BattleLogEntry& bAction, BattleUnit& actor);
    void HandleNextAct(BattleUnit& actor, BattleLogEntry& bAction, int time);
    // True when she is where she wants to be and waits.
    bool followAllies(const BattleUnit& heroine, const BattleLogEntry& bAction, int time);
    void AddStartAttacking(const BattleLogEntry& source, BattleUnit& actor, int time);
    void AddEndMoving(const BattleLogEntry& source, int time, int goalPos);
    void addPendingWait(uint32_t sourceActionID, BattleUnit& actor, int time);
    bool CheckIsKnockbacking(int actorIndex) const;
    bool CheckIsStun(int actorIndex) const;
    bool CheckIsCannotAct(int actorIndex) const {
        return CheckIsKnockbacking(actorIndex) || CheckIsStun(actorIndex);
    }
    static bool CheckNextSkillIsSpecialMove(BattleUnit& actor);
    int GetWaitingTimeBySkill(const BattleUnit& actor, int skillIndex) const;
    int CalculateMoveDistance(const BattleUnit& actor) const;

    // Skills and hits.
    const SkillEffectInformation& GetSkillEffect(int effectID);
    static bool SkillEffectIsTrigger(const SkillEffectInformation& effect);
    // Plans what a skill does. True: it began with a dash of the actor, which ends the attack by itself.
    bool HandleSkillEffects(BattleLogEntry& sourceAction, int skillEnhance, std::span<const int> effectIDs,
                            int time);
    bool planDirectEffect(const BattleLogEntry& sourceAction, int effectID, int skillEnhance,
                          const BattleUnit& actor, int time);
    void planAreaEffect(const BattleLogEntry& sourceAction, int effectID, int skillIndex, int skillEnhance,
                        const BattleUnit& actor, int time);
    // What an effect does first of all; shields and buffs come on top.
    static std::optional<EffectResult::EffectType> GetMainResult(const SkillEffectInformation& effect);
    static bool GivesShield(const SkillEffectInformation& effect);
    bool handleSkillEffectLaunch(BattleLogEntry& bAction, const BattleUnit& actor);
    void sendToTargets(const BattleLogEntry& launch, int time);
    // An action of the target's own that someone else causes: being pushed, getting a shield.
    void addOnTarget(const BattleLogEntry& source, int targetIdx, int effectID, int time,
                     BattleActionType type);
    bool handleDealAtkDamage(BattleLogEntry& bAction, BattleUnit& actor);
    bool handleHealing(BattleLogEntry& bAction, const BattleUnit& actor);
    bool handleAddShield(BattleLogEntry& bAction);
    // Hands over the entry's planned results and leaves it without any.
    const std::vector<EffectResult>& takePlannedResults(BattleLogEntry& bAction);
    void checkUltimatesAfterHit(const BattleLogEntry& bAction);
    // Each applies one effect to one target. None when the target has died.
    std::optional<EffectResult> HandleDamage(const SkillEffectInformation& sdo, int skillEnhance,
                                             BattleUnit& attacker, int targetIndex, int time);
    std::optional<EffectResult> HandleBuffDamage(const SkillEffectInformation& sdo, int targetIndex,
                                                 const BattleLogEntry& tick);
    std::optional<EffectResult> HandleDrawHP(const SkillEffectInformation& sdo, int damage,
                                             BattleUnit& attacker);
    std::optional<EffectResult> HandleHealing(double skillRate, int skillEnhance, const BattleUnit& attacker,
                                              int targetIndex);
    std::optional<EffectResult> HandleBuffHealing(double skillRate, int targetIndex,
                                                  const BattleLogEntry& tick);
    std::optional<EffectResult> HandleShield(const SkillEffectInformation& sdo, int skillEnhance,
                                             const BattleUnit& caster, int targetIndex);
    static EffectResult heal(BattleUnit& target, double amount, int element);
    BattleUnit* livingTarget(int targetIndex) const;
    void AddKnockbackByDamage(const BattleLogEntry& damage, int actorIdx);

    // Who is hit, who is in reach, where a heroine goes.
    // The list of targets holds until targets are sought again.
    const std::vector<BattleUnit*>& GetEffectTargets(const BattleUnit& actor,
                                                     const SkillEffectInformation& effect) const;
    const std::vector<BattleUnit*>& GetEffectTargets(int actorFaction, int actorPos, int actorForward,
                                                     int target,
                                                     SkillEffectInformation::TargetType targetType,
                                                     int position, int areaRadius, int num) const;
    BattleUnit* GetNearestEnemy(const BattleUnit& actor) const;
    bool CheckTargetInRange(const BattleUnit& actor, const BattleUnit& target) const;
    bool CheckEnemyInRange(const BattleUnit& actor) const;
    bool CheckEnemyInRange(int actorIndex) const;
    const BattleUnit* GetHeroineFollowLastAlly(int faction) const;
    bool CheckHeroineFollowLastAlly(int faction) const;

    // MP and ultimate skills.
    void setMP(BattleUnit& unit, int value);
    void AddUnitMP(BattleUnit& actor, int value, int time);
    void AddHeroineMP(int faction, int value, int time);
    bool AddUltimateSkill(int actorIdx, int time, bool isAuto);
    bool CheckAutoUltimateSkill(const BattleUnit* actor, int time);
    bool CheckAutoImmediatelyUltimateSkill(const BattleUnit& actor, int time);
    const BattleSkillData* GetUltimateSkill(const BattleUnit& unit, int heroineSkillIndex) const;
    void handleUltimateSkill(BattleLogEntry& bAction, BattleUnit& actor);
    void HandleUltimateSkill(BattleLogEntry& bAction, int time, const SkillInformation& skill,
                             int skillEnhance, BattleUnit& caster);
    void HandleImmediateUltimateSkill(BattleLogEntry& bAction, int time, const SkillInformation& skill,
                                      int skillEnhance, BattleUnit& caster);
    void applyAtOnce(BattleLogEntry& bAction, int effectID, int skillEnhance, BattleUnit& caster, int time);

    // Buffs and area effects.
    bool handleAddBuff(BattleLogEntry& bAction);
    bool handleBuffTick(const BattleLogEntry& bAction);
    void handleBuffEnd(BattleLogEntry& bAction, BattleUnit& actor);
    bool handleAOEStart(const BattleLogEntry& bAction, const BattleUnit& actor);
    bool handleAOETick(const BattleLogEntry& bAction, const BattleUnit& actor);
    void hitArea(const BattleLogEntry& bAction, int effectID, const std::vector<BattleUnit*>& targets);
    AddedBuffs AddBuff(const BattleUnit& caster, const BattleUnit& target, const std::vector<int>& buffIDList,
                       double bufRate, int time);
    EffectResult HandleAddBuff(uint32_t sourceActionID, const BattleUnit& caster, BattleUnit& target,
                               const std::vector<int>& buffIDList, double bufRate, int time);
    template <class Add>
    void forEachTick(int start, int duration, int interval, Add add);
    void addBuffTicks(uint32_t sourceActionID, const BattleUnit& caster, const BattleUnit& target,
                      const BuffInformation& buff, int time);

    engine::Ref<engine::Component> host;

    int nextSimulateTillTime = -1;  // tick of the next action when the simulation last looked
    int simulateTillTime = -1;
    int simulateWave = -1;
    std::unique_ptr<Data::BattleData> initBattleData;
    Data::BattleSettings settings;
    Data::BattleState battleStatus;
    std::unique_ptr<Data::BattleState> battleResult;
    Data::BattleLogEntries battleLog;
    Data::BattleLogEntries battleActions;  // the queue, earliest first
    BattleEntryPool entryPool;
    BattleLogEntry* handledAction = nullptr;
    int latestTick = 0;
    int actionsAtLatestTick = 0;
    int actionsOfWave = 0;

    std::unordered_map<int, bool> autoImmediatelyUltimateSkillDic;
    std::unordered_map<int, Row<SkillEffectInformation>> skillEffectDic;
    bool isGeneratingBattleLog = false;
    int timeLimit = 0;
    int winType = 0;
    uint32_t uniqueActionID = 1;
    bool isAutoUseUltimateSkill = false;
    bool isEnemyAutoUseUltimateSkill = false;
    // Reused, to spare allocations.
    std::vector<EffectResult> plannedResults;
    mutable std::vector<BattleUnit*> foundTargets, targetsByDistance;
    mutable std::vector<const BattleUnit*> unitsBetween;
};

}  // namespace RBattleSystem
