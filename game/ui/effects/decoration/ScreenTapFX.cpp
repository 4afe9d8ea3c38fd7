/*
 * Watches the first touch each frame and, when it begins with button 0, shows a short-lived copy
 * of the effect under it.
 */
#include "game/ui/effects/decoration/ScreenTapFX.h"

#include "engine/scene/PlayerInput.h"

namespace {

constexpr float DISTANCE = 4;  // from the camera
constexpr double LIFE_SECONDS = 1.5;

}  // namespace

void ScreenTapFX::created() {
    // A later instance goes before it touches ins or Root, so the first one stays registered.
    if (ins) return object()->destroy();
    ins = this;
    if (Root) Root->surviveLoads();
}

void ScreenTapFX::frame() {
    const auto& touches = engine::input().touches;
    if (touches.empty()) return;
    const engine::Touch& first = touches.front();
    if (first.phase == engine::TouchPhase::Began && first.button == 0) ShowAt(first.position);
}

void ScreenTapFX::ShowAt(glm::vec2 pixel) {
    const engine::Camera* camera = Camera ? Camera.get() : engine::Camera::main();
    if (!effectGo || !camera) return;
    engine::Object* effect = engine::copyObject(effectGo, object());
    effect->setPosition(camera->screenToWorld({pixel, DISTANCE}));
    effect->destroyAfter(LIFE_SECONDS);
    // Switched on last, so a copy of a hidden template appears already in its place.
    effect->setActive(true);
}
