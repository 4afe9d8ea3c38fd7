/*
 * Collects the containers that ask for a layout and arranges them together in the layout stage,
 * each one once however often it asked. A layout places the active children in their order and
 * then lets the scroll view above measure its content again.
 */
#include "engine/widgets/Container.h"

#include <algorithm>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/base/NameOrder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/ScrollView.h"

namespace engine {

// The containers that are laid out in this frame: the inner ones first, since the outer ones measure them.
class WaitingLayouts {
  public:
    void add(Container& container) {
        if (!std::exchange(container.isWaiting, true)) waiting.emplace_back(&container);
    }

    void layOut() {
        // What is added from here on goes into a new list for the next round.
        std::vector<Ref<Container>> all = std::exchange(waiting, {});
        // Must come before sorting, since levelOf uses the object of each one.
        std::erase_if(all, [](const Ref<Container>& container) { return !container; });
        std::ranges::stable_sort(all, std::greater(), &levelOf);
        for (Container* container : all) {
            // An earlier layout in this round may have destroyed it.
            if (!container) continue;
            // Cleared before the layout, so that the container can ask for another one from
            // within.
            container->isWaiting = false;
            guarded([=] { return container->description(); }, [=] { container->layOut(); });
        }
    }

  private:
    static int levelOf(const Ref<Container>& container) {
        int level = 0;
        for (const Object* object = container->object(); object; object = object->parent()) ++level;
        return level;
    }

    std::vector<Ref<Container>> waiting;
};

static const StageWork layingOut(Stage::Layout, [] { Runtime::current().part<WaitingLayouts>().layOut(); });

std::vector<Object*> Container::childList() const {
    std::vector<Object*> children = object()->children();
    std::erase_if(children, [](const Object* child) { return !child->isActive(); });
    // The standard sorts demand a strict order, which this comparison need not be.
    if (order) stableMergeSort(children, [this](Object* a, Object* b) { return order(a, b) < 0; });
    return children;
}

void Container::layOut() {
    place(childList());
    if (auto* view = object()->getAbove<ScrollView>(true)) view->remeasure();
}

void Container::layOutLater() {
    Runtime::current().part<WaitingLayouts>().add(*this);
}

}  // namespace engine
