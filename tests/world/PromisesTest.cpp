// What the world offers can be had.
#include <gmock/gmock.h>
#include <regex>
#include <set>

#include "game/lobby/speedaccess/ItemSources.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/QualificationData.h"
#include "game/quests/rules/MopUpLists.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"
#include "tests/world/SampleTables.h"

using engine::JsonValue;

namespace {

using Ids = std::set<int>;

// A row, or a part of one, that brings things to whoever has what it asks for.
struct Source {
    Ids asks, brings;
};

// Matched against the whole name of a member, so a plain "price" isn't covered by priceID and gets
// its own treatment in collect.
const std::regex asking("priceID|consumeID|resourceItemID\\d|qualification|requireCards");
const std::regex bringing(
    "id_(gift|loots)\\d*|gift_id_\\d|id_goods|id_killerGift|rewardI(temI)?D|duplicateItemID|units");

// Flattens nested lists. Text that doesn't begin with a number becomes 0 in atoi, and 0 is dropped
// as no id: ["10030", "0"] gives just 10030.
Ids idsIn(const JsonValue& value) {
    Ids ids;
    if (value.list())
        for (const JsonValue& element : *value.list()) ids.merge(idsIn(element));
    else
        ids.insert(std::atoi(value.text().c_str()));
    ids.erase(0);
    return ids;
}

// One that is over soon, or that nobody will live to see, promises nothing.
bool isForGood(const JsonValue& row) {
    // Dates are compared as text, which works as long as they begin with the year. A begin in 2091
    // or an end in 2089 rules a row out, while a missing or empty date doesn't.
    const JsonValue *begin = row.member("dateBegin"), *end = row.member("dateEnd");
    return (!begin || begin->text() < "2090") && (!end || end->text().empty() || end->text() > "2090");
}

// Walks a value and the objects within it, adding one source for each. An inner object inherits
// what the outer one asks for, so a gift inside a paid offer counts only for those who have the
// price.
void collect(const JsonValue& value, const Ids& asked, std::vector<Source>& sources) {
    if (value.list())
        for (const JsonValue& element : *value.list()) collect(element, asked, sources);
    // A row whose time is limited is dropped together with everything inside it.
    if (!value.members() || !isForGood(value)) return;
    Source source{asked, {}};
    for (const auto& [name, member] : *value.members()) {
        if (std::regex_match(name, asking)) source.asks.merge(idsIn(member));
        if (std::regex_match(name, bringing)) source.brings.merge(idsIn(member));
    }
    const JsonValue* price = value.member("price");
    if (const JsonValue* id = price ? price->member("id") : nullptr) source.asks.merge(idsIn(*id));
    // An object with both an amount and an id is a pile of things. Ids below 10000 aren't counted
    // as such.
    if (value.member("amount") && value.member("id"))
        if (const int id = std::atoi(value.member("id")->text().c_str()); id >= 10000)
            source.brings.insert(id);
    // A price may have an id and an amount itself and would then count as something brought. The
    // walk has to come before the push, which moves the asks away.
    for (const auto& [name, member] : *value.members())
        if (name != "price" && name != "coupons") collect(member, source.asks, sources);
    sources.push_back(std::move(source));
}

std::vector<Source> sourcesOfTheWorld() {
    std::vector<Source> sources;
    forEachRow([&](const SampleRow& row) {
        const bool isCard = row.table == "Card";  // brings something else when it is drawn again
        // A card's row asks for the card itself, so that what a second copy brings doesn't count
        // before the first can be had.
        collect(row.json, isCard ? Ids{row.number("id")} : Ids(), sources);
    });
    using enum ItemUsageType;
    // Opening an item is a source too: it asks for the item and brings the one in param1.
    for (const auto& item : ItemData::GetTable())
        for (const auto opening : {Lottery, GachaBox, Merge, FarmingSeed})
            if (item->HasUsage(opening)) sources.push_back({{item->id}, {item->param1}});

    const auto read = [&](const std::string& file,
                          const std::function<bool(const JsonValue&)>& asksForItsId) {
        JsonValue rows;
        engine::readJson(ReadTable(SampleWorldFolder() / "server" / file), rows);
        // A file may hold a single object instead of a list and is then treated as a list of one.
        const JsonValue::List one{rows};
        for (const JsonValue& row : rows.list() ? *rows.list() : one)
            collect(row, asksForItsId(row) ? idsIn(*row.member("id")) : Ids(), sources);
    };
    const auto never = [](const JsonValue&) { return false; };
    for (const char* file : {"NewPlayer", "LoginBonuses", "Shops", "Cashier", "Casino", "Campaigns"})
        read(file + std::string(".json"), never);
    read("CraftingRecipes.json", [](const JsonValue&) { return true; });
    // A gacha that isn't on offer also asks for the thing with its own id, so it brings nothing
    // until that can be had.
    read("Gachas.json", [](const JsonValue& gacha) {
        const JsonValue* isOnOffer = gacha.member("isOnOffer");
        return !isOnOffer || isOnOffer->text() != "True";  // but opened by an item
    });
    return sources;
}

struct Shelves {
    ClientData::Shared<GoodsInfo> goods;

