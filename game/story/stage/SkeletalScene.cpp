/*
 * Shows one skeleton under a copied root, loops its animations and turns their events into sounds
 * and effects. Show has to come before Play, which looks for the animation in the skeleton that is
 * shown now. Begin gives the ground on which the effects are placed.
 */
#include "game/story/stage/SkeletalScene.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/motion/skeleton/SkeletonRenderer.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/stage/StageProps.h"

void SkeletalScene::Show(const std::string& path) {
    // Loaded before the old scene is cleared, so that a path without data leaves the old one
    // standing.
    const auto data = FileManager::LoadSpineAsset(path);
    if (!data) return;
    ClearSpineCG();
    engine::Object* root = DuplicateSpineRoot();
    if (!root) return;
    spineObject = engine::addSkeleton(*root, data);
    spineObject->state()->event += {this, &SkeletalScene::HandleEvent};
    spineObject->renderer().sortingOrder = spineOrder;
    if (ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode))
        spineObject->setColour({0, 0, 0, 1});
}

engine::Object* SkeletalScene::DuplicateSpineRoot() {
    if (!SpineRootPrefab || !SpineRoot) return nullptr;
    engine::Object* root = engine::copyObject(SpineRootPrefab, SpineRoot);
    root->setLocalPosition({0, 0, 0});
    root->setLocalScale({1, 1, 1});
    root->setActive(true);
    return root;
}

float SkeletalScene::Play(const std::string& name) {
    const engine::SkeletonAnimation* animation =
        spineObject ? spineObject->data()->findAnimation(name) : nullptr;
    if (!animation) return 0;
    spineObject->loop = true;
    spineObject->setAnimation(name);
    return animation->duration;
}

void SkeletalScene::ClearSpineCG() {
    if (spineObject) spineObject->object()->destroy();
}

// The event's name tells the kind and its text which sound or effect is meant. Each "FX" places
// another copy on the ground; other names do nothing.
void SkeletalScene::HandleEvent(engine::TrackEntry&, const engine::SkeletonEvent& event) {
    if (event.name == "SFX") SystemSFX::GetInstance().Play(event.text);
    if (event.name == "FX") StageProps::Place(FileManager::LoadFX(event.text), ground);
}
