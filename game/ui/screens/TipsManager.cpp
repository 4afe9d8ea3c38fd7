/*
 * Loads the tips of the configured categories, or of category 0 if none are configured, and starts
 * with a random one. Turn then walks through them in a circle, and SetTip fills the labels and
 * dresses the figure.
 */
#include "game/ui/screens/TipsManager.h"

#include "engine/base/Random.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/config/ConfigStringData.h"

void TipsManager::started() {
    std::vector<int> categories = ConfigStringData::GetList<int>("1_download_tipShowCategory");
    if (categories.empty()) categories = {0};
    Tips = TipData::GetInformation(categories);
    RandonTip();
}

void TipsManager::RandonTip() {
    current = engine::generalRandom().range(0, Count());
    SetTip(current);
}

void TipsManager::Turn(int by) {
    if (Tips.empty()) return;
    // Adding Count() keeps a step back from going below zero: with 5 tips, (0 - 1 + 5) % 5 = 4.
    current = (current + by + Count()) % Count();
    SetTip(current);
}

void TipsManager::SetTip(int i) {
    // Also covers an empty list, for which no index passes.
    if (i < 0 || i >= Count()) return;
    const TipInformation& tip = *Tips[i];
    if (Caption) Caption->setText(tip.GetCaption());
    if (Text) Text->setText(tip.GetTip());
    Dress(tip.spine_skin);
}

void TipsManager::Dress(const std::string& skin) {
    engine::SkeletonPose* pose = spine ? spine->pose() : nullptr;
    if (!pose || skin.empty()) return;
    pose->setSkin(skin);
    pose->setSlotsToSetUpPose();
    spine->apply();
}
