/*
 * Runs the command wheel, on which the player picks a unit's skill or a guild skill. Show rebuilds
 * the buttons for one unit and opens the wheel; each button writes the order into the unit and
 * closes the wheel again. A guild skill is instead kept in the static fields of
 * UIBattleGuildSkill, which RefreshUI reads for its label. The static ins names the wheel that
 * RefreshUI works on.
 */
#include "game/battle/legacy/commands/UIBattleCommand.h"

#include "engine/widgets/Label.h"
#include "game/battle/client/panels/UIBattleGuildSkill.h"
#include "game/battle/legacy/commands/UIBattleAction.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/rules/GuildSkillManager.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/effects/behaviours/UIFollower.h"
#include "game/ui/effects/tweens/ClockTweens.h"
#include "game/userdata/ClientData.h"

void UIBattleCommand::created() {
    ins = this;
    // The guild skill panel is optional here, but OnGuildSkill and OnCancelGuildSkill use it
    // unchecked and need it.
    if (GuildSkill) GuildSkill->onChosen += {this, &UIBattleCommand::ChooseGuildSkill};
}

void UIBattleCommand::enabled() {
    // Set back at each activation, so that the tween has a turn to make every time the wheel
    // opens.
    Wheel->setLocalAngles({0, 0, 90});
    TweenClock::Begin(Wheel, 0.42f, 0);
}

void UIBattleCommand::Show(TurnRules::Unit u) {
    // Has to be set before RefreshUI, which works on ins and not on this object.
    ins = this;
    current = std::move(u);
    RefreshUI();
    SystemSFX::GetInstance().Play("hint");

    // The list is emptied along with the old buttons, because its size decides which slot the next
    // button gets.
    for (const engine::Ref<UIBattleAction>& button : std::exchange(uIBattleActions, {}))
        button->object()->destroy();
    for (const auto& own : current->SkillList) {
        const TurnRules::Skill skill = SkillData::GetDataInfo(own->ID);
        // Passive skills take no slot, and the last slot is kept for defending: with 6 slots, at
        // most 5 skills are added and defend still fits.
        if (skill->IsPassive() || uIBattleActions.size() + 1 >= slots.size()) continue;
        AddButton(skill,
                  skill->GetInfo(current->atk, current->mag, own->Enhance, own->PowerRate, current->limit));
    }
    const TurnRules::Skill defend = SkillData::GetDataInfo(TurnRules::defend);
    // Defend is not taken from the unit's list but added for every unit, with fixed numbers for
    // its text.
    AddButton(defend, defend->GetInfo(100, 100, 0, 0, 0));
    object()->setActive(true);
    UIBattleUnit::ShowPortrait(*MyUnitSprite, *current);
}

void UIBattleCommand::AddButton(const TurnRules::Skill& skill, const std::string& info) {
    engine::Object* copy = engine::copyObject(BattleAction->object(), BattleAction->object()->parent());
    copy->name = "Skill_" + std::to_string(skill->id);
    // The list's size is the index of the first free slot, so this must run before the new button
    // is added below. Without a free slot, at() throws.
    copy->getOrAdd<UIFollower>()->target = slots.at(uIBattleActions.size());
    uIBattleActions.emplace_back(copy->get<UIBattleAction>())->Setup(skill, info, current, this);
    copy->setActive(true);
}

void UIBattleCommand::RefreshUI() {
    if (!ins) return;
    const bool isAllowed = TurnBaseBattleController::CanUseGuildSkill(BattleDataCache::areaID);
    ins->GuillSkillButton->setActive(isAllowed);
    // The labels keep their old state here.
    if (!isAllowed) return;
    const TurnRules::Skill& chosen = UIBattleGuildSkill::NextSkill;
    ins->GuildSkillLabel->object()->setActive(chosen != nullptr);
    if (chosen) ins->GuildSkillLabel->setText(chosen->GetName());
    ins->GuildSkillSPLabel->setText(fmt::format("{}/{}", GuildSkillManager::SP, GuildSkillManager::MaxSP));
}

void UIBattleCommand::Close() {
    object()->setActive(false);
}

bool UIBattleCommand::IsShow() const {
    return object()->isActive();
}

void UIBattleCommand::OnBack() {
    SystemSFX::GetInstance().Play("ui_no");
    // Tells going back from the other ways of closing, which leave this flag alone.
    isBack = true;
    Close();
}

void UIBattleCommand::OnSkill() {
    SystemSFX::GetInstance().Play("ui_click");
    Close();
}

void UIBattleCommand::OnGuildSkill() {
    GuildSkill->Open();
    SystemSFX::GetInstance().Play("ui_click");
}

// The only way to take back a skill that has asked for no target.
void UIBattleCommand::OnCancelGuildSkill() {
    GuildSkill->OnCancel();
    // Updates the label, which would otherwise go on showing the skill chosen before.
    RefreshUI();
}

// The target panel gets the wheel's unit, so that its way back leads to this wheel again.
void UIBattleCommand::ChooseGuildSkill(int index) {
    // The index counts within the profile's guild skills; at() throws if it lies outside them.
    const TurnRules::Skill skill =
        SkillData::GetDataInfo(ClientData::instance().myProfile->guildSkills.at(index));
    UIBattleGuildSkill::NextSkill = skill;
    // Cleared so that a target picked for an earlier skill isn't carried over to this one.
    UIBattleGuildSkill::NextTarget = nullptr;
    RefreshUI();
    // Only a skill for a single target other than the caster needs the panel. For the others the
    // wheel stays open, and the unit can still get its own order.
    if (skill->num != 1 || skill->target == TurnRules::onItself) return;
    Close();
    // The last argument is true for a guild skill, where UIBattleAction passes false for a unit's
    // own.
    TurnBaseBattleController::Instance->turnBaseBattleUI->ShowTargetSelectPanel(
        skill->target == TurnRules::onRandomFoes, current, skill->id, true);
}
