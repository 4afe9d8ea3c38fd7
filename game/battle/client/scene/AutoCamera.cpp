#include "game/battle/client/scene/AutoCamera.h"

#include "engine/scene/Object.h"
#include "game/battle/client/scene/BattleSceneSystem.h"

void AutoCamera::lateFrame() {
    const glm::vec3 place = object()->position();
    object()->setPosition({RBattleSystem::Client::BattleSceneSystem::UnitCenter.x, place.y, place.z});
}
