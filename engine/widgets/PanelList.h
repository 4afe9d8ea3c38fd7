#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/widgets/Rect.h"

namespace engine {

class Object;
class Panel;
class Widget;

// All active panels of a runtime. It finds the panel that a widget belongs to and keeps them up to date.
class PanelList {
  public:
    void add(Panel& panel);
    void remove(Panel& panel);
    Panel* on(const Object* object) const;
    Panel* above(const Object* object) const;  // starting with the object itself

    void add(Widget& widget);  // it has appeared
    void update();             // finds what has changed since the last frame

    // How visible widgets and panels make what lies below the object's parent.
    static float alphaAbove(const Object& object);

  private:
    void adoptWidgets();

    std::unordered_map<const Object*, Panel*> panels;
    std::vector<Ref<Widget>> homeless;  // stand below no panel yet
    int updatedInFrame = -1;
};

std::array<glm::vec3, 4> cornersInWorld(const Rect& rect, const Object& space);

}  // namespace engine
