/*
 * Puts a buff's own icon on a sprite, or else the default one named by three configuration
 * entries.
 */
#include "game/battle/client/status/BuffIcon.h"

#include "engine/draw/Atlas.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Sprite.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/skills/BuffData.h"

void ShowBuffIcon(engine::Sprite* sprite, const BuffInformation* info) {
    // GetSprite comes first, and the default is loaded only if it returns false or there is no
    // row.
    if (!sprite || (info && info->GetSprite(sprite))) return;
    const engine::AssetPtr<engine::Atlas> atlas =
        FileManager::LoadIcon(ConfigStringData::GetConfig("4_battle_default_buff_bundle"),
                              ConfigStringData::GetConfig("4_battle_default_buff_atlas"));
    // Without the atlas there is nothing to draw the default from, so the object is hidden.
    sprite->object()->setActive(atlas != nullptr);
    sprite->setAtlas(atlas);
    sprite->setSpriteName(ConfigStringData::GetConfig("4_battle_default_buff_icon"));
}
