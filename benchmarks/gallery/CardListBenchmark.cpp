// The frame in which a plain list is filled with 500 card rows, sorts them and lays them out. Goals: 30 ms
// the first time, 8 ms with its rows there.
#include <benchmark/benchmark.h>

#include "game/foundation/CoRoutineHub.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"
#include "tests/gallery/Gallery.h"
#include "tests/stage/GameStage.h"

namespace {

struct CardList {
    CardList() {
        stage.loadWorld();
        stage.openScene("gallery");
        Gallery::ins->Open("Cards");
        stage.step(3);
        list = stage.get("CardsPage/List").get<BaseScrollView>();
        const auto& owned = ClientData::instance().myCards;
        for (size_t i = 0; i < 500; ++i) cards.push_back(owned[i % owned.size()]);
    }

    // Each time every row gets another card.
    void FillAndRunFrame() {
        std::ranges::rotate(cards, cards.begin() + 1);
        const auto setup = [](int index, const std::shared_ptr<Card>& card, BaseScrollViewObject* row,
                              bool& res) {
            res = static_cast<UITemplateCard*>(row)->Setup(index, card) && row->object()->isActive();
        };
        CoRoutineHub::GetInstance()->start(list->ShowList(cards, setup));
        stage.step();
    }

    GameStage stage;
    BaseScrollView* list;
    std::vector<std::shared_ptr<Card>> cards;
};

void fill500CardRows(benchmark::State& state, bool hasItsRows) {
    CardList page;
    page.FillAndRunFrame();
    for (auto _ : state) {
        state.PauseTiming();
        if (!hasItsRows) page.list->Clear();
        page.stage.step(2);
        state.ResumeTiming();
        page.FillAndRunFrame();
    }
}
// Limit: 500 card rows, the first time = fill500CardRows/theFirstTime < 30 ms
// Limit: 500 card rows, again = fill500CardRows/withItsRowsThere < 8 ms
BENCHMARK_CAPTURE(fill500CardRows, theFirstTime, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(fill500CardRows, withItsRowsThere, true)->Unit(benchmark::kMillisecond);

}  // namespace
