#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/Asset.h"

class CardInformation;
class EquipmentInformation;

// A character card or memory card that the player owns. Operations that take the card's master row look it up
// when none is given.
class Card : public Asset {
  public:
    // Keys of extraQualify.
    struct QualifyKey {
        static constexpr auto awaken = "awaken";
        static constexpr auto awaken_sp = "awaken_sp";
    };

    // What a card wears, each with its master row listed once.
    struct EquipList {
        std::vector<std::shared_ptr<Asset>> equips;
        Rows<EquipmentInformation> equips_info;
    };

    // The 3D models of a weapon: bundle and object of the main and of the second one.
    struct Weapon {
        std::string bundleN_main, assetN_main, bundleN_sub, assetN_sub;
    };

    int experience = 0;
    int cardType = 0;  // a CardData::Type
    engine::Dictionary<std::string, bool> extraQualify;

    Card() = default;
    Card(const std::string& assetID, int id, int rare, int limit, int exp, int cardType = 0);

    int GetLevel(const CardInformation* info = nullptr) const;
    int GetKizunaLevel(const CardInformation* info = nullptr) const;
    int GetCost(const CardInformation* info = nullptr) const;
    // The experience becomes the last that still belongs to the level.
    void SetLevel(int lv, const CardInformation* info = nullptr);

    bool HasExtraQualify(const std::string& key) const;
    EquipList GetEquipList(bool isShowIsntEquip) const;
    // The builds that enough of the equipment carries; without `equips`, of what the card wears.
    std::vector<int> GetActiveBuilds(bool isShowIsntEquip,
                                     const std::vector<std::shared_ptr<Asset>>* equips = nullptr) const;
    // Of the first weapon; world-boss quests also count those that are no equipment elsewhere.
    Weapon GetWeapon(const std::string& teamType) const;
    // The row of the skin that the card wears, or its own.
    Row<CardInformation> GetSkinInfo() const;

    // What an attribute adds to the stats; only the bond does.
    AbilityStatus::ForDouble GetAttributeExtraAbility(const std::string& attributeKey) const;
    AbilityStatus::ForDouble GetAllAttributeExtraAbility() const;

    FIELDS(Card, Asset, experience, cardType, extraQualify)
};
