/*
 * Derives a guild's level and progress from its contribution, and its skill points from that
 * level.
 */
#include "game/masterdata/records/KnightInfo.h"

#include <algorithm>

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"

void KnightInfo::SetContribution(int value) {
    contribution = value;
    int curve = ConfigIntData::GetConfig("2_lobby_knight_expCurve", -1);
    _level = ExpCurveData::GetLevelByExp(value, curve);
    int levelStart = ExpCurveData::GetTotalExpByLevel(_level - 1, curve);
    int levelEnd = ExpCurveData::GetTotalExpByLevel(_level, curve);
    // If level 3 spans totals 300 to 600, a value of 450 gives 150 now and 300 for the level. A
    // levelEnd of 0 or below is passed on unchanged.
    _nowLevelContribution = value - levelStart;
    _nextLevelContribution = levelEnd > 0 ? levelEnd - levelStart : levelEnd;
}

int KnightInfo::GetRestKnightPoint(int usedPoint) const {
    // Each level grants one point: level 5 with three learned entries leaves 2.
    return _level - (usedPoint < 0 ? static_cast<int>(knightSkills.size()) : usedPoint);
}

int KnightInfo::GetKnightSkillLevel(int id) const {
    return static_cast<int>(std::ranges::count(knightSkills, id));
}
