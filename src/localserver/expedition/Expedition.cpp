/*
 * Runs a climb through a row of opponents from the cast, one level at a time, with fights and
 * resets counted by the day. BgzInfo holds the state that the requests share: CurLevel is the
 * level to beat next, and State is 1 while a won chest waits. A battle is started, its result is
 * counted and paid, and only taking the chest opens the next level. Sweeping goes the same way
 * without battles. A new day or a paid reset draws new opponents and returns to level 1, but
 * leaves the total score and the best level as they are.
 */
#include "localserver/expedition/Expedition.h"

#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/NewDay.h"
#include "localserver/ScoreAwards.h"
#include "localserver/activity/doubleDrops.h"
#include "localserver/bag/BoxSets.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "protocol/OnceMore.h"
#include "protocol/expedition/Messages.h"
#include "protocol/records/PlayerLineUp.h"
#include "tables/expedition/ExpeditionSettings.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"

// The extern declaration in the header makes this visible to other sources; a const at namespace
// scope would otherwise stay private to this one.
const Note<BgzInfo> kExpedition{"BgzInfo", Told::AtLogin};

namespace {

/// How strong the run's opponents are: as it fitted the player when it began.
const Note<double> kStrength{"ExpeditionStrength"};

Value expeditionAnswer(const Role& role) {
    return Value::record({{"BgzInfo", toValue(kExpedition.of(role))}});
}

// --- the run ----------------------------------------------------------------------------------------------

/// Players a little below the own strength, the weakest first: the last of them are harder by the settings.
std::vector<ToldId> opponentsFor(const Role& role) {
    // For a strength of 10,000 the cast is asked for players like 8,200.
    constexpr double kShare = 0.82;
    auto others = castLike(kShare * role.game.Formation.FV, BgzInfo::kLevels);
    // The order is what makes the levels: opponentOn takes entry level - 1, so the weakest has to
    // come first.
    std::ranges::sort(others, {}, [](const GameData* other) { return other->Formation.FV; });
    std::vector<ToldId> ids;
    for (const GameData* other : others) ids.push_back(other->BaseInfo.PlayerId);
    return ids;
}

// Leaves State alone, so no chest may be waiting: reset refuses while one is, and collectChest
// clears it when the day ends. The counts of the day aren't touched either, so a reset gives no
// further fights.
void beginAnew(Role& role) {
    BgzInfo& run = kExpedition.of(role);
    run.CurLevel = 1;
    run.PlayerIdList = opponentsFor(role);
    kStrength.of(role) = opponentsOf("expedition", levelLike(role.game));
}

// Only adds to the list and reports the deed. Giving is left to the caller: openChest does it at
// once, collectChest hands the list on.
void drawChest(Role& role, std::vector<Award>& gains, int level, Dice dice) {
    for (const std::vector<int>& box : kBgzCommonTable.at(level).boxAward)
        drawFromSet(gains, box.at(0), box.at(1), dice);
    reportDeed(role, Deed::OpenExpeditionChest);
}

// Changes neither State nor CurLevel, so finish can use it for a level of a run that is already
// over.
std::vector<Award> openChest(Role& role, int level, Dice dice) {
    std::vector<Award> gains;
    drawChest(role, gains, level, dice);
    giveAwards(role, gains);
    return gains;
}

/// The next level is open.
void openWaitingChest(Role& role, Dice dice) {
    BgzInfo& run = kExpedition.of(role);
    // Has to come before the level rises, as the chest belongs to the level just won.
    openChest(role, run.CurLevel, dice);
    run.State = 0;
    ++run.CurLevel;
}

/// What was won but not opened.
void collectChest(Role& role, std::vector<Award>& left) {
    // CurLevel needn't rise here, since beginDay sets it back to 1.
    BgzInfo& run = kExpedition.of(role);
    if (!run.hasChest()) return;
    // No request is at hand to take dice from, so the number of the day serves instead.
    drawChest(role, left, run.CurLevel, Dice(static_cast<unsigned>(serverDay())));
    run.State = 0;
}

void beginDay(Role& role) {
    BgzInfo& run = kExpedition.of(role);
    run.FightCount = run.ResetCount = 0;
    beginAnew(role);
}

// The closing hour counts, the opening hour doesn't: with 4 and 6 it would be closed from 4:00
// until just before 6:00. The first must be the smaller one, as a span across midnight would match
// no hour.
bool isClosed() {
    const std::int64_t hour = kCalendar.timeOfDay(serverTime()) / kHour;
    return hour >= kBgzCommonTable.closeStartHour && hour < kBgzCommonTable.closeEndHour;
}

bool hasFightsLeft(const BgzInfo& run) { return run.FightCount < kBgzCommonTable.dayFightCnt; }

/// Why nobody can be fought now.
std::optional<EErrorCode> refusal(const BgzInfo& run) {
    // The order decides which reason is told when several hold: a waiting chest or a finished run
    // comes before the closing hours, and those before the lack of fights.
    if (run.isDone() || run.hasChest()) return EErrorCode::IllegalRequest;
    if (isClosed()) return EErrorCode::ExpeditionClosed;
    if (!hasFightsLeft(run)) return EErrorCode::NoFightsLeft;
    return std::nullopt;
}

/// Nothing for a level that isn't the next one.
std::optional<Rival> opponentOn(Role& role, int level) {
    const BgzInfo& run = kExpedition.of(role);
    if (level != run.CurLevel || level > std::ssize(run.PlayerIdList)) return {};
    // Levels count from 1, the list from 0. An opponent who is no longer found in the cast makes
    // the level unplayable until the list is drawn again.
    const GameData* other = findInCast(run.PlayerIdList[static_cast<std::size_t>(level - 1)]);
    if (!other) return {};
    double& strength = kStrength.of(role);
    if (strength == 0)
        strength = opponentsOf("expedition", levelLike(role.game));  // a run of an earlier version
    // An opponent of 8,200 with a difficulty of 1.1 and a run strength of 0.9 fights with 8,118.
    return Rival(*other, other->Formation.FV * kBgzCommonTable.at(level).difficultyPower * strength,
                 Rival::Effort::Even);
}

/// The level's awards and score, but for its chest.
std::vector<Award> win(Role& role, int number, int stars) {
    // Leaves CurLevel and State to the callers: finish lets the chest wait, sweep opens it at
    // once. A level score of 45 at a rate of 1.5 adds 67, as the cast drops the fraction. The best
    // level can only rise, so beating a lower one again doesn't harm it.
    BgzInfo& run = kExpedition.of(role);
    const ExpeditionSettings::Level level = kBgzCommonTable.at(number);
    run.TotalScore += static_cast<int>(level.score * rateOf(kBgzCommonTable.scoreRate, stars));
    run.BestLevel = std::max(run.BestLevel, number);
    std::vector<Award> awards = withDoubleDrops(role, EActDoubleDropType::Bgz, level.awards());
    giveAwards(role, awards);
    return awards;
}

// With 0 the day's count stays as it is, but the deed is still reported: so it goes for a battle
// from before the day changed.
void countFight(Role& role, int fightsToday = 1) {
    kExpedition.of(role).FightCount += fightsToday;
    reportDeed(role, Deed::FightOnExpedition);
}

// --- requests ---------------------------------------------------------------------------------------------

Reply getInfo(const Request& request) { return expeditionAnswer(request.role); }

// Asks for no refusal, so the next opponent can be looked at during the closing hours or with no
// fights left.
Reply showOpponent(const Request& request) {
    const auto opponent = opponentOn(request.role, request.body["Index"].integer());
    if (!opponent) return EErrorCode::IllegalRequest;
    const PlayerLineUp lineUp{readAs<PlayerInfo>(toValue(opponent->card())), shownLineUp(opponent->game)};
    return Value::record({{"PlayerTipsInfo", toValue(lineUp)}});
}

// The level goes into the terms of the battle, where finish reads it again. The fight isn't
// counted here but when its result arrives.
Reply start(const Request& request) {
    const BgzInfo& run = kExpedition.of(request.role);
    const int level = request.body["Index"].integer();
    if (const auto refused = refusal(run)) return *refused;
    const auto opponent = opponentOn(request.role, level);
    if (!opponent) return EErrorCode::IllegalRequest;
    return startBattle(request, battleAgainst(request.role, *opponent), MSG_ID::WS_Bgz_FightResult_Req,
                       Value::record({{"Index", level}}));
}

// A defeat, with 0 stars, uses up a fight as well but brings no awards. The level comes from the
// battle's terms and not from CurLevel, which may be back at 1 by then.
Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    const int stars = request.body["Result"].integer();
    countFight(role, countsToday(*fight));
    std::vector<Award> awards;
    if (stars > 0) {
        const int level = fight->Terms["Index"].integer();
        awards = win(role, level, stars);
        // Its chest waits, unless a new day has begun the run anew.
        if (countsToday(*fight) > 0)
            kExpedition.of(role).State = 1;
        else
            std::ranges::copy(openChest(role, level, diceFor(request)), std::back_inserter(awards));
    }
    Value answer = expeditionAnswer(role);
    answer.set("Result", stars);
    answer.set("AwardList", awardList(awards));
    answer.set("GodInfo", toValue(role.game.GodInfo));
    answer.set("BaseInfo", toValue(role.game.BaseInfo));
    return answer;
}

