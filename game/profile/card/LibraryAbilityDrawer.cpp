/*
 * Slides a drawer between two fixed positions and hides it once it is shut. The flag
 * isOpenlibraryAbility holds the wanted state: Slide sets it and starts the tween, and Place, run
 * when the tween finishes, puts the object where the flag says.
 */
#include "game/profile/card/LibraryAbilityDrawer.h"

#include "game/cards/library/UICardLibraryAbilityObject.h"
#include "game/profile/card/MoveOn.h"
#include "game/ui/cards/OptionalWidgets.h"

void LibraryAbilityDrawer::Show(bool hasLibraryAbility) {
    OptionalWidgets::Show(libraryAbilityButton, hasLibraryAbility);
    hasLibraryAbility ? Place() : CloseLibraryAbility(true);
}

void LibraryAbilityDrawer::OpenLibraryAbility() {
    if (!isOpenlibraryAbility) Slide(true);
}

void LibraryAbilityDrawer::CloseLibraryAbility(bool force) {
    if (force || isOpenlibraryAbility) Slide(false);
}

void LibraryAbilityDrawer::Slide(bool isOpen) {
    if (!libraryAbilityObject) return;
    isOpenlibraryAbility = isOpen;
    // An opening slide can only be seen on an active object; a closing one leaves the hiding to
    // Place.
    if (isOpen) libraryAbilityObject->setActive(true);
    if (libraryAbilityTweenPosition) {
        const engine::Handler<> arrived(this, &LibraryAbilityDrawer::Place);
        // Removing the handler first keeps it subscribed just once, however often the drawer
        // slides.
        libraryAbilityTweenPosition->onFinished -= arrived;
        libraryAbilityTweenPosition->onFinished += arrived;
    }
    // Starting from the present position lets a drawer that is turned round halfway go back
    // without a jump.
    MoveOn(libraryAbilityTweenPosition.get(), libraryAbilityObject->localPosition(),
           isOpen ? libraryAbilityOpenPos : libraryAbilityClosePos);
}

void LibraryAbilityDrawer::Place() {
    if (!libraryAbilityObject) return;
    libraryAbilityObject->setLocalPosition(isOpenlibraryAbility ? libraryAbilityOpenPos
                                                                : libraryAbilityClosePos);
    libraryAbilityObject->setActive(isOpenlibraryAbility);
}
