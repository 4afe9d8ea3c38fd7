/*
 * Works out a combatant's values in battle from its base values and the buffs that BuffManager
 * holds. Nothing is cached: each final value walks the buffs again, for the owner id, team and
 * position of that moment, so moving the unit can change the result. Stats grow by shares of their
 * base, rates by plain addition, and damage factors start from 1. Moves and finished actions end
 * the buffs that were bound to them.
 */
#include "game/battle/core/BattleUnitData.h"

#include <algorithm>

#include "game/battle/core/BuffManager.h"

// The place and the identity are left out on purpose of the list, so the copy stands at 0 and goes
// by its own owner id. A new member must be added here by hand, or copies get its default. Skills,
// card and player records are shared, not cloned.
BattleUnitData::BattleUnitData(const BattleUnitData& data)
    : wave_id(data.wave_id),
      battle_id(data.battle_id),
      attackRange(data.attackRange),
      initPos(data.initPos),
      radius(data.radius),
      isAbsolutePos(data.isAbsolutePos),
      isCannotBeMoved(data.isCannotBeMoved),
      isBoss(data.isBoss),
      isShadow(data.isShadow),
      laneIndex(data.laneIndex),
      SkillList(data.SkillList),
      passiveSkillList(data.passiveSkillList),
      memorySkillList(data.memorySkillList),
      ultimateSkill(data.ultimateSkill),
      startSkillSequence(data.startSkillSequence),
      loopSkillSequence(data.loopSkillSequence),
      NextTarget(data.NextTarget),
      HostTarget(data.HostTarget),
      NextSkillID(data.NextSkillID),
      actionTimes(data.actionTimes),
      IsActionCompelete(data.IsActionCompelete),
      AttackToken(data.AttackToken),
      id(data.id),
      assetID(data.assetID),
      Name(data.Name),
      Team(data.Team),
      level(data.level),
      rare(data.rare),
      limit(data.limit),
      elem(data.elem),
      job(data.job),
      buildIDs(data.buildIDs),
      bossKillerTags(data.bossKillerTags),
      x(data.x),
      y(data.y),
      z(data.z),
      hp(data.hp),
      maxHp(data.maxHp),
      mp(data.mp),
      shield(data.shield),
      atk(data.atk),
      def(data.def),
      mag(data.mag),
      mdef(data.mdef),
      agi(data.agi),
      status_all(data.status_all),
      status_all_int(data.status_all_int),
      SpinePath(data.SpinePath),
      SpineSkin(data.SpineSkin),
      SpineBundlePath(data.SpineBundlePath),
      IconPath(data.IconPath),
      IconBundlePath(data.IconBundlePath),
      WeaponPath_main(data.WeaponPath_main),
      WeaponBundlePath_main(data.WeaponBundlePath_main),
      WeaponPath_sub(data.WeaponPath_sub),
      WeaponBundlePath_sub(data.WeaponBundlePath_sub),
      cv(data.cv),
      cacheKey(data.cacheKey),
      infoRef(data.infoRef),
      playerDataRef(data.playerDataRef) {}

std::vector<Buff> BattleUnitData::GetBuffs() const {
    return BuffManager::GetInstance().GetBuff(OwnerID(), Team, pos);
}

void BattleUnitData::OnMoved() {
    // A cond of 4 marks a buff that lasts until the next move, 8 one that lasts until the next
    // action.
    removeBuffs(4);
}

void BattleUnitData::OnActionOver() {
    removeBuffs(8);
}

void BattleUnitData::removeBuffs(int cond) {
    // GetBuffs returns a list by value, so removing a buff doesn't disturb this loop. The cond is
    // compared as a whole, not as a set of bits, and a buff without a row is left alone.
    for (const Buff& carried : GetBuffs()) {
        const Row<BuffInformation> buff = BuffData::GetDataInfo(carried.BuffID);
        if (buff && buff->cond == cond) BuffManager::GetInstance().RemoveBuff(OwnerID(), carried.BuffID);
    }
}

std::vector<int> BattleUnitData::allTags() const {
    if (!infoRef) return bossKillerTags;
    // The card's tags are taken into a list of their own, so adding the boss tags leaves the
    // card's record as it is. A tag found in both appears twice.
    std::vector<int> tags = infoRef->GetTag();
    tags.insert(tags.end(), bossKillerTags.begin(), bossKillerTags.end());
    return tags;
}

