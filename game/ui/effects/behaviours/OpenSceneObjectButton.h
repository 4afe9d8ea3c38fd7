#pragma once

#include "engine/motion/Tween.h"

// A button that shows and hides another object. Without one it hides itself.
class OpenSceneObjectButton : public engine::Component {
  public:
    engine::Ref<engine::Object> target;
    engine::Ref<engine::Tween> tweener;  // plays at each showing; none: that of the target

    void SwitchStatus();
    bool IsVisible() const { return target && target->isActiveInScene(); }

    void enabled() override;

  private:
    FIELDS(OpenSceneObjectButton, Component, target, tweener)
    ACTIONS(SwitchStatus)
};
