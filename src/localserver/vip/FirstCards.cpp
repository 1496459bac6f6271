#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/VipSettings.h"

// An award for the first purchase of each month card, and one for having had both.
namespace {

constexpr int kMonthCard = 20001, kSuperMonthCard = 30001;

struct Bonus {
    int cardType;
    std::string_view told;
    VipSettings::Gift VipSettings::* gift;
    std::vector<int> cards;
};
const std::vector<Bonus> kBonuses = {
    {1, "FirstMonthCard", &VipSettings::firstMonthCard, {kMonthCard}},
    {2, "FirstSuperMonthCard", &VipSettings::firstSuperMonthCard, {kSuperMonthCard}},
    {3, "FirstTwoCard", &VipSettings::firstTwoCard, {kMonthCard, kSuperMonthCard}},
};

ClaimState stateOf(const Role& role, const Bonus& bonus) {
    const auto told = readAs<FirstCardGift>(role.game["VipInfo"][bonus.told]);
    const bool isBought =
        std::ranges::all_of(bonus.cards, [&](int card) { return timesBought(role, card) > 0; });
    return claimState(isBought, told.State == ClaimState::Taken);
}

std::vector<Award> awardsOf(const Bonus& bonus) { return (kVipBase.*bonus.gift).awardList; }

void tell(Role& role, const Bonus& bonus, ClaimState state) {
    role.game.store(fmt::format("VipInfo.{}", bonus.told), toValue(FirstCardGift{state, awardsOf(bonus)}));
}

void tellAll(Role& role) {
    for (const Bonus& bonus : kBonuses) tell(role, bonus, stateOf(role, bonus));
}

const OnNewDay told{tellAll};
const OnPurchase earned{[](Role& role, Purchase&) { tellAll(role); }};

Reply claim(const Request& request) {
    const auto bonus = std::ranges::find(kBonuses, request.body["CardType"].integer(), &Bonus::cardType);
    if (bonus == kBonuses.end()) return EErrorCode::NotOffered;
    if (const auto refusal = refusalOf(stateOf(request.role, *bonus))) return *refusal;
    giveAwards(request.role, awardsOf(*bonus));
    tell(request.role, *bonus, ClaimState::Taken);
    return Value::record({{"VipInfo", request.role.game["VipInfo"]}});
}

const RegisterServices<kAlways> services{{MSG_ID::WS_Vip_FirstCardAward_Req, claim}};

}  // namespace
