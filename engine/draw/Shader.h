#pragma once

#include <string>
#include <string_view>

namespace engine {

enum class Blending { Normal, Additive };

// A small program that paints triangles. All there are stand in Shaders.cpp.
class Shader {
  public:
    static const Shader* find(std::string_view name);  // nullptr for an unknown one
    static const Shader& ofWidgets();

    const std::string name;
    const Blending blending;
    const std::string_view fragment;  // the part that gives a pixel its colour

    Shader(std::string name, Blending blending, std::string_view fragment)
        : name(std::move(name)),
          blending(blending),
          fragment(fragment) {}
    Shader(const Shader&) = delete;
};

}  // namespace engine
