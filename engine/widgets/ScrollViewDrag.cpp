// How a scroll view follows the finger and the wheel, and coasts on afterwards.
#include "engine/widgets/ScrollView.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Picking.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/TouchState.h"

namespace engine {

namespace {

// At 60 frames a second e^(-25 / 60) is about 0.66, so a frame closes about a third of the gap.
constexpr float FOLLOWING = 25;     // how quickly the momentum takes on the finger's speed
constexpr float RESISTANCE = 0.5f;  // of a drag beyond the end
constexpr float BRAKING = 45;       // further decay of the momentum beyond the end
constexpr float SLOWEST = 6;        // units a second; below it the list rests
constexpr float SLOWEST_BEYOND_END = 200;

}  // namespace

// release() is not called, so neither callback runs; a later press(false) finds isPressed cleared
// and does nothing.
void ScrollView::disabled() {
    isPressed = wasDragged = false;
    speed = {0, 0};
}

glm::vec2 ScrollView::unitInWorld() const {
    return object()->parent() ? glm::vec2(object()->parent()->scale()) : glm::vec2(1);
}

glm::vec2 ScrollView::wayOf(glm::vec2 pixels) const {
    const Camera* camera = touches().eventCamera();
    if (!camera) return pixels;
    const glm::vec2 finger = touches().lastEventPosition;
    const auto from = pointOn(*object(), *camera, finger - pixels), to = pointOn(*object(), *camera, finger);
    if (!from || !to) return {0, 0};
    return object()->toLocal(*to) - object()->toLocal(*from);
}

// A speed that decays as e^(-9t) covers speed / 9 in all: 900 a second still travels 100 when
// momentumAmount is 100.
glm::vec2 ScrollView::remainingTravel() const {
    return speed * (momentumAmount / 100 / MOMENTUM_DECAY);
}

void ScrollView::press(bool isDown) {
    if (!isDown) return release();
    if (!isActive() || !shouldMove()) return;
    isPressed = true;
    wasDragged = false;
    // Read before stopMoving(), which ends both. Through it release() also reports a tap that did
    // no more than stop a motion.
    wasCaught = speed != glm::vec2(0) || Spring::pulls(object());
    draggedInFrame = {0, 0};
    stopMoving();
}

void ScrollView::drag(glm::vec2 delta) {
    if (!isPressed) return;
    wasDragged = true;
    glm::vec2 way = wayOf(delta) * axes();
    const glm::vec2 back = restrictWithinPanel ? wayBack() : glm::vec2(0);
    // Opposite signs mean that the drag leads further out: a way of 10 against a way back of -30
    // becomes 5.
    for (int axis : {0, 1})
        if (way[axis] * back[axis] < 0) way[axis] *= RESISTANCE;
    draggedInFrame += way;
    moveRelative(way);
}

void ScrollView::release() {
    if (!std::exchange(isPressed, false) || !(wasDragged || wasCaught)) return;
    // The spring starts before the callbacks, so a callback that begins its own replaces this one.
    if (restrictWithinPanel) restrictWithinBounds(false);
    dragFinished();
    onDragEnd();
}

void ScrollView::scroll(float turns) {
    if (!isActive() || isPressed || !shouldMove()) return;
    Spring::halt(object());
    const glm::vec2 backward = canMoveVertically() ? glm::vec2(0, -1) : glm::vec2(1, 0);
    // The factor MOMENTUM_DECAY cancels the division in remainingTravel(), so at full
    // momentumAmount one turn travels wheelStep in the end. Quick turns add up.
    speed += backward * unitInWorld() * (turns * wheelStep * MOMENTUM_DECAY);
    onDragEnd();
}

void ScrollView::move() {
    const float seconds = time().unscaledFrameTime;
    if (seconds <= 0) return;
    if (isPressed) {
        // Several drags in a frame count as one sum. Without a drag the finger's speed is zero, so
        // holding still before the release lets the momentum fade.
        const glm::vec2 finger = std::exchange(draggedInFrame, {0, 0}) * unitInWorld() / seconds;
        speed = glm::mix(finger, speed, std::exp(-FOLLOWING * seconds));
    } else if (speed != glm::vec2(0)) {
        coast(seconds);
    }
}

void ScrollView::coast(float seconds) {
    const glm::vec2 unit = unitInWorld();
    if (unit.x == 0 || unit.y == 0) return stopMoving();
    const float kept = std::exp(-MOMENTUM_DECAY * seconds);
    // The exact distance for this time, whatever the frame rate: at 900 a second, 1/60 s keeps
    // 0.86 of the speed and covers about 14 of the remaining 100.
    const glm::vec2 way =
        remainingTravel() * (1 - kept) / unit * glm::vec2(canMoveHorizontally(), canMoveVertically());
    speed *= kept;
    moveRelative(way);

    const bool isBeyondEnd = restrictWithinPanel && glm::dot(wayBack(), way) < 0;
    if (isBeyondEnd) speed *= std::exp(-BRAKING * seconds);
    // Measured in local units. Beyond the end the higher limit ends the coasting early and leaves
    // the rest to the spring.
    if (glm::length(speed / unit) < (isBeyondEnd ? SLOWEST_BEYOND_END : SLOWEST)) {
        speed = {0, 0};
        if (restrictWithinPanel) restrictWithinBounds(false);
    }
    momentumMoved();
}

}  // namespace engine
