#include "protocol/records/LuckyDiamond.h"

#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/ServerLog.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareSettings.h"

// Diamonds for a stake of diamonds, which always brings more than it costs. Every stage comes once a day.
namespace {

struct LuckyDraws {
    int Stage = 0;
    /// What the player has won, the latest first.
    std::vector<int> Won;
};
BOOST_DESCRIBE_STRUCT(LuckyDraws, (), (Stage, Won))

const Note<LuckyDraws> kDraws{"LuckyDraws"};
const StandingActivity<LuckyDiamond> kOffer{"LuckyDiamond"};

using Stage = LuckyDiamondSettings::Stage;

const std::vector<Stage>& stages() { return kLuckyDiamondTable.awardList; }

/// Null beyond the last.
const Stage* stageAt(int number) {
    return number < std::ssize(stages()) ? &stages()[static_cast<std::size_t>(number)] : nullptr;
}

Value offerStage(Role& role, int number) {
    kDraws.of(role).Stage = number;
    const Stage* stage = stageAt(number);
    return kOffer.keep(
        role, stage ? LuckyDiamond{stage->diamondCost, stage->needVip, stage->most()} : LuckyDiamond{});
}

/// An amount between the chosen win and the one below it.
int drawWin(const Stage& stage, Dice& dice) {
    const std::size_t chosen = placeByWeight(stage.awardRand, &LuckyDiamondSettings::Win::weight, dice);
    return std::uniform_int_distribution(stage.above(chosen) + 1, stage.awardRand[chosen].diamond)(dice);
}

/// The player's own wins, then those of the others.
Value winners(const Role& role) {
    constexpr std::size_t kOthers = 8;
    std::vector<LuckyWinner> all;
    for (const int won : kDraws.of(role).Won) all.push_back({role.game.BaseInfo.RoleName, won});
    for (std::size_t place = 0; place < std::min(kOthers, cast().size()); ++place) {
        const auto& wins = stages()[place % stages().size()].awardRand;
        all.push_back({cast()[place].BaseInfo.RoleName, wins[place % wins.size()].diamond});
    }
    return toValue(all);
}

Reply draw(const Request& request) {
    constexpr std::size_t kRemembered = 10;
    Role& role = request.role;
    LuckyDraws& draws = kDraws.of(role);
    const Stage* stage = stageAt(draws.Stage);
    if (!stage) return EErrorCode::ExchangedOut;
    if (role.game.BaseInfo.VipLevel < stage->needVip) return EErrorCode::LevelLocked;
    const Award stake{ECommonAwardType::Diamond, 0, stage->diamondCost};
    if (const auto lack = lackOf(role, {stake})) return *lack;

    Dice dice = diceFor(request);
    const int won = drawWin(*stage, dice);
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
