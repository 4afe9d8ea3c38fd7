// Where a command leads and which lock stands before it.
#pragma once

#include <optional>
#include <string>

#include "game/lobby/ScreenName.h"
#include "game/shell/CommandData.h"

struct Destination {
    ScreenName screen;
    bool showsItself = false;          // its preset activates it
    bool isCharacterSelector = false;  // which has an opener of its own
};

// None for a type that opens no screen.
std::optional<Destination> DestinationOf(const CommandData& command);

std::string LockKeyOf(const CommandData& command);  // in NextData
