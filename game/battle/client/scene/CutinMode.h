#pragma once

#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"

// The player's setting of when an ultimate plays its cut-in.
enum class CutinMode { Once = 0, Always = 1, Never = 2 };

inline CutinMode GetCutinMode() {
    return static_cast<CutinMode>(ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_battle_cutin));
}

inline void SetCutinMode(CutinMode mode) {
    ClientConfig::Set(ClientConfigKey::ForNumber::system_battle_cutin, static_cast<int>(mode));
}
