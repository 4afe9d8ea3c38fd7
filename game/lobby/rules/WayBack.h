#pragma once

#include <string>

#include "game/shell/CommandData.h"

// Where the lobby leads a player who comes back from the last battle.
struct WayBack {
    enum class To { Hub, Command, CharacterStories, MainStory };

    To to = To::Hub;
    CommandData command = {};
    bool forgetsBattle = false;  // the record of the last battle is cleared then
    std::string assetID = {};    // of the character

    static WayBack Find();
};
