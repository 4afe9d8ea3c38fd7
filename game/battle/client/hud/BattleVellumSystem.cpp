/*
 * Builds the HUD from prefabs and then lets the units drive it through their observables. Setup
 * copies a panel or an overhead bar for a unit and subscribes it to the unit's values, so later
 * changes reach the widget without another call from the battle. Buffs work differently: the event
 * names a unit, FindWidget picks its widget, and the icons are rebuilt from the simulated state.
 * SetBattleDataRef has to come before unit setup and the skill list, which read the MP limit and
 * the heroine's chosen skill from that data.
 */
#include "game/battle/client/hud/BattleVellumSystem.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"
#include "game/battle/client/hud/BattleWaveTransitionPanel.h"
#include "game/battle/client/hud/VellumBattleUnitController.h"
#include "game/battle/client/popups/EffectResultObjectPool.h"
#include "game/battle/client/popups/PopUpLabelPool.h"
#include "game/battle/client/popups/VellumPositionTracker.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

namespace RBattleSystem::Client {

namespace {

// The copy gets the prefab's parent, which is also where FitPanels looks for the grid that lays
// the panels out.
VellumBattleUnitController* CopyBeside(const VellumBattleUnitController& prefab) {
    return engine::copyObject(prefab.object(), prefab.object()->parent())->get<VellumBattleUnitController>();
}

}  // namespace

void BattleVellumSystem::created() {
    if (autoUltButton) autoUltButton->clicked += {this, &BattleVellumSystem::SwitchAutoUlt};
    isAutoUlt.OnValueChangedTo += {this, &BattleVellumSystem::ShowAutoUlt};
    isAutoUlt.SetValue(ClientConfig::Get<bool>(ClientConfigKey::ForBool::battle_autoMode));
    // Written once by hand, since a stored value equal to the one already held is no change to
    // report.
    ShowAutoUlt(isAutoUlt.Value());
    start(WaitInitializeForTutorial());
    Instance = this;
}

// Only the player's own tap is stored here; code that sets isAutoUlt directly has to store the
// value itself if it should last.
void BattleVellumSystem::SwitchAutoUlt() {
    isAutoUlt.SetValue(!isAutoUlt.Value());
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, isAutoUlt.Value());
}

void BattleVellumSystem::ShowAutoUlt(bool isOn) {
    OptionalWidgets::Write(autoUltLabel, Caption::Get(isOn ? "4_battle_ultHint_on" : "4_battle_ultHint_off"));
    OptionalWidgets::Show(autoUltHint, isOn);
}

void BattleVellumSystem::SetBattleDataRef(std::shared_ptr<const Data::BattleData> battleData) {
    initBattleData = std::move(battleData);
    // The limit is shared by the unit widgets, whose MP bars and full-MP checks depend on it, so
    // it must be set before the first of them is shown.
    VellumBattleUnitController::maxMP = initBattleData->settings.MaxMP;
}

// With a MaxMP of 1000, a unit at 1000 qualifies and one at 999 doesn't. A unit already armed is
// left out, so it isn't asked for again.
bool BattleVellumSystem::WantsUltimate(const ObservableBattleUnitData& u) const {
    return u.mp.Value() >= initBattleData->settings.MaxMP && !u.autoImmediately.Value();
}

void BattleVellumSystem::AddPanel(ObservableBattleUnitData& u, const engine::Handler<int>& ultCB) {
    VellumBattleUnitController* widget = CopyBeside(*battleUnitUIPrefab);
    widget->object()->name = fmt::format("Unit{}", u.idx);
    // Show gives the widget its idx, which the handlers added by Follow compare with before they
    // act.
    widget->Show(u, false);
    widget->Follow(u);
    // The idx is copied into the handler, so a tap needs no reference to the unit.
    widget->SetButtonEvent([ultCB, idx = u.idx] { ultCB(idx); });
    if (auto* button = widget->object()->get<UIButton>())
        button->buttonID = fmt::format("button_unitUtl_{}", u.idx);
    widget->object()->setActive(true);
    // The panel joins the list before FitPanels runs, because the layout is worked out from the
    // length of that list.
    battleUnitUIs.emplace_back(widget);
    FitPanels();
}

// Switching automatic mode off asks for the ultimates of full units too.
void BattleVellumSystem::SetupUIForUnit(const ShownUnit& u, engine::Handler<int> ultCB) {
    if (battleUnitUIPrefab) AddPanel(*u, ultCB);
    // The handler ends up in the unit's own mp event, where a shared pointer would make the unit
    // keep itself alive. Through the weak one, a unit that is gone is passed over. Whether
    // automatic mode is on isn't checked here but by the callers that care.
    const engine::Handler<> askIfFull(this, [this, ultCB, shown = std::weak_ptr(u)] {
        if (const ShownUnit unit = shown.lock(); unit && WantsUltimate(*unit)) ultCB(unit->idx);
    });
    isAutoUlt.OnValueChanged += askIfFull;
    // While automatic mode is off, a gauge that fills up asks for nothing and waits for a tap or
    // for the switch.
    u->mp.OnValueChangedTo += {this, [this, askIfFull](int) {
                                   if (isAutoUlt.Value()) askIfFull();
                               }};
    if (isAutoUlt.Value()) askIfFull();  // a gauge that begins full doesn't change
}

