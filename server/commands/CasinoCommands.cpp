// The four games of the casino: each shows a table of world/server/Casino.json and plays a round at the price
// that the casino's campaign names.
#include "game/net/apidata/CasinoData.h"
#include "game/net/apidata/CasinoResult.h"
#include "server/game/Commands.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Campaigns.h"
#include "server/rules/Draws.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"

namespace server {

namespace {

using Settings = CampaignInfo::Casino;
using Runners = std::vector<CasinoData::Race>;
using Stakes = engine::Dictionary<std::string, int>;  // units, by what they are put on

constexpr int symbolsOnAReel = 7;
constexpr int runnersInARace = 4;

struct Casino {
    std::vector<Prize> wheel;
    std::vector<CasinoData::Slot> payLines;  // the first that fits pays; a symbol of 0 is any
    std::vector<CasinoData::Dice> betAreas;
    // Needs at least runnersInARace entries, as lineUp takes that many out of a copy without
    // testing whether any are left.
    std::vector<int> runners;  // cards

    FIELDS(Casino, void, wheel, payLines, betAreas, runners)
};

const Casino& casino() {
    static const auto content = readWorldFile<Casino>("Casino.json");
    return content;
}

// Refuses outside its time.
const CampaignInfo& casinoCampaign() {
    return runningCampaign(CampaignInfo::GetType(CampaignInfo::Type::CASINO));
}

// The first item of the campaign is the currency of the casino: prices, stakes and the winnings of
// slot, dice and race are all in it.
int coin() {
    return casinoCampaign().items.front();
}

// Grants the prize and prepares the answer, to which each game adds its own fields. A lost round
// comes through here too, with an amount of 0.
CasinoResult win(Call& call, const Stuff& prize) {
    grant(call, {prize});
    CasinoResult result;
    result.id = prize.id;
    result.amount = prize.amount;
    return result;
}

void payForSpin(Call& call, const Settings& game) {
    // As long as free rounds are left today, one of them is used up and no coins are taken. This
    // holds for the wheel and the reels; dice and race are paid through takeStakes.
    if (game.RestDailyTimes() > 0) return useUp(call.player(), game);
    pay(call, coin(), game.consume);
}

// `rows` are what can be bet on, each known by its `key`.
template <class Row>
Stakes takeStakes(Call& call, const char* parameter, const std::vector<Row>& rows, int Row::* key,
                  int unitPrice, int mostUnits) {
    const auto stakes = call.get<Stakes>(parameter);
    requireValid(!stakes.empty());
    for (const auto& [target, units] : stakes) {
        // The limit holds for each target by itself, not for the sum of the stakes. Zero and
        // negative units are refused, as they would make a bet free or even pay the player.
        requireValid(units >= 1 && units <= mostUnits);
        // Targets are compared as text, so "07" does not fit a key of 7. unitsOn later looks
        // stakes up by the same spelling.
        requireValid(
            std::ranges::any_of(rows, [&](const Row& row) { return std::to_string(row.*key) == target; }));
        // Multiplied in 64 bits, so that many units at a high price cannot overflow an int. Three
        // units at 100 cost 300.
        pay(call, coin(), int64_t{units} * unitPrice);
    }
    return stakes;
}

// Gives 0 for a target without a bet, which turns the winnings of the callers into 0.
int unitsOn(const Stakes& stakes, int target) {
    const int* units = stakes.get(std::to_string(target));
    return units ? *units : 0;
}

void showWheel(Call& call) {
    std::vector<CasinoData::Roulette> slots;
    // The order of the table is kept, because spinWheel tells its result as a position in this
    // same order.
    for (const Prize& prize : casino().wheel) slots.push_back({prize.id, prize.amount});
    call.send("casinoData", slots);
}

// The slots lie evenly around the wheel, the first under the pointer when it rests.
void spinWheel(Call& call) {
    payForSpin(call, *casinoCampaign().roulette);
    const size_t slot = drawIndex(casino().wheel);
    CasinoResult result = win(call, casino().wheel[slot]);
    // The result is a fraction of a full turn: slot 3 of 12 gives 0.25, and slot 0 gives 0.
    result.normalize = static_cast<float>(slot) / static_cast<float>(casino().wheel.size());
    call.send("roulette", result);
}

void showPayLines(Call& call) {
    call.send("casinoData", casino().payLines);
}

int payOf(const std::vector<int>& reels) {
    // Only the line's side can be a wildcard: a line of 7, 7, 0 fits the reels 7, 7, 3. The order
    // of the arguments of std::ranges::equal below has to match this.
    const auto fits = [](int wanted, int shown) { return wanted == 0 || wanted == shown; };
    // The search stops at the first line that fits, so in the table a special line must stand
    // before a more general one that covers it.
    for (const CasinoData::Slot& line : casino().payLines)
        if (std::ranges::equal(std::array{line.symbol1, line.symbol2, line.symbol3}, reels, fits))
            return line.pay;
    return 0;
}

void spinReels(Call& call) {
    payForSpin(call, *casinoCampaign().slot);
    std::vector<int> reels(3);
    // The upper end of the range is not drawn itself, hence the + 1: the symbols are 1 to 7. A 0
    // never shows up, as it means any symbol in the lines.
    for (int& symbol : reels) symbol = Call::random(1, symbolsOnAReel + 1);
    // The pay of a line is a number of coins as it stands; unlike with the dice it is not
    // multiplied by the price of the round.
    CasinoResult result = win(call, {coin(), payOf(reels)});
    result.symbol = reels;
    call.send("slot", result);
}

void showBetAreas(Call& call) {
    call.send("casinoData", casino().betAreas);
}

void rollDice(Call& call) {
    const Settings& game = *casinoCampaign().dice;
    const std::vector<CasinoData::Dice>& areas = casino().betAreas;
    // Bets are placed on sums of the two dice. Here the limit is already in units, while runRace
    // divides it by the price of one.
    const Stakes stakes =
        takeStakes(call, "dice", areas, &CasinoData::Dice::summary, game.consume, game.limit);
    const int first = Call::random(1, 7), second = Call::random(1, 7);
    const auto area = std::ranges::find(areas, first + second, &CasinoData::Dice::summary);
    // A sum without an area pays nothing.
    const int rate = area == areas.end() ? 0 : area->pay;
    // With a pay of 6, two units on the sum and a price of 100, this comes to 6 * 2 * 100 = 1200
    // coins.
    CasinoResult result = win(call, {coin(), rate * unitsOn(stakes, first + second) * game.consume});
    result.dice1 = first;
    result.dice2 = second;
    result.summary = first + second;
    call.send("dice", result);
}

// A runner's chance is its share of these.
int formOf(const CasinoData::Race& runner) {
    const int sum = runner.pow + runner.wis + runner.sta + runner.luk;
    // The square makes strong runners stand out: stats that add up to 400 give 160000 against
    // 40000 for 200, so double the stats means four times the chance.
    return sum * sum;
}

Runners lineUp() {
    std::vector<int> waiting = casino().runners;
    Runners runners(runnersInARace);
    float totalForm = 0;
    for (CasinoData::Race& runner : runners) {
        const auto chosen = waiting.begin() + Call::random(0, static_cast<int>(waiting.size()));
        runner.id = *chosen;
        // Taking the card out of the copy keeps one entry from being chosen twice. It must come
        // after the id was read, because erasing makes the iterator invalid.
        waiting.erase(chosen);
        for (int* stat : {&runner.pow, &runner.wis, &runner.sta, &runner.luk}) *stat = Call::random(30, 100);
        totalForm += static_cast<float>(formOf(runner));
    }
    // A loop of its own, since a runner's share can be worked out only when the forms of all four
    // have been added up.
    for (CasinoData::Race& runner : runners) {
        runner.predictWinRate = static_cast<float>(formOf(runner)) / totalForm;
        // The odds return the stake less the house's share on average: with houseAdv 0.1 and a
        // chance of 0.25 the pay is 0.9 / 0.25 = 3.6, and 3.6 * 0.25 = 0.9.
        runner.pay = static_cast<float>(1 - casinoCampaign().race->houseAdv) / runner.predictWinRate;
    }
    return runners;
}

// A bet is always on the odds that were shown last, also after a race whose result was lost on the way.
struct Track {
    Runners runners;
    bool hasRun = false;

