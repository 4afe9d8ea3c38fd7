#pragma once

#include <memory>
#include <string>

#include "engine/assets/Template.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Component.h"
#include "game/battle/client/data/ObservableBattleState.h"

namespace engine {
class Skeleton;
struct SkeletonEvent;
class TrackEntry;
}  // namespace engine
class CardInformation;
class SpineFlashEffect;

namespace RBattleSystem::Client {

class SequenceController;

// A fighter's figure: idle, walk, attack, hurt and death. An animation that its skeleton lacks counts as
// played, and so does every one of a figure without a skeleton.
//
// It waits for animations from frame to frame and not in routines, which would end while the field is hidden.
class CharacterSpineController : public engine::Component {
  public:
    int idx = -1;
    ShownUnit observableBattleUnitData;
    bool IsTimelineObject = false;  // a copy in an ultimate's timeline, which the battle doesn't steer
    engine::Ref<engine::Object> effectRoot;  // of its slashes; none: the top of the scene
    engine::TweenHandle laneMotion;
    float halfWidth = 1.5f;  // how far it reaches to either side

    const Data::BattleUnit* GetBattleUnit() const;
    Row<CardInformation> GetCardInfo() const;
    int GetFaction() const { return observableBattleUnitData ? observableBattleUnitData->faction : -1; }
    SequenceController* GetSequenceController() const { return sequenceController; }
    bool hasAnimation(const std::string& animationName) const;

    // False if that one is playing already. A dying figure plays no other.
    bool PlayAnimation(const std::string& animName, bool loop, bool toIdle, bool allowRewind = false);
    void PlayAnimOneShot(const std::string& animName) { PlayAnimation(animName, false, true); }
    void PlayAnimLoop(const std::string& animName) { PlayAnimation(animName, true, true); }

    void Idle();
    void Run(bool isRun);
    void Attack(const std::string& animName);  // without a name, that of its class
    void Wound(bool willDie);
    void WoundOneshot();  // even while the battle is paused; then it goes on with what it did
    void Stun();
    void Die();  // it is hidden afterwards
    void StopRunning();

    void SpineFlashEffect();
    void SetAnimSpeed(float speed);
    void SetOrientation(bool dir);
    void SetupShadowCharacter();

    void created() override;
    void frame() override;

  private:
    enum class Then { Stay, Idle, Die, Vanish };

    void Play(const std::string& animName, bool loop, Then next);
    void SetTrack(const std::string& animName, bool loop);
    bool IsDying() const { return then == Then::Die || then == Then::Vanish; }
    void Shake(float seconds, float radius);
    void OnAnimationEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);

    engine::Ref<SequenceController> sequenceController;
    engine::Ref<engine::Skeleton> spineAnim;
    engine::AssetPtr<engine::Template> VFX_SlashUp, VFX_SlashDown, VFX_SlashStab;
    engine::Ref<::SpineFlashEffect> flashEffect;

    std::string currentAnimName;
    bool currentLoop = false;
    std::shared_ptr<engine::TrackEntry> track;  // none for an animation that isn't there
    Then then = Then::Stay;                     // when that is complete
    bool isWincing = false;                     // `track` is a hurt in between, not the current animation
    float animSpeed = 1;
    bool hasRunAnimation = false;

    FIELDS(CharacterSpineController, Component, sequenceController, spineAnim, VFX_SlashUp, VFX_SlashDown,
           VFX_SlashStab, halfWidth)
    ACTIONS(PlayAnimOneShot, PlayAnimLoop, SetOrientation, WoundOneshot, SpineFlashEffect)
};

}  // namespace RBattleSystem::Client
