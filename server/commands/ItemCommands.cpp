// Using items. The request says only what is spent and on which card; what for follows from the items.
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/cards/CharInfoData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/RefineData.h"
#include "server/game/Commands.h"
#include "server/rules/Draws.h"
#include "server/rules/Expeditions.h"
#include "server/rules/Growth.h"
#include "server/rules/Levels.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

// The effect of an item is multiplied by the amount in int. At this limit the product still fits
// for a value of up to 2147 apiece.
constexpr int mostAtOnce = 999999;

// The order does not matter, but the entries must pair up one to one: 2 and 3 of an item do not
// match a price of 5.
bool isSamePrice(const std::vector<Stuff>& offered, const std::vector<Stuff>& price) {
    return std::ranges::is_permutation(
        offered, price, [](const Stuff& a, const Stuff& b) { return a.id == b.id && a.amount == b.amount; });
}

// Returns false without taking anything when the offer is not this price, so that useItem can try
// the items for another use.
bool buysLargerBackpack(Call& call, const std::vector<Stuff>& offered) {
    const int done = call.player().userdata.GetAttribute(AttributeKey::Account::expandAssetTimes);
    std::vector<Stuff> price =
        materialsOf(ConfigIntData::GetConfig("expandAsset_refine_eachTime_consume"), done + 1);
    if (price.size() > 1) price.resize(1);  // clients show and pay the first material only
    // With a maximum of 10, the tenth purchase is made at `done` = 9, and from 10 on the items are
    // treated as ordinary ones. An empty price matches nothing, since useItem lets no empty offer
    // through.
    if (done >= ConfigIntData::GetConfig("expandAsset_curve_max_times") || !isSamePrice(offered, price))
        return false;
    pay(call, offered);
    call.player().userdata.attribute[AttributeKey::Account::expandAssetTimes] = done + 1;
    return true;
}

// The mark is set on the card, not on an episode: paying the price of any one of them sets it, and
// after that no offer is taken as an episode's price any more.
bool buysEpisode(Call& call, Card& card, const std::vector<Stuff>& offered) {
    auto isPaidFor = [&](const Row<CharEventInformation>& episode) {
        // Below 1 an episode has no price, so it cannot be bought here.
        return episode->refineType_unlock >= 1 &&
               isSamePrice(offered, RefineData::GetRefineRequire(episode->refineType_unlock, 0));
    };
    if (card.GetAttribute(AttributeKey::Card::memoryStory) == 1 ||
        std::ranges::none_of(CharEventData::GetDataInfos(card.id), isPaidFor))
        return false;
    pay(call, offered);
    card.attribute[AttributeKey::Card::memoryStory] = 1;
    return true;
}

void teach(Call& call, Card& card, const ItemInformation& book, int amount) {
    // Both sides must agree: books with the usage Consumables go with cards of type 0, and all
    // others with the remaining types.
    require((book.usage == ItemUsageType::Consumables) == (card.cardType == 0), "server_doesNotFit");
    // The gold follows the experience that gainExperience reports, not what the books offer. With
    // 500 gained at 2 gold each, 1000 is paid; the wider type keeps large products from
    // overflowing.
    const int gained = gainExperience(call, card, book.param2 * amount);
    pay(call, ConfigIntData::GetConfig("itemIDForGold"),
        int64_t{gained} * ConfigIntData::GetConfig("goldValuePerCardExp"));
}

// For a present with param2 = 10 that matches the card's rule, param3 = 3 gives 30, and param3 = 0
// gives 20 with a favourite factor of 2. Without a match, a favourite item of the character gives
// 20 and anything else 10.
int bondOf(const ItemInformation& present, const Card& card) {
    const Row<CardInformation> info = CardData::GetDataInfo(card.id);
    const int forFavourites = ConfigIntData::GetConfig("favorite_add_from_kizuna", 2);
    if (present.Kizuna_IsMatchRule(info.get()))
        return present.param2 * (present.param3 > 0 ? present.param3 : forFavourites);
    // Not every card need have a character row; without one the plain value counts.
    const auto character = CharInfoData::GetDataInfo(info->libraryInfo);
    return present.param2 * (character && character->IsFavoriteItem(present.id) ? forFavourites : 1);
}

