#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// Lets a template bind calls to the life of its object.
class LifecycleTrigger : public engine::Component {
  public:
    engine::Event<> startEvent, updateEvent, onEnableEvent, onDisableEvent;

    void TriggerLog();  // for trying out a binding

    void started() override { startEvent(); }
    void frame() override { updateEvent(); }
    void enabled() override { onEnableEvent(); }
    void disabled() override { onDisableEvent(); }

  private:
    FIELDS(LifecycleTrigger, Component, startEvent, updateEvent, onEnableEvent, onDisableEvent)
    ACTIONS(TriggerLog)
};
