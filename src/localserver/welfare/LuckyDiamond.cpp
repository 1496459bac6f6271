#include "protocol/records/LuckyDiamond.h"

#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/ServerLog.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "tables/welfare/WelfareSettings.h"

// Diamonds for a stake of diamonds, which always brings more than it costs. Every stage comes once a day.
namespace {

struct Winner {
    std::string RoleName;
    int Diamond = 0;
};
BOOST_DESCRIBE_STRUCT(Winner, (), (RoleName, Diamond))

struct LuckyDraws {
    int Stage = 0;
    /// What the player has won, the latest first.
    std::vector<int> Won;
};
BOOST_DESCRIBE_STRUCT(LuckyDraws, (), (Stage, Won))

const Note<LuckyDraws> kDraws{"LuckyDraws"};
const StandingActivity<LuckyDiamond> kOffer{"LuckyDiamond"};

const Value& stages() { return kLuckyDiamondTable["awardList"]; }

Value offerStage(Role& role, int number) {
    kDraws.of(role).Stage = number;
    const Value& stage = stages()[number];
    const Value& wins = stage["awardRand"];
    const int most = wins.empty() ? 0 : wins[wins.size() - 1]["diamond"].integer();
    return kOffer.keep(role, {stage["diamondCost"].integer(), stage["needVip"].integer(), most});
}

/// An amount between the chosen win and the one below it.
int drawWin(const Value& stage, Dice& dice) {
    const Value& wins = stage["awardRand"];
    const std::size_t chosen = placeByWeight(wins.items(), "weight", dice);
    const int above = chosen == 0 ? stage["diamondCost"].integer() : wins[chosen - 1]["diamond"].integer();
    return std::uniform_int_distribution(above + 1, wins[chosen]["diamond"].integer())(dice);
}

/// The player's own wins, then those of the others.
Value winners(const Role& role) {
    constexpr std::size_t kOthers = 8;
    std::vector<Winner> all;
    for (const int won : kDraws.of(role).Won) all.push_back({role.game.BaseInfo.RoleName, won});
    for (std::size_t place = 0; place < std::min(kOthers, cast().size()); ++place) {
        const Value& wins = stages()[place % stages().size()]["awardRand"];
        all.push_back({cast()[place].BaseInfo.RoleName, wins[place % wins.size()]["diamond"].integer()});
    }
    return toValue(all);
}

Reply draw(const Request& request) {
    constexpr std::size_t kRemembered = 10;
    Role& role = request.role;
    LuckyDraws& draws = kDraws.of(role);
    const Value& stage = stages()[draws.Stage];
    if (stage.isNothing()) return EErrorCode::ExchangedOut;
    if (role.game.BaseInfo.VipLevel < stage["needVip"].integer()) return EErrorCode::LevelLocked;
    const Award stake{ECommonAwardType::Diamond, 0, stage["diamondCost"].integer()};
    if (const auto lack = lackOf(role, {stake})) return *lack;

    Dice dice = diceFor(request);
    const int won = drawWin(stage, dice);
    // A stake that comes back with a gain isn't spent: no task or activity counts it.
    role.earn(ECommonAwardType::Diamond, won - stake.awardCount);
    noteFirst(draws.Won, won, kRemembered);
    return offerStage(role, draws.Stage + 1).set("HitDiamond", won).set("RecordList", winners(role));
}

Reply log(const Request& request) { return Value::record({{"RecordList", winners(request.role)}}); }

const OnNewDay offered{[](Role& role) { offerStage(role, 0); }};
const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_LuckyDiamond_Req, draw},
    {MSG_ID::WS_ActivityAct_LuckyDiamondLog_Req, log},
};

}  // namespace
