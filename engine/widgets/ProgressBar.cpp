/*
 * Turns a value into the visible part of a foreground widget. Every change of value or direction
 * ends in show(), which derived bars override to show another part through showPart(). placeOf()
 * goes the other way, from a point in the world to a place along the bar.
 */
#include "engine/widgets/ProgressBar.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Object.h"
#include "engine/widgets/Theme.h"

namespace engine {

void ProgressBar::created() {
    const Widget& own = dress(*object(), "bar", Theme::current().barSize);
    // A foreground that is already assigned is kept as it is.
    if (!ownForeground) {
        Widget& filling = dress(*createObject("Foreground", object()), "barFill", own.size());
        filling.setPivot(own.pivot());
        filling.setDepth(own.depth() + 1);
        ownForeground = &filling;
    }
    show();
}

void ProgressBar::setValue(float value) {
    // NaN would pass through clamp() and, being unequal to itself, count as a change each time.
    value = std::isnan(value) ? 0 : std::clamp(value, 0.0f, 1.0f);
    if (value == ownValue) return;
    ownValue = value;
    show();
    // Comes last, so handlers find the new value stored and shown.
    onChange(value);
}

void ProgressBar::setDirection(BarDirection direction) {
    ownDirection = direction;
    show();
}

bool ProgressBar::isHorizontal() const {
    return ownDirection == BarDirection::LeftToRight || ownDirection == BarDirection::RightToLeft;
}

void ProgressBar::show() {
    showPart(0, ownValue);
}

void ProgressBar::showPart(float from, float to) {
    // There is none yet when a constructor sets the direction, as that of ScrollBar does.
    if (!ownForeground) return;
    if (ownDirection == BarDirection::RightToLeft || ownDirection == BarDirection::TopToBottom) {
        // From right to left, 0 to 0.3 becomes 0.7 to 1.
        std::swap(from, to);
        from = 1 - from;
        to = 1 - to;
    }
    const Rect part = isHorizontal() ? Rect{{from, 0}, {to, 1}} : Rect{{0, from}, {1, to}};
    ownForeground->setShownPart(part);
}

float ProgressBar::placeOf(const glm::vec3& point) const {
    if (!ownForeground) return 0;
    const Rect rect = ownForeground->localRect();
    // Not limited: a point beyond the ends gives less than 0 or more than 1.
    const glm::vec2 part = (glm::vec2(ownForeground->object()->toLocal(point)) - rect.min) / rect.size();
    switch (ownDirection) {
        case BarDirection::LeftToRight:
            return part.x;
        case BarDirection::RightToLeft:
            return 1 - part.x;
        case BarDirection::BottomToTop:
            return part.y;
        default:
            return 1 - part.y;
    }
}

}  // namespace engine
