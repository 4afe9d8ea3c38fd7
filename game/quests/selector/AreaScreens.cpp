/*
 * Loads screens by bundle and asset name on first request, keeps them for reuse and activates the
 * requested one after hiding the others.
 */
#include "game/quests/selector/AreaScreens.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"

engine::Object* AreaScreens::Show(const std::string& bundle, const std::string& asset, engine::Object* root) {
    if (bundle.empty() || asset.empty()) return nullptr;
    // A new key gets an empty slot here. A failed load leaves it empty, so the loops skip it and
    // the next call tries the load again.
    engine::Ref<engine::Object>& wanted = prefabList[bundle + "_" + asset];
    for (const auto& [key, screen] : prefabList)
        if (screen && screen != wanted) screen->setActive(false);

    if (!wanted) wanted = FileManager::OpenUI(bundle, asset, root, false);
    if (wanted)
        wanted->setActive(true);
    else
        engine::logWarning(engine::compose("Cannot find prefab. bundle:{0}.asset:{1}.", bundle, asset));
    return wanted;
}

void AreaScreens::HideAll() {
    for (const auto& [key, screen] : prefabList)
        if (screen) screen->setActive(false);
}
