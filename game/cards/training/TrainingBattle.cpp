/*
 * Keeps a battle going and draws it through its camera into a texture that a picture shows.
 * InitBattleScene picks a quest and sets up the scene; when the battle ends, the callback fades
 * out, destroys the scene and calls InitBattleScene again, so the cycle goes on while the object
 * is active. A scene object without isBattleScenePlaying is one that has ended and is fading out.
 */
#include "game/cards/training/TrainingBattle.h"

#include <climits>

#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/UIRoot.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/userdata/ClientData.h"

void TrainingBattle::created() {
    const auto* root = object()->getAbove<engine::UIRoot>(true);
    // Without a root there is no texture, and InitBattleScene then builds no battle.
    if (!root) return;
    battleSceneRenderTexture =
        std::make_shared<engine::RenderTexture>(glm::ivec2(root->manualWidth, root->manualHeight));
    if (battleSceneTexture) battleSceneTexture->setTexture(battleSceneRenderTexture);
}

// The highest quest that the layer has reached.
bool TrainingBattle::ChooseQuest() const {
    const int areaID = ConfigIntData::GetConfig(battleSceneAreaIDKey);
    if (!BattleAreaData::GetDataInfo(areaID)) return false;
    // With quests 0, 5 and 10, layer 7 gives quest 5. If all quests lie above the layer, -1
    // remains and no battle starts.
    int questID = -1;
    for (const auto& quest : BattleMapData::GetDataInfos(areaID))
        if (quest->questID <= currentLayer) questID = std::max(questID, quest->questID);
    if (questID < 0) return false;

    BattleDataCache::Start({.areaID = areaID,
                            .questID = questID,
                            .type = BATTLE_TYPE::NORMAL,
                            .teamID = ClientData::instance().GetTeamStatus(BATTLE_TYPE::NORMAL),
                            .randomSeed = engine::generalRandom().range(0, INT_MAX),
                            .isLobbyMode = true});
    return true;
}

void TrainingBattle::InitBattleScene(int layer) {
    // Stored before any return, so that a battle which is still fading out is followed by one of
    // the new layer.
    currentLayer = layer;
    if (battleSceneObject && !isBattleScenePlaying) return;  // the next one is on its way
    // ChooseQuest is asked last because it also starts the BattleDataCache, which should not
    // happen without a prefab or texture.
    if (!battleScenePrefab || !battleSceneRenderTexture || !ChooseQuest()) return;
    // An object that is still there, such as one hidden by disabled, is used again.
    if (!battleSceneObject) battleSceneObject = battleScenePrefab->copy();
    battleSceneObject->setLocalPosition(battleScenePosition);
    battleSceneObject->setActive(true);
    if (auto* controller = battleSceneObject->getBelow<RBattleSystem::Client::BattleController>()) {
        controller->lobbyModeCallback = {this, &TrainingBattle::BattleEndCallback};
        if (engine::Camera* camera = controller->GetCamera()) camera->target = battleSceneRenderTexture;
    }
    isBattleScenePlaying = true;
    FadeTo({1, 1, 1, 1});
}

void TrainingBattle::BattleEndCallback() {
    // The exchange makes a second call for the same battle do nothing.
    if (!std::exchange(isBattleScenePlaying, false)) return;
    if (object()->isActiveInScene())
        start(StartNextBattle());
    else
        DestroyBattleScene();
}

// Waits as long as the fade lasts, so the scene goes once the picture is black. The old scene has
// to be destroyed first, or InitBattleScene would return early. currentLayer is read after the
// wait and so includes a change made meanwhile.
engine::Routine<> TrainingBattle::StartNextBattle() {
    FadeTo({0, 0, 0, 1});
    co_await engine::seconds(battleSceneFadeDuration);
    DestroyBattleScene();
    InitBattleScene(currentLayer);
}

// Stops the earlier fade so that two do not write the same colour, and starts from the present
// colour so that an interrupted fade does not jump.
void TrainingBattle::FadeTo(const glm::vec4& colour) {
    fade.stop();
    if (!battleSceneTexture) return;
    fade =
        engine::tweenValue(battleSceneTexture, battleSceneTexture->colour(), colour, battleSceneFadeDuration,
                           [picture = battleSceneTexture](glm::vec4 now) { picture->setColour(now); });
}

// A running battle waits for the next showing. One that could not be built, for want of a team, is tried
// anew.
void TrainingBattle::disabled() {
    BattleDataCache::isLobbyMode = false;
    const auto* controller = battleSceneObject
                                 ? battleSceneObject->getBelow<RBattleSystem::Client::BattleController>(true)
                                 : nullptr;
    // A scene that has ended is destroyed here too, since its flag is already false.
    if (isBattleScenePlaying && controller && controller->GetBattleSystem())
        battleSceneObject->setActive(false);
    else
        DestroyBattleScene();
}

void TrainingBattle::DestroyBattleScene() {
    if (battleSceneObject) battleSceneObject->destroy();
}