    FIELDS(Shelves, void, goods)
};

// Owns every card, has mastered every quest and stands in every shop.
void becomeVeteran(ClientData& player) {
    for (const auto& card : CardData::GetPlayerCardDatas())
        player.myCards.push_back(std::make_shared<Card>(card->GetName(), card->id, card->rare, 0, 0, 0));
    for (const auto& area : BattleAreaData::GetTable())
        for (const auto& quest : BattleMapData::GetDataInfos(area->id))
            for (const StarCondition star : quest->starType)
                player.myQuestProgress[std::to_string(area->id)][std::to_string(quest->questID)].push_back(
                    static_cast<int>(star));
    std::vector<Shelves> shops;
    engine::readJson(ReadTable(SampleWorldFolder() / "server/Shops.json"), shops);
    // The keys just number the shelves, "0", "1" and so on, by the size before each insertion.
    for (const Shelves& shop : shops) player.goodsList[std::to_string(player.goodsList.size())] = shop.goods;
}

}  // namespace

TEST(Promises, EveryThingCanBeHadForGoodAndWithoutACoupon) {
    GameStage stage;
    stage.loadWorld();
    const std::vector<Source> sources = sourcesOfTheWorld();
    Ids had;
    // Repeats until a round adds nothing, since a source may bring what an earlier one in the list
    // asks for. Sources that ask for nothing start it off, as the empty set is included in any
    // other. Beginning with 1 makes the first comparison differ from the size 0.
    // std::ranges::includes needs sorted ranges, which std::set provides.
    for (size_t before = 1; before != had.size();) {
        before = had.size();
        for (const Source& source : sources)
            if (std::ranges::includes(had, source.asks))
                had.insert(source.brings.begin(), source.brings.end());
    }
    const auto expectHad = [&](const auto& things) {
        for (const auto& thing : things)
            EXPECT_TRUE(had.contains(thing->id)) << "Nothing brings " << thing->id << " " << thing->GetName()
                                                 << ", not even server/Gachas.json";
    };
    Rows<ItemInformation> items = ItemData::GetTable();
    std::erase_if(items, [](const auto& item) { return !item->isVisible; });
    expectHad(items);
    expectHad(CardData::GetPlayerCardDatas());
    expectHad(EquipmentData::GetTable());
    expectHad(QualificationData::GetTable());
}

TEST(Promises, TheWaysToAnItemAreThereAndLeadToIt) {
    GameStage stage;
    stage.loadWorld();
    becomeVeteran(ClientData::instance());
    const MopUpLists::List sweeps = MopUpLists::GetCardMopUpList();
    // Checked both ways: an item with the mark needs a quest to sweep, and an item with such a
    // quest needs the mark.
    for (const auto& item : ItemData::GetTable())
        EXPECT_EQ(item->showQuestAtSpeedAccess, !MopUpLists::TryFilterItem(sweeps, item->id).empty())
            << "to sweep for: " << item->GetName();

    // An errand for anybody isn't listed: its things need another way.
    using namespace ItemSources;
    for (const auto& errand : ExpeditionData::GetTable())
        for (const auto& things : {errand->GetGifts(), errand->GetLoots()})
            for (const Stuff& thing : things) {
                const ItemInformation& item = *ItemData::GetDataInfo(thing.id);
                EXPECT_TRUE(errand->isEternal || !Expeditions(item).empty() || !Shops(item).empty() ||
                            !Quests(item).empty())
                    << item.GetName();
            }
}
