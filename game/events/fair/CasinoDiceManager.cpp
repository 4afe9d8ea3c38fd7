/*
 * Runs the dice table from the opening to the end of each round. LoadRates fetches the odds and
 * calls Ready, which opens the betting; Bet collects the stakes and starts a routine that asks the
 * server, shows the dice and calls Ready again. `CanBet` is shared with the bet areas and shuts
 * out touches while a play is being decided.
 */
#include "game/events/fair/CasinoDiceManager.h"

#include "engine/base/Text.h"
#include "game/events/fair/FairWidgets.h"

namespace {

constexpr double CUP_SECONDS = 1.4;  // of both its clips
constexpr double CUP_FADE = 0.3;

}  // namespace

void CasinoDiceManager::enabled() {
    CasinoGame::enabled();
    // FindCampaign has already closed the screen in this case, and `settings` is needed below.
    if (!FindCampaign(&CampaignInfo::dice)) return;
    PlayMusic("casino");
    OptionalWidgets::Show(BetBtn, false);
    DiceAnimation->add("idle", AnimationPre);
    DiceAnimation->add("open", AnimationOpen);
    ClearAll();
    OneBetCoin = settings->consume;
    ShowCoins();
    start(LoadRates());
}

engine::Routine<> CasinoDiceManager::LoadRates() {
    const auto table = co_await RequestTable<CasinoData::Dice>();
    if (!table) co_return;
    casinoDatas = *table;
    // Areas and rows are matched by index, and the shorter list sets the end: with 11 areas and 9
    // rows the last two rates stay as they are.
    for (size_t i = 0; i < std::min(BetAreas.size(), casinoDatas.size()); ++i)
        OptionalWidgets::Write(BetAreas[i]->Rate, engine::compose("x{0}", casinoDatas[i].pay));
    Say(open);
    Ready();
}

void CasinoDiceManager::frame() {
    int64_t units = 0;
    // Summed anew each frame, so the areas needn't report a change: 3 and 2 units at 100 coins
    // show "x 500".
    for (const CasinoDiceBetArea* area : BetAreas) units += area->betCount;
    OptionalWidgets::Write(BetTotal, "x " + std::to_string(units * OneBetCoin));
}

void CasinoDiceManager::ClearAll() {
    for (CasinoDiceBetArea* area : BetAreas) area->Clear();
}

void CasinoDiceManager::Ready() {
    CanBet = true;
    DiceAnimation->stop();
    DiceAnimation->crossFade("idle", CUP_FADE);
    // Stakes can be placed at once, but the button appears only after the cup's clip.
    start(pre());
    ShowCoins();
}

engine::Routine<> CasinoDiceManager::pre() {
    co_await engine::seconds(CUP_SECONDS);
    OptionalWidgets::Show(BetBtn, true);
}

void CasinoDiceManager::Bet() {
    if (!CanBet || !settings) return;
    std::vector<Stakes::Stake> stakes;
    for (const CasinoDiceBetArea* area : BetAreas) stakes.push_back({area->ID, area->betCount});
    Stakes::Bet dice = Stakes::Collect(stakes, settings->limit);
    // With nothing staked there is nothing to send, and the table stays open.
    if (!dice.empty()) start(bet(std::move(dice)));
}

engine::Routine<> CasinoDiceManager::bet(Stakes::Bet dice) {
    // Closed before the request, so the stakes on the table stay the ones that were sent.
    CanBet = false;
    OptionalWidgets::Show(BetBtn, false);
    const Play play = co_await RequestPlay(displayType, &APIData::GetCasinoResult::dice, dice);
    // Nothing was sent, so the stakes are kept and the player can press again.
    if (play == Play::Dropped) {
        CanBet = true;
        OptionalWidgets::Show(BetBtn, true);
        co_return;
    }
    // A failed play skips the show, but the table is still cleared and opened for the next round.
    if (play == Play::Decided) co_await LiftCup();
    ClearAll();
    Ready();
}

engine::Routine<> CasinoDiceManager::LiftCup() {
    // The faces are set while the cup still covers them.
    SetDice(resultData->dice1, resultData->dice2);
    DiceAnimation->crossFade("open", CUP_FADE);
    co_await engine::seconds(CUP_SECONDS);
    // The voice follows the marked sum, the prize below follows the server's amount.
    Say(MarkWinningArea(resultData->dice1 + resultData->dice2) ? win : lose);
    co_await engine::seconds(1);
    if (resultData->amount > 0) FairWidgets::ShowPrize(result, {resultData->id, resultData->amount});
    co_await engine::seconds(2);
}

// A 5 selects the sprite "05".
void CasinoDiceManager::SetDice(int a, int b) {
    Dice1->setSpriteName("0" + std::to_string(a));
    Dice2->setSpriteName("0" + std::to_string(b));
}

// Dice of 3 and 4 look for the area with the ID "7". False means that no area carries the sum.
bool CasinoDiceManager::MarkWinningArea(int sum) {
    for (CasinoDiceBetArea* area : BetAreas) {
        if (area->ID != std::to_string(sum)) continue;
        area->Win();
        return true;
    }
    return false;
}
