/*
 * Makes the host object at the first request, or whenever the reference is empty, and has it
 * survive scene loads.
 */
#include "game/foundation/CoRoutineHub.h"

#include "engine/scene/Object.h"

namespace {

engine::Ref<CoRoutineHub> instance;

}  // namespace

CoRoutineHub* CoRoutineHub::GetInstance() {
    if (!instance) {
        engine::Object* object = engine::createObject("CoRoutineHub");
        object->surviveLoads();
        instance = object->add<CoRoutineHub>();
    }
    return instance;
}

bool CoRoutineHub::IsRunning() const {
    return object() && isEnabled();
}
