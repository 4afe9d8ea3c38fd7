/*
 * Turns time into finished cycles, and cycles into things and experience. beginExpedition notes
 * the start, advanceExpeditions counts what has been finished since, and collect pays out that
 * count and moves the start on. collect doesn't count new cycles itself, so advanceExpeditions has
 * to run before it. explore needs no start and goes straight to the same reward. keepOnRoute
 * belongs before the others, since they use the table row of an expedition without asking whether
 * there is one.
 */
#include "server/rules/Expeditions.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "server/rules/Benefits.h"
#include "server/rules/Growth.h"
#include "server/rules/Levels.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

constexpr int shortestCycle = 60;
constexpr int mostCyclesAtOnce = 200'000;

int secondsOfACycle(const Player& player, const Expedition& expedition) {
    const Row<ExpeditionInformation> info = ExpeditionData::GetDataInfo(expedition.id);
    int levels = 0;
    for (const std::string& assetID : expedition.assetIDs)
        if (const Card* card = findCard(player, assetID)) levels += card->GetLevel();
    // Levels save whole minutes: 600 seconds less 3 minutes make 420. The lower limit also keeps
    // the result above zero, as advanceExpeditions divides by it.
    return std::max(shortestCycle, info->GetPerSecond() - info->GetReduceTimeByLevel(levels) * 60);
}

// The gifts come with every cycle, each loot with some.
std::vector<Stuff> findsOf(const ExpeditionInformation& info, int cycles) {
    std::vector<Stuff> finds = info.GetGifts();
    for (Stuff& gift : finds) gift.amount *= cycles;
    for (Stuff loot : info.GetLoots()) {
        int times = 0;
        // Every cycle rolls for itself. The roll is 0 to 99, so at 30 percent ten cycles bring
        // this loot three times on average, but may bring it ten times or not at all.
        for (int i = 0; i < cycles; ++i)
            times += Call::random(0, 100) < growthRules().percentOfCyclesWithALoot;
        loot.amount *= times;
        finds.push_back(loot);
    }
    return finds;
}

// Every expedition teaches the player, an errand also those who went on it.
BattleResult reward(Call& call, const ExpeditionInformation& info, int cycles,
                    const std::vector<std::string>& team) {
    BattleResult result;
    result.loots =
        stacked(grant(call, boostedGains(call.player(), findsOf(info, cycles), "expedition", info.id)));
    result.experience = info.experience * cycles;
    if (!info.isEternal) result.cardExperience = result.experience;
    result.experience_player = gainExperience(call.player(), result.experience);
    for (const std::string& assetID : team)
        result.experience_card.push_back(
            gainExperience(call, ownCard(call.player(), assetID), result.cardExperience));
    return result;
}

}  // namespace

Expedition* mainExpedition(Player& player) {
    for (Expedition& expedition : player.myExpedition)
        if (expedition.isStarted && ExpeditionData::GetDataInfo(expedition.id)->isEternal) return &expedition;
    return nullptr;
}

Expedition& beginExpedition(Call& call, int id) {
    std::vector<Expedition>& all = call.player().myExpedition;
    auto expedition = std::ranges::find(all, id, &Expedition::id);
    // A new entry may move the whole vector, so references to the player's other expeditions don't
    // outlast this call.
    if (expedition == all.end()) expedition = all.emplace(expedition, id);
    require(!expedition->isStarted, "server_alreadyUnderWay");
    expedition->isStarted = true;
    expedition->startTime = dateText(call.now);
    return *expedition;
}

bool isInOpenArea(const ExpeditionInformation& info) {
    const Row<ExpeditionAreaInformation> area = ExpeditionAreaData::GetDataInfo(info.areaID);
    return !area || area->CanOpenArea();
}

void keepOnRoute(Call& call) {
    Player& player = call.player();
    // Has to come first, because mainExpedition reads the table rows of started expeditions.
    std::erase_if(player.myExpedition,
                  [](const Expedition& expedition) { return !ExpeditionData::GetDataInfo(expedition.id); });
    if (mainExpedition(player) || ExpeditionData::GetTable().empty()) return;
    const auto first = ExpeditionData::GetDataInfo(ConfigIntData::GetConfig("1_forceGoExpeditionID"));
    if (first && first->isEternal) beginExpedition(call, first->id);
}

void advanceExpeditions(Call& call) {
    for (Expedition& expedition : call.player().myExpedition) {
        if (!expedition.isStarted) continue;
        const double cycles = (call.now - expedition.startDateTime()).totalSeconds() /
                              secondsOfACycle(call.player(), expedition);
        const double gathered = std::clamp<double>(cycles, 0, expedition.GetAccumulateMaxCount());
        // 1500 seconds at 420 a cycle are 3.57 cycles, of which 3 count. What was once counted
        // isn't taken back, even if the party has lost levels and become slower.
        expedition.accumulateCount = std::max(expedition.accumulateCount, static_cast<int>(gathered));
    }
}

std::optional<BattleResult> collect(Call& call, Expedition& expedition) {
    const int cycles = std::exchange(expedition.accumulateCount, 0);
    if (cycles == 0) return std::nullopt;
    // A cycle that is begun counts on, unless time had stopped for a full load, or the party has lost levels
    // and would have needed longer than it has been away.
    const auto taken = engine::TimeSpan::fromSeconds(cycles * secondsOfACycle(call.player(), expedition));
    const bool isFull = cycles >= expedition.GetAccumulateMaxCount();
    // After 1500 seconds, 3 cycles of 420 move the start on by 1260, and the other 240 count
    // towards the next cycle. The start never gets later than now.
    expedition.startTime =
        dateText(isFull ? call.now : std::min(call.now, expedition.startDateTime() + taken));

    const Row<ExpeditionInformation> info = ExpeditionData::GetDataInfo(expedition.id);
    countForTasks(call, {.condition = "expedition",
                         .condition2 = info->isEternal ? "isEternal" : "isntEternal",
                         .param1 = info->id});
    return reward(call, *info, cycles, expedition.assetIDs);
}

BattleResult explore(Call& call, const ExpeditionInformation& info, int64_t minutes) {
    // No party goes along, so levels shorten nothing: 120 minutes at 600 seconds a cycle are 12
    // cycles.
    const int64_t cycles = minutes * 60 / std::max(shortestCycle, info.GetPerSecond());
    // Checked before the cast to int, and because findsOf rolls once per cycle for each loot.
    requireValid(cycles <= mostCyclesAtOnce);
    return reward(call, info, static_cast<int>(cycles), {});
}

}  // namespace server
