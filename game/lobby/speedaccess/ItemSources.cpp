/*
 * Collects the ways to get an item. Each of the source functions reads master data, the player's
 * data or both, and returns commands that lead there, or an empty list if the source has nothing.
 * HeadingsOf then takes the ways found and picks the headings that have at least one of them
 * below, matching by command type and, for expeditions, by strParam1. What the functions put into
 * a command must therefore agree with the table in Headings.
 */
#include "game/lobby/speedaccess/ItemSources.h"

#include <algorithm>
#include <set>

#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/lobby/LobbyHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"

namespace ItemSources {

namespace {

// One heading and what falls under it; with an empty variant the command type alone decides.
struct Heading {
    std::vector<CommandType> types;
    std::string variant;  // of expeditions
    std::string caption, iconKey, UID;
};

const std::vector<Heading>& Headings() {
    using enum CommandType;
    // HeadingsOf keeps this order. The table is built once and holds caption and icon keys, which
    // are looked up at each use. The two variants are the very words that Expeditions writes to
    // strParam1; if one side changed alone, the heading would vanish.
    static const std::vector<Heading> headings = {
        {{QUEST, MOBUP}, "", "2_lobby_speedAccess_fromQuest", "2_lobby_Quest_iconName", "004_000000_0_QUEST"},
        {{SHOP}, "", "2_lobby_speedAccess_fromShop", "2_lobby_Shop_iconName", "001_000000_0_SHOP"},
        {{EXPEDITION},
         "isEternal",
         "2_lobby_speedAccess_fromExpedtion_IsEternal",
         "2_lobby_IdleGame_iconName",
         "014_000000_0_EXPEDITION_isEternal"},
        {{EXPEDITION},
         "isntEternal",
         "2_lobby_speedAccess_fromExpedtion_IsntEternal",
         "2_lobby_Expedition_iconName",
         "014_000001_0_EXPEDITION_isntEternal"},
        {{TASK}, "", "2_lobby_speedAccess_fromTask", "2_lobby_Task_iconName", "002_000000_0_TASK"},
        {{CARD_PROFILE},
         "",
         "2_lobby_speedAccess_fromCard",
         "2_lobby_Card_iconName",
         "005_000000_0_CARD_PROFILE"}};
    return headings;
}

// Sets strParam1 in every case, so a value put into the command beforehand is lost; pass it as the
// last argument.
CommandData Way(CommandData command, std::string title, std::string subTitle, std::string strParam1 = "") {
    command.displaySpeedAccessTitle = std::move(title);
    command.displaySpeedAccessSubTitle = std::move(subTitle);
    command.strParam1 = std::move(strParam1);
    return command;
}

bool Holds(const std::vector<Stuff>& rewards, const ItemInformation& item) {
    return std::ranges::count(rewards, item.id, &Stuff::id) > 0;
}

// A negative setting lifts the limit: -1 gives the largest int, while 0 stays 0.
int ContentLimit() {
    const int limit = ConfigIntData::GetConfig("speedAccess_contentLimit");
    return limit < 0 ? std::numeric_limits<int>::max() : limit;
}

// Areas and quests go by the device's clock here.
BattleMapData::Quests QuestsThatDrop(const ItemInformation& item) {
    const engine::DateTime now = engine::time().now();
    // A copy is sorted, so the table keeps its own order. The sort is stable: areas with the same
    // mapName stay as they were in the table.
    Rows<BattleAreaInformation> areas = BattleAreaData::GetTable();
    std::ranges::stable_sort(areas, {}, [](const auto& area) { return area->mapName; });
    BattleMapData::Quests quests;
    for (const auto& area : areas) {
        // An area that is disabled or out of its time drops out with its quests, even those that
        // are in time themselves.
        if (area->displayRule == DisplayRule::FORCE_DISABLE || !area->time().IsInTime(now)) continue;
        // A quest that was met before is not added again and keeps its first place.
        for (const auto& quest : BattleMapData::GetDataInfos(area->id, area.get()))
            if (Holds(quest->loots, item) && quest->time().IsInTime(now) && !isAmong(quest, quests))
                quests.push_back(quest);
    }
    return quests;
}

// The yield is read from the player's data, not from the expedition's row, and counts only while
// the area can be opened.
bool IdleGameYields(const ExpeditionInformation& expedition, const ItemInformation& item) {
    const auto area = ExpeditionAreaData::GetDataInfo(expedition.areaID);
    return area && area->CanOpenArea() &&
           isAmong(item.id, ClientData::instance().GetExpeditionReward(expedition.id));
}

bool ErrandYields(const ExpeditionInformation& expedition, const ItemInformation& item) {
    // An errand needs a reference card, that is an id of at least 1, because Expeditions names it
    // after that card.
    return expedition.referenceBaseCardID >= 1 &&
           (Holds(expedition.GetGifts(), item) || Holds(expedition.GetLoots(), item));
}

bool TaskGives(const TaskInformation& task, const ItemInformation& item) {
    // Tasks go by the server's clock, unlike the quests above.
    return task.time().IsInTime(ServerUtil::serverTime(), true) && Holds(task.GetGifts(), item);
}

std::shared_ptr<Card> OwnedCard(int id) {
    for (const auto& card : ClientData::instance().myCards)
        if (card->id == id) return card;
    return nullptr;
}

}  // namespace

Ways MopUp(const ItemInformation& item) {
    if (!item.showQuestAtSpeedAccess || !lobbyHooks.quests.CanMopUpFor(item.id)) return {};
    return {Way(CommandData(CommandType::MOBUP, item.id), Caption::Get("2_lobby_speedAccess_fromQuest"),
                Caption::Get("2_lobby_speedAccess_Mopup"))};
}

Ways Quests(const ItemInformation& item) {
    Ways ways;
    for (const auto& quest :
         BattleMapData::GetSortedQuestForSpeedAccess(QuestsThatDrop(item), ContentLimit())) {
        CommandData command(CommandType::QUEST, quest->areaID, quest->questID);
        // The number is the place in the list, counted from 0 before the way is added, so the
        // third quest gets 2.
        command.overwriteUID = engine::compose("004_000000_{0:000}", static_cast<int>(ways.size()));
        ways.push_back(Way(command, BattleAreaData::GetAreaName(quest->areaID), quest->GetName()));
    }
    return ways;
}

Ways Shops(const ItemInformation& item) {
    const ClientData& player = ClientData::instance();
    Ways ways;
    for (const auto& [key, offers] : player.goodsList) {
        // A list of offers gives one way at most, for the first offer of the item in it.
        const auto goods = std::ranges::find(offers, item.id, &GoodsInfo::id_goods);
        if (goods == offers.end()) continue;
        const CommandData command(CommandType::SHOP, (*goods)->shopID, (*goods)->id);
        const auto shop = std::ranges::find(player.shopList, (*goods)->shopID, &ShopInfo::shopID);
        // An offer whose shop is not in the player's list still gives a way, but one without title
        // and subtitle.
        ways.push_back(shop == player.shopList.end()
                           ? command
                           : Way(command, Caption::Get("2_lobby_shop_activity"), (*shop)->GetName()));
    }
    return ways;
}

Ways Crafting(const ItemInformation& item) {
    // The first learned recipe that makes the item is enough; those not yet learned are passed
    // over.
    for (const auto& recipe : ClientData::instance().myFarmingCraftingRecipe)
        if (recipe->IsLearned() && recipe->rewardItemID == item.id)
            return {Way(CommandData(CommandType::CRAFTING, recipe->id),
                        Caption::Get("2_lobby_farming_crafting_title"),
                        Caption::Get("2_lobby_farming_crafting_subTitle"))};
    return {};
}

Ways Expeditions(const ItemInformation& item) {
    Ways ways;
    // Errands show the name of their card, so two with the same card would look alike. The insert
    // below fails for the second: if expeditions 7 and 9 both refer to card 12, and 7 stands first
    // in the table, only 7 is listed.
    std::set<int> listedCards;
    for (const auto& expedition : ExpeditionData::GetTable()) {
        const CommandData command(CommandType::EXPEDITION, expedition->id);
        if (expedition->isEternal) {
            if (IdleGameYields(*expedition, item))
                ways.push_back(
                    Way(command, Caption::Get("2_lobby_idleGame_title"), expedition->GetName(), "isEternal"));
        } else if (ErrandYields(*expedition, item)) {
            const auto card = CardData::GetDataInfo(expedition->referenceBaseCardID);
            if (card && listedCards.insert(card->id).second)
                ways.push_back(
                    Way(command, Caption::Get("2_lobby_expedition_titleCH"), card->GetName(), "isntEternal"));
        }
    }
    return ways;
}

Ways Tasks(const ItemInformation& item) {
    Ways ways;
    // Daily tasks come before weekly ones in the result, and the type goes into the command along
    // with the task's id.
    for (const TaskType type : {TaskType::Daily, TaskType::Weekly}) {
        const std::string title =
            Caption::Get(type == TaskType::Daily ? "2_lobby_task_daily" : "2_lobby_task_weekly");
        for (const auto& task : TaskData::GetTaskDataInfos(type))
            if (!task->invisible && TaskGives(*task, item))
                ways.push_back(Way(CommandData(CommandType::TASK, static_cast<int>(type), task->id), title,
                                   task->GetName()));
    }
    return ways;
}

Ways CardTasks(const ItemInformation& item) {
    // Cards are gathered before any way is made, so several tasks of one card give a single way
    // and the limit counts cards, not tasks.
    Rows<CardInformation> cards;
    for (const auto& task : TaskData::GetTaskDataInfos(TaskType::Card)) {
        if (task->param1 == 0 || !TaskGives(*task, item) || !OwnedCard(task->param1)) continue;
        const auto card = CardData::GetDataInfo(task->param1);
        if (card && !isAmong(card, cards)) cards.push_back(card);
    }
    Ways ways;
    // OwnedCard is dereferenced here without a test; this relies on the loop above, which lets in
    // only cards that the player owns.
    for (const auto& card : CardData::GetSortedQuestForSpeedAccess(cards, ContentLimit()))
        ways.push_back(Way(CommandData(CommandType::CARD_PROFILE, card->id), card->GetName(),
                           card->GetTitle(), OwnedCard(card->id)->assetID));
    return ways;
}

std::vector<SpeedAccessData> HeadingsOf(const Ways& ways) {
    std::vector<SpeedAccessData> rows;
    for (const Heading& heading : Headings()) {
        // Example: an EXPEDITION way with "isEternal" in strParam1 stands below the first
        // expedition heading and not the second, though both have its type. A MOBUP way shares the
        // heading of the QUEST ways.
        const auto standsBelow = [&](const CommandData& way) {
            return isAmong(way.type, heading.types) &&
                   (heading.variant.empty() || way.strParam1 == heading.variant);
        };
        if (std::ranges::any_of(ways, standsBelow))
            rows.push_back({.title = Caption::Get(heading.caption),
                            .UID = heading.UID,
                            .iconName = ConfigStringData::GetConfig(heading.iconKey)});
    }
    return rows;
}

}  // namespace ItemSources
