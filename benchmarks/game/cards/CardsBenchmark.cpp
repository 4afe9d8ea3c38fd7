// The list of the player's cards, and what idle display widgets add to a frame.
#include <benchmark/benchmark.h>

#include "engine/base/Json.h"
#include "game/cards/lists/UICardPanel.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

// Every card wears a piece, and three of four are favourites.
struct Collection {
    // The player's profile, cards and pieces are in place before the panel is opened, and the
    // sorting and five frames follow, so the loops start from a list that is already built.
    explicit Collection(int size) {
        stage.loadWorld();
        ClientData& player = ClientData::instance();
        player.myProfile = std::make_shared<UserInfo>();
        for (int i = 0; i < size; ++i) {
            const std::string assetID = std::to_string(i), pieceID = "piece" + assetID;
            // The ids run from 21001 to 21008 and repeat. The last number jumps about, 0, 7919,
            // 15838, 23757, 1676, so the cards aren't made in its order.
            auto card = std::make_shared<Card>(assetID, 21001 + i % 8, 3, i % 5, i * 7919 % 30000);
            card->reference["weaponslot@0"] = pieceID;
            player.myCards.push_back(card);
            Asset& piece = *(player.myAssets[pieceID] = std::make_shared<Asset>());
            // Card and piece name each other: the card's reference holds the piece's id, and the
            // piece holds the card's.
            piece.assetID = pieceID, piece.id = 40001, piece.bindingAssetID = assetID;
        }
        // Six of the eight ids in use: 750 of 1,000 cards have one of them, and 76 of 100.
        ClientConfig::Set<std::string>("favoriteCardList", "[21001,21002,21003,21004,21005,21006]");
        panel = stage.openTemplate("ui/cardscreens/CardPanel")->get<UICardPanel>();
        panel->sfoHint->SortNFilterCB(SortOrder::DESCENDING, "BP", {"FAVORITE_1"}, false);
        stage.step(5);
    }
    // ClientData is shared by the whole process, so without this the next benchmark would add its
    // cards to these.
    ~Collection() { ClientData::Reset(); }

    GameStage stage;
    UICardPanel* panel;
};

void rebuildCardList(benchmark::State& state) {
    Collection cards(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        cards.panel->SortNFilterCB();
        cards.stage.step();
    }
    // Shows in the results how many cards the filter left, so that an empty list can't pass for a
    // fast one.
    state.counters["listed"] = static_cast<double>(cards.panel->cardList.size());
}

void scrollCardList(benchmark::State& state) {
    Collection cards(static_cast<int>(state.range(0)));
    int frame = 0;
    for (auto _ : state) {
        // Asks for 60 units one way in frames 0 to 59 and 60 units back in frames 60 to 119, so
        // the list keeps moving however many rounds are run.
        cards.panel->scrollView->ScrollView->moveRelative({0, frame++ / 60 % 2 == 0 ? 60 : -60});
        cards.stage.step();
    }
}

void frameWith100Icons(benchmark::State& state, const char* tileTemplate) {
    GameStage stage;
    stage.loadWorld();
    for (int i = 0; i < 100; ++i) {
        engine::Object* icon = stage.openTemplate(tileTemplate);
        icon->get<CharacterPicture>()->Setup_small(CardData::GetDataInfo(21001 + i % 8), nullptr);
    }
    // Lets the work of the first frames pass before the timing, which is meant for icons at rest.
    stage.step(5);
    for (auto _ : state) stage.step();
}

// Limit: 1,000 cards against 100, rebuilt = rebuildCardList/1000 : rebuildCardList/100 < 15
// Limit: 1,000 cards against 100, scrolled = scrollCardList/1000 : scrollCardList/100 < 1.3
// Limit: idle icons = frameWith100Icons/displayWidget : frameWith100Icons/still < 1.5
BENCHMARK(rebuildCardList)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollCardList)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(frameWith100Icons, displayWidget, "ui/cards/Icon")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(frameWith100Icons, still, "gallery/StillIcon")->Unit(benchmark::kMicrosecond);

}  // namespace
