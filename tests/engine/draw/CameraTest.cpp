/*
 * Checks how cameras turn points between world, viewport and screen, what size an overlay
 * measures, and which camera counts as the main one. The tests add cameras to objects of the
 * fixture's runtime and compare results with worked numbers or with each other. Nothing is drawn,
 * and the expected pixels rest on a screen of 1280 by 720.
 */
#include "engine/draw/Camera.h"

#include <gmock/gmock.h>

#include "engine/base/Device.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

using namespace engine;

namespace {

class CameraTest : public testing::Test {
  protected:
    static Camera* add(const char* name) { return createObject(name)->add<Camera>(); }

    Runtime runtime;
};

void expectNear(glm::vec3 value, glm::vec3 expected) {
    EXPECT_LT(glm::distance(value, expected), 1e-3f)
        << value.x << " " << value.y << " " << value.z << ", expected " << expected.x << " " << expected.y
        << " " << expected.z;
}

}  // namespace

TEST_F(CameraTest, PlacesAWidgetWhereTheSceneShowsAPoint) {
    Camera* scene = add("Scene");
    Camera* widgets = add("Widgets");
    widgets->orthographicSize = 1;
    // The middle is (640, 360) and 720 pixels show 10 units, so a unit has 72 pixels: 640 + 144
    // and 360 + 72. For the widgets 720 pixels show 2 units, and 144 / 360 is 0.4.
    const glm::vec3 screen = scene->worldToScreen({2, 1, 0});
    expectNear(screen, {784, 432, 0});
    expectNear(widgets->screenToWorld({screen.x, screen.y, 0}), {0.4f, 0.2f, 0});
}

TEST_F(CameraTest, PerspectiveGoesBothWays) {
    Camera* camera = add("Camera");
    camera->isOrthographic = false;
    camera->fieldOfView = 90;
    camera->object()->setPosition({0, 0, -10});
    // At distance 10 a view of 90 degrees is 20 high, so 5 / 20 is added to 0.5; at distance 20 it
    // is 5 / 40. The third number is the distance.
    expectNear(camera->worldToViewport({0, 5, 0}), {0.5f, 0.75f, 10});
    expectNear(camera->worldToViewport({0, 5, 10}), {0.5f, 0.625f, 20});

    camera->object()->setAngles({0, 90, 0});  // now it looks along the x axis
    expectNear(camera->worldToViewport({10, 0, -10}), {0.5f, 0.5f, 10});
    const glm::vec3 point(7, -2, -12);
    expectNear(camera->screenToWorld(camera->worldToScreen(point)), point);

    const glm::vec4 clip = camera->worldToClip() * glm::vec4(point, 1);
    // Dividing by w gives -1 to 1, which becomes the viewport's 0 to 1.
    expectNear({glm::vec2(clip) / clip.w / 2.f + 0.5f, clip.w}, camera->worldToViewport(point));
}

TEST_F(CameraTest, OverlaysMeasureWhatTheirBaseDrawsTo) {
    Camera* base = add("Base");
    Camera* overlay = add("Overlay");
    overlay->kind = CameraKind::Overlay;
    base->target = std::make_shared<RenderTexture>(glm::ivec2(300, 100));
    // An overlay in no stack measures the screen.
    EXPECT_EQ(overlay->pixelSize(), device().screenSize);
    base->overlays.emplace_back(overlay);
    EXPECT_EQ(overlay->aspect(), 3);
}

TEST_F(CameraTest, MainCameraIsTheFirstActiveOneWithTheTag) {
    Camera* first = add("First");
    Camera* second = add("Second");
    EXPECT_EQ(Camera::main(), nullptr);
    first->object()->tag = second->object()->tag = "MainCamera";
    EXPECT_EQ(Camera::main(), first);
    first->object()->setActive(false);
    EXPECT_EQ(Camera::main(), second);
}
