/*
 * Plays the log of a simulated battle on the scene and the HUD. Each frame moves the playback
 * time, asks the simulation to run up to that tick, then acts out the log entries before it. Units
 * are enlisted once as observable copies, allies first and enemies wave by wave, and the widgets
 * follow their values. Time starts from 0 in every wave. Commands of the player go to the
 * simulation with the current time stamp and into the replay log if there is one. EndBattle runs
 * once and takes everything apart before it reports the result.
 */
#include "game/battle/client/playback/BattlePlayer.h"

#include <cmath>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace RBattleSystem::Client {

namespace {

constexpr auto DEFAULT_BACKGROUND = "bg_battle/01/bg_forest";

enum CommandKind { ULTIMATE_COMMAND = 1, HEROINE_SKILL_COMMAND = 2 };

void RecordCommand(int time, CommandKind kind, int param) {
    if (BattleDataCache::battleReplayLog)
        BattleDataCache::battleReplayLog->rbattleCommands.push_back({time, kind, param});
}

}  // namespace

void BattlePlayer::created() {
    // The HUD and the scene hang on these two values, so the rest of the code only has to set
    // them.
    countdownTime.OnValueChangedTo += [this](float seconds) {
        if (battleUISystem) battleUISystem->CountdownUpdateCallback(seconds);
    };
    paused.OnValueChangedTo += [this](bool isPaused) {
        Scene().SetPause(isPaused);
        if (battleUISystem) battleUISystem->SetHideWorldSpaceHPBar(isPaused);
    };
}

void BattlePlayer::enabled() {
    EventNote::RegisterEvent(EventNote::EventName::Tutorial_BattleModifyUnitMP,
                             {this, &BattlePlayer::Tutorial_BattleModifyUnitMPCB});
}

void BattlePlayer::disabled() {
    // Has to name the same object and method as enabled() does, or the event would keep calling.
    EventNote::RemoveEvent(EventNote::EventName::Tutorial_BattleModifyUnitMP,
                           {this, &BattlePlayer::Tutorial_BattleModifyUnitMPCB});
}

void BattlePlayer::destroyed() {
    ultimate.stop();
    // The units are shared and may outlive the player, while their handlers point back to it.
    DropHandlers();
}

IBattleSceneSystem& BattlePlayer::Scene() const {
    // Lets the callers do without a null check when there is no scene.
    static IBattleSceneSystem nothingToSee;
    return battleSceneSystem ? *battleSceneSystem : nothingToSee;
}

void BattlePlayer::SetBattleSystem(std::shared_ptr<IBattleSystem> system, engine::Component& host) {
    battleSystem = std::move(system);
    routineHost = &host;
}

void BattlePlayer::SetMapData(const BattleMapInformation& mapInfo) {
    const FileManager::Path path =
        FileManager::AnalysisPath(mapInfo.BG.empty() ? DEFAULT_BACKGROUND : mapInfo.BG);
    if (!path.bundle.empty() && !path.asset.empty()) Scene().SetupBackground(path.bundle, path.asset);
}

void BattlePlayer::SetInitBattleData(std::shared_ptr<const Data::BattleData> data) {
    initBattleData = std::move(data);
    InitializeBattleField();
}

void BattlePlayer::InitializeBattleField() {
    if (battleUISystem) {
        Scene().SetPopEffectResultEvent({battleUISystem.get(), &IBattleUISystem::PopEffectResultText});
        battleUISystem->SetBattleDataRef(initBattleData);
    }
    // Scene and HUD get the data before the first unit is set up in them.
    Scene().SetBattleDataRef(initBattleData);
    SetupInitUnits();
}

void BattlePlayer::SetupInitUnits() {
    battleStatus = {};
    const auto setupPanel = [this](const ShownUnit& unit) {
        if (battleUISystem) battleUISystem->SetupUIForUnit(unit, {this, &BattlePlayer::UnitUseUltSkillEvent});
    };
    for (const auto& ally : initBattleData->units) {
        // The index is the size before the unit is added, and so its position in the list. With 3
        // allies, the 4 enemies of the first wave get 3 to 6, and the next wave begins at 7.
        battleStatus.units.push_back(EnlistNewUnit(ally, static_cast<int>(battleStatus.units.size()), 0));
        setupPanel(battleStatus.units.back());
    }

    std::vector<int> skillIDs;
    const auto& heroine = initBattleData->heroineUnit;
    // A heroine without skills doesn't appear at all.
    if (heroine && heroine->GetSkillCount() > 0) {
        battleStatus.heroine = EnlistNewUnit(heroine, Data::BattleState::heroineIndex, 0);
        setupPanel(battleStatus.heroine);
        for (int i = 0; i < heroine->GetSkillCount(); i++) skillIDs.push_back(heroine->GetSkill(i)->ID);
    }
    // Also called without a heroine, then with an empty list.
    if (battleUISystem)
        battleUISystem->SetupPlayerSkillListUI(
            skillIDs, {this, [this](int index) { battleSystem->SetHeroineSkillIndex(index); }});
    SetupWave(0);
}

