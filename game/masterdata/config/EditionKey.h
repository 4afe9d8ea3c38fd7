#pragma once

#include <string>

#include "game/foundation/ProjectConfig.h"

// A key that ends in "@" differs from edition to edition: its rows bear the edition's symbol behind it.
inline bool IsEditionKey(const std::string& key) {
    return key.ends_with('@');
}
inline std::string EditionKey(const std::string& key) {
    return IsEditionKey(key) ? key + ProjectConfig::SYMBOL : key;
}
