/*
 * Passes presses and drags on one object to a target chosen when the press begins, while each turn
 * of the wheel looks its target up afresh.
 */
#include "engine/widgets/DragForwarder.h"

#include "engine/scene/Object.h"

namespace engine {

DragTarget* DragForwarder::target() const {
    return scrollView ? scrollView.get() : object()->getAbove<DragTarget>();
}

void DragForwarder::enabled() {
    pulled = nullptr;
}

void DragForwarder::disabled() {
    // The target still gets its release if the object goes away while pressed.
    if (pulled) onPress(false);
}

void DragForwarder::onPress(bool isDown) {
    if (isDown) pulled = target();
    if (pulled) pulled->press(isDown);
    if (!isDown) pulled = nullptr;
}

void DragForwarder::onDrag(glm::vec2 delta) {
    if (pulled) pulled->drag(delta);
}

void DragForwarder::onScroll(float turns) {
    if (DragTarget* scrolled = target()) scrolled->scroll(turns);
}

}  // namespace engine
