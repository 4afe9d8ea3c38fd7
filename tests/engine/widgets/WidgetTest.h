/*
 * Gives widget tests a screen, a root and fingers. Widgets are made below the root at positions in
 * units, and touches take the same units, which are turned into screen pixels. Each touch helper
 * queues one event and steps once, so that a press, a move and a release fall into separate
 * frames.
 */
#pragma once

#include <string>

#include "engine/base/Device.h"
#include "engine/widgets/UIRoot.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {

// A screen of the design's size, so that a unit is a pixel and the middle of the screen is the origin.
class WidgetTest : public SceneTest {
  public:
    // The root exists before the members of derived fixtures, which may therefore call make in
    // their initialisers.
    WidgetTest() : root(createScreen()) {}
    // The device outlives the test, so the next one would otherwise start with this screen size.
    ~WidgetTest() override { device().screenSize = {1280, 720}; }

    template <class T>
    T* make(std::string name, glm::vec2 at = {0, 0}, Object* parent = nullptr) {
        Object* object = createObject(std::move(name), parent ? parent : root->object());
        object->setLocalPosition(glm::vec3(at, 0));
        return object->add<T>();
    }

    // Half of 640 by 1136 moves the origin from the middle to the corner.
    static glm::vec2 pixel(glm::vec2 units) { return units + glm::vec2(320, 568); }

    void press(glm::vec2 at, int button = 0) {
        input().touchBegins(pixel(at), button, button);
        steps(1);
    }
    void move(glm::vec2 to, int button = 0) {
        input().touchMoves(pixel(to), button);
        steps(1);
    }
    void release(glm::vec2 at, int button = 0) {
        input().touchEnds(pixel(at), button);
        steps(1);
    }
    void tap(glm::vec2 at, int button = 0) {
        press(at, button);
        release(at, button);
    }

    UIRoot* root;

  private:
    static UIRoot* createScreen() {
        device().screenSize = {640, 1136};
        return createUIRoot();
    }
};

}  // namespace engine
