#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/PlayerInput.h"

namespace engine {

class BoxCollider;
class Camera;
class Object;

// Whether a touch may end in a click: never, or if the finger has hardly moved.
enum class ClickPermission { None, ByMovement };

// A finger or mouse button on the widgets, from its press to the end of its release.
struct WidgetTouch {
    int id = 0;
    int button = 0;            // 0 for fingers and the left mouse button, 1 right, 2 middle
    glm::vec2 position{0, 0};  // in pixels
    glm::vec2 totalDrag{0, 0};
    ClickPermission click = ClickPermission::ByMovement;
    bool isDragging = false;  // has moved so far that it is no click any more
    Ref<Object> pressed;      // gets all events; none beside all widgets
    Ref<Object> under;        // what lies below the finger now
};

// What the player does to the widgets. The current touch and the last positions belong to the event that is
// being handed out.
class TouchState {
  public:
    // Set until every handler of its release has run; nullptr while no touch is in progress.
    WidgetTouch* current() const { return currentTouch.get(); }

    glm::vec2 lastEventPosition{0, 0};     // in pixels
    glm::vec3 lastWorldPosition{0, 0, 0};  // in the plane of the object that was touched
    Ref<Object> selected;                  // the object that was pressed last
    Ref<Object> hovered;                   // lies under the mouse

    // The camera through which the last event came; before the first touch, the first one that shows widgets.
    Camera* eventCamera() const;

    // The object that a touch at this place would go to; nullptr for none.
    Object* objectAt(glm::vec2 position) const;

    // Presses, releases and clicks the object, as if the player had tapped it.
    void tap(Object* object);
    void select(Object* object);  // nullptr for none

    void update();  // once a frame

  private:
    struct Hit {
        Object* object = nullptr;
        Camera* camera = nullptr;
    };
    using TouchPtr = std::shared_ptr<WidgetTouch>;

    Hit find(glm::vec2 position) const;
    void take(const Touch& touch);
    void begin(const Touch& touch);
    void move(const Touch& touch);
    bool hasBeenCovered() const;
    void end(bool isCancelled);
    void setPosition(glm::vec2 position);
    void dragOver(Object* object);
    void updateHover();

    std::vector<TouchPtr> down;
    TouchPtr currentTouch;
    Ref<Camera> lastCamera;
    glm::vec2 lastPointer{-1, -1};
};

// That of the current runtime.
TouchState& touches();

}  // namespace engine
