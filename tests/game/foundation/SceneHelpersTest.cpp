/*
 * Checks component searches through the object tree and the adding and resetting of local
 * transforms. The first test's tree has marks on the top, the grandchild and the second child, so
 * the result shows which way a search went.
 */
#include "game/foundation/SceneHelpers.h"

#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"

using namespace MiscUtilities;

namespace {

class Mark : public engine::Component {};

}  // namespace

TEST(SceneHelpers, SearchesLeaveTheStartOut) {
    engine::Runtime runtime;
    auto* top = engine::createObject("top");
    auto* first = engine::createObject("first", top);
    auto* grandchild = engine::createObject("grandchild", first);
    auto* second = engine::createObject("second", top);
    auto* ofTop = top->add<Mark>();
    auto* ofGrandchild = grandchild->add<Mark>();
    second->add<Mark>();
    first->setActive(false);

    // The search goes depth first and enters the inactive child; level by level it would meet the
    // second child's mark before the grandchild's.
    EXPECT_EQ(FindChildComponent<Mark>(top), ofGrandchild);
    EXPECT_EQ(FindParentComponent<Mark>(grandchild), ofTop);
    EXPECT_EQ(FindParentComponent<Mark>(top), nullptr);
    using enum ElementSearchType;
    // The listed places are tried in order: "first" has no mark itself, and the parent is asked
    // before the child.
    EXPECT_EQ(SearchComponentByType<Mark>(first, {Self, Parent, Child}), ofTop);
    EXPECT_EQ(SearchComponentByType<Mark>(first, {}), nullptr);
    EXPECT_EQ(SearchComponentByType<Mark>(nullptr, {Self}), nullptr);
}

TEST(SceneHelpers, OffsetIsAddedToTheLocalPlace) {
    engine::Runtime runtime;
    auto* object = engine::createObject("object");
    object->setLocalPosition({1, 2, 3});
    object->setLocalAngles({0, 0, 90});
    TransformOffset offset;
    offset.localPosition = {1, 0, 0};
    offset.localScale = {1, 1, 0};
    offset.localRotate = {0, 0, 45};
    SetLocalTransformOffset(object, offset);
    EXPECT_EQ(object->localPosition(), glm::vec3(2, 2, 3));
    // Scale is added, not multiplied: 1 + 1, 1 + 1 and 1 + 0.
    EXPECT_EQ(object->localScale(), glm::vec3(2, 2, 1));
    EXPECT_NEAR(object->localAngles().z, 135, 0.001);

    ResetLocalTransformation(object);
    EXPECT_EQ(object->localScale(), glm::vec3(1));
    EXPECT_EQ(object->localPosition(), glm::vec3(0));
}
