#pragma once

#include "engine/motion/TweenPosition.h"
#include "game/events/fair/rules/RacePlan.h"

// Moves a runner, a trap or the track along x at a steady speed. The template chains its operations through
// the finished events:
//
//     a runner's    SetupMap on the track, SetupTrap on each of its traps, its own EndWait
//     a trap's      TouchTrap on the runner, and only then its own TrapGoToCard
//     the track's   SetupEnd on every runner
//
// Every run of a tween raises the same event, so each operation tells by a `round` whether it is meant.
class TweenPositionRace : public engine::TweenBetween<glm::vec3> {
  public:
    void SetNumber(int num1, int num2, int num3, int r, int lastRank);
    void Setup(float x, float s, float d);  // by x from `from`, at `speed` times s, after the delay d

    void SetupCard();  // the run from the start
    void SetupMap();
    void SetupTrap();
    void TrapGoToCard(engine::Object* trap);
    void TouchTrap(engine::Object* trap);
    void SetupEnd();  // the run to the finish
    void EndWait();

    static engine::TweenPosition* Begin(engine::Object* go, float duration, const glm::vec3& pos,
                                        bool worldSpace = false) {
        return engine::TweenPosition::begin(go, duration, pos, worldSpace);
    }
    void SetStartToCurrentValue() { from = value(); }
    void SetEndToCurrentValue() { to = value(); }
    void SetCurrentValueToStart() { setValue(from); }
    void SetCurrentValueToEnd() { setValue(to); }

    glm::vec3 value() const override { return worldSpace ? object()->position() : object()->localPosition(); }
    void setValue(const glm::vec3& position) override;

  private:
    static TweenPositionRace& Of(const engine::Object* object) { return *object->get<TweenPositionRace>(); }
    void MoveBy(float x, float s = 1);
    void MoveTo(float x) { MoveBy(x - myself->localPosition().x); }
    void Animate(const std::string& animation) const;
    engine::Routine<> ShowFinishSoon();

    RacePlan::Lane n{};  // a runner's traps
    int i = 0;           // the next of them
    float speed = 250;
    int round = 0;  // of a runner: 1 on its way to the finish; of a trap: 1 near its runner, 2 touched
    int rank = 0;
    int minx = 0;                        // the last rank of the race
    engine::Ref<engine::Object> myself;  // whose place is read
    engine::Ref<engine::Object> card;    // the runner that this works for
    engine::Ref<engine::Object> Root;    // has the CasinoRaceShow
    bool worldSpace = false;

    FIELDS(TweenPositionRace, Tween, speed, myself, card, Root, from, to, worldSpace)
    ACTIONS(SetupCard, SetupMap, SetupTrap, TrapGoToCard, TouchTrap, SetupEnd, EndWait)
};
