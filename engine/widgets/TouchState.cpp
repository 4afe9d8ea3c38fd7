/*
 * Turns the raw touches of each frame into calls on the TouchHandler components of objects.
 * update() runs in the input stage and passes each touch to take(), which opens a record at its
 * beginning, makes it the current one and leads it through begin(), move() and end(). tell() hands
 * out the events. Handlers can read the current touch and the last positions meanwhile, so these
 * are set before an event goes out. Hover and the mouse wheel follow after the touches.
 */
#include "engine/widgets/TouchState.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/base/Device.h"
#include "engine/base/Guard.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Picking.h"
#include "engine/widgets/TouchHandler.h"

namespace engine {

namespace {

const StageWork handing(Stage::Input, [] { touches().update(); });

constexpr int MOUSE_BUTTONS = 3;  // their touches have the first numbers

// A finger never lies quite still. In pixels.
float slack() {
    // On a screen of 640 by 1136 the shorter side gives 640 / 40 = 16 pixels.
    const glm::ivec2 screen = device().screenSize;
    return static_cast<float>(std::min(screen.x, screen.y)) / 40;
}

// Tells the components of an object; those that are switched off hear nothing.
template <class... Parameters, class... Arguments>
void tell(Object* object, void (TouchHandler::*event)(Parameters...), Arguments... arguments) {
    if (!object || !object->isActiveInScene()) return;
    for (TouchHandler* handler : object->getAll<TouchHandler>()) {
        auto* component = dynamic_cast<Component*>(handler);
        // Asked right before each call, so a component that an earlier handler has just switched
        // off is skipped.
        if (!component->isActive()) continue;
        guarded([&] { return component->description(); }, [&] { (handler->*event)(arguments...); });
    }
}

}  // namespace

TouchState& touches() {
    return Runtime::current().part<TouchState>();
}

Camera* TouchState::eventCamera() const {
    if (lastCamera && lastCamera->isActive()) return lastCamera;
    const std::vector<Camera*> cameras = widgetCameras();
    return cameras.empty() ? nullptr : cameras.front();
}

// The first camera with a collider at this place wins, so the order of widgetCameras() decides
// between overlapping views.
TouchState::Hit TouchState::find(glm::vec2 position) const {
    for (Camera* camera : widgetCameras())
        if (const BoxCollider* collider = colliderAt(*camera, position)) return {collider->object(), camera};
    return {};
}

Object* TouchState::objectAt(glm::vec2 position) const {
    return find(position).object;
}

void TouchState::update() {
    // The loop runs over a copy, so it stays valid if a handler causes the input's list to change.
    for (const Touch& touch : std::vector(input().touches)) take(touch);
    updateHover();
    if (input().wheel != 0) tell(objectAt(input().pointer), &TouchHandler::onScroll, input().wheel);
}

void TouchState::take(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) {
        down.push_back(std::make_shared<WidgetTouch>());
        down.back()->id = touch.id;
        down.back()->button = touch.button;
    }
    const auto found = std::ranges::find(down, touch.id, &WidgetTouch::id);
    // A touch whose beginning was not seen here has no record and is ignored.
    if (found == down.end()) return;
    currentTouch = *found;
    // The last event of a touch still passes through move(), so its final movement counts before
    // end() decides between drop and click.
    const bool isOver = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
    if (touch.phase == TouchPhase::Began)
        begin(touch);
    else
        move(touch);
    if (isOver) {
        end(touch.phase == TouchPhase::Cancelled || hasBeenCovered());
        std::erase(down, currentTouch);
    }
    // Between events the current touch is the latest one still held down.
    currentTouch = down.empty() ? nullptr : down.back();
}

void TouchState::setPosition(glm::vec2 position) {
    currentTouch->position = lastEventPosition = position;
    if (!currentTouch->pressed || !lastCamera) return;
    // Where the object's plane gives no point for this position, the previous world position
    // stays.
    lastWorldPosition = pointOn(*currentTouch->pressed, *lastCamera, position).value_or(lastWorldPosition);
}

void TouchState::begin(const Touch& touch) {
    // This pointer of its own keeps the same touch in hand even if currentTouch is exchanged while
    // handlers run.
    const TouchPtr current = currentTouch;
    const Hit hit = find(touch.position);
    // A press beside all widgets keeps the camera of the touch before.
    if (hit.camera) lastCamera = hit.camera;
    current->pressed = current->under = hit.object;
    setPosition(touch.position);
    tell(current->pressed, &TouchHandler::onPress, true);
    // With nothing pressed this takes the selection away from the object that had it.
    select(current->pressed);
}

