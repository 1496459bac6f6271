/*
 * Plays through the contest between servers: matches, races, the ladder, the records and the
 * notices. The phase of the season decides which window the contest opens with, so a walk sets up
 * its clock before entering and keeps it to the end. enterContest then leads there from the city,
 * and returnTo wins the battle at hand and waits for the window that should follow.
 */
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/crossserver/Openers.h"
#include "localserver/ServerTime.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/Season.h"
#include "tables/rank/qyOfficeTable.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/wealth.h"

namespace {

constexpr Vec2 kAnywhere{740, 400};

/// The day after the next season has begun.
struct InMatches : ManualServerClock {
    // One day and 60 seconds past the end of the present season, a minute into the second day of
    // the next.
    InMatches() { now = presentSeason().end + kSecondsADay + 60; }
};
struct InLadderRace : ManualServerClock {
    // The last hour of the present season, 3600 seconds before its end.
    InLadderRace() { now = presentSeason().end - 3600; }
};

void enterContest(Traveller& player, std::string_view wndClass) {
    visitBuilding(player, EBuildingType::Kuafu);
    player.tap("btnContest");
    player.waitForWindow(wndClass);
}

void returnTo(Traveller& player, std::string_view wndClass) {
    winComingBattle(player);
    player.tap("btnReturn");
    player.waitForWindow(wndClass);
}

}  // namespace

WALK(crossserver_match, Veteran) {
    const InMatches clock;
    enterContest(player, "qyCSWarHallWnd");
    CHECK_EQ(player.read("lbMatches"), "匹配次数：8/8");
    const std::string before = player.read("lbScore");
    player.tap("btnMatch");
    player.waitForControl("lbCountdown");
    picture("found");
    returnTo(player, "qyCSWarHallWnd");
    CHECK_EQ(player.read("lbMatches"), "匹配次数：7/8");
    // A match won is worth 10 points; the text is turned into numbers to compare them.
    CHECK_EQ(std::stoi(player.read("lbScore")), std::stoi(before) + 10);

    player.tap("btnChallenge");
    player.rest(1.5);
    picture("opponents");
    player.tap("card.2/btnFight");
    player.tap("btnYes");
    returnTo(player, "qyCSWarHallWnd");
    CHECK_EQ(player.read("lbChallenges"), "剩余次数：1");
    player.tapEach({"btnBuy", "btnYes"});
    // One challenge was left after the fight, and the one bought makes two.
    CHECK_EQ(player.read("lbChallenges"), "剩余次数：2");
    player.tap("btnLog");
    // The match and the challenge each left a line.
    CHECK_EQ(player.countRows(), 2);
}

WALK(crossserver_race, Veteran) {
    const InMatches clock;
    // Asked for anew each time: a refused request puts another role in its place.
    const auto own = [this]() -> auto& { return enterContest(game.role()).Detail; };
    // This reference serves only to prepare the races before the first request; later reads go
    // through own() again.
    auto& races = own().SelfBaseInfo.DanRaceList;
    races.assign(5, ECrossServerDanRaceState::None);
    races[0] = ECrossServerDanRaceState::Win;
    races[1] = ECrossServerDanRaceState::Fail;
    enterContest(player, "qyCSWarHallWnd");
    picture("under-way");
    // With one race set as won and one as lost, two victories make three out of five. That decides
    // the office, so the result comes up with the fifth race unfought.
    for (int fight = 0; fight < 2; ++fight) {
        player.tap("btnRace");
        returnTo(player, "qyCSWarHallWnd");
    }
    player.waitForWindow("qyCSResultWnd");
    CHECK_EQ(player.read("office/lbNew"), g_OfficeTable.getOfficeName(own().SelfAchieveInfo.OfficeId));
}

WALK(crossserver_ladder, Veteran) {
    const InLadderRace clock;
    enterContest(player, "qyShowLadderUpWnd");
    player.tapAt(kAnywhere);
    player.waitForWindow("qyCSLadderWnd");
    // Four taps lead from the first page to the fifth; at ten places a page, that one shows 41-50.
    for (int page = 1; page < 5; ++page) player.tap("btnRight");
    CHECK_EQ(player.read("lbRange"), "41-50");
    picture("last-places");
    player.tap("btnRules");
    player.waitForWindow("qyCSRuleWnd");
    player.pressBack();
    player.tap("place.8/figure");
    player.waitForWindow("qyCSLadderPlayerWnd");
    player.tap("btnDetail");
    player.waitForWindow("qyCSPlayerWnd");
    player.pressBack();
    player.waitForWindow("qyCSLadderPlayerWnd");
    player.pressBack();

    player.tap("place.6/btnFight");
    player.tap("btnYes");
    returnTo(player, "qyCSResultWnd");
    // The sixth place on the page from 41 to 50 is 46, and the victory gives the player that rank.
    CHECK_EQ(player.read("rank/lbNew"), "46");
    player.tapAt(kAnywhere);
    CHECK_EQ(player.read("lbFights"), "4/5");
    const double diamonds = wealth(ECommonAwardType::Diamond);
    player.tap("btnReset");
    const std::string question = player.read("txt");
    player.tap("btnYes");
    CHECK_EQ(player.read("lbFights"), "5/5");
    const double paid = diamonds - wealth(ECommonAwardType::Diamond);
    // The price is not fixed here: the question must have named the very sum that was then taken.
    CHECK(question.find(fmt::format("花费{}钻石", paid)) != question.npos);
    player.tap("btnLog");
    CHECK_EQ(player.countRows(), 1);
}

WALK(crossserver_fame, Veteran) {
    const InMatches clock;
    enterContest(player, "qyCSWarHallWnd");
    picture("hall");
    player.tap("btnRecord");
    player.waitForWindow("qyBattleRecordWnd");
    player.pressBack();
    player.tap("btnFame");
    player.tap("btnPast");
    player.waitForWindow("qyCSPastWnd");
    player.waitForControl("place.1/figure");
}

/// Windows that come by themselves.
WALK(crossserver_notices, Veteran) {
    const InMatches clock;
    enterContest(player, "qyCSWarHallWnd");
    // The notice is shown directly with a made-up score and office, so no season has to end for
    // it.
    showCSYesNoWnd(Value::record({{"Score", 5}, {"NewOfficeId", 1025}}));
    player.tap("btnUse");
    qyTimeHandler& time = *g_Self->kTimeHandler;
    // Moves the clock to one day and five seconds before the opening. With 100000 seconds to go,
    // it would jump ahead by 100000 - 86400 - 5 = 13595.
    time.setServerTime(time.getServerTime() + qyCrossServerHandler::secondsUntilOpening() - kSecondsADay - 5);
    showCSOpenWnd();
    player.waitForWindow("qyCSOpenWnd");
}
