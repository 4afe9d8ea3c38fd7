/*
 * Shows the prize on being enabled and sets the figures on their places.
 */
#include "game/events/fair/race/CasinoRaceShowFin.h"

#include "game/events/fair/FairWidgets.h"

void CasinoRaceShowFin::enabled() {
    // The amount is per unit: 3 units at 40 make a prize of 120.
    if (resultData.amount > 0)
        FairWidgets::ShowPrize(result, {resultData.id, acutualbetCount * resultData.amount});
}

void CasinoRaceShowFin::Sort(const RacePlan::Ranks& rank) {
    const RacePlan::Ranks SortRank = RacePlan::Places(rank);
    // Places count from 1, so with the default positions place 2 stands at x -200.
    for (size_t runner = 0; runner < std::min(spine.size(), SortRank.size()); ++runner)
        spine[runner]->setLocalPosition({Position.at(SortRank[runner] - 1), 200, 0});
}
