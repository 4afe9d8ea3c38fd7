// The display widget's small icons.
#include "game/cards/figures/MyUnitSprite.h"

#include "engine/base/Log.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/CharIconHelper.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

// Fills the small icons: a flat sprite, a sprite of the whole figure or, for the main character,
// an icon layered from hair and face. A small set-up first clears what was there, so that the flat
// and the layered icon don't show together. The layered copy is kept and reused while the gender
// stays the same, and hair and face are set on it each time. A battle head makes the same choice
// between flat and layered, with a layered copy of its own.
void EmptyIcon(engine::Sprite* icon) {
    if (!icon) return;
    icon->setAtlas(nullptr);
    icon->setSpriteName("");
}

// `bundle` may also name an atlas: then the layers lie beside it.
CharIconHelper* MakeLayeredIcon(const std::string& bundle, const std::string& asset, engine::Object& holder) {
    auto prefab = FileManager::LoadPrefab(bundle, asset);
    if (!prefab) prefab = FileManager::LoadPrefab(FileManager::AnalysisPath(bundle).bundle, asset);
    if (!prefab) {
        engine::logWarning("Cannot find main char prefab: " + bundle + ", " + asset);
        return nullptr;
    }
    engine::Object* icon = prefab->copy(&holder);
    auto* helper = icon->get<CharIconHelper>();
    // The copy is of no use without its helper, so it is destroyed, and the caller gets null just
    // as for a missing prefab.
    if (!helper) {
        engine::logWarning("Didn't attach CharIconHelper: " + bundle + ", " + asset);
        icon->destroy();
    }
    return helper;
}

std::string OrConfigured(const std::string& name, const std::string& key) {
    return name.empty() ? ConfigStringData::GetConfig(key) : name;
}

}  // namespace

void MyUnitSprite::Setup_small(int cardID, Profile avatar) {
    if (SerialDataInfo::GetDataTypeByID(cardID) == SerialDataInfo::Type::CARD)
        return Setup_small(CardData::GetDataInfo(cardID), std::move(avatar));
    // The id itself is the asset name: 501 looks up the sprite "501" in the event bundle. The icon
    // of the whole figure is then emptied, as there is no card to name one.
    Setup_small(ConfigStringData::GetConfig("x_event_image_bundle_sprite"), std::to_string(cardID));
    Setup_smallSD(nullptr);
}

void MyUnitSprite::Setup_small(Row<CardInformation> cardInfo, Profile avatar) {
    if (!cardInfo) return;
    if (!IsMainCharacter(*cardInfo)) {
        Setup_small(isSpriteUseV2 ? cardInfo->atlasName_v2 : cardInfo->atlasName,
                    isSpriteUseV2 ? cardInfo->iconName_v2 : cardInfo->iconName);
        return Setup_smallSD(cardInfo);
    }
    // Also hides the holder of the layered icon, which ShowLayeredIcon turns on again.
    Clear_small();
    if (!MainCharIconTransform) return;
    ShowLayeredIcon(mainCharIcon_small, *MainCharIconTransform, cardInfo->atlasName, cardInfo->iconName,
                    *OrPlayer(std::move(avatar)));
}

void MyUnitSprite::Setup_small(const std::string& bundleN, const std::string& assetN) {
    // Clearing first keeps an earlier character's icon from staying when the new sprite isn't
    // found.
    Clear_small();
    if (sprite && !SerialDataInfo::GetSprite(sprite, bundleN, assetN, false))
        engine::logWarning("Setup MyUnitSprite failed (small sprite): ss_" + bundleN + "_" + assetN);
}

void MyUnitSprite::Setup_smallSD(Row<CardInformation> cardInfo) {
    EmptyIcon(spriteSpineVer);
    if (!spriteSpineVer || !cardInfo) return;
    const std::string &atlas = cardInfo->s_atlasName, &name = cardInfo->s_iconName;
    if (!SerialDataInfo::GetSprite(spriteSpineVer, atlas, name, false))
        engine::logWarning("Setup MyUnitSprite failed! atlas: " + atlas + " sprite: " + name);
}

// The layered icon is hidden with its holder and not destroyed, so ShowLayeredIcon can reuse it.
// The flag has no effect.
void MyUnitSprite::Clear_small(bool /*clearLastMark*/) {
    EmptyIcon(sprite);
    EmptyIcon(spriteSpineVer);
    OptionalWidgets::Show(MainCharIconTransform, false);
}

void MyUnitSprite::ShowLayeredIcon(LayeredIcon& icon, engine::Object& holder, const std::string& bundle,
                                   const std::string& names, const UserInfo& avatar) const {
    const int gender = static_cast<int>(avatar.gender);
    // A change of hair or face needs no new copy, a change of gender does. After a failed load the
    // helper is null, so the next call tries again.
    if (!icon.helper || icon.gender != gender) {
        if (icon.helper) icon.helper->object()->destroy();
        icon = {gender, MakeLayeredIcon(bundle, CardInformation::GetMainCardAsset(names, &avatar), holder)};
    }
    holder.setActive(true);
    if (!icon.helper) return;
    icon.helper->Setup(avatar.hairID, avatar.faceID, mainCharIconBaseDepth);
    icon.helper->object()->setActive(true);
}

// An ordinary card uses `face` and hides `mainRoot`, with configured names in place of an empty
// bundle or asset; the main character uses `mainRoot` and hides `face`.
void MyUnitSprite::Setup_btChar_icon(Row<CardInformation> cardInfo, Profile avatar, engine::Picture* face,
                                     engine::Object* mainRoot) {
    if (!cardInfo) return;
    if (!IsMainCharacter(*cardInfo)) {
        SerialDataInfo::GetTexture(face,
                                   OrConfigured(cardInfo->btIconBundle, "4_battle_default_sdIcon_bundle"),
                                   OrConfigured(cardInfo->btIconAsset, "4_battle_default_sdIcon_asset"));
        return OptionalWidgets::Show(mainRoot, false);
    }
    auto* widget = mainRoot ? mainRoot->get<MyUnitSprite>() : nullptr;
    // The widget keeps the layered icon between calls. Without one, `face` stays as it was.
    if (!widget) return;
    widget->ShowLayeredIcon(widget->mainCharIcon_btChar, *mainRoot, cardInfo->btIconBundle,
                            cardInfo->btIconAsset, *OrPlayer(std::move(avatar)));
    OptionalWidgets::Show(face, false);
}
