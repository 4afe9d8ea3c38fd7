#pragma once

#include "game/masterdata/MasterTable.h"

// A node of the ability tree: learnt once, it adds its one bonus, the first that is not 0, to every card.
class YggdrasillInformation {
  public:
    int id = 0;
    int requireID = -1;  // to be learnt first; negative: a root
    int consumeNeed = 0;
    int hp = 0, atk = 0, def = 0, mag = 0, mdef = 0;
    double criRate = 0, criDamageRate = 0, skillPowerRate = 0;
    int line = 0;    // its column, which holds one chain without branches
    int offset = 0;  // extra steps of the connector to its parent

    bool ValueIsDouble() const { return GetIntValue() == 0; }
    int GetIntValue() const { return firstSet({hp, atk, def, mag, mdef}); }
    double GetDoubleValue() const { return firstSet({criRate, criDamageRate, skillPowerRate}); }

  private:
    template <class Number>
    static Number firstSet(std::initializer_list<Number> values) {
        for (const Number value : values)
            if (value != 0) return value;
        return 0;
    }

    FIELDS(YggdrasillInformation, void, id, requireID, consumeNeed, hp, atk, def, mag, mdef, criRate,
           criDamageRate, skillPowerRate, line, offset)
};

class YggdrasillData : public MasterTable<YggdrasillData, YggdrasillInformation> {
  public:
    static constexpr auto fileName = "Yggdrasill.json";
    static constexpr auto missingRow = "Missing Yggdrasill Information: {0}";

    static Rows<YggdrasillInformation> GetDataInfos() { return GetTable(); }
    static Rows<YggdrasillInformation> GetDataInfos(const std::vector<int>& ids) { return rowsWithID(ids); }
};