ShownUnit BattlePlayer::EnlistNewUnit(const std::shared_ptr<Data::BattleUnit>& unit, int index, int wave) {
    const auto shown = std::make_shared<ObservableBattleUnitData>(unit);
    shown->idx = index;
    shown->wave = wave;
    if (shown->IsHeroine()) shown->id = Data::MasterDataAdapter::HEROINE_FIGURE_ID;
    // Catches a plain pointer: a shared one would make the unit own itself through its handler and
    // never be freed.
    shown->hp.OnValueChangedTo += {this, [this, unit = shown.get()](int hp) {
                                       if (hp < 1) RemoveMarksOf(*unit);
                                   }};

    engine::Object* figure = Scene().CreateNewUnit(shown);
    // Only enemies get a bar over the head; allies and the heroine have panels instead.
    if (battleUISystem && shown->faction != 0 && !shown->IsHeroine())
        battleUISystem->SetupWorldSpaceHPBar(shown, figure);
    return shown;
}

void BattlePlayer::SetupWave(int wave) {
    battleStatus.wave = wave;
    if (wave == 0) return EnlistWave();

    // Playback rests until the fade is over. Without a HUD there is no fade, and the wave begins
    // at once.
    isPlaying = false;
    battleSystem->SetSimulateTillTime(0);
    if (!battleUISystem) return BeginLaterWave();
    battleUISystem->WaveTransitionFadeIn({this, &BattlePlayer::BeginLaterWave});
}

// The simulation drops the ends of area effects together with their wave.
void BattlePlayer::BeginLaterWave() {
    if (battleUISystem) battleUISystem->WaveTransitionFadeOut();
    // The battle may have ended during the fade, and then no more units may be enlisted.
    if (hasEnded) return;
    isPlaying = true;
    EndAreaEffects([](const AreaEffect&) { return true; });
    Scene().ResetCount();
    EnlistWave();
}

void BattlePlayer::EnlistWave() {
    SetPlaybackTime(0);
    // Past the last wave there is nobody to enlist.
    if (battleStatus.wave >= TotalWave()) return;
    for (const auto& enemy : initBattleData->enemyGroups[battleStatus.wave]) {
        const ShownUnit shown =
            EnlistNewUnit(enemy, static_cast<int>(battleStatus.units.size()), battleStatus.wave);
        battleStatus.units.push_back(shown);
        if (shown->isBoss && battleUISystem) battleUISystem->SetupUIForBoss(shown);
    }
}

void BattlePlayer::StartPlayback() {
    if (!battleSystem) return;
    Scene().SetUICamera(battleUISystem ? battleUISystem->GetUICamera() : nullptr);
    SetPlaybackTime(0);
    currentLogIdx = 0;
    isPlaying = true;
}

// Later waves may last longer than the countdown.
void BattlePlayer::SetPlaybackTime(float seconds) {
    playbackTime = seconds;
    // With a limit of 90 seconds, 30 seconds of playback leave 60, and 95 leave 0 instead of -5.
    countdownTime.SetValue(std::max(ConvertToSec(initBattleData->timeLimit) - seconds, 0.0f));
}

int BattlePlayer::ConvertToTimeStamp(float seconds) {
    // Rounded down, so a tick counts once it is reached in full: at 30 ticks a second, 0.99
    // seconds would give 29.
    return static_cast<int>(std::floor(seconds * TICKS_PER_SECOND));
}

void BattlePlayer::frame() {
    if (!isPlaying || paused.Value()) return;
    SetPlaybackTime(playbackTime + engine::time().frameTime * playbackTimeScale);
    const int tick = ConvertToTimeStamp(playbackTime);
    // The order matters: the simulation learns the wave and the new limit before the log is played
    // up to it, and the check for the end comes after the playing.
    battleSystem->SetSimulateWave(battleStatus.wave);
    battleSystem->SetSimulateTillTime(tick);
    PlayTillTime(tick);
    CheckBrokenOff();
}

// By now the simulation has run up to the limit, or waits at the start of the next wave.
void BattlePlayer::lateFrame() {
    if (!battleSystem) return;
    const bool isWaveOver = !isPlaying || battleSystem->GetCurrentBattleState().wave > battleStatus.wave;
    // The stamp for the player's commands. Once the wave is over it is 0, so that a command given
    // during the change counts from the start of the next wave.
    currentTimeStamp = isWaveOver ? 0 : ConvertToTimeStamp(playbackTime);
}

void BattlePlayer::PlayTillTime(int tick) {
    using Type = Data::BattleActionType;
    const Data::BattleLogEntries& log = battleSystem->GetBattleLog();
    // Entries of the tick itself wait for a later frame, so a command stamped with this tick still
    // comes before them. `isPlaying` is asked each time because an action may stop the playback.
    while (isPlaying && currentLogIdx < log.size() && log[currentLogIdx]->time < tick) {
        const Entry& act = *log[currentLogIdx++];
        HandleAction(act);
        // The rest waits for the next frame. After a change of wave the times start from 0 again,
        // and an entry at 5 would pass at once against an old tick of 900.
        if (act.actType == Type::UltimateSkill || act.actType == Type::NextWave) return;
    }
}

