/*
 * Makes the tick follow `active` and reports each switch to the callback.
 */
#include "game/ui/lists/CheckBox.h"

#include "engine/scene/Object.h"

void CheckBox::enabled() {
    // A box without a tick hides itself.
    if (tick)
        tick->object()->setActive(active);
    else
        object()->setActive(false);
}

void CheckBox::SwitchStatus() {
    active = !active;
    if (tick) tick->object()->setActive(active);
    clkCB(active);
}
