/*
 * Finds parts of a skeleton by name and works out the value of a channel at a given time. Searches
 * run from the front, so the first of equal names is found. The pointers lead into the vectors
 * themselves and last until those grow.
 */
#include "engine/motion/skeleton/SkeletonData.h"

#include <algorithm>

namespace engine {

namespace {

template <class T>
int placeOf(const std::vector<T>& list, std::string_view name) {
    const auto found = std::ranges::find(list, name, &T::name);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

template <class T>
const T* named(const std::vector<T>& list, std::string_view name) {
    const int place = placeOf(list, name);
    return place < 0 ? nullptr : &list[place];
}

}  // namespace

void Skin::add(const Skin* other) {
    if (!other) return;
    for (const auto& [picture, attachment] : other->attachments) attachments[picture] = attachment;
}

// Needs at least one key, and keys in the order of their times. Outside them the first or last
// value holds.
float SkeletonAnimation::Channel::at(float time) const {
    size_t next = 0;
    while (next < keys.size() && keys[next].time <= time) ++next;
    if (next == 0) return keys.front().value;
    const Key& from = keys[next - 1];
    if (next == keys.size() || moves == Moves::Picture) return from.value;
    const Key& to = keys[next];
    // `to` lies after `time` and `from` does not, so this never divides by zero. A quarter of the
    // way from 0 to 10 gives 1.5625.
    const float part = (time - from.time) / (to.time - from.time);
    return from.value + (to.value - from.value) * part * part * (3 - 2 * part);
}

const SkeletonAnimation* SkeletonData::findAnimation(std::string_view name) const {
    return named(animations, name);
}

const Skin* SkeletonData::findSkin(std::string_view name) const {
    return named(skins, name);
}

int SkeletonData::findBone(std::string_view name) const {
    return placeOf(bones, name);
}

int SkeletonData::findSlot(std::string_view name) const {
    return placeOf(slots, name);
}

}  // namespace engine
