#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

// The place for the stake on one runner. Its icons count touches, and need not be as many as the units.
class CasinoRaceBetArea : public engine::Component {
  public:
    static constexpr int MOST_ICONS = 6;

    std::string ID;           // the runner's card
    int betCount = 0;         // icons
    int acutualbetCount = 0;  // units
    int limit = 0;            // of the units

    void RaiseBet();
    void Display();
    void Clear();
    void Win();

  private:
    std::vector<engine::Ref<engine::Widget>> BetsIcons;
    engine::Ref<engine::Object> WinObject;

    FIELDS(CasinoRaceBetArea, engine::Component, BetsIcons, WinObject)
    ACTIONS(RaiseBet)
};

// Marks the button that raises the stake.
class CasinoRaceBetButton : public engine::Component {
    FIELDS(CasinoRaceBetButton, engine::Component)
};
