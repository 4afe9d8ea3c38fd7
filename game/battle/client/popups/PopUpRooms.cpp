/*
 * Finds each new text a free place on the screen and remembers the room it takes. Settle drops
 * outdated rooms, measures the pop-up in the UI root's space, shifts it sideways into the screen
 * and then up past what is taken.
 */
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
    // With a width of 1000, a room from -520 to -420 gets +20 and one from 450 to 530 gets -30.
    return std::max(left - room.min.x, 0.0f) + std::min(right - room.max.x, 0.0f);
}

float WayUp(const engine::Rect& room, std::vector<engine::Rect> taken) {
    // Going from the lowest up lets one pass do: a room at 0 to 10 meets one at 5 to 20 and moves
    // to 20, then meets one at 15 to 30 and moves to 30. In the other order the second would be
    // missed.
    std::ranges::sort(taken, {}, [](const engine::Rect& other) { return other.min.y; });
    float way = 0;
    for (const engine::Rect& other : taken)
        if (engine::Rect{room.min + glm::vec2(0, way), room.max + glm::vec2(0, way)}.overlaps(other))
            way = other.max.y - room.min.y;
    return way;
}

}  // namespace

PopUpRooms& PopUpRooms::current() {
    return engine::Runtime::current().part<PopUpRooms>();
}

void PopUpRooms::Settle(engine::Object& popUp, std::vector<engine::Rect> alsoTaken) {
    constexpr glm::vec2 gap{5, 1};  // numbers side by side would read as one
    // A pooled object comes back with new text, so its former room must not push it away.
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
    std::vector<engine::Rect> all = alsoTaken;
    for (const auto& [other, room] : rooms) {
        all.push_back(room);
        if (other->parent() == &parent) alsoTaken.push_back(room);
    }

    // In a crowd a text rather covers one of another kind than strays from its fighter.
    constexpr float farthest = 110;
    glm::vec2 way{WayIntoScreen(wanted, screen->visibleSize().x), 0};
    const engine::Rect inScreen{wanted.min + way, wanted.max + way};
    way.y = WayUp(inScreen, std::move(all));
    // If clearing all texts takes 130, the search starts again with only siblings and `alsoTaken`,
    // and that result stands however far it is.
    if (way.y > farthest) way.y = WayUp(inScreen, std::move(alsoTaken));
    popUp.setPosition(space.toWorld(space.toLocal(popUp.position()) + glm::vec3(way, 0)));
    // The stored room includes the gap, as the wanted one does, so two neighbours end up at least
    // 10 apart sideways or 2 in height.
    rooms.emplace_back(&popUp, engine::Rect{wanted.min + way, wanted.max + way});
}

}  // namespace RBattleSystem::Client
