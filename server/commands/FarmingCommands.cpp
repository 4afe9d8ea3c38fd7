// The garden and the kitchen.
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/things/FarmingCraftingRecipeData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/net/apidata/FarmingCraftingLog.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Growth.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

using Recipe = FarmingCraftingRecipeInformation;
using Verdict = FarmingCraftingResultType;

// craft takes exactly this many different ingredients, which matches the four amounts that
// sendRecipes blanks in a recipe.
constexpr int ingredientsOfADish = 4;
// Counted in single pieces over the whole recipe: two too many of one ingredient, or one too few
// of each of two, is still almost right.
constexpr int differenceThatIsAlmostRight = 2;

struct Kitchen {
    // Holds each id once, since cook looks before it adds. Only a successful dish adds one.
    std::vector<int> foundRecipes;
    std::vector<FarmingCraftingLog> log;  // the newest first

    FIELDS(Kitchen, void, foundRecipes, log)
};

// The usage is checked before paying, so that an id from the client can't spend an item of another
// kind. Callers get the row back to read what its parameters mean for that usage.
Row<ItemInformation> spend(Call& call, int id, ItemUsageType usage, int amount = 1) {
    const Row<ItemInformation> item = ItemData::GetDataInfo(id);
    require(item && item->usage == usage, "server_doesNotFit");
    pay(call, id, amount);
    return item;
}

// Only planted plots have a record.
std::vector<FarmingInfo>::iterator plantedPlot(Player& player, int slotID) {
    // The iterator holds only until the list of plots changes, so look a plot up anew after
    // planting or erasing.
    const auto plot = std::ranges::find(player.myFarming, slotID, &FarmingInfo::slotID);
    require(plot != player.myFarming.end(), "server_plotEmpty");
    return plot;
}

// A seed names its crop and the minutes until it is ripe. Screens number their plots from 0 or from 1.
void plant(Call& call) {
    std::vector<FarmingInfo>& plots = call.player().myFarming;
    const int slotID = call.integer("slotID"),
              limit = ConfigIntData::GetLimit("2_lobby_farming_seedSlot_Limit");
    // Both ends are allowed because of the two ways of numbering. With a limit of 6 the ids 0 to 6
    // pass, and the check of the size below still keeps it to six plots.
    requireValid(slotID >= 0 && slotID <= limit);
    require(std::ssize(plots) < limit && std::ranges::count(plots, slotID, &FarmingInfo::slotID) == 0,
            "server_plotTaken");
    // Paid only once the plot is known to be free.
    const Row<ItemInformation> seed = spend(call, call.integer("seedID"), ItemUsageType::FarmingSeed);
    // A seed with param2 of 30 that is planted at 12:00 is ripe at 12:30. What is stored is the
    // end, not the start.
    plots.push_back({slotID, dateText(call.now + engine::TimeSpan::fromMinutes(seed->param2)), seed->id});
}

void speedUp(Call& call) {
    FarmingInfo& plot = *plantedPlot(call.player(), call.integer("slotID"));
    // Comes before spend, so that no item is used on a crop that is already ripe.
    require(plot.endDateTime() > call.now, "server_fullyGrown");
    const int minutes = spend(call, call.integer("speedUpItemID"), ItemUsageType::FarmingSpeedUp)->param2;
    // Counted back from the old end and not from now, so the end may lie in the past: with 10
    // minutes left, an item of 30 puts it 20 minutes ago, which harvest accepts as ripe.
    plot.endTime = dateText(plot.endDateTime() + engine::TimeSpan::fromMinutes(-minutes));
}

// Read at the first call and then shared by all players until the server stops.
const std::vector<Recipe>& recipes() {
    static const auto all = readWorldFile<std::vector<Recipe>>("CraftingRecipes.json");
    return all;
}

// Two ways to know a recipe: having cooked it, or holding an item whose param1 names it. The
// second lasts only as long as the item is held.
bool knows(Call& call, const Recipe& recipe) {
    auto tellsIt = [&](const Row<ItemInformation>& note) {
        return note->param1 == recipe.id && amountOf(call.player(), note->id) > 0;
    };
    return isAmong(recipe.id, call.own<Kitchen>("kitchen").foundRecipes) ||
           std::ranges::any_of(ItemData::GetInfoListByUsage(ItemUsageType::FarmingCraftingRecipe), tellsIt);
}

// Those that the player has yet to find go without their amounts.
void sendRecipes(Call& call) {
    // Works on a copy, because cook needs the amounts that are blanked here.
    std::vector<Recipe> shown = recipes();
    for (Recipe& recipe : shown)
        if (!knows(call, recipe))
            recipe.resourceItemAmount1 = recipe.resourceItemAmount2 = recipe.resourceItemAmount3 =
                recipe.resourceItemAmount4 = 0;
    call.send("myFarmingCraftingRecipe", shown);
}

