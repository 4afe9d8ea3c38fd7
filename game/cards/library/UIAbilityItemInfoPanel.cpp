/*
 * Shows the summed stats of the player's ability items, one label per stat. Refresh runs on
 * enabling and on each frame, so it compares the totals with the last ones shown and touches the
 * labels only after a change.
 */
#include "game/cards/library/UIAbilityItemInfoPanel.h"

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/userdata/ClientData.h"

void UIAbilityItemInfoPanel::Refresh() {
    const AbilityStatus::ForInt sum =
        ItemData::GetAbilityFromItemType(ClientData::instance().myItems, ItemUsageType::AbilityItem);
    const std::array totals{sum.hp, sum.mp, sum.atk, sum.def, sum.agi, sum.mag, sum.mdef};
    // The stored totals start at zero, so an empty stock returns here at first and leaves the
    // template as it is.
    if (totals == std::exchange(shownTotals, totals)) return;

    // Must keep the order of totals, as both are read with the same index.
    const std::pair<const char*, engine::Label*> lines[] = {
        {"hp", hpLabel},   {"mp", mpLabel},   {"atk", atkLabel},  {"def", defLabel},
        {"agi", agiLabel}, {"mag", magLabel}, {"mdef", mdefLabel}};
    for (size_t i = 0; i < totals.size(); ++i) {
        const auto& [stat, label] = lines[i];
        OptionalWidgets::Show(label, totals[i] != 0);
        if (!label) continue;
        label->setText(
            engine::compose(Caption::Get(std::string("2_lobby_library_reward_") + stat), totals[i]));
        if (auto* layout = label->object()->getAbove<engine::Container>(true)) layout->layOutLater();
    }
    OptionalWidgets::Show(noneLabel, totals == decltype(totals){});
    if (scrollView) scrollView->Refresh(ScrollTarget::Start);
}
