/*
 * Plays the account window through taps and typing against a local game and reads the outcome from
 * toasts, captions, g_Login and the saved accounts. Most tests get a ticket, leave the account and
 * sign in again. getsTicket() returns the account id, so two equal results mean that the same
 * account was reached, whatever name or phone was typed. A Device stands in for g_GlobalUtil and
 * notes the phone numbers that codes are asked for. Tests about late answers ask inside slowly()
 * and then rest for kLate, so that the old answer arrives while the player is already doing
 * something else.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/util/ClientSettings.h"
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/Events.h"
#include "gamecore/login/SavedAccounts.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "localserver/Role.h"
#include "protocol/ErrorCode.h"
#include "protocol/login/Messages.h"
#include "testbed/Road.h"
#include "tests/Warnings.h"
#include "tests/gamelogic/login/AtAccountWindow.h"

namespace {

using testing::ElementsAre;

constexpr const char* kPhone = "13800138000";

/// Notes to whom it is asked to send a code.
struct Device : qyGlobalUtil {
    // Only the command for a code leaves a trace. Others are dropped, and nothing is passed on to
    // the base class.
    void GameCallSDKFunction(std::string_view command, const std::string& first,
                             const std::string&) override {
        if (command == "getVrify") codesTo.push_back(first);
    }
    // Kept in the order of asking, repeats included, so a test can tell a second request for the
    // same number from none.
    std::vector<std::string> codesTo;
};

class AccountFlow : public AtAccountWindow {
protected:
    // The base class has set up the game and the login state by the time this runs, so the Device
    // replaces whatever g_GlobalUtil held until then.
    AccountFlow() { g_GlobalUtil = std::make_unique<Device>(); }
    // Runs before the game is destroyed, and leaves a plain qyGlobalUtil so that no later test
    // finds this Device in the global.
    ~AccountFlow() override { g_GlobalUtil = std::make_unique<qyGlobalUtil>(); }

    // The cast is unchecked: g_GlobalUtil must hold a Device or a type derived from it, as the
    // Phone of the last test is.
    static Device& device() { return static_cast<Device&>(*g_GlobalUtil); }
    // Doesn't wait for the button, which must be on screen already and be a Button.
    static std::string caption(std::string_view button) {
        return static_cast<Button*>(Traveller::find(button))->title();
    }
    static std::string refusal(EErrorCode code) { return getErrorCodeMap(static_cast<int>(code)); }

    // Ends with the notices closed and returns the visitor's account id, to be compared after a
    // later sign-in.
    std::string startAsVisitor() {
        travel(player, {"registration", "notice"});
        return getsTicket();
    }
    // Needs the panel that shows btnMobileReg. The password given here is the one the tests later
    // sign in with or change.
    std::string registerByPhone() {
        press("btnMobileReg");
        givePhone(kPhone);
        giveCode();
        givePassword("taoyuan");
        return getsTicket();
    }
    /// The answer comes when the player has long had the screen back.
    void slowly(const std::function<void()>& ask) {
        // Only what is asked before the quality is set back is meant to be late. The rest outlasts
        // NET_TIMEOUT by half a second, so the player has control again while the answer is still
        // on its way.
        game.lines().setQuality({.delay = kLate});
        ask();
        player.rest(NET_TIMEOUT + 0.5);
        game.lines().setQuality({});
    }
    // Must exceed NET_TIMEOUT + 0.5, or the answer would arrive inside slowly(). Resting this long
    // again afterwards is enough for it to arrive, since part of the 12 seconds has already
    // passed.
    static constexpr double kLate = 12;
};

// A wrong code leaves the panel open, and the right one then goes through without a new request.
// The password has a space at each end and is typed the same way at the sign-in, so registration
// and sign-in must treat the spaces alike.
TEST_F(AccountFlow, RegistersAPhoneOnceAndOnlyWithItsCode) {
    press("btnMobileReg");
    givePhone(kPhone);
    EXPECT_THAT(device().codesTo, ElementsAre(kPhone));
    fill("edCode", "1");
    press("btnNext");
    EXPECT_EQ(player.toast(), refusal(EErrorCode::WrongSmsCode));
    giveCode();
    EXPECT_EQ(caption("btnComplete"), getStringTable(11180));
    givePassword(" taoyuan ");
    const std::string registered = getsTicket();

    inAccountCentre("btnAcUp");
    EXPECT_EQ(player.toast(), getStringTable(10256) + kPhone);
    press("btnChangeAc");
    press("btnMobileReg");
    givePhone(kPhone);
    EXPECT_EQ(player.toast(), refusal(EErrorCode::SDKAccountExists));
    // The refused number leaves the phone panel open, so the way to the sign-in fields leads back
    // first.
    press("btnBack");
    signIn(kPhone, " taoyuan ");
    EXPECT_EQ(getsTicket(), registered);
}

// The phone joins the account made under the name: signing in with the number and the name's
// password gives the same account id.
TEST_F(AccountFlow, BindsAPhoneToTheNameJustRegistered) {
    travel(player, {"registration"});
    press("btnMobileReg");
    press("btnBack");
    fill("edAccount", "liubei");
    fill("edPwd", "taoyuan");
    press("btnReg");
    // givePhone() doesn't fit here, because this offer is confirmed with btnBind instead of
    // btnNext.
    fill("edPhone", kPhone);
    press("btnBind");
    EXPECT_EQ(caption("btnNext"), getStringTable(11178));
    giveCode();
    const std::string registered = getsTicket();
    EXPECT_EQ(g_Login->bindInfo->bind_name, "liubei");

    changeAccount();
    signIn(kPhone, "taoyuan");
    EXPECT_EQ(getsTicket(), registered);
}

// A new password must not make a new account: the id stays that of the registration, and the old
// password is refused afterwards.
TEST_F(AccountFlow, LetsThePhonesOwnerSetANewPassword) {
    const std::string registered = registerByPhone();
    changeAccount();
    press("btnFindBackPwd");
    givePhone(kPhone);
    giveCode();
    EXPECT_EQ(caption("btnComplete"), getStringTable(11181));
    givePassword("changban");
    EXPECT_EQ(getsTicket(), registered);

    changeAccount();
    signIn(kPhone, "taoyuan");
    EXPECT_EQ(player.toast(), refusal(EErrorCode::WrongPassword));
}

// Without a bound phone there is no field for a number, just a message whose button closes the
// whole window.
TEST_F(AccountFlow, CantFindThePasswordOfAnAccountWithoutAPhone) {
    startAsVisitor();
    changeAccount();
    press("btnFindBackPwd");
    EXPECT_FALSE(player.find("edPhone"));
    press("btnKnow");
    EXPECT_FALSE(player.seesWindow("qyAccountWnd"));
}

// Only the password is typed. The sign-in reaches the visitor's account only if the name is
// already filled in.
TEST_F(AccountFlow, AVisitorSignsInAgainUnderTheNameOffered) {
    const std::string visitor = startAsVisitor();
    changeAccount();
    fill("edPwd", "taoyuan");
    press("Login/btnLogin");
    EXPECT_EQ(getsTicket(), visitor);
}

// The name is noted before the restart, to be compared with what the window shows afterwards.
// Taking a new name keeps the account id, and the new name comes first among the saved accounts.
TEST_F(AccountFlow, AVisitorLearnsHowToComeBackAndMayTakeANameInstead) {
    const std::string visitor = startAsVisitor(), name = g_Login->signInName;
    game.restartClient();
    g_GameStateMachine->setStateImmediate(GameState_Login);
    press("btnChangeAc");
    EXPECT_EQ(player.read("LeaveVisitor/lbAccount"), name);
    press("btnBind");
    fill("edAccount", "guanyu");
    givePassword("hanshou");
    press("btnLogin");
    EXPECT_EQ(getsTicket(5), visitor);
    EXPECT_EQ(getLocalAccount().at(0).account, "guanyu");
}

TEST_F(AccountFlow, AVisitorWhoseSignInIsOverLearnsItBeforeBeginningAnew) {
    expectWarning("第三方登录校验失败");
    startAsVisitor();
    // Hands the error straight to the registered handler, as if the server had sent it. The
    // expected warning has to be announced before this.
    g_HttpMsgHandler->answers.at(MSG_ID::LS_ErrorCode_Ack)(
        Value::record({{"RetCode", EErrorCode::SDKTokenError}}));
    EXPECT_EQ(player.toast(), "登录已失效，请重新登录");
    signIn("somebody", "mistyped");
    // The visitor's own name is shown first, although another was typed. The refusal of the typed
    // password is read only after btnNoted.
    EXPECT_EQ(player.read("LeaveVisitor/lbAccount"), g_Login->signInName);
    press("btnNoted");
    EXPECT_EQ(player.toast(), refusal(EErrorCode::WrongPassword));
    EXPECT_EQ(player.read("Login/edAccount"), "somebody") << "what was refused can be mended";
    press("btnFastlogin");
    EXPECT_TRUE(player.find("btnReg")) << "who was told once isn't told again";
}

TEST_F(AccountFlow, AVisitorWhoseSignInIsOverLearnsItBeforeAnothersPasswordIsFound) {
    expectWarning("第三方登录校验失败");
    startAsVisitor();
    g_HttpMsgHandler->answers.at(MSG_ID::LS_ErrorCode_Ack)(
        Value::record({{"RetCode", EErrorCode::SDKTokenError}}));
    press("btnFindBackPwd");
    press("btnOther");
    givePhone(kPhone);
    // The message stands between the number and the code: the field for the code is there only
    // once it is acknowledged.
    EXPECT_EQ(player.read("LeaveVisitor/lbAccount"), g_Login->signInName);
    press("btnNoted");
    EXPECT_TRUE(player.find("edCode"));
}

TEST_F(AccountFlow, AVisitorWhoPlaysElsewhereByNowTypesNoNameInVain) {
    startAsVisitor();
    // Replaces the stored token, so that it no longer belongs to the current sign-in. Binding must
    // then lead to the sign-in fields instead of the form for a name.
    qyGameCore::Instance().setSecretValue(CONFIG_KEY_TOKEN, "of an earlier sign-in");
    inAccountCentre("btnAcUp");
    press("AcUp/btnBind");
    EXPECT_FALSE(player.find("AcUpNormal"));
    EXPECT_EQ(player.read("Login/edAccount"), g_Login->signInName) << "signs in first";
}

TEST_F(AccountFlow, AVisitorWhoClosedTheGameAtThePhonesOfferMayTakeAName) {
    travel(player, {"registration"});
    fill("edPwd", "taoyuan");
    press("btnReg");
    // The offer of a phone shows that the registration went through. Without it the restart below
    // would test nothing, hence the assertion that ends the test.
    ASSERT_TRUE(player.find("btnNotNow"));
    game.restartClient();
    g_GameStateMachine->setStateImmediate(GameState_Login);
    press("btnChangeAc");
    press("btnBind");
    fill("edAccount", "guanyu");
    givePassword("hanshou");
    EXPECT_EQ(g_Login->username, "guanyu");
}

TEST_F(AccountFlow, AnEmptyListKeepsItsTaps) {
    // Taken before the list opens. The tap then goes to a place on the screen and not to a
    // control, so it would reach the button if the list let it through.
    const Vec2 beneath = player.placeOf("btnMobileReg");
    press("btnPull");
    player.tapAt(beneath);
    player.rest(0.3);
    EXPECT_TRUE(player.find("pull"));
}

// Each refusal leaves the form as it was: after the short password only the password is typed
// again, and the name "guanyu" still counts. Once a name is taken, the same btnAcUp leads to the
// phone, and the account id stays the same throughout.
TEST_F(AccountFlow, AVisitorTakesANameAndThenAPhone) {
    const std::string visitor = startAsVisitor();
    inAccountCentre("btnAcUp");
    press("btnBind");
    fill("edAccount", "yu");
    givePassword("hanshou");
    EXPECT_EQ(player.toast(), getStringTable(10266)) << "too short a name";
    fill("edAccount", "guanyu");
    givePassword("12345");
    EXPECT_EQ(player.toast(), getStringTable(10264)) << "too short a password";
    givePassword("hanshou");
    EXPECT_FALSE(player.seesWindow("qyAccountWnd"));
    EXPECT_EQ(g_Login->username, "guanyu");

    inAccountCentre("btnAcUp");
    givePhone(kPhone);
    EXPECT_EQ(caption("btnNext"), getStringTable(11179));
    giveCode();
    EXPECT_FALSE(player.seesWindow("qyAccountWnd"));
    EXPECT_EQ(g_Login->bindInfo->bind_phone, kPhone);

    changeAccount();
    signIn("guanyu", "hanshou");
    EXPECT_EQ(getsTicket(), visitor);
}

// The number itself becomes the user name, and the visitor's account id is kept.
TEST_F(AccountFlow, AVisitorTakesAPhoneForAName) {
    const std::string visitor = startAsVisitor();
    inAccountCentre("btnAcUp");
    press("btnBind");
    press("btnMobileUp");
    givePhone(kPhone);
    giveCode();
    givePassword("hanshou");
    EXPECT_EQ(g_Login->username, kPhone);

    changeAccount();
    signIn(kPhone, "hanshou");
    EXPECT_EQ(getsTicket(), visitor);
}

// Two accounts share the device, so a changed password must be saved with its own account and
// leave the other's sign-in alone.
TEST_F(AccountFlow, WhoeverSignsInAfterAChangeOfPasswordGetsTheirOwnTicket) {
    const std::string visitor = startAsVisitor();
    const std::string name = g_Login->account;
    changeAccount();
    const std::string owner = registerByPhone();
    inAccountCentre("btnChangePwd");
    fill("oldPwd/edPwd", "guessed");
    fill("newPwd/edPwd", "changban");
    press("btnChange");
    EXPECT_EQ(player.toast(), refusal(EErrorCode::WrongPassword));
    // The new password is still in its field after the refusal, so only the old one is typed
    // again.
    fill("oldPwd/edPwd", "taoyuan");
    press("btnChange");
    EXPECT_EQ(getLocalAccount().at(0).pwd, "changban") << "who picks it from the list gets in";
    // There is no changeAccount() before this, since the sign-in fields are already on screen
    // after the change.
    signIn(name, "taoyuan");
    EXPECT_EQ(getsTicket(), visitor);

    changeAccount();
    signIn(kPhone, "changban");
    EXPECT_EQ(getsTicket(), owner);
}

// Both error codes must bring up the sign-in fields. The window is closed in between, so that the
// second check can't pass on what the first one opened.
TEST_F(AccountFlow, WhoCantSignInWithAStoreIsAskedForAnotherAccount) {
    expectWarning("重新授权登录");
    startAsVisitor();
    const auto tell = [](MessageId answer, const Value& msg) { g_HttpMsgHandler->answers.at(answer)(msg); };
    tell(MSG_ID::LS_ErrorCode_Ack, Value::record({{"RetCode", EErrorCode::SDKReqFailed}}));
    EXPECT_TRUE(player.find("Login/btnLogin"));
    press("btnClose");
    expectWarning("第三方登录校验失败");
    tell(MSG_ID::LS_ErrorCode_Ack, Value::record({{"RetCode", EErrorCode::SDKTokenError}}));
    EXPECT_TRUE(player.find("Login/btnLogin")) << "after a sign-in on another device";
    press("btnClose");

    // An answer without notices opens nothing by itself, whereas a tap on the button opens the
    // window even when it is empty.
    tell(MSG_ID::AS_NoticeList_Ack, Value::record());
    EXPECT_FALSE(player.seesWindow("qyServerNoticeWnd")) << "no news";
    press("noticeBtn");
    EXPECT_TRUE(player.seesWindow("qyServerNoticeWnd")) << "but whoever looks sees that there are none";
}

TEST_F(AccountFlow, AServerThatIsBackCanBeEntered) {
    startAsVisitor();
    press("btnAgree");
    // Changes only what the client knows of the server. The first tap is refused with a toast, and
    // the second attempt gets to loading.
    g_Login->curServerInfo->ServerStatus = 0;
    press("btnLogin");
    EXPECT_EQ(player.toast(), getStringTable(10013));
    travel(player, {"loading"});
}

TEST_F(AccountFlow, TheLastAccountsTicketLetsNobodyElseIn) {
    startAsVisitor();
    press("btnAgree");
    changeAccount();
    // Without this handler the answer to the next sign-in is never taken in. The steps of
    // registerByPhone() are written out because its getsTicket() would wait for notices in vain. A
    // tap on btnLogin must then send nothing, though the visitor's ticket was there before.
    g_HttpMsgHandler->answers.erase(MSG_ID::LS_Login_Ack);
    press("btnMobileReg");
    givePhone(kPhone);
    giveCode();
    givePassword("taoyuan");
    press("btnLogin");
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_Game_Req), testing::IsEmpty());
}

// Two late answers belong to the owner, one to entering and one to signing in, and both fall due
// after the visitor is back. Neither may start the game or replace the account id.
TEST_F(AccountFlow, WhatComesForAnAccountThatWasLeftCountsForNothing) {
    const std::string visitor = startAsVisitor(), name = g_Login->account;
    press("btnAgree");
    changeAccount();
    const std::string owner = registerByPhone();

    slowly([&] { press("btnLogin"); });
    changeAccount();
    slowly([&] { signIn(kPhone, "taoyuan"); });
    signIn(name, "taoyuan");
    EXPECT_EQ(getsTicket(), visitor);
    player.rest(kLate);
    EXPECT_FALSE(isInGameScene()) << "only the owner wanted to enter";
    EXPECT_EQ(g_Login->accountId.text(), visitor);

    game.restartClient();
    g_GameStateMachine->setStateImmediate(GameState_Login);
    // No tap asks for anything here. What is slowed is whatever the client asks by itself from 2.9
    // seconds after the restart, and leaving the account must make that answer count for nothing
    // too.
    player.rest(2.9);
    slowly([&] { player.rest(0.3); });
    changeAccount();
    signIn(kPhone, "taoyuan");
    EXPECT_EQ(getsTicket(), owner);
    player.rest(kLate);
    travel(player, {"loading"});
    EXPECT_EQ(g_GameData.BaseInfo.PlayerId, game.role().game.BaseInfo.PlayerId);
    game.restartClient();
    EXPECT_EQ(g_Login->accountId.text(), owner) << "the next start comes back to the same";
}

// The late answer to btnFastlogin comes after the owner has signed in, and must change neither the
// account name nor the id.
TEST_F(AccountFlow, AVisitorReservedLateDoesNotNameWhoSignsInMeanwhile) {
    startAsVisitor();
    changeAccount();
    const std::string owner = registerByPhone();
    changeAccount();
    slowly([&] { press("btnFastlogin"); });
    signIn(kPhone, "taoyuan");
    EXPECT_EQ(getsTicket(), owner);
    player.rest(kLate);
    EXPECT_EQ(g_Login->account, kPhone);
    EXPECT_EQ(g_Login->accountId.text(), owner);
}

// No name is typed after coming back, so the registration depends on the one btnFastlogin handed
// out surviving the visit to the other panel.
TEST_F(AccountFlow, TheNameHandedOutIsTheVisitorsAlsoAfterALookAtThePhonesPanel) {
    press("btnFastlogin");
    press("btnMobileReg");
    press("btnBack");
    fill("edPwd", "taoyuan");
    press("btnReg");
    EXPECT_TRUE(player.find("btnNotNow")) << "registered";
}

// The late answer must neither open the panel for the code nor make the device ask for one.
TEST_F(AccountFlow, WhoStepsBackFromASlowAnswerStaysThere) {
    press("btnMobileReg");
    slowly([&] { givePhone(kPhone); });
    press("btnBack");
    player.rest(kLate);
    EXPECT_TRUE(player.find("btnFastlogin")) << "the panel for the code has no way out";
    EXPECT_THAT(device().codesTo, testing::IsEmpty());
}

// The first registration may have reached the server although its answer came too late. Handing
// out the same name again, now with another password, would not lead to the offer of a phone.
TEST_F(AccountFlow, ANameThatWasSentIsNotHandedOutAgain) {
    press("btnFastlogin");
    fill("edPwd", "taoyuan");
    slowly([&] { press("btnReg"); });
    press("btnBack");
    press("btnMobileReg");
    givePhone(kPhone);  // ends what is under way
    player.rest(kLate);
    press("btnBack");
    press("btnBack");

    press("btnFastlogin");
    fill("edPwd", "jingzhou");
    press("btnReg");
    EXPECT_TRUE(player.find("btnNotNow")) << "registered";
}

TEST_F(AccountFlow, ThePickedServerStaysWhenTheFirstChoiceIsAnsweredLate) {
    startAsVisitor();
    slowly([] { AS_ServerSelect_Req(1); });
    // The list holds server 2 alone, and the event announces it as picked. The late answer about
    // server 1 must not undo that.
    g_Login->areaInfo = Value::record({{"ServerList", Value::list({Value::record({{"ServerId", 2}})})}});
    g_Login->selectServerId = 2;
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Select_Server);
    player.rest(kLate);
    EXPECT_EQ(g_Login->getCurServer()->ServerId, 2);
}

TEST_F(AccountFlow, CountsAMinuteToTheNextCodeAlsoWhileItIsClosed) {
    press("btnMobileReg");
    givePhone(kPhone);
    // Each caption gets 1.1 seconds to appear, a little more than one step of the count. The tap
    // that follows at 59 must not ask for another code.
    for (const int left : {60, 59})
        player.waitFor("the count", [&] { return caption("btnGet") == formatText(10788, left); }, 1.1);
    press("btnGet");
    EXPECT_THAT(device().codesTo, ElementsAre(kPhone));

    player.pressBack();
    // Longer than the 59 seconds left. The count must run on while the window is closed, so the
    // button is ready when it opens again.
    player.rest(62);
    showAccount();
    EXPECT_EQ(caption("btnGet"), getStringTable(10787));
    press("btnGet");
    EXPECT_THAT(device().codesTo, ElementsAre(kPhone, kPhone));
}

TEST_F(AccountFlow, ABoundVisitorEntersWithTheTicketOfTheBinding) {
    startAsVisitor();
    const std::string earlier = g_Login->ticket;
    // The request is put together by hand, with the user id and the token joined by %3B, an
    // encoded semicolon. The binding must replace the ticket and the channel, and the way into the
    // city shows that the new ticket is accepted.
    LS_VisitorBind_Req(fmt::format("http://local/api_lite/visitor_bind?ChannelId={}&Token={}%3B{}",
                                   Value(EChannelType::google_play).text(), g_GlobalUtil->getUserId(),
                                   g_GlobalUtil->getUserToken()));
    player.rest(0.3);
    EXPECT_EQ(player.toast(), getStringTable(11484));
    EXPECT_NE(g_Login->ticket, earlier);
    EXPECT_EQ(g_Login->channel, EChannelType::google_play);
    travel(player, {"loading", "city"});
}

TEST_F(AccountFlow, WhoHasNoStoreAccountComesInAsAGuest) {
    struct Phone : Device {
        std::string getTargetPlatform() const override { return "android"; }
    };
    // Derived from Device, so device() stays valid, and the fixture's destructor replaces it like
    // the other.
    g_GlobalUtil = std::make_unique<Phone>();
    press("btnClose");  // phones have a window of their own
    {
        // The changed setting lasts as long as this object, so the block has to end before the
        // window is opened again to look for the guest button.
        const OtherSettings withoutGuests(Value::record({{"visitorInit", ""}}));
        showSdkAccount();
        EXPECT_FALSE(player.find("btnVisitor"));
        showSdkAccount.hide();
    }
    showSdkAccount();
    EXPECT_TRUE(player.find("btnGoogle"));
    EXPECT_FALSE(player.find("btnApple"));
    press("btnVisitor");
    player.waitForWindow("qyServerNoticeWnd", 2);
    press("btnClose");
    EXPECT_NE(g_Login->ticket, "");
    EXPECT_TRUE(qyChannelUtil::isVisitorAccount(g_Login->channel));

    showSdkAccount();
    EXPECT_FALSE(player.find("btnVisitor")) << "the sign-in is stored now";
}

}  // namespace