// Checks the kind before paying and never returns null, so callers may use the row straight away.
// An unknown id is refused like an item that does not fit.
Row<ItemInformation> spend(Call& call, const Stuff& used) {
    const Row<ItemInformation> item = ItemData::GetDataInfo(used.id);
    const bool isBondGift = item && item->paramS1 == AttributeKey::Card::kizuna;  // they may have any usage
    require(isBondGift || (item && (item->usage == ItemUsageType::Consumables ||
                                    item->usage == ItemUsageType::MemoryCardExp)),
            "server_doesNotFit");
    requireValid(used.amount <= mostAtOnce);
    pay(call, used.id, used.amount);
    return item;
}

void useOnCard(Call& call, Card& card, const std::vector<Stuff>& items) {
    // Kept for the comparison at the end, since the card changes with each item and later items
    // build on what earlier ones have brought.
    const Card before = card;
    for (const Stuff& used : items) {
        const Row<ItemInformation> item = spend(call, used);
        if (item->param1 == ItemParam_Consumable::ADD_CARD_EXP) {
            teach(call, card, *item, used.amount);
            continue;
        }
        require(
            item->param1 == ItemParam_Consumable::ATTRIBUTE && item->paramS1 == AttributeKey::Card::kizuna,
            "server_doesNotFit");
        gainBond(call, card, bondOf(*item, card) * used.amount);
    }
    // Items that brought neither experience nor bond are refused as a whole. If both have grown,
    // the experience decides what is celebrated.
    const bool hasLearned = card.experience > before.experience;
    require(hasLearned || card.GetAttribute(AttributeKey::Card::kizuna) >
                              before.GetAttribute(AttributeKey::Card::kizuna),
            "server_fullyGrown");
    celebrate(call, hasLearned ? "levelUp" : "kizuna");
}

// The first item in the table with the usage AP stands for all of them.
int oilItem() {
    const auto isOil = [](const ItemInformation& item) { return item.usage == ItemUsageType::AP; };
    const Rows<ItemInformation> oil = ItemData::GetInfosByCondition(isOil);
    require(!oil.empty(), "server_unknownThing");
    return oil.front()->id;
}

// Returns what it has brought.
std::vector<Stuff> useOneKind(Call& call, const Stuff& used) {
    // Boxes are sent on before spend, which would refuse those whose usage is not among the ones
    // it accepts.
    if (const Row<ItemInformation> box = ItemData::GetDataInfo(used.id); box && isBox(*box))
        return openBoxes(call, *box, used.amount);
    const Row<ItemInformation> item = spend(call, used);
    const int value = item->param2 * used.amount;
    // Two items with param2 = 60 are turned into 120 of the oil item.
    if (item->param1 == ItemParam_Consumable::ADD_AP) return grant(call, {{oilItem(), value}});
    require(item->param1 == ItemParam_Consumable::IDLE_GAME, "server_doesNotFit");
    const Expedition* route = mainExpedition(call.player());
    // The item works on the main expedition, so it needs one to be running.
    require(route, "server_notUnderWay");
    return explore(call, *ExpeditionData::GetDataInfo(route->id), value).loots;
}

void useForPlayer(Call& call, const std::vector<Stuff>& items) {
    std::vector<Stuff> found;
    // What all the items have brought is gathered first, so that it goes out as one message.
    for (const Stuff& used : items) std::ranges::copy(useOneKind(call, used), std::back_inserter(found));
    call.sendGrants(stacked(found));
}

void useItem(Call& call) {
    const auto items = call.get<std::vector<Stuff>>("stuffs");
    // Zero and negative amounts are stopped here, before any price is compared or paid.
    requireValid(call.text("type") == "use" && !items.empty() &&
                 std::ranges::all_of(items, [](const Stuff& used) { return used.amount > 0; }));
    // Stands before the branches, because the one without a card returns early.
    sendResult(call);
    call.sendOwn({"item", "card", "asset", "userdata"});
    // Without a card the items are for the player. The offer is first compared with the price of a
    // larger backpack, and only if it differs are the items used one by one.
    if (call.text("assetID").empty()) {
        if (!buysLargerBackpack(call, items)) useForPlayer(call, items);
        return;
    }
    Card& card = ownCard(call.player(), call.text("assetID"));
    // bondOf reads the card's row without checking it, so a card without one has to stop here.
    requireRow<CardData>(card.id);
    if (!buysEpisode(call, card, items)) useOnCard(call, card, items);
}

const Commands itemCommands{{"UseItem", useItem}};

}  // namespace

}  // namespace server
