/*
 * Lends log entries from blocks of 128 that stay allocated until the pool goes.
 */
#include "game/battle/core/BattleEntryPool.h"

#include <utility>

namespace RBattleSystem {

using Data::BattleLogEntry;

BattleLogEntry& BattleEntryPool::Take() {
    // The 129th entry out at once needs a second block. Blocks are held by pointer, so lent
    // entries stay where they are.
    if (free.empty()) offer(*blocks.emplace_back(std::make_unique<Block>()));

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
    // Emptied first, or entries already free would be listed twice.
    free.clear();
    for (const std::unique_ptr<Block>& block : blocks) offer(*block);
}

void BattleEntryPool::offer(Block& block) {
    for (BattleLogEntry& entry : block) free.push_back(&entry);
}

}  // namespace RBattleSystem
