#pragma once

#include "engine/widgets/UIRoot.h"

// Stands on the UI root and gives it the design size that suits the shape of the screen.
class UIRootMobile : public engine::Component {
  public:
    float width = 640;
    float height = 1136;  // of the chosen design
    bool fixedTo16_9 = false;
    bool fixedTo16_10 = false;

    void ApplyChange();
    float ActualWidth() const { return width / height * ActualHeight(); }
    float ActualHeight() const { return uiRoot ? static_cast<float>(uiRoot->manualHeight) : height; }

    void created() override { ApplyChange(); }

  private:
    engine::Ref<engine::UIRoot> uiRoot;

    FIELDS(UIRootMobile, engine::Component, width, height, fixedTo16_9, fixedTo16_10)
};
