// Lengths and places of the two bars of a recycled grid.
#pragma once

// The bar that only shows the place.
struct ScrollBarGeometry {
    int length = 0;
    float offset = 0;  // from the track's start

    static ScrollBarGeometry For(float track, int lines, int visibleLines, int firstVisibleLine);
};

// The bar that the player drags: one page of the list long, and moving about the track's middle.
struct DragBarGeometry {
    int length = 0;
    float reach = 0;  // from the middle to either end

    static DragBarGeometry For(int track, int shortest, int lines, int linesPerPage);
};
