/*
 * Answers whether something waits for the player in the welfare window, the gift window and among
 * the invitations. The methods read the server's records afresh at each call, through standing for
 * the activities and told or ifTold for what belongs to VipInfo, and compare them with tables,
 * levels and the wallet. hasWelfareGift adds up the answers of its pages, while hasGift leaves the
 * count to countGiftTabs. Where a record hasn't come, the answer is either a plain no or that of a
 * default record. The one thing remembered here between calls is firstSigniaCard.
 */
#include "gamecore/player/gift/qyGiftHandler.h"

#include "base/data/entryWith.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/task/activeness.h"
#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "protocol/records/LuckyDiamond.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/records/VipInfo.h"
#include "protocol/records/WishTurntable.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"
#include "tables/welfare/qyActLoginDiamondTable.h"
#include "tables/welfare/qyActRechargeTotalTable.h"

namespace {

constexpr int kGuanYuGoods = 40006;
constexpr int kNovicePacks = 5;
Invitations invitations() { return standing<Invitations>("NewInvite").value_or(Invitations()); }

// Without a record the list is empty, so that no day is found or claimed.
std::vector<CreateDayAward::Day> createDays() {
    return standing<CreateDayAward>("CreateDayAward").value_or(CreateDayAward()).DayList;
}
// A day is reached once its time has run out: with 10 seconds left it isn't, with 0 or fewer it
// is. A day already taken doesn't count again.
bool isDayReached(const CreateDayAward::Day& day) { return !day.isTaken() && secondsUntil(day.LeftTm) <= 0; }

}  // namespace

// --- welfare ---------------------------------------------------------------------------------------------

int qyGiftHandler::hasWelfareGift() const {
    // A missing table or a locked window gives 0 before any page is asked.
    if (!g_GameData["ActivityAct"].isTable() || qyFunHelper::isLockNoTip(EFuncType::Activity)) return 0;
    // Each bool adds 0 or 1, which makes the sum a number of pages: a waiting sign-in and a free
    // turn of the wheel give 2. hasRechargeTotal isn't part of it.
    return hasSignGift() + hasAccumGift() + hasUpgradeGift() + hasTiliGift() + hasVIPGift() +
           hasAnswerGift() + hasDesireGift() + hasLuckCat() + hasLoginDiamondNotify();
}

bool qyGiftHandler::hasSignGift() const {
    const auto round = standing<SignIn>("DailySign");
    // A missing record must not pass for a day without a sign-in, hence the test before the
    // comparison.
    return round && round->SignToday == 0;
}

bool qyGiftHandler::hasAccumGift() const {
    return hasWaitingAward(standing<SerialLogin>("SerialLogin").value_or(SerialLogin()).LoginAward);
}

bool qyGiftHandler::hasUpgradeGift() const {
    const auto taken = standing<std::vector<int>>("CrazyUpgrade");
    // A level waits when the player has reached it and the list of taken ones lacks it. At level
    // 30 with 10 and 20 taken, a line for 30 counts and one for 40 doesn't. An empty list means
    // that nothing is taken yet, while a missing one means no.
    return taken && std::ranges::any_of(g_ActCrazyUpgradeTable.records(), [&](const auto& line) {
               return line.level <= g_Self->getLevel() && std::ranges::count(*taken, line.level) == 0;
           });
}

bool qyGiftHandler::hasTiliGift() const {
    const auto meals = standing<std::vector<Meal>>("Tili").value_or(std::vector<Meal>());
    // The stage depends on the server's time of day, so the answer changes without a new record.
    return std::ranges::any_of(
        meals, [](const Meal& meal) { return meal.stageAt(serverTimeOfDay()) == Meal::Stage::Served; });
}

bool qyGiftHandler::hasDesireGift() const {
    const auto wheel = standing<WishTurntable>("WishTurntable");
    return wheel && wheel->RunCost == 0;
}

bool qyGiftHandler::hasLuckCat() const {
    const auto draw = standing<LuckyDiamond>("LuckyDiamond").value_or(LuckyDiamond());
    // A draw of 0 diamonds is ruled out first; then both the VIP level and the wallet must allow
    // it.
    return draw.Diamond != 0 && draw.NeedVip <= g_Self->getVipLevel() &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond, draw.Diamond);
}

