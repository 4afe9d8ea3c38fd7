#pragma once

#include <vector>

#include "engine/motion/TweenAlpha.h"

// Shows several widgets in one place, one after another. How long each fades is up to its tween.
class UIPlayCycle : public engine::Component {
  public:
    std::vector<engine::Ref<engine::TweenAlpha>> playList;
    float playCycleTime = 1;  // how long each one stays
    float playDelaySec = 0;   // before the first round

    void RefreshUI();  // back to the first one
    void CycleNextPlay();
    void CycleNextManul();  // cross-fades to the next one now

    void enabled() override;
    void disabled() override;

  private:
    engine::TweenAlpha* Current() const;
    void FadeCurrent(float alpha, float delay);
    void FadeInNext();

    size_t cycleIdx = 0;
    bool isStart = false;
    engine::RoutineHandle delayedStart;

    FIELDS(UIPlayCycle, Component, playList, playCycleTime, playDelaySec)
    ACTIONS(RefreshUI, CycleNextPlay, CycleNextManul)
};
