/*
 * Lays children out in a grid in two passes. The first measures each child and widens its column
 * and row to fit; the second moves each child so that its content meets the aligned point of its
 * cell. The grid hangs down from y = 0 and is shifted by the pivot's point.
 */
#include "engine/widgets/Table.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/ContentBounds.h"

namespace engine {

namespace {

// The columns or the rows of a table.
struct Lanes {
    explicit Lanes(size_t count) : sizes(count), starts(count) {}

    void fit(size_t lane, float size) { sizes[lane] = std::max(sizes[lane], size); }

    // Gives the length of all.
    float lineUp(float gap) {
        // Needs at least one lane and all fit() calls done. Sizes 50 and 30 with a gap of 10 start
        // at 0 and 60 and give 90.
        for (size_t i = 1; i < sizes.size(); ++i) starts[i] = starts[i - 1] + sizes[i - 1] + gap;
        return starts.back() + sizes.back();
    }

    std::vector<float> sizes, starts;
};

}  // namespace

void Table::place(const std::vector<Object*>& children) {
    const size_t count = children.size();
    if (count == 0) return;
    const size_t perRow = columns > 0 ? std::min<size_t>(columns, count) : count;
    // The number of rows is rounded up: 7 children at 3 per row need 3.
    Lanes across(perRow), down((count + perRow - 1) / perRow);

    std::vector<Rect> contents;
    for (size_t i = 0; i < count; ++i) {
        // A child without bounds counts as a point at its own position.
        contents.push_back(
            boundsInParent(*children[i]).value_or(Rect::of(children[i]->localPosition(), {0, 0})));
        across.fit(i % perRow, contents[i].width());
        down.fit(i / perRow, contents[i].height());
    }

    const Rect whole{{0, -down.lineUp(padding.y)}, {across.lineUp(padding.x), 0}};
    const glm::vec2 origin = whole.at(partOf(pivot)), part = partOf(cellAlignment);
    for (size_t i = 0; i < count; ++i) {
        const size_t column = i % perRow, row = i / perRow;
        const float left = across.starts[column], top = -down.starts[row];
        const Rect cell{{left, top - down.sizes[row]}, {left + across.sizes[column], top}};
        // A difference from where the content is now, so placing again what already stands right
        // moves nothing.
        const glm::vec2 way = cell.at(part) - origin - contents[i].at(part);
        children[i]->setLocalPosition(children[i]->localPosition() + glm::vec3(way, 0));
    }
}

}  // namespace engine
