/*
 * Keeps objects in order while each one remembers its own index, so that leaving needs no search.
 * A removal only writes a null into the list; looking at it or moving something closes the gaps
 * and numbers the objects anew.
 */
#include "engine/scene/Siblings.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace engine {

void Siblings::add(Object& object) {
    object.placeAmongSiblings = places.size();
    places.push_back(&object);
}

void Siblings::remove(Object& object) {
    places[object.placeAmongSiblings] = nullptr;
    // With 4 places, two removals leave 2 gaps and the third makes 3, more than half, so the list
    // shrinks to one.
    if (++gaps > places.size() / 2) closeGaps();  // or those that nobody looks at would grow for ever
}

int Siblings::indexOf(const Object& object) const {
    if (gaps > 0) closeGaps();
    return static_cast<int>(object.placeAmongSiblings);
}

void Siblings::move(Object& object, int index) {
    // indexOf closes the gaps first, so the limits below count only real siblings. Moving A in A B
    // C D to 2 gives B C A D.
    const auto from = places.begin() + indexOf(object);
    const auto to = places.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(places) - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    for (size_t i = std::min(from, to) - places.begin(); i < places.size(); ++i)
        places[i]->placeAmongSiblings = i;
}

void Siblings::closeGaps() const {
    std::erase(places, nullptr);
    gaps = 0;
    for (size_t i = 0; i < places.size(); ++i) places[i]->placeAmongSiblings = i;
}

}  // namespace engine
