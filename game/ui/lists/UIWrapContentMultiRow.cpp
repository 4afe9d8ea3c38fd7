/*
 * Lays items out in lines and works out each one's index from its position. created settles how
 * many go in a line, which place, announce and wrap all use, so it has to run before them.
 */
#include "game/ui/lists/UIWrapContentMultiRow.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Table.h"

void UIWrapContentMultiRow::created() {
    if (!Grid) Grid = object()->get<engine::Container>();
    if (!Grid) return;
    int perLine = RowNum;
    if (const auto* grid = dynamic_cast<engine::Grid*>(Grid.get())) perLine = grid->maxPerLine;
    if (const auto* table = dynamic_cast<engine::Table*>(Grid.get())) perLine = table->columns;
    // The children are counted only when the container's number differs from RowNum.
    if (std::exchange(RowNum, perLine) != perLine)
        objectSize = static_cast<int>(Grid->object()->childList().size());
    engine::logWarning(fmt::format("row num:{0}, objSize:{1}", RowNum, objectSize));
}

void UIWrapContentMultiRow::gather() {
    takeChildren();
    place();
}

void UIWrapContentMultiRow::place() {
    for (int i = 0; i < std::ssize(items); ++i) {
        if (!items[i]) continue;
        // With 3 in a line, item 7 goes to column 1, row -2; a horizontal list puts all in one
        // row.
        const glm::ivec2 cell =
            isHorizontal() ? glm::ivec2(i, 0) : glm::ivec2(i % PerLine(), -(i / PerLine()));
        items[i]->setLocalPosition({cell * itemSize, 0});
        announce(items[i], i);
    }
}

void UIWrapContentMultiRow::announce(engine::Object* item, int place) {
    const glm::vec3 position = item->localPosition();
    // The reverse of place: column 1 and row -2 give 1 + 3 * 2 = 7. Rows count downwards, hence
    // the absolute values.
    onInitializeItem(item, place, std::abs(indexAt(position.x)) + PerLine() * std::abs(indexAt(position.y)));
}

void UIWrapContentMultiRow::wrap() {
    wrapAround(static_cast<int>(items.size()) / PerLine());
}
