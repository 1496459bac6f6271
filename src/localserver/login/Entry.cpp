#include "base/data/Json.h"
#include "localserver/Requests.h"
#include "localserver/ServerTime.h"
#include "platform/Files.h"

// What the client asks for on its way into the city, and while it stands there.
namespace {

Reply nothing(const Request&) { return Value::record(); }

Value environment(const Request& request) {
    GameEnvInfo now = request.role.game.GameEnvInfo;
    now.ServTime = static_cast<double>(serverTime());
    return toValue(now);
}

Reply heartBeat(const Request& request) {
    return Value::record({{"CDInfo", request.role.game["CDInfo"]},
                          {"Wealth", request.role.game.Wealth.written()},
                          {"GameEnvInfo", environment(request)}});
}

Reply friends(const Request&) {
    return Value::record({{"FriendsList", Value::list()},
                          {"FriendsApplyList", Value::list()},
                          {"FriendsBaseInfo", Value::record()}});
}

/// Made-up players, so that somebody walks in the streets.
Reply townsfolk(const Request&) {
    const auto people = readJson(platform::readFile("config/localserver/townsfolk.json").value_or(""));
    return Value::record({{"RecommendList", people.value_or(Value::list())}});
}

Reply nobodyToRank(const Request&) { return Value::record({{"RankList", Value::list()}}); }

/// Nobody sells anything here: a growth gift counts as bought, so that the client stops asking.
Reply growthGift(const Request& request) {
    Value gifts = request.role.game["VipInfo"]["GrowthGift"];
    gifts.member("BuyRecordList")
        .push(Value::record({{"GoodsId", request.body["GoodsId"]}, {"BuyCount", 1}, {"EndTm", 0}}));
    request.role.game.store("VipInfo.GrowthGift", gifts);
    return Value::record({{"GrowthGift", gifts}});
}

/// All that the client keeps in step by itself, when it is told to.
Reply wholeGame(const Request& request) {
    Value game = request.role.game.written();
    game.set("GameEnvInfo", environment(request));
    return game;
}

}  // namespace

Services entryServices() {
    return {
        {MSG_ID::WS_Login_Out_Req, nothing},
        {MSG_ID::WS_Common_ProcessTracking_Req, nothing},
        {MSG_ID::WS_Common_HeartBeat_Req, heartBeat},
        {MSG_ID::WS_Common_GetGameEnv_Req,
         [](const Request& request) -> Reply { return environment(request); }},
        {MSG_ID::WS_SyncData_GameInfo_Req, wholeGame},
        {MSG_ID::WS_SyncData_UpgradeInfo_Req, wholeGame},
        {MSG_ID::WS_SyncData_HeroList_Req, wholeGame},
        {MSG_ID::WS_Friends_GetData_Req, friends},
        {MSG_ID::WS_Friends_Recommend_Req, townsfolk},
        {MSG_ID::WS_Rank_Arena_Req, nobodyToRank},
        {MSG_ID::WS_Vip_ActivateGrowthGift_Req, growthGift},
    };
}
