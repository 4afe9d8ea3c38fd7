/*
 * Picks the skin that a skeleton may show and sets it if there is one.
 */
#include "game/ui/figures/SetSkinCheck.h"

#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"

namespace {

// For "swim" it tries "normal_swim" first. After that the first skin in the data's order wins that
// has "normal" and either "swim" or "default" in its name.
const engine::Skin* substituteFor(const std::string& name, const engine::SkeletonData& data) {
    if (const engine::Skin* exact = data.findSkin("normal_" + name)) return exact;
    for (const engine::Skin& skin : data.skins) {
        const auto has = [&](const std::string& word) { return skin.name.find(word) != std::string::npos; };
        if (has("normal") && (has(name) || has("default"))) return &skin;
    }
    return nullptr;
}

}  // namespace

void SetSkinCheck(engine::Skeleton* skeleton, const std::string& skinName) {
    engine::SkeletonPose* pose = skeleton ? skeleton->pose() : nullptr;
    if (!pose || skinName.empty()) return;
    // Without client info the flag does not count, and a substitute is looked for.
    const bool isAdult = foundationHooks.hasClientInfo() && ProjectConfig::isAdult;
    const engine::Skin* skin = isAdult ? nullptr : substituteFor(skinName, pose->data());
    // Reached for adults and for names without a substitute.
    if (!skin) skin = pose->data().findSkin(skinName);
    if (skin) pose->setSkin(*skin);
}
