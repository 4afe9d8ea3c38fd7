/*
 * Works out where the nodes of the ability tree stand, which can be afforded and what a purchase
 * includes. Layout::Of places each line by itself; StatesOf then gives one state per place, in the
 * same order, and OpeningScroll relies on that shared order. Costs follow prerequisites across
 * lines, so they are computed from the rows and not from the layout.
 */
#include "game/expedition/tree/TreeRules.h"

#include <unordered_map>
#include <unordered_set>

#include "engine/base/Property.h"
#include "game/userdata/AbilityType.h"

namespace TreeRules {

namespace {

using IDs = std::unordered_set<int>;

// Null ends a walk: a negative requireID means no prerequisite, and a learned one has been paid
// for.
Node UnlearnedPrerequisite(const Node& node, const IDs& learned) {
    if (node->requireID < 0 || learned.contains(node->requireID)) return nullptr;
    return YggdrasillData::GetDataInfo(node->requireID);
}

// From the line's first root upwards. Of two nodes that require the same one, the later is shown.
Nodes ChainOfLine(const Nodes& nodes, int line) {
    Nodes ofLine;
    IDs unplaced;
    std::unordered_map<int, Node> nextNode;
    for (const Node& node : nodes) {
        if (node->line != line) continue;
        ofLine.push_back(node);
        unplaced.insert(node->id);
        nextNode[node->requireID] = node;
    }
    // A root is a node whose prerequisite isn't on this line, be it on another line or absent.
    const auto root =
        std::ranges::find_if(ofLine, [&](const Node& node) { return !unplaced.contains(node->requireID); });
    Nodes chain;
    // Erasing fails for a node already placed, which ends a circle; at the top, nextNode yields
    // null.
    for (Node node = root == ofLine.end() ? nullptr : *root; node && unplaced.erase(node->id);
         node = nextNode[node->id])
        chain.push_back(node);
    return chain;
}

// What the chain of each node costs; a stretch that chains share is walked once.
class ChainCosts {
  public:
    explicit ChainCosts(const IDs& learned) : learned(learned) {}

    // Walks up until the chain ends or meets a node with an entry, then adds the costs on the way
    // back. For A, B and C costing 3, 5 and 2, each requiring the next, C gets 2, B 7 and A 10.
    int64_t Of(const Node& start) {
        Nodes path;
        Node above = start;
        // The entry of 0 marks a node as met; its real cost is filled in below.
        for (; above && costs.try_emplace(above->id, 0).second; above = UnlearnedPrerequisite(above, learned))
            path.push_back(above);

        // Found only if the walk ran into its own path. Each node of such a circle costs the whole
        // circle; otherwise this range is empty.
        const auto circle = std::ranges::find(path, above);
        const int64_t ofCircle = CostOf({circle, path.end()});
        for (auto node = circle; node != path.end(); ++node) costs[(*node)->id] = ofCircle;
        int64_t sum = above ? costs[above->id] : 0;
        for (auto node = std::make_reverse_iterator(circle); node != path.rend(); ++node)
            costs[(*node)->id] = sum += (*node)->consumeNeed;
        return costs[start->id];
    }

  private:
    const IDs& learned;
    std::unordered_map<int, int64_t> costs;
};

}  // namespace

Layout Layout::Of(const Nodes& nodes, int lineCount, float originYPerNode, float offsetYPerNode) {
    Layout layout;
    int highest = 0;
    for (int line = 0; line < lineCount; ++line) {
        // Starts one step below zero, so a first node with offset 0 stands at 0. With steps of 100
        // and 20, a second node with offset 2 stands at 140.
        float y = -originYPerNode;
        for (const Node& node : ChainOfLine(nodes, line)) {
            y += originYPerNode + offsetYPerNode * static_cast<float>(node->offset);
            layout.places.push_back({node, y});
        }
        if (y > static_cast<float>(highest)) highest = static_cast<int>(y) + 1;
    }
    layout.height = highest + 1;
    return layout;
}

std::vector<State> StatesOf(const Layout& layout, const std::vector<int>& learnedIDs, int owned) {
    const IDs learned(learnedIDs.begin(), learnedIDs.end());
    ChainCosts costs(learned);
    std::vector<State> states;
    for (const Layout::Place& place : layout.places)
        states.push_back(learned.contains(place.node->id) ? State::Learned
                         : costs.Of(place.node) > owned   ? State::Locked
                                                          : State::Unlearned);
    return states;
}

float OpeningScroll(const Layout& layout, std::span<const State> states) {
    float top = 0;
    std::optional<float> bottom;
    for (size_t i = 0; i < states.size(); ++i) {
        const float y = layout.places[i].y;
        top = std::max(top, y);
        if (states[i] == State::Unlearned) bottom = std::min(bottom.value_or(y), y);
    }
    // With the highest node at 400 and the lowest unlearned one at 100 this is 0.75. The test of
    // `top` avoids a division by zero.
    return bottom && top != 0 ? 1 - *bottom / top : 1;
}

Nodes ChainOf(const Node& node, const std::vector<int>& learnedIDs) {
    // Holds the learned nodes and those already taken, so either kind ends the walk. A learned
    // start gives an empty chain.
    IDs ends(learnedIDs.begin(), learnedIDs.end());
    Nodes chain;
    for (Node next = node; next && ends.insert(next->id).second; next = UnlearnedPrerequisite(next, ends))
        chain.push_back(next);
    return chain;
}

int CostOf(const Nodes& chain) {
    int cost = 0;
    for (const Node& node : chain) cost += node->consumeNeed;
    return cost;
}

std::string GetAbilityKey(const YggdrasillInformation& node) {
    // The first type with a value other than 0 wins, in the order of ABILITY_TYPES.
    for (const AbilityType type : ABILITY_TYPES) {
        const std::string key = AbilityTypeToKey(type);
        if (engine::readField(node, key)->number() != 0) return key;
    }
    return "";
}

}  // namespace TreeRules
