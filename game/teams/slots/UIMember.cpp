/*
 * Extends the common slot with hints for an empty member slot, which then switches itself off, and
 * with a placeholder for a memory card slot that has no member.
 */
#include "game/teams/slots/UIMember.h"

#include "game/cards/tiles/UICard.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIMember::ShowCard() {
    UpdateDisableHintList(false);
    TeamSlot::ShowCard();
}

void UIMember::DisableMember() {
    TeamSlot::DisableMember();
    UpdateDisableHintList(true);
    // This also stops frame() until the screen enables the slot again.
    setEnabled(false);
}

void UIMember::UpdateDisableHintList(bool isDisable) {
    for (engine::Object* hint : disableHintList) OptionalWidgets::Show(hint, isDisable);
}

void UIMemberMemoryCard::SetHasMember(bool hasMember) {
    OptionalWidgets::Show(changeMemberBtn, hasMember);
    OptionalWidgets::Show(emptyCardView, !hasMember);
}
