#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/battle/core/BattleUnit.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/skills/SkillData.h"

namespace engine {
class AudioClip;
}

// What the battle's scene and screens want to know of the tables. What is unknown gives empty names and 0.
namespace RBattleSystem::Data::MasterDataAdapter {

struct Icon {
    std::string atlas, sprite;
};

struct AssetName {
    std::string bundle, asset;
};

inline constexpr int ULTIMATE_SKILL_INDEX = -2;
inline constexpr auto HEROINE_FIGURE_ID = "0000";

float GetSkillEffectSpeed(int effID);
std::string GetSkillEffectPrefabName(int effID);
std::string GetSkillEffectHitPrefabName(int effID);
int GetSkillEffectFieldDuration(int effID);
int GetSkillEffectAreaRadius(int effID);
std::vector<int> GetSkillEffectBuffIDs(int effID);

Icon GetSkillAtlasNameAndIconName(int skillID);
Row<SkillInformation> GetSkillDataWithID(int skillID);
Row<SkillInformation> GetSkillDataWithIdx(const BattleUnit* unit, int skillIdx);

Row<BuffInformation> GetBuffDataWithID(int buffID);
std::string GetBuffIconName(int buffID);
std::string GetBuffIconAtlasName(int buffID);
int GetBuffDuration(int buffID);

Row<CardInformation> GetUnitCard(const BattleUnit* unit);
std::shared_ptr<const UserInfo> GetUnitOwner(const BattleUnit& unit);  // the player, unless it names another
std::string GetUnitID(const BattleUnit& unit);
std::string GetFigureID(const BattleUnit& unit);
// The template of its figure: the one that its card names, or else `figureID`.
AssetName GetUnitFigure(const BattleUnit& unit, const std::string& figureID);
int GetUnitRarity(const BattleUnit& unit);
Icon GetUnitIconAtlasAndIconName(const BattleUnit& unit, bool isSmallVer);
Icon GetUnitBorderAtlasAndIconName(const BattleUnit& unit);
std::string GetUnitElemntIconName(const BattleUnit& unit);
int GetUnitRole(const BattleUnit& unit);

// The heroine is named by the player's title, or by a caption while there is none.
std::string GetUnitName(const BattleUnitData* unitData, bool isHeroine = false, int heroineTitleID = 0,
                        const std::string& heroineTitleEmptyKey = "");

// An `idx` below 0 draws one of the lines.
engine::AssetPtr<engine::AudioClip> GetCVClip(const std::string& bundleName, int charID, VoiceLineType cvType,
                                              int idx);

}  // namespace RBattleSystem::Data::MasterDataAdapter
