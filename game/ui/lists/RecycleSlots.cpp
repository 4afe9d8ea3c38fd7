#include "game/ui/lists/RecycleSlots.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Rounding.h"

RecycleSlots RecycleSlots::For(int lines, float viewLength, float cellLength, int spareLines) {
    RecycleSlots slots;
    slots.m_dataArrangeNum = lines;
    slots.m_fillCount = engine::cut(std::ceil(viewLength / cellLength));
    slots.m_floorFillCount = engine::cut(viewLength / cellLength);
    slots.m_maxArrangeNum = std::min(lines, slots.m_fillCount + spareLines);
    return slots;
}

bool RecycleSlots::ScrollTo(int line) {
    if (line == m_lastDataIndex) return false;
    line = std::min(line, m_dataArrangeNum - m_fillCount);
    if (line == m_lastDataIndex) return false;
    // Going back keeps one line ready before the view, if the lines that a view shows in part leave a slot
    // for it. Going forward gives it up to reach the last one.
    if (line < m_lastDataIndex)
        m_forwardCacheNum = line >= 1 && m_maxArrangeNum > m_fillCount + 1 ? 1 : 0;
    else if (line + m_maxArrangeNum == m_dataArrangeNum)
        m_forwardCacheNum = 0;
    m_lastDataIndex = line;
    return true;
}

int RecycleSlots::SlotOf(int line) const {
    return (line % m_maxArrangeNum + m_maxArrangeNum) % m_maxArrangeNum;
}

int RecycleSlots::LineIn(int slot) const {
    const int first = std::clamp(MinIndex(), 0, m_dataArrangeNum - m_maxArrangeNum);
    return first + SlotOf(slot - first);
}
