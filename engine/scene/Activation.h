#pragma once

#include <vector>

namespace engine {

class Component;
class Object;

// What happens to whole trees when they are shown, hidden or destroyed. All hooks run inside the call; what
// one of them hides or destroys is left out by the rest.
class Activation {
  public:
    using Objects = std::vector<Object*>;

    static void show(const Objects& roots);     // first every `created`, then every `enabled`, parents first
    static void hide(const Objects& roots);     // ends routines, then runs `disabled`
    static void destroy(const Objects& roots);  // hides all before the first `destroyed`

  private:
    using Components = std::vector<Component*>;

    static void markShown(Object& object, Components& changed);
    static void markHidden(Object& object, Components& changed);
    static void collect(Object& object, Components& components);
    static void collectOwn(Object& object, Components& components);
};

}  // namespace engine
