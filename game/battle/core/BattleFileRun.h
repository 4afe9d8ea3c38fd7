#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/core/BattleFile.h"
#include "game/battle/core/BattleSystemVer2.h"

namespace RBattleSystem {

// Plays a battle file the way the game's client does: the simulation follows a clock of one tick per frame,
// and commands come at their ticks. It needs a running engine, whose frames it steps by itself.
class BattleFileRun {
  public:
    // With `free` the battle is computed at once and takes no commands.
    BattleFileRun(const BattleFile& battle, engine::Component& host, bool free);

    const BattleSystemVer2& System() const { return system; }
    bool HasEnded() const { return system.GetBattleResult() != nullptr; }
    bool IsWon() const;
    int Draws() const { return draws; }
    const std::vector<bool>& Answers() const { return answers; }  // to the commands, in their order
    std::string LogText() const { return Data::BattleLogText(system.GetBattleLog()); }

  private:
    void playInStep(const BattleFile& battle);
    void giveCommands(const BattleFile& battle, int wave, int time);
    bool give(const BattleFile::Command& command);

    BattleSystemVer2 system;
    int draws = 0;
    std::vector<bool> answers;
};

}  // namespace RBattleSystem
