#pragma once

#include "game/events/fair/CasinoGame.h"
#include "game/events/fair/race/CasinoRaceItem.h"
#include "game/events/fair/rules/Stakes.h"
#include "game/ui/lists/BaseScrollView.h"

// The betting screen of the race. It opens the show for each outcome, and fetches new runners after it.
class CasinoRaceManager : public CasinoGame {
  public:
    inline static bool CanBet = false;  // the runners' tables take touches

    void enabled() override;
    void frame() override;

    void Setup();
    void Bet();
    void ClearAll();

  private:
    engine::Routine<> LoadRunners();
    engine::Routine<> RefreshUI();
    bool SetupRow(int index, const CasinoData::Race& runner, BaseScrollViewObject& row);
    void EnableButtons(bool areUsable);

    engine::Routine<> bet(Stakes::Bet cardList);
    bool CanShow(const CasinoResult& outcome) const override { return IndexOf(outcome.cardID) >= 0; }
    int IndexOf(int cardID) const;  // among the competitors; -1 for none
    void LogOutcome(int winner) const;
    void OpenShow();

    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<UIButton> BetButton, UnBetButton;
    engine::Ref<engine::Label> BetTotal;
    std::vector<engine::Ref<CasinoRaceItem>> competitors;  // in the order of the table
    std::vector<CasinoData::Race> casinoDatas;
    int OneBetCoin = 0;

    FIELDS(CasinoRaceManager, CasinoGame, scrollView, BetButton, UnBetButton, BetTotal)
    ACTIONS(Bet, ClearAll)
};
