#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Widget.h"

// Turns a widget black if shadow mode is on when it is shown.
class UIShadowMode : public engine::Component {
  public:
    engine::Ref<engine::Widget> target;  // none: the one on its object

    void created() override;
    void enabled() override;

  private:
    glm::vec4 originColor{1};

    FIELDS(UIShadowMode, Component, target)
};
