/*
 * Sorts the name of a stat into a kind, and then computes the number by which a list compares that
 * stat. The kind from statSortKey goes into valueForSort together with the same sort type, because
 * the kind alone doesn't say which stat to read.
 */
#include "game/masterdata/StatSortKey.h"

#include <algorithm>

#include "engine/base/Rounding.h"
#include "game/foundation/BattleFormula.h"

StatSortKey statSortKey(const std::string& sortType) {
    static const std::string baseStatistics[] = {"HP", "MP", "ATK", "DEF", "AGI", "MAG", "MDEF"};
    static const std::string rates[] = {
        "CRIRATE",          "CRIRATEREDUCE",        "CRIDAMAGERATE",    "CRIDAMAGERATEREDUCE",
        "SKILLPOWERRATE",   "SKILLPOWERRATEREDUCE", "DAMAGEREDUCERATE", "DAMAGEREDUCERATEREDUCE",
        "PENETRATIONREDUCE"};
    if (sortType == "BP") return StatSortKey::BattlePower;
    if (std::ranges::find(baseStatistics, sortType) != std::end(baseStatistics))
        return StatSortKey::BaseStatistic;
    // Names in neither list give None, for which valueForSort returns -1.
    return std::ranges::find(rates, sortType) != std::end(rates) ? StatSortKey::Rate : StatSortKey::None;
}

double valueForSort(const AbilityStatus::ForDouble& status, StatSortKey kind, const std::string& sortType) {
    switch (kind) {
        case StatSortKey::BaseStatistic:
            return BattleFormula::ToInt(status.GetAbility(sortType));
        case StatSortKey::Rate:
            // Rates are fractions and become percentages with two decimals: 0.12344 gives 12.34.
            return engine::roundTo(status.GetAbility(sortType) * 100, 2);
        case StatSortKey::BattlePower:
            return AbilityStatus::GetBP_Double(status);
        case StatSortKey::None:
            break;
    }
    return -1;
}
