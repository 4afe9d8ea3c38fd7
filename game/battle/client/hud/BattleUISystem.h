#pragma once

#include "game/battle/client/hud/BattleVellumSystem.h"
#include "game/battle/client/hud/VellumBattleUnitController.h"
#include "game/battle/client/popups/PopUpLabelPool.h"
#include "game/battle/client/popups/VellumPositionTracker.h"

namespace RBattleSystem::Client {

// A plainer HUD for scenes that try out battles: its switch is not kept, it starts no tutorial, and the
// heroine's skills are buttons of their own.
class BattleUISystem : public BattleVellumSystem {
  public:
    void SetupPlayerSkillListUI(const std::vector<int>& skillIDs, engine::Handler<int> selectCB) override;
    void HideUltText() override;

    void created() override;

  private:
    bool WantsUltimate(const ObservableBattleUnitData& u) const override;

    FIELDS(BattleUISystem, BattleVellumSystem)
};

// Its widgets are those of the other HUD.

class UIBattleUnitController : public VellumBattleUnitController {
    FIELDS(UIBattleUnitController, VellumBattleUnitController)
};

class UIPositionTracker : public VellumPositionTracker {
    FIELDS(UIPositionTracker, VellumPositionTracker)
};

class PopUpText : public PopUpLabel {
    FIELDS(PopUpText, PopUpLabel)
};

class PopUpTextPool : public PopUpLabelPool {
  public:
    PopUpTextPool() { skillNameHeight = 200; }

  private:
    FIELDS(PopUpTextPool, PopUpLabelPool)
};

}  // namespace RBattleSystem::Client
