/*
 * Keeps the list of unit widgets and mirrors each unit's data on its own widget. AddUnit copies
 * the template, ties the copy to its unit, fills in what stays fixed and enlists it. From then on
 * `frame` reads bars, shield and target token from the data, so changes to health or charge need
 * no notice. Buff icons are different: they are rebuilt only by RefreshBuff, which has to follow a
 * change of buffs. OnSelect hands a chosen unit to the guild skill or to the current command.
 */
#include "game/battle/legacy/units/UIBattleUnit.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/base/Random.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/panels/UIBattleGuildSkill.h"
#include "game/battle/client/status/BuffIcon.h"
#include "game/battle/client/status/UIBattleStatus.h"
#include "game/battle/client/status/UIBattleStatusManager.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/rules/Vitals.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/units/Actor3D.h"
#include "game/battle/legacy/units/BattleCutController.h"
#include "game/battle/legacy/units/UnitParts.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

using OptionalWidgets::Write;

UIBattleUnit* UIBattleUnit::AddUnit(UIBattleUnit& module, engine::Object* position, Unit btData) {
    engine::Object* copy = engine::copyObject(module.object(), position);
    UIBattleUnit* widget = copy->get<UIBattleUnit>();
    widget->Data = std::move(btData);
    // The action part reads its unit when it is enabled, so it gets it before the copy is
    // activated.
    if (widget->actionObject) widget->actionObject->BattleUnitData = widget->Data;
    widget->StatusPanel = MiscUtilities::FindChildComponent<UIBattleStatus>(copy);
    if (widget->StatusPanel) widget->StatusPanel->Unit = widget;
    copy->setLocalScale(glm::vec3(1));
    copy->setActive(true);
    widget->UpdateOneTime();
    List.emplace_back(widget);
    return widget;
}

UIBattleUnit* UIBattleUnit::FindUnit(const Unit& bu) {
    for (const engine::Ref<UIBattleUnit>& widget : List)
        if (widget && widget->Data == bu) return widget;
    return nullptr;
}

void UIBattleUnit::RemoveDeadUnit(int team) {
    // Walks a copy of the list, because a destroyed widget erases itself from `List`, which would
    // upset a loop over the list itself.
    for (const engine::Ref<UIBattleUnit>& widget : std::vector(List))
        if (widget && widget->Data->Team == team && !TurnRules::IsAlive(*widget->Data))
            widget->object()->destroy();
}

void UIBattleUnit::RemoveStageUnit() {
    // The list is emptied first, so the erasing in `destroyed` can't touch the one being walked.
    for (const engine::Ref<UIBattleUnit>& widget : std::exchange(List, {}))
        if (widget) widget->object()->destroy();
}

void UIBattleUnit::destroyed() {
    std::erase(List, this);
}

// Looks for the player's card with the unit's assetID and takes its skin. Without player data,
// without such a card or without a skin, the unit's own row stands.
Row<CardInformation> UIBattleUnit::LookOf(const BattleUnitData& unit) {
    if (!unit.playerDataRef) return unit.infoRef;
    const auto& cards = unit.playerDataRef->cards;
    const auto card = std::ranges::find(cards, unit.assetID, &Card::assetID);
    const Row<CardInformation> skin = card == cards.end() ? nullptr : (*card)->GetSkinInfo();
    return skin ? skin : unit.infoRef;
}

void UIBattleUnit::ShowPortrait(MyUnitSprite& picture, const BattleUnitData& unit) {
    if (const Row<CardInformation> look = LookOf(unit))
        CoRoutineHub::GetInstance()->start(picture.Setup_big(look, unit.playerDataRef->profile));
}

void UIBattleUnit::SetName(const std::string& name) {
    object()->name = name;
    UIButton* button = TargetToken ? TargetToken->object()->get<UIButton>() : nullptr;
    if (!button) return;
    button->buttonID = name;
    button->RegisterID();
}

glm::vec3 UIBattleUnit::Place() const {
    return object()->position();
}

glm::vec3 UIBattleUnit::PlaceOfBuffs() const {
    return Buffs ? Buffs->object()->position() : Place();
}

