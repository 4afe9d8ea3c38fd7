#pragma once

#include "game/events/fair/CasinoGame.h"

// Base of the wheel and the slot machine: a spin has one price, and so many a day are free.
class CasinoSpinGame : public CasinoGame {
  protected:
    void ShowPrice();
    virtual void UpdateCoin();  // and the free plays
    bool HasFreePlay() const { return settings->HasDailyLimit(true) && settings->RestDailyTimes() > 0; }

  private:
    engine::Ref<engine::Object> freeDice;
    engine::Ref<engine::Label> freeDiceTimes;
    engine::Ref<UITemplateCard> coin_consume;

    FIELDS(CasinoSpinGame, CasinoGame, freeDice, freeDiceTimes, coin_consume)
};
