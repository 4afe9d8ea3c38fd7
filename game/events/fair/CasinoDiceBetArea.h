#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

// The place on the dice table for the stake on one sum.
class CasinoDiceBetArea : public engine::Component {
  public:
    static constexpr int MOST_UNITS = 10;

    std::string ID;  // the sum
    engine::Ref<engine::Label> Rate;
    int betCount = 0;

    void RaiseBet();
    void Display();
    void Clear();
    void Win();

  private:
    std::vector<engine::Ref<engine::Widget>> BetsIcons;
    engine::Ref<engine::Sprite> Dice1, Dice2;  // decoration
    engine::Ref<engine::Object> WinObject;

    FIELDS(CasinoDiceBetArea, engine::Component, BetsIcons, Rate, Dice1, Dice2, ID, WinObject)
    ACTIONS(RaiseBet)
};
