#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/Picture.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleMapData.h"

class MyUnitSprite;
class RenderTextureSceneObject;
class RoleIconDisplayer;
class UITeamForNormal;
class UITemplateCard;

// The battlefield on the preparation screen, with the player's team or the characters that the quest fixes.
class BattlePreviewAtLobby : public engine::Component {
  public:
    engine::Ref<UITeamForNormal> teammate;

    void Setup(BattleMapData::Quest quest);
    void UpdateRolePlayUI();
    void InactiveTeammateUI();
    Row<CardInformation> GetCardInfo(int cardID);

    void frame() override;

  private:
    engine::Routine<> RefreshSceneUI();
    void ShowEnemies();
    void ShowBackground();
    void ShowStage();
    void ShowRoles();

    // The background is a scene of the battle's world, so it stands on a stage whose camera draws into a
    // picture.
    engine::Ref<engine::Object> sceneTransform;
    engine::Ref<RenderTextureSceneObject> stage;
    engine::Ref<engine::Picture> stageView;
    std::vector<engine::Ref<MyUnitSprite>> rolePlayTeammate;
    std::vector<engine::Ref<RoleIconDisplayer>> teammateRoleIconList, rolePlayRoleIconList;
    bool needCreateEnemy = false;
    std::vector<engine::Ref<UITemplateCard>> enemy;

    BattleMapData::Quest mapInfo;
    bool isRolePlayQuest = false;
    std::string lastSceneBG;
    engine::Ref<engine::Object> sceneObject;
    std::unordered_map<int, Row<CardInformation>> cardInfoCachedDictionary;
    engine::RoutineHandle refreshing;

    FIELDS(BattlePreviewAtLobby, engine::Component, sceneTransform, stage, stageView, teammate,
           rolePlayTeammate, teammateRoleIconList, rolePlayRoleIconList, needCreateEnemy, enemy)
};
