#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/battle/core/BattleElement.h"
#include "game/battle/core/BattleSkill.h"
#include "game/battle/core/BattleUnitData.h"
#include "game/battle/core/IdentityNumber.h"

namespace RBattleSystem::Data {

enum class BattleUnitState { Dead = -1, Standby = 0, Moving = 1, Attacking = 2, Skill = 3 };

// A combatant on the lane. What its data know is read and written there; the fields here stand in for a unit
// without data.
class BattleUnit {
  public:
    std::shared_ptr<BattleUnitData> data;  // this unit's own copy, or none
    int actorIndex = -1;
    std::string id;
    int maxHP = 0, shield = 0, hp = 0;
    int atk = 0, matk = 0, def = 0, mdef = 0;
    int critcalRate = 0, critcalDamage = 0;
    int moveSpeed = -1;
    BattleElement element = BattleElement::Wind;
    int attackRange = 100;
    int initPos = 1000;
    std::shared_ptr<BattleSkill> ultimateSkill;
    std::vector<std::shared_ptr<BattleSkill>> skills;
    std::vector<int> startSkillSequence, loopSkillSequence;
    int mp = 0;
    int forward = 0;          // +1 or -1
    int nextWaitingTime = 0;  // the pause after the current action
    bool useLoopSkillSequence = false;
    int nextSkillSequenceIndex = 0;
    bool isKnockbacking = false;
    BattleUnitState state = BattleUnitState::Standby;

    BattleUnit() = default;
    explicit BattleUnit(const BattleUnitData& data);
    // A copy for a battle of its own: it isn't being pushed and has no pause to make up for.
    BattleUnit(const BattleUnit& source);
    BattleUnit& operator=(const BattleUnit&) = delete;

    bool IsAlive() const { return HP() >= 1; }
    int HP() const { return data ? int{data->hp} : hp; }
    void SetHP(int value) { data ? void(data->hp = value) : void(hp = value); }
    int MaxHP() const { return data ? int{data->maxHp} : maxHP; }
    int Shield() const { return data ? int{data->shield} : shield; }
    void SetShield(int value) { data ? void(data->shield = value) : void(shield = value); }
    int MP() const { return data ? int{data->mp} : mp; }
    void SetMP(int value) { data ? void(data->mp = value) : void(mp = value); }
    int Pos() const { return data ? data->pos : pos; }
    void SetPos(int value);
    int Faction() const { return data ? data->Team : faction; }
    void SetFaction(int value);

    int Atk() const { return data ? int{data->atk} : atk; }
    int MAtk() const { return data ? int{data->mag} : matk; }
    int Def() const { return data ? int{data->def} : def; }
    int MDef() const { return data ? int{data->mdef} : mdef; }
    int CritcalRate() const;
    int CritcalDamage() const;
    int Element() const { return data ? data->elem : static_cast<int>(element); }

    std::string ID() const { return data ? std::to_string(data->id) : id; }
    bool IsAbsolutePos() const { return data && data->isAbsolutePos; }
    int InitPos() const { return data ? data->initPos : initPos; }
    int LaneIndex() const { return data ? data->laneIndex : -1; }
    int MoveSpeed() const { return data ? int{data->agi} : moveSpeed; }
    int AttackRange() const { return data ? data->attackRange : attackRange; }
    int Radius() const { return data ? data->radius : 90; }
    bool IsCannotBeMoved() const { return data && data->isCannotBeMoved; }
    bool IsBoss() const { return data && data->isBoss; }
    bool IsShadow() const { return data && data->isShadow; }
    const std::string& IdentityText() const { return identity.Text(); }

    // The first skill when there is none at that index; none for a unit without skills.
    const BattleSkillData* GetSkill(int skillIndex) const;
    int GetSkillCount() const;
    // What the unit uses next: the start order once, then the loop order again and again. With
    // `updateSkillIndex` it counts as used. -1 without skills.
    int GetNextSkillIndex(bool updateSkillIndex);
    // The shield takes it first.
    void TakeDamage(int damage);

  private:
    int pos = 0;
    int faction = 0;
    IdentityNumber identity;
};

}  // namespace RBattleSystem::Data
