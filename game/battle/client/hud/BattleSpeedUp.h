#pragma once

#include <array>

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace RBattleSystem::Client {

// The battle's speed, which is the engine's time scale. The player's step is kept for the next battle.
class BattleSpeedUp : public engine::Component {
  public:
    static constexpr std::array timeScales{1.0f, 1.5f, 2.0f};

    static int vipQualifyID();
    static int maxSpeedIdx();  // the last step takes that qualification

    void SetSpeedIdx(int toIdx);
    void SwitchSpeed() { SetSpeedIdx((idx + 1) % (maxSpeedIdx() + 1)); }
    void Pause();
    void Resume();
    void TogglePause();

    void started() override;

  private:
    int idx = 0;
    engine::Ref<engine::Label> speedLabel;
    engine::Ref<engine::Object> speedUpHint;

    FIELDS(BattleSpeedUp, Component, speedLabel, speedUpHint)
    ACTIONS(SwitchSpeed, Pause, Resume, TogglePause)
};

}  // namespace RBattleSystem::Client
