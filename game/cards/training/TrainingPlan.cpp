/*
 * Does the arithmetic of the plan. Planned costs gather in each ability's predictNeed while stock
 * stays untouched, so the rest is worked out afresh each time. Upgrade and Auto both pass through
 * CanUpgrade, which guards the layer and the stock.
 */
#include "game/cards/training/TrainingPlan.h"

#include "game/userdata/TeamTraining.h"

int TrainingPlan::InLayer(int level) const {
    return TeamTraining::GetLevelInLayer(level, currentLayer, layerInterval);
}

int TrainingPlan::PredictConsumeOwn() const {
    int left = stock;
    for (const Ability& ability : abilities) left -= ability.predictNeed;
    return left;
}

bool TrainingPlan::ReadyToUpgrade() const {
    return std::ranges::any_of(abilities,
                               [](const Ability& ability) { return ability.Level < ability.ToLevel; });
}

// The price depends on the level a step starts from. A stock that matches it exactly is enough.
bool TrainingPlan::CanUpgrade(const Ability& ability) const {
    return !FillsLayer(ability.ToLevel) &&
           PredictConsumeOwn() >= TeamTraining::CalcualteConsumeNeed(ability.ToLevel);
}

bool TrainingPlan::CanUpgradeAny() const {
    return std::ranges::any_of(abilities, [this](const Ability& ability) { return CanUpgrade(ability); });
}

engine::Dictionary<std::string, int> TrainingPlan::Targets() const {
    engine::Dictionary<std::string, int> targets;
    for (const Ability& ability : abilities) targets[AbilityTypeToKey(ability.type)] = ability.ToLevel;
    return targets;
}

bool TrainingPlan::Upgrade(Ability& ability) {
    if (!CanUpgrade(ability)) return false;
    // The increment comes after the call: from level 3 the price of level 3 is added, and ToLevel
    // becomes 4.
    ability.predictNeed += TeamTraining::CalcualteConsumeNeed(ability.ToLevel++);
    return true;
}

void TrainingPlan::Auto() {
    for (Ability& ability : abilities)
        while (Upgrade(ability)) continue;
}

void TrainingPlan::Reset() {
    // predictNeed is left out and so returns to 0.
    for (Ability& ability : abilities) ability = {ability.type, ability.Level, ability.Level};
}
