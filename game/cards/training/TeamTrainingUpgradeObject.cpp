/*
 * Draws one ability's row from the plan it is given and changes nothing in that plan.
 * UpdateContent picks one of two layouts: a single value when the confirmed level fills the layer,
 * otherwise ShowStep with the values before and after and the costs.
 */
#include "game/cards/training/TeamTrainingUpgradeObject.h"

#include "engine/base/Text.h"
#include "game/battle/core/DamageFormula.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/TeamTraining.h"

namespace {

void WriteInColour(engine::Label* label, std::string text, const glm::vec4& colour) {
    OptionalWidgets::Write(label, std::move(text));
    if (label) label->setColour(colour);
}

}  // namespace

// Relies on the order of AbilityType: CriRate and everything after it are rates, formatted by a
// pattern from the captions that is set into a placeholder. Other values lose their fraction, so
// 12.9 becomes "12". A new type has to be placed on the right side of CriRate.
std::string TeamTrainingUpgradeObject::CalcualteAbilityValueString(int level, AbilityType type) {
    const double value = BattleFormula::CalculateTeamTrainingAbilitValue(level, AbilityTypeToKey(type));
    const bool isRate = type >= AbilityType::CriRate;
    return engine::compose(
        Caption::Get("2_lobby_teamTraining_abilityValue"),
        isRate ? engine::compose("{0:" + Caption::Get("2_lobby_teamTraining_doubleFormat") + "}", value)
               : std::to_string(static_cast<int>(value)));
}

void TeamTrainingUpgradeObject::ReadNormalColors() {
    if (levelLabel) levelLabelNormalColor = levelLabel->colour();
    if (consumeNeedLabel) consumeNeedLabelNormalColor = consumeNeedLabel->colour();
    if (consumeOwnLabel) consumeOwnLabelNormalColor = consumeOwnLabel->colour();
}

void TeamTrainingUpgradeObject::UpdateContent(const TrainingPlan& plan,
                                              const TrainingPlan::Ability& ability) {
    // The labels' own colours are read just once, before the first recolouring; a later reading
    // could take a warning colour for the normal one.
    if (!std::exchange(isInitialized, true)) ReadNormalColors();
    WriteInColour(
        levelLabel,
        engine::compose(Caption::Get("2_lobby_teamTraining_abilityLevel"), plan.InLayer(ability.ToLevel)),
        ability.ToLevel == ability.Level ? levelLabelNormalColor : levelLabelModifiedColor);
    // Judged by the confirmed Level, not by ToLevel. A row that only the plan fills keeps the step
    // layout, so its planned cost stays visible.
    const bool isFull = plan.FillsLayer(ability.Level);
    OptionalWidgets::Show(lvMaxLayoutObject, isFull);
    OptionalWidgets::Show(normalLayoutObject, !isFull);
    if (upgradeButton) upgradeButton->SetStateCustom(plan.CanUpgrade(ability));
    if (isFull)
        OptionalWidgets::Write(abilityValueLabel, CalcualteAbilityValueString(ability.ToLevel, abilityType));
    else
        ShowStep(plan, ability);
}

void TeamTrainingUpgradeObject::ShowStep(const TrainingPlan& plan, const TrainingPlan::Ability& ability) {
    OptionalWidgets::Write(beforeValueLabel, CalcualteAbilityValueString(ability.Level, abilityType));
    OptionalWidgets::Write(afterValueLabel, CalcualteAbilityValueString(ability.ToLevel, abilityType));
    OptionalWidgets::Write(consumeTotalLabel, std::to_string(ability.predictNeed));

    // The price of one more step after the planned ones, while predictNeed is the sum of those
    // already planned.
    const int need = TeamTraining::CalcualteConsumeNeed(ability.ToLevel), own = plan.PredictConsumeOwn();
    WriteInColour(consumeNeedLabel, std::to_string(need),
                  own < need ? consumeNeedLabelFaultColor : consumeNeedLabelNormalColor);
    // Once the planned steps fill the layer no further step is possible, so its price is hidden.
    OptionalWidgets::Show(consumeNeedLabel, !plan.FillsLayer(ability.ToLevel));
    WriteInColour(consumeOwnLabel, std::to_string(own),
                  own < ability.predictNeed ? consumeNeedLabelFaultColor : consumeOwnLabelNormalColor);
}
