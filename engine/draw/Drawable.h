#pragma once

#include <vector>

#include "engine/draw/Painter.h"

namespace engine {

class Component;

// Where something stands among all that a camera draws: by sorting layer, then by sorting order. Within one
// order, panels come first, by depth, then all else by z.
struct DrawOrder {
    int sortingLayer = 0;
    int sortingOrder = 0;
    bool panel = false;
    int depth = 0;  // of a panel
    float z = 0;    // in the world; which end is in front depends on the camera
};

// An interface for components that draw something: panels and renderers. A camera draws those that are active
// and lie in one of its layers.
class Drawable {
  public:
    Drawable();
    virtual ~Drawable();
    Drawable(const Drawable&) = delete;

    virtual DrawOrder drawOrder() const = 0;
    virtual int layer() const = 0;  // 0 to 31
    virtual void draw(Painter& painter) = 0;

    static std::vector<Drawable*> active();  // all that can be seen by some camera

    Component* asComponent();

  private:
    size_t place;                    // in the list of all
    Component* component = nullptr;  // this, once it is known
};

}  // namespace engine
