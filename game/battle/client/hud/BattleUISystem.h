#pragma once

#include "game/battle/client/hud/BattleVellumSystem.h"
#include "game/battle/client/hud/VellumBattleUnitController.h"
#include "game/battle/client/popups/PopUpLabelPool.h"
#include "game/battle/client/popups/VellumPositionTracker.h"

namespace RBattleSystem::Client {

// A plainer HUD for scenes that try out battles: its switch is not kept, it starts no tutorial, the
// heroine's skills are buttons of their own, and its icons are found by id in atlases of one bundle.
class BattleUISystem : public BattleVellumSystem {
  public:
    void SetupUIForUnit(const ShownUnit& u, engine::Handler<int> ultCB) override;
    void SetupPlayerSkillListUI(const std::vector<int>& skillIDs, engine::Handler<int> selectCB) override;
    void HideUltText() override;

    // It never looks into the simulation, so the buffs of fields have no icons.
    void HandleBuffStart(const ObservableBattleUnitData& u, int buffID) override;
    void HandleBuffEnd(const ObservableBattleUnitData& u, int buffID) override;
    void HandleUnitMoved(const ObservableBattleUnitData&) override {}
    void HandleAOEStart() override {}
    void HandleAOEEnd() override {}

    void created() override;

  private:
    bool WantsUltimate(const ObservableBattleUnitData& u) const override;
    Data::MasterDataAdapter::Icon IconOfSkill(int skillID) const override;
    std::string AtlasOf(const std::string& prefix) const { return iconBundle + "/" + prefix; }

    std::string iconBundle = "icons";

    FIELDS(BattleUISystem, BattleVellumSystem, iconBundle)
};

// Its widgets are those of the other HUD.

// It can be pressed only while the MP is full, armed or not.
class UIBattleUnitController : public VellumBattleUnitController {
    void SetUltButtonEnable(bool enable) override;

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
