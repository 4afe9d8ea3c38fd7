#include "game/cards/dialogs/ExpFeeding.h"

#include <algorithm>

#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/things/ItemData.h"

namespace {

int64_t DivideDown(int64_t a, int64_t b) {
    return a / b - (a % b < 0);
}

int64_t DivideUp(int64_t a, int64_t b) {
    return -DivideDown(-a, b);
}

}  // namespace

bool ExpFeeding::IsFood(const ItemInformation& item, bool forUnits) {
    return item.usage == (forUnits ? ItemUsageType::Consumables : ItemUsageType::MemoryCardExp) &&
           item.param1 == ItemParam_Consumable::ADD_CARD_EXP;
}

int64_t ExpFeeding::Capacity() const {
    int64_t most = 0;
    for (const Food& food : foods) most += int64_t{food.owned} * food.exp;
    if (goldPerExp > 0) most = std::min(most, DivideUp(gold, goldPerExp));
    const int64_t untilCap = int64_t{ExpCurveData::GetTotalExpByLevel(maxLevel, curve)} - 1 - experience;
    return std::max<int64_t>(0, std::min(most, untilCap));
}

int64_t ExpFeeding::ChosenExp() const {
    int64_t sum = 0;
    for (const Food& food : foods) sum += int64_t{food.chosen} * food.exp;
    return sum;
}

int ExpFeeding::MaxOf(size_t index) const {
    const Food& food = foods.at(index);
    if (food.exp <= 0) return 0;
    const int64_t ofOthers = ChosenExp() - int64_t{food.chosen} * food.exp;
    int64_t most = std::min<int64_t>(DivideUp(std::max<int64_t>(Capacity() - ofOthers, 0), food.exp), food.owned);
    if (goldPerExp > 0) most = std::min(most, DivideDown(gold / goldPerExp - ofOthers, food.exp));
    return static_cast<int>(std::max<int64_t>(most, INT32_MIN));
}

ExpFeeding::LevelOffer ExpFeeding::OfferFor(int fewestLevels, int mostLevels) const {
    const int level = ExpCurveData::GetLevelByExp(experience, curve);
    const int expOfOne = foods.empty() ? 0 : foods.front().exp;
    const int64_t capacity = Capacity();
    int amount = 0;
    for (int levels = mostLevels; levels >= fewestLevels; --levels) {
        const int need = ExpCurveData::GetTotalExpByLevel(level + levels - 1, curve) - experience;
        amount = expOfOne > 0 ? std::max(need, 0) / expOfOne : 0;
        if (need > 0 && need <= capacity) return {levels, true, amount};
    }
    return {mostLevels, false, amount};
}
