/*
 * Places children by their index, row by row, and shifts them all so that the pivot falls on the
 * grid's own position.
 */
#include "engine/widgets/Grid.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace engine {

void Grid::place(const std::vector<Object*>& children) {
    const int count = static_cast<int>(children.size());
    if (count == 0) return;
    const int columns = maxPerLine > 0 ? std::min(maxPerLine, count) : count;
    const glm::vec2 step(cellWidth, -cellHeight);
    const glm::vec2 lastCell(columns - 1, (count - 1) / columns);
    // In cells: five children in rows of three have lastCell (2, 1), so a centred pivot gives (1,
    // 0.5).
    const glm::vec2 origin = lastCell * glm::vec2(partOf(pivot).x, 1 - partOf(pivot).y);
    for (int i = 0; i < count; ++i) {
        const glm::vec2 cell(i % columns, i / columns);
        children[i]->setLocalPosition({(cell - origin) * step, children[i]->localPosition().z});
    }
}

}  // namespace engine
