#pragma once

#include "engine/widgets/ProgressBar.h"

// The lighter bar that lingers behind a shrinking one and then catches up. It counts frames, each as one
// fixed step, whatever they took.
class BarEffect : public engine::Component {
  public:
    engine::Ref<engine::Widget> FollowObj;  // the foreground of the followed bar, which is its parent
    engine::Ref<engine::Widget> Obj;        // none: that of its object

    void started() override;
    void frame() override;

  private:
    engine::Ref<engine::ProgressBar> bar;
    float delay = 0;
    bool isFirst = true;
    bool noDelay = false;  // this loss has had its pause

    FIELDS(BarEffect, Component, FollowObj, bar, Obj)
};
