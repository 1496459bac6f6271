/*
 * Keeps what a player has reached in an operators' activity apart from what the operators wrote,
 * guided by a table of paths for each kind. Step takes such a path apart one level at a time, and
 * take, takeRows and remove follow it down by recursion. takeProgress copies known progress into
 * an activity as newly written, finding list rows by key, by place or among those kept under
 * "Former". removeProgress and differsInProgressOnly strip the same paths instead, so a field that
 * the table doesn't name counts as the operators' and isn't carried over.
 */
#include "localserver/activity/Progress.h"

#include "protocol/records/CipherBox.h"
#include "protocol/records/DoubleDrop.h"
#include "protocol/records/Fund.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/InfiniteGift.h"
#include "protocol/records/ScratchCards.h"
#include "protocol/records/SevenDays.h"
#include "protocol/records/TimeCatcher.h"
#include "protocol/records/TimeForce.h"

namespace {

/// "BoxList[Index].State" is the `State` of each row in a list, which is known again by its `Index`; with
/// "BoxList[]" it is by its place.
struct Kind {
    // Empty in the Kind that stands for an unknown name, which isKindOfActivity relies on, so no
    // row of the table may leave it empty.
    std::string_view name;
    /// What players reach.
    std::vector<std::string_view> reached = {};
    /// What `whenOffered` works out of that and of what the operators say.
    std::vector<std::string_view> workedOut = {};
    /// With how much of it the operators let everybody begin.
    std::string_view given = {};
};

// A kind without paths is known, but nothing is carried over for it. Within one kind a list may
// have only one path with a key: takeRows keeps former rows under the list's name, and a second
// path would replace what the first had kept there.
const Kind kKinds[] = {
    {"BarDrawGift", {"TotalCount", "DrawList[Count].State"}},
    {ChatHornGift::kToldAs, {"AwardCount", "TotalCount"}},
    {CipherBox::kToldAs, {"DayCount", "BoxList[].State"}},
    {"CollectHeroGift", {"TotalCount", "CollectList[Count].State"}},
    {"ConsumDailySum", {"Count", "ConsumList[Diamond].State"}},
    {"ConsumSum", {"Count", "ConsumList[Diamond].State"}},
    {DailyActive::kToldAs, {"State"}},
    {"DirectGift", {"GoodsList[GoodsId].BuyCount"}},
    {"DiscountBar"},
    {"DiscountShop"},
    {DoubleDrop::kToldAs},
    {Fund::kToldAs, {"BuyState", "IncomeList[Level].State"}, {"GmBaseInfo"}},
    {FundWelfare::kToldAs, {"FundCount", "WelfareList[Count].State"}, {}, "FundCount"},
    {InfiniteGift::kToldAs,
     {"BuyCount", "TotalScore", "GoodsList[Index].State", "TargetList[Index].State"},
     {"GoodsList"}},
    {"ItemExchange", {"ExchangeList[Index].ExchangeNum", "ThemeInfo.Count", "ThemeInfo.BoxList[].State"}},
    {"JiZiYouLi", {"ExchangeList[Index].ExchangeNum"}},
    {TimeCatcher::kToldAs, {"CoinCount", "TargetList[Id].Count"}},
    {TimeForce::kToldAs, {"LeftCount", "BuyCount", "LeftHpPercent", "FriendHire"}},
    {"LimitTimeShop", {"GoodsList[Index].ExchangeNum"}},
    {"LocalTurntable",
     {"TotalTimes", "RoundStart", "IsRankPaid", "RankPaid", "BoxsState[Index].State"},
     {"BoxsState[Index].NeedTm"}},
    {"LoginDailySum", {"Count", "DayList[Day].State"}},
    {"MutualExchange", {"MutualExchangeDetail[Index].ExchangeNum"}},
    {"Notice"},
    {"PrivilegeDraw", {"TotalTimes", "LuckyValue", "BoxsState[Index].State", "GoodsList[GoodsId].BuyCount"}},
    {"RechargeDaily", {"Count", "Diamond", "CountedDays", "DayList[Day].State"}},
    {"RechargeDailySingle", {"RechargeList[Diamond].State"}},
    {"RechargeDailySum", {"Count", "RechargeList[Diamond].State"}},
    {"RechargeSingle", {"RechargeList[Diamond].State"}},
    {"RechargeSum", {"Count", "RechargeList[Diamond].State"}},
    {"RobTreasure", {"TotalTimes", "LuckyValue", "BoxsState[Index].State", "GoodsList[GoodsId].BuyCount"}},
    {ScratchCards::kToldAs, {"ResetCount", "ScratchCard", "ScratchPrize[Index].State"}},
    {SevenDays::kToldAs,
     {"Level", "Exp", "ActiveState", "LowAwardLevel", "HighAwardLevel", "TotalScore", "ExchangeScore",
      "TaskList", "ScoreExchangeList[Index].ExchangeCount"}},
    {SigniaOffer::kToldAs, {}, {"State", "AwardList"}},
};

// An unknown name gets an empty Kind, so that loops over its paths do nothing. It is static
// because a reference to it is returned.
const Kind& kindNamed(std::string_view name) {
    static const Kind none;
    const auto* kind = std::ranges::find(kKinds, name, &Kind::name);
    return kind == std::end(kKinds) ? none : *kind;
}

/// The first step of a path.
struct Step {
    // "BoxList[Index].State" gives the member "BoxList", the key "Index" and the rest "State".
    // "ThemeInfo.Count" gives "ThemeInfo" and "Count" without a key.
    explicit Step(std::string_view path) {
        const std::size_t dot = path.find('.');
        member = path.substr(0, dot);
        if (dot != path.npos) rest = path.substr(dot + 1);
        const std::size_t bracket = member.find('[');
        if (bracket == member.npos) return;
        // An empty key, from "BoxList[]", isn't the same as none: it still leads to rows, but by
        // their place.
        key = member.substr(bracket + 1, member.size() - bracket - 2);
        member = member.substr(0, bracket);
    }

