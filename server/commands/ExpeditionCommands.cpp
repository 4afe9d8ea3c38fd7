// The route that the party walks by itself, and the errands on which companions are sent.
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharGossipData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/net/apidata/ExpeditionReward.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/rules/Expeditions.h"
#include "server/rules/Flags.h"
#include "server/rules/OriginCards.h"
#include "server/rules/Owning.h"
#include "server/rules/Points.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

using Party = std::vector<std::string>;

// Gives an entry to each row of the expedition table, even one without finds, whose list then
// stays empty. Gifts come before loots, amounts are dropped, and an id that is in both appears
// twice.
std::vector<ExpeditionReward> predictedRewards() {
    std::vector<ExpeditionReward> rewards;
    for (const Row<ExpeditionInformation>& info : ExpeditionData::GetTable()) {
        rewards.push_back({info->id, {}});
        for (const std::vector<Stuff>& finds : {info->GetGifts(), info->GetLoots()})
            for (const Stuff& find : finds) rewards.back().predictRewardIDs.push_back(find.id);
    }
    return rewards;
}

void sendPredictedRewards(Call& call) {
    call.send("myExpeditionReward", predictedRewards());
}

// Records of errands that have ended are in this list too, since end() keeps them with their id.
void getExpedition(Call& call) {
    call.send("list", call.player().myExpedition);
    call.send("rewards", predictedRewards());
}

// Both ways of setting out, startExpedition and exploreQuickly, pass through here before anything
// changes. settleExpedition doesn't, so the time window isn't checked there for an errand that is
// already under way.
Row<ExpeditionInformation> openExpedition(int id) {
    const Row<ExpeditionInformation> info = requireRow<ExpeditionData>(id);
    require(info->IsInTime() && info->CanOpenExpedition() && isInOpenArea(*info), "server_locked");
    return info;
}

// `place` is the position in the team as the client sent it, with the empty places counted,
// because the tags are tied to positions.
bool mayGo(const Player& player, const ExpeditionInformation& info, const Card& card, size_t place) {
    // A card is away as long as a record lists it, and that includes the record of the very
    // expedition being started.
    const bool isAway = std::ranges::any_of(
        player.myExpedition, [&](const Expedition& other) { return isAmong(card.assetID, other.assetIDs); });
    // Places beyond the end of limitTag ask for no tag. With limitTag {3, -1} the first place
    // needs a card with tag 3, while the second and a third take a card with other tags as well.
    const int tag = place < info.limitTag.size() ? info.limitTag[place] : -1;
    // An empty list admits every card, whichever of the two lists is chosen.
    const std::vector<int>& admitted = info.onlyRequireCard ? info.requireCards : info.availableCards;
    return !isAway && card.cardType == 0 && !isOriginCard(card) &&
           (admitted.empty() || isAmong(card.id, admitted)) &&
           (tag < 0 || isAmong(tag, requireRow<CardData>(card.id)->GetTag()));
}

// Without the empty places.
Party checkedParty(const Player& player, const ExpeditionInformation& info, const Party& places) {
    Party party;
    // Skipped places still move the index on: for {"", "a"} the card "a" is checked against the
    // tag of place 1, though it becomes the first of the party.
    for (size_t place = 0; place < places.size(); ++place) {
        if (places[place].empty()) continue;
        // Twice the same card has to be caught here, since mayGo looks only at saved records and
        // not at the party being put together.
        require(!isAmong(places[place], party) && mayGo(player, info, ownCard(player, places[place]), place),
                "server_badTeam");
        party.push_back(places[place]);
    }
    require(!party.empty(), "server_emptyTeam");
    // With onlyRequireCard the party must be as large as the list: if three cards are required,
    // two that fit are still refused.
    require(std::ssize(party) <= ConfigIntData::GetLimit("2_lobby_expedition_startCardMax") &&
                (!info.onlyRequireCard || party.size() == info.requireCards.size()),
            "server_badTeam");
    return party;
}

// A record stays, since clients merge them by id.
void end(Expedition& expedition) {
    expedition = Expedition(expedition.id);
}

// The old route is paid out before the new one begins. Without an old route no "finalRewards" is
// sent.
void changeRoute(Call& call, int id) {
    if (Expedition* before = mainExpedition(call.player())) {
        // Refused before collect, so choosing the present route again pays nothing.
        require(before->id != id, "server_alreadyUnderWay");
        call.send("finalRewards", collect(call, *before));
        // Must follow collect, which needs the record as it was.
        end(*before);
    }
    beginExpedition(call, id);
    countForTasks(
        call, {.condition = "expedition", .condition2 = "changeSelect", .param1 = id, .isIncidental = true});
}

// The limit and the party are checked before beginExpedition, so a refusal comes before a record
// is begun.
void sendOnErrand(Call& call, const ExpeditionInformation& info) {
    Player& player = call.player();
    // A record counts as an errand by having a party. Ended ones have none, and changeRoute
    // assigns none to the route.
    const auto errands = std::ranges::count_if(
        player.myExpedition, [](const Expedition& expedition) { return !expedition.assetIDs.empty(); });
    require(errands < ConfigIntData::GetLimit("2_lobby_expedition_processing_Max"), "server_limitReached");
    const Party party = checkedParty(player, info, call.get<Party>("assetIDs"));
    Expedition& expedition = beginExpedition(call, info.id);
    expedition.assetIDs = party;
    // One member at random becomes the storyteller whom settleExpedition looks up again. In a
    // party of three the index is 0, 1 or 2.
    expedition.eventAssetID = party[Call::random(0, static_cast<int>(party.size()))];
    ++ownCard(player, expedition.eventAssetID).attribute[AttributeKey::Card::expeditionEventStart];
}

