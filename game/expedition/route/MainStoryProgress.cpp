/*
 * Works out from the quest tables and the player's passed battles which quest comes next, in the
 * main story and in a birthday campaign. Both searches use NextQuest, which takes the first quest
 * in table order that is not passed and can be entered now. The result is computed afresh at each
 * call, and nothing is stored between calls.
 */
#include "game/expedition/route/MainStoryProgress.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/lobby/rules/Progress.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ServerUtil.h"

namespace {

bool IsPassed(const BattleMapInformation& quest) {
    return ClientData::instance().IsPassedBattle(quest.areaID, quest.questID);
}

// The first one left, of those that can be entered now: a story without a date may follow a quest that opens
// later.
BattleMapData::Quest NextQuest(const BattleMapData::Quests& quests) {
    const engine::DateTime now = ServerUtil::serverTime();
    for (const auto& quest : quests) {
        if (IsPassed(*quest) || !quest->time().IsArrivedTime(now)) continue;
        if (quest->IsInTime() && quest->CanOpenQuest()) return quest;
    }
    return nullptr;
}

bool IsLocked(const BattleAreaInformation& area) {
    std::string reason;
    bool isLocked = false;
    area.GetLockStatus(reason, isLocked);
    return isLocked;
}

}  // namespace

std::optional<MainStoryProgress> MainStoryProgress::Find() {
    Rows<BattleAreaInformation> areas = BattleAreaData::GetDataInfo(AreaCategory::MAIN);
    std::ranges::sort(areas, {}, &SerialDataInfo::id);
    // If nothing has been passed, area 0 is returned, which IdleGame treats as having no quest to
    // show or enter.
    std::pair latest(0, -1);  // the area and the quest
    for (const auto& area : areas) {
        const BattleMapData::Quests quests = BattleMapData::GetDataInfos(area->id, area.get());
        if (quests.empty()) {
            engine::logError(engine::compose("The main story's area {0} has no quests.", area->id));
            return std::nullopt;
        }
        // A locked area does not end the search: a later area may still offer a quest, and the
        // locked one's passed quests count for latest.
        if (const auto next = IsLocked(*area) ? nullptr : NextQuest(quests))
            return MainStoryProgress{area->id, next->questID, false, next->forceBattle ? next : nullptr};
        for (const auto& quest : quests)
            if (IsPassed(*quest)) latest = std::max(latest, std::pair(area->id, quest->questID));
    }
    return MainStoryProgress{latest.first, latest.second, true};
}

Row<BattleMapInformation> ForcedBirthdayQuest() {
    if (!Progress::IsTutorialOver()) return nullptr;
    const engine::DateTime now = ServerUtil::serverTime();
    for (const auto& [key, campaign] : ClientData::instance().campaignInfo) {
        if (!campaign || campaign->type != "birthday") continue;
        // The campaign must have begun, but it counts until its view time ends, not its own time.
        if (!campaign->time().IsArrivedTime(now) || campaign->viewTime().IsExpiredTime(now)) continue;
        const auto next = NextQuest(BattleMapData::GetDataInfos(campaign->areaID));
        // The first running birthday campaign decides: if its next quest is not forced, later
        // campaigns are not looked at.
        return next && next->forceBattle ? next : nullptr;
    }
    return nullptr;
}
