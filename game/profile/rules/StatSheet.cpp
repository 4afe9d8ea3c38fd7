/*
 * Turns a card's exact stats into the numbers and texts of the profile. The constructor asks the
 * card's row for the total and its three parts with one shared input, so they rest on the same
 * bonuses. Breakdown() then works from these stored view values, while Resistances() needs only
 * the row.
 */
#include "game/profile/rules/StatSheet.h"

#include "game/battle/core/DamageFormula.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/Card.h"
#include "game/profile/rules/CardPreview.h"

StatSheet::StatSheet(const std::shared_ptr<Card>& card, const CardInformation& row, bool countsRunes) {
    const CardInformation::GetStatusInput input = CardPreview::StatusInput(card, countsRunes);
    // The total and the parts are made whole separately, so nothing here forces the shown parts to
    // add up to the shown total.
    const auto forView = [](const AbilityStatus::ForDouble& exact) {
        AbilityStatus::ForInt whole = AbilityStatus::ParseToInt(exact);
        return AbilityStatus::ParseForView(whole);
    };
    all = forView(row.GetStatus_all(input));
    base = forView(row.GetStatus_base(input));
    equips = forView(row.GetStatus_equips(input));
    other = forView(row.GetStatus_other(input));
}

engine::Dictionary<std::string, std::string> StatSheet::Breakdown(bool invisibleZero) const {
    const AbilityStatus::ForDouble own(base), worn(equips), rest(other);
    engine::Dictionary<std::string, std::string> texts;
    // The keys come from the base stats alone; equipment and the rest are looked up under the same
    // key.
    for (const auto& [key, value] : AbilityStatus::ParseToDictionary(own))
        texts[key] = AbilityStatus::ValueChangeProcess(invisibleZero,
                                                       {value, worn.GetAbility(key), rest.GetAbility(key)});
    return texts;
}

engine::Dictionary<std::string, int> StatSheet::Resistances(const CardInformation& row) {
    const std::pair<std::string, double> factors[] = {
        {"earth", row.resistance_earth}, {"water", row.resistance_water}, {"fire", row.resistance_fire},
        {"wind", row.resistance_wind},   {"light", row.resistance_light}, {"dark", row.resistance_dark}};
    engine::Dictionary<std::string, int> percents;
    // A factor scales the harm taken, and 1 is neutral: 0.75 gives 25 percent less, 1.0 gives 0,
    // and 1.5 gives -50, which means more harm.
    for (const auto& [element, factor] : factors)
        percents["resistance_" + element] = BattleFormula::ToInt((factor - 1.0) * -100);
    return percents;
}
