// The shops of world/server/Shops.json, whose goods are paid with items.
#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/net/apidata/GoodsInfo.h"
#include "game/net/apidata/ShopInfo.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Benefits.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Points.h"
#include "server/rules/Tasks.h"
#include "server/rules/Wearing.h"

namespace server {

namespace {

constexpr int mostInOnePurchase = 999;

struct Goods : GoodsInfo {
    int vipContent = -1;  // the VIPCurveData::TYPE whose row for the player's level says what it is

    FIELDS(Goods, GoodsInfo, vipContent)
};

struct Shop : ShopInfo {
    int stalls = 0;  // above 0: so many of its goods are drawn for each day
    std::vector<Goods> goods;

    FIELDS(Shop, ShopInfo, stalls, goods)
};

// A shop as one player has left it.
struct Shelves {
    engine::DateTime stockedAt;
    std::vector<int> drawnGoods;
    engine::Dictionary<std::string, int> bought;  // by the id of goods with a total limit

    FIELDS(Shelves, void, stockedAt, drawnGoods, bought)
};

const std::vector<Shop>& allShops() {
    static const auto shops = readWorldFile<std::vector<Shop>>("Shops.json");
    return shops;
}

const Shop& openShop(int id) {
    const auto shop = std::ranges::find(allShops(), id, &Shop::shopID);
    require(shop != allShops().end() && shop->IsInTime(), "server_notOnSale");
    return *shop;
}

Shelves freshShelves(Call& call, const Shop& shop) {
    std::vector<int> ids;
    for (const Goods& goods : shop.goods) ids.push_back(goods.id);
    while (std::ssize(ids) > shop.stalls)
        ids.erase(ids.begin() + Call::random(0, static_cast<int>(ids.size())));
    return {call.now, ids, {}};
}

Shelves& shelvesOf(Call& call, const Shop& shop) {
    Shelves& shelves =
        call.own<engine::Dictionary<std::string, Shelves>>("shops")[std::to_string(shop.shopID)];
    if (shop.stalls > 0 && !isSamePeriod(shelves.stockedAt, call.now, EndTimeType::NextDay))
        shelves = freshShelves(call, shop);
    return shelves;
}

// False if the level has no such content.
bool fillForPatron(Goods& goods, int level) {
    for (const Row<VIPCurveInformation>& row : VIPCurveData::GetDataInfoByLevel(level)) {
        if (row->type != goods.vipContent) continue;
        goods.vipLevel = {level};
        goods.id_goods = row->id_gift1;
        goods.amount_goods = row->amount_gift1;
        return true;
    }
    return false;
}

std::vector<GoodsInfo> goodsOnSale(Call& call, const Shop& shop) {
    const Shelves& shelves = shelvesOf(call, shop);
    std::vector<GoodsInfo> onSale;
    for (Goods goods : shop.goods) {
        if (!goods.IsInTime() || (shop.stalls > 0 && !isAmong(goods.id, shelves.drawnGoods))) continue;
        if (goods.vipContent >= 0 && !fillForPatron(goods, vipLevelOf(call.player()))) continue;
        const int* bought = shelves.bought.get(std::to_string(goods.id));
        goods.shopID = shop.shopID;
        goods.restLimit = goods.limit - (bought ? *bought : 0);
        onSale.push_back(goods);
    }
    return onSale;
}

void sendGoods(Call& call, const std::vector<ShopInfo>& shops) {
    engine::Dictionary<std::string, std::vector<GoodsInfo>> lists;
    for (const ShopInfo& shop : shops)
        lists[std::to_string(shop.shopID)] = goodsOnSale(call, openShop(shop.shopID));
    call.send("goodsList", lists);
}

void getShopList(Call& call) {
    std::vector<ShopInfo> open;
    for (const Shop& shop : allShops())
        if (shop.IsInTime()) open.push_back(shop);
    call.send("shopList", open);
    sendGoods(call, open);
}

void getCommerceData(Call& call) {
    getShopList(call);
    sendCollection(call, "Cashier");
}

std::vector<Stuff> contentsOf(const GoodsInfo& goods, int quantity) {
    std::vector<Stuff> things = goods.extraGoods ? GetGifts(*goods.extraGoods) : std::vector<Stuff>();
    things.emplace(things.begin(), goods.id_goods, goods.amount_goods, goods.rare_goods, goods.limit_goods,
                   goods.buildID_goods, goods.buildID_suffix_goods);
    for (Stuff& thing : things) thing.amount *= quantity;
    return things;
}

void buyGoods(Call& call) {
    const Shop& shop = openShop(call.integer("shopID"));
    const int quantity = call.integer("quantity");
    requireValid(quantity >= 1 && quantity <= mostInOnePurchase);
    const std::vector<GoodsInfo> onSale = goodsOnSale(call, shop);
    const auto goods = std::ranges::find(onSale, call.integer("id"), &GoodsInfo::id);
    require(goods != onSale.end(), "server_notOnSale");

    if (goods->HasLimit()) {
        require(quantity <= goods->restLimit, "server_soldOut");
        shelvesOf(call, shop).bought[std::to_string(goods->id)] += quantity;
    }
    useUp(call.player(), *goods, quantity);
    if (goods->price > 0) pay(call, goods->priceID, int64_t{goods->price} * quantity);
    const std::vector<Stuff> things = contentsOf(*goods, quantity);
    requireRoomOnStack(call.player(), things.front());
    requireRoomFor(call.player(), things);
    call.sendGrants(grant(call, things));
    countForTasks(call, {.condition = "shop", .times = quantity, .param1 = shop.shopID});
    sendGoods(call, {shop});
    call.sendOwn({"item", "playLogs"});
}

const Shop& shopToRestock(const std::vector<int>& paramList) {
    requireValid(!paramList.empty() && openShop(paramList.front()).stalls > 0);
    return openShop(paramList.front());
}

const PlayLogLimit& freeRestockings(const std::vector<int>& paramList) {
    return shopToRestock(paramList);
}

void restock(Call& call, const std::vector<int>& paramList) {
    const Shop& shop = shopToRestock(paramList);
    shelvesOf(call, shop) = freshShelves(call, shop);
    sendGoods(call, {shop});
}

const Renewal stalls("sp_randomgoods", restock, freeRestockings);
const ComputedCollection shops("Shop", getShopList);
const Commands shopCommands{
    {"GetShopList", getShopList}, {"GetCommerceData", getCommerceData}, {"BuyGoods", buyGoods}};

}  // namespace

}  // namespace server
