#pragma once

#include <vector>

#include "engine/motion/Curve.h"
#include "engine/motion/timeline/TimelineMixer.h"

// The timeline track "SpineDissolveTrack", which lets a figure with a SpineDissolveController crumble:
//
//     {"name": "Fade", "kind": "Custom", "mixer": "SpineDissolveTrack",
//      "clips": [{"start": 1, "duration": 0.5, "values": {"tweenType": "Harmonic"}}]}

// The values of one clip.
struct SpineDissolveBehaviour {
    enum class TweenType { Linear = 0, Deceleration = 1, Harmonic = 2, Custom = 3 };

    float startValue = -50;  // whole
    float endValue = 30;     // gone
    TweenType tweenType = TweenType::Linear;
    engine::Curve customCurve = engine::Curve::line();

    float EvaluateCurrentCurve(float time) const;
    bool IsCustomCurveNormalised() const;

    FIELDS(SpineDissolveBehaviour, void, startValue, endValue, tweenType, customCurve)
};
ENUM_NAMES(SpineDissolveBehaviour::TweenType, Linear, Deceleration, Harmonic, Custom)

// Between clips the value stays where it is.
class SpineDissolveMixerBehaviour : public engine::TimelineMixer {
  public:
    explicit SpineDissolveMixerBehaviour(const engine::TimelineTrack& track);

    void mix(engine::Object& bound, std::span<const Input> inputs) override;

  private:
    std::vector<SpineDissolveBehaviour> clips;
};
