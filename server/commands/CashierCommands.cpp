// The packs of world/server/Cashier.json, and coupons. No platform stands behind this server, so no real
// money moves: an order that was placed by the account's own platform user counts as paid.
#include "game/net/apidata/BattleResult.h"
#include "game/net/apidata/CashierData.h"
#include "server/accounts/Accounts.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"

namespace server {

namespace {

using Product = CashierData::Product;

// placeOrder stores the text of the order with the player, so its length has to have a bound.
constexpr size_t longestOrder = 64;

struct Coupon : TimedOffer {
    // Has to be written in capitals in the file, because useCoupon compares it with the typed code
    // after turning that into capitals.
    std::string code;
    std::vector<Stuff> things;

    FIELDS(Coupon, TimedOffer, code, things)
};

struct Catalogue {
    std::vector<Product> products;
    std::vector<CashierData::Price> prices;
    std::vector<Coupon> coupons;

    FIELDS(Catalogue, void, products, prices, coupons)
};

struct Customer {
    std::string openOrder;                   // the "verify" text that was checked last, until it is delivered
    engine::Dictionary<int, int> purchases;  // by product
    std::vector<std::string> usedCoupons;

    FIELDS(Customer, void, openOrder, purchases, usedCoupons)
};

// Read at the first call and then kept for the whole run, so references to its products, such as
// those from orderedProduct, stay valid.
const Catalogue& catalogue() {
    static const auto content = readWorldFile<Catalogue>("Cashier.json");
    return content;
}

Customer& customer(Call& call) {
    return call.own<Customer>("cashier");
}

// Works on a copy of the product, so what one buyer has bought never gets into the shared
// catalogue.
Product withPurchasesOf(const Customer& buyer, Product product) {
    for (const auto& [id, times] : buyer.purchases) {
        if (id == product.id) product.billingTimes = times;
        // Of the products listed in preCashier, those that this buyer already has are noted.
        if (isAmong(id, product.preCashier)) product.hadBeenPurchasedIDList.push_back(id);
    }
    // Comes after the loop, which fills in the earlier purchases. The &= can only take a product
    // off the lobby, never put one there that the catalogue keeps away.
    product.displayOnLobby &= product.hasPurchasesLeft();
    return product;
}

void sendProducts(Call& call) {
    std::vector<Product> products;
    // Only what is both expired and not visible is left out.
    for (const Product& product : catalogue().products)  // clients test themselves what is on sale now
        if (!product.time().IsExpiredTime(call.now) || product.IsVisible())
            products.push_back(withPurchasesOf(customer(call), product));
    call.send("productList", products);
    call.send("cashPriceList", catalogue().prices);
}

// An order is the product's id, "_" and a time.
const Product& orderedProduct(const Call& call) {
    const std::string order = call.text("verify");
    requireValid(order.size() <= longestOrder);
    const auto product = std::ranges::find_if(catalogue().products, [&](const Product& candidate) {
        // The "_" belongs to the comparison: without it the order "123_5" would also fit product
        // 12.
        return order.starts_with(std::to_string(candidate.id) + "_");
    });
    require(product != catalogue().products.end(), "server_notOnSale");
    return *product;
}

const Product& orderedProductOnSale(Call& call) {
    const Product& product = orderedProduct(call);
    // The product is tested together with this buyer's earlier purchases, since the catalogue's
    // own entry knows nothing of them.
    require(product.IsInTime() && withPurchasesOf(customer(call), product).CanBuy(), "server_notOnSale");
    return product;
}

void placeOrder(Call& call) {
    // Room is checked for the first thing in the pack only; at() throws if the pack is empty.
    requireRoomOnStack(call.player(), orderedProductOnSale(call).products.at(0));
    // There is one open order for each player, so a new one replaces an older one that was not
    // delivered.
    customer(call).openOrder = call.text("verify");
}

void deliver(Call& call, const Product& product) {
    // The order is taken out in the same step in which it is compared, so it can be delivered
    // once. A repeated request compares its text with an empty one and is refused, as
    // orderedProduct accepts no empty text.
    require(std::exchange(customer(call).openOrder, {}) == call.text("verify"), "server_orderUnknown");
    // Counted before sendProducts below, so that the list sent with the delivery already includes
    // this purchase.
    ++customer(call).purchases[product.id];
    useUp(call.player(), product);

    BattleResult result;
    result.loots = grant(call, std::vector<Stuff>(product.products.begin(), product.products.end()));
    call.send("finalRewards", result);
    sendProducts(call);
    sendCollection(call, "Shop");  // the VIP level decides what there is for sale
    call.sendOwn({"item", "qualify"});
}

void buyWithItems(Call& call) {
    const Product& product = orderedProductOnSale(call);
    // Products for real money are turned away here, and buyAtPlatform turns away all others, so
    // each product has just one way to be bought.
    requireValid(!product.IsPaiedByRealMoney());
    pay(call, product.price->id, product.price->amount);
    deliver(call, product);
}

// Whoever has paid gets the product, even if its sale has ended meanwhile.
void buyAtPlatform(Call& call) {
    const Product& product = orderedProduct(call);
    requireValid(product.IsPaiedByRealMoney());
    // The sender's key must lead to the same account that is sending. A key that leads to no
    // account gives a null pointer, which is refused as well.
    const std::string* payer = accounts(call).uidOfKey.get(keyOfSender(call, ""));
    require(payer && *payer == call.senderUID, "server_accountRefused");
    deliver(call, product);
}

void useCoupon(Call& call) {
    std::string code = call.text("code");
    // The code "spring1" is looked up as "SPRING1". The cast to unsigned char is needed because
    // std::toupper is undefined for negative values, which a plain char can have.
    for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    const auto coupon = std::ranges::find(catalogue().coupons, code, &Coupon::code);
    require(coupon != catalogue().coupons.end() && coupon->IsInTime(), "server_couponUnknown");
    std::vector<std::string>& used = customer(call).usedCoupons;
    // Each code works once for a player; the list keeps the form in capitals, so another spelling
    // does not help.
    require(std::ranges::count(used, code) == 0, "server_couponUsed");
    used.push_back(code);
    call.sendGrants(grant(call, coupon->things));
    call.sendOwn({"item"});
}

const ComputedCollection cashier("Cashier", sendProducts);
const Commands cashierCommands{{"CashierPreCheck", placeOrder},
                               {"CashierForNotRealMoney", buyWithItems},
                               {"CashierForTavrin", buyAtPlatform},
                               {"UseCoupon", useCoupon}};

}  // namespace

}  // namespace server
