/*
 * Writes a card's name, traits, level and rarity into the widgets of the profile. Most of the
 * pictures are found by name: a number from the row or the card is put behind a prefix or a config
 * key. What the player can raise, such as stars and limits, comes from the card, while the row
 * gives the bounds and the fixed traits.
 */
#include "game/profile/card/CardIdentity.h"

#include "engine/base/Text.h"
#include "game/cards/dialogs/UIChangeExperience.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/cards/tiles/RoleIconDisplayer.h"
#include "game/cards/tiles/UICard.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

void CardIdentity::Show(const Card& card, const CardInformation& row) {
    // Nothing tells whom another player's main character stands for.
    const bool isStranger = row.isMain && ProfileState::isOtherPlayerData;
    // The qualified call goes past the row's own GetName to the one of its base class, which gives
    // the plain name.
    OptionalWidgets::Write(Name, isStranger ? row.SerialDataInfo::GetName() : row.GetName());
    OptionalWidgets::Write(Title, row.GetTitle());
    UICard::InitializeSpriteContent(ElemS, elemS_prefix + std::to_string(row.elem));
    UICard::InitializeSpriteContent(ElemB, elemB_prefix + std::to_string(row.elem));
    UICard::InitializeSpriteContent(JobS, "c" + std::to_string(row.job));
    if (Job) Job->setText(engine::compose(Caption::Get("2_lobby_character_job"), row.GetJob()));
    if (roleIconDisplayer) roleIconDisplayer->Show(row.role);
    if (LvExpInfo)
        LvExpInfo->Setup(card.experience, row.expCurve, CardData::GetMaxLevel(card, false),
                         ProfileState::isOtherPlayerData);
    ShowRarity(card, row);
}

void CardIdentity::ShowRarity(const Card& card, const CardInformation& row) {
    StarAnimation::AutoInitializeList(starGrid, stars, row.GetRareMax(), card.rare, row.rare);
    StarAnimation::AutoInitializeList(limitGrid, limits, row.limit, card.limit, row.limit);
    // The hints stay while the card is below the needed limit: with 3 needed, a card at 2 shows
    // them and a card at 3 does not.
    OptionalWidgets::ShowAll(limitObject_unreach6Hint, card.limit < row.tachieSpineUse_limit);

    // Atlas and sprite are two config entries that end in the card's present rarity. For rarity 5,
    // the key "ui_border_rare" reads "ui_border_rare_atlas_5" and "ui_border_rare_sprite_5".
    const auto showByRarity = [&card](engine::Sprite* sprite, const std::string& key, bool isPixelPerfect) {
        const std::string rare = std::to_string(card.rare);
        SerialDataInfo::GetSprite(sprite, ConfigStringData::GetConfig(key + "_atlas_" + rare),
                                  ConfigStringData::GetConfig(key + "_sprite_" + rare), isPixelPerfect);
    };
    if (rareIcon) showByRarity(rareIcon, "ui_alphabet_rare", true);
    // A row that names a border draws its own; otherwise the border follows the card's rarity.
    if (borderIcon && row.borderName.empty())
        showByRarity(borderIcon, "ui_border_rare", false);
    else if (borderIcon)
        row.GetBorder(borderIcon);
}
