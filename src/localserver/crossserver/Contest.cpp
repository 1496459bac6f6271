/*
 * Brings a player's stored contest state up to the present and derives offices, ladder places and
 * the records told to the client from it. Everything works on the one `Contest` that `kContest`
 * holds for a role. `enterContest` goes first: it begins a season when a new one is open, gives
 * back matches, then settles the phase and the prices, so what is read afterwards is current. A
 * new grade or place turns into an office only when `reachOffice` or `takeOffice` is called after
 * it. The daily refresh and a clock set back go through the same steps without a request.
 */
#include "localserver/crossserver/Contest.h"

#include "localserver/Cast.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Servers.h"
#include "localserver/SetBack.h"
#include "localserver/Terms.h"
#include "localserver/chat/News.h"
#include "localserver/combat/Opponents.h"
#include "localserver/crossserver/Season.h"
#include "localserver/hero/Recount.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/ListedPlayer.h"
#include "localserver/rank/Offices.h"
#include "tables/crossserver/CrossServerSettings.h"
#include "tables/crossserver/qyDanGradingTable.h"
#include "tables/crossserver/qyLadderTable.h"
#include "tables/rank/qyOfficeTable.h"
#include "tables/vip/qyVipTable.h"

const Note<Contest> kContest{"CrossServer"};

namespace {

using Base = CrossServerDetail::Base;

constexpr int kSeasonAwardMail = 41;
constexpr std::size_t kLongestLog = 30;
// A race has five fights, so three wins and three defeats can't both come about, and the order of
// the checks in `phaseOf` doesn't matter.
constexpr int kFightsToDecide = 3;

/// The price of one more after so many were bought; 0 when no more are allowed.
int nextPrice(const std::vector<int>& prices, int bought, int allowed) {
    // The check for an empty list also keeps `size() - 1` below from wrapping around.
    if (bought >= allowed || prices.empty()) return 0;
    // Past the end of the list the last price stays: with prices 10 and 20, five bought and eight
    // allowed, the index is min(5, 1) = 1 and the price 20.
    return prices[std::min(static_cast<std::size_t>(bought), prices.size() - 1)];
}

// Fights that were bought and not used are carried into the new day. That is worked out from the
// old counters, so they may be set to 0 only afterwards.
void startDayOf(Contest& contest) {
    Base& own = contest.Detail.SelfBaseInfo;
    const int challenges = m_kCrossServerCfg.combat.dailyInitNum;
    own.CombatMaxNum =
        challenges + boughtFightsLeft(own.CombatMaxNum - own.CombatNum, challenges, own.CombatBuyNum);
    const int races = m_kCrossServerCfg.ladderRace.dailyInitNum;
    // `LadderNum` counts down what is left, unlike `CombatNum`, which counts up what was fought.
    // Each purchase stands for a full day's set, hence the product. With carried fights
    // `LadderNum` can lie above `LadderMaxNum`, and then `buyFights` sells nothing.
    own.LadderNum = races + boughtFightsLeft(own.LadderNum, races, own.LadderResetNum * races);
    own.LadderMaxNum = races;
    own.CombatNum = own.CombatBuyNum = own.LadderResetNum = contest.WorshipsToday = 0;
    own.MatchNum = own.MatchMaxNum = m_kCrossServerCfg.match.dailyInitNum;
    // The matches are full again, so the clock that gives them back stands still; 0 means that it
    // isn't running.
    own.MatchRecoverTm = 0;
}

// Gives one match for each interval that has passed. The next moment is counted from the one that
// was due, not from now, so no waiting time is lost: with a `recoverCD` of 30, due at 1000 and now
// at 5000, matches come at 1000, 2800 and 4600, and the next is due at 6400. A full count stops
// the clock, which also ends the loop.
void recoverMatches(Base& own) {
    while (own.MatchRecoverTm > 0 && own.MatchRecoverTm <= serverTime()) {
        const bool isFull = ++own.MatchNum >= own.MatchMaxNum;
        own.MatchRecoverTm = isFull ? 0 : own.MatchRecoverTm + 60 * m_kCrossServerCfg.match.recoverCD;
    }
}

const OnSetBack recovered{[](Role& role) {
    endPause(kContest.of(role).Detail.SelfBaseInfo.MatchRecoverTm, 60 * m_kCrossServerCfg.match.recoverCD);
    // Season 0 means that the player has never come to the contest, and a change of the clock
    // shall not enter them.
    if (kContest.of(role).Season != 0) enterContest(role);
}};

const Terms kSeasons{"CrossServer", &Contest::Season};

/// They train as the player does until the race begins, and stay as they are from then on. Who comes with a
/// weak line-up finds nobody weaker.
void measureLadder(const Role& role, Contest& contest) {
    // 0 stands for not measured yet. `beginSeason` sets it back to 0, so even a season first seen
    // during its ladder race gets a measure of its own.
    if (contest.LadderFV == 0 || !presentSeason().isLadderRace) contest.LadderFV = kGreatestStrength.of(role);
}

/// Who comes for the first time brings their office along; later seasons begin lower.
void beginSeason(Role& role, int number) {
    Contest& contest = kContest.of(role);
    const bool isFirst = contest.Season == 0, isLastOver = !isFirst && kSeasons.isOver(contest, number);
    // Comes before the office is read: a race won but not confirmed still raises grade and office
    // here, and the award mail below has to go by the raised one.
    if (isLastOver) OnContestOver::run(role);
    const qyOfficeRecord& office = g_OfficeTable.getOrEmpty(kOffice.of(role).OfficeId);
    if (isLastOver) sendMail(role, kSeasonAwardMail, office.award, {Value(office.name.text)});

    constexpr int kLowestOffice = 1001;
    const int highest = g_DanGradingTable.highest(&qyDanGradingRecord::level);
    // The changes go into a copy that is handed over whole, so whatever isn't reset below starts
    // from its old value, such as the counts of fights and the logs.
    Contest next = contest;
    auto& own = next.Detail.SelfAchieveInfo;
    // In the first season office 1001 gives grade 1 and 1004 gives grade 4. Anything below 1001
    // comes out under 1 and is raised to it, and the table's highest grade is the upper limit.
    own.DanGrading =
        std::clamp(isFirst ? office.officeId - kLowestOffice + 1 : office.initDanGrading, 1, highest);
    own.Score = g_DanGradingTable.getOrEmpty(own.DanGrading).score;
    own.HistoryBestOfficeId = std::max(own.HistoryBestOfficeId, office.officeId);
    // The best of this season is set anew, while the best of all seasons above only rises. As it
    // equals the office of the new grade, `takeOffice` below finds no rise and announces nothing.
    own.BestOfficeId = g_DanGradingTable.getOrEmpty(own.DanGrading).officeId;
    own.LadderRank = 0;
    next.Season = number;
    // An empty ladder makes `ladderOf` go back to the order of the cast, without the player.
    next.Ladder.clear();
    next.Offered.clear();
    next.Next.clear();
    next.LadderFV = 0;
    next.Detail.SelfBaseInfo.DanRaceList.clear();
    kSeasons.begin(role, contest, std::move(next));
    // There is no answer to put this into; the office and a first-time award are given all the
    // same.
    Value untold;
    takeOffice(role, untold);
}

/// The season's last days belong to the ladder, for those who have won a little. The others go on with their
/// matches.
bool isOnLadder(const Contest& contest) {
    return presentSeason().isLadderRace && contest.Detail.SelfAchieveInfo.DanGrading >= kLadderGrade;
}

// A decided race comes before the ladder, so its outcome waits for `confirmRace` even when the
// ladder has opened meanwhile. An undecided one is dropped at that moment, which changes the
// contest. For example, two wins, a defeat and two open fights are still `DanRace`; one more win
// makes it `DanRaceSuccess`.
ECrossServerFightType phaseOf(Contest& contest) {
    using enum ECrossServerFightType;
    Base& own = contest.Detail.SelfBaseInfo;
    const auto fought = [&](ECrossServerDanRaceState result) {
        return std::ranges::count(own.DanRaceList, result) >= kFightsToDecide;
    };
    if (fought(ECrossServerDanRaceState::Win)) return DanRaceSuccess;
    if (fought(ECrossServerDanRaceState::Fail)) return DanRaceFail;
    if (isOnLadder(contest)) own.DanRaceList.clear();
    return isOnLadder(contest) ? LadderRace : own.DanRaceList.empty() ? Match : DanRace;
}

const OnDailyRefresh morning{[](Role& role) {
    // A season pays as it ends, and its office ends with it, also for who doesn't look at the contest.
    if (kContest.of(role).Season != 0) enterContest(role);
    // Follows `enterContest`, which may still have to close the old season. The purchase counts
    // are 0 from here on, and the prices follow with the next `enterContest`.
    startDayOf(kContest.of(role));
    measureLadder(role, kContest.of(role));
}};

}  // namespace

