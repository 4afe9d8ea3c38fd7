/*
 * Adds up frame times and, past nine seconds, switches the skeleton's animation and disables
 * itself.
 */
#include "game/shell/title/TitleAnimation.h"

#include "engine/scene/Clock.h"

void TitleAnimation::frame() {
    constexpr double FIRST_ANIMATION_SECONDS = 9;
    t += engine::time().frameTime;
    if (t <= FIRST_ANIMATION_SECONDS || !sa) return;
    sa->setAnimation("TA02");
    setEnabled(false);
}
