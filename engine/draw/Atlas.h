#pragma once

#include <string>
#include <string_view>

#include "engine/base/Dictionary.h"
#include "engine/draw/Texture.h"

namespace engine {

// The parts of a frame that do not stretch with it.
struct Border {
    float left = 0, right = 0, top = 0, bottom = 0;
    bool isEmpty() const { return left == 0 && right == 0 && top == 0 && bottom == 0; }
};

// One picture of an atlas. Sizes are in units of the design: an atlas may hold more pixels than that, so that
// its pictures stay sharp on large screens.
struct AtlasFrame {
    glm::vec2 size{0, 0};
    Border border;
    glm::vec2 uvMin{0, 0}, uvMax{1, 1};  // bottom left and top right corner in the texture
};

// One texture with many pictures, found by name.
class Atlas : public AssetBase {
  public:
    AssetPtr<Texture> texture;
    Dictionary<std::string, AtlasFrame> frames;

    const AtlasFrame* find(std::string_view name) const;  // nullptr for an unknown one
};

}  // namespace engine
