/*
 * Turns a thing's rarity, second icon, sort value and second parameter into sprites and label
 * texts. The rarity sprites aren't fixed in the code: their atlas and sprite names come from the
 * string config, under keys that end in the rarity.
 */
#include "game/ui/cards/ThingLooks.h"

#include "engine/widgets/Sprite.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

using namespace OptionalWidgets;

namespace ThingLooks {

namespace {

void ShowConfigured(engine::Sprite* sprite, const char* atlasKey, const char* spriteKey, int rare,
                    bool makePixelPerfect) {
    if (!sprite) return;
    // Rarity 3 on a border reads "ui_border_rare_atlas_3" and "ui_border_rare_sprite_3", so a new
    // rarity needs both entries.
    const std::string ending = std::to_string(rare);
    SerialDataInfo::GetSprite(sprite, ConfigStringData::GetConfig(atlasKey + ending),
                              ConfigStringData::GetConfig(spriteKey + ending), makePixelPerfect);
}

}  // namespace

void ShowRareLetter(engine::Sprite* letter, int rare) {
    ShowConfigured(letter, "ui_alphabet_rare_atlas_", "ui_alphabet_rare_sprite_", rare, true);
}

void ShowRareBorder(engine::Sprite* border, int rare) {
    ShowConfigured(border, "ui_border_rare_atlas_", "ui_border_rare_sprite_", rare, false);
}

void ShowBorder(engine::Sprite* border, const SerialDataInfo& info, bool usesItsOwn) {
    if (usesItsOwn)
        info.GetBorder(border);
    else
        ShowRareBorder(border, info.rare);
}

void ShowSecondIcons(const Sprites& icons, const SerialDataInfo& info) {
    // The slots all get the same sprite, or are all hidden if the thing has no second icon.
    for (engine::Sprite* icon : icons)
        if (info.iconName_sec.empty())
            Show(icon, false);
        else
            SerialDataInfo::GetSprite(icon, info.atlasName_sec, info.iconName_sec, false);
}

void ShowSortValue(engine::Label* name, engine::Label* value, const std::string& sortType,
                   double abilityValue) {
    // The exact comparison works because callers pass the constant on unchanged. A value of 0 is a
    // real one and is written.
    const bool hasValue = abilityValue != NO_SORT_VALUE;
    if (name) name->setText(hasValue ? Caption::Get("2_lobby_sort_" + sortType) : "");
    if (value) value->setText(hasValue ? engine::compose("{0}", abilityValue) : "");
}

void ShowParam2(engine::Label* label, int param2) {
    // Zero and below clear the text, so a reused widget doesn't keep the number of its former
    // thing.
    Write(label, param2 > 0 ? std::to_string(param2) : "");
}

}  // namespace ThingLooks
