#pragma once

#include <string>
#include <unordered_map>

#include "engine/draw/Painter.h"

namespace engine {

// The compiled shaders. One shader is compiled anew for each set of keywords and properties that it is used
// with.
class Painter::Programs {
  public:
    // Makes OpenGL paint with a material, whose texture repeats where `repeats` says so.
    void use(const Material& material, const glm::mat4& camera, const Clips& clips, bool repeats);

  private:
    struct Program {
        unsigned number;
        int camera, clips, softness, textureArea, colour, ambient;
    };

    const Program& programFor(const Material& material);
    void bindTexture(int unit, Texture* texture, bool repeats);

    std::unordered_map<std::string, Program> compiled;
    Texture white{Image({1, 1}, Pixel(255))};
};

}  // namespace engine
