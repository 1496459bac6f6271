/*
 * Puts one changed activities file after another under a local server and checks what a player
 * then sees, keeps and is paid. A test edits the file, puts it in force and signs the same player
 * in again, and then looks at replies and stored values. The clock, the file in force and the
 * current visitor are shared state, so the order of writing, moving the clock and coming back
 * decides what is tested. The later tests live one life twice from a kept moment and expect equal
 * possessions at the end.
 */
#include <gmock/gmock.h>

#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/activity/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/records/Fund.h"
#include "protocol/records/GmDraw.h"
#include "protocol/records/GmExchange.h"
#include "protocol/records/GmSteps.h"
#include "protocol/records/SevenDays.h"
#include "protocol/shop/Messages.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tests/Warnings.h"
#include "tests/localserver/TwoPlayers.h"
#include "tests/localserver/otherLife.h"
#include "tests/localserver/writtenActivities.h"
#include "tests/mailsOfKind.h"

// The operators change their file: what players see is what it says now, and nobody loses what was reached.
namespace {

using namespace MSG_ID;
using enum ECommonAwardType;
using testing::Each, testing::Eq, testing::IsEmpty, testing::SizeIs;

// Two copies of the file matter here: shipped never changes, while written follows what was last
// put in force and is what tests edit. Only one player is held at a time, so entering under a new
// name drops the former one, and references into the former role must not be used after that.
class WhatOperatorsSet : public testing::Test, public FreshServer {
protected:
    /// The server starts anew with another file.
    void write(std::optional<Value> file) {
        inForce_.reset();
        // With std::nullopt, which stands for a file that can't be read, written keeps its last
        // content, so a later change still has something to start from. The parameter is a copy,
        // so write(written) is fine.
        if (file) written = *file;
        inForce_.emplace(kActivitiesFile, file);
    }
    /// With one activity changed in words of the file.
    void change(std::string_view kind, const std::function<void(Value& activity)>& by) {
        by(activitiesIn(written.member(kind)).front());
        // The edit was made in written itself, so changes add up: a second change to LimitTimeShop
        // still finds the price that the first one set. Only the first activity of the kind is
        // edited.
        write(written);
    }
    // The player's role begins under the file and the clock of this moment. Two enters within a
    // test need different names if two players are meant.
    Visitor& enter(const std::string& name = "liubei") {
        player_ = std::make_unique<Visitor>(*this, name);
        return *player_;
    }
    /// Who has gained so many in the seven days.
    void enterWithLevels(int levels) {
        enter();
        // What all() gives is const, so the level is set in a copy and the whole list is stored
        // back under its path. No deed is reported on the way.
        Value events = all()["SevenDays"];
        events.changeItems()[0].set("Level", levels);
        role().game.store("ActivityGm.SevenDays", events);
    }
    void comeBack() {
        // The ticket has to be copied first, because it belongs to the visitor that the next line
        // destroys. That one is gone before the same player signs in again, so the two visits
        // don't overlap.
        const Value ticket = player_->ticket;
        player_.reset();
        player_ = std::make_unique<Visitor>(*server, ticket);
    }
    void toDay(int day) {
        // Days are absolute and start with 1 at firstNoon: toDay(3) is noon two days later,
        // wherever the clock stood before. The heartbeat comes after the clock is set, so that the
        // server handles a request of this player on the new day.
        serverClock.now = firstNoon + (day - 1) * kDay;
        player_->ask(WS_Common_HeartBeat_Req);
    }