// A small team's panels are larger; on a narrow screen those of a crowd shrink into two rows.
void BattleVellumSystem::FitPanels() const {
    auto* grid = battleUnitUIPrefab->object()->parent()->get<engine::Grid>();
    if (!grid) return;
    constexpr float margins = 16;
    const float screenWidth = engine::UIRoot::of(grid->object())->visibleSize().x;
    const int count = static_cast<int>(battleUnitUIs.size());
    const int rows = static_cast<float>(count) * grid->cellWidth > screenWidth ? 2 : 1;
    // Rounds up, so an odd unit lengthens the first row instead of starting a third.
    const int perRow = (count + rows - 1) / rows;
    const float scale = std::min(rows == 1 ? 1.2f : 0.72f,
                                 (screenWidth - margins) / (static_cast<float>(perRow) * grid->cellWidth));
    grid->maxPerLine = perRow;
    grid->object()->setLocalScale({scale, scale, 1});
    grid->layOut();
}

// One widget serves whichever boss was set up last. Show replaces its idx, after which changes to
// the HP, shield and MP of an earlier boss are ignored.
void BattleVellumSystem::SetupUIForBoss(const ShownUnit& u) {
    if (!bossStatusUI) return;
    bossStatusUI->Show(*u, false);
    bossStatusUI->SetName(Data::MasterDataAdapter::GetUnitName(u->battleUnit->data.get()));
    bossStatusUI->Follow(*u);
    bossStatusUI->object()->setActive(true);
}

void BattleVellumSystem::SetupWorldSpaceHPBar(const ShownUnit& u, engine::Object* trackingTarget) {
    if (!hpBarPrefab) return;
    const engine::Ref<VellumBattleUnitController> bar = CopyBeside(*hpBarPrefab);
    if (auto* tracker = bar->object()->get<VellumPositionTracker>()) tracker->trackingTarget = trackingTarget;
    bar->FollowOverhead(*u);
    bar->object()->setActive(true);
    hpBarObjs.push_back(bar);
    // A fallen unit's bar leaves the list as well as the screen; if it stayed,
    // SetHideWorldSpaceHPBar(false) would bring it back after an ultimate or a cutscene.
    u->hp.OnValueChangedTo += {this, [this, bar](int hp) {
                                   if (hp > 0) return;
                                   OptionalWidgets::Show(bar, false);
                                   std::erase(hpBarObjs, bar);
                               }};
}

void BattleVellumSystem::SetHideWorldSpaceHPBar(bool hide) {
    for (const VellumBattleUnitController* bar : hpBarObjs) OptionalWidgets::Show(bar, !hide);
}

Data::MasterDataAdapter::Icon BattleVellumSystem::IconOfSkill(int skillID) const {
    return Data::MasterDataAdapter::GetSkillAtlasNameAndIconName(skillID);
}

// The icons must be collected before the current one is chosen, as the choice is an index into
// them. This version draws just the chosen icon and has no use for the callback.
void BattleVellumSystem::SetupPlayerSkillListUI(const std::vector<int>& skillIDs, engine::Handler<int>) {
    playerSkillImgs.clear();
    for (int skillID : skillIDs) playerSkillImgs.push_back(IconOfSkill(skillID));
    OptionalWidgets::Show(currentIconImg, !skillIDs.empty());
    PlayerSkillButtonSelectCallback(initBattleData->heroineSkillIndex);
}

void BattleVellumSystem::PlayerSkillButtonSelectCallback(int index) {
    // An index outside the list, such as any index while the list is empty, leaves the icon as it
    // was.
    if (!currentIconImg || index < 0 || index >= std::ssize(playerSkillImgs)) return;
    SerialDataInfo::GetSprite(currentIconImg, playerSkillImgs[index].atlas, playerSkillImgs[index].sprite,
                              false);
}

void BattleVellumSystem::CountdownUpdateCallback(float secLeft) {
    // The fraction is cut off: 125.9 seconds become 125 and are shown as 02:05.
    const int seconds = static_cast<int>(secLeft);
    OptionalWidgets::Write(countdownLabel, fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60));
}

const Data::BattleState* BattleVellumSystem::SimulatedState() const {
    return battleController ? battleController->GetCurrentBattleState() : nullptr;
}

