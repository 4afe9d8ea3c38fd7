/*
 * Works out how much food a card can take within the items owned, the gold and the level cap.
 * Totals are derived from `foods` on each call, so nothing has to be kept in step when `chosen`
 * changes. OfferFor tests its amounts on a copy, and only SpareOthers changes the choice itself.
 * Products are taken in 64 bits, since an amount times its exp can exceed an int.
 */
#include "game/cards/dialogs/ExpFeeding.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/things/ItemData.h"

namespace {

int64_t DivideDown(int64_t a, int64_t b) {
    // C++ division cuts towards zero, so a negative remainder needs one less: -50 by 100 gives -1,
    // not 0. The divisor must be positive.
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
    return std::min(most, UntilCap());
}

int64_t ExpFeeding::UntilCap() const {
    // The total for a level is where that level ends, so the card stops one point before it would
    // pass maxLevel.
    return std::max<int64_t>(0, int64_t{ExpCurveData::GetTotalExpByLevel(maxLevel, curve)} - 1 - experience);
}

int64_t ExpFeeding::ChosenExp() const {
    int64_t sum = 0;
    for (const Food& food : foods) sum += int64_t{food.chosen} * food.exp;
    return sum;
}

int64_t ExpFeeding::PaidExp() const {
    return std::min(ChosenExp(), UntilCap());
}

int ExpFeeding::MaxOf(size_t index) const {
    const Food& food = foods.at(index);
    if (food.exp <= 0) return 0;
    const int64_t ofOthers = ChosenExp() - int64_t{food.chosen} * food.exp;
    // The last piece may overshoot: with 150 points of room and 100 per piece, 2 are allowed.
    int64_t most =
        std::min<int64_t>(DivideUp(std::max<int64_t>(Capacity() - ofOthers, 0), food.exp), food.owned);
    // Gold is rounded down here: 1000 gold at 10 a point pays for 100 points, so with 150 taken by
    // others and 100 per piece the result is -1.
    if (goldPerExp > 0) most = std::min(most, DivideDown(gold / goldPerExp - ofOthers, food.exp));
    return static_cast<int>(std::max<int64_t>(most, INT32_MIN));
}

std::vector<size_t> ExpFeeding::StrongestFirst() const {
    std::vector<size_t> order(foods.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater(), [&](size_t food) { return foods[food].exp; });
    return order;
}

void ExpFeeding::SpareOthers(size_t index) {
    int64_t waste = ChosenExp() - PaidExp();
    for (size_t other : StrongestFirst()) {
        Food& food = foods[other];
        if (other == index || food.exp <= 0) continue;
        // Takes back whole pieces within the waste, so the total never drops below the cap. A
        // waste of 250 frees two pieces of 100, then two of 20, and 10 stays wasted.
        const int64_t spared = std::min<int64_t>(waste / food.exp, food.chosen);
        food.chosen -= static_cast<int>(spared);
        waste -= spared * food.exp;
    }
}

// Of what the player has, with the least beyond `exp`: the strongest foods as far as they fit, and then one
// more of the food at which that wastes least. Empty if all together don't reach it.
std::vector<int> ExpFeeding::AmountsFor(int64_t exp) const {
    std::vector<int> fitting(foods.size()), best;
    int64_t leastWaste = INT64_MAX;
    for (size_t place : StrongestFirst()) {
        const Food& food = foods[place];
        if (food.exp <= 0) break;
        // For 130 points with plenty of 100s and 20s, two 100s waste 70; one 100 and two 20s waste
        // only 10 and win.
        const int64_t enough = DivideUp(exp, food.exp), waste = enough * food.exp - exp;
        if (enough <= food.owned && waste < leastWaste) {
            leastWaste = waste;
            best = fitting;
            best[place] = static_cast<int>(enough);
        }
        fitting[place] = static_cast<int>(std::min<int64_t>(exp / food.exp, food.owned));
        exp -= int64_t{fitting[place]} * food.exp;
    }
    return best;
}

ExpFeeding::LevelOffer ExpFeeding::OfferFor(int fewestLevels, int mostLevels) const {
    const int level = ExpCurveData::GetLevelByExp(experience, curve);
    for (int levels = mostLevels; levels >= fewestLevels; --levels) {
        // The end of the level before the target is where the target begins: from level 5, three
        // levels up needs the total of level 7.
        const int64_t need =
            int64_t{ExpCurveData::GetTotalExpByLevel(level + levels - 1, curve)} - experience;
        if (need <= 0 || need > UntilCap()) continue;
        ExpFeeding fed = *this;
        const std::vector<int> amounts = AmountsFor(need);
        for (size_t i = 0; i < amounts.size(); ++i) fed.foods[i].chosen = amounts[i];
        if (!amounts.empty() && fed.PaidExp() * goldPerExp <= gold) return {levels, true, amounts};
    }
    return {mostLevels};
}
