#pragma once

#include <string>
#include <vector>

#include "game/net/apidata/CashierData.h"
#include "game/shell/CommandData.h"

class CampaignInfo;

// What the hub's strip of entrances lists, by the client state and the server's clock.
namespace EntranceRules {

// Those that can be played now come first; within each kind the higher `entranceOrder`.
std::vector<std::string> CampaignKeys();
bool IsOnShow(const CampaignInfo& campaign);
std::string EndText(const CampaignInfo& campaign);  // "" while it can't be played

// Of the player's passes that lead to open tasks or to a login bonus.
std::vector<CommandData> PassCommands();
bool LeadsToTasks(const std::string& assetName);

// The one that ends first; none without any.
std::shared_ptr<CashierData::Product> SpecialPack(const CashierData::Products& products);

}  // namespace EntranceRules
