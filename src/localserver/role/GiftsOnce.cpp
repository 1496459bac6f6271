/*
 * Pays awards that a player can take a single time. Each handler first looks for the mark of an
 * earlier payment in the role, then sets that mark and gives the awards. Codes are marked in a
 * note of their own, the two account gifts in the game data that the client is told.
 */
#include "base/data/loadJson.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

// What the operator gives every player once: for having come, for a redeem code, and for an account that
// can't get lost.
namespace {

const Note<std::vector<std::string>> kRedeemed{"RedeemedCodes"};

Reply redeem(const Request& request) {
    // Read at the first request and kept, so a change to the file shows only after a restart.
    static const Value codes = loadJson("config/localserver/redeemCodes.json").value_or(Value());
    const std::string code = request.body["RedeemCode"].text();
    if (!codes.has(code)) return EErrorCode::UnknownRedeemCode;
    auto& redeemed = kRedeemed.of(request.role);
    if (std::ranges::count(redeemed, code)) return EErrorCode::RedeemCodeUsed;
    redeemed.push_back(code);
    giveAwards(request.role, readAwards(codes[code]));
    return Value::record();
}

/// Named by the member that notes whether it was taken.
Reply awardOnce(const Request& request, const std::string& occasion, const CommonSettings::Gift& gift) {
    GameData& game = request.role.game;
    if (game["ActivityAct"]["AccountAward"][occasion]["IsAward"].truth()) return EErrorCode::AwardTaken;
    // Stored before the answer is built, so that ActAccountAward in it already tells the award as
    // taken.
    game.store("ActivityAct.AccountAward." + occasion + ".IsAward", 1);
    giveAwards(request.role, gift.awardList);
    return Value::record(
        {{"ActAccountAward", game["ActivityAct"]["AccountAward"]}, {"AwardList", awardList(gift.awardList)}});
}

Reply awardNewRole(const Request& request) {
    return awardOnce(request, "CreateRole", qyDataConfig::m_kCommonCfg.createRole);
}
Reply awardBoundAccount(const Request& request) {
    // A guest is refused before anything is marked, and can ask again once the account is bound.
    if (request.players.isGuest(request.role.game.BaseInfo.PlayerId)) return EErrorCode::TaskNotDone;
    return awardOnce(request, "AccountBind", qyDataConfig::m_kCommonCfg.accountBind);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_ActivityAct_RedeemCode_Req, redeem},
    {MSG_ID::WS_ActivityAct_CreateRoleAward_Req, awardNewRole},
    {MSG_ID::WS_ActivityAct_AccountBindAward_Req, awardBoundAccount},
};

}  // namespace
