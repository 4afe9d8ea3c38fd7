#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/things/GiftContents.h"
#include "game/net/apidata/TimedOffer.h"

// A thing on sale in a shop.
class GoodsInfo : public TimedOffer {
  public:
    int shopID = 0;
    int id = 0;
    int order = 0;
    int priceID = 0;
    int price = 0;  // 0 and below: free
    int limit = 0;  // of purchases in all; 0 and below: none
    std::vector<int> vipLevel;
    int id_goods = 0, rare_goods = 0, limit_goods = 0, buildID_goods = 0, buildID_suffix_goods = 0,
        amount_goods = 0;
    std::shared_ptr<GiftContents> extraGoods;
    LanguageDictionary info;
    int restLimit = 0;  // purchases left of `limit`

    std::string GetInfo() const { return LanguageLoader::GetCaption(info); }
    bool HasLimit() const { return limit > 0; }
    // Whether it can be taken now for nothing. What is free without any limit doesn't count.
    bool IsFreeGood() const {
        if (price > 0) return false;
        return HasDailyLimit(true) ? RestDailyTimes() > 0 : HasLimit() && restLimit > 0;
    }

    FIELDS(GoodsInfo, TimedOffer, shopID, id, order, priceID, price, limit, vipLevel, id_goods, rare_goods,
           limit_goods, buildID_goods, buildID_suffix_goods, amount_goods, extraGoods, info, restLimit)
};
