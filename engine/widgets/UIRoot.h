#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/Rect.h"

namespace engine {

// Maps the design's units to the screen, whatever its shape, by scaling its object. The camera that shows it
// has the orthographic size 1.
class UIRoot : public Component {
  public:
    int manualWidth = 640;
    int manualHeight = 1136;
    // Which of the two spans the screen; with both on everything fits, with both off the height decides.
    bool fitWidth = true;
    bool fitHeight = false;

    float pixelsPerUnit() const;
    glm::vec2 visibleSize() const;  // of the whole screen in units

    void applyScale();  // also runs once a frame

    // All active ones, the oldest first.
    static const std::vector<UIRoot*>& all();
    // The nearest above the object, or else the first of all; nullptr if there is none.
    static UIRoot* of(const Object* object);

    void created() override { applyScale(); }
    void enabled() override;
    void disabled() override;

  private:
    FIELDS(UIRoot, Component, manualWidth, manualHeight, fitWidth, fitHeight)
};

// An object with a UIRoot, a panel and the camera that shows them: what a screen needs around it.
UIRoot* createUIRoot(int manualWidth = 640, int manualHeight = 1136);

}  // namespace engine
