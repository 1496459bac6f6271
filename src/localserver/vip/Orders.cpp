#include "base/util/Durations.h"
#include "localserver/Costs.h"
#include "localserver/HeartBeat.h"
#include "localserver/Note.h"
#include "localserver/Players.h"
#include "localserver/Services.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/login/Openings.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/PaidOrder.h"
#include "protocol/vip/Messages.h"

// Purchases for money: an order, the word that it was paid, and the goods. There is no store here that takes
// money, so the client's word is enough.
namespace {

/// All that counts when they are handed over.
struct SoldGoods : qyVipShopRecord {};
BOOST_DESCRIBE_STRUCT(SoldGoods, (),
                      (id, goodsType, price, exp, purpleDiamond, firstPurpleDiamond, diamond, firstDiamond,
                       followDiamond, awardList))

struct Order {
    std::string Id;
    int GoodsId = 0;
    bool IsPaid = false;
    /// Heart beats since then.
    int Beats = 0;
    std::int64_t OrderedTm = 0;
    /// What it brings, and the operators' activities that it was accepted for: whatever changes until it is
    /// paid, that is what comes. Orders of earlier versions don't say.
    SoldGoods Goods;
    Value Activities;

    const qyVipShopRecord& goods() const {
        return Goods.id == 0 ? g_VipShopTable.getOrEmpty(GoodsId) : Goods;
    }
    OrderTime time() const { return {OrderedTm, Activities}; }
};
BOOST_DESCRIBE_STRUCT(Order, (), (Id, GoodsId, IsPaid, Beats, OrderedTm, Goods, Activities))

struct OrderBook {
    int Count = 0;
    /// Whose goods haven't been handed over.
    std::vector<Order> Open;
};
BOOST_DESCRIBE_STRUCT(OrderBook, (), (Count, Open))

const Note<OrderBook> kOrders{"Orders"};

void announce(Role& role) { role.outdated.insert(MSG_ID::WS_Vip_SuccessOrder_Req); }

/// The notice may have been lost, or the player may have left before it came. At the first heart beat it may
/// still be on its way.
void announceAgain(Role& role) {
    for (Order& order : kOrders.of(role).Open) {
        if (order.IsPaid && ++order.Beats > 1) announce(role);
    }
}

const OnHeartBeat reminded{announceAgain};

/// Whoever paid as the line broke needn't wait for that.
const OnArrival back{[](Role& role, Players&) {
    if (std::ranges::any_of(kOrders.of(role).Open, &Order::IsPaid)) announce(role);
}};

void forgetUnpaid(std::vector<Order>& open) {
    std::erase_if(open, [](const Order& order) {
        return !order.IsPaid && order.OrderedTm + kDaysForPayment * kDay <= serverTime();
    });
}

/// Whoever orders again so much later had said no the first time, and buys now. Before that, the first
/// payment may be on its way.
constexpr std::int64_t kSecondThoughts = kHour;

/// An unpaid order after which the goods couldn't be bought again, or null. Whoever orders them once more
/// means that one: two would be paid for one thing. The latest, as one before may be for an earlier season.
Order* orderInPlaceOfAnother(Role& role, const qyVipShopRecord& goods) {
    auto open = kOrders.of(role).Open | std::views::reverse;
    const auto earlier = std::ranges::find(open, goods.id, &Order::GoodsId);
    if (earlier == open.end()) return nullptr;
    Role after = role;
    after.server = nullptr;
    deliver(after, earlier->goods(), PaidWith::Money, earlier->time());
    return refusalToSell(after, goods) ? &*earlier : nullptr;
}

Reply tellOrder(const Order& order) {
    return toValue(PaidOrder{.GameOrderId = ToldId(order.Id),
                             .GoodsId = order.GoodsId,
                             .Price = static_cast<double>(order.goods().price),
                             .IsTrial = true});
}

/// As they are offered now.
void accept(const Role& role, const qyVipShopRecord& goods, Order& order) {
    order.OrderedTm = serverTime();
    order.Goods = {goods};
    order.Activities = activitiesOn(role);
}

/// Why the goods can't be bought now. What is limited must not be paid again before it counts as bought.
std::optional<EErrorCode> refusal(const Role& role, const qyVipShopRecord& goods) {
    const bool isPending = std::ranges::any_of(
        kOrders.of(role).Open, [&](const Order& open) { return open.GoodsId == goods.id && open.IsPaid; });
    return isPending ? EErrorCode::OrderPending : refusalToSell(role, goods);
}

Reply order(const Request& request) {
    Role& role = request.role;
    const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(request.body["GoodsId"].integer());
    if (const auto reason = refusal(role, goods)) return *reason;
    OrderBook& book = kOrders.of(role);
    forgetUnpaid(book.Open);
    if (Order* earlier = orderInPlaceOfAnother(role, goods)) {
        if (earlier->OrderedTm + kSecondThoughts <= serverTime()) accept(role, goods, *earlier);
        return tellOrder(*earlier);
    }
    const std::string id = fmt::format("{}-{}", role.game.BaseInfo.PlayerId, ++book.Count);
    accept(role, goods, book.Open.emplace_back(Order{.Id = id, .GoodsId = goods.id}));
    return tellOrder(book.Open.back());
}

/// An order that was accepted is honoured, whatever has ended while the store took the money.
Reply takePayment(const Request& request) {
    std::vector<Order>& open = kOrders.of(request.role).Open;
    const auto order = std::ranges::find(open, request.body["GameOrderId"].text(), &Order::Id);
    if (order == open.end() || order->IsPaid) return EErrorCode::NotOffered;
    order->IsPaid = true;
    announce(request.role);
    return Value::record({});
}

/// All that a purchase may have changed.
Value receipt(const Role& role) {
    const Value activities = openPartOf(role, "ActivityGm");
    return Value::record({{"VipInfo", role.game["VipInfo"]},
                          {"BaseInfo", toValue(role.game.BaseInfo)},
                          {"DirectGift", activities["DirectGift"]},
                          {"RobTreasure", activities["RobTreasure"]},
                          {"PrivilegeDraw", activities["PrivilegeDraw"]}});
}

Reply handOver(const Request& request) {
    Role& role = request.role;
    std::vector<Order>& open = kOrders.of(role).Open;
    std::vector<Order> paid;
    std::ranges::copy_if(open, std::back_inserter(paid), &Order::IsPaid);
    if (paid.empty()) return EErrorCode::NotOffered;
    std::erase_if(open, std::mem_fn(&Order::IsPaid));
    int total = 0;
    for (const Order& order : paid) {
        deliver(role, order.goods(), PaidWith::Money, order.time());
        total += order.goods().price;
    }
    return receipt(role).set("TotalAmount", total);
}

Reply payWithPurple(const Request& request) {
    Role& role = request.role;
    const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(request.body["GoodsId"].integer());
    if (const auto reason = refusal(role, goods)) return *reason;
    if (goods.purplePrice <= 0) return EErrorCode::NotOffered;
    if (const auto lack = payCosts(role, {{ECommonAwardType::PurpleDiamond, 0, goods.purplePrice}}))
        return *lack;
    deliver(role, goods, PaidWith::RedDiamonds);
    return receipt(role);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Vip_CreateOrder_Req, order},           {MSG_ID::WS_Vip_CreateOrderX7_Req, order},
    {MSG_ID::WS_Vip_VerifyOrder_Req, takePayment},     {MSG_ID::WS_Vip_SuccessOrder_Req, handOver},
    {MSG_ID::WS_Vip_PurpleConsume_Req, payWithPurple},
};

}  // namespace
