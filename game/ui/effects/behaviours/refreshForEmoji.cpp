/*
 * Rebuilds the registered instance's panel, provided both its references are set.
 */
#include "game/ui/effects/behaviours/refreshForEmoji.h"

void refreshForEmoji::Refresh() {
    if (instance && instance->uIRoot && instance->uIPanel) instance->uIPanel->rebuild();
}
