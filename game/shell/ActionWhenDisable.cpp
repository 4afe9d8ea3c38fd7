/*
 * Hands the component's own object to the stored handler on disabling.
 */
#include "game/shell/ActionWhenDisable.h"

void ActionWhenDisable::disabled() {
    callback(object());
}
