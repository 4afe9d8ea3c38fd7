#include "game/battle/core/replay/CastPlayer.h"

#include <limits>
#include <utility>

#include "engine/base/Json.h"

namespace RBattleSystem {

namespace {

constexpr int never = std::numeric_limits<int>::max();
constexpr int automatic = 1;  // as the type of a cast

bool followsWaveEnd(const Data::BattleLogEntry* before) {
    return before && before->actType == Data::BattleActionType::NextWave;
}

}  // namespace

CastPlayer::CastPlayer(IBattleSystem& system, std::vector<RBattleReplayLogCommand> casts,
                       std::string_view recordedLog)
    : system(system),
      casts(std::move(casts)) {
    std::vector<Data::BattleLogEntry> log;
    if (!engine::readJson(recordedLog, log).hasValue()) return;
    std::vector<int> waves;
    const Data::BattleLogEntry* before = nullptr;
    for (const Data::BattleLogEntry& entry : log) {
        if (followsWaveEnd(std::exchange(before, &entry))) firstNumbers.push_back(entry.uniqueActionID);
        if (entry.actType == Data::BattleActionType::UltimateSkill)
            waves.push_back(static_cast<int>(firstNumbers.size()));
    }
    if (waves.size() == this->casts.size()) waveOfCast = std::move(waves);
}

// The simulation is paced to the very end, as in the game: running freely it would merge moves differently.
engine::Routine<> CastPlayer::Play(Data::BattleData battle) {
    allies = static_cast<int>(battle.units.size());
    system.Initialize(battle);
    system.SetAutoUseUltimateSkill(false);
    system.SetEnemyAutoUseUltimateSkill(true);
    system.SetSimulateWave(0);
    system.SetSimulateTillTime(0);
    system.GenerateBattleLog();
    for (size_t i = 0; i < casts.size(); i++) {
        co_await reachCast(i);
        if (!system.IsGeneratingBattleLog()) break;
        give(casts[i]);
    }
    while (system.IsGeneratingBattleLog() && wave < std::ssize(battle.enemyGroups)) co_await finishWave();
    system.MergeAllMovingLog();
    skipNumbersOfLostCasts();
}

// A cast that its wave's end overtook has taken an action number, but stands in no record. So each later wave
// counts on from where the recorded one did.
void CastPlayer::skipNumbersOfLostCasts() const {
    auto recorded = firstNumbers.begin();
    uint32_t skipped = 0;
    const Data::BattleLogEntry* before = nullptr;
    for (Data::BattleLogEntry* entry : system.GetBattleLog()) {
        if (followsWaveEnd(std::exchange(before, entry)) && recorded != firstNumbers.end())
            skipped = *recorded++ - entry->uniqueActionID;
        for (uint32_t* number : {&entry->uniqueActionID, &entry->sourceActionID})
            if (*number != 0) *number += skipped;
    }
}

// Ticks begin anew with every wave, and a cast doesn't name its own. Without the log it is in the first wave
// that still has its tick to come.
engine::Routine<> CastPlayer::reachCast(size_t index) {
    const int tick = std::max(casts[index].time, 0);
    while (system.IsGeneratingBattleLog()) {
        const bool isLater = waveOfCast ? wave < (*waveOfCast)[index] : tick < time;
        if (!isLater && co_await reach(tick)) co_return;
        co_await finishWave();
    }
}

// An armed unit stays so for its own tick only. That is mostly over at the next one, but what is ordered in a
// lull is carried out as late as the action that ends the lull.
engine::Routine<bool> CastPlayer::reach(int tick) {
    while (!armedAt.empty() && time < tick) {
        if (!co_await runTill(time + 1)) co_return false;
        disarmUpTo(system.GetCurrentBattleState().timeMS);
    }
    co_return co_await runTill(tick);
}

engine::Routine<> CastPlayer::finishWave() {
    co_await reach(never);
    disarmUpTo(never);
    wave++;
    time = 0;
}

engine::Routine<bool> CastPlayer::runTill(int tick) {
    time = tick;
    system.SetSimulateWave(wave);
    system.SetSimulateTillTime(tick);
    co_await engine::until([this] { return !isWaveRunning() || system.IsWaitingSimulate(wave); });
    co_return isWaveRunning();
}

bool CastPlayer::isWaveRunning() const {
    return system.IsGeneratingBattleLog() && system.GetCurrentBattleState().wave <= wave;
}

// Enemies cast by themselves.
void CastPlayer::give(const RBattleReplayLogCommand& cast) {
    const int actor = cast.param;
    if (actor != Data::BattleState::heroineIndex && (actor < 0 || actor >= allies)) return;
    if (cast.type != automatic) {
        system.AddUltimateSkill(actor, time);
    } else if (armedAt.insert_or_assign(actor, time).second) {
        system.SwitchAutoImmediatelyUltimateSkill(actor);
    }
}

void CastPlayer::disarmUpTo(int tick) {
    std::erase_if(armedAt, [&](const auto& armed) {
        if (armed.second > tick) return false;
        system.SwitchAutoImmediatelyUltimateSkill(armed.first);
        return true;
    });
}

}  // namespace RBattleSystem
