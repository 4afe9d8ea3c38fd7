/*
 * Offers calls without arguments, each of which goes straight to the object that the component
 * sits on.
 */
#include "game/ui/effects/behaviours/AutoSceneObject.h"

#include "engine/scene/Object.h"

void AutoSceneObject::DestorySelf() {
    object()->destroy();
}

void AutoSceneObject::ActiveSelf() {
    object()->setActive(true);
}

void AutoSceneObject::DisactiveSelf() {
    object()->setActive(false);
}
