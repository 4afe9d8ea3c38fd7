#pragma once

#include "game/net/apidata/FarmingCraftingLog.h"
#include "game/ui/cards/UIRewardRes.h"

class NavigatorController;

// What a craft gave, with the mark of its verdict and the guide's word on it.
class UIFarmingCraftingRewardRes : public UIRewardRes {
  public:
    void Setup(FarmingCraftingResultType resultType, const std::string& titleKey,
               const std::vector<Stuff>& resultList, engine::Handler<> cb = {}, engine::Handler<> okCB = {});
    using UIRewardRes::Setup;

  private:
    void Speak(FarmingCraftingResultType resultType, const std::vector<Stuff>& resultList);

    engine::Ref<engine::Object> failedObject, almostObject, successfulObject;
    engine::Ref<NavigatorController> navigator;

    FIELDS(UIFarmingCraftingRewardRes, UIRewardRes, failedObject, almostObject, successfulObject, navigator)
};
