#pragma once

#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"

// A lasting effect that skills put on a unit in battle. Guilds' knight skills are buffs too.
class BuffInformation : public SerialDataInfo {
  public:
    // What makes a buff fire its departure: buffs for the target and a counter skill of the owner.
    enum class DepartureCondition {
        None = 0,
        AnyToEnemy = -1,
        AnyToAlly = -2,
        AnyToSelf = -3,
        AnyAction = -4,
        BeenAttack = -5,
        BeenHeal = -6,
        Skill = -60
    };

    int cond = 0;
    double condHP = 0;
    std::vector<int> condSkillTag;
    int turn = 0;
    int interval = 0;
    std::vector<int> tickEffects;
    double damageADReduce = 0;
    double damageAPReduce = 0;
    double damageReduce = 0;
    double healReduce = 0;
    double damageBoost = 0;
    DepartureCondition departureCond = DepartureCondition::None;
    std::vector<int> departureBuff;
    std::vector<int> departureCondSkills;
    int departureCounterSkill = 0;
    bool invisible = false;
    double rate = 0;
    int numType = 0;
    int triggerType = 0;
    std::vector<int> groupTag;
    std::vector<int> giveTag;
    int triggerAction = 0;

    // Shares of the unit's values per stack; cri, hitRate and fleeRate are added as they are.
    double hp = 0, mp = 0, maxHp = 0;
    double atk = 0, def = 0, agi = 0, cri = 0, mag = 0, mdef = 0;
    int mov = 0;
    double hitRate = 0, fleeRate = 0;
    double criRate = 0, criDamage = 0, counterRate = 0;
    double drawHP = 0, drawMP = 0;

    int counterRange = 0, guardNum = 0, comboRange = 0, range = 0;
    int maxStack = 0;
    int addWeight = 0;
    std::string prefabName;
    int isDebuff = 0;
    std::vector<int> resistDamage, resistBuf, resistTag;
    std::vector<int> triggerBuff;
    double rateElem0 = 0, rateElem1 = 0, rateElem2 = 0;
    int learnPoint = 0;
    int learnRefineType = 0;
    int levelMax = 0;
    bool isStun = false;
    int originID = -1;

    // Takes a number of the battle's random sequence only when the buff has a rate.
    bool TriggerBuff_random() const;
    static bool GetBit(int value, int shift);
    bool IsCleanAfterMove() const { return GetBit(cond, 2); }
    bool IsCleanAfterAction() const { return GetBit(cond, 3); }
    int GetAddWeight() const { return addWeight; }
    double GetBuffDamageBoostByElement(int element) const;

    FIELDS(BuffInformation, SerialDataInfo, cond, condHP, condSkillTag, turn, interval, tickEffects,
           damageADReduce, damageAPReduce, damageReduce, healReduce, damageBoost, departureCond,
           departureBuff, departureCondSkills, departureCounterSkill, invisible, rate, numType, triggerType,
           groupTag, giveTag, triggerAction, hp, mp, maxHp, atk, def, agi, cri, mag, mdef, mov, hitRate,
           fleeRate, criRate, criDamage, counterRate, drawHP, drawMP, counterRange, guardNum, comboRange,
           range, maxStack, addWeight, prefabName, isDebuff, resistDamage, resistBuf, resistTag, triggerBuff,
           rateElem0, rateElem1, rateElem2, learnPoint, learnRefineType, levelMax, isStun, originID)
};

class BuffData : public MasterTable<BuffData, BuffInformation> {
  public:
    static constexpr auto fileName = "Buff.json";
    static constexpr auto missingRow = "Missing Buff Information: {0}";

    static Rows<BuffInformation> GetDataInfos(const std::vector<int>& ids);
    static Rows<BuffInformation> GetKnightSkills();
};
