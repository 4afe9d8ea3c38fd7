/*
 * Resolves a team's card IDs into cards by slot, which Show then spreads over the tiles.
 */
#include "game/events/ranking/TeamOnShow.h"

#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/LookUp.h"

TeamOnShow TeamOnShow::Of(const PlayerData& player, const std::string& teamType, int teamID) {
    const Team* team = LookUp::firstIf(player.teams, [&](const Team& other) {
        return other.GetTeamType() == teamType && other.id == teamID;
    });
    if (!team) return {player.cards, player.cards};

    const auto cardsOf = [&](const std::vector<std::string>& assetIDs) {
        Cards cards;
        // An empty ID still takes up a slot, so that the cards behind it keep their places.
        for (const std::string& assetID : assetIDs)
            cards.push_back(assetID.empty() ? nullptr : LookUp::first(player.cards, &Card::assetID, assetID));
        return cards;
    };
    return {cardsOf(team->member), cardsOf(team->memoryCard)};
}

void TeamOnShow::Show(const Cards& cards, int group, const std::vector<engine::Ref<UICard>>& tiles,
                      const PlayerData& owner) {
    for (size_t i = 0; i < tiles.size(); ++i) {
        if (!tiles[i]) continue;
        // With 5 tiles, tile 2 of group 1 shows slot 7.
        const size_t slot = i + tiles.size() * group;
        // Slots past the end count as empty, since the list may be shorter than the groups reach.
        const std::shared_ptr<Card> card = slot < cards.size() ? cards[slot] : nullptr;
        OptionalWidgets::Show(tiles[i],
                              card && tiles[i]->Setup(static_cast<int>(i), card, {}, owner.profile));
    }
}
