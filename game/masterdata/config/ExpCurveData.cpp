/*
 * Converts total experience to levels and back. After a load the rows are grouped by curve and
 * sorted, and the searches depend on that order. The functions for progress inside a level first
 * settle curve and level through levelOf, then take differences of totals: a level starts at the
 * total of the level before it and ends at its own.
 */
#include "game/masterdata/config/ExpCurveData.h"

#include <algorithm>

namespace {

struct Level {
    int curve;
    int level;
};

Level levelOf(int curve, int experience, int level) {
    // Settled first, because the level is looked up on this curve.
    if (curve == -1) curve = 0;
    return {curve, level == -1 ? ExpCurveData::GetLevelByExp(experience, curve) : level};
}

}  // namespace

void ExpCurveData::loaded() {
    curves.clear();
    for (const Row<ExpCurveInformation>& row : GetTable()) curves[row->curve].push_back(row);
    // The binary search by experience needs ascending totals, and the last row has to be the
    // highest level; the order in the file doesn't matter for either.
    for (auto& [curve, rows] : curves)
        std::ranges::stable_sort(rows, {},
                                 [](const Row<ExpCurveInformation>& row) { return row->totalExperience; });
}

const Rows<ExpCurveInformation>& ExpCurveData::GetDataInfos(int curve) {
    // Static, since the caller gets a reference that has to outlive this call.
    static const Rows<ExpCurveInformation> none;
    const auto& curves = GetInstance().curves;
    auto found = curves.find(curve);
    if (found != curves.end()) return found->second;
    engine::logWarning("Missing ExpCurve Information: " + std::to_string(curve));
    return none;
}

int ExpCurveData::GetLevelByExp(int totalExp, int curve) {
    const Rows<ExpCurveInformation>& rows = GetDataInfos(curve);
    if (totalExp < 0 || rows.empty()) return 1;
    // The first total above the experience belongs to the current level. If levels 1, 2 and 3 end
    // at 100, 300 and 600, then 99 is level 1, 100 is already level 2, and 600 is past the end and
    // gives 4.
    auto row = std::ranges::upper_bound(
        rows, totalExp, {}, [](const Row<ExpCurveInformation>& row) { return row->totalExperience; });
    return row == rows.end() ? rows.back()->level + 1 : (*row)->level;
}

int ExpCurveData::GetTotalExpByLevel(int level, int curve) {
    const Rows<ExpCurveInformation>& rows = GetDataInfos(curve);
    if (rows.empty()) return 0;
    auto row = std::ranges::find(rows, level, [](const Row<ExpCurveInformation>& row) { return row->level; });
    if (row != rows.end()) return (*row)->totalExperience;
    // With the same curve, level 4 gives 600, and level 0 gives 0, which is where level 1 starts.
    return rows.back()->level < level ? rows.back()->totalExperience : 0;
}

int ExpCurveData::GetExpOfNowLevel(int curve, int experience, int level) {
    Level now = levelOf(curve, experience, level);
    return experience - GetTotalExpByLevel(now.level - 1, now.curve);
}

int ExpCurveData::GetExpOfNextLevel(int curve, int experience, int level) {
    Level now = levelOf(curve, experience, level);
    return GetTotalExpByLevel(now.level, now.curve) - GetTotalExpByLevel(now.level - 1, now.curve);
}

double ExpCurveData::GetNowLevelRatioByExp(int curve, int experience, int level) {
    Level now = levelOf(curve, experience, level);
    int span = GetExpOfNextLevel(now.curve, experience, now.level);
    if (span == 0) return now.level - 1;  // past the last level there is nothing to gain
    // With 150 on that curve, level 2 has gained 50 of 200, so the result is 0.25 + 2 - 1 = 1.25:
    // the whole part counts the finished levels.
    return static_cast<double>(GetExpOfNowLevel(now.curve, experience, now.level)) / span + now.level - 1;
}
