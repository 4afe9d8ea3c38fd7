#pragma once

#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// Runs calls after their delays, and from then on in every frame until it is reset, hidden or switched off.
class DelayAction : public engine::Component {
  public:
    struct ActionContent {
        engine::Event<> action;
        float delayTime = 0;
        FIELDS(ActionContent, void, action, delayTime)
    };

    std::vector<ActionContent> actionList;

    void Reset() { age = 0; }

    void frame() override;

  private:
    double age = 0;

    FIELDS(DelayAction, Component, actionList)
    ACTIONS(Reset)
};
