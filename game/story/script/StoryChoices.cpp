/*
 * Tests the choices of a node against the player's flags.
 */
#include "game/story/script/StoryChoices.h"

#include <algorithm>

#include "engine/base/Log.h"

bool StoryChoices::WasMade(const EventNodeOption& choice) const {
    return !choice.pickFlagKey.empty() && hasFlag(choice.pickFlagKey);
}

const EventNodeOption* StoryChoices::Remembered() const {
    // If several choices were made, the first in the list counts.
    const auto made = std::ranges::find_if(options, [this](const auto& choice) { return WasMade(choice); });
    return made == options.end() ? nullptr : &*made;
}

bool StoryChoices::IsValid(int index) const {
    if (index < 0 || index >= std::ssize(options)) return false;
    const auto withoutKey = std::ranges::count(options, std::string(), &EventNodeOption::pickFlagKey);
    // Either all choices of a node have a key or none has; one key among three makes them all
    // invalid.
    if (withoutKey == 0 || withoutKey == std::ssize(options)) return !IsLocked(index);
    engine::logError("[EventMode] Pick Flag had not been set up correctly!");
    return false;
}

bool StoryChoices::WillBeRemembered(int index) const {
    // Needs an index in range.
    return !options[index].pickFlagKey.empty() && !WasMade(options[index]);
}
