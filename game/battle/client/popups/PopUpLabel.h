#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace RBattleSystem::Client {

// A text that pops up over the field.
class PopUpLabel : public engine::Component {
  public:
    void SetText(const std::string& txt);
    void SetTextAlpha(float alpha);
    void SetTextColor(const glm::vec4& color);  // its alpha stays
    void SetGroupAlpha(float alpha);

    // From unseen to seen, or back, in one step in the middle of half a second.
    void StepGroupAlpha(int from, int to, std::function<void()> finished = {});

  private:
    engine::Ref<engine::Widget> widget;
    engine::Ref<engine::Sprite> bgSprite;
    engine::Ref<engine::Label> label;

    FIELDS(PopUpLabel, Component, widget, bgSprite, label)
};

// The colours of damage numbers, by BattleTextColors.
struct ColorsConfigSO {
    std::vector<glm::vec4> colors;

    glm::vec4 At(int index) const {
        return index >= 0 && index < std::ssize(colors) ? colors[index] : glm::vec4(1);
    }

    FIELDS(ColorsConfigSO, void, colors)
};

}  // namespace RBattleSystem::Client
