#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"
#include "game/masterdata/SerialDataInfo.h"

// A thing that the player owns and that differs from others of its kind: equipment, and the base of cards and
// profiles. The client state replaces whole collections, so screens may keep the pointer they got; what they
// change for a preview is a copy.
class Asset {
  public:
    std::string assetID;
    int id = 0;
    engine::Dictionary<std::string, int> attribute;  // levels, builds, counters by key (AttributeKey)
    engine::Dictionary<std::string, std::string>
        reference;               // a card's weapon slots, a profile's cards on show
    std::string bindingAssetID;  // the card that wears it; empty: nobody
    bool isLocked = false;
    int rare = 0;
    int limit = 0;
    int placeInState = 0;  // among the player's assets, in the order of the server; the merge numbers them

    virtual ~Asset() = default;

    SerialDataInfo::Type GetAssetType() const { return SerialDataInfo::GetDataTypeByID(id); }
    bool CanSell() const { return !isLocked; }
    bool IsAttributeExists(const std::string& key) const { return attribute.contains(key); }
    int GetAttribute(const std::string& key) const;
    std::vector<std::string> GetReferenceListByKey(const std::string& refKeyPrefix) const;

    static std::vector<std::string> GetAssets(const std::vector<std::shared_ptr<Asset>>& refList);

    FIELDS(Asset, void, assetID, id, attribute, reference, bindingAssetID, isLocked, rare, limit)
};
