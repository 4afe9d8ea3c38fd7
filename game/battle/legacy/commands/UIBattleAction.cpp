/*
 * Shows one skill of a unit and turns a click on it into the unit's next order. Setup ties the
 * button to skill, unit and wheel; frame keeps canUse up to date, and OnAciton relies on it.
 */
#include "game/battle/legacy/commands/UIBattleAction.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/battle/legacy/commands/UIBattleCommand.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/shell/sound/SystemSFX.h"

void UIBattleAction::Setup(TurnRules::Skill skill, const std::string& info, TurnRules::Unit unit,
                           UIBattleCommand* wheel) {
    sdo = std::move(skill);
    current = std::move(unit);
    commander = wheel;
    SkillName->setText(sdo->GetName());
    SkillInfo->setText(info);
    sdo->GetSprite(SkillIcon);
    // Called at once so that colour and canUse are right before the first regular frame.
    frame();
}

void UIBattleAction::frame() {
    // A button that has not been set up has no skill to judge.
    if (!sdo) return;
    // A seal blocks only skills that cost mp. With 10 mp, a cost of 10 is still affordable.
    const bool isSealed = sdo->mpCost > 0 && TurnRules::FindBuff(*current, TurnRules::sealBuff);
    canUse = !isSealed && current->mp >= sdo->mpCost;
    const float grey = canUse ? 1 : 0.6f;
    for (engine::Widget* part : std::initializer_list<engine::Widget*>{SkillName, SkillInfo, SkillIcon})
        part->setColour({grey, grey, grey, 1});
}

void UIBattleAction::OnAciton() {
    SystemSFX::GetInstance().Play("ui_click");
    if (!canUse) return;
    current->NextSkillID = sdo->id;
    if (sdo->target == TurnRules::onItself) {
        // Skills on the unit itself need no choice. Those with several targets leave NextTarget as
        // it is.
        current->NextTarget = current;
    } else if (sdo->num == 1) {
        TurnBaseBattleController::Instance->turnBaseBattleUI->ShowTargetSelectPanel(
            sdo->target == TurnRules::onRandomFoes, current, sdo->id, false);
    }
    commander->Close();
}
