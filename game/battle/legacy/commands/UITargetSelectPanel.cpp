/*
 * Opens the prompt for a foe or for an ally and keeps the request in its fields; stepping back
 * hands the same unit to the command wheel again.
 */
#include "game/battle/legacy/commands/UITargetSelectPanel.h"

#include "game/battle/client/panels/UIBattleGuildSkill.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/shell/sound/SystemSFX.h"

void UITargetSelectPanel::Show(bool isToEnemy, TurnRules::Unit u, int skillID, bool _isGuildSkill) {
    isBack = false;
    isGuildSkill = _isGuildSkill;
    Team = isToEnemy ? TurnRules::enemies : TurnRules::allies;
    // A null unit leaves the unit and skill of the last call in place, and OnBack then returns to
    // that unit.
    if (u) {
        current = std::move(u);
        SkillID = skillID;
    }
    ToEnemy->setActive(isToEnemy);
    ToAlly->setActive(!isToEnemy);
    object()->setActive(true);
}

void UITargetSelectPanel::Close() {
    object()->setActive(false);
}

bool UITargetSelectPanel::IsShow() const {
    return object()->isActive();
}

void UITargetSelectPanel::OnBack() {
    SystemSFX::GetInstance().Play("ui_no");
    if (isGuildSkill) {
        UIBattleGuildSkill::ResetTurnSetting();
    } else {
        isBack = true;
    }
    TurnBaseBattleController::Instance->turnBaseBattleUI->ShowBattleCommand(current);
    Close();
}
