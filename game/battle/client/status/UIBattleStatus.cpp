/*
 * Writes a combatant's values into labels. Setup stores the data and refreshes at once, and frame
 * repeats that while refreshOnUpdate is set. Refresh prefers the data of Unit to the stored ones,
 * then writes the identity, the five attributes and the rates. The colour comes from the
 * difference between an origin and the shown value.
 */
#include "game/battle/client/status/UIBattleStatus.h"

#include <cmath>
#include <fmt/format.h>

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "engine/widgets/Sprite.h"
#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/status/UIBattleStatusManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Write;

namespace {

// With one decimal place; halves go to the even digit.
double ShownPercent(double rate) {
    // 0.0625 gives 62.5, rounded to 62 and shown as 6.2; 0.1875 gives 187.5, rounded to 188 and
    // shown as 18.8. A rate of -0.0001 rounds to -0, which adding 0.0 turns into 0.
    return std::nearbyint(rate * 1000) / 10 + 0.0;  // never -0
}

}  // namespace

void UIBattleStatus::Setup(std::shared_ptr<BattleUnitData> data, bool isHeroine) {
    this->data = std::move(data);
    showsHeroine = isHeroine;
    Refresh();
}

void UIBattleStatus::frame() {
    if (refreshOnUpdate) Refresh();
}

void UIBattleStatus::Refresh() {
    // Data from Setup stay in use while Unit is missing or has none of its own.
    if (Unit && Unit->GetUnitData()) data = Unit->GetUnitData();
    if (!data) return;
    ShowIdentity();
    // The final value becomes a whole number before it is compared, so 100.4 on a base of 100 is
    // written as 100 in the normal colour.
    TextColoring(atk, data->atk, engine::cut(data->final_atk()));
    TextColoring(def, data->def, engine::cut(data->final_def()));
    TextColoring(mag, data->mag, engine::cut(data->final_mag()));
    TextColoring(mdef, data->mdef, engine::cut(data->final_mdef()));
    TextColoring(agi, data->agi, engine::cut(data->final_agi()));
    ShowRates();
}

void UIBattleStatus::ShowIdentity() {
    const Row<CardInformation>& card = data->infoRef;
    // A card with ID 0 counts as the heroine even if the caller did not say so.
    const bool isHeroine = showsHeroine || (card && card->id == 0);
    const std::shared_ptr<UserInfo> profile = ClientData::instance().myProfile;

    Write(level, engine::compose(levelFormat, data->level));
    Write(unitName, RBattleSystem::Data::MasterDataAdapter::GetUnitName(
                        data.get(), isHeroine, profile ? profile->titleID : 0, heroineTitleEmptyKey));
    if (element && card)
        SerialDataInfo::GetSprite(element, ProjectConfig::DEFAULT_ATLAS_KEY,
                                  elem_prefix + std::to_string(card->elem), false);
    OptionalWidgets::Show(hpObject, !isHeroine);
    Write(hp, engine::compose(hpFormat, int{data->hp}, int{data->maxHp}));
}

// Buffs change only the critical rate.
void UIBattleStatus::ShowRates() {
    TextColoringD(cri, data->cri_rate() * 100, ShownPercent(data->final_cri_rate()));
    const std::pair<engine::Label*, double> rates[] = {
        {criReduce, data->final_cri_rate_reduce()},
        {criDmg, data->final_cri_dmg_rate()},
        {criDmgReduce, data->final_cri_dmg_reduce()},
        {skillPower, data->final_skill_power()},
        {skillPowerReduce, data->final_skill_power_reduce()},
        {damageReduceRate, data->final_damage_reduce_rate()},
        {damageReduceRateReduce, data->final_damage_reduce_rate_reduce()},
        {peneration, data->final_penetration_reduce_rate()}};
    // Passing the same number as origin and value keeps these labels in the normal colour.
    for (const auto& [label, rate] : rates) TextColoringD(label, ShownPercent(rate), ShownPercent(rate));
}

void UIBattleStatus::TextColoring(engine::Label* label, int origin, int value) const {
    if (!label) return;
    label->setText(std::to_string(value));
    // Subtracting as double keeps two distant integers from overflowing.
    label->setColour(ColorOf(static_cast<double>(value) - origin));
}

void UIBattleStatus::TextColoringD(engine::Label* label, double origin, double value) const {
    if (!label) return;
    // A negative number brings its own sign, and zero gets none.
    label->setText(fmt::format("{}{}%", value > 0 ? "+" : "", value));
    label->setColour(ColorOf(value - origin));
}

// 0.07 * 100 is not quite 7.
glm::vec4 UIBattleStatus::ColorOf(double difference) const {
    // The product is too large by about 9e-16, so without this margin an unchanged rate of 7%
    // would appear in nerfColor.
    if (std::abs(difference) < 1e-9) return normalColor;
    return difference > 0 ? buffColor : nerfColor;
}

void UIBattleStatus::OnBuffListClick() {
    // Data that came only through Setup are not used here: without Unit, a click does nothing.
    const std::shared_ptr<BattleUnitData> shown = Unit ? Unit->GetUnitData() : nullptr;
    if (shown && battleClientHooks.legacy.TurnCount() != 0 && UIBattleStatusManager::ins)
        UIBattleStatusManager::ins->ShowBuff(*shown);
}
