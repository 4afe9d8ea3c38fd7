/*
 * Follows the fight with an orthographic camera that slides sideways and widens its view.
 * ViewOfAll boils the standing characters down to a goal, and lateFrame covers part of the way to
 * it. The size found in created is both the smallest view and the measure for the scenery's
 * growth.
 */
#include "game/battle/client/scene/AutoCamera.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/battle/client/scene/BattleSceneSystem.h"
#include "game/battle/client/scene/CharacterSpineController.h"

using RBattleSystem::Client::BattleSceneSystem, RBattleSystem::Client::CharacterSpineController;

void AutoCamera::created() {
    closestSize = camera->orthographicSize;
}

// The allies come first, then the enemies from the nearest on: who is too far away still has to come.
AutoCamera::View AutoCamera::ViewOfAll() const {
    BattleSceneSystem::Characters all = battleSceneSystem->StandingCharacters();
    std::ranges::sort(all, {}, [](const CharacterSpineController* character) {
        return std::pair(character->GetFaction() != 0, -character->object()->position().x);
    });
    const float aspect = camera->aspect(), widest = 2 * closestSize * farthest * aspect;
    std::optional<std::pair<float, float>> shown;
    for (const CharacterSpineController* character : all) {
        const float x = character->object()->position().x;
        const float left = x - character->halfWidth, right = x + character->halfWidth;
        if (!shown) shown = {left, right};
        const std::pair joined(std::min(left, shown->first), std::max(right, shown->second));
        // A character that would stretch the span beyond the widest view is skipped, and the later
        // ones are still tried.
        if (joined.second - joined.first <= widest) shown = joined;
    }

    const float middle = BattleSceneSystem::UnitCenter.x;
    if (!shown) return {middle, closestSize};
    const float halfWidth = (shown->second - shown->first) / 2, centre = shown->first + halfWidth;
    // Slack is the spare room on each side. With halfWidth 4, aspect 2 and closestSize 3, size is
    // 3 and slack 2, so for centre 1 the middle may lie between -1 and 3.
    const float size = std::max(halfWidth / aspect, closestSize), slack = size * aspect - halfWidth;
    return {std::clamp(middle, centre - slack, centre + slack), size};
}

void AutoCamera::lateFrame() {
    constexpr float pace = 3;  // of the remaining way, in each second
    const View goal = ViewOfAll();
    // The first frame jumps straight to the goal. Later the exponential makes the pace independent
    // of the frame rate: 1/60 s covers about 4.9 percent of the rest.
    const float part = std::exchange(hasBegun, true) ? 1 - std::exp(-pace * engine::time().frameTime) : 1;

    const glm::vec3 place = object()->position();
    object()->setPosition({std::lerp(place.x, goal.x, part), place.y, place.z});
    camera->orthographicSize = std::lerp(camera->orthographicSize, goal.size, part);
    const float growth = camera->orthographicSize / closestSize;
    for (engine::Object* scenery : sceneries) scenery->setLocalScale({growth, growth, 1});
}
