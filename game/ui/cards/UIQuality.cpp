/*
 * Steps a number between two bounds. SetValue is the one place that stores it, and the player's
 * buttons add clickMinusPlusCB after it. A press only sets a flag, which frame() turns into a step
 * each frame until the button is released, a step is the last one or the validator refuses.
 */
#include "game/ui/cards/UIQuality.h"

#include "engine/scene/Runtime.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/ui/UIHooks.h"

namespace {

// Reads the config as it is built, so a later change of the entry doesn't reach an existing one.
struct Ceiling {
    int _system_max = QuantityRules::SystemMax(ConfigIntData::GetConfig("shop_auto_max_limit"));
};

}  // namespace

int UIQuality::SYSTEM_MAX() {
    return engine::Runtime::current().part<Ceiling>()._system_max;
}

void UIQuality::enabled() {
    EndHolds();
    if (resetValueOnEnable) SetValue(qualityMin);
}

// -- Value and bounds --

void UIQuality::SetValue(int value) {
    selectionQuality = value;
    // Redrawn before the event, so that listeners find the widget up to date.
    UpdateUI();
    onValueChanged(value);
}

void UIQuality::SetMaxMin(int max, int min) {
    SetMax(max);
    SetMin(min);
}

void UIQuality::SetMax(int max) {
    qualityMax = std::min(max, SYSTEM_MAX());
    // The minimum has the last word: with a value of 5, a maximum of 0 and a minimum of 1, the
    // value goes to 0 and then to 1, raising the event twice.
    if (Value() > qualityMax) SetValue(qualityMax);
    if (Value() < qualityMin) SetValue(qualityMin);
}

void UIQuality::UpdateUI() {
    if (qualityLabel) {
        qualityLabel->setText(std::to_string(Value()));
        if (autoLabelColor) qualityLabel->setColour(IsValidValue() ? validQualityColor : invalidQualityColor);
        qualityLabel->object()->setActive(Value() != 0 || !invisibleValueInZero);
    }
    for (UIButton* button : {minusBtn.get(), toMinBtn.get()})
        if (button) button->SetStateCustom(Range().CanLower(Value()));
    for (UIButton* button : {plusBtn.get(), toMaxBtn.get()})
        if (button) button->SetStateCustom(Range().CanRaise(Value()));
}

// -- Buttons --

void UIQuality::Click(int value) {
    // An unchanged value raises no event, but the click callback below still runs.
    if (value != Value()) SetValue(value);
    UpdateUI();  // the bounds may have changed
    clickMinusPlusCB(Value());
}

void UIQuality::ClickMinus() {
    Click(Range().CanLower(Value()) ? Range().Down(Value()).value : Value());
}

void UIQuality::ClickPlus() {
    // The validator is asked about the value after the step. A refusal changes nothing and runs no
    // callback.
    if (const int candidate = Range().Up(Value()).value; Accepts(candidate)) Click(candidate);
}

void UIQuality::MaxMinus() {
    SetValue(qualityMin);
    clickMinusPlusCB(Value());
}

void UIQuality::MaxPlus() {
    // If the maximum itself is refused, no smaller value is tried.
    if (!Accepts(qualityMax)) return;
    SetValue(qualityMax);
    clickMinusPlusCB(Value());
}

void UIQuality::frame() {
    if (isHoldMinus) Repeat(Range().Down(Value()), isHoldMinus);
    if (!isHoldPlus) return;
    if (const QuantityRange::Step step = Range().Up(Value()); Accepts(step.value))
        return Repeat(step, isHoldPlus);
    // Ending the hold makes the refusal sound play once and not each frame.
    isHoldPlus = false;
    uiHooks.PlaySound("ui_no");
}

void UIQuality::Repeat(QuantityRange::Step step, bool& isHeld) {
    // Written before the handlers run, so a hold that one of them ends stays ended.
    isHeld = !step.isLast;
    SetValue(step.value);
    if (const char* sound = step.Sound(qualityChangeSFXSpeed)) uiHooks.PlaySound(sound);
    clickMinusPlusCB(Value());
}
