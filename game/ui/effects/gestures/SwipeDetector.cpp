/*
 * Remembers where a press began and, on release, compares only the horizontal distance; the sign
 * picks the message.
 */
#include "game/ui/effects/gestures/SwipeDetector.h"

#include <cmath>

#include "engine/scene/Messages.h"
#include "engine/scene/Object.h"
#include "engine/widgets/TouchState.h"

void SwipeDetector::onPress(bool isDown) {
    if (!isEnabled()) return;
    const glm::vec2 position = engine::touches().lastEventPosition;
    // Cleared on press and release alike, so a drag counts for one press only.
    const bool hasMoved = std::exchange(mHasMoved, false);
    if (isDown) {
        mLastTouchPosition = position;
        return;
    }
    const float dx = position.x - mLastTouchPosition.x;
    // At the default of 50, a dx of -50 sends the left message and 49 sends none.
    if (!hasMoved || std::abs(dx) < minSwipeDist) return;
    engine::send(eventReceiver ? eventReceiver.get() : object(),
                 dx < 0 ? slideLeftFunctionName : slideRightFunctionName);
}

void SwipeDetector::onDrag(glm::vec2) {
    if (isEnabled()) mHasMoved = true;
}
