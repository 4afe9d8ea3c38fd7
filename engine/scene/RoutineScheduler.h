#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Routine.h"

namespace engine {

class Clock;
class Component;
class RoutineScheduler;

// One started routine.
class Execution : public std::enable_shared_from_this<Execution> {
  public:
    Execution(RoutineScheduler& scheduler, Component& host, Routine<> routine)
        : scheduler(scheduler),
          host(host),
          steps(std::move(routine)) {}

    void resume();
    // Nothing of it goes on after this. A step that is running finishes, then its locals are released.
    void stop();

    bool hasEnded() const { return ended || stopped; }
    bool isOrphan() const { return steps.isOrphan(); }

  private:
    friend class Component;
    friend class RoutineScheduler;

    void end();

    RoutineScheduler& scheduler;
    Component& host;
    Steps steps;
    size_t place = 0;                                // among the routines of its host
    std::vector<std::shared_ptr<Execution>> joined;  // those that go on when this one ends
    bool running = false;
    bool stopped = false;
    bool ended = false;
};

// Resumes routines when their wait is over, in the order in which they began to wait.
class RoutineScheduler {
  public:
    explicit RoutineScheduler(const Clock& clock) : clock(clock) {}

    void resumeWaiting();     // once a frame, behind all motion
    void resumeEndOfFrame();  // once a frame, behind the drawing
    void wait(std::shared_ptr<Execution> execution, Wait wait);
    void clear();

  private:
    struct Waiting {
        std::shared_ptr<Execution> execution;
        Wait wait;
        int frame;  // in which it began to wait
        double since;
    };

    bool testGuarded(const Waiting& waiting) const;
    bool isOver(const Waiting& waiting) const;

    const Clock& clock;
    std::vector<Waiting> waiting;
    std::vector<std::shared_ptr<Execution>> waitingForEnd;
};

}  // namespace engine
