#pragma once

#include <memory>
#include <vector>

#include "game/battle/core/MopupInfomation.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/Card.h"

// The tabs of the mop-up page: a character's quests that drop the character's own item, the character's other
// quests, and those of ordinary areas.
enum class MopUpQuestType { Card = 0, Ink = 1, Default = 2 };
ENUM_NAMES(MopUpQuestType, Card, Ink, Default)

// A quest that can be mopped up.
struct QuestSelectorMopupData {
    int areaID = -1;
    int questID = -1;
    Row<BattleMapInformation> mapInfo;
    Row<BattleAreaInformation> areaInfo;
    std::shared_ptr<Card> card;  // of the character, on the card tab
    MopUpQuestType mopUpQuestType = MopUpQuestType::Default;

    int RestDailyTimes() const;  // -1: without limit

    bool operator==(const QuestSelectorMopupData& other) const {
        return areaID == other.areaID && questID == other.questID;
    }
};

// What the mop-up page offers, and what an order costs.
namespace MopUpLists {

using List = std::vector<QuestSelectorMopupData>;

// Mastered quests of the open areas that have a daily limit, and plays left.
List GetNormalMopUpList();
// Such quests of the player's characters, and mastered quests that drop bond gifts.
List GetCardMopUpList();

List OfType(const List& list, MopUpQuestType type);
List TryFilterItem(const List& list, int itemID);
int MostPlaysLeft(const List& list);  // 0 if none has a limit
bool HasUnlimited(const List& list);

// `count` runs of each, or as many as it has left.
std::vector<ServerAPI::MopupInfomation> Order(const List& selected, int count);
int CalculateTotalCost(const List& selected, int count);

}  // namespace MopUpLists
