/*
 * Serves the player's controls and answers the questions that the steps of a turn share: who is on
 * the field, who still lives, whether a side is beaten and who acts next. Being on the field
 * depends on having a widget, while the wipe-out tests read the whole unit list and so count those
 * who wait without one. SortAGI fills the queue in Sorted and TakeFromQueue empties it from the
 * front. Speed changes pass through PlaySpeed, which the settings panel needs to set the stopped
 * clock going again.
 */
#include "game/battle/legacy/controller/TurnBaseBattleController.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/draw/AmbientLight.h"
#include "engine/scene/Clock.h"
#include "game/assets/FileManager.h"
#include "game/battle/legacy/controller/TurnColours.h"
#include "game/battle/legacy/rules/TurnOrder.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/settings/UISystem.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/sound/MusicManager.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/VIP.h"

void TurnBaseBattleController::created() {
    turnBaseBattleUI->SetActiveFadeOut(true);
}

void TurnBaseBattleController::frame() {
    turnBaseBattleUI->SetAutoLabel(Caption::Get(isAuto ? "bt_automode_auto" : "bt_automode_manual"));
    engine::setAmbientLight({amb, amb, amb, 1});
    // With an ambSpeed of -0.1 the light falls from 1 to 0.5 in five seconds and stays there; a
    // positive speed brings it back to 1.
    amb = std::clamp(amb + ambSpeed * engine::time().frameTime, 0.5f, 1.f);
}

// The scene may also be left behind the battle's back: by a change of the language or a forced re-login.
void TurnBaseBattleController::destroyed() {
    // Both settings outlast this scene. Without the reset the next screen would run at the
    // battle's speed, or stand still if the settings panel had stopped the clock.
    engine::device().staysAwake = false;
    engine::time().setTimeScale(1);
}

void TurnBaseBattleController::ChangeSpeed() {
    isSpeedUp = !isSpeedUp;
    ClientConfig::Set(ClientConfigKey::ForBool::battle_isSpeedUp, isSpeedUp);
    AdjustSpeed();
}

void TurnBaseBattleController::AdjustSpeed() {
    PlaySpeed = isSpeedUp ? GetMaxSpeed() : NORMAL_SPEED;
    turnBaseBattleUI->AdjustSpeed(PlaySpeed);
    engine::time().setTimeScale(PlaySpeed);
}

float TurnBaseBattleController::GetMaxSpeed() const {
    const std::shared_ptr<UserInfo>& profile = ClientData::instance().myProfile;
    // A missing profile or a parameter of 0 or less ends as 1, so a time scale of 0 can't freeze
    // the battle.
    const float speed = profile ? VIP::GetVIPParam(*profile, VIPCurveData::TYPE::BattleSpeed).param2 : 0;
    return speed > 0 ? speed : 1;
}

void TurnBaseBattleController::ToggleAuto() {
    isAuto = !isAuto;
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, isAuto);
}

void TurnBaseBattleController::OpenSetting() {
    // Refused once the battle is decided. The callback reads PlaySpeed when the panel closes, not
    // when it opens.
    if (!systemSetting || isDecided) return;
    systemSetting->closeCB = {this, [this] { engine::time().setTimeScale(PlaySpeed); }};
    systemSetting->object()->setActive(true);
    engine::time().setTimeScale(0);
}

void TurnBaseBattleController::ShowCommand() {
    turnBaseBattleUI->ShowCommand();
}

void TurnBaseBattleController::PlayBGM() {
    // A map without music and one whose music can't be loaded both get the default.
    const auto own = map->bgm.empty() ? nullptr : FileManager::LoadBGM(map->bgm);
    MusicManager::play(own ? own : FileManager::LoadBGM(ProjectConfig::BATTLE_DEFAULT_BGM), 1, 0, 0);
}

engine::Object* TurnBaseBattleController::OpenUI(const std::string& bundleName, const std::string& uiName,
                                                 bool active) {
    return turnBaseBattleUI->OpenUI(bundleName, uiName, active);
}

bool TurnBaseBattleController::passivePhaseSortAgi() const {
    return ConfigIntData::GetConfig("x_passive_phase_sortagi_controller", -1) >= 1;
}

