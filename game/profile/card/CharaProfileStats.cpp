/*
 * Turns the pages of the profile and fills the page of stats. The page methods go through
 * ShowPage, which keeps pages and switches in step, and then move their lists to the start.
 * UpdateAbilityUI computes one StatSheet and hands its parts to the widgets as JSON; it also
 * prepares infoList, from which the explanations of the stats are shown.
 */
#include "game/profile/card/CharaProfile.h"

#include "engine/base/Json.h"
#include "game/masterdata/language/Caption.h"
#include "game/profile/rules/StatSheet.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/values/NumAnimation.h"
#include "game/ui/lists/SwitchGOButton.h"

// Turning the pages, and the page of stats.

void CharaProfile::ShowPage(const engine::Object* page) {
    for (engine::Object* other : {abilityGO, skillInfoGO, equipInfoGO})
        OptionalWidgets::Show(other, other == page);
    if (skillSwitch) skillSwitch->SetStatus(page && page == skillInfoGO.get());
    // A switch follows its page in both directions, so opening one page also turns the other's
    // switch off.
    if (equipSwitch) equipSwitch->SetStatus(page && page == equipInfoGO.get());
}

void CharaProfile::SwitchToSkillInfo() {
    ShowPage(skillInfoGO);
    if (skillScrollView) skillScrollView->Refresh(ScrollTarget::Start);
}

void CharaProfile::SwitchToEquipRefine() {
    ShowPage(equipInfoGO);
    for (BaseScrollView* list : {equipScrollView, equip2ScrollView})
        if (list) list->Refresh(ScrollTarget::Start);
}

void CharaProfile::SwitchInfoUIState() {
    if (uiRoot) uiRoot->setActive(!uiRoot->isActiveInScene());
}

void CharaProfile::SwitchEquipAbilityUI() {
    // The flag goes into the StatSheet, so the numbers have to be computed anew after each change.
    isShowIsntEquipAbility = !isShowIsntEquipAbility;
    if (switchEquipAbility) switchEquipAbility->SetStatus(isShowIsntEquipAbility);
    UpdateAbilityUI();
}

void CharaProfile::UpdateAbilityUI() {
    if (!card || !cardInfo) return;
    const StatSheet sheet(card, *cardInfo, isShowIsntEquipAbility);
    if (BPNum) BPNum->Setup(sheet.BattlePower());
    if (ability_total) ability_total->SetSource(engine::writeJson(sheet.all));
    if (ability_base) ability_base->SetSource(engine::writeJson(sheet.base));
    if (ability_extra)
        ability_extra->SetSource(engine::writeJson(sheet.Breakdown(ability_extra_invisibleZero)));
    if (resistance) resistance->SetSource(engine::writeJson(StatSheet::Resistances(*cardInfo)));
    for (const std::string key : {"HP", "MP", "SP", "ATK", "DEF", "AGI", "CRI", "MAG", "MDEF"})
        if (!infoList.contains(key)) infoList[key] = Caption::Get("ability_info_" + key);
}

void CharaProfile::WatchInfo(engine::Object* go) {
    // The name of the pressed object is the key into infoList, so it has to match one of its
    // entries.
    if (go) TagLabels::WatchInfoAction(go->name, infoList, infoLabel, infoBtn);
}

void CharaProfile::WatchPSkillInfo() {
    TagLabels::WatchInfoAction("pskill", infoList, infoLabel, infoBtn);
}
