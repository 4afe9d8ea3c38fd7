/*
 * Holds the steps that the different quest maps share: copying a node template, ordering and
 * drawing lines, centring, dimming and naming the quest that blocks a node. The functions keep no
 * state of their own and work on the widgets passed in. Missing optional widgets lead to an early
 * return.
 */
#include "game/quests/map/MapNodes.h"

#include "engine/assets/Template.h"
#include "game/assets/FileManager.h"
#include "game/foundation/SceneHelpers.h"
#include "game/lobby/hints/Locker.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace MapNodes {

engine::Object* CreateObject(engine::Ref<engine::Object>& nodeRef, const engine::Panel* root) {
    if (!root) return nullptr;
    // The prefab is loaded only if the map has no template, and `usual` holds it until the copy is
    // made.
    const auto usual = nodeRef ? nullptr : FileManager::LoadPrefab("MapNode");
    engine::Object* original = usual ? usual->root() : nodeRef.get();
    if (!original) return nullptr;

    engine::Object* object = engine::copyObject(original, root->object());
    MiscUtilities::ResetLocalTransformation(object);
    return object;
}

int OrderOn(const engine::Panel* root, int order) {
    // With order -1, a root that sorts at 10 gives 9; a root without its own sorting order gives
    // -1.
    return order + (root && root->useSortingOrder ? root->sortingOrder : 0);
}

void Join(engine::Line* line, const engine::Object& node, const engine::Component* previous) {
    if (!line) return;
    line->from = {0, 0, 0};
    // The line is drawn in the node's own space, so both nodes need the same parent for their
    // local positions to compare. A node at (100, 50) with its predecessor at (40, 50) gets the
    // end (-60, 0). Without a predecessor the line has no length.
    line->to = previous ? previous->object()->localPosition() - node.localPosition() : line->from;
}

void CentreOn(engine::CentreOnChild* centring, engine::Object& node) {
    if (!centring) centring = MiscUtilities::FindParentComponent<engine::CentreOnChild>(&node);
    if (!centring) return;
    centring->centreOn(&node);
    centring->setEnabled(false);  // or it would pull the map to a node after every drag
}

void Dim(engine::Sprite* icon, bool isDimmed) {
    if (icon) icon->setColour(isDimmed ? glm::vec4(0.5f, 0.5f, 0.5f, 1) : glm::vec4(1));
}

bool NameObstacle(Locker* locker, const PreBattle& preBattle) {
    int areaID = -1, questID = -1;
    // The IDs start at -1 and are filled in by the call; if either is still -1, the lock stays
    // untouched.
    BattleMapData::GetOneNoPassedID(nullptr, preBattle, areaID, questID);
    if (!locker || areaID == -1 || questID == -1) return false;
    locker->LimitArea = areaID;
    locker->LimitStage = questID;
    locker->LevelStage = -1;
    return true;
}

}  // namespace MapNodes
