/*
 * Builds the lists of quests for the mop-up and turns a selection into an order with its cost.
 * GetNormalMopUpList walks the open areas, while GetCardMopUpList joins character quests with
 * quests that drop bond gifts; both pass over what is already listed. Entries do not store their
 * plays left but work them out when asked, so Order and CalculateTotalCost go by the limits at
 * that moment.
 */
#include "game/quests/rules/MopUpLists.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/quests/rules/QuestChoice.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/userdata/ClientData.h"

int QuestSelectorMopupData::RestDailyTimes() const {
    return QuestPlays::Left(*mapInfo, areaInfo.get());
}

namespace MopUpLists {

namespace {

constexpr int CARD_ITEM_OFFSET = 10000;  // from a card's id to that of its own item

using Area = Row<BattleAreaInformation>;
using Quest = BattleMapData::Quest;

QuestSelectorMopupData EntryOf(const Quest& quest, const Area& area,
                               MopUpQuestType type = MopUpQuestType::Default) {
    return {quest->areaID, quest->questID, quest, area, nullptr, type};
}

bool IsMastered(const BattleMapInformation& quest) {
    if (quest.teamType() != BATTLE_TYPE::NORMAL) return false;
    // A quest without stars passes this loop, so for it the victory alone decides.
    for (int star = 0; star < std::ssize(quest.starType); ++star)
        if (!quest.IsGotStar(star)) return false;
    return quest.IsPassedThisQuest();
}

bool IsEligible(const BattleMapInformation& quest) {
    return quest.mapSpeedBattleType == MapSpeedBattleType::MopUp && quest.IsInTime() && IsMastered(quest);
}

// The area's quests that are wanted and not yet listed, the latest first.
void AddLatest(List& list, const Area& area,
               const std::function<bool(const BattleMapInformation&)>& isWanted) {
    BattleMapData::Quests quests = BattleMapData::GetDataInfos(area->id, area.get());
    std::ranges::stable_sort(quests, std::greater(), &BattleMapInformation::questID);
    for (const Quest& quest : quests) {
        // An entry listed before does not use up the single place: with quests 5, 4 and 3 all
        // wanted and 5 already there, 4 is added when only the latest is to be shown.
        if (!isWanted(*quest) || isAmong(EntryOf(quest, area), list)) continue;
        list.push_back(EntryOf(quest, area));
        if (ProjectConfig::BATTLE_QUEST_MOPUP_ONLY_DISPLAY_LEAST) return;
    }
}

bool HasReached(const Card& card, const CharEventInformation& episode) {
    return card.GetLevel() >= episode.level && card.rare >= episode.rare &&
           (episode.kizuna <= 0 || card.GetAttribute("kizuna") >= episode.kizuna);
}

void AddCharacterQuests(List& list, const std::shared_ptr<Card>& card) {
    for (const auto& episode : CharEventData::GetDataInfos(card->id)) {
        if (episode->type != CHAR_EVENT_TYPE::BATTLE || !HasReached(*card, *episode)) continue;
        const Quest quest = BattleMapData::GetDataInfo(episode->cardID, episode->id);
        // Less than 1 also drops quests without a limit, whose count is -1.
        if (!quest || !IsEligible(*quest) || quest->RestDailyTimes() < 1) continue;

        // Card 1203 has item 11203. Only a quest that drops it becomes a Card entry and carries
        // the card; the others are Ink.
        const bool dropsOwnItem = quest->IsContainedLoot(card->id + CARD_ITEM_OFFSET);
        QuestSelectorMopupData entry = EntryOf(quest, BattleAreaData::GetDataInfo(quest->areaID),
                                               dropsOwnItem ? MopUpQuestType::Card : MopUpQuestType::Ink);
        if (dropsOwnItem) entry.card = card;
        if (!isAmong(entry, list)) list.push_back(std::move(entry));
    }
}

// The bond gifts that at least one of the player's cards would like.
std::vector<int> WantedBondItems() {
    const auto& cards = ClientData::instance().myCards;
    const auto isWanted = [&](const ItemInformation& item) {
        if (item.param1 != ItemParam_Consumable::ATTRIBUTE || item.param2 <= 0) return false;
        // An item with an empty paramA1 is wanted without a look at the cards, even if the player
        // has none.
        return item.paramA1.empty() || std::ranges::any_of(cards, [&](const auto& card) {
                   const Row<CardInformation> info = CardData::GetDataInfo(card->id);
                   return info && item.Kizuna_IsMatchRule(info.get());
               });
    };
    std::vector<int> itemIDs;
    for (const auto& item : ItemData::GetTable())
        if (isWanted(*item)) itemIDs.push_back(item->id);
    return itemIDs;
}

void AddBondItemQuests(List& list) {
    const std::vector<int> itemIDs = WantedBondItems();
    const engine::DateTime now = engine::time().now();
    const auto isWanted = [&](const BattleMapInformation& quest) {
        const auto isDropped = [&](int itemID) { return quest.IsContainedLoot(itemID); };
        // Neither the speed type nor the plays left are asked for here, so the list can hold
        // unlimited quests and ones used up today.
        return quest.time().IsInTime(now) && std::ranges::any_of(itemIDs, isDropped) && IsMastered(quest);
    };

    Rows<BattleAreaInformation> areas = BattleAreaData::GetTable();
    std::ranges::stable_sort(areas, {}, &BattleAreaInformation::mapName);
    for (const Area& area : areas)
        if (area->displayRule != DisplayRule::FORCE_DISABLE && area->time().IsInTime(now))
            AddLatest(list, area, isWanted);
}

List Those(List list, const std::function<bool(const QuestSelectorMopupData&)>& isKept) {
    std::erase_if(list, std::not_fn(isKept));
    return list;
}

}  // namespace

List GetNormalMopUpList() {
    // Without known open areas the list stays empty, since IsShown refuses an area that is not
    // among them.
    const std::vector<int> openArea = ClientData::instance().myOpenArea.value_or(std::vector<int>());
    List list;
    for (const Area& area : BattleAreaData::GetTable()) {
        if (!QuestChoice::IsShown(*area, openArea)) continue;
        AddLatest(list, area, [&](const BattleMapInformation& quest) {
            return IsEligible(quest) && QuestPlays::Left(quest, area.get()) >= 1;
        });
    }
    return list;
}

List GetCardMopUpList() {
    List list;
    // The characters come first: a quest that both steps would add keeps its Card or Ink type, and
    // the second step passes over it.
    for (const auto& card : ClientData::instance().myCards) AddCharacterQuests(list, card);
    AddBondItemQuests(list);
    return list;
}

List OfType(const List& list, MopUpQuestType type) {
    return Those(list, [&](const QuestSelectorMopupData& entry) { return entry.mopUpQuestType == type; });
}

List TryFilterItem(const List& list, int itemID) {
    return Those(list,
                 [&](const QuestSelectorMopupData& entry) { return entry.mapInfo->IsContainedLoot(itemID); });
}

int MostPlaysLeft(const List& list) {
    // Starting at 0 keeps unlimited quests, which count as -1, out of the result; HasUnlimited
    // tells of them.
    int most = 0;
    for (const QuestSelectorMopupData& entry : list) most = std::max(most, entry.RestDailyTimes());
    return most;
}

bool HasUnlimited(const List& list) {
    return std::ranges::count(list, QuestPlays::UNLIMITED, &QuestSelectorMopupData::RestDailyTimes) > 0;
}

std::vector<ServerAPI::MopupInfomation> Order(const List& selected, int count) {
    std::vector<ServerAPI::MopupInfomation> order;
    for (const QuestSelectorMopupData& entry : selected) {
        const int left = entry.RestDailyTimes();
        // With a count of 5, a quest with 3 left gets 3 and an unlimited one 5; without the
        // special case min would give -1. One with none left stays in the order with 0 runs.
        order.push_back({entry.mapInfo, left == QuestPlays::UNLIMITED ? count : std::min(count, left)});
    }
    return order;
}

int CalculateTotalCost(const List& selected, int count) {
    int total = 0;
    // For a count of 5, a quest at cost 10 with 3 left and an unlimited one at cost 8 come to 30 +
    // 40 = 70. A negative cost counts as 0, so it cannot lower the sum.
    for (const ServerAPI::MopupInfomation& line : Order(selected, count))
        total += std::max(0, QuestPlays::Cost(*line.questInfo)) * line.counter;
    return total;
}

}  // namespace MopUpLists
