// Lists a shop of 300 goods, a third of them equipment, for a player with few assets and one with many.
#include <benchmark/benchmark.h>

#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/shop/goods/UIShopPanel.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

void ListShop(benchmark::State& state) {
    const ServerProcess server;
    Visit game;
    game.startInHub();
    CommandManager::Execute(CommandData(CommandType::SHOP_ABOVE, 1));
    game.settle();

    ClientData& data = ClientData::instance();
    for (int i = 0; i < state.range(0); ++i) {
        const auto piece = std::make_shared<Asset>();
        piece->id = 40002;
        piece->assetID = "piece" + std::to_string(i);
        data.myAssets[piece->assetID] = piece;
    }
    auto& shelf = data.goodsList["1"];
    for (const GoodsInfo sample = *shelf.back(); shelf.size() < 300;) {
        GoodsInfo& goods = *shelf.emplace_back(std::make_shared<GoodsInfo>(sample));
        goods.id = goods.order = 1000 + static_cast<int>(shelf.size());
        goods.id_goods = goods.id % 3 == 0 ? 40001 : 10030;
    }

    auto* shop = LobbyMode::instance()->GetUIByConfig("2_lobby_shopAbove")->get<UIShopPanel>();
    auto list = [&] {
        shop->RefreshUI();
        game.wait(0.4);
    };
    list();
    for (auto _ : state) list();
}
// Limit: a shop's list with 1,000 assets against 10 = ListShop/1000 : ListShop/10 < 1.3
BENCHMARK(ListShop)->Arg(10)->Arg(1000)->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace
