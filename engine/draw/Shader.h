#pragma once

#include <string_view>

namespace engine {

enum class Blending { Normal, Additive };

// A small program that gives each pixel of a mesh its colour.
struct Shader {
    std::string_view name;
    Blending blending;
    std::string_view paint;  // defines `vec4 paint()`, see Shaders.cpp

    static const Shader* find(std::string_view name);  // nullptr for an unknown one
    static const Shader& ofWidgets();
};

}  // namespace engine
