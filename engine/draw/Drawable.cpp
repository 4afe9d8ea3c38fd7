/*
 * Keeps the living drawables in a list and hands out the active ones. A destructor only empties
 * its own slot, so nothing shifts until active() closes the gaps.
 */
#include "engine/draw/Drawable.h"

#include <algorithm>

#include "engine/scene/Component.h"

namespace engine {

namespace {

// In order of creation. Those that are gone leave a gap until the next frame.
struct {
    std::vector<Drawable*> entries;
    bool hasGaps = false;
} drawables;

}  // namespace

Drawable::Drawable() : place(drawables.entries.size()) {
    drawables.entries.push_back(this);
}

Drawable::~Drawable() {
    drawables.entries[place] = nullptr;
    drawables.hasGaps = true;
}

std::vector<Drawable*> Drawable::active() {
    if (std::exchange(drawables.hasGaps, false)) {
        std::erase(drawables.entries, nullptr);
        // Without the new places, a later destructor would empty another drawable's slot.
        for (size_t i = 0; i < drawables.entries.size(); ++i) drawables.entries[i]->place = i;
    }
    std::vector<Drawable*> result;
    for (Drawable* entry : drawables.entries)
        if (entry->asComponent()->isActive()) result.push_back(entry);
    return result;
}

Component* Drawable::asComponent() {
    // Can't be done in the constructor, where the derived object doesn't exist yet.
    if (!component) component = dynamic_cast<Component*>(this);
    return component;
}

}  // namespace engine
