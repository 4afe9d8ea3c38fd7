/*
 * Draws one ability's row and turns clicks into planned steps. SetExpedition starts a new plan,
 * and UpdateContent writes the widgets from it. Upgrade and ResetUpgrade change that plan first,
 * then redraw, then tell the listeners, so a listener finds the row already up to date.
 */
#include "game/expedition/collection/ExpeditionCollectionUpgradeObject.h"

#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"

namespace {

void WriteInColour(engine::Label* label, std::string text, const glm::vec4& colour) {
    OptionalWidgets::Write(label, std::move(text));
    if (label) label->setColour(colour);
}

}  // namespace

void ExpeditionCollectionUpgradeObject::SetExpedition(int expedition, AbilityType ability) {
    // WriteInColour overwrites these colours later, so they are read once, before the first
    // drawing. A second read could take the modified colour for the normal one.
    if (!std::exchange(isInitialized, true)) {
        if (levelLabel) levelLabelNormalColor = levelLabel->colour();
        if (consumeNeedLabel) consumeNeedLabelNormalColor = consumeNeedLabel->colour();
    }
    abilityType = ability;
    const auto info = ExpeditionData::GetDataInfo(expedition);
    // Without data for the expedition the plan becomes an empty one and nothing is redrawn.
    plan = info ? CollectionPlan(*info, ability) : CollectionPlan();
    if (info) UpdateContent();
}

bool ExpeditionCollectionUpgradeObject::Upgrade() {
    if (!plan.Upgrade()) return false;
    UpdateContent();
    upgradeCallback(this, plan.ToLevel);
    return true;
}

void ExpeditionCollectionUpgradeObject::ResetUpgrade() {
    plan.Reset();
    UpdateContent();
    resetCallback(this);
}

void ExpeditionCollectionUpgradeObject::UpdateContent() {
    using namespace OptionalWidgets;
    // An item ID of -1 means that there is no item to set up.
    if (consumeItemOwnUI && plan.ItemID() != -1) consumeItemOwnUI->PreSetup(plan.ItemID());
    Write(titleLabel, Caption::Get("ability_" + AbilityTypeToKey(abilityType)));
    WriteInColour(levelLabel, Caption::Get("2_lobby_expeditionCollection_abilityLevel", plan.ToLevel),
                  plan.ToLevel == plan.Level ? levelLabelNormalColor : levelLabelModifiedColor);

    // The level reached decides, not the planned one: at Level 9, ToLevel 10 and maxLevel 10 the
    // row still shows both values and the cost.
    const bool isComplete = plan.Level >= plan.maxLevel;
    Show(lvMaxLayoutObject, isComplete);
    Show(normalLayoutObject, !isComplete);
    if (isComplete) return Write(abilityValueLabel, ValueAt(plan.Level));
    Write(beforeValueLabel, ValueAt(plan.Level));
    Write(afterValueLabel, ValueAt(plan.ToLevel));
    ShowCost();
}

// The colours compare the stock with one step, whatever is planned already.
void ExpeditionCollectionUpgradeObject::ShowCost() {
    // With 5 owned and 8 needed for a step, both numbers take their fault colours.
    const int need = plan.CalcualteConsumeNeed(), own = plan.Owned();
    OptionalWidgets::Write(consumeTotalLabel, std::to_string(plan.predictNeed));
    OptionalWidgets::Show(consumeNeedLabel, true);
    WriteInColour(consumeNeedLabel, std::to_string(need),
                  own < need ? consumeNeedLabelFaultColor : consumeNeedLabelNormalColor);
    WriteInColour(consumeOwnLabel, std::to_string(own),
                  own < need ? ownLabelFaultColor : ownLabelNormalColor);
    OptionalWidgets::Enable(upgradeButton, plan.CanUpgrade());
}

std::string ExpeditionCollectionUpgradeObject::ValueAt(int level) const {
    return Caption::Get("2_lobby_expeditionCollection_abilityValue", plan.GetAbilityValueString(level));
}
