// Buying points and attempts, and spending them on quests that need no more fighting.
#include "game/masterdata/quests/BattleAreaData.h"
#include "server/game/Commands.h"
#include "server/rules/Growth.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Points.h"
#include "server/rules/Quests.h"

namespace server {

namespace {

constexpr int mostSweepsAtOnce = 999;

void giveBack(Player& player, const PlayLogLimit& limit, const DefPointInformation& point) {
    const int used = usesOf(player, limit.playLogKey);
    require(used > 0, "server_nothingToUndo");
    const int attempts = point.consume_times == -1 ? limit.GetPlayLogLimit() : point.consume_times;
    countUses(player, limit.playLogKey, limit.playLogType, -std::min(used, attempts));
}

void renewQuest(Call& call, const std::vector<int>& ids) {
    requireValid(ids.size() == 2);
    const Row<Quest> quest = findQuest(ids[0], ids[1]);
    requireValid(quest->canRecoverPlayLogLimit);
    giveBack(call.player(), *quest, *DefPointData::GetDataInfo(DefPointType::sp_battletimes));
}

void renewArea(Call& call, const std::vector<int>& ids) {
    const Row<BattleAreaInformation> area = ids.size() == 1 ? BattleAreaData::GetDataInfo(ids[0]) : nullptr;
    requireValid(area && area->HasDailyLimit() && area->canRecoverPlayLogLimit);
    giveBack(call.player(), *area->playLogLimit,
             *DefPointData::GetDataInfo(DefPointType::sp_battleareatimes));
}

void recoverPoint(Call& call) {
    const Row<DefPointInformation> point = requireRow<DefPointData>(call.text("key"));
    const auto type = static_cast<DefPointType>(point->id);
    call.sendOwn({"userdata", "item", "playLogs"});
    if (point->isPoint) {
        require(pointsOf(call.player(), point->key) + point->consume_times <= point->max_limit,
                "server_limitReached");
        buyOnce(call, type);
        return addPoints(call.player(), point->key, point->consume_times);
    }
    const Renewal* renewal = Renewal::find(point->key);
    requireValid(renewal);
    const auto paramList = call.get<std::vector<int>>("paramList");
    // Only a quest takes two numbers to name; those that follow are no part of the count's key.
    const size_t named = std::min<size_t>(paramList.size(), type == DefPointType::sp_battletimes ? 2 : 1);
    if (renewal->freeUses && renewal->freeUses(paramList).RestDailyTimes() > 0)
        useUp(call.player(), renewal->freeUses(paramList));
    else
        buyOnce(call, type, {paramList.begin(), paramList.begin() + static_cast<ptrdiff_t>(named)});
    renewal->work(call, paramList);
}

struct MopUp {
    int areaID = 0, questID = 0, counter = 0;

    FIELDS(MopUp, void, areaID, questID, counter)
};

std::vector<int> allStarsOf(const Quest& quest) {
    std::vector<int> stars;
    for (int i = 0; i < std::ssize(quest.starType); ++i) {
        require(quest.IsGotStar(i), "server_starsMissing");
        stars.push_back(static_cast<int>(quest.starType[i]));
    }
    require(quest.IsPassedThisQuest(), "server_starsMissing");
    return stars;
}

void addEach(std::vector<int>& sums, const std::vector<int>& amounts) {
    sums.resize(amounts.size());
    std::ranges::transform(sums, amounts, sums.begin(), std::plus());
}

void add(BattleResult& sum, const BattleResult& result) {
    sum.experience += result.experience;
    sum.experience_player += result.experience_player;
    sum.cardExperience += result.cardExperience;
    addEach(sum.experience_card, result.experience_card);
    for (const auto& [key, amount] : result.cardAttribute) sum.cardAttribute[key] += amount;
    for (const auto& [key, amounts] : result.attribute_card) addEach(sum.attribute_card[key], amounts);
    std::ranges::copy(result.loots, std::back_inserter(sum.loots));
}

void mopUp(Call& call) {
    const auto orders = call.get<std::vector<MopUp>>("mopupInfo");
    requireValid(!orders.empty());
    BattleResult sum;
    for (const auto& [areaID, questID, times] : orders) {
        requireValid(times >= 0 && times <= mostSweepsAtOnce);
        const Row<Quest> quest = findQuest(areaID, questID);
        // The page offers any usual quest for the gifts that it drops.
        require(quest->mapSpeedBattleType == MapSpeedBattleType::MopUp ||
                    quest->teamType() == BATTLE_TYPE::NORMAL,
                "server_locked");
        requirePlayable(call, *quest, times);
        const std::vector<int> stars = allStarsOf(*quest);
        const Team& team = ownTeam(call.player(), quest->teamType(), call.integer("teamID"));
        for (int i = 0; i < times; ++i) add(sum, winQuest(call, *quest, team, stars, drawLoots(*quest)));
    }
    sum.loots = stacked(sum.loots);
    call.send("finalRewards", sum);
    call.sendOwn({"item", "userdata", "playLogs"});
}

const Renewal quests("sp_battletimes", renewQuest);
const Renewal areas("sp_battleareatimes", renewArea);
const Commands pointCommands{{"RecoverPoint", recoverPoint}, {"MopUpBattle", mopUp}};

}  // namespace

}  // namespace server
