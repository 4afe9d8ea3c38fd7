/*
 * Answers the battle scene's questions about skills, buffs, units and voice lines from the master
 * data rows behind them. The unit functions that need a card get it through GetUnitCard, which
 * yields null for a missing unit or missing data, and several then fall back field by field where
 * the card leaves something blank. Nothing is stored here between calls, but GetCVClip may draw
 * from the shared random generator.
 */
#include "game/battle/client/data/MasterDataAdapter.h"

#include "engine/base/Random.h"
#include "engine/media/AudioClip.h"
#include "game/battle/client/data/AssetDepot.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/ClientData.h"

namespace RBattleSystem::Data::MasterDataAdapter {

namespace {

// An ID below 1 means that no title is worn, and the caption under `emptyKey` stands in if a key
// was given. An ID without a row gives an empty text, which sends GetUnitName on to the card's
// name.
std::string HeroineTitle(int titleID, const std::string& emptyKey) {
    if (titleID < 1) return emptyKey.empty() ? "" : Caption::Get(emptyKey);
    const Row<ItemInformation> title = ItemData::GetDataInfo(titleID);
    return title ? title->GetName() : "";
}

}  // namespace

float GetSkillEffectSpeed(int effID) {
    return static_cast<float>(SkillEffectData::GetDataInfo(effID)->speed);
}

std::string GetSkillEffectPrefabName(int effID) {
    return SkillEffectData::GetDataInfo(effID)->prefabName;
}

std::string GetSkillEffectHitPrefabName(int effID) {
    return SkillEffectData::GetDataInfo(effID)->hitPrefabName;
}

int GetSkillEffectFieldDuration(int effID) {
    return SkillEffectData::GetDataInfo(effID)->fieldDuration;
}

int GetSkillEffectAreaRadius(int effID) {
    return SkillEffectData::GetDataInfo(effID)->areaRadius;
}

std::vector<int> GetSkillEffectBuffIDs(int effID) {
    return SkillEffectData::GetDataInfo(effID)->buf;
}

Icon GetSkillAtlasNameAndIconName(int skillID) {
    const Row<SkillInformation> skill = GetSkillDataWithID(skillID);
    return {skill->atlasName, skill->iconName};
}

Row<SkillInformation> GetSkillDataWithID(int skillID) {
    return SkillData::GetDataInfo(skillID);
}

// ULTIMATE_SKILL_INDEX is negative and picks the ultimate, which is held apart from the skills
// that GetSkill numbers. A missing unit, missing data or a missing skill all give null.
Row<SkillInformation> GetSkillDataWithIdx(const BattleUnit* unit, int skillIdx) {
    if (!unit || !unit->data) return nullptr;
    const BattleSkillData* skill =
        skillIdx == ULTIMATE_SKILL_INDEX ? unit->data->ultimateSkill.get() : unit->GetSkill(skillIdx);
    return skill ? skill->sdo : nullptr;
}

Row<BuffInformation> GetBuffDataWithID(int buffID) {
    return BuffData::GetDataInfo(buffID);
}

std::string GetBuffIconName(int buffID) {
    const Row<BuffInformation> buff = GetBuffDataWithID(buffID);
    return buff ? buff->iconName : "";
}

std::string GetBuffIconAtlasName(int buffID) {
    const Row<BuffInformation> buff = GetBuffDataWithID(buffID);
    return buff ? buff->atlasName : "";
}

int GetBuffDuration(int buffID) {
    const Row<BuffInformation> buff = GetBuffDataWithID(buffID);
    return buff ? buff->turn : 0;
}

Row<CardInformation> GetUnitCard(const BattleUnit* unit) {
    return unit && unit->data ? unit->data->infoRef : nullptr;
}

// Falls back to the player's own profile at three points: the unit has no data, its data names no
// owner, or that owner has no profile.
std::shared_ptr<const UserInfo> GetUnitOwner(const BattleUnit& unit) {
    const std::shared_ptr<PlayerData> owner = unit.data ? unit.data->playerDataRef : nullptr;
    return owner && owner->profile ? owner->profile : ClientData::instance().myProfile;
}

std::string GetUnitID(const BattleUnit& unit) {
    return unit.ID();
}

// A card ID of "0" is swapped for HEROINE_FIGURE_ID, since the figure goes by another name than
// the card. Other IDs pass through unchanged.
std::string GetFigureID(const BattleUnit& unit) {
    const std::string id = GetUnitID(unit);
    return id == "0" ? HEROINE_FIGURE_ID : id;
}

// Bundle and asset fall back separately. A card that names just an asset "x" gives "x" in
// "battleunitprefabs"; one that names just a bundle gives `figureID` in that bundle.
AssetName GetUnitFigure(const BattleUnit& unit, const std::string& figureID) {
    const Row<CardInformation> card = GetUnitCard(&unit);
    return {card && !card->bt3DBundle.empty() ? card->bt3DBundle : "battleunitprefabs",
            card && !card->bt3DAsset.empty() ? card->bt3DAsset : figureID};
}

int GetUnitRarity(const BattleUnit& unit) {
    return unit.data ? unit.data->rare : 0;
}

Icon GetUnitIconAtlasAndIconName(const BattleUnit& unit, bool isSmallVer) {
    const Row<CardInformation> card = GetUnitCard(&unit);
    if (!card) return {};
    Icon icon =
        isSmallVer ? Icon{card->s_atlasName, card->s_iconName} : Icon{card->atlasName, card->iconName};
    // A main card's sprite depends on its owner as well, while the atlas stays as it is. The owner
    // returned here lives until the end of this statement, so the raw pointer is good for this
    // call but must not be kept.
    if (card->isMain) icon.sprite = CardInformation::GetMainCardAsset(icon.sprite, GetUnitOwner(unit).get());
    return icon;
}

Icon GetUnitBorderAtlasAndIconName(const BattleUnit& unit) {
    const Row<CardInformation> card = GetUnitCard(&unit);
    if (!card) return {};
    // The card's own border wins; otherwise the rarity completes a config key, so rarity 4 reads
    // "ui_border_rare_atlas_4". Atlas and sprite are decided separately.
    const auto ownOr = [&](const std::string& own, const std::string& key) {
        return own.empty() ? ConfigStringData::GetConfig(key + std::to_string(GetUnitRarity(unit))) : own;
    };
    return {ownOr(card->borderAtlas, "ui_border_rare_atlas_"),
            ownOr(card->borderName, "ui_border_rare_sprite_")};
}

std::string GetUnitElemntIconName(const BattleUnit& unit) {
    const Row<CardInformation> card = GetUnitCard(&unit);
    return card ? std::to_string(card->elem) : "";
}

// Without a card the role is -1 and not 0, so a caller that uses it as an index must test it
// first.
int GetUnitRole(const BattleUnit& unit) {
    const Row<CardInformation> card = GetUnitCard(&unit);
    return card ? card->role : -1;
}

// The heroine's title is tried before the card, so it works even when `unitData` is null. After
// that the heroine, and a card whose order is negative, go by GetName; other cards go by GetTitle.
std::string GetUnitName(const BattleUnitData* unitData, bool isHeroine, int heroineTitleID,
                        const std::string& heroineTitleEmptyKey) {
    if (isHeroine)
        if (std::string title = HeroineTitle(heroineTitleID, heroineTitleEmptyKey); !title.empty())
            return title;
    if (!unitData || !unitData->infoRef) return "";
    const CardInformation& card = *unitData->infoRef;
    return !isHeroine && card.order >= 0 ? card.GetTitle() : card.GetName();
}

engine::AssetPtr<engine::AudioClip> GetCVClip(const std::string& bundleName, int charID, VoiceLineType cvType,
                                              int idx) {
    const Rows<CharLinesInformation> lines = CharLinesData::GetDataInfo(charID, cvType);
    const int count = static_cast<int>(lines.size());
    // This has to come before the choice below: with no lines, an `idx` of 2 would be cut to -1.
    if (count == 0) return nullptr;
    const int chosen = idx < 0 ? engine::generalRandom().range(0, count) : std::min(idx, count - 1);
    return Client::AssetDepot::GetAssetWithID_Static<engine::AudioClip>(bundleName, lines[chosen]->voice);
}

}  // namespace RBattleSystem::Data::MasterDataAdapter
