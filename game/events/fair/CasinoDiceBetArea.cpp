/*
 * Counts the units staked on one sum, which CasinoDiceManager reads for the total and the bet and
 * clears after the round.
 */
#include "game/events/fair/CasinoDiceBetArea.h"

#include "game/events/fair/CasinoDiceManager.h"
#include "game/events/fair/FairWidgets.h"

void CasinoDiceBetArea::RaiseBet() {
    if (!CasinoDiceManager::CanBet) return;
    // At 10 units a further touch changes nothing.
    betCount = std::min(betCount + 1, MOST_UNITS);
    Display();
}

void CasinoDiceBetArea::Display() {
    FairWidgets::ShowFirst(BetsIcons, betCount);
}

void CasinoDiceBetArea::Clear() {
    betCount = 0;
    Display();
    OptionalWidgets::Show(WinObject, false);
}

void CasinoDiceBetArea::Win() {
    OptionalWidgets::Show(WinObject, true);
}
