#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/client/playback/IBattleSceneSystem.h"
#include "game/battle/core/IBattleSystem.h"
#include "game/foundation/EventNote.h"
#include "game/foundation/Hold.h"

class BattleMapInformation;
class SkillInformation;

namespace RBattleSystem::Client {

// Shows a lane battle while the simulation computes it. Its clock lets the simulation run only up to the tick
// that is shown, so the player's commands always lie in the simulation's present, and the same commands give
// the same battle at any frame rate.
//
// Within a frame: touches, then this component sets the limit and plays what is due, then the simulation runs
// up to the limit. What it computes is shown in the next frame.
//
// BattlePlayer.cpp holds clock, waves and commands, …Entries the playing of one entry, …Ultimate that of an
// ultimate skill.
class BattlePlayer : public engine::Component {
  public:
    using Entry = Data::BattleLogEntry;

    static constexpr int TICKS_PER_SECOND = 60;

    engine::Ref<IBattleSceneSystem> battleSceneSystem;  // both may be missing
    engine::Ref<IBattleUISystem> battleUISystem;
    float playbackTimeScale = 1;
    bool skipUlt = false;  // a short wait takes the place of cut-in and timeline

    engine::Handler<bool> endCB;    // with whether the battle was won
    engine::Handler<> brokenOffCB;  // the simulation has ended without a result

    // -- Setting up, in this order --
    // `host` runs the ultimates, which must come to their end even while the field is hidden.
    void SetBattleSystem(std::shared_ptr<IBattleSystem> system, engine::Component& host);
    void SetMapData(const BattleMapInformation& mapInfo);
    void SetInitBattleData(std::shared_ptr<const Data::BattleData> data);
    void StartPlayback();

    // -- Commands --
    // Casts the unit's ultimate now; if it can't, arms the unit or disarms it.
    void UnitUseUltSkillEvent(int uIdx);
    void SetHeroineSkillIndex(int index);
    void SetPause(bool toPause);  // an ultimate holds the clock by itself
    void EndBattle(bool isWin);   // only the first call counts

    // -- State --
    const ObservableBattleState& CurrentBattleStatus() const { return battleStatus; }
    ShownUnit GetUnit(int idx) const;
    int CurrentWave() const { return initBattleData ? battleStatus.wave : -1; }
    int TotalWave() const;
    int CurrentTimeStamp() const { return currentTimeStamp; }
    float CountdownTime() const { return countdownTime.Value(); }
    bool IsPlaying() const { return isPlaying; }
    bool IsPaused() const { return paused.Value(); }
    bool HasEnded() const { return hasEnded; }

    static int ConvertToTimeStamp(float seconds);
    static float ConvertToSec(int ticks) { return static_cast<float>(ticks) / TICKS_PER_SECOND; }

    void created() override;
    void enabled() override;
    void disabled() override;
    void frame() override;
    void lateFrame() override;
    void destroyed() override;

  private:
    struct AreaEffect {
        uint32_t actionID;  // of its start
        int casterIdx, skillID;
    };

    IBattleSceneSystem& Scene() const;
    Hold HoldClock();
    void SetPlaybackTime(float seconds);
    void PlayTillTime(int tick);
    void CheckBrokenOff();
    void InitializeBattleField();
    void SetupInitUnits();
    ShownUnit EnlistNewUnit(const std::shared_ptr<Data::BattleUnit>& unit, int index, int wave);
    void SetupWave(int wave);
    void BeginLaterWave();
    void EnlistWave();
    void Tutorial_BattleModifyUnitMPCB(const EventNote::IEventData* data);
    void DropHandlers();

    // (BattlePlayerEntries.cpp)
    void HandleAction(const Entry& act);
    void HandleMove(const Entry& act);
    void HandleStartAttack(const Entry& act);
    void HandleResults(const Entry& act);
    void HandleDamage(const Entry& act, const Data::EffectResult& result);
    void HandleHeal(const Entry& act, const Data::EffectResult& result);
    void HandleBuffs(const Entry& act);
    void EndBuff(ObservableBattleUnitData& unit, int buffID);
    void HandleAOEStart(const Entry& act);
    void EndAreaEffects(const std::function<bool(const AreaEffect&)>& isOver);
    bool HasAreaEffect(int casterIdx, int skillID) const;
    void RemoveMarksOf(ObservableBattleUnitData& fallen);
    void CopyChangedMP(const Entry& act);
    void PopResult(int targetIdx, int number, EffectResultType type, float size) const;

    // (BattlePlayerUltimate.cpp)
    engine::Routine<> PlayUltimate(Entry act);
    Hold HoldForUltimate();
    engine::Routine<> ShowUltimate(Entry act, Row<SkillInformation> skill);
    engine::Routine<> ShowUltimateResult(Data::EffectResult result, Row<SkillInformation> skill);
    void ApplyUltimateResults(const Entry& act);

    std::shared_ptr<IBattleSystem> battleSystem;
    engine::Ref<engine::Component> routineHost;
    std::shared_ptr<const Data::BattleData> initBattleData;
    ObservableBattleState battleStatus;

    float playbackTime = 0;  // seconds of the wave
    Observable<float> countdownTime;
    int currentTimeStamp = 0;  // the tick that the simulation has reached, and that commands carry
    size_t currentLogIdx = 0;  // the next entry to play
    bool isPlaying = false;    // not between waves
    bool hasEnded = false;
    Observable<bool> paused;
    int clockHolds = 0;
    Hold pauseHold;
    engine::RoutineHandle ultimate;

    std::vector<AreaEffect> areaEffects;
    int lastHeroineSkillID = 0;
    std::map<int, size_t> mpGrantedAt;  // by unit: the entries before this one tell of an older MP
    bool isGrantingMP = false;

    FIELDS(BattlePlayer, Component, battleSceneSystem, battleUISystem, playbackTimeScale, skipUlt)
};

}  // namespace RBattleSystem::Client
