#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// Tells when another object is shown or hidden.
class UIWatchDog : public engine::Component {
  public:
    engine::Ref<engine::Object> target;
    float watchDogFrequencySec = 1;  // passes once; from then on it looks at every fixed step
    float actionOnEnableDelaySec = 0;
    engine::Event<> actionWhenOnEnable;
    float actionOnDisableDelaySec = 0;
    engine::Event<> actionWhenOnDisable;

    void SetTarget(engine::Object* t, bool forceCheckFirst = false);
    void CheckTarget();  // reports the present state, changed or not

    void fixedStep() override;

  private:
    bool target_lastState = false;
    double timer = 0;

    FIELDS(UIWatchDog, Component, target, watchDogFrequencySec, actionOnEnableDelaySec, actionWhenOnEnable,
           actionOnDisableDelaySec, actionWhenOnDisable)
    ACTIONS(SetTarget, CheckTarget)
};
