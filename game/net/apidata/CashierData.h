#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "game/masterdata/DisplayRule.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/records/Item.h"
#include "game/net/apidata/ProductContent.h"
#include "game/net/apidata/TimedOffer.h"

// The catalogue of the cashier, as the last reply with products gave it. It outlives the return to the title.
class CashierData {
  public:
    static constexpr int DEFAULT_CATEGORY = 0;  // its view serves categories that have none of their own
    static constexpr float UNKNOWN_PRICE = -2;

    // A pack that is paid with real money or with an item.
    class Product : public TimedOffer {
      public:
        int id = 0;
        std::string productID;      // of its Price; empty if an item pays
        std::optional<Item> price;  // none for real money
        LanguageDictionary name, info;
        int category = 0;
        int order = 0;
        int limit = 0;  // of purchases in all; -1: none
        int billingTimes = 0;
        bool isItemStyle = false;
        std::string atlasName, iconName;
        engine::Dictionary<std::string, double> extraTag;  // badges and their numbers
        std::vector<int> hadBeenPurchasedIDList;
        engine::Dictionary<std::string, std::vector<int>> preBattle;  // quests to pass first, by area
        std::vector<int> preCashier;                                  // products to buy first
        int accountLevel_down = 0;  // above 0: the highest level that may buy
        int accountLevel_up = 0;    // above 0: the lowest
        std::string prefab_bundle, prefab_asset;
        DisplayRule displayRule = DisplayRule::DEFAULT;
        bool displayOnLobby = false;
        std::vector<ProductContent> products;
        engine::JsonValue flagTime;

        bool IsVisible() const;
        bool CanBuy() const;  // the end of its time is left to IsVisible
        bool IsFreeProduct() const { return isPaidWithItem() && price->amount == 0 && CanBuy(); }
        bool IsPaiedByRealMoney() const { return !price; }
        bool IsSpeicalPack() const { return !flagTime.isNone(); }
        std::string GetName() const { return LanguageLoader::GetCaption(name); }
        std::string GetInfo() const { return LanguageLoader::GetCaption(info); }
        std::string GetCurreny() const;
        float GetPrice() const;  // UNKNOWN_PRICE without a Price, -1 if that has none for this platform
        std::optional<int> ProductsHasQualify() const;  // the first qualification in it

        // What CanBuy asks
        bool hasPurchasesLeft() const;
        bool isQualificationHeld() const;
        std::optional<std::pair<int, int>> firstBattleNotPassed() const;  // area and quest
        bool isPlayerAboveLevel() const;
        bool isPlayerBelowLevel() const;
        std::vector<int> missingEarlierProducts() const;

      private:
        bool isPaidWithItem() const { return productID.empty() && price; }

        FIELDS(Product, TimedOffer, id, productID, price, name, info, category, order, limit, billingTimes,
               isItemStyle, atlasName, iconName, extraTag, hadBeenPurchasedIDList, preBattle, preCashier,
               accountLevel_down, accountLevel_up, prefab_bundle, prefab_asset, displayRule, displayOnLobby,
               products, flagTime)
    };
    using Products = std::vector<std::shared_ptr<Product>>;

    // What a product costs in real money, by the symbol of the edition.
    class Price {
      public:
        std::string productID;
        engine::Dictionary<std::string, std::string> platformProductID;
        engine::Dictionary<std::string, float> price;

        float GetPrice() const;  // -1: none in this edition

        FIELDS(Price, void, productID, platformProductID, price)
    };

    std::vector<int> cashCategory;  // of the visible products, the largest first
    std::vector<Price> cashPriceList;

    static CashierData& GetInstance();

    const Products& productList() const { return catalogue; }
    void SetProductList(const Products& list);
    bool IsProductUpdated(engine::DateTime nowTime) const { return productUpdateTime > nowTime; }
    std::shared_ptr<Product> GetProduct(int id) const;
    Products GetFreeProduct() const;
    const Price* GetPriceByProductID(const std::string& productID) const;
    std::string GetPlatformProductID(const std::string& productID) const;

  private:
    Products catalogue;
    engine::DateTime productUpdateTime = engine::DateTime::max();
};
