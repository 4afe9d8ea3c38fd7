/*
 * Looks up the tabs of a screen by its display type. Most sets are fixed words or configured
 * strings; those of the card panel come from the player's cards.
 */
#include "game/ui/cards/FixedTabs.h"

#include <set>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/records/Card.h"

using enum SortOrder;

namespace {

// Takes the keys by value and replaces each with its configured string in place, so the tabs keep
// the order in which they are listed.
std::vector<std::string> Configured(std::vector<std::string> keys) {
    for (std::string& key : keys) key = ConfigStringData::GetConfig(key);
    return keys;
}

// One tab for each character of whom the player has a card.
std::vector<std::string> CharacterTabs() {
    // The set drops duplicates and sorts by number: cards of the characters 10, 9 and 10 give the
    // tabs "all", "9", "10".
    std::set<int> origins;
    // Cards without a row in the master data, and base characters, add no tab.
    for (const auto& card : player().myCards())
        if (const auto row = CardData::GetDataInfo(card->id); row && !CharBaseData::IsBaseChar(row->id))
            origins.insert(row->originIDBind);
    std::vector<std::string> keys{"all"};
    for (const int origin : origins) keys.push_back(std::to_string(origin));
    return keys;
}

}  // namespace

// The match is exact. A type that is not listed gives nullopt, which differs from a set of tabs
// without an order.
std::optional<FixedTabs> FixedTabs::Of(const std::string& displayType) {
    if (displayType == "TaskPanel") return FixedTabs{{"daily", "weekly", "noLimit"}, ASCENDING};
    if (displayType == "KnightFree")
        return FixedTabs{Configured({"2_lobby_knight_list_recommand", "2_lobby_knight_list_invite",
                                     "2_lobby_knight_list_apply"}),
                         DESCENDING};
    if (displayType == "KnightInfo")
        return FixedTabs{Configured({"2_lobby_knight_info", "2_lobby_knight_list_members",
                                     "2_lobby_knight_list_applies", "2_lobby_knight_list_manage"}),
                         ASCENDING};
    if (displayType == "SocialPanel")
        return FixedTabs{{"mylist", "applylist", "confirmlist", "recommandlist"}, ASCENDING};
    if (displayType == "BattleArea") return FixedTabs{{"tab_0", "tab_1", "tab_2"}, DESCENDING};
    if (displayType == "BattleArea_event") return FixedTabs{{"tab_2"}, DESCENDING};
    if (displayType == "Character") return FixedTabs{{"tab_0", "tab_1", "tab_3"}, ASCENDING};
    // Built anew from the cards held at the time of the call. Without any, "all" is still there.
    if (displayType == "CardPanel") return FixedTabs{CharacterTabs()};
    return std::nullopt;
}
