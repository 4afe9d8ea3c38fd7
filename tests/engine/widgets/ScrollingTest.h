#pragma once

#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

// A vertical view of 400 by 400 in the middle of the screen.
class ScrollingTest : public WidgetTest {
  public:
    ScrollingTest() { view->panel()->clipSize = {400, 400}; }

    // A square of 100 by which the list can be pulled.
    Object* row(std::string name, glm::vec2 at, Object* parent) {
        Object* object = make<Widget>(std::move(name), at, parent)->object();
        object->add<BoxCollider>();
        object->add<DragForwarder>();
        return object;
    }
    // From the top of the view down.
    void addRows(int count, Object* parent) {
        for (int i = 0; i < count; ++i) row(std::to_string(i), {0, 150 - 100 * i}, parent);
    }

    static glm::vec2 at(const Object* object) { return object->localPosition(); }
    float scrolled() const { return at(view->object()).y; }

    ScrollView* view = make<ScrollView>("View");
};

}  // namespace engine
