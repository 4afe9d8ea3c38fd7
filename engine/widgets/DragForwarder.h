#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/TouchHandler.h"

namespace engine {

// What can be moved by touches on other objects: a scroll view.
class DragTarget {
  public:
    virtual ~DragTarget() = default;

    virtual void press(bool isDown) = 0;
    virtual void drag(glm::vec2 delta) = 0;  // in pixels
    virtual void scroll(float turns) = 0;    // of the mouse wheel

  private:
    INTERFACE(DragTarget)
};

// Hands touches on its object to a scroll view, so that a list can be pulled by its rows.
class DragForwarder : public Component, public TouchHandler {
  public:
    Ref<DragTarget> scrollView;  // none: the nearest above

    void onPress(bool isDown) override;
    void onDrag(glm::vec2 delta) override;
    void onScroll(float turns) override;

    void enabled() override;
    void disabled() override;

  private:
    DragTarget* target() const;

    Ref<DragTarget> pulled;  // while the object is pressed

    FIELDS(DragForwarder, Component, scrollView)
};

}  // namespace engine