bool qyGiftHandler::hasAnswerGift() const {
    const auto quiz = standing<Quiz>("CrazyAnswer");
    // A quiz that is over still counts until its AwardState is 1; one without subjects doesn't
    // count at all.
    return quiz && quiz->SubjectCount > 0 && (!quiz->isOver() || quiz->AwardState != 1);
}

bool qyGiftHandler::hasVIPGift() const {
    const auto gift = standing<ChoreDays>("LoginVip");
    return gift && !gift->isTaken() && isFullyActive();
}

bool qyGiftHandler::hasRechargeTotal() const {
    const auto total = standing<RechargeTotal>("RechargeTotal").value_or(RechargeTotal());
    // Either is enough: the daily award, or one step of the table whose target waits to be
    // claimed.
    return total.DailyAwardState == 0 ||
           std::ranges::any_of(g_ActRechargeTotalTable.records(), [&](const auto& step) {
               return total.stateOf(step.target) == ClaimState::Waiting;
           });
}

bool qyGiftHandler::isLoginDiamondOpen() const {
    const auto days = standing<LoginDays>("LoginDiamond");
    // Open until as many awards are taken as the table has days: if its last day is 7, then 6
    // awards leave it open and 7 close it.
    return days && g_ActLoginDiamondTable.getMaxDay() > days->AwardCount;
}

bool qyGiftHandler::isLoginVipOpen() const {
    constexpr int kLastDay = 7;
    const auto gift = standing<ChoreDays>("LoginVip");
    // Taking the gift on day 3 doesn't close it, since more days follow; on day 7 it closes once
    // the gift is taken.
    return gift && !(gift->Day >= kLastDay && gift->isTaken());
}

bool qyGiftHandler::hasLoginDiamondNotify() const {
    const auto days = standing<LoginDays>("LoginDiamond").value_or(LoginDays());
    // Looks for a day of the table between the awards taken and the days logged in: with 3 taken
    // and 5 logins, day 4 is one.
    return hasStepBetween(g_ActLoginDiamondTable, &qyActLoginDiamondRecord::day, days.AwardCount,
                          days.LoginCount);
}

// --- gifts -----------------------------------------------------------------------------------------------

int qyGiftHandler::hasGift() const { return countGiftTabs(); }

bool qyGiftHandler::isFirstCardOpen() const {
    // ifTold keeps a missing record apart from an untaken award. Without one, only a waiting award
    // opens the tab.
    const auto lastAward = ifTold(&VipInfo::FirstTwoCard);
    return (lastAward && lastAward->State != ClaimState::Taken) || hasFirstCardGift();
}

bool qyGiftHandler::hasFirstCardGift() const {
    return std::ranges::any_of(
        std::array{&VipInfo::FirstTwoCard, &VipInfo::FirstMonthCard, &VipInfo::FirstSuperMonthCard},
        [](auto card) { return told(card).State == ClaimState::Waiting; });
}

bool qyGiftHandler::hasCardGift() const {
    const std::array cards{ifTold(&VipInfo::MonthCard), ifTold(&VipInfo::SuperMonthCard),
                           ifTold(&VipInfo::TwoCard)};
    // All three cards must be known before any is asked, because the second test reads through the
    // optionals. One missing card makes the answer no, even if another has an award waiting.
    return std::ranges::all_of(cards, &std::optional<MonthCard>::has_value) &&
           std::ranges::any_of(cards,
                               [](const auto& card) { return card->DailyAward == ClaimState::Waiting; });
}

bool qyGiftHandler::isSigniaCardShow() const {
    // Days left on a card keep it shown after the activity has ended.
    return standing<SigniaCard>("SigniaCard").value_or(SigniaCard()).LeftDay > 0 ||
           g_Self->kGmActivityHandler->getRunning("SigniaCard").isTable();
}

bool qyGiftHandler::hasSigniaCardGift() const {
    const auto card = standing<SigniaCard>("SigniaCard");
    // Besides a waiting award, a shown card counts for as long as firstSigniaCard is false.
    return card && isSigniaCardShow() && (card->State == ClaimState::Waiting || !firstSigniaCard);
}

std::optional<LimitedGift> qyGiftHandler::getGuanYuInfo() const {
    // The entry found lies in this local copy, so it's copied out before the copy goes.
    const auto shop = told(&VipInfo::LimitShop);
    const auto* offer = entryWith(shop, &LimitedGift::GoodsId, kGuanYuGoods);
    return offer ? std::optional(*offer) : std::nullopt;
}

