/*
 * Checks the object tree: lookups, changes of parent, places in space and the order of siblings.
 * The fixture hangs b and d below a, and c below b, each with a Label whose says() gives the
 * object's name, so a lookup can be read as a string such as abcd. Where a lookup takes true,
 * hidden objects count too.
 */
#include "engine/scene/Messages.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

class Named {
  public:
    virtual ~Named() = default;
    virtual std::string says() const = 0;
};
struct Label : Component, Named {
    std::string says() const override { return object()->name; }
};

class ObjectTest : public SceneTest {
  public:
    ObjectTest() {
        for (Object* object : {a, b, c, d}) object->add<Label>();
    }

    Object* a = createObject("a");
    Object* b = createObject("b", a);
    Object* c = createObject("c", b);
    Object* d = createObject("d", a);
};

TEST_F(ObjectTest, looksUpClassesAndInterfaces) {
    auto names = [](const std::vector<Named*>& found) {
        std::string all;
        for (Named* one : found) all += one->says();
        return all;
    };
    b->setActive(false);
    // Hiding b hides c with it.
    EXPECT_EQ(names(a->getAllBelow<Named>()), "ad");
    EXPECT_EQ(names(a->getAllBelow<Named>(true)), "abcd");
    EXPECT_EQ(names(findAll<Named>(true)), "abcd");
    // Both c and b are hidden, so a is the first match on the way up.
    EXPECT_EQ(c->getAbove<Label>()->object(), a);
    EXPECT_EQ(c->getAbove<Label>(true)->object(), c);
    EXPECT_EQ(a->getBelow<Worker>(true), nullptr);
}

TEST_F(ObjectTest, findsByPathNameAndTag) {
    c->tag = "Player";
    EXPECT_EQ(a->child("b/c"), c);
    // A path goes down child by child, and c is a grandchild.
    EXPECT_EQ(a->child("c"), nullptr);
    EXPECT_EQ(findObject("/a/b/c"), c);
    EXPECT_EQ(findObject("/b/c"), nullptr);
    EXPECT_EQ(findObject("d"), d);
    EXPECT_EQ(findTagged("Player"), c);
    b->setActive(false);
    EXPECT_EQ(findObject("c"), nullptr);
    EXPECT_EQ(findObject("c", true), c);
}

TEST_F(ObjectTest, changesItsParent) {
    d->setLocalPosition({5, 0, 0});
    d->setLocalAngles({0, 0, 90});
    d->setLocalScale({2, 2, 2});
    c->setLocalPosition({1, 0, 0});

    c->setParent(d);
    EXPECT_NEAR(glm::distance(c->position(), {1, 0, 0}), 0, 1e-5);
    // d stands at x 5, turned by 90 degrees about z, with scale 2. Seen from d, c is at -4 along
    // x; turned back this is 4 along y, and halved 2. Likewise the angle is 0 - 90, read as 270,
    // and the scale 1 / 2.
    EXPECT_NEAR(glm::distance(c->localPosition(), {0, 2, 0}), 0, 1e-5);
    EXPECT_NEAR(c->localAngles().z, 270, 1e-3);
    EXPECT_NEAR(c->localScale().x, 0.5, 1e-5);

    // Takes the local (0, 2, 0) along unchanged, so the object moves in the world.
    c->setParent(a, Placement::KeepLocal);
    EXPECT_NEAR(glm::distance(c->position(), {0, 2, 0}), 0, 1e-5);
    c->setParent(d, Placement::Reset);
    EXPECT_NEAR(glm::distance(c->position(), {5, 0, 0}), 0, 1e-5);
    EXPECT_NEAR(c->angles().z, 90, 1e-3);

    // c stands below d by now, so this would close a ring; it is refused with an error.
    d->setParent(c);
    EXPECT_THAT(errors, ElementsAre("/a/d: an object can't stand below itself"));
}

TEST_F(ObjectTest, siblingsKeepTheirOrderWhileManyComeAndGo) {
    Object* parent = createObject("parent");
    std::vector<Object*> expected;
    for (int i = 0; i < 60; ++i) expected.push_back(createObject("child", parent));
    for (int i = 0; i < 200; ++i) {
        const auto one = expected.begin() + i * 7 % std::ssize(expected);
        if (i % 3 == 0) {
            expected.push_back(createObject("child", parent));
            continue;
        }
        // Read before erase(), which makes the iterator invalid.
        Object* const chosen = *one;
        expected.erase(one);
        if (i % 3 == 1) {
            chosen->destroy();
        } else {
            chosen->setSiblingIndex(i % 5);
            // The index counts places with the object already taken out, hence erase first and
            // insert after.
            expected.insert(expected.begin() + i % 5, chosen);
        }
        if (i % 10 == 0) ASSERT_EQ(parent->children(), expected) << i;
    }
    // 67 rounds create and 67 destroy, so 60 children are left and index 33 exists.
    EXPECT_EQ(expected[33]->siblingIndex(), 33);
}

TEST_F(ObjectTest, placesSurviveAParentScaledToNothing) {
    a->setLocalScale({0, 0, 0});
    b->setPosition({3, 4, 5});
    // A scale of 0 can't be divided out; the local position becomes 0 rather than infinite or not
    // a number.
    EXPECT_EQ(b->localPosition(), glm::vec3(0));
}

TEST_F(ObjectTest, anglesReadBack) {
    for (glm::vec3 angles :
         {glm::vec3(10, 20, 30), glm::vec3(0, 0, 359), glm::vec3(300, 190, 5), glm::vec3(0, 180, 0)}) {
        // One rotation has several sets of angles; these must come back as they were set, 300 and
        // not -60.
        a->setLocalAngles(angles);
        EXPECT_NEAR(glm::distance(a->localAngles(), angles), 0, 1e-2)
            << angles.x << " " << angles.y << " " << angles.z;
    }
}

TEST_F(ObjectTest, childrenKeepTheirOrder) {
    c->setParent(a);
    c->setSiblingIndex(0);
    EXPECT_THAT(a->children(), ElementsAre(c, b, d));
    // Beyond the end, so it means the last place.
    c->setSiblingIndex(99);
    EXPECT_THAT(a->children(), ElementsAre(b, d, c));
    EXPECT_EQ(d->siblingIndex(), 1);
}

TEST_F(ObjectTest, movingBelowAHiddenParentHides) {
    auto* witness = c->add<Witness>();
    d->setActive(false);
    c->setParent(d);
    EXPECT_FALSE(witness->isActive());
    c->setParent(nullptr);
    EXPECT_THAT(notes, ElementsAre("created c", "enabled c", "disabled c", "enabled c"));
}

TEST_F(ObjectTest, isResetBelowTheParentThatItHasAlready) {
    const int place = c->siblingIndex();
    c->setLocalPosition({1, 2, 3});
    c->setParent(c->parent(), Placement::Reset);
    EXPECT_EQ(c->localPosition(), glm::vec3(0));
    EXPECT_EQ(c->siblingIndex(), place);
}

TEST_F(ObjectTest, whatIsGoneHarmsNobody) {
    Object* gone = createObject("gone");
    gone->destroy();
    gone->setParent(a);
    gone->setSiblingIndex(0);
    EXPECT_EQ(a->child("gone"), nullptr);
    // Sending to an empty Ref is ignored, but copying from one throws.
    send(Ref<Object>(gone), "Hello");
    EXPECT_THROW(copyObject(Ref<Object>(gone)), NoneError);
}

}  // namespace
}  // namespace engine
