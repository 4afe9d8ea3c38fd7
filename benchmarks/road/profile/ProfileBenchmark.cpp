// Steps from card to card, for a player with few cards and pieces and one with many.
#include <benchmark/benchmark.h>

#include "game/profile/card/CharaProfile.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

CharaProfile::AssetIDs ownCardsAndPieces(int count) {
    ClientData& data = ClientData::instance();
    CharaProfile::AssetIDs cards;
    for (int i = 0; i < count; ++i) {
        const auto piece = std::make_shared<Asset>();
        piece->id = 40002;
        piece->assetID = "piece" + std::to_string(i);
        data.myAssets[piece->assetID] = piece;
        cards.push_back("card" + std::to_string(i));
        data.myCards.push_back(std::make_shared<Card>(cards.back(), 21001 + i % 2, 3, 0, 0));
    }
    return cards;
}

double countObjects() {
    int count = 0;
    for (engine::Object* top : engine::topObjects())
        top->visitBelow(true, [&](engine::Object&) { return ++count < 0; });
    return count;
}

void NextCard(benchmark::State& state) {
    const ServerProcess server;
    Visit game;
    game.startInHub();
    const CharaProfile::AssetIDs cards = ownCardsAndPieces(static_cast<int>(state.range(0)));
    cardHooks.OpenProfile(false, cards[cards.size() / 2], cards, {});
    game.settle();
    auto* profile = engine::findFirst<CharaProfile>();
    const auto step = [&] {
        profile->Next();
        while (profile->isShowing()) game.step();
    };
    for (int i = 0; i < 10; ++i) step();
    const double afterTen = countObjects();
    for (auto _ : state) step();
    state.counters["leftOver"] = countObjects() - afterTen;
}
// Limit: the next card among 1,000 cards and pieces against 10 = NextCard/1000 : NextCard/10 < 3
// Limit: objects that a hundred steps leave beyond those of ten = NextCard/10[leftOver] < 1
BENCHMARK(NextCard)->Arg(10)->Arg(1000)->Unit(benchmark::kMillisecond)->Iterations(90);

}  // namespace
