/*
 * Follows mails from sending to payment, deletion and expiry, with one player whose mailbox starts
 * empty. Mails are put straight into the box, and the player's requests then act on them. Expiry
 * is noticed while a request is served, so a test that moves the clock has to ask something before
 * it looks.
 */
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/friends/Messages.h"
#include "protocol/mail/Messages.h"
#include "tests/localserver/TwoPlayers.h"
#include "tests/mailsOfKind.h"

namespace {

using namespace MSG_ID;
using enum ECommonAwardType;
using testing::IsEmpty, testing::SizeIs;

class MailServer : public TwoPlayersTest {
protected:
    // Clears what the new player may have received already, so the first mail of a test gets the
    // id 1 that the tests ask for.
    MailServer() { kMailbox.of(liubei.role()) = {}; }

    std::vector<MailEntry>& mails() { return kMailbox.of(liubei.role()).MailList; }
    double gold() { return liubei.role().game.Wealth[Gold]; }
    Value about(int mailId) { return Value::record({{"MailId", mailId}}); }
    Value remove(Value::List ids) {
        return liubei.ask(WS_Mail_Delete_Req, Value::record({{"DelList", std::move(ids)}}));
    }

    ManualServerClock clock;
};

TEST_F(MailServer, AMailPaysOnce) {
    sendMail(liubei.role(), 2, {{Gold, 0, 500}});
    const double before = gold();
    // A mail can't be deleted while its award is still to be taken.
    EXPECT_EQ(refusal(remove({1})), EErrorCode::MailHoldsAwards);
    const auto emptied =
        readAs<MailEntry>(liubei.ask(WS_Mail_GetAward_Req, about(1))["RetData"]["MailDetail"]);
    EXPECT_TRUE(emptied.isRead());
    EXPECT_FALSE(emptied.isPending());
    EXPECT_EQ(refusal(liubei.ask(WS_Mail_GetAward_Req, about(1))), EErrorCode::AwardTaken);
    // Taking everything must pass over the mail that was paid, or the gold below would rise by
    // 1000.
    liubei.ask(WS_Mail_GetAllAward_Req);
    EXPECT_EQ(gold(), before + 500);

    remove({1});
    EXPECT_THAT(mails(), IsEmpty());
    EXPECT_EQ(refusal(liubei.ask(WS_Mail_GetAward_Req, about(1))), EErrorCode::MailGone);
}

/// What the day itself brings isn't told in place of an answer that is a mere list or number.
TEST_F(MailServer, AreDeletedByTheFirstRequestOfADay) {
    const struct {
        MessageId request;
        Value body, answer;
    } cases[] = {{WS_Mail_Delete_Req, Value::record({{"DelList", Value::list({1})}}), Value::list({1})},
                 {WS_Friends_ApplyRefuse_Req, Value::record({{"PlayerId", 7}}), 7}};
    // Brings no award and gets id 1, so the first case has something that it may delete.
    sendMail(liubei.role(), 35);
    for (const auto& [request, body, answer] : cases) {
        // Expires exactly when the clock has moved on by a day. The request that follows therefore
        // pays 500 gold on the side, while its answer stays the bare list or number.
        sendMail(liubei.role(), 2, {{Gold, 0, 500}}).ExpireTm = clock.now + kSecondsADay;
        const double before = gold();
        clock.now += kSecondsADay;
        EXPECT_EQ(liubei.ask(request, body)["RetData"], answer) << messageName(request);
        EXPECT_EQ(gold(), before + 500);
    }
}

TEST_F(MailServer, TakingAllLeavesNothingToDo) {
    for (int day = 1; day <= 3; ++day) sendMail(liubei.role(), 2, {{Gold, 0, 100 * day}});
    sendMail(liubei.role(), 35);
    const double before = gold();
    const auto told =
        readAs<std::vector<MailEntry>>(liubei.ask(WS_Mail_GetAllAward_Req)["RetData"]["MailList"]);
    EXPECT_EQ(gold(), before + 600);
    // The three mails bring 100, 200 and 300 gold; the fourth holds nothing but is told as well.
    EXPECT_THAT(told, SizeIs(4));
    for (const MailEntry& mail : told) EXPECT_FALSE(mail.isPending()) << mail.MailId.text();
}

TEST_F(MailServer, HandOverWhatTheyHoldAfterThirtyDaysOfTheirOwner) {
    const auto isThere = [this] {
        // Asking for the list is what lets the server remove a mail whose time is over, so it
        // comes before the count.
        liubei.ask(WS_Mail_GetList_Req);
        return mailsOfKind(liubei.role(), 2).size() == 1;
    };
    sendMail(liubei.role(), 2, {{Gold, 0, 500}});
    const double before = gold();
    // An absence doesn't use up the thirty days. They run from the first visit on day 60, so the
    // mail is still there on day 88 and gone on day 90, when its gold is paid.
    clock.now += 60 * kSecondsADay;
    EXPECT_TRUE(isThere()) << "nobody was there to take them";
    for (int day = 0; day < 28; ++day) {
        clock.now += kSecondsADay;
        EXPECT_TRUE(isThere()) << day;
    }
    EXPECT_EQ(gold(), before);
    clock.now += 2 * kSecondsADay;
    EXPECT_FALSE(isThere());
    EXPECT_EQ(gold(), before + 500);
    EXPECT_EQ(refusal(liubei.ask(WS_Mail_GetAward_Req, about(1))), EErrorCode::MailGone);
}

/// 诸侯纷争 opens at level 40, and clients don't announce it.
TEST_F(MailServer, TellsOfFeaturesThatNothingElseAnnounces) {
    constexpr int kNewFeature = 59;
    // Compares a copy of the role at the old level with the real one at the new level, as after a
    // served request. The result counts all such mails so far, so 1 after 1 means that none was
    // added.
    const auto rise = [this](int from, int to) {
        Role before(liubei.role().document());
        before.game.BaseInfo.Level = from;
        liubei.role().game.BaseInfo.Level = to;
        OnServed::run(before, liubei.role(), Value());
        return mailsOfKind(liubei.role(), kNewFeature).size();
    };
    EXPECT_EQ(rise(35, 39), 0u);
    EXPECT_EQ(rise(39, 40), 1u);
    EXPECT_EQ(rise(40, 40), 1u);
    EXPECT_EQ(rise(40, 45), 2u) << "a leap passes over none";
}

}  // namespace
