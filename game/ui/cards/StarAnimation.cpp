/*
 * Draws a row of stars by switching each star's objects on or off from its index alone.
 */
#include "game/ui/cards/StarAnimation.h"

#include "game/ui/cards/OptionalWidgets.h"

using namespace OptionalWidgets;

void StarAnimation::enabled() {
    if (!reach) Show(this, false);
}

void StarAnimation::Draw(bool isShown, bool isReach, bool isNew) {
    Show(reach, isReach);
    // Comes after `reach`, which may stand on the same object, so that isShown has the last word
    // there.
    Show(this, isShown);
    Show(reach_new, isReach && isNew);
}

void StarAnimation::SetActive(bool isActive) {
    Show(reach, isActive);
    Show(this, isActive);
}

void StarAnimation::AutoInitializeList(engine::Container* grid, const List& stars, int max, int starSize,
                                       int origSize) {
    // With max 5, starSize 3 and origSize 2, stars 0 to 2 are filled, star 2 is marked new, and 3
    // and 4 stay empty.
    for (int i = 0; i < std::ssize(stars); ++i)
        if (stars[i]) stars[i]->Draw(i < max, i < starSize, i >= origSize);
    if (grid) grid->layOut();
}
