#pragma once

#include "engine/motion/ClipPlayer.h"
#include "game/events/fair/CasinoDiceBetArea.h"
#include "game/events/fair/CasinoGame.h"
#include "game/events/fair/rules/Stakes.h"

// The dice table: the player stakes on sums of two dice, and the cup is lifted.
class CasinoDiceManager : public CasinoGame {
  public:
    inline static bool CanBet = false;  // the areas take touches

    void enabled() override;
    void frame() override;

    void Bet();
    void ClearAll();

  private:
    engine::Routine<> LoadRates();
    void Ready();
    engine::Routine<> pre();
    engine::Routine<> bet(Stakes::Bet dice);
    engine::Routine<> LiftCup();
    void SetDice(int a, int b);
    bool MarkWinningArea(int sum);

    engine::Ref<engine::ClipPlayer> DiceAnimation;
    engine::AssetPtr<engine::Clip> AnimationPre, AnimationOpen;
    engine::Ref<engine::Sprite> Dice1, Dice2;
    std::vector<engine::Ref<CasinoDiceBetArea>> BetAreas;  // in the order of the server's table
    engine::Ref<engine::Label> BetTotal, CoinTotal;
    engine::Ref<engine::Object> BetBtn;
    Voices open, win, lose;
    engine::Ref<UITemplateCard> result;
    int OneBetCoin = 100;
    std::vector<CasinoData::Dice> casinoDatas;

    FIELDS(CasinoDiceManager, CasinoGame, DiceAnimation, AnimationPre, AnimationOpen, Dice1, Dice2, BetAreas,
           BetTotal, CoinTotal, BetBtn, open, win, lose, result)
    ACTIONS(Bet, ClearAll)
};
