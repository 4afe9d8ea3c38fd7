#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// Lets its screen, dialog or button take the back key while it is shown. Without actions of its own it runs
// those of the button on its object.
class AndroidBackComponent : public engine::Component {
  public:
    engine::Event<> receiver;  // set in templates; becomes the back action
    bool IgnoreButtonOnClick = false;
    engine::Event<> backAction;

    void ExcuteBack();

    void enabled() override;
    void disabled() override;

  private:
    FIELDS(AndroidBackComponent, engine::Component, receiver, IgnoreButtonOnClick)
};
