/*
 * Picks the strategy from the platform.hasAccounts setting and stores it in the current Runtime.
 */
#include "game/shell/platform/PlatformSDKManager.h"

#include "engine/base/Settings.h"
#include "engine/scene/Runtime.h"
#include "game/shell/platform/DefaultStrategy.h"
#include "game/shell/platform/TavrinPlatformSDKStrategy.h"

IPlatformSDKStrategy& PlatformSDKManager::InitializeSelf() {
    // A reference to the Runtime's own slot: the assignment below fills it, and later calls return
    // early without reading the setting.
    auto& platformSDKStrategy = engine::Runtime::current().part<std::unique_ptr<IPlatformSDKStrategy>>();
    if (platformSDKStrategy) return *platformSDKStrategy;
    if (engine::settings().flag("platform.hasAccounts", true))
        platformSDKStrategy = std::make_unique<TavrinPlatformSDKStrategy>();
    else
        platformSDKStrategy = std::make_unique<DefaultStrategy>();
    return *platformSDKStrategy;
}
