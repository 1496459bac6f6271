/*
 * Checks how a legion is run: offices, expulsions, applications, renaming and the daily welfare.
 * liubei sends requests to a server that runs inside the test, refusal() reduces each answer to
 * its error code, and legion() then shows what the server did to the legion itself. Some tests
 * also change that state directly, to reach cases that would take long to play. Time moves when a
 * test adds to clock, so cooldowns and daily limits can be crossed at will.
 */
#include "localserver/Cast.h"
#include "localserver/ServerTime.h"
#include "localserver/legion/Legion.h"
#include "protocol/common/Messages.h"
#include "protocol/legion/Messages.h"
#include "tests/localserver/TwoPlayers.h"

namespace {

using namespace MSG_ID;
using enum ELegionOffice;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

/// A veteran who leads a legion.
class LegionPeopleTest : public testing::Test, public FreshServer {
protected:
    Legion& legion() { return kLegion.of(liubei.role()); }
    static Value of(const ToldId& playerId) { return Value::record({{"PlayerId", playerId}}); }
    static Value named(std::string_view name) { return Value::record({{"LegionName", name}}); }
    EErrorCode refusal(MessageId request, const Value& body = Value::record()) {
        // Qualified, because this class has a refusal() of its own and isn't derived from
        // TwoPlayersTest.
        return TwoPlayersTest::refusal(liubei.ask(request, body));
    }
    EErrorCode appoint(const ToldId& playerId, ELegionOffice office) {
        return refusal(WS_LegionManage_OfficeSet_Req, of(playerId).set("Office", office));
    }
    ToldId plainMember() {
        // Needs a legion with at least one member whose office is Member. The search follows the
        // order of Members, so repeated calls name the same player until that one leaves or rises.
        return std::ranges::find_if(
                   legion().Members,
                   [&](const LegionMember& one) { return legion().officeOf(one.PlayerId) == Member; })
            ->PlayerId;
    }
    double diamonds() { return liubei.role().game.Wealth[ECommonAwardType::Diamond]; }

