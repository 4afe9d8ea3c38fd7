/*
 * Moves a long label through a loop of two rests and two moves, driven by frame() and by the
 * callbacks of its tweens. Once a rest has run out, frame() calls CheckLabel at the start or
 * CheckLabelNext at the end. If the label is too long, these set the phase to Moving, and frame()
 * then starts nothing until a callback calls Rest. MoveCB puts a copy one panel length behind the
 * origin, CheckLabelNext slides label and copy together, and MoveCBNext puts the label back and
 * destroys the copy. A changed text starts it all anew through Init.
 */
#include "game/ui/effects/time/LabelMarquee.h"

#include <glm/geometric.hpp>

#include "engine/motion/TweenPosition.h"
#include "engine/scene/Clock.h"

using namespace engine;

namespace {

void Slide(Object* object, const glm::vec3& to, float seconds, Handler<> arrived = {}) {
    // A move of no length must call back too, which a tween without a duration would not.
    TweenPosition* tween = TweenPosition::begin(object, std::max(seconds, 1e-4f), to);
    // The moves follow scaled time, as the rests in frame() do.
    tween->ignoreTimeScale = false;
    tween->onFinished += std::move(arrived);
}

void SlideAtSpeed(Object* object, const glm::vec3& to, float speed, Handler<> arrived = {}) {
    Slide(object, to, glm::distance(object->localPosition(), to) / speed, std::move(arrived));
}

}  // namespace

void LabelMarquee::Init() {
    if (label) {
        // A tween left from an earlier move would go on shifting the label after it has been put
        // back to its origin.
        for (Tween* tween : label->object()->getAll<Tween>()) tween->destroy();
        label->object()->setLocalPosition(originLocalPos);
        cacheText = label->text();
    }
    // Zero or negative settings fall back to the defaults; the speeds are divisors later on, so
    // they must not be 0.
    if (waitTime <= 0) waitTime = WAIT_TIME;
    if (moveSpeed <= 0) moveSpeed = MOVE_SPEED;
    if (backSpeed <= 0) backSpeed = BACK_SPEED;
    DropCopy();
    isLong = false;
    Rest(Phase::AtStart);
}

void LabelMarquee::frame() {
    if (label && label->text() != cacheText) return Init();
    if (counter > 0) counter -= time().frameTime;
    if (counter > 0) return;
    if (type == Phase::AtEnd)
        CheckLabelNext();
    else if (type == Phase::AtStart)
        CheckLabel();
}

bool LabelMarquee::CheckLabel() {
    if (!MoveIfLong()) return false;
    // With a label of 300 in a panel of 200, the overflow is 100: at a speed of 100 it moves left
    // by 100 in one second.
    Slide(label->object(), originLocalPos + Forward() * Overflow() + localPosOffset, Overflow() / moveSpeed,
          {this, &LabelMarquee::MoveCB});
    return true;
}

void LabelMarquee::MoveCB() {
    Rest(Phase::AtEnd);
    if (Overflow() > 0) MakeCopy();
}

bool LabelMarquee::CheckLabelNext() {
    if (!MoveIfLong()) return false;
    if (jumpBack) {
        MoveCBNext();
        return true;
    }
    // With origin and offset at zero, that label stands at -100 and goes on to -300, wholly out of
    // the panel. The copy comes from 200 to 0 meanwhile; both cover 200, so at the same speed they
    // arrive together.
    const glm::vec3 out =
        originLocalPos + Forward() * PanelSize() + label->object()->localPosition() + localPosOffset;
    SlideAtSpeed(label->object(), out, backSpeed, {this, &LabelMarquee::MoveCBNext});
    if (newLabel) SlideAtSpeed(newLabel->object(), originLocalPos, backSpeed);
    return true;
}

void LabelMarquee::MoveCBNext() {
    Rest(Phase::AtStart);
    // After a slide the copy stands at the origin, so the label takes that place before the copy
    // goes.
    if (newLabel) object()->setLocalPosition(originLocalPos);
    DropCopy();
}

bool LabelMarquee::CheckLabelBack() {
    if (!MoveIfLong()) return false;
    Slide(label->object(), originLocalPos + localPosOffset, Overflow() / backSpeed,
          {this, &LabelMarquee::MoveCBBack});
    return true;
}

void LabelMarquee::MoveCBBack() {
    Rest(Phase::AtStart);
}

bool LabelMarquee::MoveIfLong() {
    isLong = Overflow() > 0;
    // A label that fits keeps its phase, so frame() measures it again each frame and notices when
    // it no longer fits.
    if (isLong) type = Phase::Moving;
    return isLong;
}

void LabelMarquee::Rest(Phase phase) {
    type = phase;
    counter = waitTime;
}

glm::vec3 LabelMarquee::Forward() const {
    const float sign = dir == direction::up || dir == direction::right ? 1 : -1;
    return IsVertical() ? glm::vec3(0, sign, 0) : glm::vec3(sign, 0, 0);
}

float LabelMarquee::PanelSize() const {
    return IsVertical() ? rootPanel->height() : rootPanel->width();
}

// Negative if the label is shorter than the panel, and 0 without either of them, which keeps the
// moves from touching a missing label.
float LabelMarquee::Overflow() const {
    if (!rootPanel || !label) return 0;
    return (IsVertical() ? label->height() : label->width()) - PanelSize();
}

// Showing the copy sends it to the origin, so it is placed afterwards.
void LabelMarquee::MakeCopy() {
    DropCopy();
    Object* copy = copyObject(object(), rootPanel->object());
    copy->name = "NewLabel";
    copy->setActive(true);
    copy->setLocalPosition(originLocalPos - Forward() * PanelSize());
    copy->setLocalScale(label->object()->localScale());
    newLabel = copy->get<LabelMarquee>();
    newLabel->type = Phase::Moving;  // so it starts no move of its own
}

void LabelMarquee::DropCopy() {
    if (newLabel) newLabel->object()->destroy();
}
