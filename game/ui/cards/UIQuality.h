#pragma once

#include <functional>

#include "engine/widgets/Label.h"
#include "game/ui/cards/QuantityRules.h"
#include "game/ui/screens/UIButton.h"

// A stepper for a quantity ("quality" throughout the game): minus, plus, least and most. Minus and plus take
// one step a frame while they are held.
class UIQuality : public engine::Component {
  public:
    using QualityCallback = engine::Handler<int>;
    using ValidateFunc = std::function<bool(int candidate)>;  // asked before the quantity rises

    bool resetValueOnEnable = false;
    bool autoLabelColor = false;
    bool invisibleValueInZero = false;
    glm::vec4 validQualityColor{1, 1, 1, 1}, invalidQualityColor{1, 0, 0, 1};
    engine::Event<int> onValueChanged;
    engine::Ref<UIButton> minusBtn, toMinBtn, plusBtn, toMaxBtn;
    engine::Ref<engine::Label> qualityLabel;
    QualityCallback clickMinusPlusCB;  // after the player's steps only
    int qualityMax = -1;
    int qualityMin = 1;
    int qualityStep = 1;
    int qualityChangeSFXSpeed = 10;  // a held button sounds at the multiples of this

    static int SYSTEM_MAX();
    int Max() const { return qualityMax; }
    int Value() const { return selectionQuality; }
    void SetValue(int value);  // takes any, and always raises the event
    bool IsValidValue() const { return Range().Holds(selectionQuality); }

    virtual void SetMaxMin(int max, int min);
    virtual void SetMax(int max);
    virtual void SetMin(int min) { qualityMin = min; }
    void SetValidateFunc(ValidateFunc validate) { validateFunc = std::move(validate); }
    virtual void UpdateUI();

    void ClickMinus();
    void ClickPlus();
    void MaxMinus();
    virtual void MaxPlus();
    void PressMinus() { isHoldMinus = true; }
    void ReleaseMinus() { isHoldMinus = false; }
    void PressPlus() { isHoldPlus = true; }
    void ReleasePlus() { isHoldPlus = false; }

    void created() override { SetMaxMin(qualityMax, qualityMin); }
    void enabled() override;
    void frame() override;

  protected:
    void EndHolds() { isHoldMinus = isHoldPlus = false; }

  private:
    QuantityRange Range() const { return {qualityMin, qualityMax, qualityStep}; }
    bool Accepts(int candidate) const { return !validateFunc || validateFunc(candidate); }
    void Click(int value);
    void Repeat(QuantityRange::Step step, bool& isHeld);

    ValidateFunc validateFunc;
    int selectionQuality = 0;
    bool isHoldMinus = false, isHoldPlus = false;

    FIELDS(UIQuality, engine::Component, resetValueOnEnable, autoLabelColor, invisibleValueInZero,
           validQualityColor, invalidQualityColor, onValueChanged, minusBtn, toMinBtn, plusBtn, toMaxBtn,
           qualityLabel, qualityMax, qualityMin, qualityChangeSFXSpeed)
    ACTIONS(ClickMinus, ClickPlus, MaxMinus, MaxPlus, PressMinus, ReleaseMinus, PressPlus, ReleasePlus)
};
