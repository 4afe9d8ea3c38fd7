#pragma once

#include "engine/assets/Template.h"
#include "engine/scene/Component.h"

namespace RBattleSystem::Client {

// Says how long a pooled effect stays out.
class BattleVFX : public engine::Component {
  public:
    float lifeTime = 1;  // seconds of game time; with none it never comes back

  private:
    FIELDS(BattleVFX, Component, lifeTime)
};

// The root of an area effect.
class VFXHandle : public engine::Component {
  public:
    void SetOrientation(int dir);
    void Kill();  // it is gone a moment later

  private:
    FIELDS(VFXHandle, Component)
};

// A hidden copy of an effect. In a battle that only decorates the lobby it is silent.
engine::Object* CopyEffect(const engine::Template& prefab, engine::Object* parent);

}  // namespace RBattleSystem::Client
