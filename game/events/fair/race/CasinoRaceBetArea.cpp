/*
 * Counts the touches on one runner as icons and as units, and redraws the icons.
 */
#include "game/events/fair/race/CasinoRaceBetArea.h"

#include "game/events/fair/FairWidgets.h"
#include "game/events/fair/race/CasinoRaceManager.h"

void CasinoRaceBetArea::RaiseBet() {
    if (!CasinoRaceManager::CanBet) return;
    // Each count has its own ceiling: with a limit of 2, three touches give 3 icons but 2 units.
    betCount = std::min(betCount + 1, MOST_ICONS);
    if (acutualbetCount < limit) ++acutualbetCount;
    Display();
}

void CasinoRaceBetArea::Display() {
    FairWidgets::ShowFirst(BetsIcons, betCount);
}

void CasinoRaceBetArea::Clear() {
    betCount = acutualbetCount = 0;
    Display();
}

void CasinoRaceBetArea::Win() {
    OptionalWidgets::Show(WinObject, true);
}
