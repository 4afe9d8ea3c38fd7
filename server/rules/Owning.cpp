/*
 * Adds to a player's possessions what is granted, takes what is paid, and tells how much is held.
 * Granting sends each thing to the handler for its kind, collects what really arrived, and only
 * then counts it for the tasks. Gems may lie in several stacks; one function decides which stacks
 * count and in what order, so that asking for an amount and paying it agree. Paying compares the
 * whole amount with those stacks before it touches the first.
 */
#include "server/rules/Owning.h"

#include <limits>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"
#include "server/game/NamedCollections.h"
#include "server/rules/AccountAttributes.h"
#include "server/rules/Levels.h"
#include "server/rules/Tasks.h"
#include "server/rules/Wearing.h"

namespace server {

namespace {

// Also the amount of gold when the card's own item can't be used: grantCard then swaps the id and
// leaves the amount.
constexpr int itemsForSecondCard = 20;
// 52,560,000, which still fits an int.
constexpr int minutesThatMeanForGood = 36500 * 24 * 60;

// The stacks that pay for an item, in their order.
std::vector<int> stacksOf(int id) {
    // Anything but a gem has one stack, its own.
    if (!ItemData::IsGem(id)) return {id};
    std::vector<int> stacks{ConfigIntData::GetConfig("itemIDForAndroidGem")};
    // Goes to the front because pay empties the stacks in this order. A paid gem's id leaves the
    // free stack out, so free gems can't cover a price in paid ones.
    if (!ItemData::IsPaidGem(id)) stacks.insert(stacks.begin(), id);
    if (ConfigIntData::GetConfig("gemSeperatePlatform") >= 1)
        stacks.push_back(ConfigIntData::GetConfig("itemIDForiOSGem"));
    return stacks;
}

// Caps only the upper end: a sum beyond 2,147,483,647 stays there instead of turning negative.
int withinInt(int64_t amount) {
    return static_cast<int>(std::min<int64_t>(amount, std::numeric_limits<int>::max()));
}

// The first gain of an item creates its stack, with 0 in it.
void addToStack(Player& player, const ItemInformation& info, int amount) {
    auto stack = std::ranges::find(player.item, info.id, &Item::id);
    if (stack == player.item.end()) stack = player.item.emplace(stack, info.id, 0);
    const bool isKeepsake = info.maximum == 1;  // a title, a look …: a second one would be worth nothing
    // The sum is made in 64 bits, before the cap: 2,147,483,600 and 100 more give 2,147,483,647.
    stack->amount = isKeepsake ? std::max(stack->amount, 1) : withinInt(int64_t{stack->amount} + amount);
}

// Some items only stand for a counter of the profile.
void grantItem(Call& call, const Stuff& thing) {
    Player& player = call.player();
    const Row<ItemInformation> info = requireRow<ItemData>(thing.id);
    // Whatever a branch before the last one takes leaves no stack, so amountOf won't find it.
    // Guild points do become a stack if guildSkill_Point_isItem is 1. Contribution is lost on a
    // player whose knightUID is empty, though grantOneKind lists it as arrived.
    if (info->usage == ItemUsageType::AP)
        addActionPoints(player, thing.amount);
    else if (info->usage == ItemUsageType::PLAYER_EXP)
        gainExperience(player, thing.amount);
    else if (info->usage == ItemUsageType::VIP_EXP)
        player.userdata.attribute[AttributeKey::Account::totalCashier] += thing.amount;
    else if (info->usage == ItemUsageType::ACCOUNT_ATTRIBUTE)
        player.userdata.attribute[info->paramS1] += thing.amount;
    else if (info->usage == ItemUsageType::GUILD_PT &&
             ConfigIntData::GetConfig("guildSkill_Point_isItem") != 1)
        player.userdata.attribute[grantedGuildPoints] += thing.amount;
    else if (info->usage == ItemUsageType::KNIGHT_PT)
        player.userdata.knightContribution += player.userdata.knightUID.empty() ? 0 : thing.amount;
    else
        addToStack(player, *info, thing.amount);
}

// Works on a copy of the thing and returns it as it arrived, either with the new card's id and
// rarity or as the item that came instead.
Stuff grantCard(Call& call, Stuff thing) {
    Player& player = call.player();
    const Row<CardInformation> info = CardData::GetDataInfo(thing.id);
    // Sees cards from earlier in the same grant too: three copies of a new card give one card and
    // twice 20 of its item.
    if (std::ranges::any_of(player.card, [&](const auto& card) { return card->id == thing.id; })) {
        Stuff instead(info->duplicateItemID, itemsForSecondCard);
        instead.originID = thing.id;
        // Checked here because grantItem needs a row in the item table.
        if (instead.id <= 0 || !ItemData::GetDataInfo(instead.id))
            instead.id = ConfigIntData::GetConfig("itemIDForGold");
        grantItem(call, instead);
        return instead;
    }
    thing.assetID = player.newID();
    // The table's rarity is the least: asked for 1 where the table says 3 gives 3, asked for 5
    // gives 5.
    thing.rare = std::max(thing.rare, info->rare);
    player.card.push_back(
        std::make_shared<Card>(thing.assetID, thing.id, thing.rare, thing.limit, 0, info->cardType));
    return thing;
}

// Equipment has no duplicates: each call makes a new piece with an id of its own.
Stuff grantEquipment(Call& call, Stuff thing) {
    auto piece = std::make_shared<Asset>();
    piece->assetID = thing.assetID = call.player().newID();
    piece->id = thing.id;
    piece->rare = thing.rare = std::max(thing.rare, SerialDataInfo::GetDataInfoByID(thing.id)->rare);
    piece->limit = thing.limit;
    // Builds that the thing prescribes must be on the piece before drawBuilds runs.
    if (thing.buildID > 0) piece->attribute[AttributeKey::Equip::buildID] = thing.buildID;
    if (thing.buildID_suffix > 0)
        piece->attribute[AttributeKey::Equip::buildID_suffix] = thing.buildID_suffix;
    drawBuilds(*piece, false);
    // Read back from the piece, so that the returned thing names the builds it ended up with.
    thing.buildID = piece->GetAttribute(AttributeKey::Equip::buildID);
    thing.buildID_suffix = piece->GetAttribute(AttributeKey::Equip::buildID_suffix);
    call.player().asset[piece->assetID] = piece;
    return thing;
}

// The amount is its minutes; a right that still runs gets longer.
void grantQualification(Call& call, const Stuff& thing) {
    std::vector<Qualify>& held = call.player().qualify;
    auto right = std::ranges::find(held, thing.id, &Qualify::id);
    // A new right starts out ending now, so the lines below treat it like one that has just run
    // out.
    if (right == held.end()) right = held.emplace(right, thing.id, dateText(call.now));
    if (right->IsNoEndTime()) return;
    // With 30 minutes left, 60 more end in 90 minutes; a right that ended yesterday counts from
    // now and gets 60.
    const engine::DateTime from = std::max(call.now, right->GetEndTime());
    right->endTime = thing.amount >= minutesThatMeanForGood
                         ? ""
                         : dateText(from + engine::TimeSpan::fromMinutes(thing.amount));
}

// Counts what arrived, not what was asked for: a card the player already had counts as 20 of the
// item that replaced it.
void countGain(Call& call, const Stuff& thing) {
    const Row<SerialDataInfo> info = SerialDataInfo::GetDataInfoByID(thing.id);
    Deed deed{.condition = "changestuff", .times = thing.amount, .param1 = thing.id, .param2 = info->rare};
    if (const auto* item = dynamic_cast<const ItemInformation*>(info.get())) {
        deed.condition2 = "item";
        deed.param3 = static_cast<int>(item->usage);
    } else if (const auto* piece = dynamic_cast<const EquipmentInformation*>(info.get())) {
        deed.condition2 = "equip";
        deed.param4 = piece->type;
    } else if (info->GetDataType() == SerialDataInfo::Type::CARD) {
        deed.condition2 = "card";
        deed.param4 = info->cardType;
    }
    countForTasks(call, deed);
}

// An item or a qualification arrives as one entry with its whole amount; cards and equipment
// arrive one by one, since each has its own id and may turn out differently.
void grantOneKind(Call& call, const Stuff& thing, std::vector<Stuff>& arrived) {
    using Kind = SerialDataInfo::Type;
    require(SerialDataInfo::GetDataInfoByID(thing.id) != nullptr, "server_unknownThing");
    const Kind kind = SerialDataInfo::GetDataTypeByID(thing.id);
    if (kind == Kind::ITEM || kind == Kind::QUALIFY) {
        kind == Kind::ITEM ? grantItem(call, thing) : grantQualification(call, thing);
        arrived.push_back(thing);
        return;
    }
    require(kind == Kind::CARD || kind == Kind::EQUIPMENT, "server_unknownThing");
    Stuff single = thing;
    // Without this, each of three pieces would be reported and counted as three.
    single.amount = 1;
    for (int i = 0; i < thing.amount; ++i)
        arrived.push_back(kind == Kind::CARD ? grantCard(call, single) : grantEquipment(call, single));
}

// A recipe, or what garden and kitchen live on.
bool concernsGarden(const Stuff& thing) {
    const auto item = SerialDataInfo::GetDataTypeByID(thing.id) == SerialDataInfo::Type::ITEM
                          ? ItemData::GetDataInfo(thing.id)
                          : nullptr;
    using enum ItemUsageType;
    return item && (item->HasUsage(FarmingCraftingRecipe) || item->HasUsage(FarmingSeed) ||
                    item->HasUsage(FarmingCraftingResource));
}

}  // namespace

// Adds in 64 bits, as several stacks together may exceed an int. With 100 free gems and 30 and 20
// in the two paid stacks, the free gem's id gives 150 and a paid one's 50.
int amountOf(const Player& player, int id) {
    int64_t amount = 0;
    for (const int stack : stacksOf(id))
        if (const auto item = std::ranges::find(player.item, stack, &Item::id); item != player.item.end())
            amount += item->amount;
    return withinInt(amount);
}

// The player keeps owning the card. The pointer survives new cards, because the list holds shared
// pointers and not the cards themselves.
Card* findCard(const Player& player, const std::string& assetID) {
    for (const auto& card : player.card)
        if (card->assetID == assetID) return card.get();
    return nullptr;
}

Card& ownCard(const Player& player, const std::string& assetID) {
    Card* card = findCard(player, assetID);
    require(card, "server_notOwned");
    return *card;
}

void pay(Call& call, int id, int64_t amount) {
    Player& player = call.player();
    // A negative amount would pass the next check and then add to the stack.
    requireValid(amount >= 0);
    require(amountOf(player, id) >= amount, "server_notEnough",
            ItemData::IsGem(id) ? ErrorCode::NotEnoughCoins : ErrorCode::Warning);
    for (const int stack : stacksOf(id)) {
        const auto item = std::ranges::find(player.item, stack, &Item::id);
        if (item == player.item.end()) continue;
        // For a price of 120 with 100 free and 50 paid gems, the first round takes 100 and the
        // second 20. An emptied stack stays in the list with 0.
        const int taken = std::min(item->amount, withinInt(amount));
        item->amount -= taken;
        amount -= taken;
    }
}

// Multiplies in 64 bits: 3,000 times 1,000,000 is too much for an int. Each part is checked when
// its turn comes, so a second part with the same id sees what the first has left.
void pay(Call& call, const std::vector<Stuff>& price, int times) {
    for (const Stuff& part : price) pay(call, part.id, int64_t{part.amount} * times);
}

void requireRoomOnStack(const Player& player, const Stuff& thing) {
    if (SerialDataInfo::GetDataTypeByID(thing.id) != SerialDataInfo::Type::ITEM) return;
    const Row<ItemInformation> item = requireRow<ItemData>(thing.id);
    // A maximum of 0 or less means no limit. With a maximum of 99 and 90 held, 9 more pass and 10
    // are refused.
    require(item->maximum <= 0 || thing.amount <= item->maximum - amountOf(player, thing.id),
            "server_cannotHold");
}

std::vector<Stuff> grant(Call& call, const std::vector<Stuff>& things) {
    std::vector<Stuff> arrived;
    for (const Stuff& thing : things)
        if (thing.amount > 0) grantOneKind(call, thing, arrived);
    // Runs after the last thing has arrived, so the tasks are counted for a player who already
    // holds everything.
    for (const Stuff& thing : arrived) countGain(call, thing);
    // Sent once, however many of the things concern it.
    if (std::ranges::any_of(arrived, concernsGarden)) sendCollection(call, "Farming");
    return arrived;
}

}  // namespace server
