/*
 * Times a selector panel with a short and a long list of pieces. FullSelector gives the same
 * shared pieces to the player's data and to the panel and shows them once, so the loops begin with
 * a panel that is set up. ListPieces then repeats the whole setup with a frame after it, while
 * SelectAllPieces ticks and unticks without running a frame.
 */
#include <benchmark/benchmark.h>

#include "game/equipment/list/UIAssetPanel.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

struct FullSelector {
    explicit FullSelector(int count) {
        stage.loadWorld();
        ClientData& data = ClientData::instance();
        data.myProfile = std::make_shared<UserInfo>();
        for (int i = 0; i < count; ++i) {
            const auto piece = pieces.emplace_back(std::make_shared<Asset>());
            // 7919 is prime and divides neither 200 nor 2,000, so the ids are all different but
            // out of order: 0, 119, 38 for 200. A repeated id would overwrite an entry in
            // myAssets.
            piece->assetID = "piece_" + std::to_string(i * 7919 % count);
            piece->id = 40001 + i % 4;
            piece->rare = 1 + i % 5;
            piece->isLocked = i % 3 == 0;
            data.myAssets[piece->assetID] = piece;
        }
        panel = stage.openTemplate("ui/equipment/Selector")->get<UIAssetPanel>();
        show();
    }

    void show() {
        panel->Setup(
            pieces, "Equip_isEquipment_locks", static_cast<int>(pieces.size()), {}, [](const auto&) {}, true);
        stage.step();
    }

    GameStage stage;
    UIAssetPanel::Assets pieces;
    UIAssetPanel* panel = nullptr;
};

void ListPieces(benchmark::State& state) {
    FullSelector selector(static_cast<int>(state.range()));
    for (auto _ : state) selector.show();
}
// Limit: listing 2,000 pieces against 200 = ListPieces/2000 : ListPieces/200 < 15
BENCHMARK(ListPieces)->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond);

void SelectAllPieces(benchmark::State& state) {
    FullSelector selector(static_cast<int>(state.range()));
    for (auto _ : state) {
        selector.panel->SelectAll();
        benchmark::DoNotOptimize(AssetChoice::LockChanges(selector.pieces, selector.pieces));
        // Unticks everything, so that the next round again starts with nothing chosen.
        selector.panel->DeSelectAll();
    }
}
// Limit: ticking 2,000 pieces against 200 = SelectAllPieces/2000 : SelectAllPieces/200 < 15
BENCHMARK(SelectAllPieces)->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond);

}  // namespace
