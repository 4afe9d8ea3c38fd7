#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/things/DefPointData.h"

// Shows how many uses of a counted action are left today.
class UIPlayLog : public engine::Component {
  public:
    void enabled() override;

  private:
    DefPointType type = DefPointType::none;
    engine::Ref<engine::Label> playLog_now, playLog_max;

    FIELDS(UIPlayLog, Component, type, playLog_now, playLog_max)
};
