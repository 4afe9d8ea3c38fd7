/*
 * Calls one hook on the components that override it, sorted by `order`. New ones wait in `joining`
 * until the next run, so adding from inside a hook leaves the walked list alone.
 */
#include "engine/scene/HookList.h"

#include <algorithm>

namespace engine {

void HookList::add(Component& component) {
    auto bit = static_cast<uint8_t>(1 << static_cast<int>(hook));
    // The bit tells that the component is in one of the two lists. Hook::frame is 2, so its bit is
    // 4.
    if (!component.kind->has(hook) || component.listed & bit) return;
    component.listed |= bit;
    joining.push_back(&component);
}

void HookList::run() {
    dropInactive();
    auto byOrder = [](Component* a, Component* b) { return a->order < b->order; };
    std::sort(joining.begin(), joining.end(), byOrder);
    auto old = static_cast<std::ptrdiff_t>(members.size());
    members.insert(members.end(), joining.begin(), joining.end());
    std::inplace_merge(members.begin(), members.begin() + old, members.end(), byOrder);
    joining.clear();

    for (Component* component : members)
        if (component->on && !component->awaitsStart) component->guard([&] { (component->*method)(); });
}

void HookList::dropInactive() {
    std::erase_if(members, [this](Component* component) { return drop(component); });
    std::erase_if(joining, [this](Component* component) { return drop(component); });
}

bool HookList::drop(Component* component) {
    if (component->on) return false;
    // Without this, add would refuse the component when it is shown again.
    component->listed &= static_cast<uint8_t>(~(1 << static_cast<int>(hook)));
    return true;
}

}  // namespace engine
