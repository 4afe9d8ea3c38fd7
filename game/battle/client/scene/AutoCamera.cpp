#include "game/battle/client/scene/AutoCamera.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "game/battle/client/scene/BattleSceneSystem.h"

void AutoCamera::lateFrame() {
    using RBattleSystem::Client::BattleSceneSystem;
    const glm::vec3 place = object()->position();
    const engine::Object* boss = BattleSceneSystem::Boss.get();
    float x = BattleSceneSystem::UnitCenter.x;
    if (boss && boss->isActiveInScene()) x = std::min(x, boss->position().x + farthestFromBoss);
    object()->setPosition({x, place.y, place.z});
}