bool qyGiftHandler::isGuanYuOpen() const {
    const auto offer = getGuanYuInfo();
    return offer && offer->State != ClaimState::Taken;
}

bool qyGiftHandler::hasGuanYuGift() const {
    return getGuanYuInfo().value_or(LimitedGift()).State == ClaimState::Waiting;
}

bool qyGiftHandler::hasSamllGift() const { return hasWaitingAward(told(&VipInfo::DailyLimitShop)); }

bool qyGiftHandler::hasPeakCardNotify() const {
    const PeakCards cards = told(&VipInfo::PeakCard);
    return std::ranges::count(cards.GoodsList, ClaimState::Waiting, &PeakCards::Card::DailyAward) > 0;
}

bool qyGiftHandler::hasDailyDirectNotify() const { return told(&VipInfo::DailyDirect).DailyAward == 0; }

bool qyGiftHandler::isNovicePackOpen() const {
    return std::ranges::any_of(told(&VipInfo::NovicePack), &NovicePack::isOpen);
}

bool qyGiftHandler::hasNovicePackGift() const {
    // Places beyond the end of the list are answered by a default pack, so the list may be shorter
    // than kNovicePacks.
    for (int pack = 1; pack <= kNovicePacks; ++pack) {
        if (hasNovicePackNotifyByIndex(pack)) return true;
    }
    return false;
}

std::optional<NovicePack> qyGiftHandler::getNovicePackByIndex(int index) const {
    const auto packs = told(&VipInfo::NovicePack);
    // The range is checked before 1 is taken off: of 3 packs, index 3 reads the last one, while 0
    // and 4 give nothing. The signed size lets a negative index compare correctly.
    return index >= 1 && index <= std::ssize(packs)
               ? std::optional(packs[static_cast<std::size_t>(index - 1)])
               : std::nullopt;
}

bool qyGiftHandler::hasNovicePackNotifyByIndex(int index) const {
    return getNovicePackByIndex(index).value_or(NovicePack()).State == ClaimState::Waiting;
}

bool qyGiftHandler::getCreateDayVisible() const {
    const auto awards = standing<CreateDayAward>("CreateDayAward");
    // An empty DayList hides the tab as well, since all_of is true for no days.
    return awards && awards->ActLeftTm != 0 &&
           !std::ranges::all_of(awards->DayList, &CreateDayAward::Day::isTaken);
}

bool qyGiftHandler::hasCreateDayGift() const { return std::ranges::any_of(createDays(), isDayReached); }

std::optional<CreateDayAward::Day> qyGiftHandler::getCreateDayAward(int day) const {
    const auto days = createDays();
    // Points into the local list, hence the copy in the result.
    const auto* award = entryWith(days, &CreateDayAward::Day::Day, day);
    return award ? std::optional(*award) : std::nullopt;
}

bool qyGiftHandler::hasCreateDayGiftByDay(int day) const {
    const auto award = getCreateDayAward(day);
    return award && isDayReached(*award);
}

bool qyGiftHandler::hasVipDailyGift() const {
    const VipDailyAward daily = standing<VipDailyAward>("VipAward").value_or(VipDailyAward());
    return std::ranges::any_of(daily.StateList, [](const VipDailyAward::Level& level) {
        // Each level up to the player's own counts until its State leaves 0: a player of VIP 3 can
        // have level 2 waiting, but not level 4.
        return level.State == 0 && level.Vip <= g_Self->getVipLevel();
    });
}

// --- invitations -----------------------------------------------------------------------------------------

bool qyGiftHandler::hasInviteGift() const {
    return invitations().InviteInfo.AwardState == ClaimState::Waiting;
}

bool qyGiftHandler::hasInviteBindGift() const {
    return std::ranges::count(invitations().BindInfo, ClaimState::Waiting, &Invitations::Step::AwardState) >
           0;
}

Invitations::Step qyGiftHandler::getInviteBindInfo(int count) const {
    const std::vector<Invitations::Step> steps = invitations().BindInfo;
    const auto* step = entryWith(steps, &Invitations::Step::TargetCount, count);
    // A count that is no step gives a default Step, so callers needn't test for null.
    return step ? *step : Invitations::Step();
}
