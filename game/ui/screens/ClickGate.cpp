/*
 * Judges clicks by their ids while a certain one is awaited. Widgets go through PassesClickGate,
 * which leaves the decision to a hook.
 */
#include "game/ui/screens/ClickGate.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/ui/UIHooks.h"

bool MatchesAwaitedEvent(const std::string& eventID, const std::string& targetID) {
    // "item%slot%" leaves "item", which is found in "item3". An id without the mark equals its
    // stem and then only an exact match counts.
    const std::string stem = engine::replaceAll(eventID, "%slot%", "");
    return eventID == targetID || (stem != eventID && targetID.find(stem) != std::string::npos);
}

bool IsAwaitedClick(const std::string& eventID, const engine::Component& widget, const std::string& id) {
    if (MatchesAwaitedEvent(eventID, id)) return true;
    engine::logWarning("In Tutorial: [Event] :" + eventID + " This: " + widget.object()->name + " ID: " + id);
    return false;
}

bool PassesClickGate(engine::Component& widget, const std::string& id) {
    const bool isExempt = id.find("devTool") != std::string::npos || id == "tutorialSkip";
    return isExempt || uiHooks.clickGate(widget, id);
}
