#pragma once

#include <span>

#include "game/masterdata/features/YggdrasillData.h"

// The rules of the ability tree. Chains of prerequisites cross its lines; the placement doesn't. Every walk
// up a chain stops at a node that it has met already.
namespace TreeRules {

using Node = Row<YggdrasillInformation>;
using Nodes = Rows<YggdrasillInformation>;

enum class State { Locked = 0, Unlearned = 1, Learned = 2 };  // locked: its chain can't be paid for

struct Layout {
    struct Place {
        Node node;
        float y;
    };

    std::vector<Place> places;  // line by line, from below
    int height = 1;

    static Layout Of(const Nodes& nodes, int lineCount, float originYPerNode, float offsetYPerNode);
};

// One for each place, in time that grows as their number does.
std::vector<State> StatesOf(const Layout& layout, const std::vector<int>& learnedIDs, int owned);
// For the vertical bar, 1 being the bottom: where the lowest node stands that can be learned.
float OpeningScroll(const Layout& layout, std::span<const State> states);
// The node, then its prerequisites up to the first that is learned.
Nodes ChainOf(const Node& node, const std::vector<int>& learnedIDs);
int CostOf(const Nodes& chain);

std::string GetAbilityKey(const YggdrasillInformation& node);  // "" for a node without a stat

}  // namespace TreeRules
