/*
 * Makes an effect under the ground the first time it is named and afterwards shows, moves or hides
 * that one copy. Begin has to set the ground first.
 */
#include "game/story/stage/StoryEffects.h"

#include "game/assets/FileManager.h"
#include "game/ui/cards/OptionalWidgets.h"

engine::Object* StoryEffects::GetFx(const std::string& fxName, bool needInstantiate) {
    if (fxName.empty()) return nullptr;
    engine::Ref<engine::Object>& effect = fxList[fxName];
    if (effect || !needInstantiate) return effect;
    const auto original = FileManager::LoadFX(fxName);
    // The entry stays empty, so the next call tries to load the effect again.
    if (!original || !original->root()) return nullptr;
    effect = original->copy(ground);
    effect->setLocalScale({1, 1, 1});
    return effect;
}

void StoryEffects::Show(const std::string& fxName, const glm::vec3& position) {
    engine::Object* effect = GetFx(fxName, true);
    if (!effect) return;
    effect->setLocalPosition(position);
    effect->setActive(true);
}

// An effect that isn't there yet is made first and then hidden.
void StoryEffects::Hide(const std::string& fxName) {
    OptionalWidgets::Show(GetFx(fxName, true), false);
}

void StoryEffects::HideAll() {
    for (const auto& [name, effect] : fxList) OptionalWidgets::Show(effect, false);
}