    Role& role() { return player_->role(); }
    const Value& all() { return role().game["ActivityGm"]; }
    template <class Record>
    Record first(std::string_view kind) {
        return readAs<Record>(activitiesIn(all()[kind]).front());
    }
    Value ask(MessageId request, std::string_view kind = {}, Value body = Value::record()) {
        // The id is read from the player's own data at the moment of asking, from the first
        // activity of the kind. Requests thus follow a changed ActId, and they reach the right
        // activity only if that one comes first in the list.
        if (!kind.empty()) body.set("ActId", all()[kind][0]["ActId"]);
        return player_->ask(request, body);
    }
    double diamonds() { return role().game.Wealth[Diamond]; }
    /// The diamonds that were left in an activity.
    double mailedFrom(const char* title) {
        double sum = 0;
        for (const MailEntry& mail : mailsOfKind(role(), kMailOfLeftAwards)) {
            // Mails about left awards share one kind, so the activity is told apart by the first
            // parameter of the title. Awards other than diamonds are passed over, and without a
            // matching mail the sum is 0.
            if (!(mail.Title.written()["Params"][0] == Value(title))) continue;
            for (const Award& award : readAwards(mail.AwardList))
                if (award.awardType == Diamond) sum += award.awardCount;
        }
        return sum;
    }
    void doEverything(int times) {
        reportDeed(role(), Deed::SpeakWithHorn);
        // Deeds go by number here, 2 to 149, each with the given amount. The horn above is the one
        // that is reported without it.
        for (int deed = 2; deed < 150; ++deed) reportDeed(role(), static_cast<Deed>(deed), times);
    }
    /// Something in each activity.
    void playALot() {
        // What the requests below need comes first: deeds, the VIP level, money, tokens and bought
        // goods. Moved behind the requests, these could no longer pay for them or unlock them.
        doEverything(70);
        role().game.BaseInfo.VipLevel = 12;
        for (const auto money : {Diamond, TreasureCoin, PrivilegeCoin, GoldenKey, CatcherCoin})
            role().earn(money, 100'000);
        for (const int token : {2040002, 2042001, 2043001, 2043002, 2043003, 2043004, 2043005})
            Role::add(role().game.BagItemList, token, 100);
        for (const int goods : {60002, 200001, 210001, 1020098, 190001})
            deliver(role(), g_VipShopTable.getOrEmpty(goods));
        const Value one = Value::record({{"Index", 1}, {"Count", 1}}), day = Value::record({{"Day", 1}});
        const Value first = Value::record({{"Index", 1}});
        const std::tuple<MessageId, const char*, Value> requests[] = {
            {WS_ActivityGm_FundBuy_Req, "", {}},
            {WS_ActivityGm_FundAward_Req, "", Value::record({{"Level", 10}})},
            {WS_ActivityGm_FundWelfare_Req, "", Value::record({{"Count", 50}})},
            {WS_ActivityGm_ItemExchange_Req, "ItemExchange", one},
            {WS_ActivityGm_JiZiGet_Req, "JiZiYouLi", one},
            {WS_ActivityGm_MutualExchange_Req, "MutualExchange", one},
            {WS_ActivityGm_LimitTimeShop_Req, "LimitTimeShop", one},
            {WS_ActivityGm_LoginDailySum_Req, "LoginDailySum", day},
            {WS_ActivityGm_RechargeDaily_Req, "RechargeDaily", day},
            {WS_ActivityGm_CipherBox_Req, "CipherBox",
             Value::record({{"Cipher", Value::list({1, 5, 4, 2})}})},
            {WS_ActivityGm_ScratchCard_Req, "ScratchCard", first},
            {WS_ActivityGm_InfiniteGiftAward_Req, "InfiniteGift", first},
            {WS_ActivityGm_LimitTimeCatcherCoin_Req, "LimitTimeCatcher", Value::record({{"Count", 1}})},
            {WS_ActivityGm_ForceBuyFight_Req, "LimitTimeForce", Value::record()},
            {WS_ActivityGm_PrivilegeDraw_Req, "PrivilegeDraw", Value::record({{"Count", 10}})},
            {WS_ActivityGm_RobTreasure_Req, "RobTreasure", Value::record({{"Type", 2}})},
            {WS_ActivityGm_GetChatHornGift_Req, "ChatHornGift", Value::record({{"Count", 0}})},
        };
        // Each of these must be granted, so a file under which one is refused fails the test with
        // the name of the message. An empty body in the table becomes an empty record, to which
        // ask can add the ActId.
        for (const auto& [request, kind, body] : requests)
            EXPECT_FALSE(ask(request, kind, body.isNothing() ? Value::record() : body).has("RetCode"))
                << messageName(request);
        // Six times ten makes 60 turns, then come the three boxes and the reset, in that order.
        // The replies aren't checked, so a refusal here goes unnoticed.
        for (int turn = 0; turn < 6; ++turn)
            ask(WS_ActivityGm_LocalTurntable_Req, "LocalTurntable", Value::record({{"Count", 10}}));
        for (int box = 1; box <= 3; ++box)
            ask(WS_ActivityGm_GetLocalTurntableBox_Req, "LocalTurntable", Value::record({{"Index", box}}));
        ask(WS_ActivityGm_ResetLocalTurntable_Req, "LocalTurntable");
    }

    /// Every row that says so, and what the player has earned besides. Answers how many there were.
    int takeAllThatWaits() {
        // Each line gives the request that takes an award, the kind of activity and the list whose
        // rows carry a State. A kind that isn't listed here isn't taken by the loop below.
        constexpr std::tuple<MessageId, const char*, const char*> kRows[] = {
            {WS_ActivityGm_RechargeSum_Req, "RechargeSum", "RechargeList"},
            {WS_ActivityGm_RechargeSingle_Req, "RechargeSingle", "RechargeList"},
            {WS_ActivityGm_RechargeDaily_Req, "RechargeDaily", "DayList"},
            {WS_ActivityGm_ConsumSum_Req, "ConsumSum", "ConsumList"},
            {WS_ActivityGm_LoginDailySum_Req, "LoginDailySum", "DayList"},
            {WS_ActivityGm_GetBarDrawGift_Req, "BarDrawGift", "DrawList"},
            {WS_ActivityGm_GetCollectHeroGift_Req, "CollectHeroGift", "CollectList"},
            {WS_ActivityGm_ScratchGetAward_Req, "ScratchCard", "ScratchPrize"},
            {WS_ActivityGm_InfiniteGiftTarget_Req, "InfiniteGift", "TargetList"},
            {WS_ActivityGm_GetPrivilegeDrawBox_Req, "PrivilegeDraw", "BoxsState"},
            {WS_ActivityGm_GetRobTreasureBox_Req, "RobTreasure", "BoxsState"},
            {WS_ActivityGm_GetLocalTurntableBox_Req, "LocalTurntable", "BoxsState"},
        };
        int taken = 0;
        const auto take = [&](MessageId request, const char* kind, const Value& body) {
            // A refusal fails the test but doesn't stop it, and the award is counted all the same.
            EXPECT_EQ(refusal(ask(request, kind, body)), EErrorCode{}) << messageName(request);
            ++taken;
        };
        for (const auto& [request, kind, list] : kRows) {
            // A copy, because each take changes the player's data while the loop is still going
            // through the rows.
            const Value rows = all()[kind][0][list];
            for (const Value& row : rows.items()) {
                if (readAs<ClaimState>(row["State"]) != ClaimState::Waiting) continue;
                Value body = Value::record();
                // Requests name their row by different members, so whatever the request can send
                // and the row has is copied over. A consumption step that asks for 200 diamonds is
                // thus taken with Diamond 200.
                for (const char* name : {"Index", "Day", "Diamond", "Count"})
                    if (requestInfo(request).sends(name) && row.has(name)) body.set(name, row[name]);
                take(request, kind, body);
            }
        }
        // This one is asked for without looking at a State, so the player must have a level of the
        // seven days to take. It is part of the count, which is therefore at least 1.
        take(WS_ActivityGm_SevenDaysLevelAward_Req, "SevenDays", Value::record({{"Level", 1}}));
        return taken;
    }

    // Read while the fixture is built, before a test moves the clock, so it stays the fixed point
    // from which days are counted. The base that brings the server is already built by then.
    const std::int64_t firstNoon = serverClock.now;
    const Value shipped = writtenActivities();
    // Begins as a copy of shipped, which must therefore be declared before it.
    Value written = shipped;

private:
    // Members are destroyed in reverse order, so the visitor goes first, then the file in force,
    // and the server's base last. Swapping these two lines would take the file away while the
    // player is still there.
    std::optional<OtherContent> inForce_;
    std::unique_ptr<Visitor> player_;
};

/// The seven days' goods.
constexpr int kHighTrack = 1020098;

// Works on its own copy and runs through the activities of each kind, so the caller's file stays
// as it was.
Value changed(Value file, const std::function<void(Value& activity)>& by) {
    for (auto& [kind, activities] : file.changeMembers())
        for (Value& activity : activitiesIn(activities)) by(activity);
    return file;
}

/// All numbers but those by which things are known, and one row more in each list.
Value mended(Value written, const std::string& name = "") {
    // A member with one of these names is returned untouched with everything below it. They tie a
    // row to what players have stored or ask for; with other values the old and the new player
    // could no longer be compared row by row.
    static const std::set<std::string_view> kNames = {
        "ActId", "Index",  "Day",   "Id",     "GoodsId",  "Type",       "BossId",       "FundCount",
        "Days",  "HeroId", "Level", "Cipher", "HeroList", "TemplateId", "TemplateList", "BallList"};
    if (kNames.contains(name)) return written;
    if (written.isNumber()) return written.number() + 1;
    if (written.isText()) return written.text() + "！";
    // A list that begins with a number is taken for an award, and only its last number, the count,
    // goes up: {1, 0, 500} becomes {1, 0, 501}. Other lists are mended item by item and keep their
    // length.
    const bool isAward = written.isList() && written[0].isNumber();
    if (isAward) written.changeItems().back() = mended(written.items().back());
    if (written.isList() && !isAward)
        for (Value& item : written.changeItems()) item = mended(item);
    if (written.isList()) return written;
    for (auto& [member, value] : written.changeMembers()) value = mended(value, member);
    return written;
}

// One player signs in before the change and comes back after it, another signs in only afterwards.
// Neither has done anything, so both must be told the same for each kind.
TEST_F(WhatOperatorsSet, WhatTheyMendReachesWhoHasSignedInBefore) {
    const std::map<std::string_view, std::function<void(Value&)>> changes = {
        {"numbers and texts", [](Value& activity) { activity = mended(activity); }},
        {"prices and awards",
         [](Value& activity) {
             for (auto& [name, rows] : activity.changeMembers()) {
                 if (name == "Hidden" || !rows.isList() || !rows[0].isRecord()) continue;
                 for (Value& row : rows.changeItems()) row = mended(row);
             }
         }},
        {"rows",
         [](Value& activity) {
             // At most one row goes from each list, and never the last one left. The ItemList is
             // spared, since a PrivilegeDraw with a prize too few makes the server warn.
             for (auto& [name, rows] : activity.changeMembers())
                 if (rows.isList() && rows.size() > 1 && rows[0].isRecord() && name != "ItemList")
                     rows.changeItems().pop_back();
         }},
        {"ends", [](Value& activity) { activity.set("Days", Value::list({0, 9})); }},
    };
    for (const auto& [name, change] : changes) {
        SCOPED_TRACE(name);
        write(shipped);
        // The first letter of the change makes the name, so the changes need different initials.
        // With the same one twice, the "new" player would be somebody who has been here before.
        enter(fmt::format("old{}", name.front()));
        write(changed(shipped, change));
        comeBack();
        // Has to be a copy: the next enter drops the player whose data all() refers to.
        const Value known = all();
        enter(fmt::format("new{}", name.front()));
        for (const auto& [kind, activities] : all().members()) EXPECT_EQ(known[kind], activities) << kind;
    }
}

TEST_F(WhatOperatorsSet, AStepThatAsksForMoreStaysReachedAndPaysOnce) {
    enter();
    reportDeed(role(), Deed::SpendDiamonds, 1100);
    const auto claim = [&](int diamonds) {
        return refusal(ask(WS_ActivityGm_ConsumSum_Req, "ConsumSum", Value::record({{"Diamond", diamonds}})));
    };
    EXPECT_EQ(claim(200), EErrorCode{});
    // Each step now asks for 500 more: 200 becomes 700, 1000 becomes 1500 and so on. With 1100
    // spent, the first is taken already and must not pay again, the second was reached under the
    // old number and still pays, and 3500 was never reached.
    change("ConsumSum", [](Value& activity) {
        for (Value& step : activity.member("ConsumList").changeItems())
            step.set("Diamond", step["Diamond"].integer() + 500);
    });
    comeBack();
    EXPECT_EQ(claim(700), EErrorCode::AwardTaken);
    EXPECT_EQ(claim(1500), EErrorCode{}) << "1000 were enough";
    EXPECT_EQ(claim(3500), EErrorCode::TaskNotDone);
}

TEST_F(WhatOperatorsSet, WhatWasReachedStaysWhileTheyCantBeReadAndAfterwards) {
    enter();
    playALot();
    const Value reached = all();
    comeBack();
    // Coming back under an unchanged file must alter nothing. This is settled first, so that a
    // difference further down can only come from the unreadable file or the new day.
    for (const auto& [kind, activities] : reached.members())
        EXPECT_EQ(writeJson(all()[kind]), writeJson(activities));
    write(std::nullopt);
    comeBack();
    EXPECT_EQ(all(), reached);
    EXPECT_TRUE(
        ask(WS_ActivityGm_CipherBox_Req, "CipherBox", Value::record({{"Cipher", Value::list({1, 5, 4, 2})}}))
            .has("RetCode"))
        << "no try is lost on a code that nobody knows";
    toDay(2);
    const auto expectLasting = [&] {
        // From the second day on only these kinds are compared as a whole, first without a
        // readable file and then with the shipped one again. What they hold must outlast the
        // change of day in both cases.
        for (const char* kind :
             {"Fund", "ItemExchange", "LimitTimeShop", "JiZiYouLi", "ConsumSum", "RechargeSum",
              "PrivilegeDraw", "LocalTurntable", "InfiniteGift", "ScratchCard"})
            EXPECT_EQ(all()[kind], reached[kind]) << kind;
    };
    expectLasting();
    write(shipped);
    comeBack();
    expectLasting();
}

/// They were saved with the wheel's rounds in its boxes alone, or played on by such a version.
TEST_F(WhatOperatorsSet, RolesAndFilesOfEarlierVersionsGoOn) {
    enter();
    playALot();
    const Value reached = all();
    Value wheel = reached["LocalTurntable"];
    EXPECT_EQ(wheel[0]["BoxsState"][0]["NeedTm"].integer(), 55);
    // Whether the wheel was stored with nothing or with 0 as its RoundStart, signing in must give
    // back the same wheel as before. The value thus has to be found again from the rest of the
    // record.
    for (const Value& start : {Value(), Value(0)}) {
        wheel.changeItems()[0].set("RoundStart", start);
        role().game.store("ActivityGm.LocalTurntable", wheel);
        comeBack();
        EXPECT_EQ(all()["LocalTurntable"], reached["LocalTurntable"]);
    }
    change("LimitTimeForce", [](Value& force) {
        // The award is copied into Hidden before it is removed, so nothing is lost from the file.
        // The 3 is a trap: the old player keeps the count already stored, and a new one begins
        // with FightLimit, not with the file's number.
        force.set("Hidden", Value::record({{"FightAward", force["FightAward"]}})).remove("FightAward");
        force.set("LeftCount", 3);
    });
    comeBack();
    EXPECT_EQ(all()["LimitTimeForce"], reached["LimitTimeForce"]);
    enter("new");
    EXPECT_EQ(all()["LimitTimeForce"][0]["LeftCount"], all()["LimitTimeForce"][0]["FightLimit"]);
}

TEST_F(WhatOperatorsSet, AFileThatNobodyCanHaveMeantEndsNothing) {
    // The name gets an "s" at its end, so JiZiYouLi becomes JiZiYouLis with the same content. The
    // member is copied before it is removed, since it is needed again under the new name.
    const auto misspelt = [](Value file, const char* name) {
        const Value member = file[name];
        file.remove(name);
        return file.set(fmt::format("{}s", name), member);
    };
    // Read before the first other content is in force, so it is the real welfare file that the
    // cases below are made from.
    const Value welfare = *kWelfareFile.content();
    const std::pair<Value, Value> files[] = {
        {misspelt(shipped, "JiZiYouLi"), misspelt(welfare, "DailySign")},
        {Value::list(), Value::list()},
        {Value(), Value()},
        {Value::record(), Value::record()},
        {shipped, Value::record({{"Tili", welfare["Tili"]}})},
        {shipped, Value::record({{"DailySign", Value::record({{"HeroTid", 2005}})}})},
    };
    enter();
    Role::add(role().game.BagItemList, 2043003, 99);
    ask(WS_ActivityAct_DailySign_Req);
    const Value kinds = all();
    allowWarnings("config/localserver/");
    // The player has signed once on day 1. Each of the six pairs moves on by one day and signs
    // once more, so the count must equal the day: 2 after the first pair, 7 after the last. A
    // smaller number would mean that the days were begun anew.
    int day = 1;
    for (const auto& [activities, daily] : files) {
        write(activities);
        const OtherContent other(kWelfareFile, daily);
        comeBack();
        toDay(++day);
        EXPECT_EQ(all().size(), kinds.size());
        EXPECT_EQ(possessionsOf(role())["item 2043003"], 99);
        EXPECT_EQ(refusal(ask(WS_ActivityAct_DailySign_Req)), EErrorCode{});
        EXPECT_EQ(role().game["ActivityAct"]["DailySign"]["SignCount"].integer(), day);
    }
}

TEST_F(WhatOperatorsSet, WhoHasBoughtTheFundIsPaid) {
    const auto buy = [&](const std::string& name) {
        enter(name);
        role().game.BaseInfo.VipLevel = 2;
        role().game.BaseInfo.Level = 20;
        role().earn(Diamond, 1000);
        ask(WS_ActivityGm_FundBuy_Req);
        EXPECT_EQ(first<Fund>("Fund").BuyState, 1);
    };
    const auto isPaid = [&](int level) {
        return !ask(WS_ActivityGm_FundAward_Req, "", Value::record({{"Level", level}})).has("RetCode");
    };
    // Days 0 to 2 cover the first two days, so by day 30 the fund is long over. A buyer must still
    // be paid level by level, with nothing sent by mail, and the fund goes only once its last
    // level is taken.
    change("Fund", [](Value& fund) { fund.set("Days", Value::list({0, 2})); });
    buy("ends");
    EXPECT_TRUE(isPaid(10));
    toDay(30);
    EXPECT_EQ(mailedFrom("成长基金"), 0);
    EXPECT_TRUE(isPaid(20));
    EXPECT_FALSE(isPaid(30)) << "not reached yet";
    role().game.BaseInfo.Level = 90;
    for (const int level : {30, 40, 50, 60, 70, 80}) EXPECT_TRUE(isPaid(level)) << level;
    comeBack();
    EXPECT_TRUE(first<Fund>("Fund").GmBaseInfo.isGoneAt(serverTime())) << "nothing is left in it";

    // The second buyer needs the first day again, because the clock still stands at day 30.
    serverClock.now = firstNoon;
    write(shipped);
    buy("leaves the file");
    EXPECT_TRUE(isPaid(10));
    // Here the fund leaves the file altogether, so its levels can't be asked for any more. What is
    // left after level 10 comes by mail instead, 9500 diamonds, and signing in again must not send
    // it twice.
    written.remove("Fund");
    written.remove("FundWelfare");
    write(written);
    comeBack();
    EXPECT_FALSE(all().has("Fund"));
    EXPECT_EQ(mailedFrom("成长基金"), 9500);
    comeBack();
    EXPECT_EQ(mailedFrom("成长基金"), 9500) << "once";
}

/// The order was accepted before the operators took away what it was for.
TEST_F(WhatOperatorsSet, WhatWasOrderedComesAfterItHasLeftTheFile) {
    constexpr int kCard = 190001;
    enterWithLevels(5);
    // The time of the order is kept while the seven days are still in the file. Passed to deliver
    // an hour later, it shows which season the order was for.
    const std::int64_t ordered = serverTime();
    written.remove("SevenDays");
    written.remove("SigniaCard");
    write(written);
    serverClock.now += kHour;
    comeBack();
    // Counted only after coming back, since losing the seven days may itself bring a mail. Just
    // the one from the late delivery is to be seen.
    const std::size_t mails = mailsOfKind(role(), kMailOfLeftAwards).size();
    deliver(role(), g_VipShopTable.getOrEmpty(kHighTrack), PaidWith::Money, ordered);
    EXPECT_EQ(mailsOfKind(role(), kMailOfLeftAwards).size(), mails + 1) << "the bought track's five levels";
    deliver(role(), g_VipShopTable.getOrEmpty(kCard), PaidWith::Money, ordered);
    EXPECT_EQ(refusal(ask(WS_ActivityAct_SigniaCard_Req)), EErrorCode{});

    written.set("SevenDays", Value(shipped["SevenDays"]));
    // Another ActId makes it another season. An order without an earlier time belongs to this one:
    // it opens the track and sends no mail.
    change("SevenDays", [](Value& next) { next.set("ActId", 1371); });
    comeBack();
    deliver(role(), g_VipShopTable.getOrEmpty(kHighTrack));
    EXPECT_EQ(all()["SevenDays"][0]["ActiveState"].integer(), 1);
    EXPECT_EQ(mailsOfKind(role(), kMailOfLeftAwards).size(), mails + 1)
        << "what is ordered now is for the next";
}

TEST_F(WhatOperatorsSet, WhatWasOrderedIsPaidOnceWhereItHasComeBack) {
    enterWithLevels(5);
    const std::int64_t ordered = serverTime();
    written.remove("SevenDays");
    write(written);
    serverClock.now += kHour;
    comeBack();
    // It returns with the same ActId, so the late order finds its own season again. The track is
    // opened there, and a mail on top of it would pay twice.
    write(shipped);
    comeBack();
    const std::size_t mails = mailsOfKind(role(), kMailOfLeftAwards).size();
    deliver(role(), g_VipShopTable.getOrEmpty(kHighTrack), PaidWith::Money, ordered);
    EXPECT_EQ(first<SevenDays>("SevenDays").ActiveState, 1);
    EXPECT_EQ(mailsOfKind(role(), kMailOfLeftAwards).size(), mails);
}

TEST_F(WhatOperatorsSet, AnActivityThatBeginsDuringADayCountsTheDay) {
    written.remove("LoginDailySum");
    write(written);
    enter();
    written.set("LoginDailySum", shipped["LoginDailySum"]);
    write(written);
    // The player was already in today when the activity began, so day 1 counts on coming back. The
    // second return on the same day must add nothing: day 2 then makes 2, not 3.
    comeBack();
    EXPECT_EQ(first<GmSteps>("LoginDailySum").Count, 1);
    comeBack();
    toDay(2);
    EXPECT_EQ(first<GmSteps>("LoginDailySum").Count, 2);

    const auto priceInShop = [&] {
        return readAward(ask(WS_Shop_GetShopItems_Req)["RetData"]["AllShopInfo"]["AllShopList"][0]["ItemList"]
                                                      [0]["Price"])
            .awardCount;
    };
    // Taken while the discount isn't yet in force. Afterwards the first item of the first shop
    // must cost half as much.
    const int full = priceInShop();
    change("DiscountShop", [](Value& shop) { shop.set("Days", Value::list({0, 7})); });
    comeBack();
    EXPECT_EQ(priceInShop(), full / 2);
}

TEST_F(WhatOperatorsSet, TheDailyWelfareIsWhatTheySayTodayAndTheDaysArePlayers) {
    const auto told = [&] { return role().game["ActivityAct"]; };
    enter();
    ask(WS_ActivityAct_DailySign_Req);
    const Value before = told();
    {
        // Holds only within these braces. Were it still in force below, there would be no content
        // to take the mended file from.
        const OtherContent unreadable(kWelfareFile, std::nullopt);
        toDay(2);
        EXPECT_EQ(refusal(ask(WS_ActivityAct_DailySign_Req)), EErrorCode{});
        EXPECT_EQ(told()["Tili"].size(), before["Tili"].size());
        EXPECT_EQ(told()["CrazyAnswer"]["AwardList"], before["CrazyAnswer"]["AwardList"]);
    }
    Value mended = *kWelfareFile.content();
    Value& awards = mended.member("DailySign").member("SignAward");
    // The awards are counted from 0, so index 2 is the third signing, the one on day 3 after those
    // of days 1 and 2. The diamonds are read after the day has changed, so that only the 777 lie
    // between.
    awards.changeItems()[2] = Value::list({Diamond, 0, 777});
    const OtherContent other(kWelfareFile, mended);
    toDay(3);
    const double held = diamonds();
    EXPECT_EQ(refusal(ask(WS_ActivityAct_DailySign_Req)), EErrorCode{});
    EXPECT_EQ(diamonds(), held + 777);
    EXPECT_EQ(told()["DailySign"]["SignCount"].integer(), 3);
}

TEST_F(WhatOperatorsSet, NothingAskedForIsReachedAtOnce) {
    constexpr std::string_view kPaid[] = {"RechargeSum",    "RechargeDailySum", "RechargeSingle", "ConsumSum",
                                          "ConsumDailySum", "BarDrawGift",      "CollectHeroGift"};
    for (const std::string_view name : kPaid) {
        const GmStepKind& kind = gmStepKind(name);
        Value& activity = written.member(name).changeItems()[0];
        for (auto& [list, rows] : activity.changeMembers())
            if (list.ends_with("List") && rows[0].has("AwardList"))
                for (const char* step : {"Diamond", "Count"})
                    if (rows[0].has(step)) rows.changeItems()[0].set(step, 0);
        // The kind holds pointers to members: steps picks the list within GmSteps, step the number
        // within a row. The check makes sure that the 0 has landed in the number the kind names,
        // since the loop above only tries likely names.
        EXPECT_EQ((readAs<GmSteps>(activity).*kind.steps).front().*kind.step, 0);
    }
    written.member("RechargeDaily").changeItems()[0].set("NeedDiamond", 0);
    write(written);
    enter();
    for (const int day : {1, 2}) {
        toDay(day);
        for (const std::string_view name : kPaid)
            EXPECT_EQ((first<GmSteps>(name).*gmStepKind(name).steps).front().State, ClaimState::Waiting)
                << name;
        // A day of recharging differs from the steps above: needing 0 diamonds isn't enough, there
        // must be a recharge. Day 2 therefore begins with 1 and has 2 after a single diamond.
        EXPECT_EQ(first<GmSteps>("RechargeDaily").Count, day - 1);
        reportDeed(role(), Deed::Recharge, 1);
        EXPECT_EQ(first<GmSteps>("RechargeDaily").Count, day) << "any recharge";
    }
}

TEST_F(WhatOperatorsSet, ADayOfRechargingThatTheyBringBackHasOnlyWhatWasRechargedOnIt) {
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"over",
         [&] { change("RechargeDaily", [](Value& daily) { daily.set("Days", Value::list({0, 1})); }); }},
        {"taken out", [&] { written.remove("RechargeDaily"), write(written); }},
    };
    for (const auto& [name, end] : ends) {
        SCOPED_TRACE(name);
        serverClock.now = firstNoon;
        // Also sets written back to the whole file, which the former round left changed.
        write(shipped);
        enter(name);
        reportDeed(role(), Deed::Recharge, 70);
        end();
        comeBack();
        toDay(3);
        reportDeed(role(), Deed::Recharge, 6);
        write(shipped);
        comeBack();
        reportDeed(role(), Deed::Recharge, 6);
        // The 70 of day 1 made that day count. On day 3 there are 6 and 6, which is too little; if
        // the 70 were added, 82 would be enough and this would be 2. With 60 more the day has 72
        // of its own and counts.
        EXPECT_EQ(first<GmSteps>("RechargeDaily").Count, 1);
        reportDeed(role(), Deed::Recharge, 60);
        EXPECT_EQ(first<GmSteps>("RechargeDaily").Count, 2);
    }
}

