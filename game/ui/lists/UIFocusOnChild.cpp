#include "game/ui/lists/UIFocusOnChild.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Container.h"

void UIFocusOnChild::started() {
    // The container's own turn comes only later.
    if (auto* container = object()->get<engine::Container>()) container->layOut();
    Recenter();
}
