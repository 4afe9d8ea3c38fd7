/*
 * Shows or hides the chosen mark to match isThis, also whenever the tab is enabled.
 */
#include "game/ui/cards/UITabObject_light.h"

#include "game/ui/cards/OptionalWidgets.h"

void UITabObject_light::RefreshUI() {
    OptionalWidgets::Show(isSelectThis, isThis);
}