TEST_F(WhatOperatorsSet, TheSeasonThatRunsComesFirst) {
    for (const char* kind :
         {"PrivilegeDraw", "InfiniteGift", "LocalTurntable", "LimitTimeCatcher", "SevenDays"}) {
        Value& seasons = written.member(kind);
        Value next = seasons[0];
        next.set("ActId", next["ActId"].integer() + 1000)
            .set("Days", Value::list({2, 9}))
            .remove("ShownDays");
        seasons.push(next);
        // The first number is the days gone since the start, the second is no longer included: {0,
        // 2} runs on days 1 and 2, {2, 9} on days 3 to 9. On day 3 the first season is over but
        // still shown until day 5, and the running one must come before it.
        seasons.changeItems()[0].set("Days", Value::list({0, 2})).set("ShownDays", Value::list({0, 5}));
    }
    write(written);
    enter();
    for (const int day : {1, 2, 3, 9}) {
        toDay(day);
        for (const char* kind :
             {"PrivilegeDraw", "InfiniteGift", "LocalTurntable", "LimitTimeCatcher", "SevenDays"})
            EXPECT_TRUE(first<GmActivity>(kind).GmBaseInfo.isRunningAt(serverTime()))
                << kind << " on day " << day;
    }
}

TEST_F(WhatOperatorsSet, PlayersCanUseWhateverTheySet) {
    // Shared by the kinds, so that no id comes twice. The very first activity gets 0, which must
    // work like any other id.
    int lastId = 0;
    const std::map<std::string_view, std::function<void(Value & activities)>> changes = {
        {"always on",
         [](Value& activities) {
             for (Value& activity : activitiesIn(activities)) activity.remove("Days");
         }},
        {"numbered from 0",
         [&](Value& activities) {
             for (Value& activity : activitiesIn(activities)) activity.set("ActId", lastId++);
         }},
        {"named",
         [](Value& activities) {
             for (Value& activity : activitiesIn(activities))
                 activity.set("ActId", "season-" + activity["ActId"].text());
         }},
        {"behind one that is over",
         [](Value& activities) {
             // Kinds that aren't written as a list can't have a second activity and stay as they
             // are. In the others a season that ended before day 1 is put in front, and the
             // requests work only if players are told the running one first.
             if (!activities.isList()) return;
             Value last = activities[0];
             last.set("ActId", last["ActId"].integer() + 1000).set("Days", Value::list({-3, -1}));
             activities.changeItems().insert(activities.changeItems().begin(), last);
         }},
    };
    for (const auto& [name, change] : changes) {
        SCOPED_TRACE(name);
        written = shipped;
        for (auto& [kind, activities] : written.changeMembers()) change(activities);
        write(written);
        // The lengths of the four names differ, and so do the players.
        enter(fmt::format("player{}", name.size()));
        playALot();
        takeAllThatWaits();
    }
}

