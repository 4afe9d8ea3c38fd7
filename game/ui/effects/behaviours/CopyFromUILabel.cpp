/*
 * Copies the text once per showing; a later change of the source is picked up at the next one.
 */
#include "game/ui/effects/behaviours/CopyFromUILabel.h"

#include "engine/scene/Object.h"

void CopyFromUILabel::enabled() {
    if (!thisLabel) thisLabel = object()->get<engine::Label>();
    if (thisLabel && content.target) thisLabel->setText(content.target->text());
}
