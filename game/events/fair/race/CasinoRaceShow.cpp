/*
 * Stages a race around a given winner. Setup() stores the outcome, draws a plan of traps and
 * ranks, and starts each runner with its part of the plan. BtnClick() later passes the same ranks
 * and the stored outcome to the finish, and Back() closes the show and calls the stored callback.
 */
#include "game/events/fair/race/CasinoRaceShow.h"

#include "game/events/fair/race/TweenPositionRace.h"
#include "game/masterdata/cards/CardData.h"

void CasinoRaceShow::Setup(int unitsOnWinner, const CasinoResult& outcome, int winIdx,
                           const std::vector<engine::Ref<CasinoRaceItem>>& competitors,
                           const std::vector<CasinoData::Race>& casinoDatas, engine::Handler<> callback) {
    acutualbetCount = unitsOnWinner;
    resultData = outcome;
    CB = std::move(callback);
    isForceDestroy = true;
    // Has to come before the runners start, as StartRunner() reads the plan.
    RandomRank(winIdx);
    for (int runner = 0; runner < RacePlan::runners; ++runner)
        StartRunner(runner, casinoDatas.at(runner).id, competitors.at(runner)->Table->acutualbetCount);
}

void CasinoRaceShow::RandomRank(int winIdx) {
    plan = RacePlan::Arrange(RacePlan::DrawTraps(rnd), winIdx);
    size_t marker = 0;
    // The markers are numbered on across the lanes: at three traps a lane, runner 1 has markers 3
    // to 5.
    for (const RacePlan::Lane& lane : plan.n)
        for (const int kind : lane) trap.at(marker++)->Setup(kind);
}

void CasinoRaceShow::StartRunner(int runner, int cardID, int unitsStaked) {
    MyUnitSprite* onTrack = teammates.at(runner);
    MyUnitSprite* onBoard = teammates.at(runner + RacePlan::runners);
    for (MyUnitSprite* figure : {onTrack, onBoard}) {
        figure->Setup_btChar_spine(CardData::GetDataInfo(cardID));
        figure->object()->setActive(true);
    }
    // Ranks in the plan count from 1 and the board's from 0, so the winner is stored as 0.
    onBoard->object()->get<CasinoRaceShowGetNumber>()->GetNumber(plan.rank[runner] - 1, unitsStaked);

    const RacePlan::Lane& lane = plan.n[runner];
    auto* run = onTrack->object()->get<TweenPositionRace>();
    run->SetNumber(lane[0], lane[1], lane[2], plan.rank[runner], plan.LastRank());
    run->SetupCard();
}

void CasinoRaceShow::BtnClick() {
    // Both the button and the last runner's arrival lead here, so the second call is ignored.
    if (Fin->object()->isActive()) return;
    // Filled before the activation below, because the finish reads both fields in enabled().
    Fin->resultData = resultData;
    Fin->acutualbetCount = acutualbetCount;
    Fin->object()->setActive(true);
    Fin->Sort(plan.rank);
    Show->setActive(false);
}

void CasinoRaceShow::Back() {
    // Closed first: should the betting screen have to close too, the stack is left in order.
    const engine::Handler<> leave = CB;
    // The callback was copied out first, so it can still be called should closing destroy this
    // object.
    Close();
    leave();
}
