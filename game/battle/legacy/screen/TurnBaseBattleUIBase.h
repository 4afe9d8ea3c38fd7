#pragma once

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "game/battle/legacy/rules/Units.h"

class DamageBoard;
class UIBattleUnit;

// A number that rises over a unit.
struct TurnBattleNumber {
    int value = 0;
    glm::vec4 colour{1};
    std::string elementalText = {};
    std::optional<glm::vec4> elementalColor = {};  // none: the template's
    glm::vec3 position{0};                         // in the world
    float scale = 1;
    glm::vec3 offset{0};  // from there, in the space of the numbers
    bool isCritical = false;
};

// All that the turn-based battle shows and asks. By itself it is the empty screen: nothing is shown, nobody
// answers, and its routines take one frame. TurnBaseBattleUI is the real one.
class TurnBaseBattleUIBase : public engine::Component {
  public:
    using Unit = TurnRules::Unit;
    using Text = const std::string&;

    // The frame around the battle
    virtual void SetAutoLabel(Text) {}
    virtual void AdjustSpeed(float /*PlaySpeed*/) {}
    virtual void SetStageLabel(Text) {}
    virtual void SetTurnPanelLabel(Text) {}
    virtual void SetWaveLabel(Text) {}
    virtual void SetBGTexture(Text /*mapBG*/) {}
    virtual void SetActiveFadeOut(bool) {}
    virtual void SetEnableFadeOut(bool) {}
    virtual void SetActiveSystemButton(bool) {}
    virtual void SetActiveLogs(bool) {}
    virtual void SetActiveBlacker(bool) {}
    virtual void SetActiveUIPanel(bool) {}

    // Turns, waves and sub-battles
    virtual engine::Routine<> QuickMsg() { return OneFrame(); }
    virtual void PopUpNoReplyQuickMsg(Text) {}
    virtual void StartTurn(int /*turnCount*/) {}
    virtual engine::Routine<> TurnBegin() { return OneFrame(); }
    virtual engine::Routine<> EnemyNextWaveTransition() { return OneFrame(); }
    virtual engine::Routine<> AllyNextWaveTransition() { return OneFrame(); }
    virtual engine::Routine<> GVGNextBattleTransition() { return OneFrame(); }

    // The command wheel and the target panel
    virtual void ShowCommand() {}
    virtual void ShowBattleCommand(const Unit&) {}
    virtual void CloseBattleCommand() {}
    virtual bool BattleCommandIsShow() const { return false; }
    virtual bool BattleCommandIsBack() const { return false; }
    virtual void SetBattleCommandIsBack(bool) {}
    virtual Unit GetBattleCommandCurrent() const { return nullptr; }
    virtual void SetBattleCommandCurrentNextTarget(const Unit&) {}
    virtual void ShowTargetSelectPanel(bool /*isToEnemy*/, const Unit&, int /*skillID*/,
                                       bool /*isGuildSkill*/) {}
    virtual void CloseTargetSelectPanel() {}
    virtual bool TargetSelectPanelIsShow() const { return false; }
    virtual bool TargetSelectPanelIsBack() const { return false; }
    virtual void SetTargetSelectPanelIsBack(bool) {}
    virtual int GetTargetSelectPanelTeam() const { return 0; }
    virtual bool GetTargetSelectPanelIsGuildSkill() const { return false; }

    // Actions
    virtual void EnemyFocus(UIBattleUnit* /*focused*/) {}
    virtual void PrintLog(Text, const glm::vec4& /*color*/) {}
    virtual void ShowSkillNameLabel(Text) {}
    virtual void CloseSkillNameLabel() {}
    virtual engine::Routine<> ShowHintObject(std::string /*text*/, float /*time*/) { return OneFrame(); }
    virtual DamageBoard* ShowDamageObject(const TurnBattleNumber&) { return nullptr; }
    virtual engine::Routine<> ShowDamageObject(TurnBattleNumber, float /*waitTime*/) { return OneFrame(); }
    virtual engine::Routine<> ShowDamageObjectMiss(glm::vec3 /*position*/, glm::vec3 /*offset*/,
                                                   float /*waitTime*/) {
        return OneFrame();
    }
    // `overrideUnitID` is the card to show in place of the unit's, or -1.
    virtual engine::Routine<> CustomCameraCutInFX(std::string /*fxFileName*/, engine::Ref<UIBattleUnit>,
                                                  int /*overrideUnitID*/, int /*skillID*/) {
        return OneFrame();
    }
    virtual engine::Object* CreateFX(Text /*fxFileName*/, const glm::vec3& /*position*/,
                                     const glm::vec3& /*scale*/) {
        return nullptr;
    }
    virtual void DeleteFX(Text /*fxName*/) {}

    // Other screens
    virtual engine::Object* OpenUI(Text /*bundleName*/, Text /*uiName*/, bool /*active*/) { return nullptr; }
    virtual engine::Object* GetTurnPanelParent() const { return nullptr; }
    virtual engine::Object* GetWinPanel() const { return nullptr; }
    virtual engine::Object* GetLosePanel() const { return nullptr; }

  private:
    static engine::Routine<> OneFrame() { co_await engine::nextFrame(); }

    FIELDS(TurnBaseBattleUIBase, Component)
};
