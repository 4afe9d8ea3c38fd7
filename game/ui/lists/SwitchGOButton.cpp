/*
 * Stores the state and passes it to one set of objects and its opposite to the other.
 */
#include "game/ui/lists/SwitchGOButton.h"

#include "game/foundation/SceneHelpers.h"

void SwitchGOButton::SetStatus(bool isOpen) {
    active = isOpen;
    UpdateUI();
}

void SwitchGOButton::UpdateUI() {
    MiscUtilities::SwitchState(open, active);
    for (engine::Object* shown : open_list) MiscUtilities::SwitchState(shown, active);
    // This set comes second, so an object in both last gets !active.
    MiscUtilities::SwitchState(close, !active);
    for (engine::Object* shown : close_list) MiscUtilities::SwitchState(shown, !active);
}
