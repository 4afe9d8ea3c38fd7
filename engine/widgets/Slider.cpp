/*
 * Turns touches on a bar into its value, and the value into the place of a knob. Press and drag
 * both read the last touched world position and pass it through placeOf() to follow(), while
 * show() goes the other way, from value() to a point on the foreground.
 */
#include "engine/widgets/Slider.h"

#include "engine/scene/Object.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Theme.h"
#include "engine/widgets/TouchState.h"

namespace engine {

void Slider::created() {
    // Asked before ProgressBar::created(), so that a widget added there does not count as one the
    // object came with.
    const bool isBare = !object()->get<Widget>();
    ProgressBar::created();
    object()->getOrAdd<BoxCollider>();
    if (isBare && !knob) {
        Widget& widget =
            dress(*createObject("Knob", object()), "knob", glm::ivec2(Theme::current().knobSize));
        widget.setDepth(foreground()->depth() + 1);
        knob = &widget;
    }
    show();
}

void Slider::onPress(bool isDown) {
    held = isDown;
    if (isDown) follow(placeOf(touches().lastWorldPosition), true);
}

void Slider::onDrag(glm::vec2) {
    if (held) follow(placeOf(touches().lastWorldPosition), false);
}

void Slider::follow(float place, bool) {
    setValue(place);
}

void Slider::show() {
    ProgressBar::show();
    if (!knob || !foreground()) return;
    // The part counts from the left or the bottom: a value of 0.2 from right to left puts the knob
    // at 0.8.
    const bool isBackwards =
        direction() == BarDirection::RightToLeft || direction() == BarDirection::TopToBottom;
    const float part = isBackwards ? 1 - value() : value();
    const glm::vec2 place = isHorizontal() ? glm::vec2(part, 0.5f) : glm::vec2(0.5f, part);
    // Goes through world space, so the knob need not be a child of the foreground.
    knob->object()->setPosition(
        foreground()->object()->toWorld(glm::vec3(foreground()->localRect().at(place), 0)));
}

}  // namespace engine
