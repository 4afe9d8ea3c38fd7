/*
 * Works out how often an area can still be played today, translates between categories and tab
 * names, and finds areas by category. It also adapts the lock rules of AreaInformation to battle
 * areas: quests left out of the edition are waived, and prerequisites are named only in full.
 */
#include "game/masterdata/quests/BattleAreaData.h"

#include <algorithm>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace {

struct Tab {
    AreaCategory category;
    std::string_view name;
};
constexpr Tab tabs[] = {
    {AreaCategory::MAIN, "tab_0"}, {AreaCategory::OTHER, "tab_1"}, {AreaCategory::EVENT, "tab_2"}};

}  // namespace

int BattleAreaInformation::GetPlayLogLimit() const {
    const int limit = playLogLimit ? playLogLimit->playLogLimit : 0;
    // A benefit's result takes the place of the row's limit; without one the row's limit holds.
    return player().CalculateBenefit(limit, "times", "battle", id, -1).value_or(limit);
}

int BattleAreaInformation::RestDailyTimes(int logCount) const {
    if (!HasDailyLimit()) return -1;
    // HasDailyLimit has made sure above that playLogLimit holds a value.
    const int used = logCount < 0 ? player().GetPlayLogCount(playLogLimit->playLogKey) : logCount;
    // With a limit of 3 and 5 plays the rest is 0, not -2: negative results are kept for "without
    // limit".
    return std::max(0, GetPlayLogLimit() - used);
}

std::string BattleAreaInformation::GetCategory(Category category) {
    // Categories without a tab, such as PVP_ARENA, give an empty name.
    const Tab* tab = std::ranges::find(tabs, category, &Tab::category);
    return tab == std::end(tabs) ? "" : std::string(tab->name);
}

AreaCategory BattleAreaInformation::GetCategory(const std::string& tabName) {
    const Tab* tab = std::ranges::find(tabs, tabName, &Tab::name);
    return tab == std::end(tabs) ? Category::NONE : tab->category;
}

bool BattleAreaInformation::isWaived(int areaID, int questID) const {
    return BattleMapData::IsLeftOutOfEdition(areaID, questID);
}

QuestNames BattleAreaInformation::prerequisiteNames() const {
    // The base may return an area without a quest; such a half answer becomes no names at all.
    const QuestNames names = AreaInformation::prerequisiteNames();
    return names.quest.empty() ? QuestNames() : names;
}

Rows<BattleAreaInformation> BattleAreaData::GetDataInfo(AreaCategory category) {
    return selectRows([&](const Information& row) { return row.category == category; });
}

int BattleAreaData::GetLatestAreaByCategory(AreaCategory category) {
    const Row<Information> area = firstRow([&](const Information& row) { return row.category == category; });
    return area ? area->id : -1;
}
