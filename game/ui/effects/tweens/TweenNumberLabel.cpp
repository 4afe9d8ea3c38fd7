/*
 * Counts a label up or down by writing whole numbers into it. SetNumber keeps each number in
 * mNumber, which value() returns, so a new run can go on from the number last shown.
 */
#include "game/ui/effects/tweens/TweenNumberLabel.h"

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"

using namespace engine;

TweenNumberLabel* TweenNumberLabel::Begin(Object* object, float duration, int newNumber) {
    auto* tween = object->getOrAdd<TweenNumberLabel>();
    const Label* label = tween->CurrentLable = object->get<Label>();
    // Text that isn't a number counts as 0, and SetNumber writes that to the label at once.
    tween->SetNumber(label ? parseInt(label->text()).value_or(0) : 0);
    return beginTo<TweenNumberLabel>(object, duration, static_cast<float>(newNumber));
}

Label* TweenNumberLabel::Target() const {
    return CurrentLable ? CurrentLable.get() : object()->get<Label>();
}

void TweenNumberLabel::SetNumber(int number) {
    mNumber = number;
    if (Label* label = Target()) label->setText(compose(parseText.empty() ? "{0}" : parseText, number));
}

void TweenNumberLabel::setValue(const float& value) {
    SetNumber(cut(value));
}

void TweenNumberLabel::SetTextColor(const glm::vec4& colour) {
    if (Label* label = Target()) label->setColour(colour);
}

void TweenNumberLabel::AddToNumberAndReset(int addNumber) {
    // Shown 40 on the way to 100, adding 20 runs from 40 to 120.
    from = value();
    to += static_cast<float>(addNumber);
    restart();
}
