/*
 * Keeps for each role a stock of goods per shop and sells from it. Each request reaches its stock
 * through openShop, which creates it, refills it when it is outdated and prices it anew, so that
 * what is shown and what is charged follow the same rules. A player can also pay to have a stock
 * drawn again, at a price that depends on how often that was done since the last new day.
 */
#include "base/util/Durations.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/records/Shop.h"
#include "protocol/shop/Messages.h"
#include "protocol/shop/ShopTerms.h"
#include "tables/shop/qyShopTable.h"

namespace {

// The order in which showAll lists them. openShop returns null only for a shop that isn't here,
// which is why showAll needs no check.
constexpr EShopType kShops[] = {EShopType::Normal, EShopType::Mystery, EShopType::Honor, EShopType::EquipSoul,
                                EShopType::Legion, EShopType::Exploit, EShopType::World};

// FilledAt is the server time of the last draw; 0 marks a stock that was never filled.
struct Stock {
    ShopInfo Shop;
    std::int64_t FilledAt = 0;
};
BOOST_DESCRIBE_STRUCT(Stock, (), (Shop, FilledAt))

const Note<std::vector<Stock>> kStocks{"Shops"};

bool isOfferedTo(const Role& role, const qyShopRecord& goods) {
    return goods.isSale && goods.comeOutLevel <= role.level() && role.level() <= goods.clearLevel &&
           goods.viplvl <= role.game.BaseInfo.VipLevel;
}

/// The operators may take half of the prices off at any moment, and packs may have another size since.
void price(const Role& role, ShopInfo& shop) {
    const bool isHalfOff = isActivityOn(role, "DiscountShop");
    for (ShopItem& item : shop.ItemList) {
        const auto* goods = g_ShopTable.getRecord(item.ShopIndex);
        if (!goods) continue;
        item.Item = goods->award();
        item.Price = goods->cost();
        // The price was just taken from the table again, so repeated calls don't halve it twice.
        // Division rounds down: 5 becomes 2, while 1 stays 1 and nothing becomes free.
        if (isHalfOff && item.Price.awardCount > 1) item.Price.awardCount /= 2;
    }
}

/// Draws by weight what the shop offers next, nothing twice.
void fill(const Role& role, Stock& stock, Dice& dice) {
    stock.FilledAt = serverTime();
    stock.Shop.ItemList.clear();
    auto goods = g_ShopTable.having([&](const qyShopRecord& record) {
        return record.shoptype == stock.Shop.ShopType && isOfferedTo(role, record);
    });
    // Ends early when the goods run out: eight places and five fitting goods make a list of five.
    for (int place = 0; place < shopPlaces(stock.Shop.ShopType) && !goods.empty(); ++place) {
        const std::size_t drawn = placeByWeight(goods, &qyShopRecord::weight, dice);
        const qyShopRecord& offered = *goods[drawn];
        // Item and price stay empty until price() below fills them in from the table.
        stock.Shop.ItemList.push_back({offered.index, {}, {}, false, offered.effect});
        goods.erase(goods.begin() + static_cast<std::ptrdiff_t>(drawn));
    }
    price(role, stock.Shop);
}

// Compares the age of the stock with the time since the shop's last renewal, which is reckoned in
// the server's time zone. If that was two hours ago, a stock filled three hours ago is outdated
// and one filled an hour ago isn't. A stock from the future was filled under a clock that ran
// ahead; without that test it would stay until the clock had caught up.
bool isOutdated(const Stock& stock) {
    const double now = static_cast<double>(serverTime());
    const auto sinceRenewal = sinceShopRenewal(stock.Shop.ShopType, now + kServerTimeZone * kHour);
    const bool isOfWrongClock = stock.FilledAt > serverTime();
    return stock.FilledAt == 0 || isOfWrongClock ||
           (sinceRenewal && now - static_cast<double>(stock.FilledAt) > *sinceRenewal);
}

// The pointer leads into the role's vector and may dangle once another shop's stock is inserted,
// so use it up before opening the next one.
Stock* openShop(const Request& request, EShopType shop) {
    if (!std::ranges::count(kShops, shop)) return nullptr;
    std::vector<Stock>& stocks = kStocks.of(request.role);
    auto stock = std::ranges::find(stocks, shop, [](const Stock& known) { return known.Shop.ShopType; });
    // Filled at 0, it counts as outdated and is filled right below.
    if (stock == stocks.end()) stock = stocks.insert(stocks.end(), Stock{{shop, {}, 0}, 0});
    if (isOutdated(*stock)) {
        Dice dice = diceFor(request);
        fill(request.role, *stock, dice);
    }
    price(request.role, stock->Shop);
    return &*stock;
}

Reply showAll(const Request& request) {
    Value shops = Value::list();
    for (const EShopType shop : kShops) shops.push(toValue(openShop(request, shop)->Shop));
    return Value::record({{"AllShopInfo", Value::record({{"AllShopList", shops}})}});
}

Reply renew(const Request& request) {
    Stock* stock = openShop(request, readAs<EShopType>(request.body["ShopType"]));
    if (!stock) return EErrorCode::NotOffered;
    // Reckoned from the count before this renewal, which goes up only after the payment.
    const Award price = shopRenewalPrice(stock->Shop.ShopType, stock->Shop.RefreshCount);
    if (const auto lack = payCosts(request.role, {price})) return *lack;
    ++stock->Shop.RefreshCount;
    Dice dice = diceFor(request);
    fill(request.role, *stock, dice);
    return Value::record({{"ShopInfo", toValue(stock->Shop)}});
}

Reply sell(const Request& request) {
    Stock* stock = openShop(request, readAs<EShopType>(request.body["ShopType"]));
    if (!stock) return EErrorCode::NotOffered;
    std::vector<ShopItem>& items = stock->Shop.ItemList;
    const auto item = std::ranges::find(items, request.body["ShopItemIndex"].integer(), &ShopItem::ShopIndex);
    // Sold goods stay in the list, marked, until the next fill; they are refused like those no
    // longer there.
    if (item == items.end() || item->IsSold) return EErrorCode::GoodsGone;
    if (const auto lack = payCosts(request.role, {item->Price})) return *lack;
    item->IsSold = true;
    giveAwards(request.role, {item->Item});
    reportDeed(request.role, Deed::BuyInShop);
    return Value::record({{"ShopInfo", toValue(stock->Shop)}});
}

const OnNewDay renewedCheaply{[](Role& role) {
    for (Stock& stock : kStocks.of(role)) stock.Shop.RefreshCount = 0;
}};

const RegisterServices<EFuncType::Shop> services{
    {MSG_ID::WS_Shop_GetShopItems_Req, showAll},
    {MSG_ID::WS_Shop_Refresh_Req, renew},
    {MSG_ID::WS_Shop_Buy_Req, sell},
};

}  // namespace
