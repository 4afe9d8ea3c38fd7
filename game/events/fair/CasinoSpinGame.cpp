/*
 * Shows the price of a spin and the free plays left today, both read from settings, which must be
 * there first.
 */
#include "game/events/fair/CasinoSpinGame.h"

#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

void CasinoSpinGame::ShowPrice() {
    if (coin_consume) coin_consume->Setup(0, Stuff(CoinID(), settings->consume));
}

void CasinoSpinGame::UpdateCoin() {
    ShowCoins();
    OptionalWidgets::Show(freeDice, HasFreePlay());
    // Without a daily limit freeDice is already hidden, so its count can stay as it is.
    if (!settings->HasDailyLimit(true)) return;
    const std::string key = "x_playForFree_" + std::to_string(static_cast<int>(settings->playLogType));
    OptionalWidgets::Write(freeDiceTimes, Caption::Get(key, settings->RestDailyTimes()));
}