    FIELDS(Track, void, runners, hasRun)
};

void showRunners(Call& call) {
    Track& track = call.own<Track>("track");
    // New runners are drawn only at the first visit or after a race. Asking again before the race
    // shows the same ones, so nobody can keep asking until the odds are good. The assignment also
    // sets hasRun back to false.
    if (track.hasRun || track.runners.empty()) track = {lineUp()};
    call.send("casinoData", track.runners);
}

void runRace(Call& call) {
    const Settings& game = *casinoCampaign().race;
    Track& track = call.own<Track>("track");
    const Runners& runners = track.runners;
    // Before runners have been shown for the first time the list is empty, so takeStakes finds no
    // target that fits and refuses.
    const Stakes stakes =
        takeStakes(call, "cardList", runners, &CasinoData::Race::id, game.consume, game.limit / game.consume);
    // Set only after the stakes were accepted, so a refused bet does not cost the player the
    // line-up.
    track.hasRun = true;
    // The draw is weighted by formOf, from which lineUp also worked out the odds. If one is
    // changed without the other, the odds shown are no longer true.
    const CasinoData::Race& winner = runners[drawIndex(runners, formOf)];
    // Rounded down to whole coins for each unit: a pay of 3.57 at a price of 50 is 178.5 and
    // becomes 178. Three units then win 534.
    const int perUnit = static_cast<int>(winner.pay * static_cast<float>(game.consume));
    CasinoResult result = win(call, {coin(), perUnit * unitsOn(stakes, winner.id)});
    // The full winnings have already been granted, so this changes only what is shown: 534 becomes
    // 178, while 0 for a lost bet stays 0.
    result.amount = std::min(result.amount, perUnit);  // clients multiply by the stake
    result.cardID = winner.id;
    call.send("race", result);
}

struct Game {
    std::string_view type;
    void (*show)(Call&);
    void (*play)(Call&);
};

constexpr Game games[] = {{"Roulette", showWheel, spinWheel},
                          {"Slot", showPayLines, spinReels},
                          {"Dice", showBetAreas, rollDice},
                          {"Race", showRunners, runRace}};

const Game& chosenGame(Call& call) {
    const Game* game = std::ranges::find(games, call.text("type"), &Game::type);
    requireValid(game != std::end(games));
    return *game;
}

void getCasinoData(Call& call) {
    chosenGame(call).show(call);
}

void getCasinoResult(Call& call) {
    chosenGame(call).play(call);
    // Sent after the round, so that it includes both the price and the winnings.
    call.sendOwn({"item", "playLogs"});
}

const Commands casinoCommands{{"GetCasinoData", getCasinoData}, {"GetCasinoResult", getCasinoResult}};

}  // namespace

}  // namespace server
