#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "game/masterdata/EventType.h"

// An episode or a piece of gossip.
struct CharacterStory {
    std::string name;
    EVENT_TYPE isAdult = EVENT_TYPE::NORMAL;
    std::string outline = {};
    std::vector<int> tags = {};
};

// Plays it, or tells that this edition doesn't have it. `finished` runs after either.
void PlayCharacterStory(const CharacterStory& story, engine::Handler<> finished = {});
