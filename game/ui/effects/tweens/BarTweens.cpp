/*
 * Passes a tween's value on to a progress bar or a slider. Both Begin functions store the widget
 * first and then start the run; without a stored one, Bar() looks on the tween's own object.
 */
#include "game/ui/effects/tweens/BarTweens.h"

using namespace engine;

TweenProgress* TweenProgress::Begin(ProgressBar* bar, float duration, float to) {
    // Stored before beginTo runs, so that value() and setValue() already reach the given bar.
    bar->object()->getOrAdd<TweenProgress>()->progressBar = bar;
    return beginTo<TweenProgress>(bar->object(), duration, to);
}

ProgressBar* TweenProgress::Bar() const {
    return progressBar ? progressBar.get() : object()->get<ProgressBar>();
}

void TweenProgress::setValue(const float& value) {
    // Without a bar the tween runs on and changes nothing.
    if (ProgressBar* bar = Bar()) bar->setValue(value);
}

TweenUISlider* TweenUISlider::Begin(Object* object, float duration, float newNumber) {
    object->getOrAdd<TweenUISlider>()->CurrentUISlider = object->get<Slider>();
    return beginTo<TweenUISlider>(object, duration, newNumber);
}

Slider* TweenUISlider::Bar() const {
    return CurrentUISlider ? CurrentUISlider.get() : object()->get<Slider>();
}

void TweenUISlider::setValue(const float& value) {
    if (Slider* slider = Bar()) slider->setValue(value);
}
