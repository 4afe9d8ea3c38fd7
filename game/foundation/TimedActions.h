#pragma once

#include <functional>

#include "engine/scene/Routine.h"

// Routines that do something later or for a while; start them on a host.
namespace MiscUtilities {

engine::Routine<> DelayedLambda0Arg(float delay, std::function<void()> action);                // in game time
engine::Routine<> DelayedFrameLambda0Arg(std::function<void()> action, int frameCounter = 1);  // at least 1

// Calls `apply` at the end of each frame with how much of `fadeSecond` has passed, from 0 up to 1. Goes by
// real time, so that a fade also ends while the game stands still.
engine::Routine<> Fade(float fadeSecond, std::function<void(float progress)> apply,
                       std::function<void()> finishCallBack);

}  // namespace MiscUtilities
