/*
 * Implements a combatant that reads from its data record when it has one and from its own fields
 * otherwise. Construction and copying give each unit a record of its own, so that battles don't
 * change each other's values. The skill order keeps its progress in the unit: GetNextSkillIndex
 * yields an index that GetSkill then resolves.
 */
#include "game/battle/core/BattleUnit.h"

#include <algorithm>

#include "engine/base/Rounding.h"
#include "game/battle/core/LaneMath.h"

namespace RBattleSystem::Data {

BattleUnit::BattleUnit(const BattleUnitData& data) : data(std::make_shared<BattleUnitData>(data)) {}

// The record is copied deeply, while the skills stay shared. A new field has to be added to this
// list by hand, or a copy starts with its default.
BattleUnit::BattleUnit(const BattleUnit& source)
    : data(source.data ? std::make_shared<BattleUnitData>(*source.data) : nullptr),
      actorIndex(source.actorIndex),
      id(source.id),
      maxHP(source.maxHP),
      hp(source.hp),
      atk(source.atk),
      matk(source.matk),
      def(source.def),
      mdef(source.mdef),
      critcalRate(source.critcalRate),
      critcalDamage(source.critcalDamage),
      moveSpeed(source.moveSpeed),
      element(source.element),
      attackRange(source.attackRange),
      initPos(source.initPos),
      ultimateSkill(source.ultimateSkill),
      skills(source.skills),
      startSkillSequence(source.startSkillSequence),
      loopSkillSequence(source.loopSkillSequence),
      mp(source.mp),
      forward(source.forward),
      useLoopSkillSequence(source.useLoopSkillSequence),
      nextSkillSequenceIndex(source.nextSkillSequenceIndex),
      state(source.state) {
    // The copied record starts at position 0, so the place has to be set again; the setters write
    // it to the unit and the record alike.
    SetPos(source.Pos());
    SetFaction(source.Faction());
}

void BattleUnit::SetPos(int value) {
    pos = value;
    if (data) data->pos = value;
}

void BattleUnit::SetFaction(int value) {
    faction = value;
    if (data) data->Team = value;
}

int BattleUnit::CritcalRate() const {
    // With a record the rate includes the current buffs; the critical damage below comes from the
    // status alone.
    return data ? engine::cut(data->final_cri_rate()) : critcalRate;
}

int BattleUnit::CritcalDamage() const {
    return data ? engine::cut(data->final_cri_dmg_rate()) : critcalDamage;
}

const BattleSkillData* BattleUnit::GetSkill(int skillIndex) const {
    if (!data || data->SkillList.empty()) return nullptr;
    // Any index out of range falls back to 0, so a caller that must tell a missing skill apart has
    // to check the index first.
    const bool known = skillIndex >= 0 && skillIndex < GetSkillCount();
    return data->SkillList[known ? skillIndex : 0].get();
}

int BattleUnit::GetSkillCount() const {
    return static_cast<int>(data ? data->SkillList.size() : skills.size());
}

int BattleUnit::GetNextSkillIndex(bool updateSkillIndex) {
    const int count = GetSkillCount();
    if (count == 0) return -1;

    // An entry for a skill that the unit doesn't have gives its first skill, and the order stays there.
    const auto usable = [&](const std::vector<int>& order) {
        // A negative index becomes a huge number in this cast, so the one comparison with the size
        // rejects it too.
        const auto index = static_cast<size_t>(nextSkillSequenceIndex);
        return index < order.size() && order[index] >= 0 && order[index] < count;
    };

    if (useLoopSkillSequence) {
        const std::vector<int>& loop = data ? data->loopSkillSequence : loopSkillSequence;
        if (!usable(loop)) return 0;
        const int next = loop[nextSkillSequenceIndex];
        // The remainder leads back to the start: the order 1, 2 gives 1, 2, 1, 2.
        if (updateSkillIndex)
            nextSkillSequenceIndex = (nextSkillSequenceIndex + 1) % static_cast<int>(loop.size());
        return next;
    }

    const std::vector<int>& start = data ? data->startSkillSequence : startSkillSequence;
    int next = 0;
    if (usable(start)) {
        next = start[nextSkillSequenceIndex];
        if (updateSkillIndex) nextSkillSequenceIndex++;
    }
    // The last entry of the start order is still returned, and the loop order begins with the next
    // call: start 0, 2 and loop 1 give 0, 2, 1, 1. An empty start order gives skill 0 once.
    if (nextSkillSequenceIndex >= static_cast<int>(start.size())) {
        if (updateSkillIndex) nextSkillSequenceIndex = 0;
        useLoopSkillSequence = true;
    }
    return next;
}

void BattleUnit::TakeDamage(int damage) {
    if (Shield() >= 1) {
        // A shield of 30 against 50 damage takes 30 and is used up; the other 20 go to the HP,
        // which stop at 0.
        const int absorbed = std::min(Shield(), damage);
        SetShield(std::max(LaneMath::Difference(Shield(), absorbed), 0));
        damage -= absorbed;
    }
    SetHP(std::max(LaneMath::Difference(HP(), damage), 0));
}

}  // namespace RBattleSystem::Data
