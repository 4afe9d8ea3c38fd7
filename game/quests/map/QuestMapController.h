/*
 * Gives the main story's node map its own node data, node and controller on top of the general
 * node map classes. A QuestMapIconNodeData carries one quest with its state and sort order, a
 * QuestMapIconNode shows it with the widgets it takes from QuestNodeLook, and the controller looks
 * nodes up by quest ID. Node and controller both narrow base types with dynamic_cast, so callers
 * must expect null.
 */
#pragma once

#include "game/masterdata/quests/BattleMapData.h"
#include "game/quests/map/NodeMap.h"
#include "game/quests/map/QuestNodeLook.h"

class QuestSelectorQuest;

// The node map of the main story.
namespace NodeMap {

class QuestMapIconNodeData : public INodeData {
  public:
    BattleMapData::Quest info;
    bool isEvent;  // it begins with a story
    int spineSortOrder;
    MapNodes::State state;

    QuestMapIconNodeData(BattleMapData::Quest info, bool isEvent, int spineSortOrder, MapNodes::State state)
        : info(std::move(info)),
          isEvent(isEvent),
          spineSortOrder(spineSortOrder),
          state(state) {}

    float MapX() const override { return info ? info->mapX : 0; }
    float MapY() const override { return info ? info->mapY : 0; }
    // A node without a quest answers -1 here but 0 from QuestID, so the two are not
    // interchangeable when testing for a missing quest.
    int ID() const override { return info ? info->questID : -1; }
    int AreaID() const { return info ? info->areaID : 0; }
    int QuestID() const { return info ? info->questID : 0; }

    void UpdateState();
};

class QuestMapIconNode : public BaseNodeMapNode, public QuestNodeLook {
  public:
    engine::Ref<engine::Label> subName;
    engine::Ref<engine::Object> BattleObject;
    engine::Ref<engine::Object> r18Hint;
    engine::Ref<QuestSelectorQuest> questUI;

    QuestMapIconNodeData* Data() const { return dynamic_cast<QuestMapIconNodeData*>(nodeData.get()); }

    void Setup(NodeData data, ClickCallback cb) override;
    void frame() override;

  private:
    FIELDS(QuestMapIconNode, BaseNodeMapNode, Name, subName, InfoObject, Icon, EventObject, BattleObject,
           face, char3D, playLogLimit, enterBtn, locker, r18Hint, hintTransform, terrainPos, facePos, questUI)
};

class QuestMapController : public BaseNodeMapController {
  public:
    BaseNodeMapNode* FindPreviousNode(const BaseNodeMapNode& target) const override;
    // Null when FindNode gives null or a node of another type.
    QuestMapIconNode* GetNode(int questID) const {
        return dynamic_cast<QuestMapIconNode*>(FindNode(questID));
    }

  private:
    FIELDS(QuestMapController, BaseNodeMapController)
};

}  // namespace NodeMap
