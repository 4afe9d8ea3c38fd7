#pragma once

#include "engine/draw/Cover.h"
#include "engine/widgets/Widget.h"

namespace engine {

// For the panel of a full screen: its backdrop, an opaque picture larger than any screen, hides what is
// behind.
class ScreenCover : public Component, public Cover {
  public:
    Ref<Widget> backdrop;

    bool hidesAllBehind() const override;

  private:
    FIELDS(ScreenCover, Component, backdrop)
};

}  // namespace engine
