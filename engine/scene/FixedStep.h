#pragma once

namespace engine {

constexpr double FIXED_STEP = 0.02;  // seconds of game time from one `fixedStep` hook to the next

}  // namespace engine
