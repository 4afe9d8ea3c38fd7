// How widgets show the pictures of a row.
#include "engine/scene/Object.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"

// A '#' in the icon name marks a name that GetMainCardAsset must first turn into the real one;
// other names are used as they stand.
bool SerialDataInfo::GetSprite(engine::Sprite* sprite) const {
    const bool hasGenders = iconName.find('#') != iconName.npos;  // the main character's
    return GetSprite(sprite, atlasName, hasGenders ? CardInformation::GetMainCardAsset(iconName) : iconName,
                     false);
}

bool SerialDataInfo::GetBorder(engine::Sprite* border) const {
    return GetSprite(border, borderAtlas, borderName, false);
}

// The result and the widget's visibility agree: true leaves it active, false hides it. A null
// widget just gives false.
bool SerialDataInfo::GetSprite(engine::Sprite* sprite, const std::string& atlasName,
                               const std::string& spriteName, bool makePixelPerfect) {
    if (!sprite) return false;
    // With the default key the sprite keeps the atlas it already has, and nothing is loaded.
    if (atlasName != ProjectConfig::DEFAULT_ATLAS_KEY) {
        engine::AssetPtr<engine::Atlas> atlas = masterDataHooks.LoadIcon(atlasName);
        if (!atlas) {
            sprite->object()->setActive(false);
            return false;
        }
        sprite->setAtlas(atlas);
    }
    sprite->setSpriteName(spriteName);
    // Asked only after atlas and name are both set, since the answer must hold for the new pair.
    const bool isValid = sprite->isValid();
    sprite->object()->setActive(isValid);
    if (isValid && makePixelPerfect) sprite->sizeToPicture();
    return isValid;
}

void SerialDataInfo::GetTexture(engine::Picture* texture) const {
    GetTexture(texture, textureBundle, textureName);
}

// When loading fails the widget keeps its former texture but is hidden, so the picture of another
// row doesn't stay on show.
void SerialDataInfo::GetTexture(engine::Picture* texture, const std::string& bundleName,
                                const std::string& textureName) {
    if (!texture) return;
    engine::AssetPtr<engine::Texture> picture = masterDataHooks.LoadTexture(bundleName, textureName);
    if (picture)
        texture->setTexture(picture);
    else
        engine::logWarning("Cannot find texture from " + bundleName + ", name is " + textureName);
    texture->object()->setActive(picture.asset() != nullptr);
}
