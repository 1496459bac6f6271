/*
 * Runs an activity in which deeds complete tasks, claimed tasks give experience, and experience
 * gives levels and, past the last one, score. The deed hook counts into the task list, finishTask
 * hands a task's experience to climb, payLevels takes the awards through collect, and exchange
 * spends the score. Two marks, LowAwardLevel and HighAwardLevel, remember how far each track has
 * been paid. When the activity is over the same steps run in the same order for whatever the
 * player left unclaimed.
 */
#include "protocol/records/SevenDays.h"

#include "base/data/entryWith.h"
#include "localserver/Deeds.h"
#include "localserver/ScoreAwards.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "protocol/activity/Messages.h"
#include "tables/activity/ActivitySettings.h"
#include "tables/activity/qySevenDaysTaskTable.h"

// The seven days: tasks give experience, levels give awards to everybody and more to who bought them, and
// what is earned beyond the last level can be exchanged.
namespace {

constexpr std::string_view kKind = SevenDays::kToldAs;

// --- tasks ------------------------------------------------------------------------------------------------

/// What the tasks count, by event and kind.
Deed countedBy(const qySevenDaysTaskRecord& task) {
    // Both parts of the key must match: "Bar" with 1 is DrawNormal, with 3 DrawInCountry, and a
    // pair that isn't listed gives the empty Deed.
    static const std::map<std::pair<std::string_view, int>, Deed> counted = {
        {{"Bar", 1}, Deed::DrawNormal},        {{"Bar", 3}, Deed::DrawInCountry},
        {{"Resource", 1}, Deed::SpendGold},    {{"Resource", 3}, Deed::SpendFood},
        {{"Resource", 4}, Deed::SpendStamina}, {{"Shop", 0}, Deed::BuyInShop},
        {{"Train", 0}, Deed::FightTrial},      {{"Pata", 0}, Deed::TurnTowerCard},
        {{"World", 0}, Deed::FinishWorldTask}, {{"Arena", 0}, Deed::FightInArena},
        {{"Force", 0}, Deed::WinEliteLevel},   {{"Equip", 0}, Deed::UpgradeEquip},
        {{"Legion", 0}, Deed::DonateToLegion}, {{"Bgz", 0}, Deed::FightOnExpedition},
    };
    const auto found = counted.find({task.event, task.param2});
    return found == counted.end() ? Deed{} : found->second;
}

std::vector<SevenDays::Task>& tasksOf(SevenDays& event) {
    // The list is made from the table on first use and never rebuilt here, since it holds the
    // player's counts and states.
    if (!event.TaskList.empty()) return event.TaskList;
    for (const qySevenDaysTaskRecord& task : g_SevenDaysTaskTable.records())
        event.TaskList.push_back({.TaskId = task.taskid, .Target = task.param1});
    return event.TaskList;
}

/// Answers whether a task is done by this. Those of later days count too: they ask for what all days up to
/// theirs allow.
bool count(SevenDays& event, Deed deed, int more) {
    bool isNew = false;
    for (SevenDays::Task& task : tasksOf(event)) {
        const auto& design = g_SevenDaysTaskTable.getOrEmpty(task.TaskId);
        if (countedBy(design) != deed || task.State != ClaimState::NotReached) continue;
        // The count stops at the goal: 8 of 10 and 5 more give 10, and the task waits to be
        // claimed. The goal is read from the table, not from the task's Target.
        task.Count = std::min(task.Count + more, design.param1);
        if (task.Count < design.param1) continue;
        task.State = ClaimState::Waiting;
        isNew = true;
    }
    return isNew;
}

const OnDeed counted{[](Role& role, const Done& done) {
    // Most of the work is spared for deeds that no task asks for: the activity isn't touched at
    // all.
    if (std::ranges::any_of(g_SevenDaysTaskTable.records(),
                            [&](const auto& task) { return countedBy(task) == done.deed; }))
        changeRunning(role, [&](SevenDays& event) { return count(event, done.deed, done.count); });
}};

// --- levels -----------------------------------------------------------------------------------------------

void climb(SevenDays& event, int exp) {
    const int perLevel = m_kSevenDaysBaseTable.levelExp, top = g_SevenDaysLevelTable.maxLevel();
    // With 100 per level, 40 held and 180 gained make 220: two levels up, and 20 stay.
    event.Exp += exp;
    for (; event.Level < top && event.Exp >= perLevel; event.Exp -= perLevel) ++event.Level;
    // At the top no experience is kept. What remains after the last step up becomes score at once,
    // and exchange sets it to 0 so that it isn't turned into score twice.
    if (event.Level >= top)
        event.TotalScore += std::exchange(event.Exp, 0) * m_kSevenDaysBaseTable.upgradeScore;
}

/// What both tracks hold up to a level, which is taken by this.
std::vector<Award> collect(SevenDays& event, int upTo) {
    std::vector<Award> awards;
    const auto take = [&](const std::vector<Award>& more) {
        awards.insert(awards.end(), more.begin(), more.end());
    };
    for (const qySevenDaysLevelRecord& level : g_SevenDaysLevelTable.records()) {
        // Stopping here relies on the table being in ascending order of level.
        if (level.level > upTo) break;
        // The tracks have their own marks. With 3 paid on the low one, 0 on the high one and 5
        // asked for, a buyer gets low awards for 4 and 5 and high awards for 1 to 5.
        if (level.level > event.LowAwardLevel) take(level.awardLow);
        if (event.isBought() && level.level > event.HighAwardLevel) take(level.highWith(event.HeroId));
    }
    // The marks move before anything is given, so the caller must hand out what is returned. A
    // request for a lower level doesn't move them back.
    event.LowAwardLevel = std::max(event.LowAwardLevel, upTo);
    // Without the purchase this mark stays, which is why buying late still brings the high awards
    // of earlier levels.
    if (event.isBought()) event.HighAwardLevel = std::max(event.HighAwardLevel, upTo);
    return awards;
}

// --- services ---------------------------------------------------------------------------------------------

Reply tell(const Request& request) {
    // Makes the task list before it is read below, and answers false because no task is newly done
    // by that.
    changeRunning(request.role, [](SevenDays& event) { return tasksOf(event), false; });
    return Value::record({{std::string(kKind), request.role.game["ActivityGm"][kKind]}});
}

Reply finishTask(const Request& request) {
    return changeShownActivity(request, [&](SevenDays& event) -> std::optional<EErrorCode> {
        const int id = request.body["TaskId"].integer();
        SevenDays::Task* task = entryWith(event.TaskList, &SevenDays::Task::TaskId, id);
        if (!task) return EErrorCode::IllegalRequest;
        const auto& design = g_SevenDaysTaskTable.getOrEmpty(id);
        // Tasks of later days are counted early and may already be waiting, but can be claimed
        // only from their day on.
        if (design.day > event.today(serverTime())) return EErrorCode::TaskNotDone;
        if (const auto refusal = refusalOf(task->State)) return refusal;
        // Marked as taken before the experience is added, so a repeated request is refused by its
        // state.
        task->State = ClaimState::Taken;
        climb(event, design.exp);
        return std::nullopt;
    });
}

Reply payLevels(const Request& request) {
    return changeShownActivity(request, [&](SevenDays& event) -> std::optional<EErrorCode> {
        const int level = request.body["Level"].integer();
        if (level < 1 || level > event.Level) return EErrorCode::TaskNotDone;
        // Pays everything still open up to the level asked for, on both tracks, not just that
        // level's own awards.
        const std::vector<Award> awards = collect(event, level);
        if (awards.empty()) return EErrorCode::AwardTaken;
        giveAwards(request.role, awards);
        return std::nullopt;
    });
}

Reply exchange(const Request& request) {
    return changeShownActivity(request, [&](SevenDays& event) -> std::optional<EErrorCode> {
        const int index = request.body["Index"].integer(), count = request.body["Count"].integer();
        SevenDays::Offer* offer = entryWith(event.ScoreExchangeList, &SevenDays::Offer::Index, index);
        // A count of at least 1 keeps the division below from dividing by zero.
        if (!offer || count < 1 || count > event.points()) return EErrorCode::IllegalRequest;
        if (!event.canExchange()) return EErrorCode::LevelLocked;
        if (!offer->isLeft(count)) return EErrorCode::ExchangedOut;
        // Dividing instead of multiplying keeps a huge count from overflowing. With 50 points and
        // a cost of 20, two are allowed as 50 / 2 is 25, and three are refused as 50 / 3 is 16.
        // The product added to ExchangeScore is then never more than the points.
        if (offer->ScoreCost > event.points() / count) return EErrorCode::NotEnoughItems;
        offer->ExchangeCount += count;
        event.ExchangeScore += offer->ScoreCost * count;
        giveAwards(request.role, timesOver(offer->AwardList, count));
        return std::nullopt;
    });
}

/// Tasks that are done still count for the levels.
const auto mailed = whenOver<SevenDays>([](Role&, SevenDays& event, std::vector<Award>& left) {
    // Tasks go first, since their experience can raise both the level that collect pays up to and
    // the score spent after it. The day of a task isn't asked for here.
    for (SevenDays::Task& task : event.TaskList) {
        if (task.State != ClaimState::Waiting) continue;
        task.State = ClaimState::Taken;
        climb(event, g_SevenDaysTaskTable.getOrEmpty(task.TaskId).exp);
    }
    std::ranges::copy(collect(event, event.Level), std::back_inserter(left));
    if (!event.canExchange()) return;
    // The score left goes into the first offer whose LimitCount is 0; without one it brings
    // nothing.
    if (const auto* offer = entryWith(event.ScoreExchangeList, &SevenDays::Offer::LimitCount, 0))
        spendLeftScore(event.points(), offer->ScoreCost, offer->AwardList, left);
    // All score counts as spent, including a remainder too small for the offer.
    event.ExchangeScore = event.TotalScore;
});

// A player who has reached nothing yet starts at level 1, so payLevels accepts that level from the
// beginning. A higher level is kept.
const auto offered = whenOffered<SevenDays>(
    [](const Role&, SevenDays& event, const Value&) { event.Level = std::max(event.Level, 1); });
const RegisterActivity<SevenDays> services{
    {MSG_ID::WS_ActivityGm_SevenDaysGetData_Req, tell},
    {MSG_ID::WS_ActivityGm_SevenDaysTaskAward_Req, finishTask},
    {MSG_ID::WS_ActivityGm_SevenDaysLevelAward_Req, payLevels},
    {MSG_ID::WS_ActivityGm_SevenDaysScoreAward_Req, exchange},
};

// --- the bought track -------------------------------------------------------------------------------------

const OnSale onlyOnce{[](const Role& role, const qyVipShopRecord& goods, auto& refused) {
    // The sale is refused for who has already bought it, or when the activity isn't on; other
    // goods are left as they are.
    const auto isOpen = [](const SevenDays& event) { return !event.isBought(); };
    if (goods.goodsType == EVipGoodsType::SevenDays && !isActivityOn(role, kKind, isOpen))
        refused = EErrorCode::OfferEnded;
}};
// Only the state changes here. HighAwardLevel is still where it was, so the next payLevels brings
// the high awards of the levels already reached.
const OnPurchase opened{[](Role& role, Purchase& purchase) {
    if (purchase.goods.goodsType == EVipGoodsType::SevenDays)
        changeOrdered(role, kKind, purchase.orderedTm, [](SevenDays& event) { event.ActiveState = 1; });
}};

}  // namespace