void UIBattleUnit::UpdateOneTime() {
    if (TitleLabel) TitleLabel->setText(Data->infoRef ? Data->infoRef->GetTitle() : "");
    Write(NameLabel, Data->Name);
    Write(Lv, "Lv." + std::to_string(Data->level));
    if (Elemental) Elemental->setSpriteName(std::to_string(Data->elem));
    // A unit without an ultimate loses its bar for good: it is hidden and the reference dropped,
    // so ShowBars skips it and keeps MpFull off.
    if (MPBar && !TurnRules::HasUltimate(*Data)) std::exchange(MPBar, nullptr)->object()->setActive(false);
    if (Border) ShowBorder();
    ShowPicture();
    // Runs one update at once, so that the widget doesn't show the template's values until its
    // first frame.
    frame();
}

void UIBattleUnit::ShowBorder() {
    // A border named by the card wins over the one for its rarity. Otherwise rarity 3 reads the
    // settings `ui_border_rare_atlas_3` and `ui_border_rare_sprite_3`.
    if (Data->infoRef && !Data->infoRef->borderName.empty()) {
        Data->infoRef->GetBorder(Border);
        return;
    }
    const std::string rare = std::to_string(Data->rare);
    SerialDataInfo::GetSprite(Border, ConfigStringData::GetConfig("ui_border_rare_atlas_" + rare),
                              ConfigStringData::GetConfig("ui_border_rare_sprite_" + rare), false);
}

void UIBattleUnit::ShowPicture() {
    const Row<CardInformation> look = LookOf(*Data);
    if (!look) return;
    // The flat portrait serves when the look has no model or the widget has no place for one. A
    // model that is named but can't be loaded leaves neither.
    if (look->bt3DAsset.empty() || !Actor3DRoot) {
        if (Sprite) ShowPortrait(*Sprite, *Data);
        return;
    }
    const auto model = FileManager::Load3D(look->bt3DBundle, look->bt3DAsset);
    if (!model) return;
    engine::Object* actor = model->copy(Actor3DRoot);
    // The row's height is added to the position that the model already has under its root.
    actor->setLocalPosition(actor->localPosition() + glm::vec3(0, look->bt3DOffsetHeight, 0));
    actor->setActive(true);
    Actor3D = actor->get<::Actor3D>();
}

void UIBattleUnit::frame() {
    // A widget has no unit until AddUnit gives it one.
    if (!Data) return;
    if (StatusPanel) StatusPanel->object()->setActive(UIBattleStatusManager::IsShow);
    if (TargetToken && TargetToken->Token) TargetToken->Token->object()->setActive(CanBeChosen());
    if (Shield) ShowShield();
    ShowBars();

    // Figures that overlap would otherwise flicker.
    if (!isInitialize && Sprite && Sprite->spineChar) {
        engine::Object* figure = Sprite->spineChar->object();
        // A draw of 42 gives a depth of 0.0042. This happens once, in the first frame in which the
        // figure exists, since the portrait is set up by a routine of its own.
        const float depth = static_cast<float>(engine::generalRandom().range(1, 100)) * 0.0001f;
        figure->setLocalPosition({figure->localPosition().x, figure->localPosition().y, depth});
        isInitialize = true;
    }
}

void UIBattleUnit::ShowShield() {
    // A fallen unit counts as having no shield, whatever stacks it still holds.
    const int points = TurnRules::IsAlive(*Data) ? TurnRules::StacksOf(*Data, TurnRules::shieldBuff) : 0;
    if (points < 1) return Shield->Close();
    Shield->Open();
    Write(Shield->Label, std::to_string(points));
}

void UIBattleUnit::ShowBars() {
    const int hp = Data->hp, maxHp = Data->maxHp;
    if (HP) HP->setText(fmt::format("{} / {}", hp, maxHp));
    // 150 of 600 gives 0.25. The casts prevent whole-number division, which would give 0 for every
    // wounded unit, and a maximum of 0 shows an empty bar.
    if (HPBar) HPBar->setValue(maxHp > 0 ? static_cast<float>(hp) / static_cast<float>(maxHp) : 0);
    if (MPBar) MPBar->setValue(static_cast<float>(Data->mp) / TurnRules::fullMP);
    MiscUtilities::SwitchState(MpFull, MPBar && MPBar->value() == 1);
}

