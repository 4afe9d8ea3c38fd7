#pragma once

#include "engine/base/Handler.h"
#include "engine/motion/Moving.h"
#include "engine/widgets/DragForwarder.h"
#include "engine/widgets/Pivot.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollBar.h"

namespace engine {

class Panel;

enum class Movement { Horizontal, Vertical, Unrestricted, Custom };
ENUM_NAMES(Movement, Horizontal, Vertical, Unrestricted, Custom)

// Scrolls the widgets below it through the view of the panel on its object: the panel moves one way and its
// clip offset the other, so the window stays. Forward is y growing or x shrinking.
//
// It is pulled through DragForwarders: on the rows, and, with a BoxCollider, on its own object for the room
// between them.
class ScrollView : public Moving, public DragTarget {
  public:
    static constexpr float MOMENTUM_DECAY = 9;
    static constexpr float SPRING_STRENGTH = 8;

    Movement movement = Movement::Vertical;
    glm::vec2 customMovement{1, 0};       // of Movement::Custom: how much of a drag each axis takes
    Pivot contentPivot = Pivot::TopLeft;  // where the list starts, and where content that fits rests
    bool disableDragIfFits = false;
    bool restrictWithinPanel = true;  // off: it scrolls on beyond the content
    float momentumAmount = 100;       // per cent of the momentum that is turned into movement
    float wheelStep = 120;            // how far one turn of the mouse wheel scrolls

    // Their values count from the start. They fade out while the content fits, unless told otherwise.
    Ref<ScrollBar> horizontalBar, verticalBar;
    bool hidesIdleBars = true;

    // One slot each.
    Handler<> dragFinished;   // at the release
    Handler<> momentumMoved;  // at each step after it
    Event<> onDragEnd;        // behind dragFinished, for templates and whatever centres the list

    Panel* panel() const;
    Rect contentBounds()
        const;  // in the panel's space, measured now; the view's start if there is no content

    bool canMoveHorizontally() const { return axes().x != 0; }
    bool canMoveVertically() const { return axes().y != 0; }
    bool shouldMoveHorizontally() const;  // the content is larger than the view
    bool shouldMoveVertically() const;
    bool shouldMove() const;  // the player may drag it

    // Position + way, clip offset - way; then the panel's clipMoved.
    void moveRelative(glm::vec2 way);
    void moveTo(glm::vec2 localPosition);
    // (0, 0) shows the top left of the content, (1, 1) the bottom right. These end all motion.
    void setDragAmount(glm::vec2 amount);
    void setProgress(glm::vec2 fromStart);  // counted like the bars' values
    void resetPosition() { setProgress({0, 0}); }
    glm::vec2 progress() const;

    // Brings back content that lies beyond its end, at once or by a spring; false if none did.
    bool restrictWithinBounds(bool atOnce = true);
    void remeasure() { barsAreOld = true; }  // the content has changed: the bars follow in this frame
    void updateBars();                       // now

    bool isDragging() const { return isPressed && wasDragged; }
    glm::vec2 momentum() const { return speed; }  // in world units a second
    void setMomentum(glm::vec2 momentum) { speed = momentum; }
    glm::vec2 remainingTravel() const;  // of the momentum, in the world
    void stopMoving();                  // momentum and spring

    void press(bool isDown) override;
    void drag(glm::vec2 delta) override;
    void scroll(float turns) override;

    void created() override;
    void enabled() override;
    void started() override { listenToBars(); }
    void disabled() override;
    void move() override;
    void lateFrame() override;

  private:
    glm::vec2 axes() const;
    glm::vec2 dragAmountOf(glm::vec2 fromStart) const;
    glm::vec2 wayTo(glm::vec2 amount, const Rect& content) const;
    glm::vec2 amountShown(const Rect& content) const;
    glm::vec2 wayBack() const;
    glm::vec2 unitInWorld() const;
    glm::vec2 wayOf(glm::vec2 pixels) const;
    void release();
    void coast(float seconds);
    void listenToBars();
    void showInBars(const Rect& content);
    void barMoved(float value);

    glm::vec2 speed{0, 0};
    glm::vec2 draggedInFrame{0, 0};
    glm::vec2 offsetOfBars{0, 0};  // the clip offset that they show
    bool isPressed = false;
    bool wasDragged = false;
    bool wasCaught = false;  // the press ended a motion
    bool barsAreOld = true;
    bool isSettingBars = false;

    FIELDS(ScrollView, Component, movement, customMovement, contentPivot, disableDragIfFits,
           restrictWithinPanel, momentumAmount, wheelStep, horizontalBar, verticalBar, hidesIdleBars,
           onDragEnd)
    ACTIONS(resetPosition)
};

}  // namespace engine
