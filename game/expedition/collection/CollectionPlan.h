#pragma once

#include "game/masterdata/things/RefineData.h"
#include "game/userdata/AbilityType.h"

class ExpeditionInformation;
class TaskInformation;

// The steps that are planned for one ability of an expedition's collection. Each plan counts alone: two that
// cost the same item don't share it.
class CollectionPlan {
  public:
    int Level = 0;    // as the server has it
    int ToLevel = 0;  // never below
    int maxLevel = -1;
    int predictNeed = 0;  // what the planned steps cost together

    CollectionPlan() = default;
    CollectionPlan(const ExpeditionInformation& expedition, AbilityType ability);

    // Of the next step; without a price for it the item and the cost are -1, and nothing is owned.
    int ItemID() const { return refineInfo ? refineInfo->id_require1 : -1; }
    int CalcualteConsumeNeed() const { return refineInfo ? refineInfo->amount_require1 : -1; }
    int Owned() const;

    bool ConsumeIsEnough() const { return refineInfo && Owned() >= CalcualteConsumeNeed() + predictNeed; }
    bool CanUpgrade() const { return ToLevel < maxLevel && ConsumeIsEnough(); }
    bool Upgrade();
    void Reset();

    std::string GetAbilityValueString(int level) const;

    // What the screen walks through, and the tasks that it shows for one of them.
    static std::vector<int> OpenExpeditions(int group);
    static Rows<TaskInformation> TasksOf(int expeditionID, int group);

  private:
    void LookUpPrice();

    int expeditionID = -1;
    AbilityType abilityType = AbilityType::HP;
    int refineType = -1;  // of this ability
    Row<RefineInformation> refineInfo;
};
