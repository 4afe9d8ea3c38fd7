#pragma once

#include "game/ui/screens/UIToggle.h"

// A toggle of the hub's bar. Only a tap opens its screen, and every tap does: also when the screen that it
// opened before has left it on.
class NavigationToggle : public UIToggle {
  public:
    engine::Event<> onChosen;

    void onClick() override;

  private:
    FIELDS(NavigationToggle, UIToggle, onChosen)
};
