#pragma once

#include "engine/widgets/Sprite.h"

// A tick that a button switches on and off.
class CheckBox : public engine::Component {
  public:
    using Callback = engine::Handler<bool>;

    engine::Ref<engine::Sprite> tick;
    bool active = false;
    Callback clkCB;  // gets the new state

    void SwitchStatus();
    bool GetStatus() const { return active; }

    void enabled() override;

  private:
    FIELDS(CheckBox, engine::Component, tick, active)
    ACTIONS(SwitchStatus)
};
