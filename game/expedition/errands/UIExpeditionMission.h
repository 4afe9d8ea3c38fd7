#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/expedition/errands/Errands.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class UIButton;
class UITemplateCard;

// One errand, as a row or in detail. Rows are named so that those with something to collect come first.
class UIExpeditionMission : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<int>;  // with the errand's id
    struct Callbacks {
        Callback clkCB = {}, goCB = {}, backCB = {}, continueCB = {};
    };

    int missionID = Errands::NONE;

    // False for an errand that is not to be listed.
    bool Setup(Row<ExpeditionInformation> info, const Expedition* status, Callbacks callbacks);
    void SetMissionInfo();
    void RefreshUI();  // the gathered time
    void ResetMissionInfo();
    void SwitchSelect(bool active);

    void OnClk() { callbacks.clkCB(missionID); }
    void GoExpedition() { callbacks.goCB(missionID); }
    void BackExpedition() { callbacks.backCB(missionID); }
    void ContinueExpedition() { callbacks.continueCB(missionID); }

    void frame() override { RefreshUI(); }

  private:
    bool IsStarted() const { return status && status->isStarted; }
    std::string StatusText() const;
    void ShowTimes();
    void ShowRewards();

    engine::Ref<engine::Label> Name, StatusHint, missionBP, missionRewardHint, missionRewardExp;
    engine::Ref<engine::Label> missionEndTime, missionExpdPerTime, missionMaxExpdTime, missionCurrentExpdTime;
    engine::Ref<engine::Sprite> SelectThis, rareIcon;
    engine::Ref<engine::Object> missionHint_accumulateMax;
    engine::Ref<UIButton> receivedAndContinueBtn;
    std::vector<engine::Ref<UITemplateCard>> rewards, expectRewards;  // the sure and the possible ones
    std::string cardFormat = "{0:0}_{1:0000000}";

    Callbacks callbacks;
    Row<ExpeditionInformation> info;
    std::optional<Expedition> status;
    Errands::Terms terms;

    FIELDS(UIExpeditionMission, BaseScrollViewObject, Name, SelectThis, StatusHint, missionEndTime,
           missionExpdPerTime, missionMaxExpdTime, missionHint_accumulateMax, missionCurrentExpdTime,
           receivedAndContinueBtn, missionBP, missionRewardHint, missionRewardExp, rareIcon, rewards,
           expectRewards, cardFormat)
    ACTIONS(OnClk, GoExpedition, BackExpedition, ContinueExpedition)
};
