/*
 * Decides which screen reveals a reward and has the lobby open it. GetGachaPrefab checks that
 * there is a lobby and a reward, then For walks down its sources and stops at the first that gives
 * a name. OfEdition comes last and has an answer for every kind. Nothing is kept between calls.
 */
#include "game/gacha/reveal/RevealChoice.h"

#include "engine/base/Log.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/SerialDataInfo.h"

namespace RevealChoice {
namespace {

using Kind = SerialDataInfo::Type;
constexpr int MEMORY_CARD = 1, SERVANT = 2;

ScreenName ConfiguredFor(const SerialDataInfo& thing) {
    std::string key = std::to_string(static_cast<int>(thing.GetDataType()));
    // A card's cardType follows its type number without a separator, so the key of a servant card
    // ends in 2.
    if (thing.GetDataType() == Kind::CARD) key += std::to_string(thing.cardType);
    const ScreenName name = ScreenName::ByConfig("ui_gachaAnimate_" + key);
    engine::logInfo("targetType:" + key + ",bundleName:" + name.bundle + ",assetName:" + name.asset);
    return name;
}

ScreenName OfEdition(const SerialDataInfo& thing) {
    using namespace ProjectConfig;
    if (thing.GetDataType() == Kind::EQUIPMENT) return {EQUIP_ANIMATE_BUNDLE, EQUIP_ANIMATE_ASSET};
    if (thing.GetDataType() != Kind::CARD) return {ITEM_ANIMATE_BUNDLE, ITEM_ANIMATE_ASSET};
    // cardType counts for cards alone, so the other kinds have to be gone by here.
    if (thing.cardType == SERVANT) return {SERVANT_ANIMATE_BUNDLE, SERVANT_ANIMATE_ASSET};
    if (thing.cardType == MEMORY_CARD) return {MEMORYCARD_ANIMATE_BUNDLE, MEMORYCARD_ANIMATE_ASSET};
    return {CARD_ANIMATE_BUNDLE, CARD_ANIMATE_ASSET};
}

}  // namespace

ScreenName For(const ScreenName& asked, const SerialDataInfo& originInfo) {
    if (asked.IsComplete()) return asked;
    if (originInfo.HasAnimationAsset()) return {originInfo.animationBundle, originInfo.animationAsset};
    const ScreenName configured = ConfiguredFor(originInfo);
    // Only a name with both halves empty falls through to the edition; one half is enough to keep
    // the configured name.
    return configured.bundle.empty() && configured.asset.empty() ? OfEdition(originInfo) : configured;
}

engine::Object* GetGachaPrefab(const std::string& fromMD_bundle, const std::string& fromMD_asset,
                               const SerialDataInfo* originInfo) {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || !originInfo) return nullptr;
    const auto [bundle, asset] = For({fromMD_bundle, fromMD_asset}, *originInfo);
    return lobby->OpenUI(bundle, asset, false);
}

}  // namespace RevealChoice
