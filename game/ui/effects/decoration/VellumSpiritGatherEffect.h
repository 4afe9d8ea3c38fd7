#pragma once

#include <vector>

#include "engine/motion/Curve.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"

// Sparks that leave some places one after another and fly to a target in bows. They are children of its
// object, where the two templates may also stand, hidden.
class VellumSpiritGatherEffect : public engine::Component {
  public:
    engine::Ref<engine::Object> particlePrefab, finalEffectPrefab;
    std::vector<engine::Ref<engine::Object>> sourcePoints;  // each in turn, then any of them
    bool useRandomUIArea = false;                           // instead: anywhere on this widget
    engine::Ref<engine::Widget> randomAreaWidget;
    glm::vec2 randomOffset{20, 20};  // around the source, in the units of its object
    engine::Ref<engine::Object> targetPoint;
    bool ifTargetDisactiveDoNotPlay = false;

    int particleCount = 20;
    float spawnDelay = 0.05f;
    float gatherDuration = 1.5f;
    engine::Curve moveCurve = engine::Curve::easeInOut();
    float forcePower = 200;  // how far a bow swings out
    float randomAngel = 0;   // degrees by which it may be turned

    void Play();

    void enabled() override;

  private:
    engine::Routine<> Spawn();
    engine::Routine<> Fly(engine::Ref<engine::Object> particle);
    glm::vec3 SourceOf(int index) const;
    engine::Object* CopyAt(engine::Object* prefab, const glm::vec3& position) const;

    FIELDS(VellumSpiritGatherEffect, Component, particlePrefab, finalEffectPrefab, sourcePoints,
           useRandomUIArea, randomAreaWidget, targetPoint, gatherDuration, moveCurve, randomAngel, forcePower,
           ifTargetDisactiveDoNotPlay, particleCount, spawnDelay, randomOffset)
    ACTIONS(Play)
};
