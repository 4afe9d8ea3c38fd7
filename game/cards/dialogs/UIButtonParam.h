#pragma once

#include <string>

#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

// A button that raises a card by as many levels, from `min` to `max`, as the player can pay for.
class UIButtonParam : public engine::Component {
  public:
    engine::Ref<UIButton> button;
    engine::Ref<engine::Label> label;
    int min = 1, max = 1;

    void UpdateUI(std::string labelMsg, bool btnCanUse) {
        OptionalWidgets::Write(label, std::move(labelMsg));
        if (button) button->SetStateCustom(btnCanUse);
    }

  private:
    FIELDS(UIButtonParam, engine::Component, button, label, min, max)
};
