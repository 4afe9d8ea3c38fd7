#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "game/battle/core/BattleSkillData.h"
#include "game/battle/core/Buff.h"
#include "game/battle/core/IdentityNumber.h"
#include "game/battle/core/MaskedInt.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/skills/BuffData.h"

class BattleMapInformation;
class Card;
class MapPoint;
class PlayerData;

// One combatant: its place, its values and its skills. Its buffs are kept by BuffManager under its owner id;
// the final values count them in. A copy is a combatant of its own and has none of the original's buffs.
class BattleUnitData {
  public:
    int wave_id = 0;
    int battle_id = 0;

    // On the lane.
    int attackRange = 100;
    int initPos = 1000;
    int radius = 90;
    bool isAbsolutePos = false;
    bool isCannotBeMoved = false;
    bool isBoss = false;
    bool isShadow = false;
    int laneIndex = -1;
    int pos = 0;

    std::vector<std::shared_ptr<BattleSkillData>> SkillList;
    std::vector<std::shared_ptr<BattleSkillData>> passiveSkillList;
    engine::Dictionary<int, std::shared_ptr<BattleSkillData>> memorySkillList;  // by the memory card's id
    std::shared_ptr<BattleSkillData> ultimateSkill;
    std::vector<int> startSkillSequence = {0};  // indices into SkillList, used up first
    std::vector<int> loopSkillSequence = {0};   // then repeated

    // The turn battle's choices.
    std::weak_ptr<BattleUnitData> NextTarget;
    std::weak_ptr<BattleUnitData> HostTarget;
    int NextSkillID = -1;
    int actionTimes = 0;
    int stayTurn = 0;
    bool IsActionCompelete = false;
    std::shared_ptr<void> AttackToken;

    int id = 0;           // of the card
    std::string assetID;  // of the owned card, or made from the map's point
    std::string Name;
    int Team = 0;  // 0: the player's side
    int level = 1;
    int rare = 1;
    int limit = 0;
    int elem = 0;
    int job = 0;
    std::vector<int> buildIDs;
    std::vector<int> bossKillerTags;
    float x = 0, y = 0, z = 0;

    MaskedInt hp = 100;
    MaskedInt maxHp = 100;
    MaskedInt mp = 0;
    MaskedInt shield = 0;
    MaskedInt atk = 100;
    MaskedInt def = 60;
    MaskedInt mag = 100;
    MaskedInt mdef = 60;
    MaskedInt agi = 0;
    AbilityStatus::ForDouble status_all;
    AbilityStatus::ForInt status_all_int;

    // Looks and voice.
    std::string SpinePath, SpineSkin, SpineBundlePath;
    std::string IconPath, IconBundlePath;
    std::string WeaponPath_main, WeaponBundlePath_main, WeaponPath_sub, WeaponBundlePath_sub;
    std::string cv;
    std::string cacheKey;  // of the cut-in's figure

    Row<CardInformation> infoRef;
    std::shared_ptr<PlayerData> playerDataRef;

    BattleUnitData() = default;
    // All but the place on the lane; skills and other records are shared with the original.
    BattleUnitData(const BattleUnitData& data);
    BattleUnitData& operator=(const BattleUnitData&) = default;
    // The combatant on a point of a quest. Without `cardInfo` it is the card that the point names, without
    // `cardStatus` one that nobody owns. The owned card stays as it is. (BattleUnitDataFromCard.cpp)
    BattleUnitData(const BattleMapInformation* map, const MapPoint& point, Row<CardInformation> cardInfo,
                   std::shared_ptr<PlayerData> playerData, const Card* cardStatus);

    // Takes its values from status_all, except for those that the point fixes.
    void SetAbility(const MapPoint& point);
    // Adds the values and the passive skills of a memory card. `point` is this combatant's own.
    void MergeBattleUnit(const BattleUnitData& memory, const MapPoint& point);

    static double CheckAbilityLimit(double val) { return val < 1 ? 1 : val; }

    // By which BuffManager knows this combatant.
    const std::string& OwnerID() const { return identity.Text(); }
    int GetIdentityNumber() const { return identity.Number(); }
    // Its own buffs, the battle's and those of the field it stands on.
    std::vector<Buff> GetBuffs() const;
    // Ends the buffs that last until the next move or action.
    void OnMoved();
    void OnActionOver();

    std::vector<int> allTags() const;

    double final_atk() const;
    double final_def() const;
    double final_mag() const;
    double final_mdef() const;
    double final_agi() const;
    double final_cri_rate() const;
    double final_hit_rate() const;
    double final_flee_rate() const;
    double cri_rate() const { return status_all.criRate; }
    double final_cri_rate_reduce() const { return status_all.criRateReduce; }
    double final_cri_dmg_rate() const { return status_all.criDamageRate; }
    double final_cri_dmg_reduce() const { return status_all.criDamageRateReduce; }
    double final_skill_power() const { return status_all.skillPowerRate; }
    double final_skill_power_reduce() const { return status_all.skillPowerRateReduce; }
    double final_damage_reduce_rate() const { return status_all.damageReduceRate; }
    double final_damage_reduce_rate_reduce() const { return status_all.damageReduceRateReduce; }
    double final_penetration_reduce_rate() const { return status_all.penetrationReduce; }
    // The share of damage that gets through, and the factors of damage taken and dealt.
    double reduce_damage(double attaker_dmg_rate_reduce) const;
    double damage_boost() const;
    double damage_boost_element() const;

  private:
    using BuffValue = double BuffInformation::*;

    template <MaskedInt BattleUnitData::* value>
    int get() const {
        return this->*value;
    }
    template <MaskedInt BattleUnitData::* value>
    void set(int to) {
        this->*value = to;
    }

    void takeLooks(const MapPoint& point);
    void takePlace(const MapPoint& point);
    std::shared_ptr<Card> workingCard(const BattleMapInformation* map, const MapPoint& point,
                                      const Card* cardStatus);
    void takeStats(const std::shared_ptr<Card>& card, const std::string& teamType);
    void takeSkills(const MapPoint& point);
    void takeSkills(const Card& card);
    std::shared_ptr<BattleSkillData> newSkill(int skillID, int enhance) const;

    double finalStat(int base, BuffValue share) const;
    double finalRate(double base, BuffValue rate) const;
    template <class Share>
    double boost(Share share) const;
    void removeBuffs(int cond);

    IdentityNumber identity;

    FIELDS(BattleUnitData, void, wave_id, battle_id, attackRange, initPos, radius, isAbsolutePos,
           isCannotBeMoved, isBoss, isShadow, laneIndex, SkillList, passiveSkillList, ultimateSkill,
           startSkillSequence, loopSkillSequence, actionTimes, id, assetID, Name, Team, level, rare, limit,
           elem, job, buildIDs, bossKillerTags, (hp, get<&BattleUnitData::hp>, set<&BattleUnitData::hp>),
           (maxHp, get<&BattleUnitData::maxHp>, set<&BattleUnitData::maxHp>),
           (mp, get<&BattleUnitData::mp>, set<&BattleUnitData::mp>),
           (shield, get<&BattleUnitData::shield>, set<&BattleUnitData::shield>),
           (atk, get<&BattleUnitData::atk>, set<&BattleUnitData::atk>),
           (def, get<&BattleUnitData::def>, set<&BattleUnitData::def>),
           (mag, get<&BattleUnitData::mag>, set<&BattleUnitData::mag>),
           (mdef, get<&BattleUnitData::mdef>, set<&BattleUnitData::mdef>),
           (agi, get<&BattleUnitData::agi>, set<&BattleUnitData::agi>), status_all, status_all_int)
};
