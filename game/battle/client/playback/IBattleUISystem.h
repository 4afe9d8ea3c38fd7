#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "game/battle/client/data/ObservableBattleState.h"
#include "game/battle/core/BattleData.h"

namespace engine {
class Camera;
class Object;
}  // namespace engine

namespace RBattleSystem::Client {

enum class EffectResultType { Damage = 0, Critical = 1, Heal = 2, Miss = 3, Immunity = 4 };
enum class BattleTextColors { Damage = 0, Critical = 1, Heal = 2, Ultimate = 3 };

// The battle's HUD, as the playback and the scene know it. Positions are those of the field.
class IBattleUISystem {
  public:
    inline static engine::Ref<IBattleUISystem> Instance;  // of the running battle scene

    virtual ~IBattleUISystem() = default;

    virtual void SetBattleDataRef(std::shared_ptr<const Data::BattleData> battleData) = 0;
    virtual void SetupUIForUnit(const ShownUnit& u, engine::Handler<int> ultCB) = 0;
    virtual void SetupUIForBoss(const ShownUnit& u) = 0;
    virtual void SetupWorldSpaceHPBar(const ShownUnit& u, engine::Object* trackingTarget) = 0;
    virtual void SetupPlayerSkillListUI(const std::vector<int>& skillIDs, engine::Handler<int> selectCB) = 0;
    virtual void PlayerSkillButtonSelectCallback(int index) = 0;
    virtual void CountdownUpdateCallback(float secLeft) = 0;
    virtual void SetHideWorldSpaceHPBar(bool hide) = 0;
    virtual void Shutdown() = 0;

    virtual void PopDamageText(glm::vec3 pos, int number, int colorIdx) = 0;
    virtual void PopEffectResultText(glm::vec3 pos, int number, EffectResultType type, float size) = 0;
    virtual void PopSkillText(glm::vec3 pos, const std::string& txt) = 0;

    virtual void ShowUltText(const std::string& text) = 0;
    virtual void HideUltText() = 0;
    virtual void HideUIWhenUlt() = 0;
    virtual void ShowUIWhenUltOver() = 0;

    // The unit's buffs may have changed. Those of a field depend on where it stands.
    virtual void HandleBuffStart(const ObservableBattleUnitData& u, int buffID) = 0;
    virtual void HandleBuffEnd(const ObservableBattleUnitData& u, int buffID) = 0;
    virtual void HandleUnitMoved(const ObservableBattleUnitData& u) = 0;
    // Everybody's may have.
    virtual void HandleAOEStart() = 0;
    virtual void HandleAOEEnd() = 0;

    virtual void WaveTransitionFadeIn(engine::Handler<> endCallback) = 0;
    virtual void WaveTransitionFadeOut() = 0;

    virtual engine::Camera* GetUICamera() const = 0;
    virtual engine::Camera* GetBaseCamera() const = 0;  // in whose stack that one is drawn
    virtual engine::Object* GetUltPreloadVFX() const = 0;

  private:
    INTERFACE(IBattleUISystem)
};

}  // namespace RBattleSystem::Client
