/*
 * Runs the frame around the battle: labels, background, turn and wave transitions, and the calls
 * handed on to the command and target panels. started() notes the layout's rest positions and
 * scale, which later focusing and fitting start from. A wave change fades TransitionPanel in;
 * StartTurn() begins to fade it out again, and TurnBegin() shows the banner and then switches both
 * off, so the three belong in that order. The routines suspend between steps, so other calls can
 * change the same panels meanwhile.
 */
#include "game/battle/legacy/screen/TurnBaseBattleUI.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/motion/TweenScale.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/battle/legacy/commands/UIBattleCommand.h"
#include "game/battle/legacy/commands/UITargetSelectPanel.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/scenery/OperatorManager.h"
#include "game/battle/legacy/screen/BattleInfoPanel.h"
#include "game/battle/legacy/screen/InfoPanel.h"
#include "game/battle/legacy/screen/LogObject.h"
#include "game/battle/legacy/units/BattlePace.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/SceneHelpers.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpDoubleInput.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"

using OptionalWidgets::Write;

void TurnBaseBattleUI::created() {
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    UIPopUpInput::InitUIPopUp(object());  // for the settings
    UIPopUpDoubleInput::InitUIPopUp(object());
    UIPopUpNoReply::InitUIPopUp(object());
}

void TurnBaseBattleUI::started() {
    ::LogObject::Logs.clear();
    // EnemyFocus() measures from these rest positions and not from where the row happens to be, so
    // repeated focusing does not add up.
    enemyGridOriginPos = EnemyGrid->object()->localPosition();
    if (BG) BGOriginPos = BG->object()->localPosition();
    largestField = EnemyCamera()->parent()->localScale().x;
}

// The cells of the enemies' row have fixed widths, far more than a phone has.
void TurnBaseBattleUI::lateFrame() {
    const auto cells = static_cast<float>(EnemyGrid->childList().size());
    // Without cells the division below would give infinity and the field would grow towards
    // largestField; an empty row keeps its present scale instead.
    if (cells == 0) return;
    engine::Object* field = EnemyCamera()->parent();
    // With a fieldWidth of 620, five cells 200 wide take 1000, so the scale is 0.62, unless
    // largestField is smaller still.
    const float fitting = std::min(largestField, fieldWidth / (cells * EnemyGrid->cellWidth));
    // Shrinking takes effect at once, as min() picks the smaller fitting value; only growth is
    // held to 0.2 times the frame time.
    const float scale =
        std::min(fitting, field->localScale().x + 0.2f * engine::time().frameTime);  // it grows slowly
    // Once the scale has reached fitting, min() returns that same value, so the exact comparison
    // keeps a resting field from being written again.
    if (scale != field->localScale().x) field->setLocalScale({scale, scale, 1});
}

// The wave zoom scales this object while lateFrame() scales its parent, so neither overwrites the
// other's scale.
engine::Object* TurnBaseBattleUI::EnemyCamera() const {
    return EnemyGrid->object()->parent();
}

// Map and turn come from the running battle; without a controller or a map the panel is left as it
// is.
void TurnBaseBattleUI::OpenQuestPanel() {
    const engine::Ref<TurnBaseBattleController>& battle = TurnBaseBattleController::Instance;
    if (!battle || !battle->map) return;
    questPanel->Setup(*battle->map);
    questPanel->UpdateTurn(battle->TurnCount());
}

// Neither the unit nor its Data may be null, as both are dereferenced here.
void TurnBaseBattleUI::OpenUnitPanel(UIBattleUnit* unit) {
    unitPanel->Open(*unit->Data);
}

void TurnBaseBattleUI::SetAutoLabel(Text text) {
    Write(AutoLabel, text);
}

// The icon is on at any speed but the normal one, slower as well as faster.
void TurnBaseBattleUI::AdjustSpeed(float PlaySpeed) {
    MiscUtilities::SwitchState(SpeedIcon, PlaySpeed != TurnBaseBattleController::NORMAL_SPEED);
}

