#pragma once

#include <string>

#include "game/foundation/ProjectConfig.h"

// A key that ends in "@" differs from edition to edition: its rows bear the edition's symbol behind it.
inline std::string EditionKey(std::string key) {
    if (key.ends_with('@')) key += ProjectConfig::SYMBOL;
    return key;
}
