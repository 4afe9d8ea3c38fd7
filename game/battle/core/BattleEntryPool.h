#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/battle/core/BattleLogEntry.h"

namespace RBattleSystem {

// Lends out log entries and takes back those that come to nothing, so that a running battle hardly allocates.
class BattleEntryPool {
  public:
    Data::BattleLogEntry& Take();
    void GiveBack(Data::BattleLogEntry& entry) { free.push_back(&entry); }
    // Takes back all.
    void Clear();

  private:
    using Block = std::array<Data::BattleLogEntry, 128>;

    void offer(Block& block);

    std::vector<std::unique_ptr<Block>> blocks;
    std::vector<Data::BattleLogEntry*> free;
};

}  // namespace RBattleSystem