double BattleUnitData::final_atk() const {
    return finalStat(atk, &BuffInformation::atk);
}
double BattleUnitData::final_def() const {
    return finalStat(def, &BuffInformation::def);
}
double BattleUnitData::final_mag() const {
    return finalStat(mag, &BuffInformation::mag);
}
double BattleUnitData::final_mdef() const {
    return finalStat(mdef, &BuffInformation::mdef);
}
double BattleUnitData::final_agi() const {
    return finalStat(agi, &BuffInformation::agi);
}
double BattleUnitData::final_cri_rate() const {
    return finalRate(status_all.criRate, &BuffInformation::cri);
}
double BattleUnitData::final_hit_rate() const {
    return finalRate(status_all.hitRate, &BuffInformation::hitRate);
}
// A unit that hits well also evades well.
double BattleUnitData::final_flee_rate() const {
    return finalRate(status_all.hitRate, &BuffInformation::fleeRate);
}

// The sums run over the buffs in their order, the base value comes last.
double BattleUnitData::finalStat(int base, BuffValue share) const {
    double sum = 0;
    const bool known =
        BuffManager::GetInstance().ForEachBuff(OwnerID(), Team, pos, [&](int buffID, int stack) {
            const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID);
            // Each share refers to the base and not to the sum so far, so buffs don't compound:
            // base 100 with a share of 0.2 in 2 stacks and one of -0.1 gives 40 - 10 + 100 = 130.
            if (buff) sum += ((*buff).*share * base) * stack;
            return buff != nullptr;
        });
    // A buff without a row ends the count, and the bare base is used instead of a partial sum.
    // Otherwise the result is held at 1 or more, even if the buffs take away more than the base.
    return known ? CheckAbilityLimit(sum + base) : base;
}

double BattleUnitData::finalRate(double base, BuffValue rate) const {
    double sum = 0;
    const bool known =
        BuffManager::GetInstance().ForEachBuff(OwnerID(), Team, pos, [&](int buffID, int stack) {
            const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID);
            // A rate is added as it is, not as a share of the base: 0.1 with 0.05 in 2 stacks
            // gives 0.2. No limit is applied to the sum.
            if (buff) sum += (*buff).*rate * stack;
            return buff != nullptr;
        });
    return known ? sum + base : 1;
}

double BattleUnitData::reduce_damage(double attaker_dmg_rate_reduce) const {
    // The attacker can cancel the reduction but not turn it into extra damage: 0.3 against 0.1
    // lets 0.8 through, 0.3 against 0.5 lets everything through.
    double remaining =
        std::max(1 - std::max(status_all.damageReduceRate - attaker_dmg_rate_reduce, 0.0), 0.0);
    BuffManager::GetInstance().ForEachBuff(OwnerID(), Team, pos, [&](int buffID, int) {
        const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID);
        // A buff's value is the part that remains, so 0.5 halves the damage and several buffs
        // multiply. Zero or less counts as no reduction, and stacks make no difference.
        if (buff && buff->damageReduce > 0) remaining *= buff->damageReduce;
        return true;
    });
    return remaining;
}

double BattleUnitData::damage_boost() const {
    return boost([](const BuffInformation& buff) { return buff.damageBoost; });
}

double BattleUnitData::damage_boost_element() const {
    // The element is this combatant's own, not that of its opponent.
    return boost([this](const BuffInformation& buff) { return buff.GetBuffDamageBoostByElement(elem); });
}

// The definition stands in this source file, so only code in this file can use the template.
template <class Share>
double BattleUnitData::boost(Share share) const {
    double factor = 1;
    BuffManager::GetInstance().ForEachBuff(OwnerID(), Team, pos, [&](int buffID, int stack) {
        // Shares add up instead of multiplying: 0.2 in 2 stacks and -0.1 give 1.3. Buffs without a
        // row are skipped and the count goes on; the floor of 0 below keeps heavy penalties from
        // making damage negative.
        if (const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID)) factor += share(*buff) * stack;
        return true;
    });
    return std::max(factor, 0.0);
}