TEST_F(WhatOperatorsSet, WhatIsOverButShownCanBeTaken) {
    // On day 2 everything is over but shown until day 3. What was reached can still be taken then,
    // while a new purchase is refused.
    for (auto& [kind, activities] : written.changeMembers())
        for (Value& activity : activitiesIn(activities))
            activity.set("Days", Value::list({0, 1})).set("ShownDays", Value::list({0, 3}));
    write(written);
    enter();
    playALot();
    toDay(2);
    EXPECT_GT(takeAllThatWaits(), 12);
    EXPECT_EQ(refusal(ask(WS_ActivityGm_LimitTimeShop_Req, "LimitTimeShop",
                          Value::record({{"Index", 1}, {"Count", 1}}))),
              EErrorCode::ActivityOver);
}

TEST_F(WhatOperatorsSet, AWheelWithoutAnEndGoesOnWithoutPayingItsPlaces) {
    // Without Days the wheel has no end at which its places could be paid. The list of places must
    // still be there, with more than one row.
    change("LocalTurntable", [](Value& wheel) { wheel.remove("Days"); });
    enter();
    playALot();
    EXPECT_GT(ask(WS_ActivityGm_LocalTurntableRank_Req)["RetData"]["RankList"].size(), 1U);
    toDay(3);
    EXPECT_FALSE(first<GmDraw>("LocalTurntable").IsRankPaid);
}

