/*
 * Lays groups out one after another as a flat list of entries, and notes for each its line, title
 * and gap distance, from which the space before a line or distance is counted.
 */
#include "game/ui/lists/TitledGroups.h"

#include <algorithm>

RecycleEntries TitledGroups::Flatten(const std::vector<TitledGroup>& groups, int maxPerLine, float cellLength,
                                     float gap) {
    *this = {};
    this->gap = gap;
    RecycleEntries all;
    // Rounds up to whole lines with empty cells: five entries at three per line become 6.
    const auto completeLine = [&] { all.resize((all.size() + maxPerLine - 1) / maxPerLine * maxPerLine); };
    const bool titleIsEntry = gap <= 0;
    for (const TitledGroup& group : groups) {
        const int line = (static_cast<int>(all.size()) + (titleIsEntry ? 1 : 0)) / maxPerLine;
        lines.push_back(line);
        m_spTitleDict[line] = group.title;
        m_spDistList.push_back(cellLength * static_cast<float>(line) + WholeSpace());
        if (titleIsEntry) {
            all.push_back(group.title);
        } else if (group.entries.empty()) {
            // An empty cell keeps a line for the group, or the next one would begin on the same
            // line.
            all.emplace_back();
            m_allLineDataNull.insert(line);
        }
        completeLine();
        all.insert(all.end(), group.entries.begin(), group.entries.end());
        completeLine();
    }
    return all;
}

float TitledGroups::SpaceBeforeLine(int line) const {
    return gap * static_cast<float>(std::ranges::upper_bound(lines, line) - lines.begin());
}

float TitledGroups::SpaceBeforeDistance(float distance) const {
    return gap * static_cast<float>(std::ranges::upper_bound(m_spDistList, distance) - m_spDistList.begin());
}
