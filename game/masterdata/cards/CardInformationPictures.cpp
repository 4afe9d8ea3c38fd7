// Which pictures show a card: editions for adults have their own, and the main character has one per gender.
#include "game/masterdata/records/Card.h"

#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/records/UserInfo.h"

// Whether the normal variant is shown, given what it consists of.
bool CardInformation::isNormalVariant(const std::string& normal) const {
    // Without client info the edition flag isn't consulted, so the card is treated as in the
    // normal edition.
    bool isAdult = foundationHooks.hasClientInfo() && ProjectConfig::isAdult;
    // An empty name means that the card has no normal variant, and the getters below then fall
    // back to the plain fields in both editions.
    return !isAdult && !normal.empty();
}

// The bundle switches on its own normal name, while the asset and the placement getters below
// switch on `tachieSpineNormalAsset`. A card must therefore fill both normal names or neither, or
// a bundle of one variant would be paired with an asset of the other.
std::string CardInformation::GetTachieSpineBundle() const {
    // Without a plain bundle there is no picture, even if a normal one is named.
    if (tachieSpineBundle.empty()) return "";
    return isNormalVariant(tachieSpineNormalBundle) ? tachieSpineNormalBundle : tachieSpineBundle;
}

std::string CardInformation::GetTachieSpineAsset() const {
    if (tachieSpineAsset.empty()) return "";
    return isNormalVariant(tachieSpineNormalAsset) ? tachieSpineNormalAsset : tachieSpineAsset;
}

// Position, height, scale, rotation, extra prefab, animations and skin all make the same test on
// the normal asset, so they change together with it. A normal value of 0 or "" is returned as it
// stands and doesn't fall back to the plain one.
double CardInformation::GetTachieNormalX() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieNormalX : tachieX;
}

double CardInformation::GetTachieNormalHeight() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieNormalHeight : tachieHeight;
}

double CardInformation::GetTachieNormalScale() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieNormalScale : tachieScale;
}

float CardInformation::GetTachieNormalRotate() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieNormalRotate : tachieRotate;
}

std::string CardInformation::GetTachieNormalExtraPrefab() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieNormalExtraPrefab : tachieExtraPrefab;
}

std::string CardInformation::GetTachieSpineNormalDefaultAnimateIdle() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieSpineNormalDefaultAnimateIdle
                                                   : tachieSpineDefaultAnimateIdle;
}

std::string CardInformation::GetTachieSpineDefaultAnimateWink() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieSpineNormalDefaultAnimateWink
                                                   : tachieSpineDefaultAnimateWink;
}

std::string CardInformation::GetTachieSpineNormalDefaultSkin() const {
    return isNormalVariant(tachieSpineNormalAsset) ? tachieSpineNormalDefaultSkin : tachieSpineDefaultSkin;
}

std::string CardInformation::GetTachieFullBodyURL() const {
    // A value that starts with "http" is already complete: it gets no prefix or ".png", and it
    // wins over the normal variant. Other values are paths below the configured address, so "a/b"
    // becomes that address plus "a/b.png".
    if (tachieFullBodyURL.empty() || tachieFullBodyURL.starts_with("http")) return tachieFullBodyURL;
    bool isNormal = isNormalVariant(tachieFullBodyNormalURL);
    return ConfigStringData::GetConfig("2_lobby_fullBody_URL") +
           (isNormal ? tachieFullBodyNormalURL : tachieFullBodyURL) + ".png";
}

// The name lists its variants by gender number, separated by "#": "x#y" gives "y" for gender 1,
// and a plain "x" serves everyone.
std::string CardInformation::GetMainCardAsset(const std::string& assetName, const UserInfo* target) {
    // Holds the profile for the whole call, since `target` may point into it.
    std::shared_ptr<const UserInfo> own = player().profile();
    if (!target) target = own.get();
    if (!target || assetName.empty()) return "";
    std::vector<std::string> variants = engine::split(assetName, "#");
    size_t gender = static_cast<size_t>(target->gender);
    // A negative gender turns into a huge index in the cast above, so it ends at the first variant
    // like one past the end.
    return variants[gender < variants.size() ? gender : 0];
}

engine::Object* CardInformation::Get3DModel() const {
    return masterDataHooks.Load3D(bundle3D, asset3D);
}

engine::Object* CardInformation::GetCardCG(const std::string& qualify) const {
    // Any qualifier other than `awaken_sp` gets the second prefab.
    const bool isSpecial = qualify == Card::QualifyKey::awaken_sp;
    const std::string& bundle = isSpecial ? cgPrefab3Bundle : cgPrefab2Bundle;
    const std::string& asset = isSpecial ? cgPrefab3Asset : cgPrefab2Asset;
    engine::Object* screen = masterDataHooks.OpenUI(bundle, asset);
    if (screen) screen->name = engine::compose("#[cg]{0}_{1}", bundle, asset);
    return screen;
}
