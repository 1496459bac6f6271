#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"

// The claw machine with the heroes: the more coins lie in it, the more fragments a catch brings, and each
// coin may bring a token. One token of each kind buys the machine's award.
namespace {

constexpr int kMostCoins = 8, kTokenRate = 3;

Reply insertCoin(const Request& request) {
    return changeActivity(request, "LimitTimeCatcher", [&](Value& machine) -> std::optional<EErrorCode> {
        const int coins = machine["CoinCount"].integer();
        if (request.body["Count"].integer() != 1 || coins >= kMostCoins) return EErrorCode::IllegalRequest;
        machine.set("CoinCount", coins + 1);
        return payCosts(request.role, {{ECommonAwardType::CatcherCoin, 0, 1}});
    });
}

/// One coin in three brings a token.
Value dropTokens(Value& machine, int coins, Dice& dice) {
    Value drops = Value::list();
    Value::List& kinds = machine.member("TargetList").changeItems();
    std::vector<int> counts(kinds.size());
    for (int coin = 0; coin < coins && !kinds.empty(); ++coin)
        if (dice() % kTokenRate == 0) ++counts[dice() % counts.size()];
    for (std::size_t kind = 0; kind < kinds.size(); ++kind) {
        if (counts[kind] == 0) continue;
        kinds[kind].set("Count", kinds[kind]["Count"].integer() + counts[kind]);
        drops.push(Value::record({{"Id", kinds[kind]["Id"]}, {"Count", counts[kind]}}));
    }
    return drops;
}

Reply grab(const Request& request) {
    Value drops;
    Reply reply =
        changeActivity(request, "LimitTimeCatcher", [&](Value& machine) -> std::optional<EErrorCode> {
            const int hero = request.body["TemplateId"].integer(), coins = machine["CoinCount"].integer();
            if (!machine["HeroList"].contains(hero)) return EErrorCode::IllegalRequest;
            if (coins < 1) return EErrorCode::NotEnoughItems;
            machine.set("CoinCount", 0);
            giveAwards(request.role,
                       {{ECommonAwardType::HeroFrag, hero, coins * machine["FragPerCoin"].integer()}});
            Dice dice = diceFor(request);
            drops = dropTokens(machine, coins, dice);
            return std::nullopt;
        });
    if (!reply.refusal) reply.data.set("DropList", drops);
    return reply;
}

Reply exchange(const Request& request) {
    return changeShownActivity(request, "LimitTimeCatcher", [&](Value& machine) -> std::optional<EErrorCode> {
        for (Value& kind : machine.member("TargetList").changeItems()) {
            if (kind["Count"].integer() < 1) return EErrorCode::NotEnoughItems;
            kind.set("Count", kind["Count"].integer() - 1);
        }
        giveAwards(request.role, readAwards(machine["AwardList"]));
        return std::nullopt;
    });
}

/// At the end the player gets back the coins that lie in the machine, and the award for whole sets of tokens.
const OnActivityOver emptied =
    whenOver("LimitTimeCatcher", [](Role& role, Value& machine, std::vector<Award>& left) {
        role.earn(ECommonAwardType::CatcherCoin, machine["CoinCount"].integer());
        machine.set("CoinCount", 0);
        Value::List& kinds = machine.member("TargetList").changeItems();
        const auto countOf = [](const Value& kind) { return kind["Count"].integer(); };
        const int sets = kinds.empty() ? 0 : countOf(*std::ranges::min_element(kinds, {}, countOf));
        for (Value& kind : kinds) kind.set("Count", countOf(kind) - sets);
        for (int set = 0; set < sets; ++set)
            std::ranges::copy(readAwards(machine["AwardList"]), std::back_inserter(left));
    });
const RegisterServices<"ActivityGm.LimitTimeCatcher"> services{
    {MSG_ID::WS_ActivityGm_LimitTimeCatcherCoin_Req, insertCoin},
    {MSG_ID::WS_ActivityGm_LimitTimeCatcherGrab_Req, grab},
    {MSG_ID::WS_ActivityGm_LimitTimeCatcherAward_Req, exchange},
};

}  // namespace
