#pragma once

#include "engine/scene/Component.h"
#include "game/battle/legacy/rules/Units.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine
class UIBattleCommand;

// A skill on the command wheel; grey while the unit can't use it.
class UIBattleAction : public engine::Component {
  public:
    void Setup(TurnRules::Skill skill, const std::string& info, TurnRules::Unit unit, UIBattleCommand* wheel);
    void OnAciton();

    void frame() override;

  private:
    engine::Ref<engine::Label> SkillName, SkillInfo;
    engine::Ref<engine::Sprite> SkillIcon;
    TurnRules::Skill sdo;
    TurnRules::Unit current;
    engine::Ref<UIBattleCommand> commander;
    bool canUse = false;

    FIELDS(UIBattleAction, Component, SkillName, SkillInfo, SkillIcon)
    ACTIONS(OnAciton)
};
