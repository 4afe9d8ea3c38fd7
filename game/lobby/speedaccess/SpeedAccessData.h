#pragma once

#include <optional>
#include <string>

#include "game/shell/CommandData.h"

// A row in a list of ways to something. Texts and id that it leaves empty are those of its command.
struct SpeedAccessData {
    std::string title = {}, subTitle = {};
    std::string UID = {};                     // rows are sorted by it
    std::string iconName = {};                // "bundle/atlas/sprite"
    std::optional<CommandData> command = {};  // none for a heading
};
