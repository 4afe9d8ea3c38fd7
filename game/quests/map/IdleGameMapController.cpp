/*
 * Fills the nodes of the expedition map and decides how they are joined and marked. The base
 * controller creates or reuses a node, calls its Setup() and then asks FindPreviousNode() where
 * its line leads. From then on frame() follows the state in the node's data, and SelectNode()
 * moves the two hints.
 */
#include "game/quests/map/IdleGameMapController.h"

#include "game/lobby/hints/Locker.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace NodeMap {

// -- A node --

void IdleGameMapIconNode::Setup(NodeData data, ClickCallback cb) {
    using namespace OptionalWidgets;
    // The base must come first: it stores the data that Data() reads below.
    BaseNodeMapNode::Setup(std::move(data), std::move(cb));
    if (!Data() || !Data()->info) return;
    const ExpeditionInformation& expedition = *Data()->info;

    if (Icon) Show(Icon, expedition.GetSprite(Icon));
    Write(Name, expedition.GetName());
    Show(Name, true);
    Show(InfoObject, true);
    if (enterBtn) enterBtn->SetStateCustom(true);
    // NameObstacle() writes the blocking quest into the lock before Show() runs, and its result
    // hides the lock if no quest is left to pass.
    Show(locker, MapNodes::NameObstacle(locker, expedition.preBattle));
    if (hintTransform) hintTransform->setLocalPosition(terrainPos);
}

void IdleGameMapIconNode::frame() {
    // Read anew every frame, so a later UpdateState() on the data shows without another Setup().
    if (const IdleGameMapIconNodeData* data = Data())
        MapNodes::Dim(Icon, data->state != IdleGameMapIconNodeData::OPEN);
}

void IdleGameMapIconNode::Click() {
    // Centres first, so the map is already turned to this node when the callback runs.
    CenterOnThis();
    BaseNodeMapNode::Click();
}

void IdleGameMapIconNode::Select(bool isSelect) {
    OptionalWidgets::Show(selectHint, isSelect);
}

void IdleGameMapIconNode::SetCurrentNodeHint(bool isCurrentNode) {
    OptionalWidgets::Show(currentNodeHint, isCurrentNode);
}

// -- The map --

BaseNodeMapNode* IdleGameMapController::FindPreviousNode(const BaseNodeMapNode& target) const {
    const auto* data = dynamic_cast<const IdleGameMapIconNodeData*>(target.nodeData.get());
    // The search covers only nodes filled so far, so a predecessor has to stand earlier in the
    // list or the node gets no line. Values below 1 mean that there is none.
    return data && data->info && data->info->mapPreNode >= 1 ? FindNode(data->info->mapPreNode) : nullptr;
}

IdleGameMapIconNode* IdleGameMapController::GetNode(int expeditionID) const {
    return dynamic_cast<IdleGameMapIconNode*>(FindNode(expeditionID));
}

void IdleGameMapController::SelectNode(int expeditionID, int currentExpeditionID) {
    for (BaseNodeMapNode* filled : FilledNodes()) {
        auto* node = dynamic_cast<IdleGameMapIconNode*>(filled);
        if (!node) continue;
        // Both hints are set on every filled node, which also clears the old ones. An ID that no
        // node has leaves that hint off everywhere.
        node->Select(node->nodeData->ID() == expeditionID);
        node->SetCurrentNodeHint(node->nodeData->ID() == currentExpeditionID);
    }
}

}  // namespace NodeMap