void BattlePlayer::CheckBrokenOff() {
    // With a result, or while the log is still growing, the end will come by the log itself.
    if (hasEnded || paused.Value() || battleSystem->IsGeneratingBattleLog() ||
        battleSystem->GetBattleResult())
        return;
    if (currentLogIdx < battleSystem->GetBattleLog().size()) return;
    engine::logError("[BattleLog] The battle has ended without a result.");
    // Replaces the callback, so that the false below is reported as a broken-off battle and not as
    // a defeat.
    endCB = {this, [this](bool) { brokenOffCB(); }};
    EndBattle(false);
}

void BattlePlayer::UnitUseUltSkillEvent(int uIdx) {
    // While MP is being granted, a call from the HUD in answer to the new value is dropped.
    if (!battleSystem || hasEnded || isGrantingMP) return;
    // Only an accepted ultimate is recorded for the replay.
    if (battleSystem->AddUltimateSkill(uIdx, currentTimeStamp))
        return RecordCommand(currentTimeStamp, ULTIMATE_COMMAND, uIdx);

    // A refused press switches the automatic use instead: the first arms it, the next takes it
    // back.
    const bool isArmed = battleSystem->SwitchAutoImmediatelyUltimateSkill(uIdx);
    if (const ShownUnit unit = battleStatus.GetUnit(uIdx)) unit->autoImmediately.SetValue(isArmed);
    engine::logWarning(fmt::format("Unit {} failed to use ult! ", uIdx));
}

void BattlePlayer::SetHeroineSkillIndex(int index) {
    if (!battleSystem) return;
    battleSystem->SetHeroineSkillIndex(index);
    RecordCommand(currentTimeStamp, HEROINE_SKILL_COMMAND, index);
}

// The ultimate is left to the player, who is about to learn the touch for it: were automatic mode to ask
// first, that touch would take it back.
void BattlePlayer::Tutorial_BattleModifyUnitMPCB(const EventNote::IEventData* data) {
    const auto* grant = dynamic_cast<const EventNote::Tutorial_BattleModifyUnitMPEventData*>(data);
    if (!grant || !battleSystem) return;
    battleSystem->ModifyUnitMP(grant->actorIndex, grant->value);
    // The length of the log at the grant tells the entries made before it from those made after.
    mpGrantedAt[grant->actorIndex] = battleSystem->GetBattleLog().size();

    const Data::BattleUnit* unit = battleSystem->GetCurrentBattleState().GetUnit(grant->actorIndex);
    isGrantingMP = true;
    // Shows the MP that the simulation arrived at, rather than adding the value here.
    if (const ShownUnit shown = battleStatus.GetUnit(grant->actorIndex); shown && unit)
        shown->mp.SetValue(unit->MP());
    isGrantingMP = false;
}

Hold BattlePlayer::HoldClock() {
    // Holds are counted. With two of them, releasing one leaves 1 and the battle stays paused;
    // releasing the other gives 0 and it goes on.
    clockHolds++;
    paused.SetValue(true);
    return MakeHold([self = engine::Ref<BattlePlayer>(this)] {
        // A hold may be released after the player is gone.
        if (self) self->paused.SetValue(--self->clockHolds > 0);
    });
}

void BattlePlayer::SetPause(bool toPause) {
    // The new hold is taken before the old one is dropped. A second pause goes from 1 to 2 and
    // back to 1, with no moment of running between.
    pauseHold = toPause ? HoldClock() : nullptr;
}

void BattlePlayer::EndBattle(bool isWin) {
    // Later calls do nothing, so the result is reported once.
    if (std::exchange(hasEnded, true)) return;
    isPlaying = false;
    ultimate.stop();
    Scene().Shutdown();
    if (battleUISystem) battleUISystem->Shutdown();
    DropHandlers();
    setEnabled(false);
    // Comes last, when nothing is playing or listening any more.
    endCB(isWin);
}

void BattlePlayer::DropHandlers() {
    for (const ShownUnit& unit : battleStatus.units) unit->DropHandlers();
    if (battleStatus.heroine) battleStatus.heroine->DropHandlers();
}

ShownUnit BattlePlayer::GetUnit(int idx) const {
    // The heroine isn't in this list and can't be found here.
    if (idx >= 0 && idx < std::ssize(battleStatus.units)) return battleStatus.units[idx];
    engine::logError(fmt::format("Bad unit index: {}", idx));
    return nullptr;
}

int BattlePlayer::TotalWave() const {
    // Without data the answer is -1, which differs from a battle with no waves.
    return initBattleData ? static_cast<int>(initBattleData->enemyGroups.size()) : -1;
}

}  // namespace RBattleSystem::Client
