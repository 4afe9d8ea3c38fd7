/*
 * Moves an object towards a goal by a fixed share of the remaining way per unit of time, then
 * removes itself and calls back. It shares the object with a ScrollView, if there is one:
 * beginning a spring ends the view's momentum, and the steps go through the view so that its clip
 * offset follows.
 */
#include "engine/widgets/Spring.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/ScrollView.h"

namespace engine {

namespace {

// The exponential approach alone would not arrive, so from here on it is put on the goal.
constexpr float LANDING_DISTANCE = 0.1f;

}  // namespace

Spring& Spring::begin(Object* object, const glm::vec3& target, float strength, Handler<> finished) {
    if (auto* view = object->get<ScrollView>()) view->setMomentum({0, 0});
    Spring& spring = *object->getOrAdd<Spring>();
    spring.goal = target;
    spring.strength = strength;
    spring.finished = std::move(finished);
    return spring;
}

void Spring::halt(Object* object) {
    if (auto* spring = object->get<Spring>()) spring->destroy();
}

bool Spring::pulls(const Object* object) {
    return object->get<Spring>() != nullptr;
}

void Spring::move() {
    if (strength <= 0) return destroy();  // a copy of a running one
    // The way that is left after this frame: at strength 8, 0.1 s leaves 45 of 100, in one frame
    // or in several.
    const glm::vec3 rest =
        (goal - object()->localPosition()) * std::exp(-strength * time().unscaledFrameTime);
    if (glm::length(rest) > LANDING_DISTANCE) return moveTo(goal - rest);

    // Gone before anybody hears of the last move, so that they can begin another.
    const Handler<> done = finished;
    destroy();
    moveTo(goal);
    done();
}

void Spring::moveTo(const glm::vec3& position) {
    if (auto* view = object()->get<ScrollView>())
        view->moveTo(position);
    else
        object()->setLocalPosition(position);
}

}  // namespace engine
