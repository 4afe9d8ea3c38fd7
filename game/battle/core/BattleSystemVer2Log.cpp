#include "game/battle/core/BattleSystemVer2.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/Json.h"

namespace RBattleSystem {

namespace {

using Data::BattleActionType;
using Data::BattleLogEntries;
using Data::BattleLogEntry;

// A unit moves in single steps: each StartMoving is queued by the EndMoving of the step before. Two steps
// become one move by letting the first StartMoving lead to where the last one ended:
//     start <- end <- nextStart <- last
struct Steps {
    BattleLogEntry* start = nullptr;
    BattleLogEntry* end = nullptr;
    BattleLogEntry* nextStart = nullptr;
};

void extendMove(BattleLogEntry& start, BattleLogEntry& last) {
    start.movingGoalPos = last.actorPos;
    start.movingReachTime = last.time;
    last.sourceActionID = start.uniqueActionID;
}

// `previous` is the unit's entry before `last`; find(id) gives the entry with that number.
template <class Find>
Steps stepsBefore(BattleLogEntry* previous, Find find) {
    if (!previous || previous->actType != BattleActionType::StartMoving || previous->sourceActionID == 0)
        return {};
    BattleLogEntry* end = find(previous->sourceActionID);
    if (!end || end->actType != BattleActionType::EndMoving) return {};
    BattleLogEntry* start = find(end->sourceActionID);
    if (!start || start->actType != BattleActionType::StartMoving) return {};
    return {start, end, previous};
}

}  // namespace

// While the battle runs freely, each step joins the move before it as soon as it is done.
void BattleSystemVer2::MergeMovingLog() {
    BattleLogEntry& last = *battleLog.back();
    if (last.actType != BattleActionType::EndMoving) return;

    const auto earlier = [&](auto matches) -> BattleLogEntry* {
        const auto found = std::find_if(battleLog.rbegin() + 1, battleLog.rend(), matches);
        return found == battleLog.rend() ? nullptr : *found;
    };
    const Steps steps = stepsBefore(
        earlier([&](const BattleLogEntry* entry) { return entry->actorIdx == last.actorIdx; }),
        [&](uint32_t id) {
            return earlier([&](const BattleLogEntry* entry) { return entry->uniqueActionID == id; });
        });
    if (!steps.start) return;

    extendMove(*steps.start, last);
    for (BattleLogEntry* merged : {steps.nextStart, steps.end}) {
        battleLog.erase(std::find(battleLog.rbegin(), battleLog.rend(), merged).base() - 1);
        entryPool.GiveBack(*merged);
    }
}

// From the end to the start, each move as far back as it goes.
void BattleSystemVer2::MergeAllMovingLog() {
    std::unordered_map<uint32_t, BattleLogEntry*> byNumber;
    std::unordered_map<const BattleLogEntry*, BattleLogEntry*> previousOfActor;
    std::unordered_map<int, BattleLogEntry*> latestOfActor;
    for (BattleLogEntry* entry : battleLog) {
        byNumber.emplace(entry->uniqueActionID, entry);
        BattleLogEntry*& latest = latestOfActor[entry->actorIdx];
        previousOfActor[entry] = latest;
        latest = entry;
    }

    const auto remove = [&](BattleLogEntry* entry) {
        byNumber.erase(entry->uniqueActionID);
        entry->actType = {};
    };
    const auto isRemoved = [](const BattleLogEntry* entry) { return entry->actType == BattleActionType{}; };
    const auto previous = [&](const BattleLogEntry* entry) {
        BattleLogEntry* found = previousOfActor[entry];
        while (found && isRemoved(found)) found = previousOfActor[found];
        return previousOfActor[entry] = found;
    };
    const auto find = [&](uint32_t id) {
        const auto found = byNumber.find(id);
        return found == byNumber.end() ? nullptr : found->second;
    };

    for (auto last = battleLog.rbegin(); last != battleLog.rend(); ++last) {
        if ((*last)->actType != BattleActionType::EndMoving) continue;
        for (Steps steps; (steps = stepsBefore(previous(*last), find)).start;) {
            extendMove(*steps.start, **last);
            remove(steps.nextStart);
            remove(steps.end);
        }
    }
    std::erase_if(battleLog, isRemoved);
}

}  // namespace RBattleSystem

std::string RBattleSystem::Data::BattleLogText(const BattleLogEntries& log) {
    std::string text = "[";
    for (const BattleLogEntry* entry : log) {
        if (text.size() > 1) text += ',';
        text += engine::writeJson(*entry);
    }
    return text += ']';
}
