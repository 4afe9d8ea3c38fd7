/*
 * Declares a switch between two sets, each a single object and a list. Switch, ForceOpen and
 * ForceClose go through SetStatus, which stores the flag and updates the objects.
 */
#pragma once

#include <vector>

#include "engine/scene/Object.h"

// Shows one of two sets of objects.
class SwitchGOButton : public engine::Component {
  public:
    engine::Ref<engine::Object> open;
    std::vector<engine::Ref<engine::Object>> open_list;
    engine::Ref<engine::Object> close;
    std::vector<engine::Ref<engine::Object>> close_list;
    bool active = true;

    void Switch() { SetStatus(!active); }
    void ForceOpen() { SetStatus(true); }
    void ForceClose() { SetStatus(false); }
    // Applies the state even if it is unchanged.
    void SetStatus(bool isOpen);
    bool GetStatus() const { return active; }
    // Objects put into a set later are switched at the next call.
    void UpdateUI();

    void enabled() override { UpdateUI(); }

  private:
    FIELDS(SwitchGOButton, engine::Component, open, open_list, close, close_list, active)
    ACTIONS(Switch, ForceOpen, ForceClose, UpdateUI)
};
