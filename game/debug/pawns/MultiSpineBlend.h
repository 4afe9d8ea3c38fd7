#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Skeleton;
class TrackEntry;
}  // namespace engine

// Plays several animations of its object's figure at once, each on a track and with a weight of its own.
class MultiSpineBlend : public engine::Component {
  public:
    std::vector<std::string> animationNames;  // an empty one leaves its track free
    std::vector<float> weights;               // all 1 unless there is one for each name
    bool loop = true;
    float mixDuration = 0.2f;
    float timeScale = 1;

    void SetWeight(int index, float alpha);
    void ReplaceAnimations(std::vector<std::string> newAnimNames, std::vector<float> newWeights);

    void created() override;
    void started() override;

  private:
    engine::Ref<engine::Skeleton> skeletonAnim;
    std::vector<std::shared_ptr<engine::TrackEntry>> trackEntries;

    FIELDS(MultiSpineBlend, Component, animationNames, weights, loop, mixDuration, timeScale)
    ACTIONS(SetWeight)
};
