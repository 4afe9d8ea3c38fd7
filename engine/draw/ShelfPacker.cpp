/*
 * Puts each rectangle at the end of the lowest row that can take it, or opens a new row after the
 * last one.
 */
#include "engine/draw/ShelfPacker.h"

#include <algorithm>

namespace engine {

std::optional<glm::ivec2> ShelfPacker::place(glm::ivec2 rectangle) {
    const glm::ivec2 needed = rectangle + 1;
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves) {
        const bool fits = needed.y <= shelf.height && shelf.used + needed.x <= size.x;
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    const int top = shelves.empty() ? 0 : shelves.back().top + shelves.back().height;
    const bool canAdd = top + needed.y <= size.y && needed.x <= size.x;
    // For a needed height of 20 the bound is 27: a row of 28 is passed over while a new one fits.
    const bool wastes = best && best->height > needed.y * 5 / 4 + 2;
    if (canAdd && (!best || wastes)) best = &shelves.emplace_back(top, needed.y, 0);
    if (!best) return std::nullopt;
    const glm::ivec2 place(best->used, best->top);
    best->used += needed.x;
    return place;
}

}  // namespace engine
