#pragma once

#include <cstdint>
#include <optional>

#include "engine/base/Date.h"

namespace engine {

// The times that a frame works with. They stand still within a frame, except for real time and the device's
// date, which are read live until a test sets them; from then on they move with the frames.
class Clock {
  public:
    double gameTime = 0;          // seconds, scaled; waits, tweens and delayed calls go by it
    float frameTime = 0;          // how far this frame moved game time
    double unscaledTime = 0;      // what game time would be at a time scale of 1; menus move by it
    float unscaledFrameTime = 0;  // how long this frame took
    int frameNumber = 0;

    float timeScale() const { return scale; }
    void setTimeScale(float scale);

    // Whether so much game time has passed since a moment of it. Everything that lasts a while asks here, so
    // that waits and tweens of one length end in the same frame.
    bool hasPassed(double seconds, double since) const { return covers(gameTime - since, seconds); }
    static bool covers(double passed, double seconds) { return passed >= seconds - 1e-6; }

    double realTime() const;  // seconds since the start; runs on while the device sleeps
    void setRealTime(double seconds);
    DateTime now() const;  // of the device
    void setNow(DateTime date);

    // `longest` limits the game time of one frame.
    void advance(double seconds, double longest);

  private:
    float scale = 1;
    std::optional<double> setTime;
    std::optional<DateTime> setDate;
};

// The clock of the current runtime.
Clock& time();

}  // namespace engine
