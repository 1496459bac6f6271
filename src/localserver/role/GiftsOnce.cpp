#include "base/data/Json.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "platform/Files.h"
#include "tables/common/qyDataConfig.h"

// What the operator gives every player once: for a redeem code, and for an account that can't get lost.
namespace {

const Note<std::vector<std::string>> kRedeemed{"RedeemedCodes"};

Reply redeem(const Request& request) {
    static const Value codes =
        readJson(platform::readFile("config/localserver/redeemCodes.json").value_or("")).value_or(Value());
    const std::string code = request.body["RedeemCode"].text();
    if (!codes.has(code)) return EErrorCode::UnknownRedeemCode;
    auto& redeemed = kRedeemed.of(request.role);
    if (std::ranges::count(redeemed, code)) return EErrorCode::RedeemCodeUsed;
    redeemed.push_back(code);
    giveAwards(request.role, readAwards(codes[code]));
    return Value::record();
}

/// The client asks for it only with an account that isn't a guest's.
Reply awardBoundAccount(const Request& request) {
    GameData& game = request.role.game;
    if (game["ActivityAct"]["AccountAward"]["AccountBind"]["IsAward"].truth()) return EErrorCode::AwardTaken;
    game.store("ActivityAct.AccountAward.AccountBind.IsAward", 1);
    giveAwards(request.role, readAwards(g_DataConfig->m_kCommonCfg["accountBind"]["awardList"]));
    return Value::record({{"ActAccountAward", game["ActivityAct"]["AccountAward"]}});
}

const RegisterServices services{
    {MSG_ID::WS_ActivityAct_RedeemCode_Req, redeem},
    {MSG_ID::WS_ActivityAct_AccountBindAward_Req, awardBoundAccount},
};

}  // namespace
