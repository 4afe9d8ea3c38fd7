/*
 * Adds a closing handler to a banner: both ways to initialise store it and leave the rest to
 * UIBanner, and Close calls it.
 */
#include "game/lobby/banners/UIBannerPopUpVer.h"

void UIBannerPopUpVer::Initialize(int idx, const BannerInformation& info, Callback clickCB,
                                  engine::Handler<> closed) {
    closeCB = std::move(closed);
    UIBanner::Initialize(idx, info, std::move(clickCB));
}

void UIBannerPopUpVer::Initialize(int idx, const std::string& url, const BannerInfo& banner, Callback clickCB,
                                  engine::Handler<> closed) {
    closeCB = std::move(closed);
    UIBanner::Initialize(idx, url, banner, std::move(clickCB));
}

void UIBannerPopUpVer::Close() {
    // Clearing comes first, so that if the handler fills this same object with the next banner,
    // the new picture is not wiped.
    Clear();
    closeCB();
}