Reply takeChest(const Request& request) {
    // Without this check a repeated request would give another chest and skip a level, since
    // openWaitingChest doesn't look at State.
    if (!kExpedition.of(request.role).hasChest()) return EErrorCode::IllegalRequest;
    openWaitingChest(request.role, diceFor(request));
    return expeditionAnswer(request.role);
}

/// Up to the best level of former runs, or as far as today's fights reach. Each level gives what a narrow
/// victory would.
Reply sweep(const Request& request) {
    Role& role = request.role;
    // A reference, so that the loop below sees how each turn changes the run.
    const BgzInfo& run = kExpedition.of(role);
    if (!run.isKnown()) return EErrorCode::LevelLocked;
    if (const auto refused = refusal(run)) return *refused;
    // A battle that was left can't be reported any more: its level is swept too.
    forgetBattle(role, MSG_ID::WS_Bgz_FightResult_Req);
    // Every turn uses up a fight, so the loop ends. At level 3, with a best level of 6 and two
    // fights left, levels 3 and 4 are swept and 5 comes next. State stays 0 throughout, or refusal
    // would stop the loop.
    while (run.isKnown() && !refusal(run)) {
        countFight(role);
        win(role, run.CurLevel, 1);
        openWaitingChest(role, diceFor(request));
    }
    return expeditionAnswer(role);
}

