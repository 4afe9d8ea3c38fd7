/*
 * Puts SVG text together and measures what it covers. Elements are moved and scaled by placed,
 * given their line by inPartsLine and made a document by svgOf. For boundsOf such a document is
 * drawn small and its pixels are searched, which spares working out the shapes.
 */
#include "tools/characters/Svg.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <map>

#include "engine/draw/Image.h"

namespace characters {

namespace {

constexpr int REACH = 400, GRAIN = 4;  // parts are measured in a square, in steps of so many units
// The square reaches from -200 to 200 across and from -340 to 60 down. What lies outside is not
// measured.
constexpr float LEFT = -200, TOP = -340, MARGIN = 3;

// Each of the 100 by 100 pixels stands for 4 by 4 units. If columns 45 to 54 and rows 60 to 84 are
// painted, the box is -23, -103, 46, 106, with the margin of 3 on each side.
Box measure(const std::string& elements) {
    constexpr int side = REACH / GRAIN;
    const engine::Image image = engine::readSvg(svgOf(elements, {LEFT, TOP, REACH, REACH}, side), 1).value();
    int left = side, top = side, right = 0, bottom = 0;
    const engine::Pixel* pixel = image.pixels.data();
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            if (pixel++->a == 0) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = y + 1;
        }
    // Any painted pixel makes right at least 1, so 0 means a blank picture. It still gets a small
    // box, so that its sprite has a size.
    if (right == 0) return {0, 0, 2, 2};
    return {LEFT + left * GRAIN - MARGIN, TOP + top * GRAIN - MARGIN, (right - left) * GRAIN + 2 * MARGIN,
            (bottom - top) * GRAIN + 2 * MARGIN};
}

}  // namespace

// Scales first and moves afterwards, so x and y are in the units of the surroundings.
std::string placed(std::string_view elements, float x, float y, float scale) {
    return fmt::format("<g transform=\"translate({} {}) scale({})\">\n{}</g>\n", x, y, scale, elements);
}

std::string inPartsLine(std::string_view elements) {
    return fmt::format("<g stroke-width=\"2\" stroke-linejoin=\"round\" stroke-linecap=\"round\">\n{}</g>\n",
                       elements);
}

// A view 80 wide and 100 high at width 320 is scaled by 4 and becomes 400 high. The line's width
// is set outside the scaled group, so lines grow with the parts.
std::string svgOf(std::string_view elements, const Box& view, float width) {
    const float scale = width / view[2];
    return fmt::format("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{}\" height=\"{}\">\n{}</svg>\n",
                       width, std::round(view[3] * scale),
                       inPartsLine(placed(elements, -view[0] * scale, -view[1] * scale, scale)));
}

// Drawing is slow and the same elements are asked for repeatedly, while sorting a sheet for
// instance, so results are kept until the program ends. The map has no lock: call this from one
// thread.
Box boundsOf(const std::string& elements) {
    static std::map<std::string, Box> measured;
    const auto [entry, isNew] = measured.try_emplace(elements);
    if (isNew) entry->second = measure(elements);
    return entry->second;
}

}  // namespace characters
