/*
 * Answers how much of a kind of points is left, how much a purchase restores and under which
 * play-log key purchases are counted. The values come from the player's profile or from the quest
 * passed in, depending on the row.
 */
#include "game/masterdata/things/DefPointData.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/UserInfo.h"

std::string DefPointInformation::GetPlayLogKey(const std::vector<int>& paramList) const {
    // Each parameter is appended after an underscore: "x" with 3 and 7 becomes "x_3_7".
    std::string fullKey = playLogKey;
    for (const int param : paramList) fullKey += "_" + std::to_string(param);
    return fullKey;
}

int DefPointInformation::GetPointByInfo(const BattleMapInformation* questInfo) const {
    if (isPoint) {
        const auto profile = player().profile();
        if (!profile) return 0;
        // Action points have a getter of their own; the other kinds are read by key and cut to
        // int.
        return key == UserInfo::AP_KEY ? profile->GetActionPoint() : static_cast<int>(profile->GetPoint(key));
    }
    const bool isPerQuest = key == "sp_battletimes";
    if (isPerQuest && questInfo) return questInfo->RestDailyTimes();
    engine::logError(isPerQuest ? "questInfo is null." : "Didn't maintain this key.");
    return -1;
}

int DefPointInformation::GetRecoverPointByInfo(const BattleMapInformation* questInfo) const {
    // Without a quest the -1 itself is returned, so callers must expect it.
    return consume_times == -1 && questInfo ? questInfo->GetPlayLogLimit() : consume_times;
}

std::string DefPointInformation::GetActionName() const {
    return LanguageLoader::GetCaption(actionName);
}

Row<DefPointInformation> DefPointData::GetDataInfo(const std::string& key) {
    return orWarning(firstRow([&](const Information& row) { return row.key == key; }),
                     "Missing DefPointData Information. key:{0}", key);
}

Row<DefPointInformation> DefPointData::GetDataInfo(Type type) {
    // The enum's number is the row id: tp_castle looks up row 10.
    return orWarning(findRow(static_cast<int>(type)), "Missing DefPointData Information. type:{0}", type);
}