// Faction 0 is looked up among the panels, any other among the overhead bars. A miss is logged
// only while the unit has HP, since the bar of a fallen one was removed on purpose.
VellumBattleUnitController* BattleVellumSystem::FindWidget(const ObservableBattleUnitData& u) const {
    for (VellumBattleUnitController* widget : u.faction == 0 ? battleUnitUIs : hpBarObjs)
        if (widget->Idx() == u.idx) return widget;
    if (u.hp.Value() > 0) engine::logWarning(fmt::format("Unit UI of idx {} not found", u.idx));
    return nullptr;
}

// A fallen unit is given no state, which makes ShowBuffs clear its icons.
void BattleVellumSystem::RefreshBuffs(const ObservableBattleUnitData& u) {
    if (VellumBattleUnitController* widget = FindWidget(u))
        widget->ShowBuffs(u.hp.Value() > 0 ? SimulatedState() : nullptr);
}

void BattleVellumSystem::RefreshAllBuffs() {
    const Data::BattleState* state = SimulatedState();
    for (const UnitWidgets* widgets : {&battleUnitUIs, &hpBarObjs})
        for (VellumBattleUnitController* widget : *widgets) {
            const Data::BattleUnit* unit = state ? state->GetUnit(widget->Idx()) : nullptr;
            // Widgets whose unit is dead or not in the state keep the icons they have.
            if (unit && unit->IsAlive()) widget->ShowBuffs(state);
        }
}

void BattleVellumSystem::PopDamageText(glm::vec3 pos, int number, int colorIdx) {
    if (popUpTextPool)
        popUpTextPool->SpawnText_Dmg(pos, std::to_string(number), textColorConfig.At(colorIdx));
}

void BattleVellumSystem::PopEffectResultText(glm::vec3 pos, int number, EffectResultType type, float size) {
    if (effectResultObjectPool) effectResultObjectPool->SpawnText_Dmg(pos, number, type, size);
}

void BattleVellumSystem::PopSkillText(glm::vec3 pos, const std::string& txt) {
    if (skillTextPool) skillTextPool->SpawnText_Skill(pos, txt);
}

void BattleVellumSystem::ShowUltText(const std::string& text) {
    if (!ultLabel) return;
    ultLabel->SetText(text);
    ultLabel->StepGroupAlpha(0, 1);
    ultLabel->object()->setActive(true);
}

void BattleVellumSystem::HideUltText() {
    OptionalWidgets::Show(ultLabel, false);
}

// A panel already at alpha 0 is skipped, so a second call can't record 0 as the value to return
// to. A panel at 0.8 is noted once as 0.8 and comes back at 0.8.
void BattleVellumSystem::HideUIWhenUlt() {
    for (engine::Panel* hidden : hideWhenUltPanelList) {
        if (!hidden || hidden->alpha() <= 0) continue;
        hidingPanelWhenUltDic.emplace_back(hidden, hidden->alpha());
        hidden->setAlpha(0);
    }
}

void BattleVellumSystem::ShowUIWhenUltOver() {
    // The list is emptied as it is taken, so a repeated call restores nothing. Panels that have
    // gone in the meantime are passed over.
    for (const auto& [hidden, alpha] : std::exchange(hidingPanelWhenUltDic, {}))
        if (hidden) hidden->setAlpha(alpha);
}

// Without a panel there is nothing to wait for.
void BattleVellumSystem::WaveTransitionFadeIn(engine::Handler<> endCallback) {
    // Stored before the panel starts, because FadeIn reports its end at once when no animator is
    // playing.
    waveTransitionFadeInEndCallback = std::move(endCallback);
    if (!battleWaveTransitionPanel) return WaveTransitionFadeInEnd();
    battleWaveTransitionPanel->object()->setActive(false);  // a wave may be shorter than the fade-out
    battleWaveTransitionPanel->object()->setActive(true);
    battleWaveTransitionPanel->FadeIn();
}

void BattleVellumSystem::WaveTransitionFadeOut() {
    if (battleWaveTransitionPanel) battleWaveTransitionPanel->FadeOut();
}

// Runs when the fade-out is over; hiding the panel any earlier would uncover the field with a
// jump.
void BattleVellumSystem::WaveTransitionFadeOutEnd() {
    OptionalWidgets::Show(battleWaveTransitionPanel, false);
}

void BattleVellumSystem::Shutdown() {
    stopAll();
    // With a panel the HUD stays in view and just stops taking input. Without one, the unit panels
    // are hidden so that they can't be tapped.
    if (panel) {
        panel->interactable = false;
        return;
    }
    for (const VellumBattleUnitController* widget : battleUnitUIs) OptionalWidgets::Show(widget, false);
}

}  // namespace RBattleSystem::Client
