#pragma once

#include <algorithm>
#include <utility>

#include "engine/scene/Clock.h"
#include "engine/scene/Routine.h"

// The pauses between the attempts of one call: none before the first resend, then ever longer ones. They go
// by real time, since a battle may have stopped the game's.
class ResendPause {
  public:
    engine::Wait Next() {
        const double end = engine::time().realTime() + length;
        length = std::clamp(length * 2, shortest, longest);
        return engine::until([end] { return engine::time().realTime() >= end; });
    }

  private:
    static constexpr double shortest = 0.5;
    static constexpr double longest = 8;

    double length = 0;
};