bool TurnBaseBattleController::CanUseGuildSkill(int areaID) {
    // An unknown area forbids the guild skill, as an arena does.
    const Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(areaID);
    return area && area->category != AreaCategory::PVP_ARENA;
}

Row<CardInformation> TurnBaseBattleController::GetSkinInfoOverride(const BattleUnitData& unit) {
    return UIBattleUnit::LookOf(unit);
}

UIBattleUnit* TurnBaseBattleController::GetUnit(const Unit& unit) {
    return UIBattleUnit::FindUnit(unit);
}

TurnRules::Units TurnBaseBattleController::ShownUnits() const {
    Units shown;
    std::ranges::copy_if(ListUnitData, std::back_inserter(shown), IsExsistUnit);
    return shown;
}

TurnRules::Units TurnBaseBattleController::StandingUnits() const {
    Units standing = ShownUnits();
    // A widget is no proof of life, for a fallen ally keeps its own.
    std::erase_if(standing, [](const Unit& unit) { return !TurnRules::IsAlive(*unit); });
    return standing;
}

TurnRules::Unit TurnBaseBattleController::FindShownUnit(int hash) const {
    const auto found = std::ranges::find(ListUnitData, hash, &BattleUnitData::GetIdentityNumber);
    // Null for an unknown number and also for a unit without a widget, so a script can't aim at a
    // wave that is still to come.
    return found != ListUnitData.end() && IsExsistUnit(*found) ? *found : nullptr;
}

void TurnBaseBattleController::RefreshBuffsOf(const Unit& unit) {
    if (UIBattleUnit* widget = GetUnit(unit)) widget->RefreshBuff();
}

// In a wave or a sub-battle, shown or not.
bool TurnBaseBattleController::HasLiving(int team, int BattleUnitData::* group, int number) const {
    return std::ranges::any_of(ListUnitData, [&](const Unit& unit) {
        return unit->Team == team && TurnRules::IsAlive(*unit) && (*unit).*group == number;
    });
}

// A relay looks only one sub-battle ahead.
bool TurnBaseBattleController::IsAllDead(int force) const {
    // With CurrentGVGIndex at 1, sub-battles 1 and 2 are searched, and a side whose last survivors
    // belong to 3 counts as dead. Outside a relay, living units of later waves keep their side in
    // the battle.
    if (IsGVG)
        return !HasLiving(force, &BattleUnitData::battle_id, CurrentGVGIndex) &&
               !HasLiving(force, &BattleUnitData::battle_id, CurrentGVGIndex + 1);
    return std::ranges::none_of(
        ListUnitData, [&](const Unit& unit) { return unit->Team == force && TurnRules::IsAlive(*unit); });
}

void TurnBaseBattleController::SortAGI(Units& listUnit, bool updateQueue) {
    TurnRules::SortByAgility(listUnit, isActionReverse);
    // The caller's own list has been reordered by now; the queue takes that order and drops
    // whatever it still held.
    if (updateQueue) Sorted.assign(listUnit.begin(), listUnit.end());
}

// On a copy: recorded targets are places in ListUnitData.
void TurnBaseBattleController::SortQueueAgain() {
    // Built from the queue alone, so a unit that has already been taken out doesn't get a second
    // place.
    Units waiting(Sorted.begin(), Sorted.end());
    SortAGI(waiting, true);
}

TurnRules::Unit TurnBaseBattleController::TakeFromQueue() {
    // The queue must not be empty here; callers have to test it first.
    Unit first = std::move(Sorted.front());
    Sorted.pop_front();
    return first;
}

void TurnBaseBattleController::LogBattle(const TurnRules::LogEntry& entry) {
    entry.AppendTo(BattleDataCache::battleLog);
}

void TurnBaseBattleController::PrintLog(const std::string& msg, const glm::vec4& color) {
    turnBaseBattleUI->PrintLog(msg, color);
}

void TurnBaseBattleController::LogBuff(LogType type, const std::string& key, const BattleUnitData& unit,
                                       const BuffInformation& buff) {
    // The log takes the buff's id, while the line on the screen takes its name and a caption.
    LogBattle({.type = type, .card = TurnRules::CardText(unit), .buff = buff.id});
    PrintLine(TurnColours::OfTarget(unit), key, unit.Name, buff.GetName());
}