Reply reset(const Request& request) {
    Role& role = request.role;
    BgzInfo& run = kExpedition.of(role);
    const OnceMore more = moreExpeditions(run, role.game.BaseInfo.VipLevel);
    // At level 1 there is nothing to go back from, and a waiting chest has to be taken first, as
    // beginAnew would change the level it is drawn for.
    if (run.CurLevel == 1 || run.hasChest() || !more.isLeft()) return EErrorCode::IllegalRequest;
    if (!hasFightsLeft(run)) return EErrorCode::NoFightsLeft;
    // Payment comes after all other checks, so a refused reset costs nothing.
    if (const auto lack = payCosts(role, more.price())) return *lack;
    ++run.ResetCount;
    // Otherwise a battle begun in the old run could still be reported, and would win its level in
    // the new one.
    forgetBattle(role, MSG_ID::WS_Bgz_FightResult_Req);
    beginAnew(role);
    return expeditionAnswer(role);
}

// Neither a new day nor a reset clears the total score or the list of claimed awards, so claims
// carry on across runs.
Reply claimForScore(const Request& request) {
    BgzInfo& run = kExpedition.of(request.role);
    const auto refused = claimScoreAward(request.role, g_BgzScoreAwardTable, request.body["Score"].integer(),
                                         run.TotalScore, run.ScoreAwardList);
    if (refused) return *refused;
    return expeditionAnswer(request.role);
}

// The chest has to be collected before beginDay runs: afterwards CurLevel is 1, and the chest
// would be drawn for the wrong level.
const OnDayOver unopened{"expedition", collectChest};
const OnNewDay fresh{beginDay};
const RegisterServices<EFuncType::Bgz> services{
    {MSG_ID::WS_Bgz_GetInfo_Req, getInfo},    {MSG_ID::WS_Bgz_GetBossInfo_Req, showOpponent},
    {MSG_ID::WS_Bgz_FightStart_Req, start},   {MSG_ID::WS_Bgz_FightResult_Req, finish},
    {MSG_ID::WS_Bgz_GetAward_Req, takeChest}, {MSG_ID::WS_Bgz_SaoDang_Req, sweep},
    {MSG_ID::WS_Bgz_Reset_Req, reset},        {MSG_ID::WS_Bgz_GetScoreAward_Req, claimForScore},
};

}  // namespace
