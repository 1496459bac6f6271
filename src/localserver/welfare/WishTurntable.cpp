/*
 * Runs a prize wheel whose slots are drawn from weighted pools. A run marks a slot as won and
 * gives its award, a refresh draws all slots again within the same day's counts, and a new day
 * starts from an empty record. The costs in the record belong to the next run or refresh and
 * follow from the counts, so setTerms comes after a count has changed and before the wheel is
 * kept.
 */
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/ownNumber.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/welfare/Messages.h"
#include "protocol/welfare/wheelRates.h"
#include "tables/welfare/WelfareSettings.h"

// A wheel of eight awards, each of which can be won once until the wheel is filled anew. All come alike.
namespace {

const StandingActivity<WishTurntable> kWheel{"WishTurntable"};
const Award kTicket{ECommonAwardType::WishTicket, 0, 1};

const WishWheelSettings& design() { return m_kActWishTurntable; }

// Times past the end of the list use its last cost: with costs of 0, 1 and 2, the fourth time and
// later ones give 2. An empty list means no cost.
int costAfter(const std::vector<int>& costs, int times) {
    return costs.empty() ? 0 : costs[std::min(static_cast<std::size_t>(times), costs.size() - 1)];
}

void setTerms(WishTurntable& wheel) {
    wheel.RunMax = design().maxRunNum;
    wheel.RefreshMax = design().maxRefreshNum;
    wheel.RunCost = costAfter(design().runCost, wheel.RunCount);
    wheel.RefreshCost = costAfter(design().refreshCost, wheel.RefreshCount);
}

// Each pool fills one slot with one weighted draw, marked as not won. The old slots go first, or
// the wheel would grow with each refresh.
void fillSlots(WishTurntable& wheel, Dice& dice) {
    wheel.SlotList.clear();
    for (const WishWheelSettings::Slot& pool : design().randSlot) {
        const Value& item = drawByWeight(pool.itemList, "itemRandom", dice);
        wheel.SlotList.push_back({pool.index, 0, readAward(item)});
    }
}

// Empty means paid, or nothing to pay; otherwise it holds the reason for the refusal.
std::optional<EErrorCode> pay(Role& role, int cost) {
    return cost > 0 ? payCosts(role, {kTicket}) : std::nullopt;
}

Reply run(const Request& request) {
    WishTurntable wheel = kWheel.of(request.role);
    // Checked before paying, so that a player with nothing left to win loses no ticket. A wheel
    // without slots counts as fully won too, which keeps the draw below from an empty list.
    if (wheel.runsLeft() <= 0 || std::ranges::all_of(wheel.SlotList, &WishTurntable::Slot::isWon))
        return EErrorCode::ExchangedOut;
    if (const auto lack = pay(request.role, wheel.RunCost)) return *lack;

    Dice dice = diceFor(request);
    auto& won = wheel.SlotList[placeByRate(wheelRates(wheel), dice)];
    won.State = 1;
    giveAwards(request.role, {won.AwardItem});
    ++wheel.RunCount;
    setTerms(wheel);
    return kWheel.keep(request.role, wheel).set("Index", won.Index);
}

Reply refresh(const Request& request) {
    WishTurntable wheel = kWheel.of(request.role);
    // A new wheel is of no use without runs left, so this is refused as well. RunCount stays as it
    // is: refreshing gives no further runs.
    if (wheel.runsLeft() <= 0 || wheel.refreshesLeft() <= 0) return EErrorCode::ExchangedOut;
    if (const auto lack = pay(request.role, wheel.RefreshCost)) return *lack;
    Dice dice = diceFor(request);
    fillSlots(wheel, dice);
    ++wheel.RefreshCount;
    setTerms(wheel);
    return kWheel.keep(request.role, wheel);
}

const OnNewDay filled{[](Role& role) {
    WishTurntable wheel;
    // No request comes with a new day, so the seed is made of the time and the player's own
    // number. The number keeps players whose day begins in the same second from sharing a seed.
    Dice dice(static_cast<unsigned>(serverTime() + ownNumber(role.game.BaseInfo.PlayerId)));
    fillSlots(wheel, dice);
    setTerms(wheel);
    kWheel.keep(role, wheel);
}};
const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_WishTabRun_Req, run},
    {MSG_ID::WS_ActivityAct_WishTabRefresh_Req, refresh},
};

}  // namespace
