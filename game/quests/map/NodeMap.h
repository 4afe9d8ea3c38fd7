#pragma once

#include <memory>
#include <vector>

#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Line.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// Points of interest on a picture that scrolls, each joined by a line to the one before it.
namespace NodeMap {

// What a node shows.
class INodeData {
  public:
    virtual ~INodeData() = default;
    virtual float MapX() const = 0;
    virtual float MapY() const = 0;
    virtual int ID() const = 0;  // -1 without a row
};

using NodeData = std::shared_ptr<INodeData>;
using ClickCallback = engine::Handler<const NodeData&>;

// It is a list row too, since a screen may list the nodes beside its map.
class BaseNodeMapNode : public BaseScrollViewObject {
  public:
    engine::Ref<BaseNodeMapNode> prevNode;
    engine::Ref<engine::Line> line;
    ClickCallback clickCB;
    NodeData nodeData;

    virtual void DrawLine();
    virtual void SetPreviousNode(BaseNodeMapNode* prevNode);
    virtual void Setup(NodeData data, ClickCallback cb);
    virtual void Click() { clickCB(NodeData(nodeData)); }
    virtual void Select(bool /*isSelect*/) {}

    void CenterOnThis();

  private:
    FIELDS(BaseNodeMapNode, BaseScrollViewObject, line)
    ACTIONS(Click)
};

// Makes the nodes of a map, and uses them again at the next set-up.
class BaseNodeMapController : public engine::Component {
  public:
    engine::Ref<engine::Panel> Root;
    int lineOrder = -1;  // among renderers, counted from the root's own order
    engine::Ref<engine::ScrollView> nodeScrollView;
    engine::Ref<engine::Object> nodeRef;  // none: the lobby's usual node

    virtual void Setup(const std::vector<NodeData>& nodeDataArray, ClickCallback clickCB);
    virtual BaseNodeMapNode* FindPreviousNode(const BaseNodeMapNode& target) const;

    BaseNodeMapNode* AddNode(int idx, NodeData data, ClickCallback clickCB);
    void ClearNode();

  protected:
    // Those that the last set-up has filled; the others still carry the data of an earlier map.
    std::vector<BaseNodeMapNode*> FilledNodes() const;
    BaseNodeMapNode* FindNode(int id) const;

  private:
    std::vector<engine::Ref<BaseNodeMapNode>> nodes;
    std::vector<NodeData> nodeDataList;

    FIELDS(BaseNodeMapController, engine::Component, Root, lineOrder, nodeScrollView, nodeRef)
};

}  // namespace NodeMap
