/*
 * Decides whether an area is open and words what keeps it locked. GetLockStatus gathers the
 * reasons, asking CanOpenArea about the prerequisite quests and prerequisiteNames for the names to
 * mention. Derived classes can change the outcome through isWaived and prerequisiteNames.
 */
#include "game/masterdata/quests/AreaInformation.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/AreaNames.h"

bool AreaInformation::CanOpenArea(const QuestProgress* progress) const {
    if (preBattle.empty()) return true;
    bool isOpen = false;
    for (const auto& [areaKey, questIDs] : preBattle) {
        const auto* entered = progressOrPlayers(progress).get(areaKey);
        if (!entered) break;
        for (const int questID : questIDs) {
            if (isWaived(areaOfKey(areaKey), questID)) {
                isOpen = true;
                continue;
            }
            const std::vector<int>* stars = entered->get(std::to_string(questID));
            // Leaves only this area's list; the walk goes on with the next area and keeps the
            // result so far.
            if (!stars) break;
            // Overwrites the earlier result: a quest with stars followed by one entered without
            // stars gives false.
            isOpen = !stars->empty();
        }
    }
    return isOpen;
}

void AreaInformation::GetLockStatus(std::string& lockReason, bool& isLock) const {
    LockReasons reasons;
    reasons.addUnlessInTime(*this);
    if (player().GetLevel() < level)
        reasons.add(engine::compose(Caption::Get("2_lobby_areaLock_level"), level));
    if (!CanOpenArea()) reasons.addPrerequisite(preBattle, prerequisiteNames());
    lockReason = reasons.text;
    isLock = reasons.isLock;
}

QuestNames AreaInformation::prerequisiteNames() const {
    QuestNames names;
    for (const auto& [areaKey, questIDs] : preBattle) {
        const std::optional<std::string> area = areaName(areaOfKey(areaKey));
        if (!area) continue;
        // Kept as the fallback while later areas are searched for a quest with a row.
        names.area = *area;
        if (questIDs.empty()) continue;
        if (const auto quest = questName(areaOfKey(areaKey), questIDs.front())) return {*area, *quest};
    }
    return names;
}
