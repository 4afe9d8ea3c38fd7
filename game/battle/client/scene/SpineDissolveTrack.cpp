/*
 * Registers the track's mixer under its name and turns the clips' progress into one dissolve
 * value. The mixer's constructor reads the settings of each clip once, in the track's order; mix()
 * then eases each active clip's progress, blends the results by weight and writes the sum to the
 * bound figure's SpineDissolveController.
 */
#include "game/battle/client/scene/SpineDissolveTrack.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Log.h"
#include "engine/motion/MotionText.h"
#include "engine/scene/Object.h"
#include "game/ui/figures/SpineDissolveController.h"

namespace {

const engine::CustomTrack<SpineDissolveMixerBehaviour> spineDissolveTrack("SpineDissolveTrack");

bool KeyIsAt(const engine::CurveKey& key, float place) {
    constexpr float tolerance = 1e-6f;
    return std::abs(key.time - place) < tolerance && std::abs(key.value - place) < tolerance;
}

}  // namespace

bool SpineDissolveBehaviour::IsCustomCurveNormalised() const {
    // Only the two end keys are checked. Keys between them may leave the range from 0 to 1, which
    // mix() clamps.
    const std::vector<engine::CurveKey>& keys = customCurve.keys;
    return !keys.empty() && KeyIsAt(keys.front(), 0) && KeyIsAt(keys.back(), 1);
}

float SpineDissolveBehaviour::EvaluateCurrentCurve(float time) const {
    constexpr float k_RightAngleInRads = std::numbers::pi_v<float> / 2;
    // In the order of TweenType, whose number is the index here. Custom is 3, just past the end,
    // and so falls through to the clip's own curve.
    static const engine::Curve curves[] = {
        engine::Curve::line(), engine::Curve({{0, 0, -k_RightAngleInRads, k_RightAngleInRads}, {1, 1, 0, 0}}),
        engine::Curve::easeInOut()};
    const auto known = static_cast<size_t>(tweenType);
    if (known < std::size(curves)) return curves[known].at(time);
    if (IsCustomCurveNormalised()) return customCurve.at(time);
    engine::logError("Custom Curve is not normalised.  Curve must start at 0,0 and end at 1,1.");
    // Progress 0 keeps the clip at its startValue.
    return 0;
}

SpineDissolveMixerBehaviour::SpineDissolveMixerBehaviour(const engine::TimelineTrack& track) {
    for (const engine::TimelineClip& clip : track.clips) {
        // Added even for a clip without values, which then runs from -50 to 30, because mix()
        // finds the settings by the input's index.
        SpineDissolveBehaviour& values = clips.emplace_back();
        if (!clip.values.isNone())
            engine::readMotionText(clip.values, engine::typeOf<SpineDissolveBehaviour>, &values, track.name);
    }
}

void SpineDissolveMixerBehaviour::mix(engine::Object& bound, std::span<const Input> inputs) {
    auto* controller = bound.get<SpineDissolveController>();
    if (!controller) return;
    double sum = 0, weight = 0;
    for (size_t i = 0; i < inputs.size(); i++) {
        if (inputs[i].weight <= 0) continue;
        // A clip without length counts as finished, which also avoids a division by zero.
        const double passed = inputs[i].duration > 0 ? inputs[i].time / inputs[i].duration : 1;
        const float part = std::clamp(clips[i].EvaluateCurrentCurve(static_cast<float>(passed)), 0.0f, 1.0f);
        sum += inputs[i].weight * std::lerp(clips[i].startValue, clips[i].endValue, part);
        weight += inputs[i].weight;
    }
    // Whatever weight the clips leave over goes to the present value. One clip at weight 0.5 and
    // value 30 over a present -50 gives 15 - 25 = -10; with no active clip the value stays
    // unchanged.
    controller->animationValue = static_cast<float>(sum + controller->animationValue * (1 - weight));
}
