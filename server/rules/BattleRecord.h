#pragma once

#include <filesystem>
#include <string>

#include "server/game/Call.h"

namespace server {

// A reported battle as replay checkers read it (BattleLog), with the player's possessions as they are when
// this is made. A server without a folder for records makes none.
class BattleRecord {
  public:
    BattleRecord(Call& call, const EnteredBattle& battle, const Team& team);

    // A battle has one file, however often it is kept.
    void keep() const;

  private:
    std::filesystem::path file;
    std::string text;
};

}  // namespace server
