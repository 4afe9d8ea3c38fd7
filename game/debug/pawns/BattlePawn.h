#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Skeleton;
}
class Billboarding;

// Walks straight ahead until the other side's foremost pawn is in range, then attacks again and again.
class BattlePawn : public engine::Component {
  public:
    std::vector<engine::Ref<engine::Object>> CastVFX, HitVFX;  // only the first cast effect is shown
    float Range = 0;
    std::string AttackPrefix = "saber";  // empty: it never attacks
    float MoveSpeed = 3;
    bool IsAlly = false;
    float CDTime = 0.5f;

    // Plays the animation's front or back form, as the camera sees the pawn.
    void SetAnimation(const std::string& anim, bool isLoop);

    void started() override;
    void frame() override;

  private:
    void Attack();

    engine::Ref<engine::Skeleton> Spine;
    engine::Ref<Billboarding> Billboard;
    float cdtime = 0;  // since the last attack

    FIELDS(BattlePawn, Component, CastVFX, HitVFX, Range, AttackPrefix, MoveSpeed, IsAlly, CDTime)
};
