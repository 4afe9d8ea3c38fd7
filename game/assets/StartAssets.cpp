/*
 * Fills three hooks of the master data with loaders that forward to FileManager.
 */
#include "game/assets/StartAssets.h"

#include "game/assets/FileManager.h"
#include "game/masterdata/MasterDataHooks.h"

void StartAssets() {
    masterDataHooks.LoadIcon = [](const std::string& name) { return FileManager::LoadIcon(name); };
    masterDataHooks.LoadTexture = [](const std::string& bundle, const std::string& file) {
        return FileManager::LoadTexture(bundle, file);
    };
    masterDataHooks.Load3D = [](const std::string& bundle, const std::string& asset) {
        const auto model = FileManager::Load3D(bundle, asset);
        // The hook answers with the template's root object, or null if FileManager has no such
        // model.
        return model ? model->root() : nullptr;
    };
}
