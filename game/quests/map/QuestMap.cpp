/*
 * Shows the quests of one area as nodes with stars, a state and a line to the quest before.
 * QuestMap::AddNode() copies the template, sets the node up and links it; afterwards frame() keeps
 * its look in step with its fields. Unlike the pooled nodes of NodeMap, these are destroyed when
 * the map is cleared.
 */
#include "game/quests/map/QuestMap.h"

#include "game/cards/figures/MyUnitSprite.h"
#include "game/lobby/hints/Locker.h"
#include "game/quests/rules/QuestChoice.h"

// -- A node --

void MapIconNode::Setup(const BattleMapInformation& quest, bool isEvent, int order, Callback callback) {
    cb = std::move(callback);
    areaID = quest.areaID;
    questID = quest.questID;
    object()->name = "Node" + std::to_string(questID);
    object()->setLocalPosition({quest.mapX, quest.mapY, 0});

    starMax = static_cast<int>(quest.starType.size());
    StarCount = isEvent ? NO_STARS : 0;
    // Counts the stars won, not which ones: with the first and third of three won, StarCount is 2
    // and frame() lights the first two. Event quests keep NO_STARS, which hides them all.
    for (int star = 0; !isEvent && star < starMax; ++star) StarCount += quest.IsGotStar(star);
    State = StateOf(quest);
    ShowQuest(quest, isEvent, State != MapNodes::State::Locked, order);
}

void MapIconNode::frame() {
    ShowLit(State != MapNodes::State::Locked);
    MapNodes::Join(Line, *object(), PrevNode);
    for (int i = 0; i < std::ssize(StarObjects); ++i) {
        if (!StarObjects[i]) continue;
        // The template may have more star objects than the quest has stars; the surplus is
        // switched off.
        if (StarCount == NO_STARS || i >= starMax)
            StarObjects[i]->SetActive(false);
        else
            StarObjects[i]->Setup(i < StarCount, false);
    }
}

void MapIconNode::Clk() {
    if (enterBtn) cb(areaID, questID);
}

// -- The map --

MapIconNode* QuestMap::AddNode(const BattleMapData::Quest& quest, MapIconNode::Callback cb) {
    auto* node = quest && cb ? MapNodes::Create<MapIconNode>(nodeRef, Root) : nullptr;
    if (!node) return nullptr;

    const int order = MapNodes::OrderOn(Root, lineOrder);
    // A quest with an opening story counts as an event. Its figure is ordered one above the line:
    // with the line at 9, it gets 10.
    node->Setup(*quest, !quest->story.empty(), order + 1, std::move(cb));
    if (node->Line) node->Line->sortingOrder = order;
    // Finds only nodes already added, so quests have to be added after their predecessors to get a
    // line.
    node->PrevNode = GetNode(QuestChoice::Predecessor(*quest));
    mapIconNodes.emplace_back(node);
    node->object()->setActive(true);
    node->frame();  // or it would be drawn once as its template has it
    return node;
}

MapIconNode* QuestMap::GetNode(int id) const {
    for (MapIconNode* node : mapIconNodes)
        if (node && node->questID == id) return node;
    return nullptr;
}

void QuestMap::ClearNode() {
    // The list is emptied before the first node is destroyed, so GetNode() can no longer return
    // one of them.
    for (MapIconNode* node : std::exchange(mapIconNodes, {}))
        if (node) node->object()->destroy();
}
