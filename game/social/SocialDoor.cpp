/*
 * Refreshes the title on a badge, and skips a null one.
 */
#include "game/social/SocialDoor.h"

#include "game/social/players/UIPlayerTitle.h"

void RefreshPlayerTitle(engine::Object* badge) {
    if (auto* title = badge ? badge->get<UIPlayerTitle>() : nullptr) title->RefreshUI();
}
