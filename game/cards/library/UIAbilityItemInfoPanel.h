#pragma once

#include <array>

#include "engine/widgets/Label.h"

class BaseScrollView;

// What the player's ability items add to all cards; it follows the stock. Its template shows "none".
class UIAbilityItemInfoPanel : public engine::Component {
  public:
    void Refresh();

    void enabled() override { Refresh(); }
    void frame() override { Refresh(); }

  private:
    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<engine::Label> noneLabel, hpLabel, mpLabel, atkLabel, defLabel, agiLabel, magLabel, mdefLabel;
    std::array<int, 7> shownTotals{};

    FIELDS(UIAbilityItemInfoPanel, engine::Component, scrollView, noneLabel, hpLabel, mpLabel, atkLabel,
           defLabel, agiLabel, magLabel, mdefLabel)
};
