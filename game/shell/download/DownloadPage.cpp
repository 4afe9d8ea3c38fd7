/*
 * Turns the share of finished bundles and the progress of the current one into bar values and a
 * percentage, every frame.
 */
#include "game/shell/download/DownloadPage.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/assets/AssetBundleManager.h"

void DownloadPage::frame() {
    if (!ProgressBar) return;
    const AssetBundleManager& bundles = AssetBundleManager::ins();
    const float ofBundle = bundles.DownloadingCurrentProg;
    const int remaining = bundles.DownloadingMax - bundles.DownloadingCurrent;
    // Spreads the missing percentage over the remaining bundles. With 3 of 12 done and the next
    // one half loaded, 75 / 9 * 0.5 is cut to 4, and the bar stands at 0.29.
    const int extraPercent =
        remaining < 1 ? 0 : static_cast<int>((100 - ProgressRate * 100) / remaining * ofBundle);
    ProgressBar->setValue(ProgressRate + std::max(extraPercent, 0) * 0.01f);
    if (ProgressBar2) ProgressBar2->setValue(ofBundle);

    // Behind the point stands the percentage of the bundle, so that something always moves.
    PLabel->setText(
        engine::compose("{0:0}.{1:0}%", ProgressBar->value() * 100, ofBundle < 1 ? ofBundle * 100 : 0));
}
