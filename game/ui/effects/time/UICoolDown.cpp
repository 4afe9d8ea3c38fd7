/*
 * Locks a button by a timer that OnClick sets and frame() runs down, redrawing the fill each time
 * until the button is usable again.
 */
#include "game/ui/effects/time/UICoolDown.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void UICoolDown::started() {
    if (!button) button = object()->get<engine::Button>();
    if (isCDingWhenStart) OnClick();
}

void UICoolDown::OnClick() {
    // A click during the cool-down doesn't prolong it.
    if (timer_second > 0 || coolDownSeconds <= 0) return;
    timer_second = coolDownSeconds;
    SetButtonState(false);
}

void UICoolDown::frame() {
    // A timer at exactly 0 gets one more frame, which takes it below 0 and unlocks the button.
    if (timer_second < 0) return;
    timer_second -= engine::time().frameTime;
    UpdateCDUI();
    if (timer_second < 0) SetButtonState(true);
}

void UICoolDown::UpdateCDUI() {
    if (coolDownUI) coolDownUI->setFillAmount(timer_second > 0 ? timer_second / coolDownSeconds : 0);
}

void UICoolDown::SetButtonState(bool enable) {
    if (button) button->setUsable(enable);
}
