#pragma once

#include <map>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/scene/Routine.h"
#include "game/battle/core/BattleReplayLog.h"
#include "game/battle/core/IBattleSystem.h"

namespace RBattleSystem {

// Stands in for the player of a recorded battle: it lets the simulation run from one recorded ultimate skill
// to the next and does there what the player must have done. It takes a frame for each stop, not for each
// tick.
class CastPlayer {
  public:
    // `recordedLog` is the text of the battle's log, or "" where the record has none.
    CastPlayer(IBattleSystem& system, std::vector<RBattleReplayLogCommand> casts,
               std::string_view recordedLog);

    // Plays the battle from its start to its end.
    engine::Routine<> Play(Data::BattleData battle);

  private:
    engine::Routine<> reachCast(size_t index);
    // False when the wave ends before that tick.
    engine::Routine<bool> reach(int tick);
    engine::Routine<> finishWave();
    engine::Routine<bool> runTill(int tick);
    bool isWaveRunning() const;
    void give(const RBattleReplayLogCommand& cast);
    void disarmUpTo(int tick);
    void skipNumbersOfLostCasts() const;

    IBattleSystem& system;
    std::vector<RBattleReplayLogCommand> casts;
    std::optional<std::vector<int>> waveOfCast;  // as the recorded log tells it, if it has just these casts
    std::vector<uint32_t> firstNumbers;          // of the recorded waves after the first
    int allies = 0;
    int wave = 0;
    int time = 0;
    std::map<int, int> armedAt;  // by actor index
};

}  // namespace RBattleSystem
