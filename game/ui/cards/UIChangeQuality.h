#pragma once

#include <optional>

#include "game/ui/cards/QuantityRules.h"
#include "game/ui/cards/UIStuff.h"
#include "game/ui/screens/UIButton.h"

// A row with a stepper for one thing. A pressed button takes one step, waits, and then takes one each frame.
class UIChangeQuality : public BaseScrollViewObject {
  public:
    using ChangeCallback = engine::Handler<int, int>;  // the thing's id, and the quantity
    static constexpr float PRESS_TIME = 0.8f;

    engine::Ref<UIStuff> target;
    engine::Ref<UIButton> minusBtn, toMinBtn, plusBtn, toMaxBtn;
    engine::Ref<engine::Object> minusDisableObj, plusDisableObj;
    engine::Ref<engine::Label> countLabel;
    int quality = 0;
    int qualityMax = -1;
    int qualityMin = 0;
    int qualityChangeSFXSpeed = 10;  // a held button sounds at the multiples of this

    // Without a thing it counts runs of a quest, and calls back with the item of action points.
    void Setup(std::optional<Stuff> target, int max, ChangeCallback cb);
    void UpdateQualityMax(int max);
    void ForceUpdateQuality(int q, bool triggerCallback);  // whatever the bounds
    int GetTargetStuffID() const { return targetStuff ? targetStuff->id : -1; }

    // Without `force` they only ever switch off.
    void SetMinusState(bool canMinus, bool force);
    void SetPlusState(bool canPlus, bool force);

    void ClickMinus() { ForceUpdateQuality(Range().CanLower(quality) ? quality - 1 : quality, true); }
    void ClickPlus() { ForceUpdateQuality(Range().CanRaise(quality) ? quality + 1 : quality, true); }
    void MaxMinus() { ForceUpdateQuality(qualityMin, true); }
    void MaxPlus() { ForceUpdateQuality(qualityMax, true); }
    void PressMinus() { Press(isHoldMinus); }
    void PressPlus() { Press(isHoldPlus); }
    void ReleaseMinus() { Release(isHoldMinus); }
    void ReleasePlus() { Release(isHoldPlus); }

    void frame() override;

  private:
    QuantityRange Range() const { return {qualityMin, qualityMax}; }
    void Press(bool& isHeld);
    void Release(bool& isHeld);
    void Repeat(QuantityRange::Step step, bool& isHeld);

    std::optional<Stuff> targetStuff;
    ChangeCallback clkCB;
    bool isHoldMinus = false, isHoldPlus = false;
    float pressStarted = 0;  // the time until a held button repeats

    FIELDS(UIChangeQuality, BaseScrollViewObject, target, minusBtn, minusDisableObj, toMinBtn, plusBtn,
           plusDisableObj, toMaxBtn, countLabel, qualityMax, qualityMin, qualityChangeSFXSpeed)
    ACTIONS(ClickMinus, ClickPlus, MaxMinus, MaxPlus, PressMinus, PressPlus, ReleaseMinus, ReleasePlus)
};
