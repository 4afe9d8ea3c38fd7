#include <benchmark/benchmark.h>

#include "game/lobby/hints/HintManager.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

// A player in the hub with so many cards, and features that are still locked.
struct CrowdedHub {
    explicit CrowdedHub(int64_t cardCount) {
        server::HeadStart player = Visit::veteran();
        player.passedQuest = 13;
        game.startInHub(player);
        auto& cards = ClientData::instance().myCards;
        for (auto i = std::ssize(cards); i < cardCount; ++i) {
            cards.push_back(std::make_shared<Card>(*cards[i % 3]));
            cards.back()->assetID = "more" + std::to_string(i);
        }
    }

    ServerProcess server;
    Visit game;
};

void IdleHub(benchmark::State& state) {
    CrowdedHub hub(state.range(0));
    for (auto _ : state) hub.game.step();
}
// Limit: an idle frame of the hub = IdleHub/10 < 0.3 ms
// Limit: an idle frame with 1,000 cards against 10 = IdleHub/1000 : IdleHub/10 < 1.5
BENCHMARK(IdleHub)->Arg(10)->Arg(1000)->Iterations(1500)->Unit(benchmark::kMicrosecond);

void RecountHints(benchmark::State& state) {
    const CrowdedHub hub(1000);
    ClientData& data = ClientData::instance();
    for (int i = 0; i < 500; ++i) {
        const auto goods = std::make_shared<GoodsInfo>();
        goods->shopID = data.shopList.at(i % data.shopList.size())->shopID;
        goods->price = i % 2;
        goods->limit = goods->restLimit = 1;
        data.goodsList[std::to_string(goods->shopID)].push_back(goods);
    }
    std::vector<HintType> all;
    for (const auto& type : engine::enumNamesOf<HintType>()->entries)
        all.push_back(static_cast<HintType>(type.value));
    for (auto _ : state) HintManager::GetInstance().UpdateHint(all);
}
// Limit: recounting all hints with 1,000 cards and 500 goods = RecountHints < 2 ms
BENCHMARK(RecountHints)->Iterations(200)->Unit(benchmark::kMicrosecond);

}  // namespace
