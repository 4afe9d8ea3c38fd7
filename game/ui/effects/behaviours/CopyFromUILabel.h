#pragma once

#include "engine/widgets/Label.h"

// Takes over the text of another label whenever it is shown.
class CopyFromUILabel : public engine::Component {
  public:
    struct CopyTarget {
        engine::Ref<engine::Label> target;
        FIELDS(CopyTarget, void, target)
    };

    engine::Ref<engine::Label> thisLabel;  // none: that of its object
    CopyTarget content;

    void enabled() override;

  private:
    FIELDS(CopyFromUILabel, Component, thisLabel, content)
};
