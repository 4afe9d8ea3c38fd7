/*
 * Animates a number or a miss over a unit. Setup or SetupMiss chooses what is seen and starts
 * cycle, which holds the board for a moment, lets it rise and fade, and destroys it; meanwhile
 * frame counts the number up.
 */
#include "game/battle/legacy/screen/DamageBoard.h"

#include <algorithm>

#include "engine/base/Rounding.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/motion/TweenPosition.h"
#include "engine/motion/TweenScale.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"
#include "game/battle/legacy/units/BattlePace.h"

void DamageBoard::Setup(int v) {
    Damage->setText("");
    targetNum = v;
    currentNum = 0;
    Miss->object()->setActive(false);
    start(cycle());
}

void DamageBoard::SetupMiss() {
    Damage->setText("");
    // The number has to be switched off as a whole, because frame goes on writing to its label
    // during a miss too.
    for (engine::Object* part : {Elemental->object(), Damage->object(), CriticalObject.get()})
        part->setActive(false);
    AtBattlePace(engine::TweenScale::begin(Miss->object(), 0.2f, glm::vec3(1)));
    start(cycle());
}

// In about a quarter of a second, and by at least 1 a frame. A loss by a buff is negative and stands at once.
void DamageBoard::frame() {
    const int64_t step =
        engine::cut(engine::time().frameTime * static_cast<float>(std::max(targetNum, 0)) * 4);
    // At 60 frames a second a target of 200 grows by 13 + 1 a frame and is reached in 15 frames.
    // The sum is taken in 64 bits so that a huge target cannot overflow before the cap.
    currentNum = static_cast<int>(std::min<int64_t>(targetNum, currentNum + step + 1));
    Damage->setText(std::to_string(currentNum));
}

engine::Routine<> DamageBoard::cycle() {
    co_await engine::nextFrame();
    co_await engine::seconds(0.75);
    AtBattlePace(
        engine::TweenPosition::begin(object(), 0.25f, object()->localPosition() + glm::vec3(0, 250, 0)));
    // Rising and fading start together and last as long as the wait that follows, after which the
    // object goes.
    AtBattlePace(engine::TweenAlpha::begin(object(), 0.25f, 0));
    co_await engine::seconds(0.25);
    object()->destroy();
}
