/*
 * Finds the object with the id that a tutorial points to and moves the pointer there. During a
 * tutorial lateFrame repeats the search, so the pointer can change to a better match; when the
 * search fails, the last target stays.
 */
#include "game/lobby/tutorial/TutorialAnchor.h"

#include "game/lobby/tutorial/TouchReach.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/ui/effects/gestures/LongPressDetector.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIToggle.h"

namespace {

// The pointer is moved away rather than switched off, so lateFrame keeps running and can bring it
// back.
constexpr glm::vec3 OUT_OF_VIEW{0, 200000, 0};

// Screens that were closed keep their widgets in the registries. Of several in a list, some may be switched
// off.
template <class Widget>
engine::Object* FindShown(const std::vector<engine::Ref<Widget>>& registry, std::string Widget::* ownID,
                          const std::string& id) {
    // Remembers the first shown match as a fallback. If A is covered and B is in reach, B is
    // returned; if both are covered, A.
    engine::Object* found = nullptr;
    for (const Widget* widget : registry) {
        if (!widget || !widget->object()->isActiveInScene() ||
            !TutorialSystem::IsCurrentWaittingEvent(id, widget->*ownID))
            continue;
        if (TouchReach::Includes(*widget->object())) return widget->object();
        if (!found) found = widget->object();
    }
    return found;
}

}  // namespace

// The kind of widget counts before reach: a covered button is chosen over a toggle in reach.
engine::Object* TutorialAnchor::FindWidget(const std::string& id) {
    if (auto* button = FindShown(UIButton::eventButtons, &UIButton::buttonID, id)) return button;
    if (auto* toggle = FindShown(UIToggle::eventToggle, &UIToggle::toggleID, id)) return toggle;
    return FindShown(LongPressDetector::eventLongPress, &LongPressDetector::buttonID, id);
}

void TutorialAnchor::Follow(const std::string& id) {
    FollowButtonID = id;
    // Without this the pointer would stay on the old object until the new id is found.
    go = nullptr;
}

void TutorialAnchor::lateFrame() {
    if (TutorialSystem::InTutorial()) {
        if (engine::Object* widget = FindWidget(FollowButtonID)) go = widget;
        // Anchor points are asked only while there is no target, so a widget with the same id
        // takes precedence.
        if (const auto* point = go ? nullptr : TutorialAnchorPoint::GetAnchorPoint(FollowButtonID))
            go = point->object();
    }
    if (!go) return object()->setPosition(OUT_OF_VIEW);
    object()->setPosition({go->position().x, go->position().y, 0});
    if (const auto* followed = go->get<engine::Widget>(); followed && autoSizeWidget) FitFrame(*followed);
}

void TutorialAnchor::FitFrame(const engine::Widget& followed) {
    const glm::ivec2 size = followed.size() + widgetThresold;
    // Adding the remainder rounds odd sizes up: 101 x 50 with a threshold of 10 x 10 becomes 111 x
    // 60, then 112 x 60.
    autoSizeWidget->setSize(size + size % 2);  // even, so that its edges lie on whole pixels
}

TutorialAnchorPoint* TutorialAnchorPoint::GetAnchorPoint(const std::string& id) {
    for (TutorialAnchorPoint* point : anchorPointList)
        if (point && point->id == id) return point;
    return nullptr;
}
