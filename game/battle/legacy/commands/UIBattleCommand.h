#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/legacy/rules/Units.h"

namespace engine {
class Label;
}
class MyUnitSprite;
class UIBattleAction;
class UIBattleGuildSkill;

// The wheel on which the player gives an ally its move, goes back to the ally before, or picks the turn's
// guild skill. It leaves the move in the unit; the battle looks for it each frame.
class UIBattleCommand : public engine::Component {
  public:
    static inline engine::Ref<UIBattleCommand> ins;

    TurnRules::Unit current;
    bool isBack = false;

    static UIBattleCommand* GetInstance() { return ins; }
    static void RefreshUI();  // the guild skill's button

    void Show(TurnRules::Unit u);
    void Close();
    bool IsShow() const;

    void OnBack();
    void OnGuildSkill();
    void OnCancelGuildSkill();
    void OnSkill();
    void OnAuto() { OnSkill(); }
    void OnAutoAll() { OnSkill(); }

    void created() override;
    void enabled() override;

  private:
    void AddButton(const TurnRules::Skill& skill, const std::string& info);
    void ChooseGuildSkill(int index);

    engine::Ref<engine::Object> Wheel;
    engine::Ref<UIBattleAction> BattleAction;  // copied for each skill
    std::vector<engine::Ref<engine::Object>> slots;
    std::vector<engine::Ref<UIBattleAction>> uIBattleActions;
    engine::Ref<::MyUnitSprite> MyUnitSprite;
    engine::Ref<UIBattleGuildSkill> GuildSkill;
    engine::Ref<engine::Object> GuillSkillButton;
    engine::Ref<engine::Label> GuildSkillLabel, GuildSkillSPLabel;

    FIELDS(UIBattleCommand, Component, Wheel, BattleAction, slots, MyUnitSprite, GuildSkill, GuillSkillButton,
           GuildSkillLabel, GuildSkillSPLabel)
    ACTIONS(Close, OnBack, OnGuildSkill, OnCancelGuildSkill, OnSkill, OnAuto, OnAutoAll)
};
