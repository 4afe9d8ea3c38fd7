/*
 * Turns a count and its maximum into a fill, and animates the gauge up to it.
 */
#include "game/ui/effects/values/CircleStatus.h"

#include "game/ui/cards/OptionalWidgets.h"

void CircleStatus::Setup(int max, int current) {
    this->max = max;
    this->current = current;
    // A maximum below 1 or a negative count gives 0, which also avoids a division by zero; 3 of 4
    // gives 0.75.
    rate = max < 1 || current < 0 ? 0 : static_cast<float>(current) / max;
    Refresh();
}

void CircleStatus::Refresh() {
    OptionalWidgets::Write(label_current, std::to_string(current));
    OptionalWidgets::Write(label_max, std::to_string(max));
    // Otherwise an older sweep would go on writing its own fill.
    sweep.stop();
    sweep = engine::tweenValue(this, 0.0f, rate, 0.5, [this](float amount) { Fill(amount); },
                               {.easing = engine::Ease::OutExponential});
}

void CircleStatus::Fill(float amount) {
    if (texture_circle) texture_circle->setFillAmount(amount);
    if (sprite_circle) sprite_circle->setFillAmount(amount);
}
