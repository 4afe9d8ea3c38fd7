#pragma once

#include "engine/scene/Component.h"
#include "game/battle/legacy/rules/Units.h"

// Asks the player to touch a foe or an ally. The unit that is touched closes it (UIBattleUnit::OnSelect).
class UITargetSelectPanel : public engine::Component {
  public:
    int Team = TurnRules::allies;
    int SkillID = TurnRules::noSkill;
    bool isGuildSkill = false;
    bool isBack = false;

    void Show(bool isToEnemy, TurnRules::Unit u, int skillID, bool _isGuildSkill);
    void Close();
    bool IsShow() const;
    void OnBack();

  private:
    engine::Ref<engine::Object> ToEnemy, ToAlly;
    TurnRules::Unit current;

    FIELDS(UITargetSelectPanel, Component, ToEnemy, ToAlly)
    ACTIONS(Close, OnBack)
};
