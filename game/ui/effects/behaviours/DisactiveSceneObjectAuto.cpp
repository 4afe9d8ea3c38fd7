/*
 * Adds up frame times and hides the object once they exceed `Life`; enabling it starts the count
 * anew.
 */
#include "game/ui/effects/behaviours/DisactiveSceneObjectAuto.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void DisactiveSceneObjectAuto::frame() {
    age += engine::time().frameTime;
    if (age > Life) object()->setActive(false);
}