void TouchState::move(const Touch& touch) {
    if (touch.moved == glm::vec2(0)) return;
    const TouchPtr current = currentTouch;
    current->totalDrag += touch.moved;
    setPosition(touch.position);
    // Once set, the flag stays, even if the finger returns to where it started. With a slack of 16
    // pixels, steps of 10 and 8 in one direction add up to 18: the second step starts the drag,
    // and onDrag gets just those 8.
    current->isDragging |= glm::length(current->totalDrag) > slack();
    if (!current->isDragging) return;
    tell(current->pressed, &TouchHandler::onDrag, touch.moved);
    dragOver(objectAt(touch.position));
}

// The new object is stored before anyone is told, so handlers already see it in the touch. The
// dragged object itself hears neither onDragOver nor onDragOut when the finger is above it.
void TouchState::dragOver(Object* object) {
    const Ref<Object> before = std::exchange(currentTouch->under, object);
    if (before == object) return;
    Object* dragged = currentTouch->pressed;
    if (before != dragged) tell(before, &TouchHandler::onDragOut, dragged);
    if (object != dragged) tell(object, &TouchHandler::onDragOver, dragged);
}

// Another finger, or time, may have opened something above the pressed object: the player no longer means it.
bool TouchState::hasBeenCovered() const {
    const WidgetTouch& touch = *currentTouch;
    // Subtracting the total drag leads back to where the press began, which is the place to test:
    // 105 after a drag of 5 gives 100.
    return touch.pressed && !touch.isDragging && isCovered(*touch.pressed, touch.position - touch.totalDrag);
}

void TouchState::end(bool isCancelled) {
    const TouchPtr current = currentTouch;
    // The release is told even for a cancelled touch, so each handler can undo what it did on the
    // press. Drop and click come after it, and a handler may still forbid the click here by
    // changing the permission of the current touch.
    tell(current->pressed, &TouchHandler::onPress, false);
    if (isCancelled || !current->pressed) return;
    if (current->isDragging && current->under != current->pressed)
        tell(current->under, &TouchHandler::onDrop, current->pressed.get());
    // Only button 0 clicks; the other mouse buttons still get press, release and drag.
    const bool isClick =
        current->click == ClickPermission::ByMovement && !current->isDragging && current->button == 0;
    if (isClick) tell(current->pressed, &TouchHandler::onClick);
}

void TouchState::tap(Object* object) {
    // The made-up touch never enters `down`, so fingers that are really held are not disturbed.
    // Its defaults, button 0 and no drag, let end() reach the click. The touch before is put back
    // at the end, which allows a handler to call tap() itself.
    const TouchPtr before = std::exchange(currentTouch, std::make_shared<WidgetTouch>());
    currentTouch->pressed = currentTouch->under = object;
    tell(object, &TouchHandler::onPress, true);
    select(object);
    end(false);
    currentTouch = before;
}

void TouchState::select(Object* object) {
    if (selected == object) return;
    const Ref<Object> before = std::exchange(selected, object);
    tell(before, &TouchHandler::onSelect, false);
    // The handler of the deselected object may have selected something else. That inner call has
    // then told its own object, and this one must not hear that it is selected.
    if (selected == object) tell(object, &TouchHandler::onSelect, true);
}

// Only a mouse hovers: after a finger the pointer rests where it was lifted.
void TouchState::updateHover() {
    const glm::vec2 pointer = input().pointer;
    const bool isTouched = !input().touches.empty();
    // With the pointer at rest and no touches the search is skipped, so an object that moves under
    // a resting mouse is not noticed until the pointer moves or a button is used.
    if (pointer == lastPointer && !isTouched) return;
    // Also noted for a finger: in the next frame without touches the resting pointer then counts
    // as unmoved, and nothing starts to hover where the finger was lifted.
    lastPointer = pointer;
    const bool isFinger =
        std::ranges::any_of(input().touches, [](const Touch& t) { return t.id >= MOUSE_BUTTONS; });
    Object* object = isFinger ? nullptr : objectAt(pointer);
    if (hovered == object) return;
    const Ref<Object> before = std::exchange(hovered, object);
    tell(before, &TouchHandler::onHover, false);
    tell(object, &TouchHandler::onHover, true);
}

}  // namespace engine
