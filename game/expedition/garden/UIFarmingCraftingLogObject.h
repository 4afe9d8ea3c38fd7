#pragma once

#include "game/net/apidata/FarmingCraftingLog.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class UITemplateCard;

// One attempt in the kitchen's log: what went in, what came out, and the verdict.
class UIFarmingCraftingLogObject : public BaseScrollViewObject {
  public:
    void Setup(const FarmingCraftingLog& logData);

  private:
    std::vector<engine::Ref<UITemplateCard>> resourceCardList, rewardCardList;
    engine::Ref<engine::Object> successfulObject, almostObject, failedObject;

    FIELDS(UIFarmingCraftingLogObject, BaseScrollViewObject, resourceCardList, rewardCardList,
           successfulObject, almostObject, failedObject)
};
