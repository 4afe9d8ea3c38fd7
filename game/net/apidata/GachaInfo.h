#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/records/PlayLogLimit.h"
#include "game/masterdata/things/GiftContents.h"

// The lines of hints for a single draw, a multiple draw and the extra guarantee.
class GachaHint {
  public:
    std::vector<std::string> single, combo, extra;

    FIELDS(GachaHint, void, single, combo, extra)
};

// A gacha on offer, or the box that an item opens.
class GachaInfo : public TimeWindow {
  public:
    enum class ComboType { One = 1, Ten = 10, OnlyOne = -1, OnlyTen = -10 };

    int id = 0;
    LanguageDictionary name, info;
    int order = 0;
    std::vector<int> pickUp;               // the featured cards
    int consumeID = 0, consumeAmount = 0;  // the price of one draw
    int cashierID = 0;                     // the product that pays for it instead
    int consumeLackingShopID = 0;          // offered to a player who can't pay
    bool canDaily = false;
    int replaceConsumeID = 0, replaceConsumeAmount = 0;
    bool showGachaDetail = false;
    bool canRetry = false;  // the player may draw anew before keeping the result
    std::optional<PlayLogLimit> playForFreeOne, playForFreeCombo, playForGachaLimit;
    std::string stepKey;  // shared by the steps of a series
    int combo = 0;
    int extraPickAmount = 0;  // draws to the extra guarantee; 0 and below: none
    int shopID = 0;           // its exchange shop
    ComboType campaignV1_comboType{};
    std::shared_ptr<GiftContents> campaignV1_content;
    std::string smallImgURL;
    std::string prefabBundle, prefabAsset;  // its entry in the list
    std::string goURL;                      // a web page or a command
    std::string duplicateGethint;           // ends the caption key of the hint about duplicates
    std::optional<GachaHint> hint_fixed, hint_dynamic;

    ComboType comboType() const { return static_cast<ComboType>(combo); }
    // The animation that reveals the cards; the edition's own unless the server names one.
    std::string gachaAnimBundle() const;
    std::string gachaAnimAsset() const;
    std::string GetName() const { return LanguageLoader::GetCaption(name); }
    std::string GetInfo() const { return LanguageLoader::GetCaption(info); }
    bool CanUse() const { return !playForGachaLimit || playForGachaLimit->CanUse(); }
    bool IsCashierGacha() const { return cashierID > 0; }
    std::string GetCurreny() const;
    float GetPrice() const;  // of its product, as CashierData::Product::GetPrice
    bool HasExtraEnsure() const { return extraPickAmount > 0; }

  private:
    std::string animBundle, animAsset;

    FIELDS(GachaInfo, void, id, name, info, order, pickUp, dateBegin, dateEnd, weekdays, hourBegin, hourEnd,
           consumeID, consumeAmount, cashierID, consumeLackingShopID, canDaily, replaceConsumeID,
           replaceConsumeAmount, showGachaDetail, canRetry, playForFreeOne, playForFreeCombo,
           playForGachaLimit, stepKey, combo, extraPickAmount, shopID, campaignV1_comboType,
           campaignV1_content, smallImgURL, prefabBundle, prefabAsset, goURL, duplicateGethint,
           (gachaAnimBundle, animBundle), (gachaAnimAsset, animAsset), hint_fixed, hint_dynamic)
};
