#pragma once

#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/cards/AbilityStatus.h"

namespace engine {
class Label;
}

class Asset;

// A build of equipment, worn as its prefix or suffix: it names itself in the equipment's name, lists buffs
// and adds stats. The stats are rolled from the unique id of the piece, so that every screen and battle sees
// the same ones.
class BuildInformation : public SerialDataInfo {
  public:
    int conditionNumber = 0;  // so many pieces on a card make the build active
    std::vector<int> buffID;
    int grade = -1;  // steps of the roll; 0: the values as they are, below: none
    int hp = 0, mp = 0, atk = 0, def = 0, agi = 0, mag = 0, mdef = 0;
    double criRate = 0, criRateReduce = 0;
    double criDamageRate = 0, criDamageRateReduce = 0;
    double skillPowerRate = 0, skillPowerRateReduce = 0;
    double damageReduceRate = 0, damageReduceRateReduce = 0;
    double penetrationReduce = 0;
    int benefit = 0;

    AbilityStatus::ForDouble GetStatus_base(const std::string& hashKey) const;
    double BuildRandom(const std::string& ability, const std::string& hashKey, double origValue,
                       bool isInt) const;

    FIELDS(BuildInformation, SerialDataInfo, conditionNumber, buffID, grade, hp, mp, atk, def, agi, mag, mdef,
           criRate, criRateReduce, criDamageRate, criDamageRateReduce, skillPowerRate, skillPowerRateReduce,
           damageReduceRate, damageReduceRateReduce, penetrationReduce, benefit)
};

class BuildData : public MasterTable<BuildData, BuildInformation> {
  public:
    static constexpr auto fileName = "Build.json";
    static constexpr auto missingRow = "Missing Build Information: {0}";

    static Row<BuildInformation> GetDataInfo(int id);  // 0 and below: no build, without a warning
    static Rows<BuildInformation> GetDataInfos(const std::vector<int>& builds);
    static AbilityStatus::ForDouble GetStatus(const Asset& equip);

    static std::string GetPrefixName(int buildID, int buildID_suffix);
    // Show the builds before the equipment's name; false when there are none to show. With zeroIsRandom a 0
    // stands for a build still to be drawn.
    static bool SetPrefixName_byAsset(engine::Label* origName, engine::Label* prefixLabel,
                                      const Asset* equip);
    static bool SetPrefixName_byID(engine::Label* origName, engine::Label* prefixLabel, int buildID,
                                   int buildID_suffix, bool zeroIsRandom = false);
    static bool HasBuildID(int buildID, int buildID_suffix, bool zeroIsRandom = false);
};
