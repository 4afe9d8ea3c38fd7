/*
 * Takes the stakes for a race and sends them off. Setup() loads the runners, a row is made for
 * each, and CanBet then opens their tables to touches. Bet() collects the units from the tables,
 * bet() waits for the outcome, and a decided race is handed to the show. When the player leaves
 * the show, its callback runs Setup() again for the next race.
 */
#include "game/events/fair/race/CasinoRaceManager.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/events/fair/race/CasinoRaceShow.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/ScreenName.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

void CasinoRaceManager::enabled() {
    CasinoGame::enabled();
    Setup();
}

void CasinoRaceManager::Setup() {
    isForceDestroy = true;
    // Shared by all the tables through the static flag, and closed until the rows are ready. It
    // stays closed if the campaign or the runners can't be had.
    CanBet = false;
    if (!FindCampaign(&CampaignInfo::race)) return;
    OneBetCoin = settings->consume;
    EnableButtons(false);
    ShowCoins();
    start(LoadRunners());
}

engine::Routine<> CasinoRaceManager::LoadRunners() {
    const auto table = co_await RequestTable<CasinoData::Race>(RacePlan::runners);
    if (!table) co_return;
    casinoDatas = *table;
    co_await RefreshUI();
}

engine::Routine<> CasinoRaceManager::RefreshUI() {
    // SetupRow() appends, so runners of the last race would otherwise still be counted.
    competitors.clear();
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    const auto setup = [this](int index, const CasinoData::Race& runner, BaseScrollViewObject* row,
                              bool& res) { res = SetupRow(index, runner, *row); };
    co_await scrollView->ShowList(casinoDatas, setup, {}, ScrollTarget::Start);
    ShowCoins();
    CanBet = true;
}

bool CasinoRaceManager::SetupRow(int index, const CasinoData::Race& runner, BaseScrollViewObject& row) {
    auto* item = row.object()->get<CasinoRaceItem>();
    if (!item) {
        engine::logWarning("Didn't attach UISkillInfo, skip show: " + std::to_string(runner.id));
        return false;
    }
    item->SetupUID(engine::compose("{0:000000}", index));
    item->Setup(runner, index);
    item->Table->limit = Stakes::MostUnits(settings->limit, settings->consume);
    // The show pairs competitors[i] with casinoDatas[i], so rows have to be added in the table's
    // order.
    competitors.emplace_back(item);
    return true;
}

void CasinoRaceManager::frame() {
    int64_t units = 0;
    for (const CasinoRaceItem* runner : competitors) units += runner->Table->acutualbetCount;
    // Only switches the buttons on, at the first unit; ClearAll() and bet() switch them off.
    if (units > 0 && CanBet && !BetButton->isEnabled()) EnableButtons(true);
    // With 3 units at 50 coins each the label gets 150.
    OptionalWidgets::Write(BetTotal, Caption::Get("2_lobby_casino_race_bet", units * OneBetCoin));
}

void CasinoRaceManager::EnableButtons(bool areUsable) {
    OptionalWidgets::Enable(BetButton, areUsable);
    OptionalWidgets::Enable(UnBetButton, areUsable);
}

void CasinoRaceManager::ClearAll() {
    for (CasinoRaceItem* runner : competitors) runner->Table->Clear();
    EnableButtons(false);
    CanBet = true;
}

void CasinoRaceManager::Bet() {
    if (!CanBet || !settings) return;
    std::vector<Stakes::Stake> stakes;
    for (const CasinoRaceItem* runner : competitors)
        stakes.push_back({runner->Table->ID, runner->Table->acutualbetCount});
    Stakes::Bet cardList = Stakes::Collect(stakes, settings->limit, OneBetCoin);
    // With nothing staked no request is sent.
    if (!cardList.empty()) start(bet(std::move(cardList)));
}

engine::Routine<> CasinoRaceManager::bet(Stakes::Bet cardList) {
    CanBet = false;
    EnableButtons(false);
    const Play play = co_await RequestPlay("Race", &APIData::GetCasinoResult::race, cardList);
    CanBet = true;
    // A dropped request keeps the stakes. As CanBet is set again and there are units, frame()
    // turns the buttons back on.
    if (play == Play::Dropped) co_return;
    if (play == Play::Decided) OpenShow();  // which reads the stakes
    ClearAll();
    ShowCoins();
}

int CasinoRaceManager::IndexOf(int cardID) const {
    // Compared as text, because the row stored the card's number as a string.
    for (int i = 0; i < std::ssize(competitors); ++i)
        if (competitors[i]->Table->ID == std::to_string(cardID)) return i;
    return -1;
}

void CasinoRaceManager::LogOutcome(int winner) const {
    for (const CasinoRaceItem* runner : competitors)
        engine::logInfo(runner->Table->ID.empty() ? "有一個出問題" : "x.Table.ID = " + runner->Table->ID);
    engine::logInfo(engine::compose("從伺服器收到的ID是: {0}", resultData->cardID));
    engine::logInfo(engine::compose("獲勝的是{0}號!", winner));
    if (resultData->amount <= 0) return;
    // `winner` must be a valid index. CanShow() makes sure of it with the same IndexOf(), so -1
    // isn't expected here.
    const int64_t units = competitors[winner]->Table->acutualbetCount;
    engine::logInfo(engine::compose("你賺到了{0}元", units * resultData->amount));
}

void CasinoRaceManager::OpenShow() {
    const int winner = IndexOf(resultData->cardID);
    LogOutcome(winner);
    const ScreenName name = ScreenName::ByConfig("2_lobby_casino", "_race_show");
    LobbyMode* lobby = LobbyMode::instance();
    engine::Object* screen = lobby ? lobby->OpenUI(name.bundle, name.asset, true, false) : nullptr;
    auto* show = screen ? screen->get<CasinoRaceShow>() : nullptr;
    if (!show) return;
    // Hands over the units on the winner, since the prize is paid for each unit.
    show->Setup(competitors[winner]->Table->acutualbetCount, *resultData, winner, competitors, casinoDatas,
                [self = engine::Ref<CasinoRaceManager>(this)] {
                    // The betting screen may be gone by the time the player leaves the show, so
                    // the reference is tested first.
                    if (self) self->Setup();
                });
}
