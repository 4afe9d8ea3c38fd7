#pragma once

#include "engine/widgets/Toggle.h"
#include "game/cards/selector/ISpecifyCharacter.h"
#include "game/expedition/errands/UIExpeditionMission.h"
#include "game/social/ListFill.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

namespace APIData {
struct GetExpeditionResult;
struct SettleExpeditionResult;
struct StartExpeditionResult;
}  // namespace APIData

class CardAnimate;
class OpenWebviewButton;
class UIButton;
class UITeamForIndependent;
struct FailureDialog;

// The errands: their list, the selected one with its team, and the start, collection and recall of that one.
// With `isOnlyDisplayStarted` it is the overview of those that run.
class ExpeditionSelector : public UIViewFlow, public ISpecifyCharacter, public HasQuotes {
  public:
    using AssetIDs = Errands::AssetIDs;

    int selectorMissionID = Errands::NONE;

    // -- List and selection (ExpeditionSelector.cpp) --

    void SpecifyCharacterID(int baseCardID) override;
    engine::Routine<> ShowList(bool isEnter);
    void ClickMissionCB(int id);
    void ClickMissionCB_Overview(int id);

    void created() override;
    void enabled() override;
    void frame() override;
    void Close() override;
    void OnFocus() override;
    void RefreshQuotes() override;

    // -- On the selected errand (ExpeditionSelectorActions.cpp) --

    void GoExpedition();
    void BackExpedition();
    void ReceivedAndContinueExpd();
    // For the buttons of a row, which is selected first.
    void GoExpeditionByListObj(int id);
    void BackExpeditionByListObj(int id);
    void ContinueExpeditionByListObj(int id);
    bool CanGOExpedtion(std::string& reason) const;
    void SkipGoAnimation();
    void MsgBoxResponse();

  private:
    void KeepSkipping(bool isOn, engine::Toggle*);
    void ReadSkipping();
    void ListArrived(const APIData::GetExpeditionResult& reply);
    void RefreshRunning();
    static bool IsUnreadable(int errorCode);
    void ListFailed(int errorCode, const std::string& errorRes);
    void Relist(bool isEnter = true) { listing.Start(ShowList(isEnter)); }
    bool SetupRow(const Row<ExpeditionInformation>& info, BaseScrollViewObject& row);
    void ShowFilter();
    void ShowProcessHint(size_t running);
    void JumpToDetailList(int missionID);

    // The detail pane (ExpeditionSelectorDetail.cpp)
    void ResetDetail();
    void ShowFixedTeam(const ExpeditionInformation& info);
    void ShowFreeTeam(const Row<ExpeditionInformation>& info);
    void SetMissionInfo(int id);
    void ShowButtons(bool isOpen, bool isFixed);
    std::string Obstacle(const ExpeditionInformation& info, bool isOpen) const;
    void ShowFigures(bool areShown);

    void Started(const Expedition& sent, const AssetIDs& seenBefore,
                 const APIData::StartExpeditionResult& reply);
    void Depart(const AssetIDs& team);
    void AskToRecall(const char* question);
    void Settle(const Expedition& errand, bool isContinue);
    void Settled(const std::string& eventAssetID, bool eventViewed,
                 const APIData::SettleExpeditionResult& reply);
    bool Skips(bool eventViewed) const { return eventViewed && skipEventToggle && skipEventToggle->value(); }
    void Fail(const FailureDialog& dialog, const char* unreadable, int errorCode,
              const std::string& errorRes);
    void SayFailed(const char* caption, const std::string& reason);

    bool isOnlyDisplayStarted = false;
    bool refreshOnUIFocus = false;  // would also drop a picked team whenever the card selector closes
    engine::Ref<BaseScrollView> missionScrollView;
    engine::Ref<UITemplateCard> baseCard;  // of the filter
    engine::Ref<UITemplateCard> fakeCard;  // of a fixed team, or the first of one that is away
    engine::Ref<engine::Label> filterCardTitle, noSelectHint, processHint, cannotExpeditionHint;
    engine::Ref<UITeamForIndependent> prepareUI;
    engine::Ref<UIExpeditionMission> selectMission;
    engine::Ref<OpenWebviewButton> missionInfoBtn;
    engine::Ref<engine::Object> infoRoot, infoBtn, buttonRoot;
    engine::Ref<UIButton> goMissionBtn, backMissionBtn, receivedAndContinueBtn, skipCutInBtn;
    std::vector<engine::Ref<engine::Object>> DontShowAfterGO;  // shown while the errand runs
    std::vector<engine::Ref<engine::Object>> exchangeButtonList, inactiveWhenMissionListEmpty;
    engine::Ref<engine::Toggle> skipEventToggle;
    engine::Event<> emptyOverviewEvent_enter, emptyOverviewEvent_back;

    float sinceRefresh = 0;
    bool isFirstTime = true;
    bool isSettling = false;
    int selectBaseCardID = -1;
    std::vector<int> filterCardList;
    std::shared_ptr<Expedition> selectMissionData;  // a working copy, whose team the editor shares
    engine::Ref<CardAnimate> cardAnimate;
    ListFill listing;

    FIELDS(ExpeditionSelector, UIViewFlow, isOnlyDisplayStarted, refreshOnUIFocus, missionScrollView,
           baseCard, filterCardTitle, prepareUI, selectMission, missionInfoBtn, noSelectHint, processHint,
           infoRoot, infoBtn, goMissionBtn, backMissionBtn, receivedAndContinueBtn, skipCutInBtn, buttonRoot,
           cannotExpeditionHint, DontShowAfterGO, exchangeButtonList, fakeCard, skipEventToggle,
           emptyOverviewEvent_enter, emptyOverviewEvent_back, inactiveWhenMissionListEmpty)
    ACTIONS(GoExpedition, BackExpedition, ReceivedAndContinueExpd, SkipGoAnimation)
};
