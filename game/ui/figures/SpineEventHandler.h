/*
 * Ties a list of effect objects to one skeleton, with separate delays for switching on and off.
 */
#pragma once

#include <vector>

#include "engine/motion/skeleton/Skeleton.h"
#include "game/foundation/SceneHelpers.h"

// Shows and hides effects when a skeleton's animations raise "fx_on" and "fx_off".
class SpineEventHandler : public engine::Component {
  public:
    using Place = MiscUtilities::ElementSearchType;

    // May be left empty; frame() then looks for one in the places of searchList.
    engine::Ref<engine::Skeleton> spine;
    std::vector<Place> searchList{Place::Self, Place::Child};
    // Keeps frame() from subscribing twice.
    bool isInitializeFinished = false;
    // In seconds; zero or less switches within the event itself.
    float fxon_delay_sec = 0;
    float fxoff_delay_sec = 0;
    std::vector<engine::Ref<engine::Object>> fx_target;

    void frame() override;

  private:
    void HandleEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);
    void switchTargets(bool active, float delay);

    FIELDS(SpineEventHandler, engine::Component, spine, searchList, fxon_delay_sec, fxoff_delay_sec,
           fx_target)
};
