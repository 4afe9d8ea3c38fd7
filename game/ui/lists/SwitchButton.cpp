/*
 * Flips `active` and shows `open` or `close` to match, skipping a missing sprite.
 */
#include "game/ui/lists/SwitchButton.h"

#include "engine/scene/Object.h"

void SwitchButton::Switch() {
    active = !active;
    UpdateUI();
}

void SwitchButton::UpdateUI() {
    if (open) open->object()->setActive(active);
    if (close) close->object()->setActive(!active);
}
