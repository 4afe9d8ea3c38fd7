/*
 * Plugs functions of this folder into the hook objects of lower folders, so that calls travel up
 * without an include pointing up.
 */
#include "game/ui/StartUI.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/NetHooks.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/ui/screens/UIPopUp_.h"

namespace {

void OfferTitle(const std::function<void()>& leave) {
    // While a dialog is already up nothing new opens, and `leave` is dropped without being called.
    if (UIPopUp_::ins && UIPopUp_::ins->isActive()) return;
    // A tap beside the dialog counts as the second answer, and goes on trying.
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_catchUp_ask"), leave,
                   UIPopUp_::Action(), Caption::Get("2_lobby_catchUp_title"),
                   Caption::Get("2_lobby_catchUp_retry"));
}

}  // namespace

void StartUI() {
    foundationHooks.resets.popUpManager = UIPopManager::ClearInstance;
    masterDataHooks.OpenUI = [](const std::string& bundle, const std::string& asset) {
        // The lobby's hook is looked up at each call, so it may be filled in after this runs. The
        // screen opens active and not as a root, which leaves the others open.
        return uiHooks.lobby.OpenUI(bundle, asset, true, false);
    };
    netHooks.dialogs.OpenPopUp = [](const std::string& title, const std::string& text,
                                    std::function<void()> closed) {
        UIPopUp_::Open(title, text, std::move(closed));
    };
    netHooks.catchingUp = {[] { return UILoading::Open(); }, OfferTitle, HasQuotes::RefreshShown};
}
