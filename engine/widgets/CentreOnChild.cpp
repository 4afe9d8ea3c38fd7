/*
 * Picks a child and springs the scroll view until that child lies in the middle. The end of a drag
 * leads to recentre, which chooses by where the content would come to rest, and centreOn then
 * starts the spring and reports the choice.
 */
#include "engine/widgets/CentreOnChild.h"

#include <glm/geometric.hpp>

#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"

namespace engine {

ScrollView* CentreOnChild::scrollView() const {
    return object()->getAbove<ScrollView>(true);
}

void CentreOnChild::enabled() {
    // Remembered so that disabled leaves the same view, even if the object has been moved under
    // another.
    followed = scrollView();
    if (followed) followed->onDragEnd += {this, &CentreOnChild::recentre};
}

void CentreOnChild::disabled() {
    if (followed) followed->onDragEnd -= {this, &CentreOnChild::recentre};
}

void CentreOnChild::recentre() {
    const ScrollView* view = scrollView();
    if (!view) return;
    // Instead of moving every child by the remaining travel, the middle is moved back by it: with
    // 300 to go, the child now at -300 will end up in the middle.
    centreOn(nearestActive(object()->childList(), middleOf(*view) - glm::vec3(view->remainingTravel(), 0)));
}

void CentreOnChild::centreOn(Object* target) {
    ScrollView* view = scrollView();
    if (!view || !target) return;
    // The lambda reads the finished slot only when the spring ends, so it can still be set after
    // this call.
    springOnto(*view, view->object()->toLocal(target->position()), view->panel()->view().centre(),
               springStrength, {this, [this] { finished(); }});
    centred(target);
}

glm::vec3 middleOf(const ScrollView& view) {
    return view.object()->toWorld({view.panel()->view().centre(), 0});
}

Object* nearestActive(const std::vector<Object*>& objects, const glm::vec3& point) {
    Object* nearest = nullptr;
    float least = 0;
    for (Object* object : objects) {
        if (!object->isActive()) continue;
        const float distance = glm::distance(object->position(), point);
        if (nearest && distance >= least) continue;
        nearest = object;
        least = distance;
    }
    return nearest;
}

void springOnto(ScrollView& view, glm::vec2 point, glm::vec2 onto, float strength, Handler<> finished) {
    // The flags count as 0 or 1: a way of (40, -30) becomes (40, 0) if only horizontal moves are
    // allowed.
    const glm::vec2 way = (onto - point) * glm::vec2(view.canMoveHorizontally(), view.canMoveVertically());
    if (glm::any(glm::isnan(way))) return;  // the screen is scaled to nothing
    Spring::begin(view.object(), view.object()->localPosition() + glm::vec3(way, 0), strength,
                  std::move(finished));
}

}  // namespace engine
