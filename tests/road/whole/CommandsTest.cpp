// Wherever the world names a place in the game, by a banner, a task, a pass, a benefit or as a way to get an
// item, the command leads there.
#include <set>

#include "engine/base/Json.h"
#include "game/events/entrances/EntranceRules.h"
#include "game/lobby/benefits/BenefitRules.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/commands/Destination.h"
#include "game/lobby/speedaccess/ItemSources.h"
#include "game/masterdata/features/BannerData.h"
#include "game/masterdata/features/CampaignListData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/social/tasks/TaskCommand.h"
#include "tests/road/lobby/HubTest.h"

namespace {

// Gathers the commands source by source and keeps duplicates; the test that runs them does the
// sorting out.
std::vector<CommandData> CommandsOfTheWorld() {
    std::vector<CommandData> all = EntranceRules::PassCommands();
    // Takes an optional because some sources may have no command to give; an empty one is skipped,
    // and a plain CommandData converts by itself.
    const auto add = [&all](const std::optional<CommandData>& command) {
        if (command) all.push_back(*command);
    };
    const auto read = [&add](const std::string& target) {
        CommandData command;
        // The text counts as a command just when it starts with a brace and parses. An empty or
        // other text adds nothing.
        if (target.starts_with('{') && engine::readJson(target, command).hasValue()) add(command);
    };
    for (const auto& banner : BannerData::GetTable()) read(banner->goURL);
    for (const auto& row : CampaignListData::GetDataInfos()) read(row->goURL);
    for (const auto& task : TaskData::GetTaskDataInfos()) add(TaskCommand::Go(*task));
    for (const auto& benefit : ClientData::instance().benefit) add(WayToBenefit(*benefit));
    for (const auto& item : ItemData::GetAllDataInfo()) {
        using namespace ItemSources;
        // The braces deduce to one list of function pointers, so a new source must have the same
        // signature as these to be added here.
        for (const auto find : {MopUp, Quests, Shops, Crafting, Expeditions, Tasks, CardTasks})
            std::ranges::copy(find(*item), std::back_inserter(all));
    }
    return all;
}

}  // namespace

class Commands : public HubTest {
  public:
    void expectToLeadSomewhere(const CommandData& command) {
        SCOPED_TRACE(engine::writeJson(command));
        CommandManager::Execute(command);
        game->settle();
        // all_of is also true for an empty list, so the check fails both when nothing is open and
        // when there are just loading screens.
        EXPECT_FALSE(std::ranges::all_of(lobby().GetActiveUIs(), UILoading::IsUILoading))
            << "opens no screen";
        // The next command must start from the lobby again, not from the screen this one opened.
        lobby().ReturnToLobby();
        game->settle();
    }
};

TEST_F(Commands, AllLeadToAScreen) {
    startInHub(veteran());
    std::vector<CommandData> commands = CommandsOfTheWorld();
    for (const CommandType type : {CommandType::CASHIER, CommandType::MEMORY_STORY,
                                   CommandType::CHARACTER_ITEM, CommandType::BACKPACK_ITEM, CommandType::PVE})
        commands.emplace_back(type);
    commands.emplace_back(CommandType::SHOP_ABOVE, ClientData::instance().shopList.front()->shopID);
    // emplace_back returns the new element, which lets the text parameter be set in place.
    commands.emplace_back(CommandType::EQUIP_PROFILE).strParam1 =
        ClientData::instance().myAssets.begin()->first;

    // One visit for each pair of type and screen: of two quest commands that open the same screen,
    // the second is skipped. Commands without a destination share the empty name, so they run once
    // per type.
    std::set<std::pair<CommandType, std::string>> tried;
    for (const CommandData& command : commands) {
        const auto destination = DestinationOf(command);
        const std::string screen = destination ? destination->screen.asset : "";
        // The precheck has to come first. A command that can't be executed then leaves its pair
        // unused, and a later one of the same pair still gets its turn.
        if (CommandManager::PrecheckCanExecute(command).empty() &&
            tried.insert({command.type, screen}).second)
            expectToLeadSomewhere(command);
    }
}

// Its battles are refused to whoever comes from the list of quests.
TEST_F(Commands, AContestsQuestLeadsToTheContest) {
    startInHub(veteran());
    const CommandData listOfQuests(CommandType::QUEST);
    for (const int area : {90300, 90400, 90500}) {
        const CommandData quest(CommandType::QUEST, area,
                                BattleMapData::GetDataInfo_FirstQuest(area)->questID);
        CommandManager::Execute(quest);
        game->settle();
        // Being open isn't enough: the plain list of quests must not count as open as well, or the
        // command has led to the wrong screen.
        EXPECT_TRUE(CommandManager::IsOpen(quest) && !CommandManager::IsOpen(listOfQuests)) << area;
        lobby().ReturnToLobby();
        game->settle();
    }
}
