#include "game/expedition/route/MainStoryProgress.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/lobby/rules/Progress.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ServerUtil.h"

namespace {

BattleMapData::Quests ArrivedQuests(BattleMapData::Quests quests) {
    std::erase_if(quests, [now = ServerUtil::serverTime()](const auto& quest) {
        return !quest->time().IsArrivedTime(now);
    });
    return quests;
}

BattleMapData::Quest FirstUnpassed(const BattleMapData::Quests& quests) {
    for (const auto& quest : quests)
        if (!ClientData::instance().IsPassedBattle(quest->areaID, quest->questID)) return quest;
    return nullptr;
}

}  // namespace

std::optional<MainStoryProgress> MainStoryProgress::Find() {
    Rows<BattleAreaInformation> areas = BattleAreaData::GetDataInfo(AreaCategory::MAIN);
    std::ranges::sort(areas, {}, &SerialDataInfo::id);
    MainStoryProgress progress;
    for (const auto& area : areas) {
        const BattleMapData::Quests all = BattleMapData::GetDataInfos(area->id, area.get());
        if (all.empty()) {
            engine::logError(engine::compose("The main story's area {0} has no quests.", area->id));
            return std::nullopt;
        }
        const BattleMapData::Quests quests = ArrivedQuests(all);
        if (const auto next = FirstUnpassed(quests))
            return MainStoryProgress{area->id, next->questID, false, next->forceBattle ? next : nullptr};
        progress = {area->id, -1, true};
        for (const auto& quest : quests)
            progress.latestQuestID = std::max(progress.latestQuestID, quest->questID);
    }
    return progress;
}

Row<BattleMapInformation> ForcedBirthdayQuest() {
    if (!Progress::IsTutorialOver()) return nullptr;
    const engine::DateTime now = ServerUtil::serverTime();
    for (const auto& [key, campaign] : ClientData::instance().campaignInfo) {
        if (!campaign || campaign->type != "birthday") continue;
        if (!campaign->time().IsArrivedTime(now) || campaign->viewTime().IsExpiredTime(now)) continue;
        const auto next = FirstUnpassed(ArrivedQuests(BattleMapData::GetDataInfos(campaign->areaID)));
        return next && next->forceBattle ? next : nullptr;
    }
    return nullptr;
}