void harvest(Call& call) {
    std::vector<Stuff> crops;
    for (const int slotID : call.get<std::vector<int>>("slotIDList")) {
        // Looked up afresh for each id, since the erase below invalidates iterators. An id that is
        // named twice finds its plot empty the second time.
        const auto plot = plantedPlot(call.player(), slotID);
        require(plot->endDateTime() <= call.now, "server_notRipe");
        // If the seed is no longer in the item table, the plot is cleared all the same but yields
        // nothing.
        if (const Row<ItemInformation> seed = ItemData::GetDataInfo(plot->seedID))
            crops.emplace_back(seed->param1, growthRules().cropsOfAPlot);
        countForTasks(call, {.condition = "farming", .param1 = plot->seedID});
        // Last in the loop, as the lines above still read the plot.
        call.player().myFarming.erase(plot);
    }
    sendResult(call, crops, {"ui/common", "UIRewardRes"});
    sendRecipes(call);
    call.sendOwn({"myFarming", "item"});
}

int amountIn(const std::vector<Stuff>& pot, int id) {
    const auto found = std::ranges::find(pot, id, &Stuff::id);
    return found == pot.end() ? 0 : found->amount;
}

// Sums what is missing and what is too much. A recipe of 2, 1, 1 and 3 against a pot of 2, 1, 1
// and 2 gives 1. Ingredients that the recipe doesn't name add nothing themselves; in a pot of four
// they show because a needed one is then absent.
int differenceFrom(const Recipe& recipe, int portions, const std::vector<Stuff>& pot) {
    int difference = 0;
    for (const Stuff& needed : recipe.ResourceItems())
        difference += std::abs(needed.amount * portions - amountIn(pot, needed.id));
    return difference;
}

// A multiple of a recipe makes as many portions.
FarmingCraftingLog cook(Kitchen& kitchen, const std::vector<Stuff>& pot) {
    bool isClose = false;
    for (const Recipe& recipe : recipes()) {
        // The first ingredient sets the portions, rounded down but at least one. If a recipe needs
        // 2 of it, 6 make three portions, 7 make three with a difference of 1 or more, and 1 is
        // measured against a single portion. Each recipe in the file must have a first amount
        // above zero.
        const int portions = std::max(1, amountIn(pot, recipe.resourceItemID1) / recipe.resourceItemAmount1);
        const int difference = differenceFrom(recipe, portions, pot);
        // Remembered across recipes while the search goes on, because a later recipe may still
        // match exactly. The first exact match in the order of the file wins.
        isClose |= difference <= differenceThatIsAlmostRight;
        if (difference > 0) continue;
        if (!isAmong(recipe.id, kitchen.foundRecipes)) kitchen.foundRecipes.push_back(recipe.id);
        return {pot, {{recipe.rewardItemID, portions}}, Verdict::Successful};
    }
    if (isClose) return {pot, growthRules().forAnAlmostRightDish, Verdict::Almost};
    return {pot, growthRules().forAFailedDish, Verdict::Failed};
}

void craft(Call& call) {
    std::vector<Stuff> pot;
    for (const Stuff& ingredient : call.get<std::vector<Stuff>>("stuffs")) {
        // Amounts above zero are also what makes the test for duplicates work: an ingredient with
        // 0 pieces would look as if it weren't in the pot.
        requireValid(ingredient.amount > 0 && amountIn(pot, ingredient.id) == 0);
        spend(call, ingredient.id, ItemUsageType::FarmingCraftingResource, ingredient.amount);
        pot.emplace_back(ingredient.id, ingredient.amount);
    }
    requireValid(pot.size() == ingredientsOfADish);

    auto& kitchen = call.own<Kitchen>("kitchen");
    const FarmingCraftingLog attempt = cook(kitchen, pot);
    kitchen.log.insert(kitchen.log.begin(), attempt);
    // Each attempt adds one entry, so removing the oldest one is enough to stay within the limit.
    if (std::ssize(kitchen.log) > ConfigIntData::GetLimit("2_lobby_farmingCrafting_log_amount"))
        kitchen.log.pop_back();
    call.send("resultType", attempt.resultType);
    sendResult(call, attempt.rewardList, {"ui/expedition", "CraftResult"});
    // After cook, so that a recipe found just now is shown with its amounts.
    sendRecipes(call);
}

void sendCraftingLog(Call& call) {
    call.send("list", call.own<Kitchen>("kitchen").log);
}

const ComputedCollection farming("Farming", sendRecipes);
const ComputedCollection recipesWithItems("Item", sendRecipes);  // a first login asks for no garden
const Commands farmingCommands{{"FarmingPlanting", plant},
                               {"FarmingSpeedUp", speedUp},
                               {"FarmingReceive", harvest},
                               {"FarmingCrafting", craft},
                               {"FarmingCraftingLog", sendCraftingLog}};

}  // namespace

}  // namespace server
