#pragma once

#include <algorithm>
#include <limits>
#include <map>
#include <unordered_map>
#include <vector>

#include "engine/scene/Object.h"

// From the lowest to the highest of some numbers.
struct OrderSpan {
    int lowest = std::numeric_limits<int>::max();
    int toppest = std::numeric_limits<int>::min();

    bool isEmpty() const { return lowest > toppest; }
    void widen(int value) {
        lowest = std::min(lowest, value);
        toppest = std::max(toppest, value);
    }
    bool operator==(const OrderSpan&) const = default;
};

// The numbers that an object takes up in the drawing order.
struct OrderRange {
    OrderSpan sortingOrder;
    OrderSpan depth;  // of panels
};

// Remembers the sorting orders and depths that the panels, renderers and HasSortOrders below an object had
// when they were first met, and shifts them from there: no lift starts from the numbers of an earlier one.
class DesignedOrders {
  public:
    // Moves all of them to just above `top` if they overlap it on either axis, else back to where they were
    // designed. Answers with the range that they take up then.
    OrderRange LiftAbove(engine::Object& object, const OrderRange& top);

  private:
    enum class Kind { Panel, Renderer, Other };
    struct Numbers {
        std::vector<int> orders;
        int depth = 0;
    };
    struct Element {
        engine::Ref<engine::Component> component;
        Kind kind;
        const Numbers* designed;
    };

    void Gather(engine::Object& object, std::vector<Element>& elements);
    const Numbers& Record(engine::Component& component, Kind kind);
    static Numbers Read(engine::Component& component, Kind kind);
    static void Write(const Element& element, int orderShift, int depthShift);

    std::unordered_map<engine::Ref<engine::Component>, Numbers> byElement;
    std::map<std::tuple<Kind, size_t, int>, Numbers> byGroup;  // kind, how many orders, group id
};