// The rules change the data and report the outcome. Only a fall greys the widget; a revival is
// passed on to the caller.
bool UIBattleUnit::DoDamage(double dmg) {
    const TurnRules::Wound wound = TurnRules::DoDamage(*Data, dmg);
    if (wound == TurnRules::Wound::Fallen) ShowFallen();
    return wound == TurnRules::Wound::Revived;
}

void UIBattleUnit::ShowFallen() {
    // The parts are of different types and share only their tint. Those that the template leaves
    // out are null here and skipped below.
    const std::initializer_list<engine::Tinted*> parts = {Sprite ? Sprite->texture.get() : nullptr,
                                                          Sprite ? Sprite->spineChar.get() : nullptr,
                                                          Elemental,
                                                          Border,
                                                          NameLabel,
                                                          TitleLabel,
                                                          HP,
                                                          Lv};
    for (engine::Tinted* part : parts)
        if (part) part->setColour({0.5f, 0.5f, 0.5f, 1});
    RefreshBuff();
}

void UIBattleUnit::DoBuffDamage(double dmg) {
    TurnRules::DoBuffDamage(*Data, dmg);
}

void UIBattleUnit::DoCharge(int mp) {
    TurnRules::DoCharge(*Data, mp);
}

void UIBattleUnit::LoseMPAndBuffs() {
    Data->mp = 0;
    // The buffs go before the icons are redrawn, because RefreshBuff reads them from the manager.
    BuffManager::GetInstance().RemoveBuff(Data->OwnerID());
    RefreshBuff();
}

void UIBattleUnit::RefreshBuff() {
    if (!Buffs || !buffObj) return;
    // The pattern for the icons is itself a child of the grid and has to survive, as the new icons
    // are copied from it.
    for (engine::Object* icon : Buffs->object()->children())
        if (icon != buffObj->object()) icon->destroy();
    for (const Buff& buff : BuffManager::GetInstance().GetBuff(Data->OwnerID())) {
        const TurnRules::BuffRow row = BuffData::GetDataInfo(buff.BuffID);
        // Buffs without a row and those marked invisible get no icon, though they still count in
        // the rules.
        if (!row || row->invisible) continue;
        engine::Object* icon = engine::copyObject(buffObj->object(), Buffs->object());
        icon->name = "buff_" + std::to_string(buff.BuffID);
        icon->setActive(true);
        Write(icon->get<BuffObject>()->stack, std::to_string(buff.Stack));
        ShowBuffIcon(icon->get<BuffObject>()->Icon, row.get());
    }
    Buffs->layOut();
}

// A unit can be chosen only while the target panel is open for its team, a command is waiting and
// the unit lives. The same test shows the token in `frame` and admits the click in OnSelect.
bool UIBattleUnit::CanBeChosen() const {
    if (!TurnBaseBattleController::Instance) return false;
    const TurnBaseBattleUIBase& screen = *TurnBaseBattleController::Instance->turnBaseBattleUI;
    return screen.TargetSelectPanelIsShow() && screen.GetBattleCommandCurrent() &&
           screen.GetTargetSelectPanelTeam() == Data->Team && TurnRules::IsAlive(*Data);
}

void UIBattleUnit::OnSelect() {
    if (!CanBeChosen()) return;
    SystemSFX::GetInstance().Play("ui_click");
    TurnBaseBattleUIBase& screen = *TurnBaseBattleController::Instance->turnBaseBattleUI;
    // A guild skill takes its target from a shared static, while a unit's command keeps its own.
    if (screen.GetTargetSelectPanelIsGuildSkill()) {
        UIBattleGuildSkill::NextTarget = Data;
    } else {
        screen.SetBattleCommandCurrentNextTarget(Data);
    }
    screen.CloseTargetSelectPanel();
}