void TurnBaseBattleUI::SetStageLabel(Text text) {
    Write(StageLabel, text);
}

void TurnBaseBattleUI::SetTurnPanelLabel(Text text) {
    Write(TurnPanelLabel, text);
}

void TurnBaseBattleUI::SetWaveLabel(Text text) {
    Write(WaveLabel, text);
}

// Quests name the lane's backgrounds, which are objects; their pictures bear the same names among the plain
// ones.
void TurnBaseBattleUI::SetBGTexture(Text mapBG) {
    // An empty name keeps the present background.
    if (!BG || mapBG.empty()) return;
    if (mapBG.find("bg3d") != std::string::npos) {
        if (const auto scenery = FileManager::LoadPrefab("bg3d", mapBG))
            scenery->copy(BG->object())->setActive(true);
        // Only the picture component goes off. BG's object has to stay active, because the scenery
        // is copied beneath it.
        return BG->setEnabled(false);
    }
    auto picture = FileManager::LoadBG(mapBG);
    // The name is tried as it stands first, then just the asset part that AnalysisPath() finds in
    // it.
    if (!picture) picture = FileManager::LoadBG(FileManager::AnalysisPath(mapBG).asset);
    BG->setTexture(std::move(picture));
}

// Switches the object that carries the tween, whereas SetEnableFadeOut() switches the tween alone
// and leaves its object as it is.
void TurnBaseBattleUI::SetActiveFadeOut(bool active) {
    if (fadeOut) fadeOut->object()->setActive(active);
}

void TurnBaseBattleUI::SetEnableFadeOut(bool enable) {
    if (fadeOut) fadeOut->setEnabled(enable);
}

void TurnBaseBattleUI::SetActiveSystemButton(bool active) {
    MiscUtilities::SwitchState(SystemButton, active);
}

void TurnBaseBattleUI::SetActiveLogs(bool active) {
    Logs->object()->setActive(active);
}

void TurnBaseBattleUI::SetActiveBlacker(bool active) {
    MiscUtilities::SwitchState(blacker, active);
}

// A retreat stops the battle wherever it is, also under a banner or a cover that it would have taken away.
void TurnBaseBattleUI::SetActiveUIPanel(bool active) {
    uiPanel->setActive(active);
    // Showing the panel again does not bring the covers back; the routines that need them switch
    // them on themselves.
    if (active) return;
    for (engine::Object* cover : {TurnPanel.get(), TransitionPanel.get(), cutin ? cutin->object() : nullptr})
        MiscUtilities::SwitchState(cover, false);
}

// With no counter above zero the routine ends after its first frame; otherwise it holds its caller
// for a second and a frame more, while the message shows.
engine::Routine<> TurnBaseBattleUI::QuickMsg() {
    co_await engine::nextFrame();
    if (!popUpNoReply || BattleDataCache::autoContinuousCounter <= 0) co_return;
    PopUpNoReplyQuickMsg(engine::compose(Caption::Get("4_battle_autoContinuousCounter"),
                                         BattleDataCache::autoContinuousCounter));
    co_await engine::seconds(1);
    co_await engine::nextFrame();
}

void TurnBaseBattleUI::PopUpNoReplyQuickMsg(Text msg) {
    if (popUpNoReply) popUpNoReply->QuickMsg(msg);
}

// Undoes a wave transition: the cover goes back to alpha 0 and the enemies to scale 1, from the 2
// at which EnemyNextWaveTransition() left them. The tweens are merely started here, and the caller
// does not wait for them.
void TurnBaseBattleUI::StartTurn(int turnCount) {
    AtBattlePace(engine::TweenAlpha::begin(TransitionPanel, 1, 0));
    AtBattlePace(engine::TweenScale::begin(EnemyCamera(), 1, glm::vec3(1)));
    Write(TurnLabel, std::to_string(turnCount));
    OperatorManager::Announce(turnCount == 1 ? "stage" : "command");
}

