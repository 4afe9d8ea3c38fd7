/*
 * Writes a fixed line to the log, so that a bound event can be seen to fire.
 */
#include "game/ui/effects/behaviours/LifecycleTrigger.h"

#include "engine/base/Log.h"

void LifecycleTrigger::TriggerLog() {
    engine::logInfo("Trigger Log");
}
