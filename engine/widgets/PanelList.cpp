/*
 * Keeps a map from objects to their active panels and, once a frame in the Draw stage, lets each
 * active panel update itself. A widget that appears marks the list of the nearest panel above it
 * as old. If there is none it waits in `homeless`, and each update looks again before the panels
 * have their turn.
 */
#include "engine/widgets/PanelList.h"

#include <utility>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

const StageWork updating(Stage::Draw, [] { Runtime::current().part<PanelList>().update(); });

}  // namespace

void PanelList::add(Panel& panel) {
    panels[panel.object()] = &panel;
}

void PanelList::remove(Panel& panel) {
    panels.erase(panel.object());
}

Panel* PanelList::on(const Object* object) const {
    auto found = panels.find(object);
    return found == panels.end() ? nullptr : found->second;
}

Panel* PanelList::above(const Object* object) const {
    for (; object; object = object->parent())
        if (Panel* panel = on(object)) return panel;
    return nullptr;
}

void PanelList::add(Widget& widget) {
    if (Panel* panel = above(widget.object()))
        panel->widgetsChanged();
    else
        homeless.push_back(&widget);
}

void PanelList::update() {
    // The number is stored before the work begins, so a handler that calls update() again in the
    // same frame returns here.
    if (std::exchange(updatedInFrame, time().frameNumber) == time().frameNumber) return;
    adoptWidgets();
    std::vector<Panel*> all;  // handlers may show and hide panels
    for (const auto& [object, panel] : panels) all.push_back(panel);
    for (Panel* panel : all)
        if (panel->isActive()) panel->update();
    for (Panel* panel : all)  // once more where a handler has shown or hidden widgets
        if (panel->isActive() && panel->listIsOld) panel->update();
}

void PanelList::adoptWidgets() {
    std::erase_if(homeless, [&](const Ref<Widget>& widget) {
        // One that has gone or been hidden is dropped without a panel; add() has to bring it back
        // when it appears again.
        if (!widget || !widget->isActive()) return true;
        Panel* panel = above(widget->object());
        if (panel) panel->widgetsChanged();
        return panel != nullptr;
    });
}

float PanelList::alphaAbove(const Object& object) {
    const PanelList& list = Runtime::current().part<PanelList>();
    float alpha = 1;
    // The object's own panel counts, its own widget does not. With a panel of 0.5 on the object
    // and a widget of 0.8 on its parent the result is 0.4.
    if (const Panel* panel = list.on(&object)) alpha = panel->alpha();
    for (const Object* above = object.parent(); above; above = above->parent()) {
        if (const Panel* panel = list.on(above)) alpha *= panel->alpha();
        if (const auto* widget = above->get<Widget>(); widget && widget->isActive()) alpha *= widget->alpha();
    }
    return alpha;
}

std::array<glm::vec3, 4> cornersInWorld(const Rect& rect, const Object& space) {
    // Clockwise from the bottom left, in the plane z = 0 of the space.
    return {space.toWorld({rect.min, 0}), space.toWorld({rect.min.x, rect.max.y, 0}),
            space.toWorld({rect.max, 0}), space.toWorld({rect.max.x, rect.min.y, 0})};
}

}  // namespace engine
