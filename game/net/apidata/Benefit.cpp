/*
 * Adds up the benefits that the server grants and decides which areas, quests and cards a benefit
 * covers. AppliesTo and IsBonusCard both go through matches, and AppliesTo also accepts an area by
 * its category. CalculateValue takes its list as given and checks neither time nor place, so the
 * caller has to pick the benefits first.
 */
#include "game/net/apidata/Benefit.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/Sprite.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace {

constexpr int ANY = -1;

// The list decides if it has entries, else the single parameter.
bool matches(int wanted, const std::vector<int>& list, int single) {
    if (wanted == ANY) return true;
    // A filled list overrules the parameter: wanted 5 with list {3, 4} and single 5 gives false.
    return list.empty() ? single == ANY || single == wanted : isAmong(wanted, list);
}

bool coversCategory(const Benefit& benefit, int areaID, int questID) {
    if (benefit.category < 1 || benefit.filter == -1) return false;
    Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(areaID);
    if (!area || static_cast<int>(area->category) != benefit.category) return false;
    if (questID == ANY) return true;
    auto quest = BattleMapData::GetDataInfo(areaID, questID);
    return quest && quest->filter == benefit.filter;
}

}  // namespace

Benefit::Calculation Benefit::CalculateValue(int val_now, const List& list) {
    Calculation sum;
    for (const std::shared_ptr<Benefit>& benefit : list) {
        // A rate of 1 must stay out of the sum, or it would add the whole value once more. Rates
        // 1.5 and 2 with a value of 3 turn 10 into 35 + 3 = 38.
        if (benefit->rate != 1) sum.rate += benefit->rate;
        sum.val += benefit->value;
    }
    // In single precision, as the server reckons: 1.1 times 10 is 11, not a little more.
    if (sum.rate != 0)
        val_now = static_cast<int>(std::ceil(static_cast<float>(sum.rate) * static_cast<float>(val_now)));
    sum.result = val_now + sum.val;
    // Tells that a benefit counted, not that the number differs: 0 at rate 2 stays 0.
    sum.hasChanged = sum.rate != 0 || sum.val != 0;
    return sum;
}

bool Benefit::AppliesTo(int first, int second) const {
    if (first == ANY) return true;
    return (matches(first, paramArray1, param1) && matches(second, paramArray2, param2)) ||
           coversCategory(*this, first, second);
}

bool Benefit::IsBonusCard(int cardID, int areaID, int questID) const {
    // ANY takes the place of param1 and param2, so here an empty list sets no limit.
    return matches(areaID, paramArray1, ANY) && matches(questID, paramArray2, ANY) &&
           isAmong(cardID, paramArray4);
}

bool Benefit::GetSprite(engine::Sprite* sprite) const {
    if (!sprite) return false;
    engine::AssetPtr<engine::Atlas> atlas = masterDataHooks.LoadIcon(atlasName);
    if (!atlas) return false;
    sprite->setAtlas(atlas);
    sprite->setSpriteName(iconName);
    return sprite->isValid();
}
