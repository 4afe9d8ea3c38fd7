// How much the player has of items, gems and the values that pose as items.
#include "game/userdata/ClientData.h"

#include <climits>

#include "game/masterdata/config/ConfigIntData.h"
#include "game/userdata/GuildSkills.h"
#include "game/userdata/LookUp.h"

namespace {

using Currency = ItemData::Currency;
using Usage = ItemData::UsageType;

// The guild's points come before the profile check because they need only myKnightInfo. A usage
// not named here gives 0.
int amountKeptElsewhere(const ClientData& data, Usage usage) {
    if (usage == Usage::KNIGHT_PT) return data.myKnightInfo ? data.myKnightInfo->GetRestKnightPoint(-1) : 0;
    if (!data.myProfile) return 0;
    if (usage == Usage::GUILD_PT) return GuildSkills::GetRestGuildPoint(*data.myProfile);
    if (usage == Usage::AP) return data.myProfile->GetActionPoint();
    return usage == Usage::PLAYER_EXP ? data.myProfile->experience : 0;
}

int storedAmount(const ClientData& data, int id) {
    const Item* item = LookUp::first(data.myItems, &Item::id, id);
    return item ? item->amount : 0;
}

}  // namespace

// An entry in myItems wins, even with an amount of 0. Only without one is the amount taken from
// the profile or the guild. The item is a copy, so changing it leaves myItems as it was.
Item ClientData::GetItem(int id, const ItemInformation* info) const {
    if (const Item* owned = LookUp::first(myItems, &Item::id, id)) return *owned;
    // The row is kept in a variable because info points at it until the return.
    Row<ItemInformation> row = info ? nullptr : ItemData::GetDataInfo(id);
    if (!info) info = row.get();
    return Item(id, info ? amountKeptElsewhere(*this, info->usage) : 0);
}

// Reads myItems alone, so the values that GetItem fetches from elsewhere do not show up here.
int ClientData::GetStoredAmount(Usage usage) const {
    return storedAmount(*this, ItemData::GetIDByUsage(usage));
}

// A gem that is not a paid one is answered with Currency::GEM, which is free and paid together and
// not just its own stack.
int ClientData::GetAmount(int id) const {
    if (!ItemData::IsGem(id)) return GetItemAmount(id);
    return GetGemAmount(ItemData::IsPaidGem(id) ? Currency::PAID_GEM : Currency::GEM);
}

int ClientData::GetGemAmount(Currency currency) const {
    auto gems = [&](const char* key) { return storedAmount(*this, ConfigIntData::GetConfig(key)); };
    int free = gems("itemIDForFreeGem");
    int paid = gems("itemIDForAndroidGem");
    // With 100 free, 30 Android and 20 iOS gems, a setting of 1 gives 50 paid and 150 in all; a
    // setting of 0 gives 30 and 130.
    if (ConfigIntData::GetConfig("gemSeperatePlatform") >= 1) paid += gems("itemIDForiOSGem");

    if (currency == Currency::GEM) return free + paid;
    if (currency == Currency::FREE_GEM) return free;
    return currency == Currency::PAID_GEM ? paid : 0;
}

// Each cost is held against the full stock on its own, so costs of the same thing have to be
// merged beforehand, as MergeSameContent does. An empty list is affordable.
bool ClientData::IsConsumeEnough(const std::vector<Stuff>& costs) const {
    return std::ranges::all_of(costs,
                               [&](const Stuff& cost) { return IsConsumeEnough(cost.id, cost.amount); });
}

// A price below 1 gives -1, meaning no count can be given, and also avoids dividing by zero.
// Otherwise the division rounds down: 250 at a price of 100 gives 2.
int ClientData::CountCanUseMaxTimes(int id, int unitPrice) const {
    return unitPrice < 1 ? -1 : std::max(GetAmount(id), 0) / unitPrice;
}

int ClientData::CountCanUseMaxTimes(const Stuff* stuff) const {
    return stuff ? CountCanUseMaxTimes(stuff->id, stuff->amount) : -1;
}

std::shared_ptr<ClientData::Recipe> ClientData::GetFarmingCraftingRecipe(int id) const {
    return LookUp::first(myFarmingCraftingRecipe, &Recipe::id, id);
}

std::shared_ptr<ClientData::Recipe> ClientData::GetFarmingCraftingRecipeByRewardID(int rewardID) const {
    return LookUp::first(myFarmingCraftingRecipe, &Recipe::rewardItemID, rewardID);
}

// The scarcest resource decides. Needing 3 of one with 10 in stock and 5 of another with 8 allows
// min(3, 1) = 1. A resource with amount 0 makes the result 0, and a recipe without resources gives
// INT_MAX.
int ClientData::GetCraftingMaxAmount(const Recipe* recipeData) const {
    if (!recipeData) return 0;
    int most = INT_MAX;
    for (const Stuff& resource : recipeData->ResourceItems())
        most = std::min(most, resource.amount == 0 ? 0 : GetItemAmount(resource.id) / resource.amount);
    return most;
}

// A reward that no recipe makes ends up as a null recipe and so as 0.
int ClientData::GetCraftingMaxAmount(int recipeRewardID) const {
    return GetCraftingMaxAmount(GetFarmingCraftingRecipeByRewardID(recipeRewardID).get());
}

// Keeps the order of first appearance and leaves the input untouched. Amounts 2 and 3 of equal
// stuff become one entry of 5. Each entry is compared with all those kept so far, which suits
// short lists.
std::vector<Stuff> ClientData::MergeSameContent(const std::vector<Stuff>& target) {
    std::vector<Stuff> merged;
    for (const Stuff& stuff : target) {
        auto same = std::ranges::find_if(merged, [&](const Stuff& kept) { return kept.IsEqual(stuff); });
        if (same == merged.end())
            merged.push_back(stuff);
        else
            same->amount += stuff.amount;
    }
    return merged;
}
