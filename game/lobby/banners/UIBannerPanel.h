#pragma once

#include <string>

#include "engine/motion/TweenValue.h"
#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Grid.h"
#include "game/lobby/rules/MinuteWatch.h"
#include "game/masterdata/features/BannerData.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIViewAnimate.h"

// The hub's carousel of banners. It pages by itself, to the last one and back, unless the player drags it.
class UIBannerPanel : public UIViewAnimate {
  public:
    // Follows the target of a banner or a go button: a web address, or else a command as JSON.
    static void ClickBannerCB(const std::string& url);

    void ForceOpen();  // builds it anew, if it is hidden
    void Close();
    int GetActiveIndex() const { return activeIndex; }

    void enabled() override;
    void disabled() override;
    void frame() override;

  private:
    bool Initialize();
    engine::Routine<> ShowList();
    engine::Routine<> ShowBanner(Rows<BannerInformation> list);
    engine::Routine<> ShowBannerDot(Rows<BannerInformation> list);
    void AutoMoving();
    void CheckMoveDirection();
    void AnimateBanner(int target, float seconds);
    void UpdateDots(int index);  // -1 keeps the present one
    void CenterControllCB(engine::Object* centerObj);

    engine::Ref<BaseScrollView> scrollView, dotScrollView;
    engine::Ref<engine::CentreOnChild> centerController;
    engine::Ref<engine::Panel> bnPanel;
    engine::Ref<engine::Grid> bnGrid;
    engine::Ease movingEase = engine::Ease::OutExponential;
    float movingSpeed = 1;             // the seconds of a move
    float autoMovingTimeInterval = 5;  // and those between two moves

    Rows<BannerInformation> shown;
    MinuteWatch minutes;
    int activeBannerConter = 0;
    bool isAlreadySetup = false;
    bool isBannerReadyToMove = false;
    bool isFirstTimeInitial = true;
    int activeIndex = 0;
    int movingDirection = 1;
    double movingTimer = 0;
    engine::TweenHandle paging;

    FIELDS(UIBannerPanel, UIViewAnimate, scrollView, dotScrollView, centerController, bnPanel, bnGrid,
           movingEase, movingSpeed, autoMovingTimeInterval)
    ACTIONS(ForceOpen, Close)
};
