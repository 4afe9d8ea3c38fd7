/*
 * Works out what a player's levels per expedition and stat add up to, and whether a further level
 * can be bought now. Prices come from RefineData, the gain of a level from CurveAbilityData, and
 * the levels held from the profile, keyed by the expedition's id as text. The check for a purchase
 * goes through the expedition table and stops at the first one that is offered and has a payable
 * step. The summed stats are kept in the profile's own cache.
 */
#include "game/userdata/ExpeditionCollection.h"

#include <charconv>

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace ExpeditionCollection {

namespace {

Row<RefineInformation> priceOfStep(const ExpeditionInformation& expedition, AbilityType type, int level) {
    // Each stat has its own price list, found by adding the enum value to the expedition's base:
    // refineType 100 and a type of value 2 give list 102. Renumbering AbilityType would move the
    // prices.
    return RefineData::GetDataInfo(expedition.refineType + static_cast<int>(type), level, false);
}

bool isOffered(const ExpeditionInformation& expedition) {
    if (expedition.refineType < 0) return false;
    Row<ExpeditionAreaInformation> area = ExpeditionAreaData::GetDataInfo(expedition.areaID);
    return area && area->CanOpenArea() && !GetAbilityTypeListByExpedition(expedition).empty();
}

bool canAffordAStep(const UserInfo& profile, const ExpeditionInformation& expedition) {
    int maxLevel = GetMaxLevel(expedition.id);
    return std::ranges::any_of(ABILITY_TYPES, [&](AbilityType type) {
        int level = GetAbilityLevel(profile, expedition.id, type);
        // The price is looked up by the level already held, so the step from 0 to 1 uses level 0.
        // At the highest level there is no price and the type drops out.
        Row<RefineInformation> price = level < maxLevel ? priceOfStep(expedition, type, level) : nullptr;
        return price && ClientData::instance().IsConsumeEnough(price->GetAllRequire());
    });
}

void addStats(AbilityStatus::ForInt& sum, int expeditionID, const AbilityStatus::ForInt& levels) {
    Rows<CurveAbilityInformation> curve = GetCurve(expeditionID);
    // Only the row whose ordinal equals the level counts, so a row has to hold the total up to its
    // level: at level 3 the rows 1 and 2 add nothing.
    for (AbilityType type : ABILITY_TYPES)
        if (auto step =
                LookUp::first(curve, &CurveAbilityInformation::ordinal, ::GetAbilityLevel(levels, type)))
            AddAbilityValue(sum, type, GetAbilityValue(*step, type));
}

}  // namespace

Rows<CurveAbilityInformation> GetCurve(int expeditionID) {
    return CurveAbilityData::GetDataInfos(
        ConfigIntData::GetConfig("2_lobby_expeditionCollection_curveAbilityType1"), expeditionID);
}

int GetMaxLevel(int expeditionID) {
    // Stays 0 for an expedition without a curve, which leaves canAffordAStep nothing to buy.
    int highest = 0;
    for (const Row<CurveAbilityInformation>& step : GetCurve(expeditionID))
        highest = std::max(highest, step->ordinal);
    return highest;
}

std::vector<AbilityType> GetAbilityTypeListByExpedition(const ExpeditionInformation& expedition) {
    std::vector<AbilityType> types;
    for (AbilityType type : ABILITY_TYPES)
        if (priceOfStep(expedition, type, 0)) types.push_back(type);
    return types;
}

int GetAbilityLevel(const UserInfo& profile, int expeditionID, AbilityType type) {
    const AbilityStatus::ForInt* levels = profile.expeditionCollectionLevel.get(std::to_string(expeditionID));
    return levels ? ::GetAbilityLevel(*levels, type) : 0;
}

int GetTotalExpeditionCollectionLevel(const UserInfo& profile) {
    int total = 0;
    for (const auto& [expedition, levels] : profile.expeditionCollectionLevel)
        for (AbilityType type : ABILITY_TYPES) total += ::GetAbilityLevel(levels, type);
    return total;
}

bool CanEnhanceExpeditionCollection(const UserInfo& profile) {
    return std::ranges::any_of(ExpeditionData::GetTable(), [&](const Row<ExpeditionInformation>& expedition) {
        return isOffered(*expedition) && canAffordAStep(profile, *expedition);
    });
}

const AbilityStatus::ForInt& GetExpeditionCollectionAbility(const UserInfo& profile, bool calculate) {
    std::optional<AbilityStatus::ForInt>& sum = profile.cached.expeditionCollection;
    // The reference points into the profile's cache; levels changed in place show only after a
    // call with calculate.
    if (sum && !calculate) return *sum;
    sum.emplace();
    for (const auto& [key, levels] : profile.expeditionCollectionLevel) {
        int expeditionID = 0;
        // The whole key must be a number: "12" is used, while "12a" stops early and is skipped, as
        // is a number too large for an int.
        auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), expeditionID);
        if (error == std::errc() && end == key.data() + key.size()) addStats(*sum, expeditionID, levels);
    }
    return *sum;
}

}  // namespace ExpeditionCollection
