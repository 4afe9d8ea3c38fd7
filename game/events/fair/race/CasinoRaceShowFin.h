#pragma once

#include <vector>

#include "game/events/fair/rules/RacePlan.h"
#include "game/net/apidata/CasinoResult.h"
#include "game/ui/cards/UITemplateCard.h"

// The finish of a race: the podium and the prize. It is filled before it is shown.
class CasinoRaceShowFin : public engine::Component {
  public:
    CasinoResult resultData;
    int acutualbetCount = 0;  // units on the winner

    void enabled() override;
    void Sort(const RacePlan::Ranks& rank);

  private:
    engine::Ref<UITemplateCard> result;
    std::vector<engine::Ref<engine::Object>> spine;   // the figures, by runner
    std::vector<int> Position{-600, -200, 200, 600};  // the x of each place

    FIELDS(CasinoRaceShowFin, engine::Component, result, spine, Position)
};
