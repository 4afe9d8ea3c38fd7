#pragma once

#include "engine/widgets/Widget.h"

// The first scene: the logo, the warning page, then the title.
class InitialMode : public engine::Component {
  public:
    void created() override;
    void started() override { start(ShowPages()); }

  private:
    engine::Routine<> ShowPages();

    engine::Ref<engine::Widget> logo, warning;  // either may be left out

    FIELDS(InitialMode, engine::Component, logo, warning)
};
