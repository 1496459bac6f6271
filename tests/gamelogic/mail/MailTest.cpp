/*
 * Plays a signed-in player who opens, empties, deletes and translates mails, and compares the
 * screen with the client's mail handler, the gold and the requests that went out. The constructor
 * plants three mails in the server's mailbox, SetUp waits until the client has them, and the tests
 * then open one by its title or hand the handler a list of their own. Two mailboxes are in play:
 * kMailbox is what the server holds, g_Self->kMailHandler what the client believes, and some tests
 * drive them apart on purpose.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/mail/Openers.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "localserver/mail/Mailbox.h"
#include "platform/Url.h"
#include "protocol/Envelope.h"
#include "protocol/login/Messages.h"
#include "protocol/mail/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

const std::vector<Award> kAwards = {{ECommonAwardType::Gold, 0, 500}};

/// A player who has three mails: one to read, one with awards, one whose awards were taken.
class MailTest : public InGame {
protected:
    MailTest() {
        // Has to be set in the constructor, so that it is in place before InGame::SetUp runs.
        game.switches().prepareRole = [](Role& role) {
            Mailbox& box = kMailbox.of(role);
            box = {};
            sendMail(role, 35);
            sendMail(role, 2, kAwards);
            sendMail(role, 1, kAwards);
            // The last mail counts as read and emptied, which leaves two of the three waiting:
            // hence "2/3" in the first test.
            box.MailList.back().AwardState = box.MailList.back().ReadState = 1;
        };
    }
    void SetUp() override {
        InGame::SetUp();
        // The list may still be empty when InGame::SetUp returns.
        player.waitFor("the mails", [] { return !g_Self->kMailHandler->MailList.empty(); });
    }

    // A part of the title is enough: "竞技场" finds the row "竞技场每日奖励".
    void open(std::string_view title) {
        showMailWnd();
        player.tapRow(title);
        player.rest(0.5);
    }
    static double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }
};

TEST_F(MailTest, WhatWaitsComesFirstAndTheRestIsGrey) {
    showMailWnd();
    player.rest(0.5);
    EXPECT_EQ(player.read("lbMailCount"), "2/3");
    // The mail with awards was sent second and yet stands first, and the emptied one comes last
    // though it was sent latest.
    for (const auto& [row, title, isGrey] :
         {std::tuple(0, "竞技场每日奖励", false), {1, "资源点被占领", false}, {2, "新手大礼包", true}}) {
        EXPECT_EQ(player.readRow(row, "lbTitle"), title);
        EXPECT_EQ(player.row(row).isGrey(), isGrey) << title;
    }

    // The window is open while its list is emptied, and has to redraw without being opened again.
    g_Self->kMailHandler->updateMailList(Value::list());
    EXPECT_EQ(player.read("lbMailCount"), "0/0");
    EXPECT_TRUE(player.seesText("暂时没有邮件"));
    EXPECT_FALSE(player.find("btnGetAll"));
}

TEST_F(MailTest, AwardsAreTakenOnceAndBeforeTheMailGoes) {
    const double before = gold();
    open("竞技场");
    // As long as the awards are in it, the client itself refuses to delete the mail, so no request
    // may go out.
    player.tap("btnDelete");
    EXPECT_EQ(player.toast(), getStringTable(10268));
    EXPECT_THAT(game.sent(WS_Mail_Delete_Req), IsEmpty());

    player.tap("btnGet");
    player.rest(0.5);
    EXPECT_EQ(gold(), before + 500);
    EXPECT_FALSE(player.seesWindow("qyMailDetailWnd"));
    player.pressBack();

    open("竞技场");
    player.tap("btnGet");
    EXPECT_EQ(player.toast(), getStringTable(10269));
    player.tap("btnDelete");
    player.rest(0.5);
    EXPECT_EQ(player.countRows(), 2);
    // The mail was opened twice and btnGet tapped twice, but a mail already read or emptied sends
    // nothing more.
    EXPECT_THAT(game.sent(WS_Mail_GetAward_Req), SizeIs(1));
    EXPECT_THAT(game.sent(WS_Mail_Read_Req), SizeIs(1));
}

TEST_F(MailTest, AwardsWhoseAnswerWasLostAreShownAndNotOfferedAgain) {
    const double before = gold();
    open("竞技场");
    // Switched on after the mail is open, so that it meets the request for the awards and not the
    // one that marks the mail as read.
    game.switches().hangUpNext = true;
    player.tap("btnGet");
    player.waitFor("the gold", [&] { return gold() == before + 500; });
    EXPECT_TRUE(showAwardWnd.isShown());
    // Waited for apart from the gold, as the two needn't arrive together.
    player.waitFor("the mails", [] { return !g_Self->kMailHandler->findMail(2)->holdsAwards(); });
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyMailDetailWnd"));
}

TEST_F(MailTest, AMailThatIsGoneIsRefusedAndStaysOpen) {
    open("竞技场");
    // Only the server's box is emptied; the client still shows the mail and asks for awards that
    // are gone.
    kMailbox.of(game.role()).MailList.clear();
    player.tap("btnGet");
    player.rest(0.5);
    EXPECT_TRUE(player.seesText(getErrorCodeMap(26201)));
    EXPECT_TRUE(player.seesWindow("qyMailDetailWnd"));
}

TEST_F(MailTest, ClosesWhenItsDeletionWasServedThoughTheAnswerGotLost) {
    open("竞技场");
    // The awards have to go first, otherwise the deletion further down would be refused before it
    // is sent.
    player.tap("btnGet");
    player.rest(1);
    open("竞技场");
    game.switches().hangUpNext = true;
    player.tap("btnDelete");
    player.rest(3);
    EXPECT_FALSE(player.seesWindow("qyMailDetailWnd"));
}

TEST_F(MailTest, IsTranslatedWithoutColoursLineByLine) {
    std::string asked;
    g_HttpMsgHandler = std::make_unique<qyHttpMsgHandler>(
        [&](const std::string& address, const auto&, const qyHttpMsgHandler::Answered& answered) {
            // The text is encoded twice on its way into the address; decoded once, it would still
            // be full of percent signs.
            asked = platform::percentDecode(platform::percentDecode(address));
            answered(writeEnvelope(MSG_ID::AS_CommonTranslate_Ack, Value::record({{"Ret", "一[88]二"}})));
        });
    plugLoginServerAnswers(*g_HttpMsgHandler);
    g_Self->kMailHandler->updateMailList(
        Value::list({Value::record({{"MailId", 1},
                                    {"Title", "信"},
                                    {"Content", "[color=0xFF0000]One[/color]\r\ntwo\n\nthree"},
                                    {"ReadState", 1}})}));
    open("信");
    player.tap("btnTranslate");
    player.waitForWindow("qyCommonTransWnd");
    // The colour tags are dropped and a line break becomes [88], with \r\n counting as one; on the
    // way back [88] turns into a line break again.
    EXPECT_THAT(asked, testing::HasSubstr("\"One[88]two[88][88]three\""));
    EXPECT_EQ(player.read("source/lbText"), "One\ntwo\n\nthree");
    EXPECT_EQ(player.read("translation/lbText"), "一\n二");
}

TEST_F(MailTest, SenselessAwardsShowAndExpiredMailsAreGone) {
    const auto mail = [](int id, double expires) {
        return Value::record({{"MailId", id},
                              {"Title", "信"},
                              {"ExpireTm", expires},
                              {"AwardList", Value::record({{"a", 1}})}});
    };
    // Mail 1 ran out five seconds after the epoch, so the one row left is mail 2.
    const auto show = [&](double expires) {
        g_Self->kMailHandler->updateMailList(Value::list({mail(1, 5), mail(2, expires)}));
        player.rest(2);
        EXPECT_EQ(player.countRows(), 1);
    };
    showMailWnd();
    show(serverNow() + 3600);
    // An hour less the two seconds rested leaves 00:59:58 or so; the seconds are left open.
    EXPECT_THAT(player.readRow(0, "lbLeftTime"), testing::StartsWith("剩余时间：00:59:"));
    // Zero means no end at all, unlike the 5 of mail 1, which is long past.
    show(0);
    EXPECT_FALSE(player.find("lbLeftTime")) << "kept for ever";
}

}  // namespace
