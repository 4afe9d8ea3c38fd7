#include "game/battle/client/popups/PopUpRooms.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/ContentBounds.h"
#include "engine/widgets/UIRoot.h"

namespace RBattleSystem::Client {

namespace {

// What lies outside altogether belongs to a fighter who isn't in the picture.
float WayIntoScreen(const engine::Rect& room, float screenWidth) {
    const float right = screenWidth / 2, left = -right;
    if (room.max.x < left || room.min.x > right) return 0;
    return std::max(left - room.min.x, 0.0f) + std::min(right - room.max.x, 0.0f);
}

}  // namespace

PopUpRooms& PopUpRooms::current() {
    return engine::Runtime::current().part<PopUpRooms>();
}

void PopUpRooms::Settle(engine::Object& popUp, std::vector<engine::Rect> alsoTaken) {
    constexpr glm::vec2 gap{5, 1};  // numbers side by side would read as one
    std::erase_if(rooms, [&](const auto& room) {
        return !room.first || room.first == &popUp || !room.first->isActiveInScene();
    });
    const engine::UIRoot* screen = engine::UIRoot::of(&popUp);
    const auto bounds = engine::boundsInParent(popUp);
    if (!screen || !bounds) return;
    const engine::Object &parent = *popUp.parent(), &space = *screen->object();
    const auto onScreen = [&](glm::vec2 corner) {
        return glm::vec2(space.toLocal(parent.toWorld({corner, 0})));
    };
    const engine::Rect wanted{onScreen(bounds->min) - gap, onScreen(bounds->max) + gap};
    for (const auto& [other, room] : rooms) alsoTaken.push_back(room);
    std::ranges::sort(alsoTaken, {}, [](const engine::Rect& taken) { return taken.min.y; });

    glm::vec2 way{WayIntoScreen(wanted, screen->visibleSize().x), 0};
    const auto room = [&] { return engine::Rect{wanted.min + way, wanted.max + way}; };
    for (const engine::Rect& taken : alsoTaken)
        if (room().overlaps(taken)) way.y = taken.max.y - wanted.min.y;
    popUp.setPosition(space.toWorld(space.toLocal(popUp.position()) + glm::vec3(way, 0)));
    rooms.emplace_back(&popUp, room());
}

}  // namespace RBattleSystem::Client
