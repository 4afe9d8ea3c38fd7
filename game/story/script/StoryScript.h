#pragma once

#include <optional>
#include <string_view>

#include "game/masterdata/records/UserInfo.h"
#include "game/story/script/EventNode.h"

// From the text of a story to nodes that know their way.
namespace StoryScript {

// What decides between the jumps of a node.
struct Audience {
    bool isAdult = true;
    std::optional<Gender> gender;  // none before the player has a profile

    static Audience Present();
};

std::string EditionWord(bool isAdult);

// None, after a log line, if the story is missing or no list of nodes.
std::optional<EventNodes> Load(const std::string& name);  // in the player's language
std::optional<EventNodes> Parse(std::string_view text, const std::string& name);

// Sets `index` and every `next`. One that an earlier linking has set stays unless a jump replaces it.
void Link(const EventNodes& nodes, const Audience& audience);
EventNode* Find(const EventNodes& nodes, const std::string& tag);

// The nodes up to `endIndex`, ready to be linked anew so that the story ends there.
EventNodes CutOff(const EventNodes& nodes, int startIndex, int endIndex);

}  // namespace StoryScript
