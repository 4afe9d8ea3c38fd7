#pragma once

#include <string>

#include "engine/base/EnumNames.h"

// The channels of the chat. They travel by name.
enum class ChatType { system = 0, global = 1, knight = 2, personal = 3, marquee = 4, card = 5, none = 999 };
ENUM_NAMES(ChatType, system, global, knight, personal, marquee, card, none)

// Whether a request asks for a whole conversation or for what is new.
enum class ChatTag { all = 0, update = 1 };
ENUM_NAMES(ChatTag, all, update)

// The key under which the last line read of a conversation is remembered.
inline std::string GetTalkIDKey(ChatType type, const std::string& uid) {
    bool hasPartner = type == ChatType::knight || type == ChatType::personal || type == ChatType::card;
    return hasPartner ? engine::enumName(type) + "_" + uid : engine::enumName(type);
}
