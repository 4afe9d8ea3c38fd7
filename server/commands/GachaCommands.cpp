// Draws that are paid for: those of the gacha scene, and the merges of surplus items.
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/net/apidata/GachaRateInfo.h"
#include "server/game/Commands.h"
#include "server/rules/Draws.h"
#include "server/rules/Flags.h"
#include "server/rules/History.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

// Also the rhythm in which roll turns to the ensured prizes, so in a merge of 30 the 10th, 20th
// and 30th draws take them.
constexpr int drawsOfACombo = 10;
// Applies to gachas that aren't on offer; those on offer allow one draw or a combo.
constexpr int mostDrawsOfAMerge = 1000;

// What a player has going with one gacha.
struct Progress {
    // Runs from 0 to extraPickAmount and returns to 0 with the guaranteed draw, see drawOne.
    int drawsSinceGuarantee = 0;
    std::vector<Stuff> undecided;  // the last roll of a gacha that may be drawn anew

    FIELDS(Progress, void, drawsSinceGuarantee, undecided)
};
using ProgressByGacha = engine::Dictionary<std::string, Progress>;

// The first access creates an entry at zero. The reference leads into the player's stored data, so
// changes through it are kept.
Progress& progressWith(Call& call, const Gacha& gacha) {
    return call.own<ProgressByGacha>("gacha")[std::to_string(gacha.id)];
}

// Turns weights into shares of their own list: weights 1 and 3 become 0.25 and 0.75. An empty list
// adds nothing; any other needs a total above zero.
void addRates(std::vector<GachaRateInfo>& rates, int gachaID, const std::vector<Prize>& prizes) {
    double total = 0;
    for (const Prize& prize : prizes) total += prize.weight;
    for (const Prize& prize : prizes)
        rates.push_back({gachaID, prize.id, prize.rare, prize.limit, prize.buildID, prize.buildID_suffix,
                         prize.amount, prize.weight / total});
}

// Those that the command names, or else the usual ones.
void sendGachas(Call& call, bool (*isUsual)(const Gacha&)) {
    const auto named = call.get<std::vector<int>>("gachaIDs");
    std::vector<GachaInfo> list;
    std::vector<GachaRateInfo> rates, ensuredRates;
    engine::Dictionary<std::string, int> drawsToGuarantee;
    for (const Gacha& gacha : allGachas()) {
        // Naming a gacha gets round the usual filter but not round its time window.
        if (!gacha.IsInTime() || !(named.empty() ? isUsual(gacha) : isAmong(gacha.id, named))) continue;
        list.push_back(gacha);
        addRates(rates, gacha.id, gacha.prizes);
        addRates(ensuredRates, gacha.id, gacha.ensured);
        // Must agree with drawOne. With extraPickAmount 9 and no draws yet this says 10, since the
        // tenth draw is the guaranteed one; after nine draws it says 1.
        if (gacha.HasExtraEnsure())
            drawsToGuarantee[std::to_string(gacha.id)] =
                gacha.extraPickAmount + 1 - progressWith(call, gacha).drawsSinceGuarantee;
    }
    call.send("gachaList", list);
    call.send("gachaRateList", rates);
    call.send("gachaEnsureRateList", ensuredRates);
    call.send("gachaExtraEnsureCountList", drawsToGuarantee);
}

// The first of its series, in the order of the file, that is not used up; none when all are.
const Gacha* presentStepOf(const Gacha& gacha) {
    const auto step = std::ranges::find_if(
        allGachas(), [&](const Gacha& other) { return other.stepKey == gacha.stepKey && other.CanUse(); });
    return step == allGachas().end() ? nullptr : &*step;
}

// Compares addresses, so it needs a gacha from allGachas itself; a copy would never be at its turn
// within a series.
bool isItsTurn(const Gacha& gacha) {
    return gacha.stepKey.empty() || presentStepOf(gacha) == &gacha;
}

// One whose limit never starts again leaves the list when it is used up.
bool isOnOffer(const Gacha& gacha) {
    // The limit is looked into only when CanUse says no, which relies on a gacha without a limit
    // being usable.
    return gacha.isOnOffer && isItsTurn(gacha) &&
           (gacha.CanUse() || gacha.playForGachaLimit->playLogType != EndTimeType::None);
}

// Nothing in the gacha itself says this: it belongs to a box if some box item names it in param1.
bool isOfABox(const Gacha& gacha) {
    return std::ranges::any_of(ItemData::GetTable(),
                               [&](const auto& item) { return isBox(*item) && item->param1 == gacha.id; });
}

