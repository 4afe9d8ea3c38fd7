#include "game/masterdata/quests/MainInfo.h"

#include "engine/scene/Runtime.h"
#include "game/masterdata/quests/BattleAreaData.h"

namespace MainInfo {

namespace {

struct MainAreas {
    int lowestID = -1;
    bool areSeveral = false;
};

// Once found, it stays for the rest of the run.
const MainAreas& mainAreas() {
    MainAreas& known = engine::Runtime::current().part<MainAreas>();
    if (known.lowestID != -1) return known;
    const Rows<BattleAreaInformation> areas = BattleAreaData::GetDataInfo(AreaCategory::MAIN);
    if (!areas.empty()) known = {std::ranges::min(areas, {}, &SerialDataInfo::id)->id, areas.size() > 1};
    return known;
}

}  // namespace

int areaID() {
    return mainAreas().lowestID;
}

bool hasMultiArea() {
    return mainAreas().areSeveral;
}

}  // namespace MainInfo
