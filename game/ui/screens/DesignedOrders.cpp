/*
 * Lifts the panels, renderers and other ordered components below an object above a given range.
 * LiftAbove gathers them, records the numbers each had when first met, works out one shift for
 * sorting orders and one for depths, and writes the recorded numbers plus the shift. As the shift
 * is added to the record and not to the present numbers, repeated lifts don't add up.
 */
#include "game/ui/screens/DesignedOrders.h"

#include "engine/draw/Renderer.h"
#include "engine/widgets/Panel.h"
#include "game/ui/effects/decoration/FxLayerControl.h"
#include "game/ui/screens/HasSortOrders.h"
#include "game/ui/screens/UIViewFlowMarkers.h"

using namespace engine;

namespace {

bool Overlaps(const OrderSpan& own, const OrderSpan& top) {
    return !own.isEmpty() && !top.isEmpty() && top.toppest >= own.lowest;
}

// An axis that either of them does not use is left alone.
int ShiftAbove(const OrderSpan& own, const OrderSpan& top) {
    // Own orders from 3 to 7 under a top of 10 give 10 + 1 - 3 = 8, so they land on 11 to 15.
    return own.isEmpty() || top.isEmpty() ? 0 : top.toppest + 1 - own.lowest;
}

OrderSpan Shifted(const OrderSpan& span, int shift) {
    return {span.lowest + shift, span.toppest + shift};
}

bool KeepsNumbers(const ParticleSystem* particles) {
    const Object& object = *particles->object();
    return object.get<IgnoreUIViewFlow>() || object.getAbove<IgnoreUIViewFlowGroup>(true);
}

}  // namespace

OrderRange DesignedOrders::LiftAbove(Object& object, const OrderRange& top) {
    std::erase_if(byElement, [](const auto& entry) { return !entry.first; });
    // Particles are recorded where they stand above their panel, those of hidden effects too. Marked ones
    // aren't lifted with it: their effect puts them above it when it appears.
    for (FxLayerControl* effect : object.getAllBelow<FxLayerControl>(true)) {
        const auto particles = effect->object()->getAllBelow<ParticleSystem>(true);
        if (effect->isEnabled() && std::ranges::none_of(particles, KeepsNumbers)) effect->Lift();
    }
    std::vector<Element> elements;
    if (!object.getAbove<IgnoreUIViewFlowGroup>(true)) Gather(object, elements);

    // Measured on the recorded numbers. An element designed at 5 goes to 11 above a top of 10; if
    // the next top is 4, nothing overlaps, the shift is 0 and it is written back to 5.
    OrderRange origin;
    for (const Element& element : elements) {
        for (const int order : element.designed->orders) origin.sortingOrder.widen(order);
        if (element.kind == Kind::Panel) origin.depth.widen(element.designed->depth);
    }
    // An overlap on one axis moves both, and a shift may be negative: if only the orders overlap,
    // depths from 50 above a top of 10 shift by -39 and start at 11.
    const bool lifts = Overlaps(origin.sortingOrder, top.sortingOrder) || Overlaps(origin.depth, top.depth);
    const int orderShift = lifts ? ShiftAbove(origin.sortingOrder, top.sortingOrder) : 0;
    const int depthShift = lifts ? ShiftAbove(origin.depth, top.depth) : 0;

    // Those that keep orders come last: they may pass them on to renderers below them.
    std::ranges::stable_sort(elements, {}, &Element::kind);
    for (const Element& element : elements)
        if (element.component) Write(element, orderShift, depthShift);
    return {Shifted(origin.sortingOrder, orderShift), Shifted(origin.depth, depthShift)};
}

// A group mark leaves out the object and everything below it. The single mark leaves out only the
// object's own components; its children are still visited.
void DesignedOrders::Gather(Object& object, std::vector<Element>& elements) {
    if (object.get<IgnoreUIViewFlowGroup>()) return;
    auto add = [&](Component* component, Kind kind) {
        // The element holds a pointer into the maps, so these must not move their entries while
        // more are recorded.
        if (!object.get<IgnoreUIViewFlow>()) elements.push_back({component, kind, &Record(*component, kind)});
    };
    for (Component* component : object.components()) {
        // The first kind that fits is taken, so a component is gathered once even if it would pass
        // several tests.
        if (dynamic_cast<Panel*>(component))
            add(component, Kind::Panel);
        else if (dynamic_cast<Renderer*>(component))
            add(component, Kind::Renderer);
        else if (dynamic_cast<HasSortOrders*>(component))
            add(component, Kind::Other);
    }
    for (Object* child : object.childList()) Gather(*child, elements);
}

// try_emplace keeps the first numbers and ignores later ones, which may already be lifted.
// Elements with the same group id, kind and number of orders share one record, so a new member
// gets the numbers of the first instead of its own.
const DesignedOrders::Numbers& DesignedOrders::Record(Component& component, Kind kind) {
    const Numbers present = Read(component, kind);
    if (const auto* group = component.object()->get<UIViewFlowGroupID>())
        return byGroup.try_emplace({kind, present.orders.size(), group->groupID}, present).first->second;
    return byElement.try_emplace(&component, present).first->second;
}

DesignedOrders::Numbers DesignedOrders::Read(Component& component, Kind kind) {
    if (kind == Kind::Renderer) return {{static_cast<Renderer&>(component).sortingOrder}};
    if (kind == Kind::Other) return {dynamic_cast<HasSortOrders&>(component).sortOrders()};
    const auto& panel = static_cast<Panel&>(component);
    // A panel that doesn't use its sorting order counts as 0, whatever the field holds.
    return {{panel.useSortingOrder ? panel.sortingOrder : 0}, panel.depth};
}

void DesignedOrders::Write(const Element& element, int orderShift, int depthShift) {
    std::vector<int> orders = element.designed->orders;
    for (int& order : orders) order += orderShift;
    Component& component = *element.component;
    if (element.kind == Kind::Renderer) {
        static_cast<Renderer&>(component).sortingOrder = orders.front();
    } else if (element.kind == Kind::Other) {
        dynamic_cast<HasSortOrders&>(component).setSortOrders(orders);
    } else {
        auto& panel = static_cast<Panel&>(component);
        // Has to be switched on, or a panel recorded as 0 would ignore the order it is given here.
        panel.useSortingOrder = true;
        panel.sortingOrder = orders.front();
        panel.depth = element.designed->depth + depthShift;
    }
}
