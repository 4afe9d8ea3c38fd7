/*
 * Runs the reset hooks one after the other; all must be set beforehand, as none is tested here.
 */
#include "game/foundation/ClearStaticData.h"

#include "game/foundation/FoundationHooks.h"

void ClearStaticData::started() {
    const auto& resets = foundationHooks.resets;
    resets.unlockAnimations();
    resets.markMapName();
    resets.popUpManager();
    resets.archiveProcessing();
    resets.requestGates();
    resets.dataTypeTable();
    resets.tutorialDebugFlag();
}
