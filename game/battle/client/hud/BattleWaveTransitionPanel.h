#pragma once

#include "engine/base/Handler.h"
#include "engine/motion/StateMachine.h"

namespace RBattleSystem::Client {

// Covers the field while one wave gives way to the next. Its clips call the two ends.
class BattleWaveTransitionPanel : public engine::Component {
  public:
    void FadeIn() {
        if (animator) animator->setTrigger("FadeIn");
    }
    void FadeOut() {
        if (animator) animator->setTrigger("FadeOut");
    }
    void FadeInEnd() { fadeInEnd(); }
    void FadeOutEnd() { fadeOutEnd(); }

  private:
    engine::Ref<engine::StateMachine> animator;
    engine::Event<> fadeInEnd, fadeOutEnd;

    FIELDS(BattleWaveTransitionPanel, Component, animator, fadeInEnd, fadeOutEnd)
    ACTIONS(FadeInEnd, FadeOutEnd)
};

}  // namespace RBattleSystem::Client
