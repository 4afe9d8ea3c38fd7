#pragma once

#include "engine/motion/TweenValue.h"
#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/ui/screens/UIButton.h"

// A carousel: one page at a time stands in the middle, chosen by a swipe or by two buttons.
class UICenterOn : public engine::Component {
  public:
    engine::Ref<engine::Panel> panel;
    engine::Ref<engine::Grid> grid;
    engine::Ref<engine::CentreOnChild> centerController;
    engine::Ease movingEase = engine::Ease::OutExponential;
    float movingSpeed = 1;  // seconds for a page
    engine::Ref<UIButton> lastBtn, nextBtn;
    int totalSize = 0;
    int activeIndex = 0;  // -1: none

    void SetTotal(int total) { totalSize = total; }
    void SetActiveIndex(int index) { activeIndex = index; }
    // For swipes: a page was chosen; it has arrived.
    void SetMoveCallback(engine::Handler<int> center, engine::Handler<> finished);

    void LastGacha() { AutoMove(-1); }
    void NextGacha() { AutoMove(1); }
    void AutoMove(int direction);
    void UpdateLastNextBtn();

    void enabled() override;
    void disabled() override { ShowButtons(false, false); }

  private:
    void AnimateIt(int direction, int origIdx);
    engine::TweenHandle MovePanel(float distance);
    void ShowButtons(bool last, bool next);
    void OnCenter(engine::Object* page);
    void OnFinished() { finished(); }

    engine::TweenHandle tweenSequence;
    engine::Handler<int> center;
    engine::Handler<> finished;

    FIELDS(UICenterOn, engine::Component, panel, grid, centerController, movingEase, movingSpeed, lastBtn,
           nextBtn, totalSize, activeIndex)
    ACTIONS(LastGacha, NextGacha, AutoMove)
};
