#pragma once

#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"

class BattleMapInformation;

enum class DefPointType {
    none = 0,
    ap = 1,
    tp_castle = 10,
    tp_playercpu = 11,
    tp_player3v3 = 12,
    sp_battletimes = 21,
    sp_randomgoods = 22,
    sp_playercpulist = 23,
    sp_knightcontribute = 24,
    sp_player3v3list = 25,
    sp_battleareatimes = 26,
    sp_quickidlegame = 27,
    sp_social_gift = 28
};
ENUM_NAMES(DefPointType, none, ap, tp_castle, tp_playercpu, tp_player3v3, sp_battletimes, sp_randomgoods,
           sp_playercpulist, sp_knightcontribute, sp_player3v3list, sp_battleareatimes, sp_quickidlegame,
           sp_social_gift)

// A kind of points or a counted allowance: how it recovers, its maximum, and what buying more costs. Its id
// is its DefPointType.
class DefPointInformation : public SerialDataInfo {
  public:
    std::string key;
    bool isPoint = false;  // a value of the profile, not a count of the play log
    std::string recover_type;
    int recover_value = 0;     // seconds a point
    std::string max_type;      // "fixed": max_value is the maximum
    int max_value = 0;         // for action points a curve over the player's level
    int max_limit = 0;         // the most that buying may lead to
    std::string consume_rule;  // "curve": consume_value is a curve over the number of purchases
    int consume_limit = 0;     // of purchases; -1: none
    int consume_value = 0;
    int consume_times = 0;   // points that a purchase restores; -1: the quest's daily limit
    std::string playLogKey;  // counts the purchases
    LanguageDictionary actionName;

    std::string GetPlayLogKey(const std::vector<int>& paramList = {}) const;
    // The quest counts where the points are per quest. -1 if the value can't be told.
    int GetPointByInfo(const BattleMapInformation* questInfo = nullptr) const;
    int GetRecoverPointByInfo(const BattleMapInformation* questInfo = nullptr) const;
    std::string GetActionName() const;

    FIELDS(DefPointInformation, SerialDataInfo, key, isPoint, recover_type, recover_value, max_type,
           max_value, max_limit, consume_rule, consume_limit, consume_value, consume_times, playLogKey,
           actionName)
};

class DefPointData : public MasterTable<DefPointData, DefPointInformation> {
  public:
    using Type = DefPointType;

    static constexpr auto fileName = "DefPoint.json";

    static Row<DefPointInformation> GetDataInfo(const std::string& key);
    static Row<DefPointInformation> GetDataInfo(Type type);
};
