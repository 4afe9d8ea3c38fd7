/*
 * Pops up the result of a hit or a heal near a place on the field, using text objects from a pool.
 * Each one is filled, placed, scaled and raised, and goes back to the pool when its rise is over.
 */
#include "game/battle/client/popups/EffectResultObjectPool.h"

#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "game/battle/client/popups/PopUpPlacement.h"
#include "game/battle/client/popups/PopUpRooms.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace RBattleSystem::Client {

void EffectResultObject::Setup(int value, EffectResultType effectResultType) {
    using enum EffectResultType;
    using OptionalWidgets::Show;
    Show(damageObject, effectResultType == Damage);
    Show(criticalObject, effectResultType == Critical);
    Show(healObject, effectResultType == Heal);
    Show(missObject, effectResultType == Miss);
    Show(immunityObject, effectResultType == Immunity);
    // The number is written into the hidden labels too; Miss and Immunity have none.
    for (engine::Label* label : {damageValueLabel, criticalValueLabel, healValueLabel})
        OptionalWidgets::Write(label, std::to_string(value));
}

void EffectResultObjectPool::SpawnText_Dmg(const glm::vec3& worldPos, int value,
                                           EffectResultType effectResultType, float size) {
    EffectResultObject* result = SpawnObject();
    if (!result) return;
    result->Setup(value, effectResultType);

    engine::Object& popUp = *result->object();
    const auto& hud = IBattleUISystem::Instance;
    if (!mainCam) mainCam = engine::Camera::main();
    // Scatters the texts, so that several results at one place don't all cover each other.
    const int right = engine::generalRandom().range(-100, 100);
    const int up = 150 + engine::generalRandom().range(-50, 50);
    WorldToVellumPos(popUp, worldPos, {right, up}, mainCam, hud ? hud->GetUICamera() : nullptr);

    const bool isCritical = effectResultType == EffectResultType::Critical;
    // An ordinary text of size 1 rests at 0.9, a critical one of size 2 at 1.25 * 0.9 * 2 = 2.25.
    const float restingScale = (isCritical ? 1.25f : 1.0f) * 0.9f * size, rise = isCritical ? 20 : 80;
    popUp.setLocalScale(glm::vec3(restingScale));
    // Room is sought where the text will end its rise, not where it starts. Shifting back by the
    // same amount keeps any move that Settle made.
    ShiftPopUp(popUp, {0, rise});
    PopUpRooms::current().Settle(popUp);
    ShiftPopUp(popUp, {0, -rise});
    ScalePopUp(popUp, isCritical ? 5 : 2, restingScale, isCritical ? 0.15 : 0.2);
    RaisePopUp(popUp, rise, [pool = engine::Ref<EffectResultObjectPool>(this), result] {
        if (pool) pool->Recycle(result);
    });
}

}  // namespace RBattleSystem::Client
