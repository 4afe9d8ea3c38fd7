#pragma once

#include "engine/base/Handler.h"
#include "engine/base/Parts.h"
#include "engine/motion/TweenValue.h"
#include "game/gacha/scene/GachaDetails.h"
#include "game/gacha/scene/GachaReveal.h"
#include "game/masterdata/records/Stuff.h"
#include "game/net/Params.h"
#include "game/ui/screens/DesignedOrders.h"

namespace engine {
class CentreOnChild;
class Container;
class Grid;
class Label;
class Panel;
}  // namespace engine
class BaseScrollView;
class BridgeUI_GachaMode;
class GachaButtonInfo;
class GachaInfo;
class NavigatorController;
class UIGacha;
class UIViewAnimate;

// The root of the gacha scene, which stands beside the lobby's and stays loaded once it was visited.
//
// GachaMode.cpp has its life and the strip of banners, …Info.cpp the selected gacha with its links, …Pull.cpp
// the way from a button to the server's answer, and …Reveal.cpp the way from there back to the buttons. What
// is told of the selected gacha is GachaDetails, and the show of a pull's rewards is GachaReveal.
class GachaMode : public engine::Component {
  public:
    inline static engine::Ref<GachaMode> ins;
    inline static int preSelectGachaID = -1;  // counts for every listing until the scene is put away

    static GachaMode* GetInstance() { return ins; }
    static bool IsOpen() { return ins && ins->isActive(); }
    static int ShownCardCG();  // the card of the full-size picture that shows; 0 for none
    // The profile of a card, for which the scene steps aside if it is open.
    static void ShowCardLibrary(int id, const std::vector<int>& idList);

    const GachaInfo* Selected() const { return selectInfo.get(); }
    void Enter();  // the lobby's view is on the stack: the pier takes touches

    void SelectGacha(int id);
    void LastGacha() { AutoMove(-1); }
    void NextGacha() { AutoMove(1); }
    void LockSelectGacha(bool isLock);
    void LeaveGacha();

    void ShowGachaLog();
    void ShowGachaDatail();
    void ShowCardDetail();
    void ShowGachaURL();
    void ClickBtnShop();
    void ConsumeLackingHint();

    void GachaOne();
    void GachaCombo();
    void RefreshGachaButtonState();
    void CloseBlocker();

    void created() override;
    void enabled() override;
    void disabled() override;
    void fixedStep() override;

  private:
    struct PullReply;

    // -- Life and strip --
    void ResetUI();
    void StandWithView();
    void TakeList();
    void Relist();
    engine::Routine<> ShowUI();
    engine::Routine<> ShowGachaList();
    engine::Routine<> ShowBannerDot();
    void ChooseAfterListing();
    UIGacha* SelectedRow() const;
    int GetActiveGachaIdx() const;
    void AutoMove(int direction);
    void AnimateBanner(float seconds);
    void CenterControllCB(engine::Object* row);
    void LockGachaDrag(bool state);
    void PlayNavigatorCV();
    void SwitchUIRoot(bool state);
    void ExtraUICloseCallback();

    // -- The selected gacha --
    void UpdateGachaInfo();
    bool FindSelection();
    void UpdateDots();
    void UpdateLastNextBtn();
    void OpenShop(int shopID);

    // -- The pull --
    void SetupPullButton(GachaButtonInfo* button, engine::Object* shortageHint, int draws);
    void CheckGacha(int combo);
    void AskGachaAns();
    void SendPull(engine::Handler<PullReply&> gachaAPISuccessCB);
    void TakeRoll(PullReply& reply);
    void KeepRoll();

    // -- The reveal --
    void ProcessGachaResult_1(std::vector<int> gachaCardResult);
    void ProcessGachaResult_2();  // the result
    void ProcessGachaResult_3();  // bonus and notices
    engine::Routine<> WaitShowBonus(std::vector<Stuff> bonuses);
    void ShowNotify(size_t idx);
    void ProcessGachaResult_4();  // unlocked

    // -- Set in the scene; any may be missing --
    engine::Ref<engine::Object> uiroot;  // all that a reveal or a profile hides
    engine::Ref<UIViewAnimate> uiViewAnimate;
    engine::Ref<engine::Object> FadeInGO, FadeOutGO, blockerObj;
    engine::Ref<NavigatorController> navigatorController;

    engine::Ref<BaseScrollView> scrollView, dotScrollView;
    engine::Ref<engine::CentreOnChild> centerController;
    engine::Ref<engine::Panel> bnPanel;
    engine::Ref<engine::Grid> bnGrid;
    engine::Ease movingEase = engine::Ease::OutExponential;
    float movingSpeed = 1;  // seconds from one banner to the next
    engine::Ref<engine::Object> lastBtn, nextBtn;

    engine::Ref<engine::Object> infoRoot;
    engine::Ref<engine::Container> gachaBtnGrid;
    engine::Ref<GachaButtonInfo> gachaOne, gachaCombo;
    engine::Ref<engine::Object> hintBtn_gachaButtonDisable_one, hintBtn_gachaButtonDisable_combo;

    GachaDetails details;
    GachaReveal reveal{*this};

    // -- What is shown --
    engine::Ref<BridgeUI_GachaMode> bridgeUI_GachaMode;
    engine::Ref<GachaExtraUI> extraUI;
    DesignedOrders orders;
    std::vector<std::shared_ptr<GachaInfo>>
        list;  // by `order`, the highest first; the rows have their own order
    int selectID = -1;
    std::shared_ptr<GachaInfo> selectInfo;
    engine::Ref<UIGacha> selectUIGacha;
    bool isFirstTime = true;  // nothing has been selected from this list yet
    engine::RoutineHandle listing;
    engine::TweenHandle slide;
    float timer_second = 0;
    int cacheCardCGID = 0;
    int uiroot_activeCount = 0;

    // -- The pull in progress --
    bool isLockGacha = false;  // from the question to the last notice; stops the player, not the code
    std::shared_ptr<GachaInfo> pulledGacha;  // as it was before the draw
    Params gachaParam;
    std::vector<Stuff> rewardList, bonusList;

    FIELDS(GachaMode, Component, uiroot, uiViewAnimate, FadeInGO, FadeOutGO, blockerObj, navigatorController,
           scrollView, dotScrollView, centerController, bnPanel, bnGrid, movingEase, movingSpeed, lastBtn,
           nextBtn, infoRoot, gachaBtnGrid, gachaOne, gachaCombo, hintBtn_gachaButtonDisable_one,
           hintBtn_gachaButtonDisable_combo)
    ACTIONS(LastGacha, NextGacha, LockSelectGacha, LeaveGacha, ShowGachaLog, ShowGachaDatail, ShowCardDetail,
            ShowGachaURL, ClickBtnShop, ConsumeLackingHint, GachaOne, GachaCombo, CloseBlocker)
    PARTS(details, reveal)
};
