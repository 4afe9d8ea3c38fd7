/*
 * Keeps the tip and the callback from Setup, so that a click can hand the same tip back to the
 * list's owner.
 */
#include "game/ui/effects/behaviours/LibObject.h"

void LibObject::Setup(Row<TipInformation> info, Callback clkCB) {
    this->info = std::move(info);
    clickCB = std::move(clkCB);
    if (label && this->info) label->setText(this->info->GetCaption());
}

void LibObject::ClickObject() {
    if (info && clickCB) clickCB(info);
}
