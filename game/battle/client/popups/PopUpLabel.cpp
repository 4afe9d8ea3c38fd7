/*
 * Changes the text, colour and opacity of one pop-up, with the alpha of its text and that of the
 * whole group kept apart.
 */
#include "game/battle/client/popups/PopUpLabel.h"

#include "engine/motion/TweenValue.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace RBattleSystem::Client {

void PopUpLabel::SetText(const std::string& txt) {
    label->setText(txt);
}

void PopUpLabel::SetTextAlpha(float alpha) {
    label->setAlpha(alpha);
}

void PopUpLabel::SetTextColor(const glm::vec4& color) {
    // Only the first three channels of `color` count: {1, 0, 0, 0} turns a visible text red, not
    // invisible.
    label->setColour({glm::vec3(color), label->alpha()});
}

void PopUpLabel::SetGroupAlpha(float alpha) {
    if (widget) widget->setAlpha(alpha);
}

void PopUpLabel::StepGroupAlpha(int from, int to, std::function<void()> finished) {
    engine::tweenValue(this, from, to, 0.5, [this](int alpha) { SetGroupAlpha(static_cast<float>(alpha)); },
                       {.easing = engine::Ease::InOutQuadratic, .finished = std::move(finished)});
}

}  // namespace RBattleSystem::Client
