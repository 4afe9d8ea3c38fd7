/*
 * Takes the sorting order and layer of a panel or renderer and passes them on to a set of particle
 * systems.
 */
#include "game/ui/effects/decoration/FxLayerControl.h"

#include "engine/scene/Object.h"

using namespace engine;

void FxLayerControl::LiftBy(int sortingOrder, int layer) {
    // The order is added, so a second pass would count it twice: 2 on a panel at 10 becomes 12,
    // then 22. Lift comes here only with a target.
    if (std::exchange(isInitialize, true)) return;
    if (nodes.empty())
        for (ParticleSystem* found : object()->getAllBelow<ParticleSystem>(true)) nodes.push_back(found);
    for (ParticleSystem* node : nodes) {
        if (node && needAutoSetOrder) node->sortingOrder += sortingOrder;
        if (node && needAutoSetLayer) node->object()->layer = layer;
    }
}

void FxLayerControlByPanel::Lift() {
    if (!target) target = object()->get<Panel>();
    if (target) LiftBy(target->sortingOrder, target->object()->layer);
}

void FxLayerControlByParent::Lift() {
    if (!target && object()->parent()) target = object()->parent()->get<Renderer>();
    if (target) LiftBy(target->sortingOrder, target->object()->layer);
}
