#pragma once

#include "game/cards/tiles/UICard.h"
#include "game/masterdata/records/PlayerData.h"

// Another player's team, as rows show it: one group of slots at a time.
struct TeamOnShow {
    using Cards = std::vector<std::shared_ptr<Card>>;  // by slot; none for an empty one

    Cards members, memoryCards;

    // A player without that team shows the cards in their order.
    static TeamOnShow Of(const PlayerData& player, const std::string& teamType, int teamID);
    // `group` counts from 0, each as long as there are tiles. Those without a card are hidden.
    static void Show(const Cards& cards, int group, const std::vector<engine::Ref<UICard>>& tiles,
                     const PlayerData& owner);
};
