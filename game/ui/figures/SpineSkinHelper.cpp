/*
 * Merges the skins listed by skinNames() into one; a subclass changes the outfit by overriding
 * that list.
 */
#include "game/ui/figures/SpineSkinHelper.h"

std::vector<std::string> SpineSkinHelper::skinNames() const {
    return {"face" + std::to_string(FaceID), "hair" + std::to_string(HairID)};
}

void SpineSkinHelper::Refresh() {
    engine::SkeletonPose* pose = Skeleton ? Skeleton->pose() : nullptr;
    if (!pose) return;
    engine::Skin skin("Custom");
    for (const std::string& name : skinNames()) skin.add(pose->data().findSkin(name));
    pose->setSkin(std::move(skin));
    // Follows setSkin(), so the slots take the new skin's parts.
    pose->setToSetUpPose();
}
