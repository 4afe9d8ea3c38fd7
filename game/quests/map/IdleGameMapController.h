/*
 * Declares the expedition variant of the node map: data that wraps an expedition's row, a node
 * that displays it, and a controller that links nodes by the predecessor named in the row. The
 * state lives in the data, not in the node, so the data should be updated before or while a node
 * shows it. Everything else, such as reusing nodes, comes from the base classes.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/quests/map/MapNodes.h"
#include "game/quests/map/NodeMap.h"
#include "game/ui/screens/UIButton.h"

// The node map of the idle game's route.
namespace NodeMap {

class IdleGameMapIconNodeData : public INodeData {
  public:
    // These values differ from MapNodes::State, where 1 means passed and 0 open, so the two must
    // not be cast into each other.
    static constexpr int OPEN = 1;
    static constexpr int LOCKED = -1;

    Row<ExpeditionInformation> info;
    int state;

    IdleGameMapIconNodeData(Row<ExpeditionInformation> info, int state)
        : info(std::move(info)),
          state(state) {}

    // Without a row the node sits at the origin and has ID -1, so the getters can be called on
    // empty data.
    float MapX() const override { return info ? info->mapX : 0; }
    float MapY() const override { return info ? info->mapY : 0; }
    int ID() const override { return info ? info->id : -1; }

    // The state doesn't follow the player's progress by itself; it stays as constructed until this
    // is called.
    void UpdateState() { state = info && info->CanOpenExpedition() ? OPEN : LOCKED; }
};

class IdleGameMapIconNode : public BaseNodeMapNode {
  public:
    engine::Ref<engine::Label> Name;
    engine::Ref<engine::Object> InfoObject;
    engine::Ref<engine::Sprite> Icon;
    engine::Ref<engine::Object> currentNodeHint, selectHint;
    engine::Ref<UIButton> enterBtn;
    engine::Ref<Locker> locker;
    engine::Ref<engine::Object> hintTransform;
    glm::vec3 terrainPos{0};

    // Null for a node that ClearNode() has emptied and for data of another kind, so callers have
    // to check it.
    IdleGameMapIconNodeData* Data() const { return dynamic_cast<IdleGameMapIconNodeData*>(nodeData.get()); }

    void Setup(NodeData data, ClickCallback cb) override;
    void Click() override;
    void Select(bool isSelect) override;
    void SetCurrentNodeHint(bool isCurrentNode);

    void frame() override;

  private:
    FIELDS(IdleGameMapIconNode, BaseNodeMapNode, Name, InfoObject, Icon, currentNodeHint, selectHint,
           enterBtn, locker, hintTransform, terrainPos)
};

class IdleGameMapController : public BaseNodeMapController {
  public:
    // Replaces the base rule, which takes the node before it in the list.
    BaseNodeMapNode* FindPreviousNode(const BaseNodeMapNode& target) const override;
    IdleGameMapIconNode* GetNode(int expeditionID) const;
    void SelectNode(int expeditionID, int currentExpeditionID);

  private:
    FIELDS(IdleGameMapController, BaseNodeMapController)
};

}  // namespace NodeMap
