#include "engine/draw/Drawable.h"

#include <algorithm>

#include "engine/scene/Component.h"

namespace engine {

namespace {

// In order of creation. Those that are gone leave a gap until the next frame.
struct {
    std::vector<Drawable*> entries;
    bool hasGaps = false;
} all;

}  // namespace

Drawable::Drawable() : place(all.entries.size()) {
    all.entries.push_back(this);
}

Drawable::~Drawable() {
    all.entries[place] = nullptr;
    all.hasGaps = true;
}

std::vector<Drawable*> Drawable::active() {
    if (std::exchange(all.hasGaps, false)) {
        std::erase(all.entries, nullptr);
        for (size_t i = 0; i < all.entries.size(); ++i) all.entries[i]->place = i;
    }
    std::vector<Drawable*> result;
    for (Drawable* entry : all.entries)
        if (entry->asComponent()->isActive()) result.push_back(entry);
    return result;
}

Component* Drawable::asComponent() {
    if (!component) component = dynamic_cast<Component*>(this);
    return component;
}

}  // namespace engine
