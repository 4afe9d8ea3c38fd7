/*
 * Restarts the tweens found on the listed objects each time the component is enabled, unless that
 * is switched off.
 */
#include "game/ui/screens/UIViewAnimate.h"

#include "engine/motion/Tween.h"

void UIViewAnimate::enabled() {
    if (resetAnimateOnEable) ResetAnimate();
}

void UIViewAnimate::ResetAnimate() {
    if (startAnimate.empty()) return;
    // The tweens are gathered at the first run only, so objects added to startAnimate later aren't
    // picked up.
    if (!std::exchange(isTweenerInitialized, true))
        for (const auto& animated : startAnimate)
            if (animated)
                for (engine::Tween* tween : animated->getAll<engine::Tween>()) tweenerList.push_back(tween);
    for (const auto& tween : tweenerList)
        if (tween) tween->restart();
}

void UIViewAnimate::ResetToBeginning() {
    for (const auto& tween : tweenerList)
        if (tween) tween->resetToStart();
}
