/*
 * Declares a pair of labels that are redrawn when the component is enabled and after user data was
 * processed.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"
#include "game/foundation/EventNote.h"
#include "game/masterdata/things/DefPointData.h"

// Shows how many uses of a counted action are left today.
class UIPlayLog : public engine::Component {
  public:
    void created() override;
    void enabled() override { Refresh(); }
    void destroyed() override;

  private:
    void Refresh();

    DefPointType type = DefPointType::none;
    engine::Ref<engine::Label> playLog_now, playLog_max;
    // Kept as a field so that destroyed() removes the same handler that created() registered.
    EventNote::Handler afterMerge;

    FIELDS(UIPlayLog, Component, type, playLog_now, playLog_max)
};
