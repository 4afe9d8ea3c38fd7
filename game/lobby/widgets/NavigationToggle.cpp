#include "game/lobby/widgets/NavigationToggle.h"

void NavigationToggle::onClick() {
    setSilently(false);
    UIToggle::onClick();
    if (value()) onChosen();
}
