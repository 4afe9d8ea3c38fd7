/*
 * Gives each object a single listener to subscribe to, made on demand.
 */
#include "engine/widgets/EventListener.h"

#include "engine/scene/Object.h"

namespace engine {

EventListener& EventListener::of(Object* object) {
    return *object->getOrAdd<EventListener>();
}

}  // namespace engine
