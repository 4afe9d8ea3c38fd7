#pragma once

#include <vector>

#include "game/events/fair/race/CasinoRaceItem.h"
#include "game/events/fair/race/CasinoRaceShowFin.h"
#include "game/events/fair/race/CasinoRaceShowMarks.h"
#include "game/events/fair/rules/RacePlan.h"
#include "game/ui/screens/UIViewFlow.h"

// Plays a race whose winner is known. It only plans the race and starts the runners: from there on the
// finished events of the template's TweenPositionRace lead from trap to trap and to the finish. One object
// serves one race.
class CasinoRaceShow : public UIViewFlow {
  public:
    // `acutualbetCount` are the units on the winner. `callback` runs when the player leaves.
    void Setup(int acutualbetCount, const CasinoResult& resultData, int winIdx,
               const std::vector<engine::Ref<CasinoRaceItem>>& competitors,
               const std::vector<CasinoData::Race>& casinoDatas, engine::Handler<> callback);
    void BtnClick();  // shows the finish, once
    void Back();

  private:
    void RandomRank(int winIdx);
    void StartRunner(int runner, int cardID, int unitsStaked);

    std::vector<engine::Ref<MyUnitSprite>> teammates;      // the runners on the track, then on the rank board
    std::vector<engine::Ref<CasinoRaceShowSetTrap>> trap;  // runner by runner
    engine::Ref<engine::Object> Show;
    engine::Ref<CasinoRaceShowFin> Fin;

    engine::SeededRandom rnd{engine::generalRandom().range(0, 1 << 30)};
    RacePlan plan;
    CasinoResult resultData;
    int acutualbetCount = 0;
    engine::Handler<> CB;

    FIELDS(CasinoRaceShow, UIViewFlow, teammates, trap, Show, Fin)
    ACTIONS(BtnClick, Back)
};
