/*
 * Keeps a pool of nodes and fills it from a list of data. Setup() empties all nodes, then
 * AddNode() takes the node at the same index or creates one, fills it, links it to its predecessor
 * and shows it. Whether a node is in use is told by its nodeData alone, and the lookups rely on
 * that.
 */
#include "game/quests/map/NodeMap.h"

#include <algorithm>

#include "game/quests/map/MapNodes.h"

namespace NodeMap {

// -- A node --

void BaseNodeMapNode::Setup(NodeData data, ClickCallback cb) {
    clickCB = std::move(cb);
    nodeData = std::move(data);
    // As a row of a scroll view the node is placed by the list, so only a node on the map takes
    // its position from the data.
    if (nodeData && !BaseScrollView) object()->setLocalPosition({nodeData->MapX(), nodeData->MapY(), 0});
    DrawLine();
}

void BaseNodeMapNode::SetPreviousNode(BaseNodeMapNode* node) {
    prevNode = node;
    DrawLine();
}

void BaseNodeMapNode::DrawLine() {
    MapNodes::Join(line, *object(), prevNode);
}

void BaseNodeMapNode::CenterOnThis() {
    MapNodes::CentreOn(centerObject, *object());
}

// -- The map --

void BaseNodeMapController::Setup(const std::vector<NodeData>& nodeDataArray, ClickCallback clickCB) {
    if (nodeScrollView) nodeScrollView->resetPosition();
    nodeDataList = nodeDataArray;
    // Must come before the loop: otherwise FindNode() could find nodes that still hold data of the
    // earlier map.
    ClearNode();
    for (int i = 0; i < std::ssize(nodeDataList); ++i) AddNode(i, nodeDataList[i], clickCB);
    if (nodeScrollView) nodeScrollView->resetPosition();
}

BaseNodeMapNode* BaseNodeMapController::AddNode(int idx, NodeData data, ClickCallback clickCB) {
    if (!data) return nullptr;
    const bool isNew = idx >= std::ssize(nodes);
    auto* node = isNew ? MapNodes::Create<BaseNodeMapNode>(nodeRef, Root) : nodes[idx].get();
    if (!node) return nullptr;
    // Has to be in the list before FindPreviousNode() is called, since the base version looks for
    // the target's own place there.
    if (isNew) nodes.emplace_back(node);

    node->Setup(std::move(data), std::move(clickCB));
    if (node->line) node->line->sortingOrder = MapNodes::OrderOn(Root, lineOrder);
    // Comes after Setup(), because the search reads the node's data. It also redraws the line,
    // which Setup() may have drawn to the predecessor of an earlier use.
    node->SetPreviousNode(FindPreviousNode(*node));
    node->object()->setActive(true);
    return node;
}

void BaseNodeMapController::ClearNode() {
    for (BaseNodeMapNode* node : nodes) {
        if (!node) continue;
        node->object()->setActive(false);
        // The object is hidden but stays in the pool; without data, FilledNodes() passes it over.
        node->nodeData = nullptr;
    }
}

std::vector<BaseNodeMapNode*> BaseNodeMapController::FilledNodes() const {
    std::vector<BaseNodeMapNode*> filled;
    for (BaseNodeMapNode* node : nodes)
        if (node && node->nodeData) filled.push_back(node);
    return filled;
}

BaseNodeMapNode* BaseNodeMapController::FindNode(int id) const {
    for (BaseNodeMapNode* node : FilledNodes())
        if (node->nodeData->ID() == id) return node;
    return nullptr;
}

BaseNodeMapNode* BaseNodeMapController::FindPreviousNode(const BaseNodeMapNode& target) const {
    const std::vector<BaseNodeMapNode*> filled = FilledNodes();
    const auto place = std::ranges::find(filled, &target);
    // With nodes A, B and C filled, C gets B and A gets null. A target that isn't among the filled
    // nodes gets null too.
    return place == filled.begin() || place == filled.end() ? nullptr : *std::prev(place);
}

}  // namespace NodeMap
