#include "base/text/qyLanguage.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/friends/Openers.h"
#include "localserver/Cast.h"
#include "localserver/friends/Invitations.h"
#include "protocol/welfare/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;
using testing::ElementsAre;
using testing::IsEmpty;

/// Notes what the game asks of the device.
struct Device : qyGlobalUtil {
    void GameCallSDKFunction(std::string_view command, const std::string& first,
                             const std::string& second) override {
        // Keeps one argument only: the second if there is one, otherwise the first. Copying a code
        // is therefore noted as "gameoption " and the code.
        calls.push_back(std::string(command) + ' ' + (second.empty() ? first : second));
    }
    std::vector<std::string> calls;
};

class InviteWnd : public InGame {
protected:
    // Installed in the constructor, which runs before SetUp(), so calls made while the game starts
    // are noted too.
    InviteWnd() { g_GlobalUtil = std::make_unique<Device>(); }
    // Puts a plain object back, or later tests would go on writing into this one.
    ~InviteWnd() override { g_GlobalUtil = std::make_unique<qyGlobalUtil>(); }

    // The cast holds only while the Device from the constructor is installed.
    static const std::vector<std::string>& calls() { return static_cast<Device&>(*g_GlobalUtil).calls; }
    void reachLevel(int level) { g_GameData.BaseInfo.Level = game.role().game.BaseInfo.Level = level; }
    void tapAndRest(std::string_view control) {
        player.tap(control);
        player.rest(0.5);
    }
};

// One level below the limit that the next tests reach with 15. The code field is left empty on
// purpose: the toast must name the level and not the missing code.
TEST_F(InviteWnd, BelowLevel15NothingIsCopiedOrBound) {
    reachLevel(14);
    showInviteWnd();
    tapAndRest("btnBind");
    EXPECT_EQ(player.toast(), getStringTable(11561)) << "before the empty code";
    tapAndRest("tab2");
    EXPECT_FALSE(player.find("lbMyCode"));
    player.tap("btnCopy");
    EXPECT_THAT(calls(), IsEmpty());
    EXPECT_THAT(game.sent(WS_ActivityAct_NewInviteBindCode_Req), IsEmpty());
}

// Visits the own code twice, with the binding in between. The code itself stays the same but moves
// to another label, and copying it then gives only a toast.
TEST_F(InviteWnd, ACodeIsCopiedUntilSomebodyHasBoundIt) {
    reachLevel(15);
    showInviteWnd();
    tapAndRest("tab2");
    const std::string code = player.read("lbMyCode");
    tapAndRest("btnCopy");
    EXPECT_THAT(calls(), ElementsAre("gameoption " + code));
    tapAndRest("btnConfirm");

    tapAndRest("tab1");
    // The code has to belong to a player whom the server knows, so it is worked out from the first
    // of its cast.
    player.type("inputNum", inviteCodeOf(cast().front().BaseInfo.PlayerId));
    tapAndRest("btnBind");
    EXPECT_EQ(static_cast<Progress&>(player.waitForControl("progress")).percent(), 10);
    player.tapRow(0, "btnGet");
    player.waitForWindow("qyAwardWnd");
    player.rest(3);

    tapAndRest("tab2");
    EXPECT_EQ(player.read("lbMyCode1"), code);
    player.tap("btnCopy");
    EXPECT_EQ(player.toast(), getStringTable(11562));
    tapAndRest("btnGet");
    player.waitForWindow("qyAwardWnd");
    player.rest(3);
    // The button changes its words once the award is claimed, which the next test uses as its
    // sign.
    EXPECT_EQ(player.read("btnGet"), getStringTable(10089));
}

TEST_F(InviteWnd, ALostAnswerOffersNoAwardTwice) {
    reachLevel(15);
    showInviteWnd();
    player.type("inputNum", inviteCodeOf(cast().front().BaseInfo.PlayerId));
    tapAndRest("btnBind");
    tapAndRest("tab2");
    // Set this late so that it meets the claim and not the binding or the change of tab. The
    // answer is lost, but the button must still come to show that the award was claimed.
    game.switches().hangUpNext = true;
    player.tap("btnGet");
    player.waitFor("the claim to show", [&] { return player.read("btnGet") == getStringTable(10089); });
}

TEST_F(InviteWnd, GuestsAreLedToBindTheirAccount) {
    showInviteTipWnd(getStringTable(11566));
    tapAndRest("btnConfirm");
    EXPECT_TRUE(player.seesWindow("qyAcccountAwardWnd"));
    EXPECT_FALSE(player.seesWindow("qyInviteTipWnd"));
}

TEST_F(InviteWnd, CommunityWindowsLeadOutOfTheGame) {
    showInviteAppWnd();
    tapAndRest("btnGoto");
    tapAndRest("btnDiscord");
    player.pressBack();
    showFacebookWnd();
    tapAndRest("btnFacebook");
    tapAndRest("btnRule");
    EXPECT_TRUE(g_Self->kSetHandler->getFacebookFirstFollow());
    // Compares the full list, so an extra call or another order would fail as well. The
    // subscription below is tapped afterwards and is checked by its toast alone.
    EXPECT_THAT(calls(), ElementsAre("openurl https://www.sanguo.example/companion/android.html",
                                     "openurl https://chat.sanguo.example/invite",
                                     "openurl https://www.sanguo.example/news.html",
                                     "openurl https://www.sanguo.example/privacy.html"));
    player.pressBack();
    showGpAchieveSubWnd();
    player.tap("btnSub");
    EXPECT_EQ(player.toast(), getStringTable(11724));
}

}  // namespace
