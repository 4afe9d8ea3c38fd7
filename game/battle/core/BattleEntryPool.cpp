#include "game/battle/core/BattleEntryPool.h"

#include <utility>

namespace RBattleSystem {

using Data::BattleLogEntry;

BattleLogEntry& BattleEntryPool::Take() {
    if (free.empty()) return entries.emplace_back();

    BattleLogEntry& entry = *free.back();
    free.pop_back();
    BattleLogEntry fresh;
    fresh.effectResults = std::move(entry.effectResults);  // for their memory
    fresh.changedMP = std::move(entry.changedMP);
    fresh.effectResults.clear();
    fresh.changedMP.clear();
    entry = std::move(fresh);
    return entry;
}

void BattleEntryPool::Clear() {
    free.clear();
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) free.push_back(&*entry);
}

}  // namespace RBattleSystem
