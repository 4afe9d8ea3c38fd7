#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using Pixel = glm::u8vec4;  // red, green, blue, alpha; the colour is not multiplied by alpha

// A picture in memory, row by row from the top.
struct Image {
    Image() = default;
    explicit Image(glm::ivec2 size, Pixel fill = Pixel(0)) : size(size), pixels(size.x * size.y, fill) {}

    Pixel& at(int x, int y) { return pixels[y * size.x + x]; }  // y counts from the top
    const Pixel& at(int x, int y) const { return pixels[y * size.x + x]; }

    glm::ivec2 size{0, 0};
    std::vector<Pixel> pixels;
};

// None, with a warning in the log, if the bytes are no such picture.
std::optional<Image> readImage(std::string_view bytes);                    // PNG or JPEG
std::optional<Image> readSvg(std::string_view text, float pixelsPerUnit);  // drawn at this scale
std::optional<glm::ivec2> sizeOfSvg(std::string_view text);                // in its units
constexpr float SVG_PIXELS_PER_UNIT = 2;                                   // sharp on a large screen
std::string writePng(const Image& image);

// What the cameras have drawn; to be called within a frame, from Stage::Draw on, or between frames. Empty
// while drawing is switched off.
Image captureScreen();

}  // namespace engine
