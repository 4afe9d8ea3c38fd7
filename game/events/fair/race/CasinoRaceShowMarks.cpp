/*
 * Chooses pictures by number: a trap's by its kind, a board entry's by its rank, with bet icons
 * for its units.
 */
#include "game/events/fair/race/CasinoRaceShowMarks.h"

#include "game/events/fair/FairWidgets.h"

void CasinoRaceShowSetTrap::Setup(int n) {
    FairWidgets::ShowOnly(Image, n);
}

void CasinoRaceShowRank::enabled() {
    const auto* entry = Obj ? Obj->get<CasinoRaceShowGetNumber>() : nullptr;
    if (!entry) return;
    FairWidgets::ShowOnly(Image, entry->number);
    FairWidgets::ShowFirst(Bet, entry->bet);
}
