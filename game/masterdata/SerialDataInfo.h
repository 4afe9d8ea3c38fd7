#pragma once

#include <string>
#include <utility>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

namespace engine {
class Picture;
class Sprite;
}  // namespace engine

class CardInformation;
class EquipmentInformation;
class ItemInformation;
class QualificationInformation;
class UserInfo;

// The base of all rows with a serial id: what a thing is called and how it looks. The id alone tells what
// kind of thing it is, since every kind has a range of ids in the configuration.
class SerialDataInfo {
  public:
    enum class Type {
        UNKNOWN = -1,
        CARD = 0,
        ITEM = 1,
        EQUIPMENT = 2,
        QUALIFY = 3,
        SKILL = 6,
        BUFF = 8,
        TASK = 100,
        GACHA = 101,
        SHOP = 102
    };

    int id = 0;
    LanguageDictionary name;
    LanguageDictionary info;
    int order = -1;
    int rare = 0;
    int limit = 0;
    int id_extraRequire1 = 0, id_extraRequire2 = 0, id_extraRequire3 = 0;
    int id_extraRequire4 = 0, id_extraRequire5 = 0, id_extraRequire6 = 0;
    std::string atlasName, iconName;
    std::string s_atlasName, s_iconName;
    std::string atlasName_sec, iconName_sec;
    std::string textureBundle, textureName;
    std::string borderAtlas, borderName;
    std::string animationBundle, animationAsset;
    int cardType = 0;

    virtual ~SerialDataInfo() = default;

    virtual std::string GetName(const UserInfo* profile = nullptr) const;
    virtual std::string GetInfo() const;

    // The highest rarity: the row's own when no higher one is given.
    int GetRareMax() const { return _rareMax != 0 ? _rareMax : rare; }
    void SetRareMax(int value) { _rareMax = value; }

    // The item that an upgrade needs as its extra material number `extraItemCount`; -1: none.
    int GetExtraRequireByCount(int extraItemCount,
                               const engine::Dictionary<int, int>* overwriteExtraIDs = nullptr) const;
    Type GetDataType() const;
    bool HasAnimationAsset() const { return !animationBundle.empty() && !animationAsset.empty(); }

    // Show the icon, its frame or the large picture; what can't be found hides the widget. GetSprite tells
    // whether there is one. (SerialDataPictures.cpp)
    bool GetSprite(engine::Sprite* sprite) const;
    bool GetBorder(engine::Sprite* border) const;
    void GetTexture(engine::Picture* texture) const;
    static bool GetSprite(engine::Sprite* sprite, const std::string& atlasName, const std::string& spriteName,
                          bool makePixelPerfect);
    static void GetTexture(engine::Picture* texture, const std::string& bundleName,
                           const std::string& textureName);

    static Type GetDataTypeByID(int ID);
    // First id and the one after the last.
    static std::pair<int, int> GetDataTypeRange(Type type);
    static void ClearStaticData();

    static Row<SerialDataInfo> GetDataInfoByID(int ID);

  protected:
    // The key by which lists sort this row.
    std::string GetSortUID(const std::string& sortType, int index, double& abilityValue) const;

  private:
    int _rareMax = 0;

    FIELDS(SerialDataInfo, void, id, name, info, order, rare, (rareMax, GetRareMax, SetRareMax), limit,
           id_extraRequire1, id_extraRequire2, id_extraRequire3, id_extraRequire4, id_extraRequire5,
           id_extraRequire6, atlasName, iconName, s_atlasName, s_iconName, atlasName_sec, iconName_sec,
           textureBundle, textureName, borderAtlas, borderName, animationBundle, animationAsset, cardType)
};
ENUM_NAMES(SerialDataInfo::Type, UNKNOWN, CARD, ITEM, EQUIPMENT, QUALIFY, SKILL, BUFF, TASK, GACHA, SHOP)
