// What a quest's units and its grid tell about it.
#include <algorithm>
#include <set>

#include "game/masterdata/quests/BattleMapData.h"

namespace {

// Both tests matter, because the id alone does not say which side the place is on.
bool isPlayersSlot(const MapPoint& point) {
    return point.type() == MapPointType::Teammate && point.id == MapPoint::playersSlot;
}

}  // namespace

bool BattleMapInformation::hasBoss() const {
    return std::ranges::any_of(pointObject, &MapPoint::isBoss);
}

bool BattleMapInformation::IsGvGBattle() const {
    return std::ranges::any_of(pointObject, [](const MapPoint& point) { return point.battle >= 0; });
}

// Counts distinct battle numbers, with -1 as one of them. Units that all keep the default give 1,
// units in battles 0 and 1 give 2, and a quest without units gives 0.
int BattleMapInformation::BattleCount() const {
    std::set<int> battles;
    for (const MapPoint& point : pointObject) battles.insert(point.battle);
    return static_cast<int>(battles.size());
}

// Units of any side count here, not just enemies.
bool BattleMapInformation::IsEnemyWave() const {
    return std::ranges::any_of(pointObject, [](const MapPoint& point) { return point.wave >= 1; });
}

bool BattleMapInformation::MyTeamHasMultiWave() const {
    constexpr int slotsOfTeamInWaves = 12;
    // The number must match exactly; 11 or 13 places for the player's team do not count as waves.
    return std::ranges::count_if(pointObject, isPlayersSlot) == slotsOfTeamInWaves;
}

std::optional<std::vector<int>> BattleMapInformation::GetMyTeammateWave() const {
    std::vector<int> waves;
    for (const MapPoint& point : pointObject)
        if (isPlayersSlot(point)) waves.push_back(point.wave);
    // Nothing is returned when no place has a wave of 1 or more, which includes a quest without
    // places for the player. Otherwise the waves follow the order of the units, those below 1
    // included.
    if (std::ranges::all_of(waves, [](int wave) { return wave < 1; })) return std::nullopt;
    return waves;
}

// Ids repeat when a card stands in several places, and the player's own places appear as -1.
std::vector<int> BattleMapInformation::GetMembers(PointType pointType) const {
    std::vector<int> ids;
    for (const MapPoint& point : pointObject)
        if (point.type() == pointType) ids.push_back(point.id);
    return ids;
}

int BattleMapInformation::GetPointCount(PointType pointType) const {
    return static_cast<int>(std::ranges::count(pointObject, pointType, &MapPoint::type));
}

bool BattleMapInformation::IsRolePlay() const {
    // True when no unit at all leaves its place to the player's team, whatever its type.
    return std::ranges::count(pointObject, MapPoint::playersSlot, &MapPoint::id) == 0;
}

bool BattleMapInformation::IsBossQuest() const {
    return _teamType == BATTLE_TYPE::PVE_WB || _teamType == BATTLE_TYPE::PVE_RB;
}

bool BattleMapInformation::HasRoad(int index) const {
    return index >= 0 && index < std::ssize(terrain) && terrain[index] > 0;
}

int BattleMapInformation::GetGridTypeID(int x, int y) const {
    const int index = x * width + y;
    return index >= 0 && index < std::ssize(terrain) ? terrain[index] : 0;
}

void BattleMapInformation::GetPositionByIdx(int index, int& x, int& y) const {
    // At least one column is assumed, as a width of 0 would divide by zero. With a width of 4,
    // index 6 is x 2 and y 1.
    const int columns = std::max(width, 1);
    x = index % columns;
    y = index / columns;
}

const MapPoint* BattleMapInformation::GetPoint(int index) const {
    int x = 0, y = 0;
    GetPositionByIdx(index, x, y);
    return GetPoint(x, y);
}

const MapPoint* BattleMapInformation::GetPoint(int x, int y) const {
    for (const MapPoint& point : pointObject)
        if (point.x == static_cast<float>(x) && point.y == static_cast<float>(y)) return &point;
    return nullptr;
}

MapPointType BattleMapInformation::GetPointType(int index) const {
    const MapPoint* point = GetPoint(index);
    return point ? point->type() : PointType::Empty;
}
