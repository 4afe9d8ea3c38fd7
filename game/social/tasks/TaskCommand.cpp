/*
 * Turns a task's condition and parameters into the command that opens the screen where the task
 * can be done. Go picks the route: battles, cards, expeditions and items have their own functions,
 * and the rest is found in small tables from text to screen. An empty result means that there is
 * nowhere to go. Places serves battle tasks that name several areas or quests, building a titled
 * command for each through ToPlace. Campaigns, arenas and cards are looked up in ClientData, so
 * the same task can lead elsewhere as the player's data changes.
 */
#include "game/social/tasks/TaskCommand.h"

#include <map>

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/CommandType.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace TaskCommand {

namespace {

using enum CommandType;
using Command = std::optional<CommandData>;
using Screens = std::map<std::string, CommandType>;

constexpr int CAMPAIGN_MAP = -2;   // in place of a quest
constexpr int USAGE_RECIPE = 106;  // as tasks name it

// Parameters left at -1 or empty count as not given.
CommandData To(CommandType type, int param1 = -1, int param2 = -1, std::string strParam1 = "") {
    CommandData command;
    command.type = type;
    command.param1 = param1;
    command.param2 = param2;
    command.strParam1 = std::move(strParam1);
    return command;
}

// A text that isn't in the table gives an empty command, not a default screen.
Command Among(const Screens& screens, const std::string& condition) {
    const auto found = screens.find(condition);
    return found == screens.end() ? Command() : To(found->second);
}

// Task lists may be empty: FirstOr({7, 8}, -1) is 7, FirstOr({}, -1) is -1.
int FirstOr(const std::vector<int>& list, int otherwise) {
    return list.empty() ? otherwise : list.front();
}

bool IsArena(AreaCategory category) {
    return category == AreaCategory::PVP_ARENA || category == AreaCategory::PVP_CASTLE;
}

// Finds the key under which ClientData holds this campaign. ID and type must both match, as the ID
// alone isn't taken as unique. If none matches, the key is composed: type "normal" with ID 12
// gives "normal_12".
std::string KeyOf(const CampaignInfo& campaign) {
    for (const auto& [key, held] : ClientData::instance().campaignInfo)
        if (held && held->id == campaign.id && held->type == campaign.type) return key;
    return campaign.type + "_" + std::to_string(campaign.id);
}

CommandData ToCampaign(const CampaignInfo& campaign, const TaskInformation& task) {
    // The first named quest goes into param2; without one, CAMPAIGN_MAP takes its place.
    CommandData command = To(CAMPAIGN_UI, -1, FirstOr(task.pArray2, CAMPAIGN_MAP), campaign.uiPrefabBundle);
    command.strParam2 = campaign.uiPrefabAsset;
    command.strParam3 = KeyOf(campaign);
    return command;
}

Command ToBattle(const TaskInformation& task) {
    const ClientData& data = ClientData::instance();
    const int areaID = FirstOr(task.pArray1, -1);
    // An area of -1 means that the task names none, so the table isn't asked and the category
    // stays NONE.
    const auto area = areaID == -1 ? nullptr : BattleAreaData::GetDataInfo(areaID);
    const AreaCategory category = area ? area->category : AreaCategory::NONE;
    const auto campaign = data.GetCampaignInfoByArea(areaID);

    // Tested before campaigns and arenas, so it wins over both. The category may come from the
    // area or from the task's param1.
    if (category == AreaCategory::OTHER || task.param1 == static_cast<int>(AreaCategory::OTHER))
        return To(CHARACTER_CARD);
    // Such an area is entered through its campaign; without a current one there is no command, and
    // no fallback to QUEST.
    if (category == AreaCategory::PVE_WB) return campaign ? ToCampaign(*campaign, task) : Command();
    if (IsArena(category)) {
        const auto arena = data.GetPVPInfoByArea(areaID);
        return arena ? To(PVP, -1, -1, arena->type) : Command();
    }
    // The campaign must be of type "normal" and have this very area as its own. Any other campaign
    // found for the area falls through to the plain quest screen.
    if (campaign && campaign->type == "normal" && campaign->areaID == areaID)
        return ToCampaign(*campaign, task);
    return To(QUEST, areaID, FirstOr(task.pArray2, -1));
}

CommandData ToCard(int cardID) {
    const auto card = LookUp::first(ClientData::instance().myCards, &Card::id, cardID);
    // A card the player doesn't own has no profile to open, so the general card screen is used.
    return card ? To(CARD_PROFILE, cardID, -1, card->assetID) : To(CHARACTER_CARD);
}

CommandData ToExpedition(const TaskInformation& task) {
    const std::string& kind = task.condition2;
    // Other kinds need no expedition ID and pass the kind on alone.
    if (kind != "isEternal" && kind != "quickBattle" && kind != "changeSelect")
        return To(EXPEDITION, -1, -1, kind);
    // The ID is taken from pArray1 first, then param1, then the configuration. With pArray1 {5}
    // and param1 8 the result is 5; with an empty list it is 8; with param1 at -1 too, the
    // configured ID.
    const int named = task.param1 >= 0 ? task.param1 : ConfigIntData::GetConfig("1_forceGoExpeditionID", -1);
    return To(EXPEDITION, FirstOr(task.pArray1, named), -1, kind);
}

Command ToItem(const TaskInformation& task) {
    // Recipes are tested first because they don't need param1, whose -1 ends the search on the
    // next line.
    if (task.param2 != -1 && task.param3 == USAGE_RECIPE) return To(CRAFTING);
    if (task.param1 == -1) return std::nullopt;
    const Row<ItemInformation> item = ItemData::GetDataInfo(task.param1);
    // An item missing from the table also takes the second branch, with its ID and the needed
    // amount.
    return item && item->paramS1 == "kizuna" ? To(CHARACTER_CARD)
                                             : To(SPEED_ACCESS, task.param1, task.amount);
}

// A negative questID stands for any quest of the area. A quest that is named but unknown to the
// table gives no place.
Command ToPlace(const BattleAreaInformation& area, int questID) {
    const ClientData& data = ClientData::instance();
    const auto quest = questID < 0 ? nullptr : BattleMapData::GetDataInfo(area.id, questID);
    if (questID >= 0 && !quest) return std::nullopt;

    CommandData command = To(QUEST, area.id, questID, area.GetName());
    command.strParam2 = quest ? quest->GetName() : Caption::Get("2_lobby_task_battle_anybattle");
    // The titles are copied before the arena branch below replaces strParam1 with the arena's
    // type. In the other order the player would see that type instead of the area's name.
    command.displaySpeedAccessTitle = command.strParam1;
    command.displaySpeedAccessSubTitle = command.strParam2;
    // The type becomes PVE or PVP just when a campaign or arena is found for the area; otherwise
    // it stays QUEST.
    if (area.category == AreaCategory::PVE_WB && data.GetCampaignInfoByArea(area.id)) command.type = PVE;
    if (const auto arena = IsArena(area.category) ? data.GetPVPInfoByArea(area.id) : nullptr) {
        command.type = PVP;
        command.strParam1 = arena->type;
    }
    return command;
}

}  // namespace

std::optional<CommandData> Go(const TaskInformation& task) {
    static const Screens byCondition{{"gacha", GACHA},
                                     {"farming", FARMING},
                                     {"skillrefine", CHARACTER_CARD},
                                     {"equipenhance", BACKPACK_EQUIP},
                                     {"equipconsume", BACKPACK_EQUIP}};
    static const Screens byAbility{{"expeditionCollection", EXPEDITION_COLLECTION},
                                   {"yggdrasill", YGGDRASILL},
                                   {"guildskill", GUILD_SKILL},
                                   {"teamTraining", TEAM_TRAINING}};
    static const Screens byThing{{"card", GACHA}, {"equip", BACKPACK_EQUIP}};

    // The conditions with logic of their own are tested first; what is left goes to the
    // byCondition table, where an unknown text ends as an empty command.
    const std::string& condition = task.condition;
    if (condition == "battle") return ToBattle(task);
    if (condition == "shop") return To(SHOP, FirstOr(task.pArray1, task.param1));
    if (condition == "cardlimitbreak" || condition == "cardenhance") return ToCard(task.param1);
    if (condition == "expedition") return ToExpedition(task);
    if (condition == "ability") return Among(byAbility, task.condition2);
    if (condition == "changestuff")
        return task.condition2 == "item" ? ToItem(task) : Among(byThing, task.condition2);
    return Among(byCondition, condition);
}

bool HasSeveralPlaces(const TaskInformation& task) {
    // A battle task without an area, or with -1 as its first, has no places to choose from.
    if (task.condition != "battle" || FirstOr(task.pArray1, -1) == -1) return false;
    // Counts the IDs as given, without asking the tables: area {3} with quests {1, 2} is several,
    // area {3} with no quests is not. Places may still return fewer.
    return task.pArray1.size() > 1 || task.pArray2.size() > 1;
}

std::vector<CommandData> Places(const std::vector<int>& areaIDs, const std::vector<int>& questIDs) {
    std::vector<CommandData> places;
    for (const int areaID : areaIDs) {
        const auto area = BattleAreaData::GetDataInfo(areaID);
        if (!area) continue;
        // Without quests a single -1 stands in, so ToPlace runs once per area. Areas {3, 4} with
        // quests {1, 2} give up to four places, in the order 3/1, 3/2, 4/1, 4/2.
        for (const int questID : questIDs.empty() ? std::vector{-1} : questIDs)
            if (const Command place = ToPlace(*area, questID)) places.push_back(*place);
    }
    return places;
}

}  // namespace TaskCommand
