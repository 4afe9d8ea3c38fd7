/*
 * Releases what is unused in the loaded bundles and the built-in resources, then queues the return
 * of free memory as work for the picture workshop. The component triggers this through its handler
 * for loaded scenes, while other code can call the static method without any instance.
 */
#include "game/shell/SafeMemoryCleaner.h"

#include "engine/assets/Resources.h"
#include "engine/base/HeapReserve.h"
#include "engine/base/Log.h"
#include "engine/draw/PictureWorkshop.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/assets/AssetBundleManager.h"

void SafeMemoryCleaner::UnloadUnusedAssets() {
    for (const std::string& name : AssetBundleManager::BundleNames())
        if (const auto* loaded = AssetBundleManager::GetLoadedAssetBundle(name))
            loaded->m_AssetBundle->releaseUnused();
    engine::builtinResources().releaseUnused();
    engine::PictureWorkshop::current().add(engine::returnFreeMemory);  // takes longer than a frame may
}

void SafeMemoryCleaner::created() {
    // A surplus one leaves before it subscribes, so that one scene load starts one cleaning.
    if (instance) return object()->destroy();
    instance = this;
    object()->surviveLoads();
    engine::Runtime::current().scenes().loaded += {this, &SafeMemoryCleaner::OnSceneLoaded};
}

void SafeMemoryCleaner::destroyed() {
    engine::Runtime::current().scenes().loaded -= {this, &SafeMemoryCleaner::OnSceneLoaded};
}

engine::Routine<> SafeMemoryCleaner::Clean() {
    co_await engine::nextFrame();
    engine::logInfo("[SafeMemoryCleaner] Cleaning memory after scene load...");
    UnloadUnusedAssets();
    engine::logInfo("[SafeMemoryCleaner] Memory cleanup done.");
}
