/*
 * Shows one unit's face, bars, hints and buff icons, leaving out widgets that aren't set. Show
 * fills everything in once; Follow then keeps a panel up to date, while FollowOverhead makes a bar
 * that stays invisible until the unit's HP or shield changes. HP and shield are both drawn as
 * shares of maxHP, MP as a share of the common maxMP, so those limits have to be set first. Buff
 * icons come from a pool and are rebuilt only when the list of ids differs from the one last
 * shown.
 */
#include "game/battle/client/hud/VellumBattleUnitController.h"

#include "engine/widgets/Grid.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/Rows.h"
#include "game/ui/screens/UIButton.h"

namespace RBattleSystem::Client {

namespace {

// 30 of 120 gives 0.25 and 150 of 120 gives 1. A limit of 0 gives an empty bar instead of a
// division by zero.
float ShareOf(int value, int most) {
    return most > 0 ? std::clamp(static_cast<float>(value) / static_cast<float>(most), 0.0f, 1.0f) : 0;
}

}  // namespace

void VellumBattleUnitController::Show(const ObservableBattleUnitData& unit, bool isSmallIcon) {
    namespace Adapter = Data::MasterDataAdapter;
    const Data::BattleUnit& source = *unit.battleUnit;
    const Adapter::Icon border = Adapter::GetUnitBorderAtlasAndIconName(source);
    SetIdx(unit.idx);
    ShowFace(source, isSmallIcon);
    SetFrame(border.atlas, border.sprite);
    SetElement(Adapter::GetUnitElemntIconName(source));
    SetRole(Adapter::GetUnitRole(source));

    // The limit comes before HP and shield, which are divided by it, and MP before the armed
    // state, whose hint depends on the stored MP.
    SetMaxHP(unit.maxHP);
    SetHP(unit.hp.Value());
    SetShield(unit.shield.Value());
    SetMP(unit.mp.Value());
    SetAutoImmediatelyUseSkill(unit.autoImmediately.Value());
    OptionalWidgets::Show(hpBar, !unit.IsHeroine());
    OptionalWidgets::Show(shieldBar, !unit.IsHeroine());
}

// A main card is drawn by avatarIcon, other units by the plain icon. One of the two is hidden each
// time, so a widget that is reused doesn't keep the former unit's face.
void VellumBattleUnitController::ShowFace(const Data::BattleUnit& unit, bool isSmallIcon) {
    namespace Adapter = Data::MasterDataAdapter;
    const Row<CardInformation> card = Adapter::GetUnitCard(&unit);
    const bool isAvatar = avatarIcon && card && card->isMain;
    if (avatarIcon) avatarIcon->pictureObject()->setActive(isAvatar);
    OptionalWidgets::Show(icon, !isAvatar);
    if (isAvatar) return avatarIcon->Setup_small(card, Adapter::GetUnitOwner(unit));
    const Adapter::Icon face = Adapter::GetUnitIconAtlasAndIconName(unit, isSmallIcon);
    SetIcon(face.atlas, face.sprite);
}

void VellumBattleUnitController::Follow(ObservableBattleUnitData& unit) {
    // The handlers stay subscribed when the widget moves on to another unit. Each remembers the
    // idx it was made for and does nothing once the widget shows a different one.
    const auto whileShown = [this, followed = unit.idx](void (VellumBattleUnitController::*set)(int)) {
        return engine::Handler<int>(this, [this, followed, set](int value) {
            if (idx == followed) (this->*set)(value);
        });
    };
    unit.hp.OnValueChangedTo += whileShown(&VellumBattleUnitController::SetHP);
    unit.shield.OnValueChangedTo += whileShown(&VellumBattleUnitController::SetShield);
    unit.mp.OnValueChangedTo += whileShown(&VellumBattleUnitController::SetMP);
    unit.autoImmediately.OnValueChangedTo += {this, &VellumBattleUnitController::SetAutoImmediatelyUseSkill};
}

void VellumBattleUnitController::FollowOverhead(ObservableBattleUnitData& unit) {
    Show(unit, false);
    // Starts out transparent; FlashOverhead makes it visible for a moment at each change.
    if (overheadHPWidget) overheadHPWidget->setAlpha(0);
    unit.hp.OnValueChangedTo += {this, [this](int hp) { FlashOverhead(hpBar, hpRun, hp); }};
    unit.shield.OnValueChangedTo += {this, [this](int value) { FlashOverhead(shieldBar, shieldRun, value); }};
}

void VellumBattleUnitController::FlashOverhead(engine::ProgressBar* bar, engine::TweenHandle& run,
                                               int value) {
    engine::Widget* widget = overheadHPWidget;
    if (!bar || !widget) return;
    run.stop();
    // The run starts from where the bar stands now, so hits in quick succession join up. With a
    // maxHP of 200, falling from 150 to 100 HP moves it from 0.75 to 0.5 in 0.2 seconds.
    run = engine::tweenValue(bar, bar->value(), ShareOf(value, maxHP), 0.2,
                             [bar](float share) { bar->setValue(share); });
    // HP and shield have runs of their own but share this fade. A new change to either brings the
    // widget back to full alpha and starts the one-second wait again.
    fade.stop();
    widget->setAlpha(1);
    fade = engine::tweenValue(widget, 1.0f, 0.0f, 0.1, [widget](float alpha) { widget->setAlpha(alpha); },
                              {.delay = 1});
}

void VellumBattleUnitController::SetIcon(const std::string& atlasName, const std::string& spriteName) {
    if (icon) SerialDataInfo::GetSprite(icon, atlasName, spriteName, false);
}

void VellumBattleUnitController::SetFrame(const std::string& atlasName, const std::string& spriteName) {
    if (frame) SerialDataInfo::GetSprite(frame, atlasName, spriteName, false);
}

void VellumBattleUnitController::SetElement(const std::string& spriteName) {
    if (element)
        SerialDataInfo::GetSprite(element, ProjectConfig::DEFAULT_ATLAS_KEY, elem_prefix + spriteName, false);
}

void VellumBattleUnitController::SetRole(int role) {
    if (roleIconDisplayer) roleIconDisplayer->Show(role);
}

void VellumBattleUnitController::SetName(const std::string& name) {
    OptionalWidgets::Write(nameLabel, name);
}

void VellumBattleUnitController::SetLevel(int level) {
    if (levelLabel) levelLabel->setText(Caption::Get("x_level_format", level));
}

void VellumBattleUnitController::SetDetailButton(bool active) {
    OptionalWidgets::Show(detailButtonObject, active);
}

void VellumBattleUnitController::SetHP(int hp) {
    if (!hpBar) return;
    hpBar->setValue(ShareOf(hp, maxHP));
    OptionalWidgets::Show(deathMask, hp <= 0);
}

void VellumBattleUnitController::SetShield(int value) {
    if (shieldBar) shieldBar->setValue(ShareOf(value, maxHP));
}

void VellumBattleUnitController::SetMP(int mp) {
    // Stored first, because HasFullMP takes no argument and has to see the new value.
    this->mp = mp;
    SetUltButtonEnable(HasFullMP());
    if (mpBar) mpBar->setValue(ShareOf(mp, maxMP));
}

void VellumBattleUnitController::SetAutoImmediatelyUseSkill(bool enable) {
    OptionalWidgets::Show(autoImmediatelyUseSkillHint, enable);
    SetUltButtonEnable(!enable && HasFullMP());
}

// Here it only switches the hint; a subclass may tie the button itself to it.
void VellumBattleUnitController::SetUltButtonEnable(bool enable) {
    OptionalWidgets::Show(canUseSkillHint, enable);
}

UIButton* VellumBattleUnitController::SkillButton() const {
    // A widget without a separate skill button is pressed as a whole, through the button on its
    // own object.
    return skillButton ? skillButton.get() : object()->get<UIButton>();
}

void VellumBattleUnitController::SetButtonEvent(engine::Handler<> cb) {
    if (UIButton* button = SkillButton()) button->clicked += std::move(cb);
}

// This runs at every step of every unit, and mostly finds nothing new.
void VellumBattleUnitController::ShowBuffs(const Data::BattleState* state) {
    // No state, or a state without this unit, leaves the list empty, and the icons are then
    // cleared.
    const Data::BattleUnit* unit = state ? state->GetUnit(idx) : nullptr;
    std::vector<int> buffIDs;
    if (unit && unit->data)
        BuffManager::GetInstance().ForEachBuff(
            unit->data->OwnerID(), unit->Faction(), unit->Pos(),
            [&](int buffID, int) { return buffIDs.push_back(buffID), true; });
    if (buffIDs == shownBuffIDs) return;

    ClearBuffIcon();
    for (int buffID : buffIDs)
        AddBuffIcon(buffID, Data::MasterDataAdapter::GetBuffIconAtlasName(buffID),
                    Data::MasterDataAdapter::GetBuffIconName(buffID));
    // Must come last, as ClearBuffIcon empties this list. It also keeps ids that got no icon, for
    // otherwise the comparison above would fail at each step and rebuild the row.
    shownBuffIDs = std::move(buffIDs);
}

void VellumBattleUnitController::AddBuffIcon(int buffID, const std::string& atlasName,
                                             const std::string& spriteName) {
    // An id already shown is ignored, so a buff that occurs twice has one icon.
    if (!buffsLayout || atlasName.empty() || spriteName.empty() || buffIcons.contains(buffID)) return;
    if (buffIconPool.empty())
        buffIconPool.emplace_back(
            ListRows::Create(buffIconPrefab->object(), buffsLayout->object())->get<engine::Sprite>());
    // The plain pointer is taken before the entry leaves the pool. The sprite itself lives on in
    // the layout.
    engine::Sprite* sprite = buffIconPool.front();
    buffIconPool.pop_front();

    SerialDataInfo::GetSprite(sprite, atlasName, spriteName, false);
    sprite->object()->setActive(true);
    buffIcons[buffID] = sprite;
    // Laid out after the icon is active, so that it is given a place in the row.
    buffsLayout->layOut();
    CheckBuffDragScrollView();
}

// An id without an icon does no harm. The sprite goes back to the pool before its entry is erased,
// since the pointer leads into that entry. Forgetting the id in shownBuffIDs lets the next
// ShowBuffs add it again if the buff still holds.
void VellumBattleUnitController::RemoveBuffIcon(int buffID) {
    if (const engine::Ref<engine::Sprite>* sprite = buffIcons.get(buffID)) {
        OptionalWidgets::Show(*sprite, false);
        buffIconPool.push_back(*sprite);
        buffIcons.erase(buffID);
        buffsLayout->layOut();
    }
    std::erase(shownBuffIDs, buffID);
    CheckBuffDragScrollView();
}

// Each removal erases from the map, so the loop starts again from its beginning rather than
// holding an iterator. Ids that never got an icon are dropped by the final clear.
void VellumBattleUnitController::ClearBuffIcon() {
    while (!buffIcons.empty()) RemoveBuffIcon(buffIcons.begin()->first);
    shownBuffIDs.clear();
}

void VellumBattleUnitController::ResetBuffScrollViewPosition() {
    if (buffsScrollView) buffsScrollView->resetPosition();
    CheckBuffDragScrollView();
}

// Called after each change to the row, because the drag area should be active only while the icons
// overflow the view.
void VellumBattleUnitController::CheckBuffDragScrollView() {
    if (buffDragScrollView) buffDragScrollView->setActive(buffsScrollView && buffsScrollView->shouldMove());
}

}  // namespace RBattleSystem::Client
