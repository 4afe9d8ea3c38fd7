/*
 * Compares listing 300 quests in a new selector with listing them again in one that has shown
 * them. LoadLongArea puts a single long area into the battle tables, NewSelector opens a selector
 * on it, and ShowList drives the listing routine to its end by stepping the game.
 */
#include <benchmark/benchmark.h>

#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/quests/selector/QuestSelector.h"
#include "tests/stage/GameStage.h"

namespace {

constexpr int AREA = 91000, QUESTS = 300;

void LoadLongArea() {
    std::string quests;
    for (int id = 1; id <= QUESTS; ++id)
        quests += engine::compose(
            R"({"areaID": {0}, "questID": {1}, "questName": {"en": "Quest {1}"}, "starType": [0], "id_gift1": 10000,
                "amount_gift1": 5},)",
            AREA, id);
    BattleAreaData::SetDataInfo(engine::compose(R"([{"id": {0}, "mapName": "Long"}])", AREA));
    // Each quest ends in a comma, so the null takes the place after the last one and keeps the
    // array valid JSON.
    BattleMapData::SetDataInfo("[" + quests + "null]");
    BattleMapData::markMapName = "Long";
}

// Hidden, so that it asks no server and only the list's own work is measured.
QuestSelector& NewSelector() {
    // Every selector gets a root of its own, which QuestListFirst later destroys through parent().
    auto* selector = FileManager::OpenUI("ui/quests", "2_lobby_quest", engine::createObject("Root"), false)
                         ->get<QuestSelector>();
    selector->specifyArea = AREA;
    return *selector;
}

void ShowList(GameStage& game, QuestSelector& selector) {
    // The handle is also the loop's condition: frames run until it tests false, and a routine that
    // ends at once gets none.
    for (const auto listing = CoRoutineHub::GetInstance()->start(selector.SetupQuestList()); listing;)
        game.step();
}

void QuestListFirst(benchmark::State& state) {
    GameStage game;
    game.loadWorld();
    LoadLongArea();
    for (auto _ : state) {
        state.PauseTiming();
        QuestSelector& selector = NewSelector();
        state.ResumeTiming();
        ShowList(game, selector);
        state.PauseTiming();
        selector.object()->parent()->destroy();
        // Runs the frame after the destruction while the clock is stopped.
        game.step();
        state.ResumeTiming();
    }
}
BENCHMARK(QuestListFirst)->Unit(benchmark::kMillisecond);

void QuestListAgain(benchmark::State& state) {
    GameStage game;
    game.loadWorld();
    LoadLongArea();
    QuestSelector& selector = NewSelector();
    // The first listing isn't timed, so every timed round is a repeat.
    ShowList(game, selector);
    for (auto _ : state) ShowList(game, selector);
}
// Limit: a list of 300 quests again against the first time = QuestListAgain : QuestListFirst < 0.5
BENCHMARK(QuestListAgain)->Unit(benchmark::kMillisecond);

}  // namespace
