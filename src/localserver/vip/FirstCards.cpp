#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/vip/Purchase.h"
#include "tables/vip/VipSettings.h"

// An award for the first purchase of each month card, and one for having had both.
namespace {

constexpr int kMonthCard = 20001, kSuperMonthCard = 30001;

struct Bonus {
    int cardType;
    std::string_view told, settings;
    std::vector<int> cards;
};
const std::vector<Bonus> kBonuses = {
    {1, "FirstMonthCard", "firstMonthCard", {kMonthCard}},
    {2, "FirstSuperMonthCard", "firstSuperMonthCard", {kSuperMonthCard}},
    {3, "FirstTwoCard", "firstTwoCard", {kMonthCard, kSuperMonthCard}},
};

enum State { NotBought, Waiting, Taken };

State stateOf(const Role& role, const Bonus& bonus) {
    if (readAs<State>(role.game["VipInfo"][bonus.told]["State"]) == Taken) return Taken;
    const bool isBought =
        std::ranges::all_of(bonus.cards, [&](int card) { return timesBought(role, card) > 0; });
    return isBought ? Waiting : NotBought;
}

std::vector<Award> awardsOf(const Bonus& bonus) { return readAwards(kVipBase[bonus.settings]["awardList"]); }

void tell(Role& role, const Bonus& bonus, State state) {
    role.game.store(fmt::format("VipInfo.{}", bonus.told),
                    Value::record({{"State", state}, {"AwardList", awardList(awardsOf(bonus))}}));
}

void tellAll(Role& role) {
    for (const Bonus& bonus : kBonuses) tell(role, bonus, stateOf(role, bonus));
}

const OnNewDay told{tellAll};
const OnPurchase earned{[](Role& role, Purchase&) { tellAll(role); }};

Reply claim(const Request& request) {
    const auto bonus = std::ranges::find(kBonuses, request.body["CardType"].integer(), &Bonus::cardType);
    if (bonus == kBonuses.end()) return EErrorCode::NotOffered;
    const State state = stateOf(request.role, *bonus);
    if (state != Waiting) return state == Taken ? EErrorCode::AwardTaken : EErrorCode::TaskNotDone;
    giveAwards(request.role, awardsOf(*bonus));
    tell(request.role, *bonus, Taken);
    return Value::record({{"VipInfo", request.role.game["VipInfo"]}});
}

const RegisterServices<kAlways> services{{MSG_ID::WS_Vip_FirstCardAward_Req, claim}};

}  // namespace
