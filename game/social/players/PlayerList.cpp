/*
 * Joins a scroll view to player tiles: the sort bar's choice gives each row a sort name and the
 * view its row order, and the caller's `setup` fills the tile.
 */
#include "game/social/players/PlayerList.h"

#include "engine/base/Log.h"
#include "game/social/ListFill.h"
#include "game/social/players/UISocialCard.h"
#include "game/ui/cards/UISortNFilterHint.h"

engine::Routine<> ShowPlayers(BaseScrollView& list, const UISortNFilterHint* sortBar, Players players,
                              bool toTop, PlayerTileSetup setup) {
    const std::string displayType = sortBar ? sortBar->displayType : "",
                      sortType = sortBar ? sortBar->sortType : "";
    // Captures by value, since the rows may be filled after this function has returned its
    // routine.
    const auto fill = [=](int index, const std::shared_ptr<PlayerData>& player, BaseScrollViewObject* row,
                          bool& res) {
        auto* tile = row->object()->get<UISocialCard>();
        // The assignment is intended: `res` reports to the list whether the row has a tile.
        if (!(res = tile))
            return engine::logWarning("Didn't attach UISocialCard script. (uid: " + player->profile->UID +
                                      ")");
        // Comes before `setup`, because UISocialCard passes its uid on when it sets up the card.
        tile->SetupUID(player->profile->GetSortUID(displayType, sortType, index));
        setup(*tile, player);
    };
    list.SetSort(sortBar ? sortBar->RowOrder() : BaseScrollView::SortByNumericNameDesc);
    return list.ShowList(std::move(players), fill, {}, ToStartIf(toTop));
}
