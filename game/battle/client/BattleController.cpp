/*
 * Brings a battle from its prepared line-up to the screen. The start prepares and builds the
 * battle, then sets off two independent routines: one creates the battle system and hands it to
 * the playback, the other shows the banner and then the controls. Until the first has run there is
 * no battle system, so the getters that use it can answer null. Every refusal on the way ends in
 * GiveUp.
 */
#include "game/battle/client/BattleController.h"

#include "engine/assets/TextAsset.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/client/PreparedBattle.h"
#include "game/battle/client/panels/UIBattleGuildSkill.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/battle/client/scene/BattleSceneSystem.h"
#include "game/battle/core/BattleSystemVer2.h"
#include "game/battle/core/BuildBattle.h"
#include "game/battle/core/replay/CastPlayer.h"
#include "game/foundation/GZip.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/sound/MusicManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"

namespace RBattleSystem::Client {

namespace {

class BattleRoutineHost : public engine::Component {};

// The allies come first, then the enemies wave by wave, each in the order of the quest's points.
int ActorIndexOf(size_t unit, const std::vector<std::shared_ptr<BattleUnitData>>& units) {
    // Tuples compare from left to right: side, wave, then place in the list, which keeps ranks
    // distinct. For the list enemy of wave 2, ally, enemy of wave 1, ally, the indices are 3, 0,
    // 2, 1.
    const auto rank = [&](size_t i) {
        const bool isEnemy = units[i]->Team != 0;
        return std::tuple(isEnemy, isEnemy ? units[i]->wave_id : 0, i);
    };
    // Nothing is sorted: the index is the number of units with a smaller rank, each true
    // comparison adding 1.
    int before = 0;
    for (size_t other = 0; other < units.size(); other++) before += rank(other) < rank(unit);
    return before;
}

}  // namespace

void BattleController::created() {
    if (msgBox) UIPopUp_::InitUIPopUp(nullptr, msgBox);
    if (!battlePlayer) return;
    // Set before the playback starts, since it reports the end of the battle only through these.
    battlePlayer->endCB = {this, &BattleController::OnBattleEnd};
    battlePlayer->brokenOffCB = {this, &BattleController::GiveUp};
}

void BattleController::destroyed() {
    // The host is an object of its own and would outlive the field, with its routine still using
    // this controller.
    if (routineHost) routineHost->object()->destroy();
    engine::device().staysAwake = false;
    // The time scale is shared by the whole program, so a field in the lobby must leave it alone.
    if (!isLobbyMode) engine::time().setTimeScale(1);
}

void BattleController::started() {
    // Read first, because GiveUp depends on it: with the initial value a refused battle would
    // never return to the lobby.
    isLobbyMode = BattleDataCache::isLobbyMode;
    isReplay = BattleDataCache::replayMode();
    engine::device().staysAwake = true;
    battleClientHooks.legacy.ResetUnitList();
    CloseControllUI();

    // Without a player to show it, the battle isn't even prepared. No `problem` is passed, so
    // PrepareBattle logs its own reason.
    const std::optional<PreparedBattle> prepared = battlePlayer ? PrepareBattle() : std::nullopt;
    if (!prepared) return GiveUp();
    map = prepared->map;
    if (prepared->area) areaName = prepared->area->GetName();
    // A quest with a story and no battle has no log to compare, so its replay passes at once, with
    // an empty problem.
    if (isReplay && !map->story.empty() && !map->hasBattle()) {
        engine::logInfo("驗證成功-劇情關卡");
        battleClientHooks.legacy.SetCheckProblem("");
        return BackToLobby();
    }
    SetupScript();
    battleClientHooks.legacy.SetAnnouncerPVP(prepared->area &&
                                             prepared->area->category == AreaCategory::PVP_ARENA);

    std::optional<BuiltBattle> built = BuildBattle(*map, prepared->lineUp, BattleDataCache::randomSeed);
    if (!built) {
        engine::logWarning("不是RP關卡但也沒有隊友--->返回大廳");
        return GiveUp();
    }
    settlement.Begin(map, prepared->lineUp.supporter);
    // The units are read here, while `built` is whole; its battle data is moved out below.
    ListRestPoints(*built);

    routineHost = engine::createObject("BattleRoutines")->add<BattleRoutineHost>();
    // The routine shares ownership of the data, which must last beyond this method.
    routineHost->start(StartSimulation(std::make_shared<Data::BattleData>(std::move(built->battleData))));
    start(ShowStartBanner());
    PlayBGM();
}

// A battle in the lobby is mere decoration: the screen goes on without it.
void BattleController::GiveUp() {
    if (!isLobbyMode) BackToLobby();
}

void BattleController::SetupScript() const {
    if (!luaBattleController) return;
    // A quest without a script, or one whose text isn't found, still sets up the host, with an
    // empty script. It then gets the same seed as the battle.
    const auto script = map->script.empty() ? nullptr : FileManager::LoadTextAsset("script/" + map->script);
    luaBattleController->Setup(script ? script->text : "");
    luaBattleController->InitRandomSeed(BattleDataCache::randomSeed);
}

void BattleController::ListRestPoints(const BuiltBattle& built) {
    // The battle system doesn't exist yet, so each unit leaves a function that looks up its
    // fighter when called. It holds only the index, as `built` is gone by then, and gives null if
    // there is no such fighter.
    for (size_t i = 0; i < built.unitDataList.size(); i++)
        settlement.AddRestPoint(*built.unitDataList[i], [this, index = ActorIndexOf(i, built.unitDataList)] {
            const Data::BattleUnit* unit = battleSystem->GetCurrentBattleState().GetFighter(index);
            return unit ? unit->data.get() : nullptr;
        });
}

// A replay is fought to its end from its recorded casts before it is shown.
engine::Routine<> BattleController::StartSimulation(std::shared_ptr<const Data::BattleData> battleData) {
    battleSystem = std::make_shared<BattleSystemVer2>(*routineHost);
    if (isReplay) {
        // The casts come from the replay log, the recorded course from the raw record; a log that
        // can't be unpacked counts as empty.
        CastPlayer casts(*battleSystem, BattleDataCache::battleReplayLog->rbattleUltLogs,
                         GZip::DecompressString(BattleDataCache::replayRawData->battleLog).value_or(""));
        co_await casts.Play(*battleData);
    } else {
        battleSystem->Initialize(*battleData);
        battleSystem->SetSimulateTillTime(0);
        battleSystem->SetSimulateWave(0);
        // In the lobby the enemies don't cast their ultimates by themselves; the player's side
        // doesn't in either case.
        battleSystem->SetEnemyAutoUseUltimateSkill(!isLobbyMode);
        battleSystem->SetAutoUseUltimateSkill(false);
        battleSystem->GenerateBattleLog();
    }
    // The playback gets the system, the map and the initial data before it starts, and for a
    // replay only after all casts were played.
    battlePlayer->SetBattleSystem(battleSystem, *routineHost);
    battlePlayer->SetMapData(*map);
    battlePlayer->SetInitBattleData(battleData);
    battlePlayer->StartPlayback();
    if (guildSkillUI) guildSkillUI->SetBattlePlayer(battlePlayer);
}

engine::Routine<> BattleController::ShowStartBanner() {
    // The controls, closed at the start, open after the banner's time, or at once if there is no
    // banner.
    if (battleStartPanelObject) {
        battleStartPanelObject->setActive(true);
        co_await engine::seconds(battleStartAnimationTime);
    }
    OpenControllUI();
}

void BattleController::PlayBGM() const {
    if (isLobbyMode) return;
    // Loading serves as a test here: a quest whose music is named but can't be found falls back to
    // the default.
    const bool hasOwn = !map->bgm.empty() && FileManager::LoadBGM(map->bgm);
    MusicManager::play(hasOwn ? map->bgm : ProjectConfig::BATTLE_DEFAULT_BGM, 1, 0);
}

engine::Camera* BattleController::GetCamera() const {
    if (!battleSceneSystem || !battleSceneSystem->mainCameraObj) return engine::Camera::main();
    return battleSceneSystem->mainCameraObj->get<engine::Camera>();
}

const Data::BattleState* BattleController::GetCurrentBattleState() const {
    return battleSystem ? &battleSystem->GetCurrentBattleState() : nullptr;
}

IBattleHost::StartAnimation BattleController::GetBattleStartAnimation() const {
    return {battleStartAnimationTime,
            battleStartPanelObject ? battleStartPanelObject->get<engine::ClipPlayer>() : nullptr};
}

void BattleController::SetBattlePause(bool toPause) {
    battlePlayer->SetPause(toPause);
}

void BattleController::OpenControllUI() {
    OptionalWidgets::Show(controllUI, true);
}

void BattleController::CloseControllUI() {
    OptionalWidgets::Show(controllUI, false);
}

void BattleController::SetBlackMaskActive(bool active) {
    OptionalWidgets::Show(blackMaskObject, active);
}

}  // namespace RBattleSystem::Client
