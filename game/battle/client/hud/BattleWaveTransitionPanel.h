#pragma once

#include "engine/base/Handler.h"
#include "engine/motion/StateMachine.h"

namespace RBattleSystem::Client {

// Covers the field while one wave gives way to the next. Its clips call the two ends.
class BattleWaveTransitionPanel : public engine::Component {
  public:
    void FadeIn() {
        if (!Plays("FadeIn")) FadeInEnd();
    }
    void FadeOut() {
        if (!Plays("FadeOut")) FadeOutEnd();
    }
    void FadeInEnd() { fadeInEnd(); }
    void FadeOutEnd() { fadeOutEnd(); }

  private:
    bool Plays(const char* trigger) {
        if (animator) animator->setTrigger(trigger);
        return animator && animator->isPlaying();
    }

    engine::Ref<engine::StateMachine> animator;
    engine::Event<> fadeInEnd, fadeOutEnd;

    FIELDS(BattleWaveTransitionPanel, Component, animator, fadeInEnd, fadeOutEnd)
    ACTIONS(FadeInEnd, FadeOutEnd)
};

}  // namespace RBattleSystem::Client
