/*
 * Keeps the pending actions of the battle in battleActions, sorted by time with the earliest first
 * and by type within a tick. AddAction takes an entry from the pool, numbers it and inserts it at
 * its place. Each entry names the action that caused it, and the removal methods follow these
 * links to cancel an attack with all it has queued, except timers. Entries that are removed this
 * way go back to the pool.
 */
#include "game/battle/core/BattleSystemVer2.h"

#include <algorithm>

namespace RBattleSystem {

namespace {

using Data::BattleActionType;

bool isLastOfTick(BattleActionType type) {
    return type == BattleActionType::BuffTick || type == BattleActionType::AOETick ||
           type == BattleActionType::AOEEnd;
}

// Timers outlive the attack that started them, and countWithoutTimers leaves them out.
bool isTimer(BattleActionType type) {
    return isLastOfTick(type) || type == BattleActionType::BuffEnd;
}

// Within a tick the queue holds the ends of buffs, the latest first, then ultimate skills, then all else,
// then the ticks of buffs and areas.
bool standsBefore(BattleActionType type, int time, const Data::BattleLogEntry& queued) {
    if (queued.time != time) return queued.time > time;
    if (type == BattleActionType::BuffEnd) return true;
    if (type == BattleActionType::UltimateSkill)
        return queued.actType != BattleActionType::BuffEnd &&
               queued.actType != BattleActionType::UltimateSkill;
    // A tick stands before nothing of its own time, so it goes to the very end. Other actions go
    // behind their equals and before the ticks, which keeps the order in which they were added.
    return !isLastOfTick(type) && isLastOfTick(queued.actType);
}

}  // namespace

// The binary search relies on the queue being sorted, so time and actType of a queued entry must
// not change. Callers may fill in the other fields through the returned reference, as the order
// does not depend on them.
BattleSystemVer2::BattleLogEntry& BattleSystemVer2::AddAction(uint32_t sourceActionID, int actorIdx, int time,
                                                              BattleActionType type) {
    BattleLogEntry& entry = newAction(sourceActionID, actorIdx, time, type);
    const auto place = std::ranges::partition_point(
        battleActions, [&](const BattleLogEntry* queued) { return !standsBefore(type, time, *queued); });
    battleActions.insert(place, &entry);
    return entry;
}

BattleSystemVer2::BattleLogEntry& BattleSystemVer2::newAction(uint32_t sourceActionID, int actorIdx, int time,
                                                              BattleActionType type) {
    BattleLogEntry& entry = entryPool.Take();
    entry.uniqueActionID = uniqueActionID++;
    entry.sourceActionID = sourceActionID;
    entry.actorIdx = actorIdx;
    entry.time = time;
    entry.actType = type;
    // Position and facing are those at the time of queuing; HandleBattleAction replaces the
    // position once the action is done.
    if (const BattleUnit* unit = battleStatus.GetFighter(actorIdx)) {
        entry.actorPos = unit->Pos();
        entry.forward = unit->forward;
    }
    return entry;
}

BattleSystemVer2::BattleLogEntry& BattleSystemVer2::addFollowUp(const BattleLogEntry& source, int time,
                                                                BattleActionType type) {
    return AddAction(source.uniqueActionID, source.actorIdx, time, type);
}

// Takes the entry out without giving it back to the pool, so it remains usable. An entry that
// isn't queued changes nothing.
void BattleSystemVer2::dropFromQueue(const BattleLogEntry& entry) {
    const auto place = std::ranges::find(battleActions, &entry);
    if (place != battleActions.end()) battleActions.erase(place);
}

template <class Condition>
void BattleSystemVer2::removeActions(Condition matches) {
    std::erase_if(battleActions, [&](BattleLogEntry* action) {
        if (!matches(*action)) return false;
        // The entry in handledAction leaves the queue but not the pool's use: given back, it could
        // be taken for a new action while its handler still works with it.
        if (action != handledAction) entryPool.GiveBack(*action);
        return true;
    });
}

// What an attack still has to do disappears; the timers of buffs and areas that it has started go on.
void BattleSystemVer2::RemoveAllActionFromCurrentAttacking(int actorIdx) {
    const auto end = std::ranges::find_if(battleActions, [&](const BattleLogEntry* action) {
        return action->actorIdx == actorIdx && action->actType == BattleActionType::EndAttacking;
    });
    if (end != battleActions.end()) RemoveAllActionFromSourceActionID((*end)->sourceActionID);
}

// Removes the whole tree below an action. If 7 has caused 8 and 9, and 8 has caused 10, they go in
// the order 8, 10, 9 when 8 is queued before 9.
void BattleSystemVer2::RemoveAllActionFromSourceActionID(uint32_t sourceActionID) {
    const auto follows = [&](const BattleLogEntry* action) {
        return action->sourceActionID == sourceActionID && !isTimer(action->actType);
    };
    // Searched from the start each time, since the removal and the recursion both change the queue
    // and make iterators invalid.
    for (auto found = std::ranges::find_if(battleActions, follows); found != battleActions.end();
         found = std::ranges::find_if(battleActions, follows)) {
        // Copied first, because the entry goes back to the pool before its followers are looked
        // up.
        const uint32_t actionID = (*found)->uniqueActionID;
        removeActions([&](const BattleLogEntry& action) { return action.uniqueActionID == actionID; });
        RemoveAllActionFromSourceActionID(actionID);
    }
}

void BattleSystemVer2::RemoveAllActionFromBuff(int removedBuffID, int actorIndex) {
    removeActions([&](const BattleLogEntry& action) {
        return action.actorIdx == actorIndex && action.buffID == removedBuffID;
    });
}

int BattleSystemVer2::countWithoutTimers() const {
    return static_cast<int>(std::ranges::count_if(
        battleActions, [](const BattleLogEntry* action) { return !isTimer(action->actType); }));
}

bool BattleSystemVer2::isQueued(int actorIndex, BattleActionType type) const {
    return std::ranges::any_of(battleActions, [&](const BattleLogEntry* action) {
        return action->actorIdx == actorIndex && action->actType == type;
    });
}

// A StartMoving that is still queued doesn't count; the unit moves only once its EndMoving is
// pending or while it is being knocked back.
bool BattleSystemVer2::CheckIsMoving(int actorIndex) const {
    if (!battleStatus.GetUnit(actorIndex)) return false;
    return CheckIsKnockbacking(actorIndex) || isQueued(actorIndex, BattleActionType::EndMoving);
}

}  // namespace RBattleSystem
