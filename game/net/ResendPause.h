#pragma once

#include <algorithm>
#include <utility>

#include "engine/scene/Clock.h"
#include "engine/scene/Routine.h"

// Pauses go by real time, since a battle may have stopped the game's.
inline engine::Wait UntilRealTime(double end) {
    return engine::until([end] { return engine::time().realTime() >= end; });
}

// Between the attempts of one call: none before the first resend, then ever longer ones.
class ResendPause {
  public:
    static constexpr double shortest = 0.5;
    static constexpr double longest = 8;

    engine::Wait Next() {
        const double end = engine::time().realTime() + length;
        length = std::clamp(length * 2, shortest, longest);
        return UntilRealTime(end);
    }

  private:
    double length = 0;
};