void getGachaList(Call& call) {
    sendGachas(call, isOnOffer);
}

void getGachaBoxList(Call& call) {
    sendGachas(call, isOfABox);
}

// On offer, a combo of exactly ten or a single draw, as far as the combo type permits. Others take
// 1 to 1000.
bool allowsAmount(const Gacha& gacha, int amount) {
    if (!gacha.isOnOffer) return amount >= 1 && amount <= mostDrawsOfAMerge;
    if (amount == 1) return gacha.comboType() != GachaInfo::ComboType::OnlyTen;
    return amount == drawsOfACombo && gacha.comboType() != GachaInfo::ComboType::OnlyOne;
}

// Single draws and combos have separate free allowances. The pointer leads into the gacha, and
// null means that the pull costs its price.
const PlayLogLimit* freePullLeft(const Gacha& gacha, int amount) {
    const std::optional<PlayLogLimit>& free = amount == 1 ? gacha.playForFreeOne : gacha.playForFreeCombo;
    return free && free->RestDailyTimes() > 0 ? &*free : nullptr;
}

// Nobody pays another price than the one that was shown.
int priceOf(Call& call, const Gacha& gacha, int amount) {
    // A combo has no discount here: at 150 a draw, ten cost 1500, or nothing if a free combo is
    // left.
    const int price = freePullLeft(gacha, amount) ? 0 : gacha.consumeAmount * amount;
    // What the client leaves out counts as agreed. If it was shown 0 but the free pull is gone by
    // now, it is refused rather than charged.
    require(call.get<std::optional<int>>("consumeAmount").value_or(price) == price &&
                call.get<std::optional<int>>("consumeID").value_or(gacha.consumeID) == gacha.consumeID,
            "server_priceChanged");
    return price;
}

void payFor(Call& call, const Gacha& gacha, int amount) {
    // Has to come before the free pull is used up, because priceOf asks whether one is left.
    pay(call, gacha.consumeID, priceOf(call, gacha, amount));
    if (const PlayLogLimit* free = freePullLeft(gacha, amount)) useUp(call.player(), *free);
    // Once for each purchase, whatever the amount.
    if (gacha.playForGachaLimit) useUp(call.player(), *gacha.playForGachaLimit);
}

// After `extraPickAmount` draws the next is one of the featured cards.
Stuff drawOne(Call& call, const Gacha& gacha, bool isLastOfCombo) {
    if (gacha.HasExtraEnsure()) {
        int& draws = progressWith(call, gacha).drawsSinceGuarantee;
        // With extraPickAmount 2 the counter goes 1, 2, 0, and the 0 marks the third draw as
        // guaranteed. That draw comes from pickUp even where the ensured prizes would be due.
        draws = draws < gacha.extraPickAmount ? draws + 1 : 0;
        if (draws == 0) return {gacha.pickUp.at(Call::random(0, static_cast<int>(gacha.pickUp.size()))), 1};
    }
    return drawFrom(isLastOfCombo && !gacha.ensured.empty() ? gacha.ensured : gacha.prizes);
}

// Keeps only unit cards that the player doesn't own. `prizes` is taken by value, so the gacha
// keeps its own list.
std::vector<Prize> companionsToMeet(const Player& player, std::vector<Prize> prizes) {
    std::erase_if(prizes, [&](const Prize& prize) {
        const Row<CardInformation> card = CardData::GetDataInfo(prize.id);
        return !card || card->cardType != static_cast<int>(CardData::Type::Unit) ||
               std::ranges::any_of(player.card, [&](const auto& owned) { return owned->id == prize.id; });
    });
    return prizes;
}

// The first passenger of all is somebody new.
std::vector<Stuff> roll(Call& call, const Gacha& gacha, int amount) {
    std::vector<Stuff> drawn;
    for (int i = 1; i <= amount; ++i) drawn.push_back(drawOne(call, gacha, i % drawsOfACombo == 0));
    // The history is written by keep and not by a trial, so each trial roll before the first kept
    // pull gets its new companion too. Merges are left as drawn.
    if (!gacha.isOnOffer || !historyOfSender(call).pulls.empty()) return drawn;
    const std::vector<Prize> companions = companionsToMeet(call.player(), gacha.prizes);
    // Replaces the first draw, so the amount stays the same. Whoever owns all the companions of
    // this gacha keeps the draw as it fell.
    if (!companions.empty()) drawn.front() = drawFrom(companions);
    return drawn;
}

