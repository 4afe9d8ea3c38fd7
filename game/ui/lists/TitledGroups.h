#pragma once

#include <map>
#include <set>

#include "game/ui/lists/RecycleEntries.h"

struct TitledGroup {
    std::any title;
    RecycleEntries entries;
};

// Where the groups of a recycled grid begin. Each starts on a new line, behind a gap. With a positive gap,
// which has to be smaller than a cell, the title is drawn in it; otherwise the title is an entry on a line of
// its own, which a negative gap makes shorter.
class TitledGroups {
  public:
    // Gives the entries of all groups, each filled up to whole lines.
    RecycleEntries Flatten(const std::vector<TitledGroup>& groups, int maxPerLine, float cellLength,
                           float gap);
    void ForgetTitles() { m_spTitleDict.clear(); }

    const std::map<int, std::any>& titles() const { return m_spTitleDict; }  // by their lines
    const std::vector<float>& gapDistances() const { return m_spDistList; }
    bool IsEmptyGroup(int line) const { return m_allLineDataNull.contains(line); }

    // The gaps before a line, before a scroll distance, and all of them.
    float SpaceBeforeLine(int line) const;
    float SpaceBeforeDistance(float distance) const;
    float WholeSpace() const { return gap * static_cast<float>(lines.size()); }

  private:
    float gap = 0;
    std::vector<int> lines;  // that begin a group, ascending
    std::map<int, std::any> m_spTitleDict;
    std::vector<float> m_spDistList;  // how far the list has scrolled when each gap is passed
    std::set<int> m_allLineDataNull;
};
