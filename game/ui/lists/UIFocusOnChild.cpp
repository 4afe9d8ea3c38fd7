#include "game/ui/lists/UIFocusOnChild.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Container.h"

void UIFocusOnChild::started() {
    if (auto* container = object()->get<engine::Container>())
        container->layOut();  // its own turn comes later
    Recenter();
}