void sendCardsDrawn(Call& call, const std::vector<Stuff>& drawn) {
    std::vector<int> cards;
    for (const Stuff& thing : drawn)
        if (SerialDataInfo::GetDataTypeByID(thing.id) == SerialDataInfo::Type::CARD)
            cards.push_back(thing.id);
    call.send("cardList", cards);
}

// Due only for the amount that the campaign names, with the sign of the combo type ignored: both
// 10 and -10 stand for ten draws.
std::vector<Stuff> bonusesOf(const Gacha& gacha, int amount) {
    const bool isDue =
        gacha.campaignV1_content && std::abs(static_cast<int>(gacha.campaignV1_comboType)) == amount;
    return isDue ? GetGifts(*gacha.campaignV1_content) : std::vector<Stuff>();
}

// The amount is taken from what was drawn, so the price fits the goods for a fresh roll and for
// one kept from a trial alike. Payment comes first: if it is refused, nothing is granted.
void keep(Call& call, const Gacha& gacha, const std::vector<Stuff>& drawn) {
    const int amount = static_cast<int>(drawn.size());
    payFor(call, gacha, amount);
    const std::vector<Stuff> rewards = grant(call, drawn);
    const std::vector<Stuff> bonuses = grant(call, bonusesOf(gacha, amount));
    call.sendGrants(rewards, bonuses);
    sendCardsDrawn(call, drawn);
    // Merges end here and count neither for tasks nor as pulls, so they don't use up the new
    // companion that roll gives to a first pull.
    if (!gacha.isOnOffer) return;
    countForTasks(call, {.condition = "gacha", .times = amount, .param1 = gacha.id});
    recordPull(call, gacha.id, rewards, bonuses);
    if (!gacha.flag.empty()) setFlag(call, gacha.flag);
}

// Only shown: it is paid and given when the player keeps it.
void rollOnTrial(Call& call, const Gacha& gacha, int amount) {
    require(gacha.CanUse(), "server_limitReached");
    // Checks the means without taking them; keep charges later and checks the price again.
    require(amountOf(call.player(), gacha.consumeID) >= priceOf(call, gacha, amount), "server_notEnough");
    const std::vector<Stuff> drawn = roll(call, gacha, amount);
    // Each trial replaces the one before, so only the last can be kept.
    progressWith(call, gacha).undecided = drawn;
    call.sendGrants(drawn);
    sendCardsDrawn(call, drawn);
}

void keepLastRoll(Call& call, const Gacha& gacha) {
    // Taken out as it is read, so the same roll can't be kept twice.
    const std::vector<Stuff> drawn = std::exchange(progressWith(call, gacha).undecided, {});
    require(!drawn.empty(), "server_nothingToKeep");
    keep(call, gacha, drawn);
}

std::vector<Notify> noticesAfter(const Call& call, const Gacha& gacha) {
    // A series is done when no step of it can be used any more, so this has to be asked after the
    // pull has been paid.
    if (gacha.stepKey.empty() || presentStepOf(gacha)) return {};
    Notify farewell;
    farewell.type = "msg";
    farewell.title = "#gacha_seriesDone_title";
    farewell.msg = "#gacha_seriesDone";
    farewell.stamp = call.now.unixSeconds();
    return {farewell};
}

void pull(Call& call) {
    const Gacha& gacha = findGacha(call.integer("id"));
    const int amount = call.integer("amount");
    // Neither on offer nor with a price: such a gacha can't be drawn by this command.
    const bool isBox = !gacha.isOnOffer && gacha.consumeAmount <= 0;
    require(!isBox && !gacha.IsCashierGacha() && gacha.IsInTime(), "server_notOnSale");
    require(isItsTurn(gacha), "server_notOnSale");
    requireValid(allowsAmount(gacha, amount) && !call.get<bool>("isReplace"));
    // Asked before canRetry, since a gacha that may be drawn anew would otherwise roll again
    // instead of keeping its last roll.
    if (call.get<bool>("isRetryEnd"))
        keepLastRoll(call, gacha);
    else if (gacha.canRetry)
        rollOnTrial(call, gacha, amount);
    else
        keep(call, gacha, roll(call, gacha, amount));
    // After the pull, so that the list shows the limits, the counters and the present step as they
    // are now.
    getGachaList(call);
    call.send("noResponseNotify", noticesAfter(call, gacha));
    call.sendOwn({"item", "card", "asset"});
}

const Commands gachaCommands{
    {"GetGachaList", getGachaList}, {"GetGachaBoxList", getGachaBoxList}, {"Gacha", pull}};

}  // namespace

}  // namespace server
