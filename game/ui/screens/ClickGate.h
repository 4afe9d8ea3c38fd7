// While the tutorial waits for a certain click, no other one may pass. Widgets ask uiHooks.clickGate; the
// tutorial finds them by their ids and judges clicks with the rules here.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Equal ids match, and an awaited id with "%slot%" matches every id that contains the rest of it.
bool MatchesAwaitedEvent(const std::string& eventID, const std::string& targetID);

// The same for a click, with a warning if it is the wrong one.
bool IsAwaitedClick(const std::string& eventID, const engine::Component& widget, const std::string& id);

// What a widget asks before it takes a click. Developers' tools and the tutorial's own skip button always
// pass, and the tutorial hears nothing of them.
bool PassesClickGate(engine::Component& widget, const std::string& id);

// Enters a widget in the list of its kind, once, and drops those that are gone. Several may carry one id.
template <class Widget>
void RegisterWidget(std::vector<engine::Ref<Widget>>& registry, Widget* widget, const std::string& id) {
    if (id.empty()) return;
    std::erase_if(registry, [](const engine::Ref<Widget>& entry) { return !entry; });
    if (std::ranges::find(registry, widget, &engine::Ref<Widget>::get) == registry.end())
        registry.push_back(widget);
}
