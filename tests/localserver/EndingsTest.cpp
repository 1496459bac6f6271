/*
 * Lets days, months, seasons, memberships and activities run out on a local server, and checks
 * that what was paid for or earned still reaches the player, by mail or in the feature's own note.
 * A case sets up something unclaimed, moves the clock or leaves a legion, and then looks at the
 * role. Tables of cases are compared with the server's own lists of notes, endings and activities,
 * so a new one fails until somebody decides what becomes of it. Further tests let two players
 * compete for a rank at the end of a period, and set the clock wrong and right again. The server
 * acts on a new time when a request arrives, so moving the clock is usually followed by a
 * heartbeat.
 */
#include <gmock/gmock.h>

#include "base/text/qyLanguage.h"
#include "localserver/Calendar.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/Season.h"
#include "localserver/expedition/Expedition.h"
#include "localserver/friends/Friendships.h"
#include "localserver/kingroad/KingRoad.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionBosses.h"
#include "localserver/legionwar/LegionWar.h"
#include "localserver/tower/Climb.h"
#include "localserver/vip/Purchase.h"
#include "protocol/activity/Messages.h"
#include "protocol/arena/Messages.h"
#include "protocol/chat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/mail/Messages.h"
#include "protocol/records/GmDraw.h"
#include "protocol/records/WorldBoss.h"
#include "protocol/season/Messages.h"
#include "protocol/shop/Messages.h"
#include "protocol/task/Messages.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tables/common/addAward.h"
#include "tables/kingroad/qyKingRoadRankTable.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/rank/qyOpenSerTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/vip/VipSettings.h"
#include "tables/world/qyWorldBossRankAwardTable.h"
#include "tests/localserver/TwoPlayers.h"
#include "tests/localserver/writtenActivities.h"
#include "tests/mailsOfKind.h"

// Whatever ends, a player loses nothing that was paid for or earned.
namespace {

using namespace MSG_ID;
using enum ECommonAwardType;

// Holds one player at a time beside a server of its own. Calling enter again replaces the player
// by a new one on the same server, while the clock goes on from where it stood.
class Endings : public testing::Test, public FreshServer {
protected:
    /// Somebody new, who has begun in `start`.
    Visitor& enter(Start start = Start::Veteran) {
        // Set before the Visitor is made, as the new role begins in the way the game names at that
        // moment.
        server->game().start = start;
        // The counter gives player1, player2 and so on, so that no case meets a role that an
        // earlier one has changed.
        player_ = std::make_unique<Visitor>(*this, fmt::format("player{}", ++players_));
        return *player_;
    }
    // The heartbeat makes the server look at the new time. Seconds may be negative, which sets the
    // clock back.
    void pass(std::int64_t seconds) {
        serverClock.now += seconds;
        player_->ask(WS_Common_HeartBeat_Req);
    }
    // Passes only the rest of the day, not 24 hours: the next day has just begun afterwards.
    void toNextDay() { pass(startOfDay(serverDay() + 1) - serverTime()); }
    // Goes past the month's end by kKingRoadOpens, so that the new month's king road is open as
    // well.
    void toNextMonth() { pass(monthAt(serverTime()).end + kKingRoadOpens - serverTime()); }

