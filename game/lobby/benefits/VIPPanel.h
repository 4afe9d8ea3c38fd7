#pragma once

#include <vector>

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/ui/screens/UIViewFlow.h"

class BaseUITable;
class UIButton;
class VIPConditionObject;

// The player's VIP level, and a page for each level with what it takes and gives.
class VIPPanel : public UIViewFlow {
  public:
    void Prev() { ShowLevel(targetVIPLv - 1); }
    void Next() { ShowLevel(targetVIPLv + 1); }

    void enabled() override;

  private:
    void ShowLevel(int level);
    void ShowProgress();
    void ShowConditions(const Rows<VIPCurveInformation>& rows);
    void ShowRewards();
    void UpdateBtn();

    engine::Ref<engine::Label> vipLevel_now, vipExp_now, vipLevel_preview, vipExpNext_preview;
    engine::Ref<engine::ProgressBar> vipExpProgress_preview;
    engine::Ref<UIButton> btn_prev, btn_next;
    engine::Ref<BaseUITable> conditionTable, rewardTable;
    engine::Ref<VIPConditionObject> titleObject;  // the title that a level grants stands apart
    engine::Ref<engine::Object> alreadyReceivedRewardHint;

    int vipCashier = 0;    // the player's experience
    int targetVIPLv = -1;  // the page

    FIELDS(VIPPanel, UIViewFlow, vipLevel_now, vipExp_now, vipLevel_preview, vipExpNext_preview,
           vipExpProgress_preview, btn_prev, btn_next, conditionTable, rewardTable, titleObject,
           alreadyReceivedRewardHint)
    ACTIONS(Prev, Next)
};
