#pragma once

#include <string>

#include "engine/scene/Routine.h"
#include "game/battle/client/playback/IBattleUISystem.h"
#include "game/battle/core/BattleLogEntry.h"

namespace engine {
class SpriteRenderer;
}

namespace RBattleSystem::Client {

// The battle's pictures, as the playback knows them. As it stands it is the scene that shows nothing: all
// positions are zero and ultimates are over at once.
class IBattleSceneSystem {
  public:
    using Entry = Data::BattleLogEntry;
    using EffectResultEvent = engine::Handler<glm::vec3, int, EffectResultType, float>;

    virtual ~IBattleSceneSystem() = default;

    // -- Setting up --
    virtual void SetBattleDataRef(std::shared_ptr<const Data::BattleData> /*battleData*/) {}
    virtual void SetupBackground(const std::string& /*bundleName*/, const std::string& /*assetName*/) {}
    virtual void SetUICamera(engine::Camera* /*cam*/) {}
    virtual void SetPopEffectResultEvent(EffectResultEvent /*ev*/) {}
    // In the order of the indices. Gives what the unit's bar is to follow.
    virtual engine::Object* CreateNewUnit(const ShownUnit& /*newU*/) { return nullptr; }
    virtual void ResetCount() {}  // a new wave begins
    virtual void SetPause(bool /*toPause*/) {}
    virtual void Shutdown() {}

    virtual glm::vec3 GetCharacterPosition(int /*uIdx*/) const { return glm::vec3(0); }
    virtual engine::SpriteRenderer* GetBackground() const { return nullptr; }

    // -- Moves and attacks --
    virtual void HandleStartMoving(const Entry& /*act*/) {}
    virtual void HandleEndMoving(const Entry& /*act*/) {}
    virtual void HandleStartAttack(const Entry& /*act*/) {}
    virtual void HandleLaunchEffect(const Entry& /*act*/) {}
    virtual void HandleEndAttack(const Entry& /*act*/) {}
    virtual void HandleEndWait(const Entry& /*act*/) {}
    virtual void HandleStartKnockback(const Entry& /*act*/) {}
    virtual void HandleKnockbacking(const Entry& /*act*/) {}
    virtual void HandleUnitTeleport(const Entry& /*act*/) {}
    virtual void HandleUnitStartSkillMove(const Entry& /*act*/) {}
    virtual void HandleUnitSkillMoving(const Entry& /*act*/) {}
    virtual void HandleUnitEndSkillMove(const Entry& /*act*/) {}

    // -- What befalls a unit --
    virtual void HandleDealDamage(int /*uIdx*/, bool /*isMiss*/, bool /*toDie*/, int /*effectID*/,
                                  bool /*fromDoT*/) {}
    virtual void HandleHeal(int /*uIdx*/, int /*effectID*/, bool /*fromHoT*/) {}
    virtual void HandleAddShield(int /*uIdx*/) {}
    virtual void HandleBuffStart(int /*uIdx*/, int /*effectID*/, int /*buffID*/) {}
    virtual void HandleBuffEnd(int /*uIdx*/, int /*buffID*/) {}
    virtual void HandleAOEStart(int /*uIdx*/, int /*skillID*/, int /*pos*/, int /*dir*/) {}
    virtual void HandleAOEEnd(int /*uIdx*/, int /*skillID*/) {}
    virtual void HandleCharacterDeath(int /*uIdx*/) {}

    // -- Ultimates --
    // Cut-in, and then the attack or the skill's timeline.
    virtual engine::Routine<> HandleUltimateSkill(Entry /*act*/, int /*skillID*/, int /*unitID*/,
                                                  int /*faction*/, bool /*isReverse*/) {
        co_return;
    }
    virtual void HandleUltimateHit(int /*uIdx*/) {}  // the unit winces although the field stands still
    virtual void PlayHitVFX(int /*uIdx*/, const std::string& /*hitPrefabName*/) {}
    virtual void ShakeCamera(float /*d*/) {}
    virtual void SetBGRoot(bool /*active*/) {}

  private:
    INTERFACE(IBattleSceneSystem)
};

}  // namespace RBattleSystem::Client