TEST_F(WhatOperatorsSet, WhatPlayersWouldMissIsToldAsTheServerStarts) {
    written.member("LoginDailySum")
        .changeItems()[0]
        .member("DayList")
        .changeItems()[0]
        .set("AwardList",
             Value::list({Value::list({1, 0, 0}), Value::list({1, 0, 7e9}), Value::list({21, 77777, 1})}));
    written.member("PrivilegeDraw").changeItems()[0].member("ItemList").changeItems().pop_back();
    written.member("DirectGift").push(written["DirectGift"][0]);
    written.set("RechargeSums", written["RechargeSum"]);
    // The warnings have to be expected before the file is written, because writing it is what
    // brings them. The number behind each kind is the ActId.
    expectWarning("LoginDailySum 261: it gives 0");
    expectWarning("LoginDailySum 261: it gives 7000000000");
    expectWarning("LoginDailySum 261: no item 77777");
    expectWarning("PrivilegeDraw 402: no prize 14 of 14");
    expectWarning("DirectGift 251: another one has this id");
    expectWarning("no feature knows RechargeSums");
    write(written);
}

TEST_F(WhatOperatorsSet, TwoThousandMillionsComeWhole) {
    // Just below 2,147,483,647, the most that a signed 32-bit number holds. Added to gold already
    // held, it could pass that limit, so the sum is compared as a double.
    constexpr double kMuch = 2'100'000'000;
    change("LoginDailySum", [](Value& activity) {
        activity.member("DayList").changeItems()[0].set(
            "AwardList", Value::list({Value::list({1, 0, kMuch}), Value::list({21, 2040002, kMuch})}));
    });
    enter();
    const double gold = role().game.Wealth[Gold];
    EXPECT_EQ(refusal(ask(WS_ActivityGm_LoginDailySum_Req, "LoginDailySum", Value::record({{"Day", 1}}))),
              EErrorCode{});
    EXPECT_EQ(role().game.Wealth[Gold], gold + kMuch);
    comeBack();
    EXPECT_GT(role().game.BagItemList.find(2040002)->Count, 1'000'000'000) << "as many as can be saved";
}

TEST_F(WhatOperatorsSet, NobodyBuysMoreAtOnceThanCanBeCounted) {
    change("LimitTimeShop", [](Value& shop) {
        Value& goods = shop.member("GoodsList").changeItems()[0];
        goods.set("SalePrice", 10)
            .set("LimitNum", 0)
            .set("AwardList", Value::list({Value::list({1, 0, 500'000})}));
    });
    enter();
    // A million diamonds at 10 each would pay for 100,000 pieces, so the refusal of one too many
    // is meant to come from the count and not from an empty purse.
    role().earn(Diamond, 1e6);
    const int most = readAs<GmExchange::Offer>(all()["LimitTimeShop"][0]["GoodsList"][0]).mostAtOnce();
    const auto buy = [&](int count) {
        return refusal(ask(WS_ActivityGm_LimitTimeShop_Req, "LimitTimeShop",
                           Value::record({{"Index", 1}, {"Count", count}})));
    };
    const double before = role().game.Wealth[Gold];
    EXPECT_EQ(buy(most + 1), EErrorCode::IllegalRequest);
    EXPECT_EQ(buy(most), EErrorCode{});
    // The factor is a double, so the expected sum can't overflow as a product of integers might.
    EXPECT_EQ(role().game.Wealth[Gold], before + 500'000.0 * most);

    change("LimitTimeShop", [](Value& shop) {
        shop.member("GoodsList").changeItems()[0].set("AwardList", Value::list({Value::list({1, 0, 2e9})}));
    });
    comeBack();
    EXPECT_EQ(buy(1), EErrorCode{}) << "one is never too much";
}

// --- over each change -----------------------------------------------------------------------------------

/// As many times as much of each award.
Value withAwards(Value written, int times) {
    // An award is known by its shape, three entries with a number at the end: {1, 0, 500} twice is
    // {1, 0, 1000}. Longer and shorter lists are searched for awards within them.
    if (written.isList() && written.size() == 3 && written[2].isNumber())
        written.changeItems()[2] = written[2].integer() * times;
    else if (written.isList())
        for (Value& item : written.changeItems()) item = withAwards(item, times);
    else if (written.isRecord())
        for (auto& [name, member] : written.changeMembers())
            if (member.isTable() && name != "Days" && name != "ShownDays" && name != "Hidden")
                member = withAwards(member, times);
    return written;
}

/// All steps ask for that much more.
Value withSteps(Value written, int times) {
    for (auto& [name, member] : written.changeMembers()) {
        if (name == "NeedDiamond") member = member.integer() * times;
        // Only lists whose first row has an AwardList hold steps. Twice as much turns a row's 200
        // diamonds into 400, while its award stays the same.
        if (!member.isList() || !member[0].has("AwardList")) continue;
        for (Value& row : member.changeItems())
            for (const char* asked : {"Diamond", "Count", "NeedTm"})
                if (row.has(asked)) row.set(asked, row[asked].integer() * times);
    }
    return written;
}

// A life is played from a kept moment, with the files of one change coming into force on the way,
// and what the player owns at the end is compared with another run from the same moment.
class OverEachChange : public WhatOperatorsSet {
protected:
    /// Whoever comes back finds one of these after another.
    using Files = std::vector<Value>;
    const Value file = [this] {
        Value ends = shipped;
        // The funds end after day 14, so the walk to the end, which goes on from day 16, has their
        // end behind it in each life.
        for (const char* fund : {"Fund", "FundWelfare"}) ends.member(fund).set("Days", Value::list({0, 14}));
        return ends;
    }();
    // One entry has to stay: a wholly empty file counts as a mistake and ends nothing, as an
    // earlier test shows. With the notice alone, the activities are really taken out.
    const Value nothing = Value::record({{"Notice", file["Notice"]}});
    const std::map<std::string, Files> changes = {
        {"more awards", {changed(file, [](Value& activity) { activity = withAwards(activity, 2); })}},
        {"fewer rows",
         {changed(file,
                  [](Value& activity) {
                      for (auto& [name, rows] : activity.changeMembers())
                          if (rows.size() > 1 && rows[0].has("AwardList")) rows.changeItems().pop_back();
                  })}},
        {"over by now",
         {changed(file,
                  [](Value& activity) {
                      activity.set("Days", Value::list({0, 1})).set("ShownDays", Value::list({0, 1}));
                  })}},
        {"taken out", {nothing}},
        {"taken out for an hour", {nothing, file}},
        {"next season",
         {changed(file, [](Value& activity) { activity.set("ActId", activity["ActId"].integer() + 1000); })}},
        {"more asked for", {changed(file, [](Value& activity) { activity = withSteps(activity, 2); })}},
    };

    /// Everybody's life goes on from the same moment.
    void start(int day) {
        write(file);
        enter();
        toDay(day);
    }
    void keep() { kept_ = role(), since_ = serverTime(); }
    // File, clock and role go back together. If one of them stayed behind, the two lives would
    // begin differently and the comparison would show that instead of the change.
    void goBack() {
        write(file);
        serverClock.now = since_;
        goBackTo(kept_, role());
    }
    void findInForce(const Value& next, std::int64_t after = kHour) {
        // The clock moves first, so the file comes into force at the later time, and the player
        // finds it on coming back.
        serverClock.now += after;
        write(next);
        comeBack();
    }
    /// With all that comes by mail.
    Possessions inTheEnd() {
        for (const int day : {8, 9, 16, 17, 40, 41}) {
            toDay(day);
            // The list is emptied before its awards are given, so no mail is counted on two days.
            // Giving them makes it the same whether something came at once or by mail.
            const auto mails = std::exchange(kMailbox.of(role()).MailList, {});
            for (const MailEntry& mail : mails) giveAwards(role(), readAwards(mail.AwardList));
        }
        return possessionsOf(role());
    }

private:
    Role kept_;
    std::int64_t since_ = 0;
};

TEST_F(OverEachChange, WhatWasOrderedComesOnce) {
    start(2);
    std::map<int, Value> orders;
    for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
        const Value order = ask(WS_Vip_CreateOrder_Req, "", Value::record({{"GoodsId", goods.id}}));
        // Goods that can't be ordered now are left out. The orders are made before the moment is
        // kept, so they belong to the role to which each life goes back.
        if (!order.has("RetCode")) orders[goods.id] = order["RetData"]["GameOrderId"];
    }
    EXPECT_GT(orders.size(), 50U);
    keep();
    const auto pay = [&](const std::map<int, Value>& which) {
        for (const auto& [goodsId, order] : which)
            EXPECT_EQ(refusal(ask(WS_Vip_VerifyOrder_Req, "", Value::record({{"GameOrderId", order}}))),
                      EErrorCode{});
        EXPECT_EQ(refusal(ask(WS_Vip_SuccessOrder_Req)), EErrorCode{});
    };
    const auto expectTheSameLate = [&](const std::map<int, Value>& which, std::int64_t pause) {
        for (const auto& [name, files] : changes) {
            if (name == "more awards" && pause == kDay) continue;  // the first day's have come by then
            // The two lives differ only in when the orders are paid: before the files change or
            // after. The same files and pauses pass in both.
            const auto paid = [&](bool isLate) {
                goBack();
                if (!isLate) pay(which);
                for (const Value& next : files) findInForce(next, pause);
                if (isLate) pay(which);
                return inTheEnd();
            };
            EXPECT_THAT(difference(paid(true), paid(false)), IsEmpty())
                << name << ", " << which.size() << " orders, after " << pause / kHour << " hours";
        }
    };
    constexpr int kSmallCoins = 1000060;
    expectTheSameLate(orders, kHour);
    expectTheSameLate({{kSmallCoins, orders[kSmallCoins]}}, kDay);
}

TEST_F(OverEachChange, WhatHasCountedCountsOnce) {
    start(4);
    keep();
    const auto play = [&](int times, int turns) {
        doEverything(times);
        Value wheel = all()["LocalTurntable"];
        // While the wheel is out of the file there is nothing to turn. Otherwise the turns are
        // added to the stored total directly, without asking for draws.
        if (!wheel.isList()) return;
        wheel.changeItems()[0].set("TotalTimes", wheel[0]["TotalTimes"].integer() + turns);
        role().game.store("ActivityGm.LocalTurntable", wheel);
    };
    for (const int times : {70, 7000}) {
        const auto played = [&](const Files& files, bool isGoingOn) {
            goBack();
            play(times, 30);
            takeAllThatWaits();
            for (const Value& next : files) findInForce(next);
            if (isGoingOn) play(times, 20);
            findInForce(file);
            // With the full file back, so much is done that the steps are reached in both lives. A
            // difference can then only come from something paid twice or lost on the way.
            play(times, 1'000'000);
            return inTheEnd();
        };
        for (const auto& [name, files] : changes) {
            if (name == "next season") continue;  // in which all counts anew
            // Under these two nothing can count in between, while the unchanged life would go on
            // counting. The middle play is therefore left out of both.
            const bool isGoingOn = !std::set<std::string>{"over by now", "taken out"}.contains(name);
            // As many files as the change has, so that equally many hours pass: two for the one
            // that is taken out for an hour, one for the others.
            const Files unchanged(files.size(), file);
            EXPECT_THAT(difference(played(files, isGoingOn), played(unchanged, isGoingOn)), IsEmpty())
                << name << ", after " << times;
        }
    }
}

}  // namespace
