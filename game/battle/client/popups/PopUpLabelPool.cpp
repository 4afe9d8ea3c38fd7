#include "game/battle/client/popups/PopUpLabelPool.h"

#include "engine/draw/Camera.h"
#include "game/battle/client/popups/PopUpPlacement.h"

namespace RBattleSystem::Client {

// While an ultimate's timeline plays, its camera stands in for the battle's.
const engine::Camera* PopUpLabelPool::SceneCamera() const {
    if (!mainCam) return engine::Camera::main();
    if (mainCam->object()->isActiveInScene()) return mainCam;
    const engine::Object* stage = engine::findTagged("UltSequenceCamera");
    return stage ? stage->get<engine::Camera>() : nullptr;
}

PopUpLabel* PopUpLabelPool::Spawn(const glm::vec3& worldPos, float height, const std::string& str) {
    PopUpLabel* label = SpawnObject();
    if (!label) return nullptr;
    if (!vellumCamera) vellumCamera = FirstWidgetCamera();
    label->SetText(str);
    WorldToVellumPos(*label->object(), worldPos, SceneCamera(), vellumCamera);
    ShiftPopUp(*label->object(), {0, height});
    return label;
}

// In a crowd the names would cover each other.
void PopUpLabelPool::RaiseAboveOthers(engine::Object& name) const {
    constexpr glm::vec2 room{190, 34};
    std::vector<glm::vec2> taken;
    for (engine::Object* other : ParentOfItems()->children())
        if (other != &name && other->isActive()) taken.emplace_back(other->localPosition());
    std::ranges::sort(taken, {}, &glm::vec2::y);
    for (const glm::vec2& place : taken) {
        const glm::vec2 way = place - glm::vec2(name.localPosition());
        if (std::abs(way.x) < room.x && std::abs(way.y) < room.y) ShiftPopUp(name, {0, way.y + room.y});
    }
}

void PopUpLabelPool::SpawnText_Dmg(glm::vec2 worldPos, const std::string& str, const glm::vec4& color) {
    PopUpLabel* label = Spawn({worldPos, 0}, 100, str);
    if (!label) return;
    label->SetTextColor(color);
    label->SetTextAlpha(1);
    engine::tweenValue(label, 1.0f, 0.0f, 0.3, [label](float alpha) { label->SetTextAlpha(alpha); },
                       {.delay = 0.5});
    ScalePopUp(*label->object(), 0.8f, 1.2f, 0.5);
    RaisePopUp(*label->object(), 80, [pool = engine::Ref<PopUpLabelPool>(this), label] {
        if (pool) pool->Recycle(label);
    });
}

void PopUpLabelPool::SpawnText_Skill(const glm::vec3& worldPos, const std::string& str) {
    PopUpLabel* label = Spawn(worldPos, skillNameHeight, str);
    if (!label) return;
    RaiseAboveOthers(*label->object());
    label->SetGroupAlpha(1);
    engine::tweenValue(label, 1, 0, 0.2,
                       [label](int alpha) { label->SetGroupAlpha(static_cast<float>(alpha)); },
                       {.delay = 0.8});
    RecycleAfter(label, 1);
}

}  // namespace RBattleSystem::Client
