/*
 * Moves the pieces of a race in a chain of tweens, each step starting the next move. A runner gets
 * its traps and rank from SetNumber() before SetupCard() sets it running. The `round` counters
 * tell a step whether its turn has come, so events that arrive early or twice are passed over. The
 * runner ranked last finally opens the finish.
 */
#include "game/events/fair/race/TweenPositionRace.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "game/events/fair/race/CasinoRaceShow.h"
#include "game/foundation/ProjectConfig.h"

namespace {

constexpr float START_RUN = 750;
constexpr float TRACK_END = -4335, FINISH = 850;
constexpr float TRAP_NEAR = 500, TRAP_TOUCHING = 100;  // ahead of the runner

}  // namespace

void TweenPositionRace::SetNumber(int num1, int num2, int num3, int r, int lastRank) {
    n = {num1, num2, num3};
    rank = r;
    minx = lastRank;
}

// Starts at from.x, which the caller must have set. The time is distance over speed: 750 at speed
// 500 and factor 1 takes 1.5 seconds, at factor 2 half of that.
void TweenPositionRace::Setup(float x, float s, float d) {
    const glm::vec3 place = myself->localPosition();
    from = {from.x, place.y, place.z};
    to = {from.x + x, place.y, place.z};
    delay = d;
    duration = std::abs(x) / (speed * s);
    restart();
}

void TweenPositionRace::MoveBy(float x, float s) {
    // Without this the piece would jump back to the start of its previous move.
    from.x = myself->localPosition().x;
    Setup(x, s, 0);
}

void TweenPositionRace::SetupCard() {
    Animate(ProjectConfig::SD_ANIMATE_NAME_MOVE);
    MoveBy(START_RUN);
}

void TweenPositionRace::SetupMap() {
    // The runner's round is 0 until SetupEnd() raises it, after which neither the map nor the
    // traps get a new move from here.
    if (Of(card).round == 0) MoveTo(TRACK_END);
}

void TweenPositionRace::SetupTrap() {
    // With the runner at x 200 the trap heads for 700.
    if (Of(card).round == 0) MoveTo(card->localPosition().x + TRAP_NEAR);
}

void TweenPositionRace::TrapGoToCard(engine::Object* trap) {
    // A trap's round goes from 0, coming near, to 1, closing in, to 2, used up.
    if (Of(trap).round != 0) return;
    MoveTo(card->localPosition().x + TRAP_TOUCHING);
    ++Of(trap).round;
}

void TweenPositionRace::TouchTrap(engine::Object* trap) {
    if (Of(trap).round != 1) return;
    // Takes the runner's next trap number, num1 at the first touch and num2 at the second. The
    // check above keeps a repeated event from using up another.
    MoveBy(RacePlan::Push(n.at(i++)), 2);
    trap->setActive(false);
    ++Of(trap).round;
}

void TweenPositionRace::SetupEnd() {
    ++Of(card).round;
    MoveTo(FINISH);
}

void TweenPositionRace::EndWait() {
    // Moves that finish before SetupEnd() has run are not the arrival.
    if (Of(card).round != 1) return;
    Animate(ProjectConfig::SD_ANIMATE_NAME_IDLE);
    // `minx` holds the last rank, so only the last runner in opens the finish.
    if (Of(card).rank == minx) start(ShowFinishSoon());
}

engine::Routine<> TweenPositionRace::ShowFinishSoon() {
    co_await engine::seconds(2);
    // Has no effect if the player opened the finish during the two seconds.
    Root->get<CasinoRaceShow>()->BtnClick();
}

void TweenPositionRace::Animate(const std::string& animation) const {
    const auto* runner = card->get<MyUnitSprite>();
    if (engine::Skeleton* figure = runner ? runner->GetBattleFigure() : nullptr)
        figure->setAnimation(animation);
}

void TweenPositionRace::setValue(const glm::vec3& position) {
    if (worldSpace) return object()->setPosition(position);
    auto* rect = object()->get<engine::Widget>();
    if (!rect || !rect->anchors().areUsed()) return object()->setLocalPosition(position);

    // Anchors would pull the widget back, so they move.
    const glm::vec3 way = position - object()->localPosition();
    // Opposite edges shift by the same amount, so the size is kept: going from x 100 to 130 adds
    // 30 to both left and right.
    engine::Anchors anchors = rect->anchors();
    for (engine::AnchorEdge* edge : {&anchors.left, &anchors.right}) edge->offset += way.x;
    for (engine::AnchorEdge* edge : {&anchors.bottom, &anchors.top}) edge->offset += way.y;
    rect->setAnchors(anchors);
    rect->updateAnchors();
}