// The order matters: a new season clears measure and race, so measuring and the phase come after
// it. The phase is stored because the fights check `FightType` instead of working it out. Callers
// change the contest through the reference they get.
Contest& enterContest(Role& role) {
    Contest& contest = kContest.of(role);
    Base& own = contest.Detail.SelfBaseInfo;
    const Season season = presentSeason();
    // Between seasons the contest keeps the number of the last one, which is closed only when the
    // next is open.
    if (season.isOpen() && season.number != contest.Season) beginSeason(role, season.number);
    if (contest.LadderFV == 0) measureLadder(role, contest);
    recoverMatches(own);
    own.FightType = phaseOf(contest);
    const auto& vip = g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel);
    own.CombatBuyCost = nextPrice(m_kCrossServerCfg.combat.buyNumCost, own.CombatBuyNum, vip.csCombatBuyNum);
    own.LadderBuyCost =
        nextPrice(m_kCrossServerCfg.ladderRace.resetCost, own.LadderResetNum, vip.csLadderResetNum);
    return contest;
}

void takeOffice(Role& role, Value& answer) { giveAwards(role, reachOffice(role, answer)); }

std::vector<Award> reachOffice(Role& role, Value& answer) {
    auto& own = kContest.of(role).Detail.SelfAchieveInfo;
    // A place on the ladder goes before the grade, even if the grade's office were the higher one.
    const int id = own.LadderRank > 0 ? g_LadderTable.getOrEmpty(own.LadderRank).officeId
                                      : g_DanGradingTable.getOrEmpty(own.DanGrading).officeId;
    const qyOfficeRecord& office = g_OfficeTable.getOrEmpty(id);
    appoint(role, id);
    own.OfficeId = id;
    own.OfficeQuality = static_cast<int>(office.quality);
    // Has to compare before `BestOfficeId` is raised below, or no promotion would ever be
    // announced.
    if (id > own.BestOfficeId && office.ntf == "1")
        announce(role, News::Promoted,
                 {serverName(kOwnServer), role.game.BaseInfo.RoleName, kColorOfNews, office.name.text});
    own.BestOfficeId = std::max(own.BestOfficeId, id);
    answer.set("NewOfficeId", id);
    answer.set("NewLadderRank", own.LadderRank);
    // With a best of 1006 in all seasons, office 1005 or 1006 brings nothing, while 1007 becomes
    // the new best and brings its awards once.
    if (id <= own.HistoryBestOfficeId) return {};

    own.HistoryBestOfficeId = id;
    answer.set("BestOffice", 1);
    answer.set("BestAwardList", awardList(office.bestAward));
    return office.bestAward;
}

