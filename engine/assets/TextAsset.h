#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace engine {

// A file that the game reads itself: text or any other bytes.
class TextAsset : public AssetBase {
  public:
    explicit TextAsset(std::string text) : text(std::move(text)) {}
    std::string text;
};

}  // namespace engine
