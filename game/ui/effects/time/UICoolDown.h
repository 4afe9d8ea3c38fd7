#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Sprite.h"

// Switches a button off for a while after each click.
class UICoolDown : public engine::Component {
  public:
    engine::Ref<engine::Button> button;      // none: that of its object
    engine::Ref<engine::Sprite> coolDownUI;  // empties meanwhile
    float coolDownSeconds = 1;
    bool isCDingWhenStart = false;

    void OnClick();  // the template binds it to the button
    void UpdateCDUI();
    void SetButtonState(bool enable);

    void started() override;
    void frame() override;

  private:
    float timer_second = 0;

    FIELDS(UICoolDown, Component, button, coolDownUI, coolDownSeconds, isCDingWhenStart)
    ACTIONS(OnClick)
};
