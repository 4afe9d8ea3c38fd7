#pragma once

// Which lines of a recycled grid have cells. The slots form a ring: line n is always shown by slot n modulo
// their number, and a window of that many lines follows the first visible one.
struct RecycleSlots {
    int m_dataArrangeNum = 0;   // lines of the data
    int m_fillCount = 0;        // lines that cover the view
    int m_floorFillCount = 0;   // lines that fit into it whole
    int m_maxArrangeNum = 0;    // slots
    int m_lastDataIndex = 0;    // the first visible line; negative once a short list was pulled
    int m_forwardCacheNum = 0;  // slots before that line

    static RecycleSlots For(int lines, float viewLength, float cellLength, int spareLines);

    bool AllFit() const { return m_dataArrangeNum <= m_floorFillCount; }

    void Rewind() { m_lastDataIndex = m_forwardCacheNum = 0; }
    bool ScrollTo(int firstVisibleLine);  // false if nothing has changed

    // The window; it may reach beyond the data.
    int MinIndex() const { return m_lastDataIndex - m_forwardCacheNum; }
    int SlotOf(int line) const;
    // What a slot shows. One whose turn is beyond the data keeps the line that it had before.
    int LineIn(int slot) const;
};
