/*
 * Copies the target's position over in each late frame; without a target the object stays put.
 */
#include "game/ui/effects/behaviours/UIFollower.h"

void UIFollower::lateFrame() {
    if (target) object()->setPosition(target->position());
}
