#pragma once

#include "engine/base/Fields.h"
#include "game/foundation/ProjectConfig.h"

// Quests, episodes and scenes of kind ADULT exist only in adult editions.
enum class EVENT_TYPE { NORMAL = 0, ADULT = 1 };
ENUM_NAMES(EVENT_TYPE, NORMAL, ADULT)

inline bool existsInEdition(EVENT_TYPE type) {
    return type != EVENT_TYPE::ADULT || ProjectConfig::isAdult;
}
