/*
 * Fills one banner row and remembers its target. The overload with BannerInformation first runs
 * the general one, which stores index, handler and target and draws the picture, and then decides
 * on the go button and the shop link from those results. A subclass uses the same two ways in.
 */
#include "game/lobby/banners/UIBanner.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/foundation/SceneHelpers.h"
#include "game/foundation/WebAddress.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/banners/BannerPicture.h"
#include "game/masterdata/language/Caption.h"
#include "game/userdata/ClientData.h"

std::string UIBanner::UIDOf(int index) {
    return engine::compose(Caption::Get("ui_banner_formatOrder"), index);
}

void UIBanner::Initialize(int idx, const BannerInformation& info, Callback cb) {
    Initialize(idx, info.goURL, info, std::move(cb));
    std::string address;
    // Shown for a target that is neither empty nor a web address. The address that IsWebviewURL
    // fills in is not needed here.
    MiscUtilities::SwitchState(goButton, !URL.empty() && !MiscUtilities::IsWebviewURL(URL, address));
    const bool isOffer = std::ranges::any_of(ClientData::instance().popupBanner,
                                             [idx](const auto& offer) { return offer->id == idx; });
    // Needs the template copy, so it must follow the general Initialize; a banner drawn as a
    // texture has none and gets no link.
    if (idx > 0 && templateObject && isOffer) lobbyHooks.shop.LinkCashierButton(*templateObject, idx);
}

void UIBanner::Initialize(int idx, const std::string& url, const BannerInfo& banner, Callback cb) {
    index = idx;
    clkCB = std::move(cb);
    URL = url;
    SetupUID(UIDOf(idx));
    // The present copy goes in and the one to keep comes out, which may be the same, a new one or
    // none.
    templateObject = BannerPicture::SetBanner(banner, object(), templateObject, texture);
}

void UIBanner::Clear() {
    if (texture) texture->setTexture(nullptr);
    if (templateObject) templateObject->destroy();
}
