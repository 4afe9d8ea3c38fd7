#pragma once

#include <string>

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// One line of stats: a name and what is added to it.
class UIEquipAbility : public BaseScrollViewObject {
  public:
    std::string key;  // "hp", "criRate" …
    bool isInt = false;
    double theValue = 0;
    bool invisibleWhenZero = true;

    // Both answer whether there is anything to show.
    bool Setup(const std::string& abilityKey, int enhance);
    bool Setup_double(const std::string& abilityKey, double enhance);  // a percentage
    bool RefreshUI();

    void enabled() override { object()->setActive(RefreshUI()); }

  private:
    engine::Ref<engine::Label> ability, enhance;

    FIELDS(UIEquipAbility, BaseScrollViewObject, ability, enhance, invisibleWhenZero)
};
