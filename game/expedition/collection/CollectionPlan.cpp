/*
 * Plans upgrades of one collection ability without spending anything. The price of the next step
 * is cached in refineInfo and must be looked up again whenever ToLevel changes, as the
 * constructor, Upgrade() and Reset() do. The static functions pick the expeditions and tasks that
 * the screen shows.
 */
#include "game/expedition/collection/CollectionPlan.h"

#include "engine/base/Text.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/LookUp.h"

// Each ability has its own price table, found by offset: a base of 100 and an ability of value 2
// give 102. Without a profile the level stays 0.
CollectionPlan::CollectionPlan(const ExpeditionInformation& expedition, AbilityType ability)
    : maxLevel(ExpeditionCollection::GetMaxLevel(expedition.id)),
      expeditionID(expedition.id),
      abilityType(ability),
      refineType(expedition.refineType + static_cast<int>(ability)) {
    if (const auto& profile = ClientData::instance().myProfile)
        Level = ExpeditionCollection::GetAbilityLevel(*profile, expeditionID, ability);
    Reset();
}

int CollectionPlan::Owned() const {
    return refineInfo ? ClientData::instance().GetItemAmount(ItemID()) : 0;
}

bool CollectionPlan::Upgrade() {
    if (!CanUpgrade()) return false;
    // The cost is added before ToLevel moves, since the new lookup replaces the price. With 24
    // owned and steps of 10 and 15, the first passes (24 >= 10) and the second fails (24 < 15 +
    // 10).
    predictNeed += CalcualteConsumeNeed();
    ++ToLevel;
    LookUpPrice();
    return true;
}

void CollectionPlan::Reset() {
    predictNeed = 0;
    ToLevel = Level;
    // A default plan has no expedition and so looks up no price; without one CanUpgrade() is
    // false.
    if (expeditionID != -1) LookUpPrice();
}

void CollectionPlan::LookUpPrice() {
    refineInfo = RefineData::GetDataInfo(refineType, ToLevel, true);
}

std::string CollectionPlan::GetAbilityValueString(int level) const {
    const auto step =
        LookUp::first(ExpeditionCollection::GetCurve(expeditionID), &CurveAbilityInformation::ordinal, level);
    // A level that has no step on the curve, such as one past its end, reads "0".
    return step ? engine::compose("{0}", GetAbilityValue(*step, abilityType)) : "0";
}

std::vector<int> CollectionPlan::OpenExpeditions(int group) {
    std::vector<int> ids;
    for (const auto& info : ExpeditionData::GetDataInfosByGroup(group)) {
        const auto area = info->areaID > 0 ? ExpeditionAreaData::GetDataInfo(info->areaID) : nullptr;
        if (!area || !area->CanOpenArea() || isAmong(info->id, ids)) continue;
        // Still -1 after the call means that no area is left to pass. An expedition also needs an
        // area that can be opened.
        int noPassedArea = -1, noPassedQuest = -1;
        info->GetOneNoPassedID(&ClientData::instance().myQuestProgress, noPassedArea, noPassedQuest);
        if (noPassedArea == -1) ids.push_back(info->id);
    }
    return ids;
}

Rows<TaskInformation> CollectionPlan::TasksOf(int expeditionID, int group) {
    return LookUp::all(TaskData::GetTable(), [=](const Row<TaskInformation>& task) {
        if (task->taskType != TaskType::ExpeditionCollection || task->condition != "ability" ||
            task->condition2 != "expeditionCollection" || task->param1 != expeditionID ||
            task->param2 != group)
            return false;
        const TaskProgress* progress = ClientData::instance().GetTaskProgress(task->id);
        // A task outside its time stays in the list as long as its reward can be received.
        return task->time().IsInTime(ServerUtil::serverTime(), true) ||
               (progress && task->CanReceived(progress));
    });
}
