#pragma once

#include <cstddef>
#include <vector>

namespace engine {

class Object;

// The children of an object, or what stands at the top of a scene, in their order. Who leaves makes a gap;
// the next look closes them all, so that thousands can leave one by one.
class Siblings {
  public:
    const std::vector<Object*>& all() const;

    void add(Object& object);  // as the last one
    void remove(Object& object);
    int indexOf(const Object& object) const;
    void move(Object& object, int index);  // beyond the end: to the last place

  private:
    void closeGaps() const;

    mutable std::vector<Object*> places;  // each object knows its own
    mutable size_t gaps = 0;
};

inline const std::vector<Object*>& Siblings::all() const {
    if (gaps > 0) closeGaps();
    return places;
}

}  // namespace engine
