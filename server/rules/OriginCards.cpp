/*
 * Collects the origin cards that the player ought to have, strikes out those already there and
 * creates the rest, so running it again makes no duplicates.
 */
#include "server/rules/OriginCards.h"

#include <set>

#include "engine/base/Text.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "server/accounts/Player.h"

namespace server {

bool isOriginCard(const Card& card) {
    return CharBaseData::IsBaseChar(card.id);
}

void giveMissingOriginCards(Player& player) {
    const int ofMainCharacter = CardData::GetTable().front()->originIDBind;
    std::set<int> missing{ofMainCharacter};
    // Only cards of cardType 0 bring their character along.
    for (const auto& card : player.card)
        if (const auto row = CardData::GetDataInfo(card->id); row && row->cardType == 0)
            missing.insert(row->originIDBind);
    for (const auto& card : player.card) missing.erase(card->id);

    for (const int id : missing) {
        const Row<CardInformation> info = CardData::GetDataInfo(id);
        // An id without a row, or one that is no base character, is passed over without a card or
        // a hint.
        if (!info || !CharBaseData::IsBaseChar(id)) continue;
        player.card.push_back(std::make_shared<Card>("origin_" + std::to_string(id), id, info->rare, 0, 0));
        if (id != ofMainCharacter)
            player
                .hints[engine::compose(ConfigStringData::GetConfig("z_notify_get_base_character_key"), id)] =
                1;
    }
}

}  // namespace server
