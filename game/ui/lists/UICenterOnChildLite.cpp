/*
 * Clamps the point that UICentring springs to the view's middle.
 */
#include "game/ui/lists/UICenterOnChildLite.h"

#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Panel.h"

glm::vec3 UICenterOnChildLite::RestingPoint() const {
    return engine::middleOf(*mScrollView);
}

glm::vec2 UICenterOnChildLite::Limited(glm::vec2 child) {
    // Content of 1000 in a view of 400 gives 300; shorter content gives a negative limit, treated
    // as 0 below.
    if (limit == glm::vec2(0))
        limit = (mScrollView->contentBounds().size() - mScrollView->panel()->view().size()) / 2.0f;
    const glm::vec2 reach = glm::max(limit, 0.0f);
    return glm::clamp(child, -reach, reach);
}
