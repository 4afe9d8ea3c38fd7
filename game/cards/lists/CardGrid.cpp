/*
 * Holds the parts of the card lists that need no template: the filter, the sort key of owned cards
 * and the start of a build under the loading overlay.
 */
#include "game/cards/lists/CardGrid.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/records/Card.h"
#include "game/ui/screens/UILoading.h"

namespace CardGrid {

namespace {

engine::Routine<> UnderOverlay(engine::Routine<> build) {
    // Held by this routine's frame, so the overlay lasts through all the frames that the build
    // waits.
    const Hold overlay = UILoading::Open();
    co_await std::move(build);
}

}  // namespace

bool Passes(const UISortNFilterHint* bar, const CardInformation& row, const Card* card) {
    return !bar || row.CanDisplay(bar->filterList, card, bar->isIntersection);
}

Cards Filtered(Cards cards, const UISortNFilterHint* bar) {
    std::erase_if(cards, [&](const std::shared_ptr<Card>& card) {
        // A card without a master row is dropped first, since Passes needs the row.
        const Row<CardInformation> row = CardData::GetDataInfo(card->id);
        return !row || CharBaseData::IsBaseChar(card->id) || !Passes(bar, *row, card.get());
    });
    return cards;
}

void SortCards(Cards& cards, const UISortNFilterHint* bar) {
    Sort(cards, bar, [](const std::shared_ptr<Card>& card, const std::string& sortType, int place) {
        double shownValue = 0;
        return CardData::GetDataInfo(card->id)->GetSortUID(sortType, place, card.get(), shownValue);
    });
}

void Build::Start(engine::Component& screen, engine::Routine<> build) {
    // Stopped before the test, so that a hidden screen, which starts nothing, doesn't keep an old
    // build.
    running.stop();
    if (screen.object()->isActiveInScene()) running = screen.start(UnderOverlay(std::move(build)));
}

}  // namespace CardGrid
