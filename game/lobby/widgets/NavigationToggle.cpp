/*
 * Sends a tap either to a tutorial's way for the same button or through the normal toggling.
 */
#include "game/lobby/widgets/NavigationToggle.h"

#include "engine/scene/Object.h"
#include "game/lobby/commands/WayFromDefeat.h"

void NavigationToggle::onClick() {
    if (const auto* opener = object()->get<OpenLobbyUIButton>())
        if (WayFromDefeat* way = WayFromDefeat::ShownFor(*opener)) return way->Trigger();
    // Switched off without an event, so that the base's click starts from "off" even if the toggle
    // was on.
    setSilently(false);
    UIToggle::onClick();
    if (value()) onChosen();
}
