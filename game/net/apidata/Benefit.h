#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/foundation/TimePeriod.h"
#include "game/masterdata/DisplayRule.h"
#include "game/masterdata/language/LanguageDictionary.h"

namespace engine {
class Sprite;
}

// A bonus that the server grants for a time: more uses, a lower cost, more items, a better chance.
class Benefit {
  public:
    using List = std::vector<std::shared_ptr<Benefit>>;

    // A value with benefits applied, and what they add up to.
    struct Calculation {
        int result = 0;
        double rate = 0;  // 0: none
        int val = 0;
        bool hasChanged = false;
    };

    int id = 0;
    DisplayRule displayRule = DisplayRule::DEFAULT;
    LanguageDictionary info;       // a ready description
    std::string condition;         // "times", "free_times", "point_cost", "item_gain", "probability"
    std::string paramType;         // "battle", "expedition", "idlegame", "shop", "gacha"
    std::vector<int> paramArray1;  // areas, expeditions or shops; empty: param1 decides
    std::vector<int> paramArray2;  // quests; empty: param2 decides
    std::vector<int> paramArray3;  // the items whose gain grows; empty: all
    std::vector<int> paramArray4;  // the cards that carry the bonus
    int param1 = 0, param2 = 0;    // -1: any
    int param3 = 0, param4 = 0;
    int category = 0;  // of the battle areas that it covers; 0: none
    int filter = -1;   // the tab of quests within that category
    float rate = 0;    // 0 and 1 change nothing
    int value = 0;
    std::vector<int> qualifications;  // that grant it
    std::string dateBegin, dateEnd;
    std::vector<int> weekdays;
    int hourBegin = 0, hourEnd = 0;
    int duration = 0;
    std::string atlasName, iconName;

    TimePeriod time() const { return TimePeriod(dateBegin, dateEnd, weekdays, hourBegin, hourEnd, duration); }

    // Rates are added to each other, not multiplied; the product is rounded up before the values are added.
    static Calculation CalculateValue(int val_now, const List& list);

    // For an area and a quest, or what else its paramType takes; -1 is any.
    bool AppliesTo(int first, int second) const;
    bool IsBonusCard(int cardID, int areaID, int questID) const;

    std::string GetInfo() const;
    bool GetSprite(engine::Sprite* sprite) const;

    FIELDS(Benefit, void, id, displayRule, info, condition, paramType, paramArray1, paramArray2, paramArray3,
           paramArray4, param1, param2, param3, param4, category, filter, rate, value, qualifications,
           dateBegin, dateEnd, weekdays, hourBegin, hourEnd, duration, atlasName, iconName)
};
