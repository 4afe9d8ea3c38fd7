#include "game/ui/StartUI.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/net/NetHooks.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/ui/screens/UIPopUp_.h"

void StartUI() {
    foundationHooks.resets.popUpManager = UIPopManager::ClearInstance;
    masterDataHooks.OpenUI = [](const std::string& bundle, const std::string& asset) {
        return uiHooks.lobby.OpenUI(bundle, asset, true, false);
    };
    netHooks.dialogs.OpenPopUp = [](const std::string& title, const std::string& text,
                                    std::function<void()> closed) {
        UIPopUp_::Open(title, text, std::move(closed));
    };
}
