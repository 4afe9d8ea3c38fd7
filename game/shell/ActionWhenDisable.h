/*
 * Keeps one handler, which disabled() calls with the component's object. Setup replaces the former
 * one, so there is a single listener at a time.
 */
#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// Tells when its object is hidden.
class ActionWhenDisable : public engine::Component {
  public:
    using Callback = engine::Handler<engine::Object*>;

    void Setup(Callback action) { callback = std::move(action); }
    void disabled() override;

  private:
    Callback callback;

    FIELDS(ActionWhenDisable, engine::Component)
};
