/*
 * Fits objects and materials to the edition and to shadow mode at the moment a component is
 * enabled. Nothing is watched in between, so a changed setting takes effect at the next enabling.
 */
#include "game/shell/edition/EditionSwitches.h"

#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SceneHelpers.h"

namespace {

bool IsShadowMode() {
    return ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode);
}

void Show(const SceneObjects& objects, bool isShown) {
    for (const auto& object : objects) MiscUtilities::SwitchState(object, isShown);
}

}  // namespace

void DisableHCamera::enabled() {
    if (!cam) cam = object()->child("Camera");
    MiscUtilities::SwitchState(cam, !IsShadowMode());
}

void DisableHObject::enabled() {
    Show(objs, !IsShadowMode());
}

void SwitchGameObjectForR18OrNot::enabled() {
    Show(R18Only, ProjectConfig::isAdult);
    Show(NormalOnly, !ProjectConfig::isAdult);
}

void SwitchMaterialForR18OrNot::enabled() {
    // Replaces the whole material list, so every renderer in TargetMeshes ends up with the same
    // one.
    for (const auto& renderer : TargetMeshes)
        if (renderer) renderer->sharedMaterials = ProjectConfig::isAdult ? R18Only : NormalOnly;
}
