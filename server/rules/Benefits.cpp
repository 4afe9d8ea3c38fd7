/*
 * Decides which of the world's benefits a player has, raises gains by them, and sends the gifts of
 * passes and VIP levels. updateBenefits() copies what is granted at the moment into
 * player.benefit, and the functions that raise gains read only that copy, so a new pass or item
 * counts only after the next update. bringPassesOfVIPLevel() belongs before it, as it adds
 * qualifications that can grant benefits.
 */
#include "server/rules/Benefits.h"

#include <cmath>

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/ItemData.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Campaigns.h"
#include "server/rules/Gifts.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

// Counted forward from the last visit: after 45 days away, the first 30 days bring gifts and the
// latest 15 don't.
constexpr int mostDaysMadeUp = 30;

struct DailyGift {
    int qualification = 0;
    std::string caption;
    std::vector<Stuff> things;

    FIELDS(DailyGift, void, qualification, caption, things)
};

struct WorldBenefits {
    std::vector<Benefit> benefits;
    std::vector<DailyGift> dailyGifts;

    FIELDS(WorldBenefits, void, benefits, dailyGifts)
};

const WorldBenefits& world() {
    // Read at the first call, so loadWorld() must have set the folder by then; later edits of the
    // file need a restart.
    static const auto content = readWorldFile<WorldBenefits>("Benefits.json");
    return content;
}

// The item's param1 names the benefit. An entry with amount 0 grants nothing, nor does an item
// that the tables no longer have.
bool isGrantedBy(const Item& item, const Benefit& benefit) {
    const Row<ItemInformation> info = ItemData::GetDataInfo(item.id);
    return item.amount > 0 && info && info->usage == ItemUsageType::Benefit && info->param1 == benefit.id;
}

bool isGrantedToAll(const Benefit& benefit) {
    return std::ranges::any_of(presentCampaigns(), [&](const Campaign* campaign) {
        return isAmong(benefit.id, campaign->benefits) && campaign->IsInTime();
    });
}

// An empty paramArray3 means that the gain holds for every item.
bool raisesGainOf(const Benefit& gain, int itemID) {
    return gain.paramArray3.empty() || isAmong(itemID, gain.paramArray3);
}

// What the team's bonus cards add to an item, as a part of its amount.
double cardBonus(const Player& player, const Quest& quest, const Team& team, int itemID) {
    const Campaign* campaign = runningCampaignOf(quest);
    if (!campaign) return 0;
    double bonus = 0;
    // Counts per slot and per benefit: a card adds once for each benefit that lists it in
    // paramArray4, and two copies in the team add twice. Slots whose card isn't found add nothing.
    for (const auto& gain : benefitsOf(player, "item_gain", "battle", quest.areaID, quest.questID))
        for (const auto* slots : {&team.member, &team.memoryCard})
            for (const std::string& assetID : *slots)
                if (const Card* card = findCard(player, assetID);
                    card && isAmong(card->id, gain->paramArray4) && raisesGainOf(*gain, itemID))
                    bonus += gain->rate - 1;
    // Three cards with a rate of 1.5 add 0.5 each; with a bonusMax of 1, the 1.5 becomes 1.
    return std::min<double>(bonus, campaign->bonusMax);
}

// Any one of three is enough: a campaign for everybody, a qualification that holds at present, or
// an item in possession.
bool isGrantedTo(const Player& player, const Benefit& benefit) {
    if (isGrantedToAll(benefit)) return true;
    const auto grantsIt = [&](const Qualify& right) {
        return isAmong(right.id, benefit.qualifications) && right.HasQualify();
    };
    return std::ranges::any_of(player.qualify, grantsIt) ||
           std::ranges::any_of(player.item, [&](const Item& item) { return isGrantedBy(item, benefit); });
}

// Reads the time of day in the server's zone but takes it off the date as given. A date of 18:30
// that is 02:30 in that zone becomes 16:00, which is midnight there.
engine::DateTime startOfDay(engine::DateTime date) {
    return date - engine::TimeSpan{inServerZone(date).ticks % engine::TimeSpan::DAY};
}

}  // namespace

void updateBenefits(Call& call) {
    Player& player = call.player();
    // Built anew each time, so benefits whose pass, item or period has ended drop out by
    // themselves.
    player.benefit.clear();
    for (const Benefit& benefit : world().benefits)
        if (isGrantedTo(player, benefit) && benefit.time().IsInTime(call.now))
            player.benefit.push_back(benefit);
}

