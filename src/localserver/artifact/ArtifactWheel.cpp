/*
 * Runs a wheel of award slots that stays open for a fixed number of days, with boxes for spins
 * reached and a ranking by spins. The wheel lives in the player's game record, and wheelOf hands
 * out a copy, so a change lasts only once it is stored again; the requests that change it do so
 * through tell. On a new day a closed wheel has its place awarded and is then replaced. Rankings
 * mix the recorded results of players with spins worked out for the cast.
 */
#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Servers.h"
#include "localserver/Services.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/DayResults.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/artifact/Messages.h"
#include "protocol/welfare/wheelRates.h"
#include "tables/artifact/qyActArtifactWheelPoolTable.h"
#include "tables/artifact/qyActArtifactWheelRankTable.h"
#include "tables/artifact/qyActArtifactWheelScoreTable.h"
#include "tables/city/qyFunctionUnlockTable.h"

namespace {

constexpr int kSlots = 8, kDaysOpen = 14, kPlacesTold = 50;
constexpr int kRankMail = 71;
constexpr std::string_view kWheel = "ActivityAct.ArtifactWheel";

using Slots = std::vector<ArtifactWheel::Slot>;

ArtifactWheel wheelOf(const Role& role) {
    return readAs<ArtifactWheel>(role.game["ActivityAct"]["ArtifactWheel"]);
}
bool isOpen(const ArtifactWheel& wheel) {
    // The end itself is already outside, so a wheel is closed from the very second of its EndTm.
    return wheel.StartTm <= serverTime() && serverTime() < wheel.EndTm;
}

/// One by its weight; what has none may come all the same.
template <class Entries, class WeightOf>
auto& draw(Entries& from, Dice& dice, WeightOf weightOf) {
    // Weights below 1 are lifted to 1: beside a weight of 99, an entry of weight 0 comes once in
    // 100 draws.
    return from[placeByWeight(from, [&](const auto& entry) { return std::max(weightOf(entry), 1); }, dice)];
}

Slots newSlots(Dice& dice) {
    Slots slots;
    for (int index = 1; index <= kSlots; ++index) {
        const auto pool = g_ActArtifactWheelPoolTable.having(&qyActArtifactWheelPoolRecord::index, index);
        // An index without a pool is left out, so the list can be shorter than kSlots and a slot's
        // place in it can differ from its Index.
        if (!pool.empty())
            slots.push_back(
                {index, 0, draw(pool, dice, [](const auto* held) { return held->weight; })->award});
    }
    return slots;
}

/// By the wheel's end the others have spun once for every level since the artifacts opened for them.
int spinsOf(const GameData& other, const ArtifactWheel& wheel) {
    const int levels =
        other.BaseInfo.Level - g_FunctionUnlockTable.getOrEmpty(EFuncType::Artifact).requireLevel;
    if (levels <= 0) return 0;
    // Somebody 28 levels past the unlock spins 28 / 14 = 2 times a day. The span stops at EndTm,
    // so the counts stand still once the wheel has closed and a late ranking still gives the final
    // order.
    return timesDone(other, static_cast<double>(levels) / kDaysOpen, wheel.StartTm,
                     std::min(serverTime(), wheel.EndTm));
}

// The day's result is the running total of the wheel and not the spins of that one day.
const DayResults kSpins{"ArtifactWheel",
                        [](const Role& role) { return Reached{wheelOf(role).RunCount * 1.0}; }};

/// Everybody who has spun while the player's wheel was open, from the first place down.
std::vector<Place> ranking(const Role& role) {
    const ArtifactWheel wheel = wheelOf(role);
    const auto spins = [&](const GameData& other) { return Reached{spinsOf(other, wheel) * 1.0}; };
    // EndTm is the start of a day, so the last day that counts is the one before it. The players'
    // recorded results come first, then both casts are ranked in among them by the same measure.
    return rankedWith(
        rankedWith(kSpins.of(role, kCalendar.dayOf(wheel.EndTm) - 1, kCalendar.dayOf(wheel.StartTm)), cast(),
                   spins),
        castAbroad(), spins);
}

void awardPlace(Role& role) {
    const int place = rankOf(role, ranking(role));
    // A place of 0 means that the player is not in the ranking, and then no mail goes out.
    if (place > 0) sendMail(role, kRankMail, g_ActArtifactWheelRankTable.getRankAward(place), {place});
}

/// A wheel that has closed awards its ranks and makes way for the next, which counts from the start.
void openWheel(Role& role) {
    if (isOpen(wheelOf(role))) return;
    // This has to come before the store below: the ranking reads the player's stored wheel, and
    // the new one would hide the closed one's dates and spins.
    awardPlace(role);
    Dice dice(static_cast<unsigned>(serverTime()));
    // Spins and opened boxes are not named here and so begin afresh. The opening day counts as one
    // of the 14: opened on day 10, the wheel closes at the start of day 24.
    role.game.store(kWheel, toValue(ArtifactWheel{.SlotList = newSlots(dice),
                                                  .StartTm = serverTime(),
                                                  .EndTm = startOfDay(serverDay() + kDaysOpen)}));
}

Value tell(Role& role, const ArtifactWheel& wheel) {
    role.game.store(kWheel, toValue(wheel));
    return Value::record({{"ArtifactWheel", toValue(wheel)}});
}

Award win(ArtifactWheel& wheel, Dice& dice, Value& won) {
    // The rates are worked out from the wheel on every call, so a slot must be marked as won
    // before the next draw. The draw yields a position in the list, while the client is told the
    // slot's Index.
    ArtifactWheel::Slot& slot = wheel.SlotList[placeByRate(wheelRates(wheel), dice)];
    slot.State = 1;
    won.push(Value::record({{"Index", slot.Index}, {"Item", slot.AwardItem.written()}}));
    return slot.AwardItem;
}

/// When the last slot is won, the wheel gets new awards.
Reply spin(const Request& request) {
    Role& role = request.role;
    ArtifactWheel wheel = wheelOf(role);
    const int spins = request.body["Count"].integer();
    const auto left = std::ranges::count_if(wheel.SlotList, std::not_fn(&ArtifactWheel::Slot::isWon));
    if (!isOpen(wheel)) return EErrorCode::NotOffered;
    // With 5 of 8 slots won, 3 spins are the most that can be asked for; a fourth would find no
    // slot left.
    if (spins < 1 || spins > left) return EErrorCode::IllegalRequest;
    // All spins are paid for in one price before the first draw, so a lack of means leaves the
    // wheel as it was.
    if (const auto lack = payCosts(role, {artifactWheelPrice(spins)})) return *lack;

    Dice dice = diceFor(request);
    Value won = Value::list();
    for (int spun = 0; spun < spins; ++spun) giveAwards(role, {win(wheel, dice, won)});
    // Refilling waits until the last draw is done. The answer then shows the new slots, and what
    // was won is told in ItemList alone.
    if (spins == left) wheel.SlotList = newSlots(dice);
    wheel.RunCount += spins;
    Value answer = tell(role, wheel);
    answer.set("ItemList", won);
    return answer;
}

Reply refresh(const Request& request) {
    ArtifactWheel wheel = wheelOf(request.role);
    if (!isOpen(wheel)) return EErrorCode::NotOffered;
    if (const auto lack = payCosts(request.role, {artifactWheelPrice()})) return *lack;
    Dice dice = diceFor(request);
    // Won slots are replaced along with the others, but RunCount and the opened boxes stay, so a
    // refresh costs no progress towards the next box.
    wheel.SlotList = newSlots(dice);
    return tell(request.role, wheel);
}

Reply openBox(const Request& request) {
    ArtifactWheel wheel = wheelOf(request.role);
    const int score = request.body["Score"].integer();
    const auto* box = g_ActArtifactWheelScoreTable.first(&qyActArtifactWheelScoreRecord::score, score);
    // The score has to be exactly that of a box. It is compared with the spins made, which opening
    // a box does not use up, so one spin can count towards several boxes.
    if (!box || wheel.hasOpened(score) || wheel.RunCount < score) return EErrorCode::IllegalRequest;
    giveAwards(request.role, box->awardList);
    wheel.ScoreRecord.push_back(score);
    return tell(request.role, wheel);
}

Reply rank(const Request& request) {
    const std::vector<Place> all = ranking(request.role);
    ArtifactWheelRanking told;
    // The list is cut here and not in the ranking, so that a player in place 80 still learns their
    // own rank below.
    for (const Place& place : all | std::views::take(kPlacesTold))
        told.RankList.push_back({static_cast<int>(told.RankList.size()) + 1, place.reached.Value,
                                 serverOf(place.playerId),
                                 readAs<PlayerInfo>(listedPlayer(request.role, place.playerId))});
    if (const int own = rankOf(request.role, all))
        told.SelfRank.emplace(own, static_cast<double>(wheelOf(request.role).RunCount));
    return toValue(told);
}

const RegisterServices<EFuncType::Artifact> services{
    {MSG_ID::WS_ActivityAct_ArtifactWheel_Req, spin},
    {MSG_ID::WS_ActivityAct_ArtifactWheelRefresh_Req, refresh},
    {MSG_ID::WS_ActivityAct_ArtifactWheelScore_Req, openBox},
    {MSG_ID::WS_ActivityAct_ArtifactWheelRank_Req, rank},
};
/// What boxes hold that the closed wheel's spins have reached.
const OnDayOver mailed{
    "artifactWheel", [](Role& role, std::vector<Award>& left) {
        const ArtifactWheel wheel = wheelOf(role);
        if (isOpen(wheel)) return;
        // With 30 spins, boxes at 10, 20 and 50 and the first already opened, the box at 20 is
        // added. This needs the closed wheel to be still in the record; once openWheel has stored
        // the next, nothing is found here.
        for (const qyActArtifactWheelScoreRecord& box : g_ActArtifactWheelScoreTable.records()) {
            if (box.score <= wheel.RunCount && !wheel.hasOpened(box.score))
                std::ranges::copy(box.awardList, std::back_inserter(left));
        }
    }};
const OnNewDay opened{openWheel};

}  // namespace
