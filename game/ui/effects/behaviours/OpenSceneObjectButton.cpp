/*
 * Flips the target's active state at each call and restarts the tween only when the target comes
 * on.
 */
#include "game/ui/effects/behaviours/OpenSceneObjectButton.h"

void OpenSceneObjectButton::enabled() {
    if (!target) return object()->setActive(false);
    // Looked up only while unset, so a tween given in the template is kept.
    if (!tweener) tweener = target->get<engine::Tween>();
}

void OpenSceneObjectButton::SwitchStatus() {
    if (!target) return;
    const bool shows = !target->isActive();
    target->setActive(shows);
    if (shows && tweener) tweener->restart();
}
