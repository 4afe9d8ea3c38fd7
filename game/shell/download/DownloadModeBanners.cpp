// The advertisements: while one slot is shown the other loads the next banner, then they cross-fade.
#include "game/shell/download/DownloadMode.h"

#include <algorithm>

#include "game/assets/DownloadImgManager.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/features/BannerData.h"

using engine::Picture;
using engine::Ref;

bool DownloadMode::HasAdvertisements() {
    return !BannerData::GetActiveList(BannerType::LOADING_AD).empty();
}

// Names the slot that is not shown: Img1 while currentImg is 0, Img0 while it is 1.
Picture* DownloadMode::NextSlot() const {
    return currentImg == 1 ? Img0 : Img1;
}

// One round of the rotation. It starts WaitingTime, which calls it again after the cross-fade, so
// the cycle goes on while there is more than one banner.
void DownloadMode::LoadNextBanner() {
    auto banners = BannerData::GetActiveList(BannerType::LOADING_AD);
    std::ranges::stable_sort(banners, {}, [](const auto& banner) { return banner->order; });
    MiscUtilities::SwitchState(defaultUI, banners.empty());
    MiscUtilities::SwitchState(downloadImgUI, !banners.empty());
    if (banners.empty()) {
        isReadADDone = true;
        return;
    }
    // The list is fetched anew each round and may have shrunk. With three banners the index runs
    // 0, 1, 2, and the 3 that follows becomes 0.
    if (loadingBannerListIndex >= banners.size()) loadingBannerListIndex = 0;
    DownloadImgManager::GetInstance()->DownloadImg(banners[loadingBannerListIndex]->bannerURL, NextSlot());
    const bool canLoadNextBanner = banners.size() > 1;
    if (canLoadNextBanner) start(WaitingTime());
}

engine::Routine<> DownloadMode::WaitingTime() {
    const int residenceTime = ConfigIntData::GetConfig("1_download_bannerResidenceTime");
    // The first banner waits for a single frame instead of the residence time, as no earlier one
    // has to stay in view.
    co_await (std::exchange(isFirstTimeLoadBanner, false) ? engine::nextFrame()
                                                          : engine::seconds(residenceTime));
    while (DownloadImgManager::GetInstance()->IsDownloading(NextSlot())) co_await engine::nextFrame();

    // Taken before currentImg flips, because NextSlot() depends on it. From 0, `loaded` is Img1;
    // after the flip NextSlot() gives Img0, the slot to hide.
    const Ref<Picture> loaded = NextSlot();
    currentImg = 1 - currentImg;
    co_await ChangeImg(loaded, NextSlot());
    ++loadingBannerListIndex;
    LoadNextBanner();
}

engine::Routine<> DownloadMode::ChangeImg(Ref<Picture> showImg, Ref<Picture> hideImg) {
    constexpr int FRAMES = 100;
    showImg->object()->parent()->setActive(true);
    // Takes 101 steps, one a frame, so the duration follows the frame rate: about 1.7 seconds at
    // 60 frames a second.
    for (int frame = 0; frame <= FRAMES; ++frame) {
        const float share = static_cast<float>(frame) / FRAMES;
        showImg->setAlpha(share);
        hideImg->setAlpha(1 - share);
        co_await engine::nextFrame();
    }
    hideImg->object()->parent()->setActive(false);
}
