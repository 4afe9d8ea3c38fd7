/*
 * Moves a number towards its target in frames, with big steps at first and smaller ones near the
 * end.
 */
#include "game/ui/effects/values/NumAnimation.h"

#include <algorithm>

#include "engine/base/Rounding.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/ui/cards/OptionalWidgets.h"

void NumAnimation::Setup(int t) {
    current = 0;
    target = t;
    object()->setActive(true);
    ForceUpdateUI();  // with a target of 0 no frame would
}

void NumAnimation::ForceUpdateUI() {
    OptionalWidgets::Write(num, std::to_string(current));
}

void NumAnimation::enabled() {
    if (!num) num = object()->get<engine::Label>();
}

void NumAnimation::frame() {
    if (!num) return object()->setActive(false);
    if (current == target) return;
    // In 64 bits, because two ints can lie further apart than an int can hold.
    const int64_t rest = std::abs(int64_t{target} - current);
    // With a rest of 1000 and a gap of 5 the part is 200; a speed of 5000 over 0.02 seconds gives
    // 100, so 200 wins. The 1 keeps very short frames moving.
    const int64_t step =
        std::max<int64_t>({rest / std::max(gap, 1), engine::cut(engine::time().frameTime * speed), 1});
    if (step >= rest) {
        current = target;
        return ForceUpdateUI();
    }
    ForceUpdateUI();
    current = static_cast<int>(current < target ? current + step : current - step);
}
