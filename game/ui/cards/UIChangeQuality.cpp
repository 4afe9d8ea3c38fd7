/*
 * Runs a quantity stepper in which clicks, jumps to a bound and held buttons all end in
 * ForceUpdateQuality. That stores the value, rewrites the labels, sets the button states and, if
 * asked, tells the callback. Setup and a new maximum take the same way silently. A press only sets
 * a flag and starts a countdown; frame() does the stepping.
 */
#include "game/ui/cards/UIChangeQuality.h"

#include "engine/scene/Runtime.h"
#include "game/masterdata/things/ItemData.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"

using namespace OptionalWidgets;

namespace {

void SetState(UIButton* step, UIButton* toBound, engine::Object* overlay, bool isOn, bool force) {
    for (UIButton* button : {step, toBound})
        if (button) button->SetStateCustom(isOn && (force || button->isUsable()));
    if (force || !isOn) Show(overlay, !isOn);
}

}  // namespace

void UIChangeQuality::Setup(std::optional<Stuff> stuff, int max, ChangeCallback cb) {
    qualityMax = max;
    targetStuff = std::move(stuff);
    clkCB = std::move(cb);
    if (target && targetStuff) target->Setup(*targetStuff);
    // A hold left from the former thing would go on stepping the new one.
    isHoldMinus = isHoldPlus = false;
    // Must follow the new maximum, from which the button states are worked out, and the target's
    // own setup, so that StuffNum ends up with the quantity.
    ForceUpdateQuality(qualityMin, false);
    if (toMaxBtn && targetStuff) {
        toMaxBtn->buttonID = "QualiftyToMax_" + std::to_string(targetStuff->id);
        toMaxBtn->RegisterID();
    }
    Show(this, true);
}

void UIChangeQuality::UpdateQualityMax(int max) {
    qualityMax = max;
    ForceUpdateQuality(quality, false);
}

void UIChangeQuality::ForceUpdateQuality(int q, bool triggerCallback) {
    quality = q;
    if (target) Write(target->StuffNum, std::to_string(quality));
    Write(countLabel, std::to_string(quality));
    SetMinusState(Range().CanLower(quality), true);
    SetPlusState(Range().CanRaise(quality), true);
    if (triggerCallback)
        clkCB(targetStuff ? targetStuff->id : ItemData::GetIDByUsage(ItemUsageType::AP), quality);
}

void UIChangeQuality::SetMinusState(bool canMinus, bool force) {
    SetState(minusBtn, toMinBtn, minusDisableObj, canMinus, force);
}

void UIChangeQuality::SetPlusState(bool canPlus, bool force) {
    SetState(plusBtn, toMaxBtn, plusDisableObj, canPlus, force);
}

// -- Holding --

void UIChangeQuality::Press(bool& isHeld) {
    uiHooks.PlaySound("ui_yes");
    isHeld = true;
    pressStarted = PRESS_TIME;
}

void UIChangeQuality::Release(bool& isHeld) {
    isHeld = false;
    pressStarted = 0;
}

void UIChangeQuality::frame() {
    if (!isHoldMinus && !isHoldPlus) return;
    // The first frame after a press finds exactly PRESS_TIME and steps at once; the next step
    // waits until the countdown has run out. With frames of 0.25 s, frame 1 steps, 2 to 4 wait,
    // and from 5 on each one steps.
    const bool takesStep = pressStarted <= 0 || pressStarted == PRESS_TIME;
    pressStarted -= engine::time().frameTime;
    if (!takesStep) return;
    if (isHoldMinus) return Repeat(Range().Down(quality), isHoldMinus);
    // At the maximum a last step of the same value is made by hand, which ends the hold but still
    // runs the callback.
    Repeat(Range().CanRaise(quality) ? Range().Up(quality) : QuantityRange::Step{quality, true}, isHoldPlus);
}

void UIChangeQuality::Repeat(QuantityRange::Step step, bool& isHeld) {
    if (step.isLast) Release(isHeld);
    if (const char* sound = step.Sound(qualityChangeSFXSpeed)) uiHooks.PlaySound(sound);
    ForceUpdateQuality(step.value, true);
}
