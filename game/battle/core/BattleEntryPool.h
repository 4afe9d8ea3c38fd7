#pragma once

#include <deque>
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
    std::deque<Data::BattleLogEntry> entries;
    std::vector<Data::BattleLogEntry*> free;
};

}  // namespace RBattleSystem
