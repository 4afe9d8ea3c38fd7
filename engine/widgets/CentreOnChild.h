#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {

class ScrollView;

// Stands on the parent of a scroll view's rows. After a drag, or when asked, it springs one of them to the
// middle of the view, even past the content's end.
class CentreOnChild : public Component {
  public:
    float springStrength = 8;

    // One slot each. The spring goes on if the component is switched off meanwhile.
    Handler<Object*> centred;  // inside the call that chooses the child
    Handler<> finished;        // at the end of the spring

    void recentre();  // on the active child that would come to rest nearest to the middle
    void centreOn(Object* target);

    void enabled() override;
    void disabled() override;

  private:
    ScrollView* scrollView() const;

    Ref<ScrollView> followed;

    FIELDS(CentreOnChild, Component, springStrength)
    ACTIONS(recentre)
};

// The middle of what a scroll view shows, in the world.
glm::vec3 middleOf(const ScrollView& view);
// The first of those nearest to a point of the world; nullptr if none is active.
Object* nearestActive(const std::vector<Object*>& objects, const glm::vec3& point);
// Springs the view, on the axes that can move, until a point of its content lies on another; both are in the
// panel's space.
void springOnto(ScrollView& view, glm::vec2 point, glm::vec2 onto, float strength, Handler<> finished);

}  // namespace engine
