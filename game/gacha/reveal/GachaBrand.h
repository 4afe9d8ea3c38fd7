/*
 * Declares a name plate that is filled by Setup while hidden and then shown with SwitchState.
 */
#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Container;
class Label;
}  // namespace engine
class CardInformation;

// The name plate of a revealed card.
class GachaBrand : public engine::Component {
  public:
    void Setup(const CardInformation& cardInfo);
    void SwitchState(bool active);

    void enabled() override;

  private:
    engine::Ref<engine::Container> StarGrid;
    std::vector<engine::Ref<engine::Object>> Star;
    engine::Ref<engine::Label> Title, Name;
    // Kept by Setup for enabled(), which shows that many stars.
    int Rare = 0;

    FIELDS(GachaBrand, Component, StarGrid, Star, Title, Name)
};
