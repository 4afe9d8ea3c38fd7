/*
 * Fills a row with its announcement and picture, and passes a click on to the screen, which shows
 * the text.
 */
#include "game/shell/announcements/UIOshiraseBanner.h"

#include "game/assets/DownloadImgManager.h"
#include "game/foundation/SceneHelpers.h"
#include "game/shell/announcements/UIOshiraseInfo.h"

void UIOshiraseBanner::Setup(Row<OshiraseInformation> info, UIOshiraseInfo* screen) {
    Info = std::move(info);
    InfoView = screen;
    SwitchClickState(false);
    Tex->setTexture(nullptr);  // the row may have shown another one
    DownloadImgManager::GetInstance()->DownloadImg(Info->bannerURL, Tex);
}

void UIOshiraseBanner::OnClickBanner() {
    InfoView->ShowContent(*Info);
    SwitchClickState(true);
    // Comes last: the screen takes the mark off the row clicked before, unless it is this one.
    InfoView->ClickBannerCallback(this);
}

void UIOshiraseBanner::SwitchClickState(bool active) {
    MiscUtilities::SwitchState(isClickHint, active);
}
