/*
 * A plain value type for areas in a plane with y pointing up. Nothing puts the corners in order,
 * so a negative size is possible and counts as empty.
 */
#pragma once

#include <glm/common.hpp>
#include <glm/vec2.hpp>

#include "engine/base/Fields.h"

namespace engine {

// An upright rectangle from its bottom left to its top right corner.
struct Rect {
    glm::vec2 min{0, 0}, max{0, 0};

    static Rect of(glm::vec2 centre, glm::vec2 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }

    float width() const { return max.x - min.x; }
    float height() const { return max.y - min.y; }
    glm::vec2 size() const { return max - min; }
    glm::vec2 centre() const { return (min + max) * 0.5f; }
    glm::vec2 at(glm::vec2 part) const { return min + size() * part; }  // (0, 0) to (1, 1)
    bool isEmpty() const { return max.x <= min.x || max.y <= min.y; }

    // The edges belong to it.
    bool contains(glm::vec2 point) const {
        return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y;
    }
    // Touching edges are not enough: 0 to 1 and 1 to 2 do not overlap.
    bool overlaps(const Rect& other) const {
        return min.x < other.max.x && other.min.x < max.x && min.y < other.max.y && other.min.y < max.y;
    }
    // An empty rectangle still counts with its corners, so start from the first real one; a
    // default Rect would pull in (0, 0).
    Rect joined(const Rect& other) const { return {glm::min(min, other.min), glm::max(max, other.max)}; }
    Rect joined(glm::vec2 point) const { return joined(Rect{point, point}); }

    bool operator==(const Rect&) const = default;
    FIELDS(Rect, void, min, max)
};

}  // namespace engine
