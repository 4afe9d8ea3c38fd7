/*
 * Declares a switch whose `active` flag picks the visible sprite, and which applies the flag again
 * whenever it is enabled.
 */
#pragma once

#include "engine/widgets/Sprite.h"

// Shows one of two sprites.
class SwitchButton : public engine::Component {
  public:
    engine::Ref<engine::Sprite> open, close;
    bool active = true;

    void Switch();
    void UpdateUI();

    void enabled() override { UpdateUI(); }

  private:
    FIELDS(SwitchButton, engine::Component, open, close, active)
    ACTIONS(Switch, UpdateUI)
};
