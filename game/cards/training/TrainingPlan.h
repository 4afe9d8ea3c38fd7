#pragma once

#include <vector>

#include "engine/base/Dictionary.h"
#include "game/userdata/AbilityType.h"

// The steps of team training that the player has planned and not yet confirmed. No ability rises beyond the
// present layer.
struct TrainingPlan {
    struct Ability {
        AbilityType type = AbilityType::HP;
        int Level = 0, ToLevel = 0;
        int predictNeed = 0;  // what its planned steps cost
    };

    std::vector<Ability> abilities;
    int currentLayer = 0, layerInterval = 10;
    int stock = 0;

    int InLayer(int level) const;
    bool FillsLayer(int level) const { return InLayer(level) >= layerInterval; }
    int PredictConsumeOwn() const;  // the stock after all steps
    bool ReadyToUpgrade() const;    // there is a step
    bool CanUpgrade(const Ability& ability) const;
    bool CanUpgradeAny() const;
    engine::Dictionary<std::string, int> Targets() const;  // of every ability, by its key

    bool Upgrade(Ability& ability);
    void Auto();  // earlier abilities take the stock first
    void Reset();
};
