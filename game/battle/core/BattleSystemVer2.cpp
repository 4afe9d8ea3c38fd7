/*
 * Simulates a lane battle as a queue of timed actions. For each wave the units are placed and
 * their first actions queued; then the front action is carried out again and again, goes into the
 * log if it was accepted, and the ends of wave and battle are checked. The work runs as a routine
 * that can pause before an action until the caller raises the wave or tick limit. Queue and log
 * hold pointers to entries of one pool, so an entry may go back to it only when neither holds it
 * any more.
 */
#include "game/battle/core/BattleSystemVer2.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "game/battle/core/LaneMath.h"
#include "game/foundation/BattleSort.h"

namespace RBattleSystem {

namespace {

// Rows that contradict each other can make units act without end. No sound battle comes near these limits.
constexpr int mostActionsAtOneTick = 100'000;
constexpr int mostActionsOfOneWave = 20'000'000;
constexpr int mostComingActions = 5'000;  // besides timers

}  // namespace

void BattleSystemVer2::Initialize(const Data::BattleData& battleFieldData) {
    initBattleData = std::make_unique<Data::BattleData>(battleFieldData);
    settings = battleFieldData.settings;
    // Log and queue point into the pool, so they are emptied before it is.
    battleLog.clear();
    battleActions.clear();
    entryPool.Clear();
    // Negative means no limit: the routine never waits.
    simulateTillTime = -1;
}

void BattleSystemVer2::GenerateBattleLog() {
    host->start(generate());
}

engine::Routine<> BattleSystemVer2::generate() {
    if (!initBattleData) co_return;
    isGeneratingBattleLog = true;
    try {
        InitializeBattleState();
        const int waves = static_cast<int>(initBattleData->enemyGroups.size());
        for (int wave = 0; wave < waves && !battleResult; wave++) {
            startWave(wave);
            while (!battleActions.empty()) {
                // The routine pauses only here, between two actions. The queue may change
                // meanwhile, so handleHead reads its front afresh.
                nextSimulateTillTime = battleActions.front()->time;
                if (IsWaitingSimulate(wave))
                    co_await engine::until([this, wave] { return !IsWaitingSimulate(wave); });
                if (!handleHead(wave)) break;
            }
        }
    } catch (const std::exception& error) {
        // After an error battleResult stays null, and clearing the flag below lets callers that
        // loop on it stop.
        engine::logException(std::string("The battle ended with an error: ") + error.what());
    }
    isGeneratingBattleLog = false;
}

bool BattleSystemVer2::IsWaitingSimulate(int wave) const {
    // With limit 5, an action at tick 4 runs and one at tick 5 waits. A wave beyond simulateWave
    // waits at any tick, so it can't start on the old wave's limit.
    return simulateTillTime >= 0 && (nextSimulateTillTime >= simulateTillTime || simulateWave < wave);
}

void BattleSystemVer2::InitializeBattleState() {
    battleResult = nullptr;
    battleStatus = Data::BattleState();
    for (const auto& unit : initBattleData->units) {
        // The battle works on copies, so the initial data stay unchanged for another run.
        auto ally = std::make_shared<BattleUnit>(*unit);
        ally->actorIndex = static_cast<int>(battleStatus.units.size());
        battleStatus.units.push_back(std::move(ally));
    }
    if (initBattleData->heroineUnit) {
        battleStatus.heroineUnit = std::make_shared<BattleUnit>(*initBattleData->heroineUnit);
        battleStatus.heroineUnit->actorIndex = Data::BattleState::heroineIndex;
        battleStatus.heroineSkillIndex = initBattleData->heroineSkillIndex;
    }
    timeLimit = 0;
    winType = initBattleData->winType;
    if (settings.MoveTime < 0) throw std::runtime_error("units can't move backwards in time (MoveTime)");
}

void BattleSystemVer2::startWave(int wave) {
    // What is left from the last wave was never logged, so it can be reused. Logged entries have
    // already left the queue.
    for (BattleLogEntry* action : battleActions) entryPool.GiveBack(*action);
    battleActions.clear();
    // Ticks start again at 0; with the old latestTick, early actions of the new wave would all
    // count as one tick.
    latestTick = actionsAtLatestTick = actionsOfWave = 0;
    battleStatus.wave = wave;
    startEnemies(wave);
    startEnemyHeroine(wave);
    placeUnits();

    // Only in the first wave is that the tick of the battle's limit: all actions start again at tick 0, the
    // limit goes on from the last action of the wave before.
    timeLimit = LaneMath::Sum(LaneMath::Sum(battleStatus.timeMS, initBattleData->timeLimit), 1);
    // The end is checked only after an action, so the queue needs one at the limit itself.
    AddAction(0, -1, timeLimit, BattleActionType::TimeUp);
    for (const auto& unit : battleStatus.units)
        AddAction(0, unit->actorIndex, 0, BattleActionType::EndWaiting);
    for (int faction : {0, 1})
        if (const BattleUnit* heroine = battleStatus.GetHeroineUnitByFaction(faction))
            AddAction(0, heroine->actorIndex, 0, BattleActionType::EndWaiting);
}

void BattleSystemVer2::startEnemies(int wave) {
    for (const auto& unit : initBattleData->enemyGroups[wave]) {
        auto enemy = std::make_shared<BattleUnit>(*unit);
        // Fallen units stay in the list, so index and place agree: with 5 allies and 3 enemies in
        // wave 0, wave 1 starts at 8.
        enemy->actorIndex = static_cast<int>(battleStatus.units.size());
        enemy->SetFaction(1);
        battleStatus.units.push_back(std::move(enemy));
    }
}

// Her side is the one that her data name.
void BattleSystemVer2::startEnemyHeroine(int wave) {
    const auto& heroines = initBattleData->enemyHeroineUnits;
    battleStatus.enemyHeroineUnit = nullptr;
    if (wave < static_cast<int>(heroines.size()) && heroines[wave]) {
        battleStatus.enemyHeroineUnit = std::make_shared<BattleUnit>(*heroines[wave]);
        battleStatus.enemyHeroineUnit->actorIndex = Data::BattleState::firstEnemyHeroineIndex + wave;
    }
    // Added even when null, which keeps the place in the list equal to the wave.
    battleStatus.enemyHeroineUnits.push_back(battleStatus.enemyHeroineUnit);
}

void BattleSystemVer2::placeUnits() {
    std::vector<BattleUnit*> sides[2];
    for (const auto& unit : battleStatus.units)
        if (unit->IsAlive()) sides[unit->Faction() == 0 ? 0 : 1].push_back(unit.get());

    for (int faction : {0, 1}) {
        std::vector<BattleUnit*>& side = sides[faction];
        battleSort(side, [](const BattleUnit* a, const BattleUnit* b) {
            // Units with an absolute position go last: they ignore their order, and the others
            // fill the places from 0 without gaps.
            if (a->IsAbsolutePos() != b->IsAbsolutePos()) return a->IsAbsolutePos() ? 1 : -1;
            return LaneMath::Direction(b->InitPos(), a->InitPos());
        });
        for (int i = 0; i < static_cast<int>(side.size()); i++) SetUnitToInitPos(i, side[i]);
    }
    // The number of living units serves as the heroine's order, which puts her after the ordered
    // units of that side.
    for (int faction : {0, 1})
        SetUnitToInitPos(static_cast<int>(sides[faction].size()),
                         battleStatus.GetHeroineUnitByFaction(faction));
}

void BattleSystemVer2::SetUnitToInitPos(int order, BattleUnit* unit) const {
    if (!unit) return;
    const int offset =
        unit->IsAbsolutePos() ? unit->InitPos() : LaneMath::Product(order, settings.UnitSpawnOffset);
    const int spawn = LaneMath::Sum(settings.UnitSpawnPos, offset);
    // Allies stand on the negative side and face up the lane. With spawn 1000 and offset 200,
    // order 2 puts an ally at -1400 and an enemy at 1400.
    unit->SetPos(unit->Faction() == 0 ? LaneMath::Difference(0, spawn) : spawn);
    unit->forward = unit->Faction() == 0 ? 1 : -1;
}

void BattleSystemVer2::SetHeroineUnitToInitPos(BattleUnit& unit) const {
    unit.SetPos(unit.Faction() == 0 ? -settings.HeroineUnitSpawnPos : settings.HeroineUnitSpawnPos);
    unit.forward = unit.Faction() == 0 ? 1 : -1;
}

void BattleSystemVer2::SetUnitToInitPos(BattleUnit& unit) const {
    // Here InitPos is an offset from the spawn position for every unit, and no order counts.
    const int spawn = LaneMath::Sum(settings.UnitSpawnPos, unit.InitPos());
    unit.SetPos(unit.Faction() == 0 ? -spawn : spawn);
    unit.forward = unit.Faction() == 0 ? 1 : -1;
}

// While it is carried out, the action is still part of the queue: what it asks the queue about includes
// itself.
bool BattleSystemVer2::handleHead(int wave) {
    BattleLogEntry& action = *battleActions.front();
    // Copied because a refused action goes back to the pool before the time is needed for the last
    // time.
    const int time = action.time;
    watchProgress(time);

    handledAction = &action;
    const bool accepted = HandleBattleAction(action);
    handledAction = nullptr;
    dropFromQueue(action);
    if (accepted) {
        battleLog.push_back(&action);
        // With a tick limit the moves stay separate until the caller merges them.
        if (simulateTillTime < 0) MergeMovingLog();
    } else {
        entryPool.GiveBack(action);
    }

    // Checked after refused actions too, since a TimeUp or any other action may have reached the
    // limit.
    const BattleEnd end = IsBattleEndedAndWin(time);
    if (end.ended) endWave(wave, time, end.allyWon);
    return !end.ended;
}

void BattleSystemVer2::watchProgress(int time) {
    if (time > latestTick) {
        latestTick = time;
        actionsAtLatestTick = 0;
    }
    if (++actionsAtLatestTick > mostActionsAtOneTick)
        throw std::runtime_error("the battle doesn't get beyond tick " + std::to_string(latestTick));
    // The cheap size check comes first, so timers are counted only in a queue that is already
    // long.
    if (std::ssize(battleActions) > mostComingActions && countWithoutTimers() > mostComingActions)
        throw std::runtime_error("the actions of the battle multiply without end");
    if (++actionsOfWave > mostActionsOfOneWave) throw std::runtime_error("the battle has no end");
}

void BattleSystemVer2::endWave(int wave, int time, bool allyWon) {
    // With three groups, winning wave 1 gives NextWave and winning wave 2 gives BattleResult; a
    // defeat ends the battle in any wave.
    const bool goesOn = allyWon && wave + 1 < static_cast<int>(initBattleData->enemyGroups.size());
    BattleLogEntry& entry = entryPool.Take();
    entry.time = time;
    entry.actType = goesOn ? BattleActionType::NextWave : BattleActionType::BattleResult;
    entry.isAllyWin = allyWon;
    battleLog.push_back(&entry);
    if (goesOn) return;
    battleResult = std::make_unique<Data::BattleState>();
    battleResult->timeMS = time;
    // The result shares the units with the running state instead of copying them. Apart from them
    // only the tick is filled in.
    battleResult->units = battleStatus.units;
}

BattleSystemVer2::BattleEnd BattleSystemVer2::IsBattleEndedAndWin(int time) const {
    bool allyLives = false;
    bool enemyLives = false;
    // Heroines aren't in this list, so they don't keep a side in the battle.
    for (const auto& unit : battleStatus.units)
        if (unit->IsAlive()) (unit->Faction() == 0 ? allyLives : enemyLives) = true;
    // Asked first, so if both sides are wiped out the battle is lost.
    if (!allyLives) return {true, false};
    if (!enemyLives) return {true, true};
    if (time < timeLimit) return {false, false};
    // When time runs out with both sides alive, only surviveTurns counts as a win.
    return {true, winType == Data::BattleData::surviveTurns};
}

}  // namespace RBattleSystem
