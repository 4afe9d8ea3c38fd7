#pragma once

#include <vector>

#include "game/masterdata/quests/BattleMapData.h"
#include "game/quests/map/QuestNodeLook.h"
#include "game/ui/cards/StarAnimation.h"

// A quest on the map of its area.
class MapIconNode : public engine::Component, public QuestNodeLook {
  public:
    using Callback = engine::Handler<int, int>;  // area and quest

    static constexpr int NO_STARS = -1;

    MapNodes::State State = MapNodes::State::Locked;
    engine::Ref<MapIconNode> PrevNode;
    engine::Ref<engine::Line> Line;
    StarAnimation::List StarObjects;
    engine::Ref<engine::CentreOnChild> centerObject;
    int StarCount = NO_STARS;
    int areaID = -1, questID = -1;

    void Setup(const BattleMapInformation& quest, bool isEvent, int order, Callback cb);
    void CenterOnThis() { MapNodes::CentreOn(centerObject, *object()); }
    void Clk();

    void frame() override;

  private:
    Callback cb;
    int starMax = 0;

    FIELDS(MapIconNode, engine::Component, Line, Name, StarObjects, InfoObject, EventObject, Icon, face,
           char3D, playLogLimit, enterBtn, locker, centerObject, hintTransform, terrainPos, facePos)
    ACTIONS(Clk)
};

// The nodes on an area's map screen, behind the quest selector's list.
class QuestMap : public engine::Component {
  public:
    engine::Ref<engine::Panel> Root;
    int lineOrder = -1;                   // counted from the root's own order; figures stand one above
    engine::Ref<engine::Object> nodeRef;  // none: the lobby's usual node

    MapIconNode* AddNode(const BattleMapData::Quest& quest, MapIconNode::Callback cb);
    MapIconNode* GetNode(int id) const;
    void ClearNode();

  private:
    std::vector<engine::Ref<MapIconNode>> mapIconNodes;

    FIELDS(QuestMap, engine::Component, Root, lineOrder, nodeRef)
};
