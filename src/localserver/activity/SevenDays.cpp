#include "localserver/Claims.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ScoreAwards.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "tables/activity/ActivitySettings.h"
#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/activity/qySevenDaysTaskTable.h"

// The seven days: tasks give experience, levels give awards to everybody and more to who bought them, and
// what is earned beyond the last level can be exchanged.
namespace {

constexpr std::string_view kKind = "SevenDays";

// --- tasks ------------------------------------------------------------------------------------------------

/// What the tasks count, by event and kind.
Deed countedBy(const qySevenDaysTaskRecord& task) {
    static const std::map<std::pair<std::string, int>, Deed> counted = {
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

bool hasBegun(const qySevenDaysTaskRecord& task, const Value& event) {
    return serverTime() >= event["GmBaseInfo"]["ActStartTm"].whole() + (task.day - 1) * kSecondsADay;
}

Value::List& tasksOf(Value& event) {
    Value::List& tasks = event.member("TaskList").changeItems();
    if (!tasks.empty()) return tasks;
    for (const qySevenDaysTaskRecord& task : g_SevenDaysTaskTable.records())
        tasks.push_back(Value::record({{"TaskId", task.taskid},
                                       {"Count", 0},
                                       {"Target", task.param1},
                                       {"State", ClaimState::NotReached}}));
    return tasks;
}

/// Answers whether a task is done by this. Those of later days count too: they ask for what all days up to
/// theirs allow.
bool count(Value& event, Deed deed, int more) {
    bool isNew = false;
    for (Value& task : tasksOf(event)) {
        const auto& design = g_SevenDaysTaskTable.getOrEmpty(task["TaskId"].integer());
        if (countedBy(design) != deed || task["State"].integer() != 0) continue;
        const int done = std::min(task["Count"].integer() + more, design.param1);
        task.set("Count", done);
        if (done < design.param1) continue;
        task.set("State", ClaimState::Waiting);
        isNew = true;
    }
    return isNew;
}

const OnDeed counted{[](Role& role, Deed deed, int more) {
    if (std::ranges::any_of(g_SevenDaysTaskTable.records(),
                            [&](const auto& task) { return countedBy(task) == deed; }))
        changeRunning(role, kKind, [&](Value& event) { return count(event, deed, more); });
}};

// --- levels -----------------------------------------------------------------------------------------------

void climb(Value& event, int exp) {
    const int perLevel = m_kSevenDaysBaseTable["levelExp"].integer(1), top = g_SevenDaysLevelTable.maxLevel();
    exp += event["Exp"].integer();
    int level = event["Level"].integer();
    for (; level < top && exp >= perLevel; exp -= perLevel) ++level;
    if (level >= top) {
        const int points = std::exchange(exp, 0) * m_kSevenDaysBaseTable["upgradeScore"].integer();
        event.set("TotalScore", event["TotalScore"].integer() + points);
    }
    event.set("Level", level).set("Exp", exp);
}

/// What both tracks hold up to a level, which is taken by this.
std::vector<Award> collect(Value& event, int upTo) {
    std::vector<Award> awards;
    const bool isBought = event["ActiveState"].truth();
    const auto take = [&](const std::vector<Award>& more) {
        awards.insert(awards.end(), more.begin(), more.end());
    };
    for (const qySevenDaysLevelRecord& level : g_SevenDaysLevelTable.records()) {
        if (level.level > upTo) break;
        if (level.level > event["LowAwardLevel"].integer()) take(level.awardLow);
        if (isBought && level.level > event["HighAwardLevel"].integer())
            take(level.highWith(event["HeroId"].integer()));
    }
    event.set("LowAwardLevel", std::max(event["LowAwardLevel"].integer(), upTo));
    if (isBought) event.set("HighAwardLevel", std::max(event["HighAwardLevel"].integer(), upTo));
    return awards;
}

// --- services ---------------------------------------------------------------------------------------------

Reply tell(const Request& request) {
    changeRunning(request.role, kKind, [](Value& event) { return tasksOf(event), false; });
    return Value::record({{std::string(kKind), request.role.game["ActivityGm"][kKind]}});
}

Reply finishTask(const Request& request) {
    return changeActivity(request, kKind, [&](Value& event) -> std::optional<EErrorCode> {
        Value* task = rowWith(event.member("TaskList"), "TaskId", request.body["TaskId"]);
        if (!task) return EErrorCode::IllegalRequest;
        const auto& design = g_SevenDaysTaskTable.getOrEmpty((*task)["TaskId"].integer());
        if (!hasBegun(design, event)) return EErrorCode::TaskNotDone;
        if (const auto refusal = refusalOf(readAs<ClaimState>((*task)["State"]))) return refusal;
        task->set("State", ClaimState::Taken);
        climb(event, design.exp);
        return std::nullopt;
    });
}

Reply payLevels(const Request& request) {
    return changeActivity(request, kKind, [&](Value& event) -> std::optional<EErrorCode> {
        const int level = request.body["Level"].integer();
        if (level < 1 || level > event["Level"].integer()) return EErrorCode::TaskNotDone;
        const std::vector<Award> awards = collect(event, level);
        if (awards.empty()) return EErrorCode::AwardTaken;
        giveAwards(request.role, awards);
        return std::nullopt;
    });
}

bool mayExchange(const Value& event) {
    return event["ActiveState"].truth() && event["Level"].integer() >= g_SevenDaysLevelTable.maxLevel();
}

Reply exchange(const Request& request) {
    return changeActivity(request, kKind, [&](Value& event) -> std::optional<EErrorCode> {
        Value* offer = rowWith(event.member("ScoreExchangeList"), "Index", request.body["Index"]);
        const int points = event["TotalScore"].integer() - event["ExchangeScore"].integer();
        const int count = request.body["Count"].integer();
        if (!offer || count < 1 || count > points) return EErrorCode::IllegalRequest;
        if (!mayExchange(event)) return EErrorCode::LevelLocked;
        const int limit = (*offer)["LimitCount"].integer(),
                  made = (*offer)["ExchangeCount"].integer() + count;
        if (limit > 0 && made > limit) return EErrorCode::ExchangedOut;
        const int price = (*offer)["ScoreCost"].integer();
        if (price > points / count) return EErrorCode::NotEnoughItems;
        offer->set("ExchangeCount", made);
        event.set("ExchangeScore", event["ExchangeScore"].integer() + price * count);
        giveAwards(request.role, timesOver(readAwards((*offer)["AwardList"]), count));
        return std::nullopt;
    });
}

/// Tasks that are done still count for the levels.
const OnActivityOver mailed = whenOver(kKind, [](Role&, Value& event, std::vector<Award>& left) {
    for (Value& task : event.member("TaskList").changeItems()) {
        if (readAs<ClaimState>(task["State"]) != ClaimState::Waiting) continue;
        task.set("State", ClaimState::Taken);
        climb(event, g_SevenDaysTaskTable.getOrEmpty(task["TaskId"].integer()).exp);
    }
    std::ranges::copy(collect(event, event["Level"].integer()), std::back_inserter(left));
    if (!mayExchange(event)) return;
    const int points = event["TotalScore"].integer() - event["ExchangeScore"].integer();
    const Value& offer = event["ScoreExchangeList"].entryWith("LimitCount", 0);
    spendLeftScore(points, offer["ScoreCost"].integer(), readAwards(offer["AwardList"]), left);
    event.set("ExchangeScore", event["TotalScore"]);
});

const RegisterServices<"ActivityGm.SevenDays"> services{
    {MSG_ID::WS_ActivityGm_SevenDaysGetData_Req, tell},
    {MSG_ID::WS_ActivityGm_SevenDaysTaskAward_Req, finishTask},
    {MSG_ID::WS_ActivityGm_SevenDaysLevelAward_Req, payLevels},
    {MSG_ID::WS_ActivityGm_SevenDaysScoreAward_Req, exchange},
};

// --- the bought track -------------------------------------------------------------------------------------

const OnSale onlyOnce{[](const Role& role, const qyVipShopRecord& goods, auto& refused) {
    const auto isOpen = [](const Value& event) { return !event["ActiveState"].truth(); };
    if (goods.goodsType == EVipGoodsType::SevenDays && !isActivityOn(role, kKind, isOpen))
        refused = EErrorCode::OfferEnded;
}};
const OnPurchase opened{[](Role& role, Purchase& purchase) {
    if (purchase.goods.goodsType == EVipGoodsType::SevenDays)
        changeOrdered(role, kKind, purchase.orderedTm, [](Value& event) { event.set("ActiveState", 1); });
}};

}  // namespace
