/*
 * Collects touches, keys and wheel turns as they are reported and turns them into the state of one
 * frame. The event methods mostly append to queues or add up; beginFrame ages the old touches with
 * forgetLastFrame, then passes the queued touch events through apply in their order. An event that
 * comes too early for its touch goes back into the queue for a later frame. The pointer is the
 * exception: pointerMoves writes it at once.
 */
#include "engine/scene/PlayerInput.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

bool isOver(const Touch& touch) {
    return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
}

}  // namespace

const Touch* PlayerInput::touch(int id) const {
    const auto found = std::ranges::find(touches, id, &Touch::id);
    return found == touches.end() ? nullptr : &*found;
}

void PlayerInput::touchBegins(glm::vec2 position, int id, int button) {
    touchEvents.push_back({id, TouchPhase::Began, position, button});
}

void PlayerInput::touchMoves(glm::vec2 position, int id) {
    touchEvents.push_back({id, TouchPhase::Moved, position, 0});
}

void PlayerInput::touchEnds(glm::vec2 position, int id) {
    touchEvents.push_back({id, TouchPhase::Ended, position, 0});
}

// Also reaches touches whose Began is still queued. An id may be listed twice or its touch be over
// by then: a Cancelled that finds no touch is dropped by apply.
void PlayerInput::cancelTouches() {
    std::vector<int> ids;
    for (const Touch& touch : touches) ids.push_back(touch.id);
    for (const TouchEvent& event : touchEvents)
        if (event.phase == TouchPhase::Began) ids.push_back(event.id);
    for (int id : ids) touchEvents.push_back({id, TouchPhase::Cancelled, pointer, 0});
}

void PlayerInput::pointerMoves(glm::vec2 position) {
    pointer = position;
}

void PlayerInput::wheelTurns(float turns) {
    turnsSinceFrame += turns;
}

void PlayerInput::keyGoesDown(Key key) {
    keyEvents.push_back({key, ""});
}

void PlayerInput::keyGoesUp(Key key) {
    backWasReleased |= key == Key::Back;
}

void PlayerInput::textIsEntered(const std::string& text) {
    keyEvents.push_back({Key::Character, text});
}

void PlayerInput::beginFrame() {
    forgetLastFrame();
    std::vector<TouchEvent> later;
    // Once one event of a touch is held back, its later ones must wait too, or they would overtake
    // it. Began, Moved and Ended of one id in a single batch show Began in this frame; the next
    // applies Moved and Ended together and shows Ended.
    const auto mustWait = [&](const TouchEvent& event) {
        return std::ranges::any_of(later, [&](const TouchEvent& waiting) { return waiting.id == event.id; });
    };
    for (const TouchEvent& event : std::exchange(touchEvents, {}))
        if (mustWait(event) || !apply(event)) later.push_back(event);
    touchEvents = std::move(later);

    keys = std::exchange(keyEvents, {});
    wheel = std::exchange(turnsSinceFrame, 0.0f);
    backReleased = std::exchange(backWasReleased, false);
    anyDown = !keys.empty() || std::ranges::count(touches, TouchPhase::Began, &Touch::phase) > 0;
}

void PlayerInput::forgetLastFrame() {
    // Must come before the loop, which would turn finished touches into Stationary ones that stay.
    std::erase_if(touches, isOver);
    for (Touch& touch : touches) {
        touch.phase = TouchPhase::Stationary;
        touch.moved = {0, 0};
    }
}

bool PlayerInput::apply(const TouchEvent& event) {
    const auto touch = std::ranges::find(touches, event.id, &Touch::id);
    if (event.phase == TouchPhase::Began && touch == touches.end()) {
        touches.push_back({event.id, event.phase, event.position, {0, 0}, event.button});
        pointer = event.position;
        return true;
    }
    if (touch == touches.end()) return true;  // moves and ends of no touch mean nothing
    if (touch->phase == TouchPhase::Began || isOver(*touch)) return false;
    if (event.phase == TouchPhase::Began) return true;

    const glm::vec2 position = event.phase == TouchPhase::Cancelled ? touch->position : event.position;
    // Adds up over the frame: moves from x 10 to 14 and on to 20 give 10.
    touch->moved += position - touch->position;
    touch->position = position;
    touch->phase = event.phase;
    pointer = position;
    return true;
}

}  // namespace engine
