/*
 * Puts pooled labels over points of the field and takes them back when their motion is over. Spawn
 * fetches a label, writes it and places it through the camera that now shows the field; a damage
 * number then rises and fades, while a skill name is first settled clear of faces and other texts.
 */
#include "game/battle/client/popups/PopUpLabelPool.h"

#include "engine/draw/Camera.h"
#include "engine/widgets/UIRoot.h"
#include "game/battle/client/popups/PopUpPlacement.h"
#include "game/battle/client/popups/PopUpRooms.h"
#include "game/battle/client/scene/BattleSceneSystem.h"
#include "game/battle/client/scene/CharacterSpineController.h"

namespace RBattleSystem::Client {

// While an ultimate's timeline plays, its camera stands in for the battle's.
const engine::Camera* PopUpLabelPool::SceneCamera() const {
    // An unset `mainCam` means the engine's main camera. The result is null if `mainCam` is
    // inactive and no tagged object exists, so callers have to allow for that.
    if (!mainCam) return engine::Camera::main();
    if (mainCam->object()->isActiveInScene()) return mainCam;
    const engine::Object* stage = engine::findTagged("UltSequenceCamera");
    return stage ? stage->get<engine::Camera>() : nullptr;
}

PopUpLabel* PopUpLabelPool::Spawn(const glm::vec3& worldPos, float height, const std::string& str) {
    PopUpLabel* label = SpawnObject();
    if (!label) return nullptr;
    if (!vellumCamera) vellumCamera = FirstWidgetCamera();
    // The text goes in before the caller measures the label, since Settle works with the bounds it
    // has by then.
    label->SetText(str);
    WorldToVellumPos(*label->object(), worldPos, {0, height}, SceneCamera(), vellumCamera);
    return label;
}

// A name over one fighter would hide those who stand on the lanes behind.
std::vector<engine::Rect> PopUpLabelPool::Faces() const {
    // Field units from the character's position: a box 1.8 wide, from 1.3 to 3.2 above it. Its two
    // corners become the min and max of a rect in the UI root's space, the one in which PopUpRooms
    // compares.
    constexpr glm::vec3 chin{-0.9f, 1.3f, 0}, hair{0.9f, 3.2f, 0};
    std::vector<engine::Rect> faces;
    const auto& scene = BattleSceneSystem::Instance;
    const engine::Camera* camera = SceneCamera();
    const engine::UIRoot* screen = engine::UIRoot::of(object());
    if (!scene || !camera || !vellumCamera || !screen) return faces;
    for (const CharacterSpineController* character : scene->StandingCharacters()) {
        const auto onHud = [&](const glm::vec3& part) {
            const glm::vec3 place = character->object()->position() + part;
            return glm::vec2(screen->object()->toLocal(VellumPosOf(place, *camera, *vellumCamera)));
        };
        faces.push_back({onHud(chin), onHud(hair)});
    }
    return faces;
}

void PopUpLabelPool::SpawnText_Dmg(glm::vec2 worldPos, const std::string& str, const glm::vec4& color) {
    PopUpLabel* label = Spawn({worldPos, 0}, 100, str);
    if (!label) return;
    label->SetTextColor(color);
    // A reused label still has the alpha 0 at which its last fade ended.
    label->SetTextAlpha(1);
    engine::tweenValue(label, 1.0f, 0.0f, 0.3, [label](float alpha) { label->SetTextAlpha(alpha); },
                       {.delay = 0.5});
    ScalePopUp(*label->object(), 0.8f, 1.2f, 0.5);
    // The rise takes 0.8 seconds, just as long as the fade with its delay (0.5 + 0.3), so the
    // label goes back when it can no longer be seen. The pool is held by a Ref because it may be
    // gone by then.
    RaisePopUp(*label->object(), 80, [pool = engine::Ref<PopUpLabelPool>(this), label] {
        if (pool) pool->Recycle(label);
    });
}

void PopUpLabelPool::SpawnText_Skill(const glm::vec3& worldPos, const std::string& str) {
    PopUpLabel* label = Spawn(worldPos, skillNameHeight, str);
    if (!label) return;
    PopUpRooms::current().Settle(*label->object(), Faces());
    label->SetGroupAlpha(1);
    // The int tween knows only 1 and 0, so the name vanishes at once instead of fading. It ends
    // after 0.8 + 0.2 = 1 second, when the label is recycled.
    engine::tweenValue(label, 1, 0, 0.2,
                       [label](int alpha) { label->SetGroupAlpha(static_cast<float>(alpha)); },
                       {.delay = 0.8});
    RecycleAfter(label, 1);
}

}  // namespace RBattleSystem::Client
