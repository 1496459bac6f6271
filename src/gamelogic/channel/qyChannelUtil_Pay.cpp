/*
 * Turns the game server's order for a purchase into the text that the channel's kit expects. A
 * purchase begins with onPay, which opens the choice of payment, or with onPayWithMoney, which
 * asks the server for an order at once. The order itself reaches onPayOrderInfoReqByChanelType,
 * which picks the form by the channel the player signed in with. Nothing is kept here between
 * these steps: the order carries all that the later ones need.
 */
#include "gamelogic/channel/qyChannelUtil_Pay.h"

#include "base/data/Json.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/vip/Openers.h"
#include "platform/Log.h"
#include "protocol/records/PaidOrder.h"
#include "protocol/vip/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

// Ends each field with a semicolon, the last one too: 5 and "gem" become "5;gem;", and an empty
// list gives an empty text. The fields have no names in it, so their order is the whole contract
// with whoever reads them.
std::string joined(const Value::List& fields) {
    std::string text;
    for (const Value& field : fields) text += field.text() + ';';
    return text;
}

// The partner's own fields come as JSON text within the order. If that can't be read or isn't a
// record, a warning is logged and the kit is told nothing.
void payThroughPartner(const PaidOrder& order) {
    const auto extra = readJson(order.Extra);
    if (!extra || !extra->isRecord()) return platform::logWarning("An order lacks what the partner asks for");
    const auto fields = [&](Value::List list, std::initializer_list<const char*> names) {
        for (const char* name : names) list.push_back((*extra)[name]);
        return joined(list);
    };
    g_GlobalUtil->payOrderInfoSend(
        fields({order.GameOrderId, order.GoodsId},
               {"game_price", "notify_id", "subject", "game_sign", "game_access_version", "game_currency",
                "extends_info_data"}),
        fields({}, {"game_guid", "game_area", "game_role_id", "game_role_name", "game_level"}));
}

/// Where no store takes money, the player may say that it did; but only a server that is there for trying the
/// game believes it, and says so in the order.
void payWithoutStore(const PaidOrder& order) {
    constexpr int kNothingIsPaid = 27200, kNoStoreHere = 27210;
    if (!order.IsTrial) return g_Bubble.bubbleInfo(kNoStoreHere);
    const std::string question =
        formatText(kNothingIsPaid, g_VipShopTable.getGoodName(order.GoodsId), order.Price);
    // The id is copied into the callback, since the order is gone by the time the player answers.
    g_MessageBox.showYesNo(question, [id = order.GameOrderId] {
        ask::WS_Vip_VerifyOrder_Req(Value::record({{"GameOrderId", id}}));
    });
}

}  // namespace

void qyChannelUtil_Pay::onPay(int goodsId) {
    if (g_MainScene) showVipPayFuncWnd(goodsId);
}

void qyChannelUtil_Pay::onPayWithMoney(int goodsId) { ask::WS_Vip_CreateOrder_Req(goodsId); }

void qyChannelUtil_Pay::onPayOrderInfoReqByChanelType(const Value& told) {
    if (!told.isRecord()) return;
    const auto order = readAs<PaidOrder>(told);
    if (!g_GlobalUtil->hasStore()) payWithoutStore(order);
    if (qyChannelUtil::isPartner(g_Login->channel)) return payThroughPartner(order);
    if (!qyChannelUtil::isChannelMorva(g_Login->channel)) return g_GlobalUtil->payOrderInfoSend("", "");
    // The names are bound by position, so they must follow the order in which PaidOrder declares
    // its fields.
    const auto& [id, goods, price, verify, extra, isTrial] = order;
    const std::string& name = g_VipShopTable.getGoodName(goods);
    g_GlobalUtil->payOrderInfoSend(joined({goods, name, id, 1, price, price, name, id, verify}), "");
}
