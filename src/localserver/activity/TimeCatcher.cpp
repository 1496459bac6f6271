#include "protocol/records/TimeCatcher.h"

#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"

// The claw machine with the heroes: the more coins lie in it, the more fragments a catch brings, and each
// coin may bring a token. One token of each kind buys the machine's award.
namespace {

constexpr int kTokenRate = 3;

Reply insertCoin(const Request& request) {
    return changeActivity(request, [&](TimeCatcher& machine) -> std::optional<EErrorCode> {
        if (request.body["Count"].integer() != 1 || machine.CoinCount >= TimeCatcher::kMostCoins)
            return EErrorCode::IllegalRequest;
        ++machine.CoinCount;
        return payCosts(request.role, {{ECommonAwardType::CatcherCoin, 0, 1}});
    });
}

/// One coin in three brings a token.
Value dropTokens(TimeCatcher& machine, int coins, Dice& dice) {
    std::vector<TimeCatcher::Token> drops = machine.TargetList;
    for (TimeCatcher::Token& drop : drops) drop.Count = 0;
    for (int coin = 0; coin < coins && !drops.empty(); ++coin)
        if (dice() % kTokenRate == 0) ++drops[dice() % drops.size()].Count;
    for (std::size_t kind = 0; kind < drops.size(); ++kind)
        machine.TargetList[kind].Count += drops[kind].Count;
    std::erase_if(drops, [](const TimeCatcher::Token& drop) { return drop.Count == 0; });
    return toValue(drops);
}

Reply grab(const Request& request) {
    Value drops;
    Reply reply = changeActivity(request, [&](TimeCatcher& machine) -> std::optional<EErrorCode> {
        const int hero = request.body["TemplateId"].integer();
        if (std::ranges::count(machine.HeroList, hero) == 0) return EErrorCode::IllegalRequest;
        if (machine.CoinCount < 1) return EErrorCode::NotEnoughItems;
        giveAwards(request.role, {{ECommonAwardType::HeroFrag, hero, machine.fragments()}});
        Dice dice = diceFor(request);
        drops = dropTokens(machine, std::exchange(machine.CoinCount, 0), dice);
        return std::nullopt;
    });
    if (!reply.refusal) reply.data.set("DropList", drops);
    return reply;
}

Reply exchange(const Request& request) {
    return changeShownActivity(request, [&](TimeCatcher& machine) -> std::optional<EErrorCode> {
        if (machine.sets() < 1) return EErrorCode::NotEnoughItems;
        machine.takeSets(1);
        giveAwards(request.role, machine.AwardList);
        return std::nullopt;
    });
}

/// At the end the player gets back the coins that lie in the machine, and the award for whole sets of tokens.
const auto emptied = whenOver<TimeCatcher>([](Role& role, TimeCatcher& machine, std::vector<Award>& left) {
    role.earn(ECommonAwardType::CatcherCoin, std::exchange(machine.CoinCount, 0));
    const int sets = machine.sets();
    machine.takeSets(sets);
    for (int set = 0; set < sets; ++set) std::ranges::copy(machine.AwardList, std::back_inserter(left));
});
const RegisterActivity<TimeCatcher> services{
    {MSG_ID::WS_ActivityGm_LimitTimeCatcherCoin_Req, insertCoin},
    {MSG_ID::WS_ActivityGm_LimitTimeCatcherGrab_Req, grab},
    {MSG_ID::WS_ActivityGm_LimitTimeCatcherAward_Req, exchange},
};

}  // namespace