    std::string_view member, rest;
    /// Of the rows, where it leads to a list.
    std::optional<std::string_view> key;
};

/// A row as it was known. Where there are as many as before, one that asks for more or less now is the one
/// that had its place.
const Value& knownRow(const Value& known, std::string_view key, const Value& rows, std::size_t place) {
    // Amounts that the operators may mend, so the same number needn't mean the same row. Other
    // keys are taken at their word.
    constexpr std::string_view kAskedFor[] = {"Count", "Day", "Diamond", "Level"};
    if (key.empty()) return known[place];
    const Value& same = known.entryWith(key, rows[place][key]);
    // Once the number of rows differs, places can't be compared, and only the key decides.
    if (std::ranges::count(kAskedFor, key) == 0 || known.size() != rows.size()) return same;
    const auto givesTheSame = [&](const Value& row) { return row["AwardList"] == rows[place]["AwardList"]; };
    // If steps of 100 and 200 become 200 and 300 and the awards stay in place, the old 200 has
    // another award than the new one. The new 200 then gets what was reached at 100, the old first
    // row.
    if (!same.isNothing() && givesTheSame(same)) return same;
    // The award may have been mended too: 100 that became 80 is still the same row if 80 wasn't
    // known before and 100 isn't asked for now.
    const bool isMended = givesTheSame(known[place]) ||
                          (same.isNothing() && rows.entryWith(key, known[place][key]).isNothing());
    return isMended ? known[place] : same;
}

/// Rows that have left the file, with what was reached in them: they may come back, or wait to be paid.
constexpr const char* kFormer = "Former";

void takeRows(const Step& step, const Value& from, Value& into);

void take(std::string_view path, const Value& from, Value& into) {
    const Step step(path);
    const Value& found = from[step.member];
    if (found.isNothing()) return;
    if (step.rest.empty()) return void(into.set(step.member, found));
    // A list or record that the operators have dropped isn't made again for the sake of old
    // progress.
    if (!into.has(step.member)) return;
    Value& here = into.member(step.member);
    // The rows need the whole of `from`, not just the list found in it, because the former rows
    // lie beside the list.
    step.key ? takeRows(step, from, into) : take(step.rest, found, here);
}

void takeRows(const Step& step, const Value& from, Value& into) {
    const Value &found = from[step.member], &former = from[kFormer][step.member];
    Value& here = into.member(step.member);
    // Rows are told apart by address, so `known` has to point into the lists themselves and never
    // to a copy.
    std::set<const Value*> taken;
    for (std::size_t place = 0; place < here.size(); ++place) {
        const Value* known = &knownRow(found, *step.key, here, place);
        // A row that returns to the file gets back what was reached in it before it left.
        if (known->isNothing()) known = &former.entryWith(*step.key, here[place][*step.key]);
        take(step.rest, *known, here.changeItems()[place]);
        taken.insert(known);
    }
    // Without a key a row that left couldn't be recognised later, so none is kept.
    if (step.key->empty()) return;
    Value::List left;
    // Former rows that still haven't returned are kept again, and those without progress are
    // dropped.
    for (const Value* rows : {&found, &former})
        for (const Value& row : rows->items())
            if (!taken.contains(&row) && row[step.rest].truth()) left.push_back(row);
    // An empty list is set too where others are kept already, or rows that have returned would
    // stay there as well.
    if (!left.empty() || into.has(kFormer)) into.member(kFormer).set(step.member, std::move(left));
}

void remove(std::string_view path, Value& from) {
    const Step step(path);
    if (!from.has(step.member)) return;
    if (step.rest.empty()) return from.remove(step.member);
    Value& here = from.member(step.member);
    if (!step.key) return remove(step.rest, here);
    // No row has to be matched here: the key is ignored and the path is removed from all of them.
    for (Value& row : here.changeItems()) remove(step.rest, row);
}

// The activity is taken by value, so the stripping leaves the caller's one whole.
Value asWritten(const Kind& kind, Value activity) {
    for (const std::string_view path : kind.reached) remove(path, activity);
    for (const std::string_view path : kind.workedOut) remove(path, activity);
    activity.remove(kFormer);
    return activity;
}

}  // namespace

bool isKindOfActivity(std::string_view kind) { return !kindNamed(kind).name.empty(); }

void removeProgress(std::string_view name, Value& activity) {
    const Kind& kind = kindNamed(name);
    // FundWelfare keeps its FundCount here, as a start for everybody; takeProgress replaces it
    // with the player's own once there is one.
    for (const std::string_view path : kind.reached)
        if (path != kind.given) remove(path, activity);
    activity.remove(kFormer);
}

void takeProgress(std::string_view kind, const Value& reached, Value& activity) {
    for (const std::string_view path : kindNamed(kind).reached) take(path, reached, activity);
}

bool differsInProgressOnly(std::string_view kind, const Value& one, const Value& other) {
    // Two equal activities give true as well, and the first comparison spares them the copies.
    return one == other || asWritten(kindNamed(kind), one) == asWritten(kindNamed(kind), other);
}
