/*
 * A slider whose bar has a length of its own: value 0 puts it at the start of the track, value 1
 * at the end.
 */
#include "engine/widgets/ScrollBar.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/Theme.h"

namespace engine {

void ScrollBar::created() {
    const glm::ivec2 size = Theme::current().barSize;
    dress(*object(), "bar", isHorizontal() ? size : glm::ivec2(size.y, size.x));
    Slider::created();
}

void ScrollBar::setBarSize(float size) {
    ownSize = std::clamp(size, 0.0f, 1.0f);
    show();
}

void ScrollBar::show() {
    // With size 0.25 and value 1 the bar reaches from 0.75 to 1.
    const float start = value() * (1 - ownSize);
    showPart(start, start + ownSize);
}

void ScrollBar::follow(float place, bool isNew) {
    const float start = value() * (1 - ownSize);
    if (isNew) {
        const bool isOnBar = place >= start && place <= start + ownSize;
        // A touch beside the bar brings its middle to the finger.
        grip = isOnBar ? place - start : ownSize / 2;
    }
    // Undoes the sum in show(). A bar of size 1 has no room to move, and would mean dividing by 0.
    if (ownSize < 1) setValue((place - grip) / (1 - ownSize));
}

}  // namespace engine
