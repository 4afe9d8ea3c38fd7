#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Toggle;
}

// Three toggles of one group: cut-ins once, always or never.
class UICutinSetting : public engine::Component {
  public:
    void OnToggleValueChange(bool value, engine::Toggle* toggle);

    void enabled() override;

  private:
    engine::Ref<engine::Toggle> onceToggle, onToggle, offToggle;

    FIELDS(UICutinSetting, engine::Component, onceToggle, onToggle, offToggle)
    ACTIONS(OnToggleValueChange)
};