engine::Routine<> TurnBaseBattleUI::TurnBegin() {
    TurnPanel->setActive(true);
    co_await engine::seconds(2);
    // The cover goes off only now, after the wait, so that the fade begun in StartTurn() can be
    // seen.
    TurnPanel->setActive(false);
    TransitionPanel->setActive(false);
}

engine::Routine<> TurnBaseBattleUI::EnemyNextWaveTransition() {
    // The zoom is started without waiting, so it runs alongside the fade, and the three seconds of
    // the shared part cover both.
    AtBattlePace(engine::TweenScale::begin(EnemyCamera(), 2, glm::vec3(2)));
    co_await AllyNextWaveTransition();
}

// The cover stays until the next turn begins.
engine::Routine<> TurnBaseBattleUI::AllyNextWaveTransition() {
    TransitionPanel->setActive(true);
    AtBattlePace(engine::TweenAlpha::begin(TransitionPanel, 1.25f, 1));
    co_await engine::seconds(3);
}

// Activates the panel's object alone; ShowBattleCommand() is what hands it a unit.
void TurnBaseBattleUI::ShowCommand() {
    BattleCommand->object()->setActive(true);
}

void TurnBaseBattleUI::ShowBattleCommand(const Unit& u) {
    BattleCommand->Show(u);
}

void TurnBaseBattleUI::CloseBattleCommand() {
    BattleCommand->Close();
}

bool TurnBaseBattleUI::BattleCommandIsShow() const {
    return BattleCommand->IsShow();
}

bool TurnBaseBattleUI::BattleCommandIsBack() const {
    return BattleCommand->isBack;
}

void TurnBaseBattleUI::SetBattleCommandIsBack(bool value) {
    BattleCommand->isBack = value;
}

TurnRules::Unit TurnBaseBattleUI::GetBattleCommandCurrent() const {
    return BattleCommand->current;
}

// Writes into the unit that the command panel holds at the moment, so one must have been set.
void TurnBaseBattleUI::SetBattleCommandCurrentNextTarget(const Unit& unitData) {
    BattleCommand->current->NextTarget = unitData;
}

void TurnBaseBattleUI::ShowTargetSelectPanel(bool isToEnemy, const Unit& u, int skillID, bool isGuildSkill) {
    TargetSelectPanel->Show(isToEnemy, u, skillID, isGuildSkill);
}

void TurnBaseBattleUI::CloseTargetSelectPanel() {
    TargetSelectPanel->Close();
}

bool TurnBaseBattleUI::TargetSelectPanelIsShow() const {
    return TargetSelectPanel->IsShow();
}

bool TurnBaseBattleUI::TargetSelectPanelIsBack() const {
    return TargetSelectPanel->isBack;
}

void TurnBaseBattleUI::SetTargetSelectPanelIsBack(bool value) {
    TargetSelectPanel->isBack = value;
}

int TurnBaseBattleUI::GetTargetSelectPanelTeam() const {
    return TargetSelectPanel->Team;
}

bool TurnBaseBattleUI::GetTargetSelectPanelIsGuildSkill() const {
    return TargetSelectPanel->isGuildSkill;
}

// Keeps one object for a pair of names and reuses it: "a" and "b" share the key "a_b", and a
// second call just switches it on or off.
engine::Object* TurnBaseBattleUI::OpenUI(Text bundleName, Text uiName, bool active) {
    // This is a reference into the map, and operator[] adds an empty entry for a new key. The
    // assignment below therefore fills the cache, and an entry still empty is loaded on the next
    // call.
    Part& screen = uiList[bundleName + "_" + uiName];
    if (screen) {
        screen->setActive(active);
    } else {
        screen = FileManager::OpenUI(bundleName, uiName, uiRoot, active);
    }
    return screen;
}

engine::Object* TurnBaseBattleUI::GetTurnPanelParent() const {
    return TurnPanel->parent();
}