std::vector<ToldId> ladderOf(const Role& role) {
    std::vector<ToldId> places = kContest.of(role).Ladder;
    if (!places.empty()) return places;
    // No more places than the ladder table has records, as each place takes its office from there.
    // This list isn't stored; `takePlace` does that with the first win.
    for (const GameData& other : castAbroad() | std::views::take(g_LadderTable.records().size()))
        places.push_back(other.BaseInfo.PlayerId);
    return places;
}

int ladderRankOf(const Role& role, const ToldId& playerId) {
    const std::vector<ToldId> ladder = ladderOf(role);
    const auto place = std::ranges::find(ladder, playerId);
    return place == ladder.end() ? 0 : static_cast<int>(place - ladder.begin()) + 1;
}

Rival onLadder(const Role& role, const GameData& other) {
    const int rank = ladderRankOf(role, other.BaseInfo.PlayerId);
    const double measure = kContest.of(role).LadderFV;
    // A measure of 0 would bring everybody on the ladder with a fight value of 0, so they come
    // with their own strength then.
    return rank == 0 || measure == 0 ? Rival(other) : Rival(other, opponentsOf("ladder", rank) * measure);
}

void logContest(std::vector<ServerLogEntry>& log, int textNumber, const Value::List& values) {
    const std::string key = fmt::format("crossServerLog.temp.{}", textNumber);
    noteFirst(log, {serverTime(), serverText(key, values)}, kLongestLog);
}

void tellStanding(Role& role, Value& answer) {
    // Enters the contest once more, so the phase and prices told include what the caller has just
    // changed. It also comes before the office is read, as a new season can change that.
    answer.set("CrossServerSelfDetail", toValue(enterContest(role).Detail));
    answer.set("OfficeBaseInfo", toValue(kOffice.of(role)));
    answer.set("CrossServerBaseInfo", toValue(contestSeason(role)));
}

CrossServerBaseInfo contestSeason(const Role& role) {
    const Season season = presentSeason();
    CrossServerBaseInfo told{.Worship = kContest.of(role).WorshipsToday};
    told.BaseStateInfo = CrossServerBaseInfo::Season{
        season.isOpen() ? ECrossServerState::Open : ECrossServerState::Unopen, season.start, season.end};
    return told;
}

Contestant contestant(const Rival& rival, int ladderRank) {
    const GameData& other = rival.game;
    const int office = ladderRank > 0 ? g_LadderTable.getOrEmpty(ladderRank).officeId : officeOf(other);
    const int quality = static_cast<int>(g_OfficeTable.getQuality(office));
    const int fights = other.BaseInfo.Level * 2;
    // The cast has no record of fights, so one is made up from level and id: at level 50 with a
    // remainder of 17 it is 100 fights and 62 won. Below, the product comes before the division,
    // as 62 / 100 alone would be 0 in whole numbers.
    const int wonOfAHundred = 45 + static_cast<int>(ownNumber(other.BaseInfo.PlayerId) % 40);
    Contestant shown{.Rank = ladderRank};
    shown.PlayerBaseInfo = readAs<PlayerInfo>(listedPlayer(other)
                                                  .set("ServerId", serverOf(other))
                                                  .set("FV", rival.fightValue)
                                                  .set("OfficeId", office)
                                                  .set("OfficeQuality", quality));
    shown.PlayerAchieveInfo = ContestAchievements{.OfficeId = office,
                                                  .OfficeQuality = quality,
                                                  .BestOfficeId = office,
                                                  .HistoryBestOfficeId = office,
                                                  .LadderRank = ladderRank,
                                                  .FightCount = fights,
                                                  .FightWinCount = fights * wonOfAHundred / 100};
    for (const BattleInfo::Hero& hero : rival.wave().HeroList)
        shown.PlayerHeroList.push_back(hero.HeroBaseInfo);
    return shown;
}
