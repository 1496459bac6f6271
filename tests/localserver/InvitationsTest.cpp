/*
 * Checks invitation codes between players who share one server. A player binds somebody else's
 * code, which makes awards claimable, and each award is then claimed by a request of its own. The
 * state is read back from the role's activity data as a copy, so a test reads it again after each
 * change.
 */
#include "localserver/Cast.h"
#include "localserver/friends/Invitations.h"
#include "protocol/welfare/Messages.h"
#include "tests/localserver/TwoPlayers.h"

namespace {

using namespace MSG_ID;
using enum EErrorCode;

class InvitationsTest : public TwoPlayersTest {
protected:
    // Caocao's level is left as it is, and the last test needs that for its refusal.
    InvitationsTest() { liubei.role().game.BaseInfo.Level = sunquan.role().game.BaseInfo.Level = 15; }

    static Invitations of(Visitor& player) {
        return readAs<Invitations>(player.role().game["ActivityAct"]["NewInvite"]);
    }
    static Value bind(Visitor& player, const std::string& code) {
        return player.ask(WS_ActivityAct_NewInviteBindCode_Req, Value::record({{"Code", code}}));
    }
    Visitor sunquan{*this, "sunquan"};
    double diamonds() { return liubei.role().game.Wealth[ECommonAwardType::Diamond]; }
};

TEST_F(InvitationsTest, ABoundCodeIsWorthSomethingToBoth) {
    const std::string code = of(caocao).InviteCode;
    const auto answered = readAs<Invitations>(bind(liubei, code)["RetData"]);
    EXPECT_EQ(answered.BindCount, 1);
    EXPECT_EQ(answered.BindInfo.front().AwardState, ClaimState::Waiting);
    // Binding counts for the one who binds, while the award for being invited goes to the code's
    // owner.
    EXPECT_EQ(answered.InviteInfo.AwardState, ClaimState::NotReached);
    EXPECT_EQ(of(caocao).InviteInfo.AwardState, ClaimState::Waiting);
    EXPECT_EQ(refusal(bind(liubei, code)), InviteCodeUsed);
    EXPECT_EQ(refusal(bind(sunquan, code)), InviteCodeUsed) << "by somebody else, too";
}

TEST_F(InvitationsTest, AwardsAreClaimedOnceAndWhenReached) {
    const auto claimStep = [&](int count) {
        return refusal(
            liubei.ask(WS_ActivityAct_NewInviteBindAward_Req, Value::record({{"BindCount", count}})));
    };
    const auto claimOwn = [&] { return refusal(liubei.ask(WS_ActivityAct_NewInviteInviteAward_Req)); };
    EXPECT_EQ(claimStep(1), TaskNotDone);
    EXPECT_EQ(claimOwn(), TaskNotDone);

    // Binding the code of one of the cast makes both awards claimable, the step of one bound code
    // and Liubei's own.
    bind(liubei, inviteCodeOf(cast().front().BaseInfo.PlayerId));
    const double before = diamonds();
    claimStep(1);
    claimOwn();
    // The two awards together are worth 300 diamonds.
    EXPECT_EQ(diamonds(), before + 300);
    EXPECT_EQ(claimStep(1), AwardTaken);
    EXPECT_EQ(claimOwn(), AwardTaken);
    EXPECT_EQ(claimStep(3), TaskNotDone);
    // There is no step at two, which is a different refusal from a step not reached yet.
    EXPECT_EQ(claimStep(2), IllegalRequest);
}

TEST_F(InvitationsTest, OnlyCodesOfOthersCount) {
    const std::string own = of(liubei).InviteCode;
    for (const std::string& code :
         {own, std::string("TY"), std::string("TY99999999"), own + "x", std::string()})
        EXPECT_EQ(refusal(bind(liubei, code)), UnknownInviteCode) << code;
    // The code is a good one and belongs to somebody else, so only the level stands in the way.
    EXPECT_EQ(refusal(bind(caocao, own)), LevelLocked);
}

}  // namespace