    ManualServerClock clock;
    // Members are initialised in the order of their declaration, so the server is set to veterans
    // before liubei is constructed. Declared below liubei, this would come too late.
    const Start start_ = server->game().start = Start::Veteran;
    Visitor liubei{*this, "liubei"};
};

TEST_F(LegionPeopleTest, AnOfficeRulesOnlyOverLowerOnes) {
    // Copies, since the handover below takes the adviser out of the list.
    const ToldId member = plainMember(), adviser = legion().Adviser.front(), stranger = 1;
    EXPECT_EQ(appoint(liubei.id(), Member), EErrorCode::LegionOfficeTooLow) << "no legion without a leader";
    EXPECT_EQ(appoint(stranger, Adviser), EErrorCode::IllegalRequest);
    EXPECT_EQ(appoint(member, ELegionOffice{7}), EErrorCode::IllegalRequest);
    EXPECT_EQ(legion().officeOf(member), Member);

    // Naming another leader is a swap: the adviser leaves the Adviser list and liubei enters it.
    EXPECT_EQ(appoint(adviser, Leader), kServed);
    EXPECT_EQ(legion().LeaderId, adviser);
    EXPECT_EQ(legion().officeOf(liubei.id()), Adviser);
    EXPECT_EQ(std::ranges::count(legion().Adviser, adviser), 0);
    const Value managers = liubei.ask(WS_Legion_GetData_Req)["RetData"]["ManagerInfo"];
    EXPECT_EQ(managers["LeaderChangeCD"].whole(), serverTime() + 8 * 3600);

    // As an adviser, liubei can't raise anyone to the same office or send the leader away, but a
    // plain member still ranks below.
    EXPECT_EQ(appoint(member, Adviser), EErrorCode::LegionOfficeTooLow);
    EXPECT_EQ(refusal(WS_LegionManage_Kick_Req, of(adviser)), EErrorCode::LegionOfficeTooLow);
    EXPECT_EQ(refusal(WS_LegionManage_Kick_Req, of(member)), kServed);
    // Without the list liubei is a plain member too, so plainMember() finds nobody of a lower
    // office.
    legion().Adviser.clear();
    EXPECT_EQ(refusal(WS_LegionManage_Kick_Req, of(plainMember())), EErrorCode::LegionOfficeTooLow);
}

TEST_F(LegionPeopleTest, ThreeMembersADayCanBeSentAway) {
    const std::size_t before = legion().Members.size();
    for (int i = 0; i < 3; ++i) EXPECT_EQ(refusal(WS_LegionManage_Kick_Req, of(plainMember())), kServed);
    // Three expulsions have used up the day. The loop runs over a copy, so it doesn't depend on
    // what a request does to the list.
    for (const ToldId& adviser : std::vector(legion().Adviser))
        EXPECT_EQ(refusal(WS_LegionManage_Kick_Req, of(adviser)), EErrorCode::NoLegionExpulsionsLeft);
    EXPECT_THAT(legion().Members, SizeIs(before - 3));
    clock.now += kSecondsADay;
    // The count starts anew with the day. An adviser who is sent away has to lose the office as
    // well.
    const ToldId adviser = legion().Adviser.front();
    EXPECT_EQ(refusal(WS_LegionManage_Kick_Req, of(adviser)), kServed);
    EXPECT_EQ(std::ranges::count(legion().Adviser, adviser), 0);
}

TEST_F(LegionPeopleTest, ApplicantsComeInAsLongAsThereIsRoom) {
    const ToldId first = legion().Applicants.at(0), second = legion().Applicants.at(1);
    EXPECT_EQ(refusal(WS_LegionManage_ApplyPass_Req, of(plainMember())), EErrorCode::LegionApplicantGone);
    const Value answer = liubei.ask(WS_LegionManage_ApplyPass_Req, of(first))["RetData"];
    EXPECT_EQ(answer["LegionApply"].size(), legion().Applicants.size());
    EXPECT_EQ(answer["MemberList"].size(), legion().Members.size());
    EXPECT_EQ(refusal(WS_LegionManage_ApplyPass_Req, of(first)), EErrorCode::LegionApplicantGone);

    // Fills the legion to its limit. The added members can share one PlayerId, as just their
    // number matters here.
    while (std::ssize(legion().Members) < legion().limitOf(ELegionTechType::Member))
        legion().Members.push_back({.PlayerId = 77});
    EXPECT_EQ(refusal(WS_LegionManage_ApplyPass_Req, of(second)), EErrorCode::LegionFull);
    EXPECT_EQ(liubei.ask(WS_LegionManage_ApplyRefuse_Req, of(second))["RetData"].whole(), second);
    EXPECT_EQ(std::ranges::count(legion().Applicants, second), 0);
    // PlayerId 0 refuses everyone who still waits, so the list is empty afterwards.
    liubei.ask(WS_LegionManage_ApplyRefuse_Req, of(0));
    EXPECT_THAT(legion().Applicants, IsEmpty());
}

TEST_F(LegionPeopleTest, PeopleFindANewLegionInTimeAndWaitOnlyWhereTheyMust) {
    foundLegion(liubei.role(), "新军", 1005);
    const auto passTime = [&] {
        clock.now += 180;
        liubei.ask(WS_Common_HeartBeat_Req);
    };
    // This heartbeat brings nobody yet; the one 180 seconds later adds the second member.
    liubei.ask(WS_Common_HeartBeat_Req);
    EXPECT_THAT(legion().Members, SizeIs(1));
    passTime();
    EXPECT_THAT(legion().Members, SizeIs(2));

    const auto terms = [](int level, int confirm) {
        return Value::record({{"LimitLvl", level}, {"Confirm", confirm}});
    };
    for (const Value& senseless : {terms(0, 1), terms(61, 1), terms(20, 2)})
        EXPECT_EQ(refusal(WS_LegionManage_JoinSet_Req, senseless), EErrorCode::IllegalRequest);
    // From here on a newcomer needs level 10 and waits among the applicants, so the members stay
    // at 2.
    EXPECT_EQ(refusal(WS_LegionManage_JoinSet_Req, terms(10, 1)), kServed);
    // Takes the notices that came so far, so that the count below is about the new applicant.
    liubei.hear(WS_SyncData_Ntf);
    passTime();
    EXPECT_THAT(legion().Members, SizeIs(2));
    ASSERT_THAT(legion().Applicants, SizeIs(1));
    EXPECT_GE(findInCast(legion().Applicants.front())->BaseInfo.Level, 10);
    const auto notices = liubei.hear(WS_SyncData_Ntf);
    EXPECT_EQ(std::ranges::count(notices, Value("WS_Legion_GetApply_Req"),
                                 [](const Value& notice) { return notice["SyncId"]; }),
              1)
        << "the client asks for the new list";
}

TEST_F(LegionPeopleTest, ARenameCostsDiamondsAndCoolsDown) {
    const double before = diamonds();
    EXPECT_EQ(refusal(WS_Legion_ClearNameChangeCD_Req), EErrorCode::LegionNameNotCooling);
    for (const char* refused : {"", "  ", "虎豹骑"})
        EXPECT_NE(refusal(WS_Legion_NameChange_Req, named(refused)), kServed);
    EXPECT_EQ(diamonds(), before);
    EXPECT_EQ(refusal(WS_Legion_NameChange_Req, named("汉室旧部")), kServed);
    EXPECT_EQ(diamonds(), before - 1000);
    EXPECT_EQ(refusal(WS_Legion_NameChange_Req, named("新军")), EErrorCode::CoolingDown);
    // Ending the cooldown costs as much as the rename did: 1000 and 1000 make the 2000 expected
    // next.
    EXPECT_EQ(refusal(WS_Legion_ClearNameChangeCD_Req), kServed);
    EXPECT_EQ(diamonds(), before - 2000);
    EXPECT_EQ(refusal(WS_Legion_NameChange_Req, named("新军")), kServed);
    clock.now += 48 * 3600;
    // Earns the difference to 999, which may be negative, and so ends one diamond short of the
    // price of 1000. The 48 hours before it keep the cooldown from being the reason for the
    // refusal.
    liubei.role().earn(ECommonAwardType::Diamond, 999 - diamonds());
    EXPECT_EQ(refusal(WS_Legion_NameChange_Req, named("旧军")), EErrorCode::NotEnoughDiamond);
    EXPECT_EQ(legion().LegionName, "新军");
}

TEST_F(LegionPeopleTest, WelfareComesOnceADayWhateverTheLegion) {
    const auto boxes = [&] {
        const auto* held = liubei.role().game.BagItemList.find(2053901);
        return held ? held->Count : 0;
    };
    const int before = boxes();
    EXPECT_EQ(liubei.ask(WS_LegionGame_Welfare_Req)["RetData"]["LegionInfo"]["Welfare"].integer(), 1);
    EXPECT_EQ(boxes(), before + 25) << "the leader's share";
    EXPECT_EQ(refusal(WS_LegionGame_Welfare_Req), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(WS_Legion_Quit_Req), EErrorCode::LeaderMustStay);
    // A leader may not quit, so everything after this line depends on the handover.
    ASSERT_EQ(appoint(plainMember(), Leader), kServed);
    EXPECT_EQ(refusal(WS_Legion_Quit_Req), kServed);
    EXPECT_EQ(refusal(WS_LegionGame_Welfare_Req), EErrorCode::NoLegion);
    foundLegion(liubei.role(), "新军", 1005);
    // The legion's growth is checked before the daily award: the award is already taken, yet
    // LegionTooYoung is the answer. Once growLegion() has helped, the earlier taking refuses,
    // since it stays with the player and not with the legion they left.
    EXPECT_EQ(refusal(WS_LegionGame_Welfare_Req), EErrorCode::LegionTooYoung);
    growLegion(legion(), ELegionTechType::Legion, 5000);
    EXPECT_EQ(refusal(WS_LegionGame_Welfare_Req), EErrorCode::AwardTaken);
    clock.now += kSecondsADay;
    EXPECT_EQ(refusal(WS_LegionGame_Welfare_Req), kServed);
}

}  // namespace
