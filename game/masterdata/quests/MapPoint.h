#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/LanguageDictionary.h"

enum class MapPointType {
    Empty = -1,
    Teammate = 0,
    Enemy = 1,
    Neutral = 2,
    TeammateMemory = 10,
    EnemyMemory = 11
};
ENUM_NAMES(MapPointType, Empty, Teammate, Enemy, Neutral, TeammateMemory, EnemyMemory)

// The place of one unit in a quest. A level, stat or rate of -1 keeps what the card gives.
class MapPoint {
  public:
    static constexpr int playersSlot = -1;  // as the id: the player's team fills the place

    float x = 0, y = 0, z = 0;
    int id = 0;  // of the card
    int level = -1, rare = -1, limit = -1;
    bool isHero = false;
    std::string assetID;
    std::optional<LanguageDictionary> name;  // shown instead of the card's
    int _type = 0;
    int host = 0;
    int memoryHolder = -1;     // memory cards and the unit that carries them have the same
    bool isInvisible = false;  // before the battle
    int wave = 0;
    int battle = -1;  // in a quest of several battles
    bool isAbsolutePos = false;
    int absoluteInitPos = 0;
    bool isCannotBeMoved = false;
    bool isBoss = false;
    int laneIndex = -1;
    bool isShadow = false;

    int hp = -1;
    double hpMultiple = -1;
    int maxHp = -1, mp = -1, atk = -1, def = -1, agi = -1, cri = -1, mag = -1, mdef = -1;
    double criRate = -1, criRateReduce = -1;
    double criDamageRate = -1, criDamageRateReduce = -1;
    double skillPowerRate = -1, skillPowerRateReduce = -1;
    double damageReduceRate = -1, damageReduceRateReduce = -1;
    double penetrationReduce = -1;
    int actionTimes = -1;
    std::vector<int> skills, skillsLevel;
    std::vector<int> aiOrder;
    std::vector<CardInformation::AIByCondition> aiOrderByCondition;

    MapPoint() = default;
    MapPoint(float x, float y, int id, MapPointType type, std::string assetID)
        : x(x),
          y(y),
          id(id),
          assetID(std::move(assetID)),
          _type(static_cast<int>(type)) {}

    MapPointType type() const { return static_cast<MapPointType>(_type); }
    std::string GetName() const;
    bool HasOverwirteName() const { return name.has_value(); }

    FIELDS(MapPoint, void, x, y, z, id, level, rare, limit, isHero, assetID, name, _type, host, memoryHolder,
           isInvisible, wave, battle, isAbsolutePos, absoluteInitPos, isCannotBeMoved, isBoss, laneIndex,
           isShadow, hp, hpMultiple, maxHp, mp, atk, def, agi, cri, mag, mdef, criRate, criRateReduce,
           criDamageRate, criDamageRateReduce, skillPowerRate, skillPowerRateReduce, damageReduceRate,
           damageReduceRateReduce, penetrationReduce, actionTimes, skills, skillsLevel, aiOrder,
           aiOrderByCondition)
};
