#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "game/quests/map/MapNodes.h"
#include "game/ui/screens/UIButton.h"

class BattleMapInformation;
class MyUnitSprite;

// The widgets that show a quest on either kind of map. A node takes them as a further base and lists them in
// its own FIELDS line.
struct QuestNodeLook {
    engine::Ref<engine::Label> Name;
    engine::Ref<engine::Object> InfoObject;
    engine::Ref<engine::Object> EventObject;  // the mark of a story
    engine::Ref<engine::Sprite> Icon;
    engine::Ref<MyUnitSprite> face;
    engine::Ref<engine::Picture> char3D;
    engine::Ref<engine::Label> playLogLimit;
    engine::Ref<UIButton> enterBtn;
    engine::Ref<Locker> locker;
    engine::Ref<engine::Object> hintTransform;  // stands at one of these two, as there is a figure or not
    glm::vec3 terrainPos{0}, facePos{0};

    static MapNodes::State StateOf(const BattleMapInformation& quest);

    void ShowQuest(const BattleMapInformation& quest, bool isEvent, bool canEnter, int figureOrder);
    void ShowLit(bool isLit) const;

  private:
    bool ShowFigure(int cardID, int order);
};
