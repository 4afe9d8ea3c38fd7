#include <benchmark/benchmark.h>

#include "engine/base/Text.h"
#include "game/expedition/tree/YggdrasillPanel.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

// With the sample's rows, or with 1,000 cards and so many expeditions, the route's record coming last.
void HubWithRoute(benchmark::State& state) {
    const ServerProcess server;
    Visit game;
    game.startInHub(Visit::veteran());
    game.wait(2);
    ClientData& data = ClientData::instance();
    if (const int rows = static_cast<int>(state.range(0))) {
        std::string table = R"([{"id": 1, "group": 1, "areaID": 1, "isEternal": true})";
        for (int id = 2; id <= rows; ++id) {
            table += R"(, {"id": )" + std::to_string(id) + "}";
            data.myExpedition.emplace(data.myExpedition.begin(), id);
        }
        ExpeditionData::SetDataInfo(table + "]");
        for (auto i = std::ssize(data.myCards); i < 1000; ++i) {
            data.myCards.push_back(std::make_shared<Card>(*data.myCards[i % 3]));
            data.myCards.back()->assetID = "more" + std::to_string(i);
        }
    }
    for (auto _ : state) game.step();
}
// Limit: the hub with 1,000 cards and 200 expeditions against the sample's = HubWithRoute/200 : HubWithRoute/0 < 1.2
BENCHMARK(HubWithRoute)->Arg(0)->Arg(200)->Iterations(3000)->Unit(benchmark::kMicrosecond);

// In four lines, all of it affordable.
void RefreshTree(benchmark::State& state) {
    const ServerProcess server;
    Visit game;
    game.startInHub({.things = {{10011, 9999}}});
    std::vector<YggdrasillInformation> nodes;
    for (int id = 0; id < state.range(0); ++id)
        nodes.push_back(
            {.id = id, .requireID = std::max(-1, id - 4), .consumeNeed = 1, .hp = 1, .line = id % 4});
    YggdrasillData::SetDataInfo(engine::writeJson(nodes));
    auto* tree = LobbyMode::instance()->OpenUIByConfig<YggdrasillPanel>("2_lobby_yggdrasill", true);
    game.settle();
    for (auto _ : state) tree->Refresh();
}
// Limit: a tree of 2,000 nodes against one of 200 = RefreshTree/2000 : RefreshTree/200 < 15
BENCHMARK(RefreshTree)->Arg(200)->Arg(2000)->Iterations(200)->Unit(benchmark::kMicrosecond);

}  // namespace
