/*
 * Types a text into a label by turning the tween's factor into a length and writing that much of
 * the text.
 */
#include "game/ui/effects/tweens/TweenShowLabel.h"

#include <algorithm>

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"

using namespace engine;

TweenShowLabel* TweenShowLabel::Begin(Object* object, float duration, const std::string& targetText) {
    auto* tween = begin<TweenShowLabel>(object, duration);
    tween->CurrentLable = object->get<Label>();
    tween->CurrentText = targetText;
    tween->from = 0;
    tween->to = static_cast<int>(utf16Length(targetText));
    // Empties the label at once, so that nothing older shows until the first update.
    tween->SetCurrentIndex(0);
    tween->endIfInstant();
    return tween;
}

void TweenShowLabel::SetCurrentIndex(int index) {
    mCurrentIndex = index;
    if (!CurrentLable) CurrentLable = object()->get<Label>();
    if (CurrentLable) CurrentLable->setText(std::string(utf16Prefix(CurrentText, std::max(index, 0))));
}

void TweenShowLabel::update(float factor, bool) {
    // From 0 to 5, a factor of 0.5 gives 2.5, cut to 2 units. The clamp keeps an easing that
    // overshoots inside the text.
    SetCurrentIndex(cut(from + std::clamp(factor, 0.0f, 1.0f) * (to - from)));
}