    Role& role() { return player_->role(); }
    // Fails the test on any refusal. Where a refusal is expected, a test has to ask the Visitor
    // itself.
    Value ask(MessageId request, const Value& body = Value::record()) {
        const Value answer = player_->ask(request, body);
        EXPECT_FALSE(answer.has("RetCode")) << messageName(request) << ' ' << answer["RetCode"].integer();
        return answer["RetData"];
    }
    // Hides the free function of the same name, which is why the call inside begins with two
    // colons.
    void joinLegion() {
        ::joinLegion(role(), castLegions().front());
        for (LegionTech& tech : kLegion.of(role()).Techs) tech.Level = 10;
    }
    void leaveLegion() {
        ask(WS_Legion_Quit_Req);
        // Checked here, because a legion that wasn't left would let the cases below fail with no
        // hint of the reason.
        EXPECT_EQ(kLegion.of(role()).LegionId, 0);
    }
    /// How many mails of a kind hold awards, and since then not before.
    std::size_t mails(int kind) { return mailsOfKind(role(), kind).size(); }
    /// Each says what it is for, and names nothing twice.
    std::vector<MailEntry> leftAwards() {
        // Every reading of these mails also checks their form, so cases that only look for an
        // award test the titles too.
        auto mails = mailsOfKind(role(), kMailOfLeftAwards);
        for (const MailEntry& mail : mails) {
            EXPECT_THAT(mail.Title.marked(), testing::ContainsRegex("：."));
            std::vector<Award> sums;
            // Equal awards are added up into one. If a mail listed gold twice, as 5 and 7, the
            // sums would hold one entry of 12 against two in the list.
            for (const Award& award : readAwards(mail.AwardList)) addAward(sums, award);
            EXPECT_EQ(sums.size(), mail.AwardList.size()) << mail.Title.marked();
        }
        return mails;
    }
    /// How much has come in those that name this source.
    double mailedFrom(const Value& source) {
        double sum = 0;
        for (const MailEntry& mail : leftAwards()) {
            // The title's first parameter names the source; mails from other endings are passed
            // over, so the sum belongs to this one alone.
            if (!(mail.Title.written()["Params"][0] == source)) continue;
            for (const Award& award : readAwards(mail.AwardList)) sum += award.awardCount;
        }
        return sum;
    }
    /// The first activity of a kind, or any activity, task or offer below that path of the game.
    void change(const std::string& path, const std::function<void(Value&)>& by) {
        // The path is split at its first dot: "ActivityGm.LimitTimeHero" leads to the member
        // LimitTimeHero of ActivityGm.
        const auto dot = path.find('.');
        Value all = role().game[path.substr(0, dot)][path.substr(dot + 1)];
        by(all.isList() ? all.changeItems().front() : all);
        // The whole value is stored again under the same path; the change is made on a local one
        // and counts for the game only from here.
        role().game.store(path, all);
    }
    void doChores() {
        // Reports deeds 1 to 149 by number, 2000 of each, which is meant to finish whatever task
        // is open. Counts of deeds therefore jump as well, so a case that compares them must read
        // its first count afterwards.
        for (int deed = 1; deed < 150; ++deed) reportDeed(role(), static_cast<Deed>(deed), 2000);
    }
    // Kind and id must agree, while the count may be greater, because a mail can add up several
    // awards of one kind.
    bool isMailed(const Award& least) {
        return std::ranges::any_of(leftAwards(), [&](const MailEntry& mail) {
            return std::ranges::any_of(readAwards(mail.AwardList), [&](const Award& award) {
                return award.awardType == least.awardType && award.awardId == least.awardId &&
                       award.awardCount >= least.awardCount;
            });
        });
    }

private:
    int players_ = 0;
    std::unique_ptr<Visitor> player_;
};

/// How a feature's note stands when something ends. `pays` leaves something in it, lets it end and answers
/// whether it has come; without it, the words say why there is nothing to lose.
struct Ended {
    std::string_view nothing;
    std::function<bool()> pays;
};

// Reasons that several notes share for having nothing to pay.
constexpr std::string_view kStays = "stays as it is", kCounts = "only counts",
                           kToday = "for being there that day", kLeftWithLegion = "belongs to the legion";

TEST_F(Endings, EveryNotePaysWhatIsLeftInIt) {
    /// For the days on which the player doesn't come.
    const auto cardsPay = [&](std::initializer_list<int> cards, const Award& daily) {
        // The cards are delivered as a purchase would, then three days pass with a single request
        // at the end. What the cards give daily has to be in the mails for the days without a
        // visit.
        for (const int card : cards) deliver(role(), g_VipShopTable.getOrEmpty(card));
        pass(3 * kDay);
        return isMailed(daily);
    };
    const auto targetsPay = [&](const qyNewerTargetAwardTable& targets) {
        // Finishes everything on each of seven days and claims nothing, so the first target's
        // award can only arrive by mail. The caller decides who has entered and how old the role
        // is.
        for (int day = 0; day < 7; ++day) {
            doChores();
            toNextDay();
        }
        return isMailed(targets.records().front().award.front());
    };
    const std::map<std::string, Ended> notes = {
        {"ArenaLadder", {kStays, {}}},
        {"ArenaPlaces", {kStays, {}}},
        {"ArenaRecords", {kStays, {}}},
        {"ArenaSettlement",
         {"",
          [&] {
              // Asked first so that the player has a place. Overnight the rank grows, which is a
              // worse place, yet the mail must hold the award for the place held at the end of the
              // day.
              ask(WS_Arena_GetData_Req);
              const int rank = kArena.of(role()).ArenaBaseInfo.Rank;
              toNextDay();
              return kArena.of(role()).ArenaBaseInfo.Rank > rank &&
                     readAwards(mailsOfKind(role(), 2).back().AwardList) ==
                         g_ArenaDailyAwardTable.getRankAwards(rank);
          }}},
        {"ArenaWorship", {kCounts, {}}},
        {"BarDraws", {kCounts, {}}},
        {"BarInfo", {kStays, {}}},
        {"Barrages", {kCounts, {}}},
        {"BattlePass", {kStays, {}}},
        {"Battles", {kStays, {}}},
        {"BgzInfo",
         {"",
          [&] {
              // The state of an expedition with its chest still closed. The new day has to open
              // it, which shows in the count of deeds.
              kExpedition.of(role()).State = 1;
              const std::int64_t chests = deedsEver(role(), Deed::OpenExpeditionChest);
              toNextDay();
              return deedsEver(role(), Deed::OpenExpeditionChest) == chests + 1;
          }}},
        {"BothMonthCards",
         {"", [&] { return cardsPay({20001, 30001}, kVipBase.twoCardAward.awardList.front()); }}},
        {"BothPeakCards", {"", [&] { return cardsPay({170001, 170002}, {ECommonAwardType{32}, 0, 288}); }}},
        {"BoundInviteCodes", {kStays, {}}},
        {"ClawMachine", {kStays, {}}},
        {"CrossServer",
         {"",
          [&] {
              Contest& contest = enterContest(role());
              // Three fights won decide a race, but no request confirms it. After the season has
              // ended, exactly one race must stand in the log.
              contest.Detail.SelfBaseInfo.DanRaceList.assign(3, ECrossServerDanRaceState::Win);
              const int best = enterContest(role()).Detail.SelfAchieveInfo.DanGrading;
              pass(7 * kDay);
              enterContest(role());
              return contest.RaceLog.size() == 1 && best > 0;
          }}},
        {"DailyProgress",
         {"",
          [&] {
              doChores();
              // Read after the chores, which report deeds by number and may include this one. Only
              // what the new day adds is then compared.
              const std::int64_t chores = deedsEver(role(), Deed::FinishDailyTask);
              toNextDay();
              return !leftAwards().empty() && deedsEver(role(), Deed::FinishDailyTask) > chores;
          }}},
        {"DailyRefresh", {kCounts, {}}},
        {"GreatestStrength", {kCounts, {}}},
        {"DayResults", {kCounts, {}}},
        {"Deeds", {kCounts, {}}},
        {"EarlierTerms", {"were paid as they ended", {}}},
        {"FriendBosses", {"pays by mail as the boss falls", {}}},
        {"Friends",
         {"",
          [&] {
              // The gift of this friend is ready but not taken. Deleting the friend would lose it,
              // so its 10 points must come by mail.
              Friend& friendly = kFriends.of(role()).List.front();
              friendly.FriendsBaseData.GetFriendPoint = EFriendGift::Waiting;
              ask(WS_Friends_Delete_Req, Value::record({{"PlayerId", friendly.PlayerId}}));
              return isMailed({FriendPoint, 0, 10});
          }}},
        {"Forms", {kStays, {}}},
        {"GoneActivities", {"were paid as they ended", {}}},
        {"ExpeditionStrength", {kStays, {}}},
        {"HeldUp", {kStays, {}}},
        {"HeroAtlas", {kStays, {}}},
        {"HeroComments", {kStays, {}}},
        {"KingRoad",
         {"",
          [&] {
              // The first step leads into a month with an open king road, the second ends it.
              // Between them the tasks' starting counts are set far below zero.
              toNextMonth();
              for (WeekTask& task : kKingRoad.of(role()).Tasks) task.Before = -1'000'000;
              toNextMonth();
              return mails(32) == 1;
          }}},
        {"LastLegionVisit", {kCounts, {}}},
        {"LastSeen", {kCounts, {}}},
        {"Legion", {kLeftWithLegion, {}}},
        {"LegionApplication", {kCounts, {}}},
        {"LegionBlessings",
         {"",
          [&] {
              joinLegion();
              // Measured in the legion and before the blessing, so that the comparison after
              // leaving shows that the blessing's strength stays.
              const double before = role().game.Formation.FV;
              ask(WS_LegionGame_BuyBless_Req, Value::record({{"AttrType", 4}}));
              leaveLegion();
              return role().game.Formation.FV > before;
          }}},
        {"LegionBosses",
         {"",
          [&] {
              joinLegion();
              // The first boss has fallen and its award wasn't fetched; leaving the legion must
              // send it.
              kBosses.of(role()).Chain.front().LeftHp = 0;
              leaveLegion();
              return mails(8) > 0;
          }}},
        {"LegionDispute", {kStays, {}}},
        {"LegionDonations", {kCounts, {}}},
        {"LegionLeave", {kCounts, {}}},
        {"LegionLuckyCat",
         {"",
          [&] {
              joinLegion();
              ask(WS_LegionGame_RollingOpen_Req);
              leaveLegion();
              // Exactly one mail: the opened cat pays what it holds once, and nothing else was
              // left in the legion.
              return leftAwards().size() == 1;
          }}},
        {"LegionParty", {kToday, {}}},
        {"LegionRedPackets", {kToday, {}}},
        {"LegionRule", {kLeftWithLegion, {}}},
        {"LegionTraining",
         {"",
          [&] {
              joinLegion();
              const int hero = role().game.HeroList.begin()->id();
              // Looks the hero up by id at each call, so the second reading shows the state after
              // the training was settled.
              const auto points = [&] { return role().game.HeroList.find(hero)->HeroSubInfo.SkillPoint; };
              const int before = points();
              ask(WS_LegionGame_TrainStart_Req,
                  Value::record({{"TrainMode", 1}, {"TemplateList", Value::list({hero})}}));
              // A day of training gathers points that aren't collected. Leaving the legion has to
              // pay them to the hero.
              pass(kDay);
              leaveLegion();
              return points() > before;
          }}},
        {"LegionWar",
         {"",
          [&] {
              joinLegion();
              // Waits until the war is being fought, since the points set next belong to a war
              // under way.
              pass(nextStartOf(ELegionWarState::Fighting) - serverTime());
              enterWar(role()).Self.DKP = 10;
              leaveLegion();
              return mails(22) == 1;
          }}},
        {"LegionWarAchievements",
         {"",
          [&] {
              joinLegion();
              pass(nextStartOf(ELegionWarState::Fighting) - serverTime());
              // Far more points than in the case before, enough for an achievement, whose award
              // must be mailed when the player leaves.
              enterWar(role()).Self.DKP = 250;
              leaveLegion();
              return isMailed({ECommonAwardType{36}, 0, 100});
          }}},
        {"LegionWarBosses", {kLeftWithLegion, {}}},
        {"LegionWelfare", {kToday, {}}},
        {"LuckyDraws", {kCounts, {}}},
        {"Mailbox",
         {"",
          [&] {
              // An unread mail with gold in it must outlast the 65 days. The list is asked for
              // because that request does the forgetting.
              sendMail(role(), 1, {{Gold, 0, 7}});
              pass(65 * kDay);
              ask(WS_Mail_GetList_Req);  // which forgets those that have run out
              return mails(1) > 0;
          }}},
        {"LuckyNumbers", {"of another test", {}}},
        {"MainTasksPaid", {kStays, {}}},
        {"MineWar", {kStays, {}}},
        {"MonthCards", {"", [&] { return cardsPay({20001}, {Diamond, 0, 300}); }}},
        {"MonthTasks",
         {"",
          [&] {
              doChores();
              toNextMonth();
              return !leftAwards().empty();
          }}},
        {"NewerNextTasks",
         {"",
          [&] {
              // The second set of targets follows the first, so a newcomer lets eight days pass
              // before working on it.
              enter(Start::Newcomer);
              pass(8 * kDay);
              return targetsPay(g_NewerNextTargetAwardTable);
          }}},
        {"NewerTasks",
         {"",
          [&] {
              enter(Start::Newcomer);
              return targetsPay(g_NewerTargetAwardTable);
          }}},
        {"OfficeBaseInfo", {kToday, {}}},
        {"OpenServerLegions", {kStays, {}}},
        {"OpenServerRanks",
         {"",
          [&] {
              // A week after the start the rankings of the server's opening have been decided and
              // paid.
              pass(7 * kDay);
              return mails(56) > 0;
          }}},
        {"Orders",
         {"",
          [&] {
              // Finds the track that is sold for the seven days, whatever its id in the shop's
              // table.
              const auto track = std::ranges::find(g_VipShopTable.records(), EVipGoodsType::SevenDays,
                                                   &qyVipShopRecord::goodsType);
              // Six days on, the seventh and last day is running. The order is made on it, but
              // confirmed only after the change of day, and the track's higher award must come all
              // the same.
              pass(6 * kDay);
              const Value order = ask(WS_Vip_CreateOrder_Req, Value::record({{"GoodsId", track->id}}));
              toNextDay();
              ask(WS_Vip_VerifyOrder_Req, Value::record({{"GameOrderId", order["GameOrderId"]}}));
              ask(WS_Vip_SuccessOrder_Req);
              return isMailed(g_SevenDaysLevelTable.records().front().awardHigh.front());
          }}},
        {"PataInfo",
         {"",
          [&] {
              // One buff that was bought or found in the tower must still be there on the next
              // day.
              kTower.of(role()).BaseInfo.BuffList = {{1, 2}};
              toNextDay();
              return kTower.of(role()).BaseInfo.BuffList.size() == 1;
          }}},
        {"PeakCards", {"", [&] { return cardsPay({170001}, {Diamond, 0, 2888}); }}},
        {"Purchases", {kCounts, {}}},
        {"RankStandings", {kCounts, {}}},
        {"Recharges", {kCounts, {}}},
        {"RedeemedCodes", {kCounts, {}}},
        {"ReportedPlayers", {kCounts, {}}},
        {"Season", {kToday, {}}},
        {"SelfArenaInfo",
         {"",
          [&] {
              ask(WS_Arena_GetData_Req);
              ArenaInfo::Combat& fights = kArena.of(role()).ArenaCombatInfo;
              const int aDay = fights.MaxCombatCount;
              fights.CombatCount = aDay;
              // Suppose 5 fights a day: all 5 are used, the reset gives 5 more, and these aren't
              // fought. The next day must offer its own 5 and the 5 that were paid for, 10 in all.
              ask(WS_Arena_Reset_Req);
              toNextDay();
              return kArena.of(role()).ArenaCombatInfo.left() == 2 * aDay;
          }}},
        {"Shops", {kStays, {}}},
        {"SigniaCard", {"", [&] { return cardsPay({190001}, {Item, 2040401, 10}); }}},
        {"SoulHalls", {kStays, {}}},
        {"TreasureInfo", {kStays, {}}},
        {"TrialInfo", {kStays, {}}},
        {"TrialsBegun", {kStays, {}}},
        {"UnheardChat", {kCounts, {}}},
        {"UnheardChatSent", {kCounts, {}}},
        {"World", {kStays, {}}},
        {"WorldBoss",
         {"",
          [&] {
              auto& boss = role().notebook.open<WorldBoss>("WorldBoss");
              // The damage is written straight into the note, as if fights had been reported. The
              // new day must turn it into awards.
              boss.SelfInfo.HurtHp = 1e9;
              toNextDay();
              return !boss.SelfInfo.AwardList.empty();
          }}},
        {"WorldFinds", {kStays, {}}},
    };
    // The comparison goes both ways: here each note of the server needs an entry, and in the loop
    // below each entry must belong to a note that still exists.
    for (const std::string& name : noteNames())
        EXPECT_TRUE(notes.contains(name)) << "What becomes of " << name << " when something ends?";
    for (const auto& [name, ended] : notes) {
        SCOPED_TRACE(name);
        EXPECT_TRUE(noteNames().contains(name));
        // Entries with a reason and no function are settled by their words.
        if (!ended.pays) continue;
        // Each case gets a new veteran. A case that needs a newcomer enters once more by itself.
        enter();
        EXPECT_TRUE(ended.pays());
    }
}

/// Beside a twin who had nothing left there: the mails of other endings tell nothing.
TEST_F(Endings, EachMailsWhatWasLeftInIt) {
    // Leave sets up something unclaimed and end lets it run out. They are apart so that end can
    // also be run alone, for the twin.
    struct Case {
        std::function<void()> leave, end;
    };
    const auto nextDay = [this] { toNextDay(); };
    const auto chores = [this] { doChores(); };
    // These make functions to be run later; the count is copied into them, as the table is built
    // before anybody has entered.
    const auto days = [this](int count) { return [this, count] { pass(count * kDay); }; };
    const auto buys = [this](int goods) {
        return [this, goods] { deliver(role(), g_VipShopTable.getOrEmpty(goods)); };
    };
    // Veterans lead one of their own, which can't be left.
    const auto legionEnds = [this] {
        // Who has run leave is already in another legion and must not join again. The twin still
        // leads one and has to join here, to have something to quit.
        if (kLegion.of(role()).LeaderId == role().game.BaseInfo.PlayerId) joinLegion();
        leaveLegion();
    };
    const std::map<std::string, Case, std::less<>> endings = {
        {"activity",
         {[this] {
              // One row of the list waits to be claimed as the day ends.
              change("ActivityGm.ConsumDailySum", [](Value& activity) {
                  activity.member("ConsumList").changeItems().front().set("State", ClaimState::Waiting);
              });
          },
          nextDay}},
        {"artifactWheel",
         {[this] {
              change("ActivityAct.ArtifactWheel", [](Value& wheel) { wheel.set("RunCount", 10'000); });
          },
          days(20)}},
        {"choreDays", {chores, nextDay}},
        {"createDays", {days(30), days(30)}},
        {"dailyActive", {chores, nextDay}},
        {"dailyTasks", {chores, nextDay}},
        {"expedition", {[this] { kExpedition.of(role()).State = 1; }, nextDay}},
        {"friendPoints",
         {[this] { kFriends.of(role()).List.back().FriendsBaseData.GetFriendPoint = EFriendGift::Waiting; },
          [this] {
              // The same friend whose gift leave has made ready, the last of the list. For the
              // twin this friend has nothing to give.
              const Friend& other = kFriends.of(role()).List.back();
              ask(WS_Friends_Delete_Req, Value::record({{"PlayerId", other.PlayerId}}));
          }}},
        {"luckyCat",
         {[this] {
              joinLegion();
              ask(WS_LegionGame_RollingOpen_Req);
          },
          legionEnds}},
        {"monthCards", {buys(20001), days(3)}},
        {"monthTasks", {chores, [this] { toNextMonth(); }}},
        {"newerTasks", {chores, days(8)}},
        {"peakCards", {buys(170001), days(3)}},
        {"promotion",
         {[this] {
              auto& own = enterContest(role()).Detail.SelfBaseInfo;
              own.DanRaceList.assign(3, ECrossServerDanRaceState::Win);
              enterContest(role());
          },
          [this] {
              pass(7 * kDay);
              enterContest(role());
          }}},
        {"quiz",
         {[this] {
              change("ActivityAct.CrazyAnswer", [](Value& quiz) {
                  // One past the number of questions means that the quiz is finished: with 10 of
                  // them the index is 11, and 5 answers were right.
                  quiz.set("SubjectIndex", quiz["SubjectCount"].integer() + 1).set("TrueCount", 5);
              });
          },
          nextDay}},
        {"signiaCard", {buys(190001), days(3)}},
        {"subscription", {buys(50001), days(3)}},
        {"timeHeroes",
         {[this] { change("ActivityGm.LimitTimeHero", [](Value& hero) { hero.set("LeftScore", 10'000); }); },
          days(8)}},
        {"tower",
         {[this] {
              const auto& layers = g_PataLayerBaseTable.records();
              // Moves the player to the first layer that holds an award instead of a fight.
              kTower.of(role()).AwardLayerInfo.AwardLayerInfo.Layer =
                  std::ranges::find(layers, EPataLayerType::Award, &qyPataLayerBaseRecord::layerType)->layer;
          },
          nextDay}},
        {"training",
         {[this] {
              joinLegion();
              const int hero = role().game.HeroList.begin()->id();
              ask(WS_LegionGame_TrainStart_Req,
                  Value::record({{"TrainMode", 1}, {"TemplateList", Value::list({hero})}}));
          },
          legionEnds}},
        {"warAchievements",
         {[this] {
              joinLegion();
              pass(nextStartOf(ELegionWarState::Fighting) - serverTime());
              enterWar(role()).Self.DKP = 250;
          },
          legionEnds}},
    };
    // Names the ending that has no case here yet.
    for (const std::string& name : endingNames()) EXPECT_TRUE(endings.contains(name)) << name;
    for (const auto& [name, ending] : endings) {
        SCOPED_TRACE(name);
        // Both twins and all cases begin at this same time, however far an ending has moved the
        // clock.
        const std::int64_t noon = serverClock.now;
        const auto mailed = [&](bool isLeft) {
            serverClock.now = noon;
            enter();
            // Takes away the gifts that friends have ready at the start, so that the one set by
            // leave is the only difference between the twins.
            for (Friend& other : kFriends.of(role()).List)
                other.FriendsBaseData.GetFriendPoint = EFriendGift::None;
            if (isLeft) ending.leave();
            ending.end();
            // Only the mails that name this ending are summed. They may hold something for the
            // twin as well, which is why the two sums are compared.
            return mailedFrom(leftFrom(name));
        };
        // Each call sets the clock and enters a new player first, so the order in which the two
        // are evaluated doesn't matter.
        EXPECT_GT(mailed(true), mailed(false));
        serverClock.now = noon;
    }
}

TEST_F(Endings, EveryKindOfActivityPaysWhatIsLeftInIt) {
    Value written = writtenActivities();
    // Both funds are given days of their own, so that they too come to an end within the test.
    for (const char* fund : {"Fund", "FundWelfare"}) written.member(fund).set("Days", Value::list({0, 14}));
    // Kept in a local variable for the length of the test, because every player entered below
    // needs these activities.
    const OtherContent withEnds(kActivitiesFile, written);
    // The helpers read this by reference. It has to be set before a case runs, which the last loop
    // does.
    std::string kind;
    const auto change = [&](const std::function<void(Value&)>& by) {
        Endings::change("ActivityGm." + kind, by);
    };
    /// In the mail that names the activity.
    const auto isMailed = [&](const Award& least) {
        const std::string title =
            gmBaseInfo(activitiesIn(role().game["ActivityGm"][kind]).front()).Title.marked();
        // An activity without a title of its own is mailed under the general name for activities,
        // so that source is looked for instead.
        return Endings::isMailed(least) &&
               mailedFrom(title.empty() ? leftFrom("activity") : Value(title)) > 0;
    };
    /// The first row of a list waits to be taken.
    const auto waiting = [&](const char* list, const char* part = nullptr, int state = 1) {
        // The list, the part and the state are copied, since this function has returned long
        // before the case runs. The two helpers are taken by reference and live as long as the
        // test.
        return Ended{"", [=, this, &change, &isMailed] {
                         std::vector<Award> awards;
                         change([&](Value& activity) {
                             // Some activities keep their list one level deeper: for ItemExchange
                             // it is BoxList within ThemeInfo.
                             Value& rows = (part ? activity.member(part) : activity).member(list);
                             rows.changeItems().front().set("State", state);
                             // The award is noted while the activity is there to be read; after
                             // twenty days it has to be recognised in a mail.
                             awards = readAwards(rows[0]["AwardList"]);
                         });
                         pass(20 * kDay);
                         return isMailed(awards.front());
                     }};
    };
    // For tokens that lose their use with the activity. They are exchanged by mail: three of one
    // kind become 1500 gold, 500 for each.
    const auto comesBack = [&](const Award& token, const Award& worth) {
        return Ended{"", [=, this] {
                         giveAwards(role(), {token});
                         pass(20 * kDay);
                         toNextDay();
                         const auto mail = mailsOfKind(role(), 58);
                         // The last mail of this kind must hold the worth exactly once, with its
                         // count equal and not merely reached.
                         return !mail.empty() &&
                                std::ranges::count(readAwards(mail.back().AwardList), worth) == 1;
                     }};
    };
    const std::map<std::string, Ended> kinds = {
        {"BarDrawGift", waiting("DrawList")},
        {"ChatHornGift",
         {"",
          [&] {
              change([](Value& gift) { gift.set("TotalCount", 3); });
              pass(20 * kDay);
              return isMailed({Diamond, 0, 3 * 20});
          }}},
        {"CipherBox", {"opens at once", {}}},
        {"CollectHeroGift", waiting("CollectList")},
        {"ConsumDailySum", waiting("ConsumList")},
        {"ConsumSum", waiting("ConsumList")},
        {"DailyActive", {"of the other test", {}}},
        {"DirectGift", {kCounts, {}}},
        {"DiscountBar", {kCounts, {}}},
        {"DiscountShop", {kCounts, {}}},
        {"DoubleDrop", {kCounts, {}}},
        {"Fund",
         {"",
          [&] {
              // The fund needs this VIP level and the diamonds to be bought at all.
              role().game.BaseInfo.VipLevel = 2;
              role().earn(Diamond, 1000);
              ask(WS_ActivityGm_FundBuy_Req);
              pass(20 * kDay);
              // The level is reached only after the activity's days are over. What was bought
              // isn't mailed but can still be claimed, so the request must succeed.
              role().game.BaseInfo.Level = 80;
              return ask(WS_ActivityGm_FundAward_Req, Value::record({{"Level", 80}})).has("Fund");
          }}},
        {"FundWelfare", waiting("WelfareList")},
        {"InfiniteGift", waiting("TargetList")},
        {"ItemExchange", waiting("BoxList", "ThemeInfo", 0)},
        {"JiZiYouLi", comesBack({Item, 2043003, 3}, {Gold, 0, 1500})},
        {"LimitTimeCatcher", comesBack({CatcherCoin, 0, 2}, {Diamond, 0, 50})},
        {"LimitTimeForce",
         {"",
          [&] {
              // Of the five attempts left only the two bought ones are paid back, at 50 diamonds
              // each, which makes 100.
              change([](Value& force) { force.set("LeftCount", 5).set("BuyCount", 2); });
              pass(20 * kDay);
              return isMailed({Diamond, 0, 2 * 50});
          }}},
        {"LimitTimeHero", {"the tavern's", {}}},
        {"LimitTimeShop", {kCounts, {}}},
        {"LocalTurntable", waiting("BoxsState")},
        {"LoginDailySum", waiting("DayList")},
        {"MutualExchange", {kCounts, {}}},
        {"Notice", {kCounts, {}}},
        {"PrivilegeDraw", waiting("BoxsState")},
        {"RechargeDaily", waiting("DayList")},
        {"RechargeDailySingle", waiting("RechargeList")},
        {"RechargeDailySum", waiting("RechargeList")},
        {"RechargeSingle", waiting("RechargeList")},
        {"RechargeSum", waiting("RechargeList")},
        {"RobTreasure", waiting("BoxsState")},
        {"ScratchCard", comesBack({Item, 2042001, 2}, {Diamond, 0, 100})},
        {"SevenDays",
         {"",
          [&] {
              // Nothing was bought here, so only the lower row of the track is due.
              pass(20 * kDay);
              return isMailed(g_SevenDaysLevelTable.records().front().awardLow.front());
          }}},
        {"SigniaCard", {"a note", {}}},
    };
    enter();
    // Asks the role which kinds there are, so a kind added to the content without an entry above
    // is named here.
    for (const auto& [name, activity] : role().game["ActivityGm"].members())
        EXPECT_TRUE(kinds.contains(name)) << "What becomes of " << name << " when it ends?";
    for (const auto& [name, ended] : kinds) {
        SCOPED_TRACE(name);
        if (!ended.pays) continue;
        kind = name;
        // A newcomer for each, so that the activities that begin with the role are still running.
        enter(Start::Newcomer);
        EXPECT_TRUE(ended.pays());
    }
}

// --- rankings
// ------------------------------------------------------------------------------------------------

/// Two people who play on the same days.
class TwoWhoPlay : public TwoPlayersTest {
protected:
    TwoWhoPlay() {
        for (Visitor* player : {&liubei, &caocao}) {
            player->role().game.BaseInfo.RoleName = "player";
            player->role().game.BaseInfo.Level = 60;
            player->ask(WS_Common_HeartBeat_Req);
        }
    }
};

/// The second comes back first, and goes on. Either may have been ahead.
class RankingsThatEnd : public TwoWhoPlay, public testing::WithParamInterface<bool> {
protected:
    // Liubei is one point behind or ahead, and both are seen by the server with that. After the
    // end caocao returns first and goes on to a greater value, before liubei has been settled.
    // Places must follow from what stood at the end, so this late point may not change them.
    void endWith(const std::function<void(Role&, double reached)>& reach, std::int64_t end) {
        reach(liubei.role(), GetParam() ? 1'999'999'999 : 2'000'000'000);
        reach(caocao.role(), GetParam() ? 2'000'000'000 : 1'999'999'999);
        liubei.ask(WS_Common_HeartBeat_Req);
        caocao.ask(WS_Common_HeartBeat_Req);
        // Moves the clock without a request, so that the next heartbeat decides who is first in
        // the new period.
        serverClock.now = end;
        caocao.ask(WS_Common_HeartBeat_Req);
        reach(caocao.role(), 2'000'000'001);
        caocao.ask(WS_Common_HeartBeat_Req);
        liubei.ask(WS_Common_HeartBeat_Req);
    }
    static int placeInMail(Visitor& player, int kind) {
        const auto mail = mailsOfKind(player.role(), kind);
        // Answers 0 when no such mail has come, which is no valid place and fails the comparison.
        return mail.empty() ? 0 : mail.back().Content.written()["Params"][0].integer();
    }
    // Used as an argument of endWith, so it is reckoned from the clock before that moves it.
    std::int64_t midnight(int days = 1) { return startOfDay(serverDay() + days); }

    // Liubei's and caocao's places: 1 and 2 by default, exchanged when the second was ahead.
    const int first = GetParam() ? 2 : 1, second = GetParam() ? 1 : 2;
};
// Runs every ranking twice, once with each of the two in front.
INSTANTIATE_TEST_SUITE_P(SecondWasAhead, RankingsThatEnd, testing::Bool());

TEST_P(RankingsThatEnd, ByTheWorldBosssDamage) {
    const auto awards = [](Visitor& player) {
        return player.role().notebook.open<WorldBoss>("WorldBoss").SelfInfo.AwardList;
    };
    endWith([](Role& role,
               double damage) { role.notebook.open<WorldBoss>("WorldBoss").SelfInfo.HurtHp = damage; },
            midnight());
    EXPECT_EQ(awards(liubei), g_WorldBossRankAwardTable.getRankAward(first));
    EXPECT_EQ(awards(caocao), g_WorldBossRankAwardTable.getRankAward(second));
}

TEST_P(RankingsThatEnd, ByTheWheelsSpins) {
    // The common values are brought down to the size of this counter: 2'000'000'000 becomes
    // 10'000, one less 9'999, and the point after the end 10'001.
    endWith(
        [](Role& role, double spins) {
            role.game.store(
                "ActivityAct.ArtifactWheel",
                Value(role.game["ActivityAct"]["ArtifactWheel"]).set("RunCount", spins - 1'999'990'000));
        },
        midnight(15));
    EXPECT_EQ(placeInMail(liubei, 71), first);
    EXPECT_EQ(placeInMail(caocao, 71), second);
}

TEST_P(RankingsThatEnd, ByTheTurntablesTurns) {
    constexpr const char* kTurntable = "ActivityGm.LocalTurntable";
    const auto all = [](const Role& role) { return role.game["ActivityGm"]["LocalTurntable"]; };
    // The steps are read while the turntable is there, as the end of the week may take it away.
    const auto steps = readAs<GmDraw>(all(liubei.role())[0]).RankAwards;
    const auto isPaidFor = [&](Visitor& player, int place) {
        const auto mail = mailsOfKind(player.role(), 60);
        // A step holds for all places down to its Rank, and the first that reaches far enough
        // counts. With steps at 1 and 3, place 2 is paid by the second.
        const auto step = std::ranges::find_if(steps, [=](const auto& each) { return place <= each.Rank; });
        return !mail.empty() && readAwards(mail.back().AwardList) == step->AwardList;
    };
    endWith(
        [&](Role& role, double turns) {
            Value changed = all(role);
            changed.changeItems().front().set("TotalTimes", turns - 1'999'990'000);
            role.game.store(kTurntable, changed);
        },
        midnight(7));
    EXPECT_TRUE(isPaidFor(liubei, first));
    EXPECT_TRUE(isPaidFor(caocao, second));
}

TEST_P(RankingsThatEnd, ByTheKingRoadsLevel) {
    // Five days into the following month the king road is already open, so both can have a level
    // on it.
    serverClock.now = monthAt(serverClock.now).end + 5 * kDay;
    const auto topOf = [](Visitor& player) {
        return readAwards(mailsOfKind(player.role(), 32).back().AwardList).front();
    };
    endWith(
        [](Role& role, double level) {
            role.game.BaseInfo.Level = 60;
            // The level belongs to the month written beside it. Caocao's last call happens after
            // the end and therefore writes the new month.
            kKingRoad.of(role).Month = monthAt(serverTime()).number;
            // The common values become levels 99 and 100, and 101 after the end.
            kKingRoad.of(role).Level = static_cast<int>(level - 1'999'999'900);
        },
        monthAt(serverClock.now).end + kKingRoadOpens);
    EXPECT_EQ(topOf(liubei), g_KingRoadRankTable.getAwardByRank(first).front());
    EXPECT_EQ(topOf(caocao), g_KingRoadRankTable.getAwardByRank(second).front());
}

TEST_P(RankingsThatEnd, ByWhatWasRecharged) {
    endWith(
        [](Role& role, double diamonds) {
            // Deeds can only be added, so the difference from what is already counted is reported.
            // From 1'999'999'999 to 2'000'000'001 that is 2. All values stay below 2'147'483'647,
            // the greatest 32-bit int.
            reportDeed(role, Deed::Recharge,
                       static_cast<int>(diamonds - static_cast<double>(deedsEver(role, Deed::Recharge))));
        },
        midnight(6));
    constexpr int kOpenServer = 56;
    const auto isPaidFor = [](Visitor& player, int place) {
        // Several rankings of the opening pay by the same kind of mail, so any one of them may be
        // the one for recharges.
        return std::ranges::any_of(mailsOfKind(player.role(), kOpenServer), [&](const MailEntry& mail) {
            return readAwards(mail.AwardList) == g_OpenSerTable.getAwardByRank(place, ERankType::Recharge);
        });
    };
    EXPECT_TRUE(isPaidFor(liubei, first));
    EXPECT_TRUE(isPaidFor(caocao, second));
}

// --- days
// ----------------------------------------------------------------------------------------------------

TEST_F(TwoWhoPlay, WhoIsAwayHasNoDays) {
    liubei.ask(WS_Arena_GetData_Req);
    // Written out and read again, so that the comparison is between documents in their stored
    // form.
    const Value before = *readJson(writeJson(liubei.role().document()));
    liubei.leave();
    for (int day = 0; day < 10; ++day) {
        serverClock.now += kDay;
        // Someone else's search comes upon the absent player each day. Being looked at must not
        // start days for that role.
        caocao.ask(WS_Friends_Search_Req, Value::record({{"RoleName", "player"}}));
    }
    const Value after = *readJson(writeJson(liubei.role().document()));
    // Ten days without a visit leave the game and the mailbox untouched; only other notes may
    // differ.
    EXPECT_EQ(after["Game"], before["Game"]);
    EXPECT_EQ(after["Notebook"]["Mailbox"], before["Notebook"]["Mailbox"]);
}

TEST_F(Endings, AClockThatWasWrongStopsNoDay) {
    for (const std::int64_t ahead : {kHour, kDay, 365 * kDay}) {
        enter();
        pass(ahead);
        pass(-ahead);
        // Read after the clock went wrong and right again, so that the following day must add
        // exactly one, even after a year ahead.
        const std::int64_t days = deedsEver(role(), Deed::StartDay);
        toNextDay();
        EXPECT_EQ(deedsEver(role(), Deed::StartDay), days + 1) << ahead;
    }
    // It is set right only on the day that it showed.
    enter();
    // The loop has left the clock at the start of a day. This leads eight hours into the next one,
    // and going back eight hours ends at that day's start.
    pass(kDay + 8 * kHour);
    const std::int64_t days = deedsEver(role(), Deed::StartDay);
    pass(-8 * kHour);
    // The day counts as begun with the step back, when the time is believed again.
    EXPECT_EQ(deedsEver(role(), Deed::StartDay), days + 1);
    pass(kHour);
    EXPECT_EQ(deedsEver(role(), Deed::StartDay), days + 1) << "once";
}

/// The device's clock is far ahead for an evening. What had been reached before is there on the next day.
TEST_F(Endings, AWrongClockEndsNoWeekMonthOrSeason) {
    constexpr int kKingsTrack = 1020128;
    using Reached = std::function<double()>;
    // Each entry reads its value in the way a player would come upon it. Some of these calls also
    // settle the feature for the present time, so they are used as well to tempt it while the
    // clock is wrong.
    const std::map<std::string_view, Reached> lasting = {
        {"activeness of the week",
         [&] { return ask(WS_DailyTask_GetData_Req)["DailyTask"]["WeekTaskInfo"]["ActiveCount"].number(); }},
        {"score of the month", [&] { return ask(WS_MonthTask_GetData_Req)["MonthTask"]["Score"].number(); }},
        {"king's track", [&] { return kingRoadOf(role()).KingState * 1.0; }},
        {"level on the king road", [&] { return kingRoadOf(role()).Level * 1.0; }},
        {"grade in the contest",
         [&] { return enterContest(role()).Detail.SelfAchieveInfo.DanGrading * 1.0; }},
        {"legion's boss", [&] { return 100 - kBosses.of(role()).Chain.back().LeftHp; }},
        {"score of a timed hero",
         [&] { return role().game["ActivityGm"]["LimitTimeHero"][0]["TotalScore"].number(); }},
    };
    // Gives a new player something in each feature, sets the clock wrong by this much and right
    // again, and answers what is found one day after the start. With 0 it tells the ordinary
    // course.
    const auto onTheNextDay = [&](std::int64_t wrongBy) {
        // Starts each run at the same moment, so that all runs end on the same day and can be
        // compared.
        serverClock.now = kOrdinaryNoon;
        enter();
        toNextMonth();
        pass(11 * kDay);  // a Tuesday: neither the week nor the contest's season ends
        joinLegion();
        doChores();
        const Value chores = ask(WS_MonthTask_GetData_Req)["MonthTask"]["TaskList"];
        // Only claiming a finished task brings score for the month, so one that waits is looked up
        // and taken.
        ask(WS_MonthTask_TaskAward_Req,
            Value::record({{"TaskId", chores.entryWith("State", toValue(ClaimState::Waiting))["TaskId"]}}));
        deliver(role(), g_VipShopTable.getOrEmpty(kKingsTrack));
        climb(kingRoadOf(role()), 1000);
        enterContest(role()).Detail.SelfAchieveInfo.DanGrading = 9;
        kBosses.of(role()).Chain.back().LeftHp = 40;
        change("ActivityGm.LimitTimeHero", [](Value& hero) { hero.set("TotalScore", 30); });
        pass(wrongBy);
        // Opens every feature on the false date; without this they might never notice it and the
        // test would show little.
        for (const auto& [name, reached] : lasting) reached();
        // Goes back by all but one day: wrong by 8, the second step is -7 days, and the two make
        // one day together.
        pass(kDay - wrongBy);
        std::map<std::string_view, double> found;
        for (const auto& [name, reached] : lasting) found[name] = reached();
        return found;
    };
    const auto usual = onTheNextDay(0);
    // Eight days go past the end of the week and of the season, 31 past that of the month.
    for (const int days : {8, 31}) {
        for (const auto& [name, reached] : onTheNextDay(days * kDay)) {
            // With nothing reached in the usual course, the comparison after it would hold for a
            // lost value too.
            EXPECT_GT(usual.at(name), 0) << name;
            EXPECT_GE(reached, usual.at(name)) << name << ", wrong by " << days << " days";
        }
    }
}

/// For a newcomer the weeks, the operators' activities and the seasons begin with the role.
TEST_F(Endings, WhoWasMadeByAWrongClockBeginsWhenItIsRight) {
    // Collects the kinds that are on, and the season's number as one more entry, so that a single
    // comparison covers both.
    const auto running = [this] {
        std::set<std::string> kinds;
        for (const auto& [kind, known] : role().game["ActivityGm"].members())
            if (isActivityOn(role(), kind)) kinds.insert(kind);
        kinds.insert(
            fmt::format("season {}", ask(WS_Season_DailyAward_Req)["SeasonInfo"]["Season"].integer()));
        return kinds;
    };
    enter(Start::Newcomer);
    const auto usual = running();
    // Guards against comparing nearly empty sets.
    EXPECT_GT(usual.size(), 20u);
    for (const int days : {1, 5, 40}) {
        serverClock.now += days * kDay;
        enter(Start::Newcomer);
        // A minute is played on the false date before the clock is set right. Forward, one minute
        // and back again, each round leaves the clock just a minute later.
        pass(kMinute);
        pass(-days * kDay);
        EXPECT_EQ(running(), usual) << days;
    }
}

TEST_F(Endings, WhatWasPaidStaysPaidWhenTheClockGoesBack) {
    const Value card = Value::record({{"GoodsType", toValue(EVipGoodsType::Month)}});
    Visitor& player = enter();
    // Asks the Visitor itself, because the fixture's ask would fail the test on the refusal that
    // is expected later.
    const auto takesCard = [&] { return !player.ask(WS_ActivityAct_VipCardAward_Req, card).has("RetCode"); };
    ask(WS_Arena_GetData_Req);
    deliver(role(), g_VipShopTable.getOrEmpty(20001));
    const std::size_t before = mails(2);
    toNextDay();
    EXPECT_EQ(mails(2), before + 1);
    EXPECT_TRUE(takesCard());
    // Back on the evening before, after the new day's card was taken. Its award must not be had a
    // second time by changing days.
    pass(-6 * kHour);
    EXPECT_FALSE(takesCard()) << "of the day before";
    // Six hours back and four on is still two hours before the day that was already paid, so no
    // further mail from the arena may come.
    pass(4 * kHour);
    EXPECT_EQ(mails(2), before + 1);

    // Who was far ahead doesn't go without for as long.
    pass(365 * kDay);
    pass(-365 * kDay);
    // Counted after the year's excursion, whatever that itself has paid. A month later there must
    // be more, or the false date would hold up the payments until it is reached.
    const std::size_t paid = mails(2);
    pass(31 * kDay);
    EXPECT_GT(mails(2), paid);
}

TEST_F(Endings, EachEveningInTheArenaIsPaidUnderItsOwnDate) {
    enter();
    ask(WS_Arena_GetData_Req);
    const std::int64_t today = serverDay();
    // Emptied, so that only the evenings that follow are found.
    kMailbox.of(role()).MailList.clear();
    // Three days pass in one step with one request. The server has to pay the three evenings
    // afterwards and date each mail by the day it belongs to, not by the present one.
    pass(3 * kDay);
    std::vector<std::int64_t> days;
    for (const MailEntry& mail : mailsOfKind(role(), 2)) days.push_back(kCalendar.dayOf(mail.SenderTm));
    EXPECT_THAT(days, testing::ElementsAre(today, today + 1, today + 2));
}

TEST_F(Endings, WhatWasOrderedOnTheLastEveningCountsForThatDay) {
    constexpr int kDailyPack = 40001;
    const Value pack = Value::record({{"GoodsId", kDailyPack}});
    enter(Start::Newcomer);
    // Leads to the last day of the newcomer's first week, on which the order is made.
    pass(6 * kDay);
    const Value order = ask(WS_Vip_CreateOrder_Req, pack);
    toNextDay();
    pass(kRefreshTime);
    // Checked before the payment is confirmed, so that the award below can't come from anything
    // else.
    EXPECT_FALSE(isMailed({Item, 2021001, 20}));
    ask(WS_Vip_VerifyOrder_Req, Value::record({{"GameOrderId", order["GameOrderId"]}}));
    ask(WS_Vip_SuccessOrder_Req);
    EXPECT_TRUE(isMailed({Item, 2021001, 20})) << "of the recharges' activities, which are over";
    // Neither answer is looked at, but ask fails the test on a refusal. Yesterday's pack must be
    // there to take, and it may not use up today's, so a new order is accepted.
    ask(WS_Vip_LimitAward_Req, pack);
    ask(WS_Vip_CreateOrder_Req, pack);
}

TEST_F(Endings, WhatAWrongClockNotedIsntTrusted) {
    const Value words = Value::record({{"ChatType", 1}, {"ChatMsg", "hello"}});
    enter();
    // Moved without a heartbeat, so that the shop and the chat are the first to note the false
    // time.
    serverClock.now += 365 * kDay;
    const Value offered = ask(WS_Shop_GetShopItems_Req)["AllShopInfo"];
    ask(WS_Chat_Send_Req, words);
    serverClock.now -= 365 * kDay;
    // The offers noted a year ahead must not stay until that date comes, so others are shown now.
    EXPECT_NE(ask(WS_Shop_GetShopItems_Req)["AllShopInfo"], offered);
    // The line before was sent a year later by the clock. If its time were believed, the speaker
    // would have to wait that long.
    ask(WS_Chat_Send_Req, words);
}

}  // namespace
