#pragma once

#include <string>

#include "engine/base/Date.h"

namespace engine {
class Label;
}

// For all that a player may have written, alone or inside a caption: "[FF0000]" is a name like any other.
void WritePlain(engine::Label* label, std::string text);

std::string LastSeenText(engine::TimeSpan away);
bool IsOwnUID(const std::string& uid);
