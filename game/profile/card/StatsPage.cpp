/*
 * Shows a card's tags, battle power, abilities and resistances, and the bubble that explains them.
 * Show writes the tags first and then calls UpdateAbilityUI, which the equipment switch also uses
 * to redraw the numbers. Both add to infoList, from which the bubble takes its texts.
 */
#include "game/profile/card/StatsPage.h"

#include "engine/base/Json.h"
#include "engine/widgets/Container.h"
#include "game/masterdata/language/Caption.h"
#include "game/profile/card/ShownCard.h"
#include "game/profile/rules/StatSheet.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/values/NumAnimation.h"
#include "game/ui/lists/SwitchGOButton.h"

void StatsPage::Show() {
    if (tagTable && tagPrefab)
        TagLabels::Show(shown.cardInfo->GetTag(), *tagPrefab, *tagTable, tagList, infoList);
    if (switchEquipAbility) switchEquipAbility->SetStatus(isShowIsntEquipAbility);
    UpdateAbilityUI();
}

void StatsPage::UpdateAbilityUI() {
    if (!shown.card || !shown.cardInfo) return;
    // Made anew each time, since the sheet depends on the switch as well as on the card.
    const StatSheet sheet(shown.card, *shown.cardInfo, isShowIsntEquipAbility);
    if (BPNum) BPNum->Setup(sheet.BattlePower());
    if (ability_total) ability_total->SetSource(engine::writeJson(sheet.all));
    if (ability_base) ability_base->SetSource(engine::writeJson(sheet.base));
    if (ability_extra)
        ability_extra->SetSource(engine::writeJson(sheet.Breakdown(ability_extra_invisibleZero)));
    if (resistance) resistance->SetSource(engine::writeJson(StatSheet::Resistances(*shown.cardInfo)));
    // For HP the text comes from ability_info_HP. Keys already in the list keep their text, so
    // repeated updates don't fetch the captions again.
    for (const std::string key : {"HP", "MP", "SP", "ATK", "DEF", "AGI", "CRI", "MAG", "MDEF"})
        if (!infoList.contains(key)) infoList[key] = Caption::Get("ability_info_" + key);
}

void StatsPage::SwitchEquipAbilityUI() {
    isShowIsntEquipAbility = !isShowIsntEquipAbility;
    if (switchEquipAbility) switchEquipAbility->SetStatus(isShowIsntEquipAbility);
    // The numbers on show were worked out for the other setting and must be redone.
    UpdateAbilityUI();
}

// -- The bubble --

void StatsPage::WatchInfo(engine::Object* go) {
    // The object's name serves as the key, so a widget has to be named like its entry in infoList,
    // for example HP.
    if (go) TagLabels::WatchInfoAction(go->name, infoList, infoLabel, infoBtn);
}

void StatsPage::WatchPSkillInfo() {
    TagLabels::WatchInfoAction("pskill", infoList, infoLabel, infoBtn);
}

void StatsPage::CloseInfo() {
    if (infoBtn) infoBtn->ForceClose();
}
