/*
 * Sets the local position anew in each frame while `Sidechain` is set, so a move made elsewhere
 * does not last.
 */
#include "game/ui/effects/behaviours/CGPanelReposition.h"

void CGPanelReposition::frame() {
    if (Sidechain) object()->setLocalPosition(Sidechain->isActive() ? designedPosition : Position);
}