Benefit::List benefitsOf(const Player& player, const std::string& condition, const std::string& paramType,
                         int param1, int param2) {
    Benefit::List fitting;
    // Copies, so the list stays good when updateBenefits() clears the player's own.
    for (const Benefit& held : player.benefit)
        if (held.condition == condition && held.paramType == paramType && held.AppliesTo(param1, param2))
            fitting.push_back(std::make_shared<Benefit>(held));
    return fitting;
}

std::vector<Stuff> boostedGains(const Player& player, std::vector<Stuff> things, const std::string& paramType,
                                int param1, int param2) {
    for (Stuff& thing : things) {
        // Amounts of anything but items stay as they are.
        if (SerialDataInfo::GetDataTypeByID(thing.id) != SerialDataInfo::Type::ITEM) continue;
        Benefit::List gains = benefitsOf(player, "item_gain", paramType, param1, param2);
        // Gains with a paramArray4 depend on the cards in the team; cardBonus() counts those, and
        // here they would count a second time.
        std::erase_if(gains, [&](const auto& gain) {
            return !gain->paramArray4.empty() || !raisesGainOf(*gain, thing.id);
        });
        thing.amount = Benefit::CalculateValue(thing.amount, gains).result;
    }
    return things;
}

std::vector<Stuff> boostedLoots(const Player& player, const std::vector<Stuff>& loots, const Quest& quest,
                                const Team& team) {
    std::vector<Stuff> boosted = boostedGains(player, loots, "battle", quest.areaID, quest.questID);
    // The cards' part is reckoned from the original amount, so it adds to the other benefits
    // instead of multiplying them. Where those have made 15 out of 10 and the bonus is 0.25,
    // ceil(2.5) = 3 makes it 18. Both lists have the same order, so one index serves both.
    for (size_t i = 0; i < loots.size(); ++i)
        if (SerialDataInfo::GetDataTypeByID(loots[i].id) == SerialDataInfo::Type::ITEM)
            boosted[i].amount +=
                static_cast<int>(std::ceil(loots[i].amount * cardBonus(player, quest, team, loots[i].id)));
    return boosted;
}

void sendDailyGiftsOfPasses(Call& call, engine::DateTime lastVisit) {
    Player& player = call.player();
    for (const DailyGift& gift : world().dailyGifts) {
        const auto pass = std::ranges::find(player.qualify, gift.qualification, &Qualify::id);
        if (pass == player.qualify.end()) continue;
        for (int days = 1; days <= mostDaysMadeUp; ++days) {
            // Starts with the day after the last visit, so a second visit on the same day brings
            // nothing. Last here on Monday and back on Wednesday, the player gets the gifts of
            // Tuesday and Wednesday.
            const engine::DateTime day = startOfDay(lastVisit) + engine::TimeSpan::fromHours(24 * days);
            // The pass has to last beyond the start of the day: one that ends on Tuesday noon
            // still brings Tuesday's gift.
            if (day <= call.now && day < pass->GetEndTime())
                sendGift(call, player, gift.caption, gift.things);
        }
    }
}

void sendGiftsOfNewVIPLevels(Call& call) {
    Player& player = call.player();
    std::vector<int>& log = player.userdata.vipLevelGiftsLog;
    for (int level = 1; level <= vipLevelOf(player); ++level) {
        // The log holds every level already rewarded, so a jump from 1 to 4 sends the gifts of 2,
        // 3 and 4, and a level that is lost and reached again sends none.
        if (isAmong(level, log)) continue;
        log.push_back(level);
        sendGift(call, player, "server_gift_vipLevel", VIPCurveData::GetReachRewards(level));
    }
}

void bringPassesOfVIPLevel(Player& player) {
    const Row<VIPCurveInformation> speed =
        VIPCurveData::GetDataInfo(VIPCurveData::TYPE::BattleSpeed, vipLevelOf(player));
    if (!speed) return;
    for (const int pass : speed->param3) {
        auto right = std::ranges::find(player.qualify, pass, &Qualify::id);
        // emplace may move the elements, so `right` has to be taken from its result.
        if (right == player.qualify.end()) right = player.qualify.emplace(right, pass, "");
        // Also takes the end from a pass that the player already had for a limited time.
        right->endTime.clear();
    }
}

// Worked out from the points at each call and not stored, so a change of points counts at once.
// Where the curve gives 14 and vipMaxLevel is 12, the level is 12.
int vipLevelOf(const Player& player) {
    const int points = player.userdata.GetAttribute(AttributeKey::Account::totalCashier);
    return std::min(ExpCurveData::GetLevelByExp(points, ConfigIntData::GetConfig("vipExpCurve")),
                    ConfigIntData::GetConfig("vipMaxLevel"));
}

}  // namespace server
