#pragma once

// One spin of the wheel: four turns and a part of a fifth, slowing down during the first second.
class WheelTurn {
  public:
    explicit WheelTurn(float normalize) : angleLeft(normalize * 360 + 1440) {}

    float Step(float frameTime);  // the degrees of this frame; the last step is exactly what is left
    bool HasStopped() const { return hasStopped; }

  private:
    float slowingLeft = 1;  // seconds
    float angleLeft;
    bool hasStopped = false;
};
