/*
 * Turns line counts into bar lengths and positions.
 */
#include "game/ui/lists/BarGeometry.h"

#include <algorithm>

ScrollBarGeometry ScrollBarGeometry::For(float track, int lines, int visibleLines, int firstVisibleLine) {
    if (lines < 1) return {};
    const auto partOf = [&](int count) {
        return static_cast<float>(std::clamp(count, 0, lines)) / static_cast<float>(lines) * track;
    };
    return {static_cast<int>(partOf(visibleLines)), partOf(firstVisibleLine)};
}

DragBarGeometry DragBarGeometry::For(int track, int shortest, int lines, int linesPerPage) {
    linesPerPage = std::max(linesPerPage, 1);
    // Rounds up: 10 lines at 4 a page are 3 pages, so track 300 gives length 100 and reach 100.
    const int pages = (lines + linesPerPage - 1) / linesPerPage;
    const int length = pages < 1 ? shortest : std::max(track / pages, shortest);
    const int reach = track / 2 - length / 2;
    return {length, static_cast<float>(reach)};
}
