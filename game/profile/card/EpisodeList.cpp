/*
 * Fills a card's episode rows into a scroll view, a table or both, whichever is present, through
 * one shared callback. The callback hands the row's widget to the caller's setup and gathers the
 * answers into a single hint, shown once the lists are done. The asset id kept from the last
 * showing decides whether the scroll view starts at the top or keeps its place.
 */
#include "game/profile/card/EpisodeList.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/cards/stories/UIStoryCard.h"
#include "game/profile/card/ShownCard.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseUITable.h"

engine::Routine<> EpisodeList::ListEpisodes(Rows<CharEventInformation> episodes, Setup setup) {
    bool deservesHint = false;
    const auto fill = [&](int, const Episode& episode, auto* row, bool& res) {
        auto* widget = row->object()->template get<UIStoryCard>();
        res = widget != nullptr;
        if (!widget) {
            row->object()->setActive(false);
            return engine::logWarning("Didn't attach UIStoryCard script. (" + episode->eventName + ")");
        }
        deservesHint |= setup(*widget, episode);
        // Order 7 gives a UID starting with 007_, so the padded order comes before the id.
        row->SetupUID(engine::compose("{0:000}_{1}", episode->order, episode->id));
    };
    if (storyScrollView || storyUITable) OptionalWidgets::Enable(kizunaBtn, !episodes.empty());
    OptionalWidgets::Show(storyScrollView, !episodes.empty());
    if (storyScrollView) {
        storyScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
        co_await storyScrollView->ShowList(episodes, fill, {}, PlaceForLists());
    }
    if (storyUITable) {
        storyUITable->SetSort(BaseScrollView::SortByNumericNameAscending);
        co_await storyUITable->ShowListWithInfo(episodes, fill);
    }
    // Must follow ShowList: set earlier, PlaceForLists would take a new card for the old one and
    // answer Stay.
    if (storyScrollView && storyScrollView->isActive()) lastSelectAsset = shown.AssetID;
    OptionalWidgets::Show(hint_story, deservesHint);
}

void EpisodeList::Refresh() {
    if (storyScrollView) storyScrollView->Refresh(PlaceForLists());
    lastSelectAsset = shown.AssetID;
}

ScrollTarget EpisodeList::PlaceForLists() const {
    return shown.AssetID.empty() || shown.AssetID != lastSelectAsset ? ScrollTarget::Start
                                                                     : ScrollTarget::Stay;
}
