#include "localserver/Services.h"

namespace {

/// Nobody sells anything here: a growth gift counts as bought, so that the client stops asking.
Reply activate(const Request& request) {
    Value gifts = request.role.game["VipInfo"]["GrowthGift"];
    gifts.member("BuyRecordList")
        .push(Value::record({{"GoodsId", request.body["GoodsId"]}, {"BuyCount", 1}, {"EndTm", 0}}));
    request.role.game.store("VipInfo.GrowthGift", gifts);
    return Value::record({{"GrowthGift", gifts}});
}

const RegisterServices services{
    {MSG_ID::WS_Vip_ActivateGrowthGift_Req, activate},
};

}  // namespace
