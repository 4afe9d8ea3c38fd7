#pragma once

#include "game/ui/screens/UIToggle.h"

// A toggle of the hub's bar. Only a tap opens its screen, and every tap does: also when the screen that it
// opened before has left it on. While a tutorial offers a way to the same screen, a tap takes that one.
class NavigationToggle : public UIToggle {
  public:
    engine::Event<> onChosen;

    void onClick() override;

  private:
    FIELDS(NavigationToggle, UIToggle, onChosen)
};