void startExpedition(Call& call) {
    const Row<ExpeditionInformation> info = openExpedition(call.integer("id"));
    // The row decides, not the client: an eternal expedition is the route and needs no party, all
    // others are errands and read "assetIDs".
    info->isEternal ? changeRoute(call, info->id) : sendOnErrand(call, *info);
    call.send("expedition", call.player().myExpedition);
    call.send("hasGossip", false);
    // Items may have changed through the payout of the old route, cards through the counter of the
    // storyteller.
    call.sendOwn({"item", "card"});
}

// Each errand that brought something takes its storyteller nearer to the next gossip.
bool tellsGossip(Call& call, Card& card) {
    // The counter goes up first and stays up even if there is no gossip for the new number: from 4
    // it becomes 5, and 5 is looked up. The next errand then tries 6.
    const auto gossip = CharGossipData::GetDataInfo(card.id, ++card.attribute[AttributeKey::Card::gossip]);
    if (!gossip) return false;
    Notify& notice = call.player().notices.emplace_back();
    notice.type = "event";
    notice.param1 = gossip->eventName;
    notice.stamp = unixMilliseconds(call.now);
    return true;
}

struct RouteDiary {
    // Set by the first settlement of the route; nothing here sets it back.
    bool hasSettled = false;

    FIELDS(RouteDiary, void, hasSettled)
};

// Until the tutorial has taught the route, its clock shows a fixed time: the first settlement pays that much.
void grantTutorialTime(Call& call, Expedition& route) {
    // The exchange stands first so that the first settlement is noted even when the tutorial flag
    // is already there. A later one returns here at once.
    if (std::exchange(call.own<RouteDiary>("route").hasSettled, true) ||
        isAmong(ConfigStringData::GetConfig("flag_tutorial_settleExpedition"), call.player().flags))
        return;
    const int seconds = ConfigIntData::GetConfig("expedition_tutorial_cumulativeTime");
    // The start only ever moves back. If the setting is 3600, a route begun 600 seconds ago counts
    // as begun 3600 seconds ago, while one begun 7200 seconds ago keeps its start.
    route.startTime = dateText(std::min(route.startDateTime(), call.now.addSeconds(-seconds)));
    // Has to come after the new start is written and before settleExpedition collects.
    advanceExpeditions(call);
}

void settleExpedition(Call& call) {
    Player& player = call.player();
    const auto expedition = std::ranges::find(player.myExpedition, call.integer("id"), &Expedition::id);
    // Finding the id isn't enough, because a record outlives its errand.
    require(expedition != player.myExpedition.end() && expedition->isStarted, "server_notUnderWay");
    // Compared by address: mainExpedition points into the same list of records. Only the route
    // gets the tutorial's time.
    if (&*expedition == mainExpedition(player)) grantTutorialTime(call, *expedition);
    const std::optional<BattleResult> rewards = collect(call, *expedition);
    // Looked up before end() below wipes eventAssetID.
    Card* storyteller = findCard(player, expedition->eventAssetID);
    if (rewards && storyteller) ++storyteller->attribute[AttributeKey::Card::expeditionEventEnd];
    call.send("finalRewards", rewards);
    // The order of the conditions matters: tellsGossip raises the counter of the card, so it may
    // run only when there were rewards and there is a storyteller.
    call.send("hasGossip", rewards && storyteller && tellsGossip(call, *storyteller));
    // With isContinue the record stays as it is, so the party remains away and can be settled
    // again.
    if (!call.get<bool>("isContinue")) {
        requireValid(storyteller);  // the route can't be left
        end(*expedition);
    }
    call.sendOwn({"myExpedition", "item", "card"});
}

// The numbers are the group and the expedition, and in the tutorial a 1, so that it never asks for a second
// one.
void exploreQuickly(Call& call, const std::vector<int>& ids) {
    requireValid(ids.size() >= 2);
    const Row<ExpeditionInformation> info = openExpedition(ids[1]);
    // The two numbers must belong together: {2, 7} passes only if expedition 7 is eternal and of
    // group 2.
    requireValid(info->isEternal && info->group == ids[0]);
    // Pays for a fixed time from the settings; the record of the route isn't touched here.
    call.send("finalRewards",
              explore(call, *info, ConfigIntData::GetConfig("expedition_quickExpedition_time")));
    countForTasks(call, {.condition = "expedition", .condition2 = "quickBattle", .param1 = info->id});
    if (ids.size() > 2 && ids[2] == 1)
        setFlag(call, ConfigStringData::GetConfig("flag_tutorial_quickIdleGame"));
}

const Renewal quickExploration("sp_quickidlegame", exploreQuickly);
const ComputedCollection expeditions("Expedition", sendPredictedRewards);
const Commands expeditionCommands{{"GetExpedition", getExpedition},
                                  {"StartExpedition", startExpedition},
                                  {"SettleExpedition", settleExpedition}};

}  // namespace

}  // namespace server
