/*
 * Adds up frame times until they pass the delay, then destroys the object.
 */
#include "game/ui/effects/behaviours/DestroySceneObject.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void DestroySceneObject::TriggerDestroy() {
    object()->destroy();
}

void DestroySceneObject::frame() {
    if (delaySeconds <= 0) return;
    age += engine::time().frameTime;
    if (age <= delaySeconds) return;
    // Ends the countdown, so that a further frame would not trigger it again.
    delaySeconds = 0;
    TriggerDestroy();
}
