#pragma once

#include "engine/scene/Object.h"
#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Line.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/records/QuestProgress.h"

class Locker;

// What the nodes of all maps do alike. Any widget may be missing.
namespace MapNodes {

// How far the player is with the quest of a node.
enum class State { Locked = -1, Open = 0, Passed = 1 };

// A hidden copy of the node template below `root`. Without a template, the lobby's usual one is taken.
engine::Object* CreateObject(engine::Ref<engine::Object>& nodeRef, const engine::Panel* root);

template <class Node>
Node* Create(engine::Ref<engine::Object>& nodeRef, const engine::Panel* root) {
    engine::Object* object = CreateObject(nodeRef, root);
    Node* node = object ? object->get<Node>() : nullptr;
    if (object && !node) object->destroy();
    return node;
}

// Nodes are made after their screen was lifted, so their orders count from that of the map.
int OrderOn(const engine::Panel* root, int order);

void Join(engine::Line* line, const engine::Object& node, const engine::Component* previous);
void CentreOn(engine::CentreOnChild* centring, engine::Object& node);  // none: that of the map
void Dim(engine::Sprite* icon, bool isDimmed);

// Lets a lock name the first quest that is still to pass; false if there is none.
bool NameObstacle(Locker* locker, const PreBattle& preBattle);

}  // namespace MapNodes
