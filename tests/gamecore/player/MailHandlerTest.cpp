/*
 * Checks which mails count as unread or as holding awards, how the list changes, and which events
 * tell of it. Every test starts from the three mails of the constructor and changes them through
 * the handler's update methods.
 */
#include "gamecore/player/mail/Events.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using namespace qyGameEvent;
using testing::ElementsAre;
using testing::IsEmpty;

class MailHandlerTest : public PlayerTest {
protected:
    MailHandlerTest() {
        // Mail 1 is read with its award unclaimed, mail 2 is unread, and mail 3 is read and
        // claimed. They are stored before listen(), so their own events aren't noted.
        mails().updateMailList(json(R"([
            {"MailId": 1, "ReadState": 1, "AwardState": 0, "AwardList": [{"Type": 1, "Id": 0, "Count": 5}]},
            {"MailId": 2},
            {"MailId": 3, "ReadState": 1, "AwardState": 1, "AwardList": [{"Type": 1, "Id": 0, "Count": 5}]}])"));
        listen(Event_Update_MailList);
        listen(Event_Update_MailDetail);
    }
    static qyMailHandler& mails() { return *g_Self->kMailHandler; }
    static std::vector<ToldId> ids() {
        std::vector<ToldId> all;
        for (const MailEntry& mail : mails().MailList) all.push_back(mail.MailId);
        return all;
    }
};

TEST_F(MailHandlerTest, MarksWhatIsUnreadOrHoldsAwards) {
    EXPECT_EQ(mails().getUnReadCount(), 1);
    mails().deleteMailList(json("[1]"));
    EXPECT_TRUE(mails().hasAward()) << "one is unread";
    mails().updateMailRead(2);
    EXPECT_EQ(mails().getUnReadCount(), 0);
    EXPECT_FALSE(mails().hasAward());
    g_Self->kTimeHandler->setServerTime(1000);
    // A new list replaces the old one. The mail expires exactly now, so although unread it no
    // longer counts.
    mails().updateMailList(json(R"([{"MailId": 4, "ExpireTm": 1000}])"));
    EXPECT_EQ(mails().getUnReadCount(), 0) << "it has run out";
    EXPECT_FALSE(mails().hasAward());
}

TEST_F(MailHandlerTest, AChangedMailIsTheLastAndIsToldOnce) {
    mails().updateMailRead(2);
    // The second reading changes nothing and must send no events.
    mails().updateMailRead(2);
    EXPECT_THAT(ids(), ElementsAre(1, 3, 2));
    EXPECT_THAT(heard, ElementsAre(Event_Update_MailList, Event_Update_MailDetail));
}

TEST_F(MailHandlerTest, ALongIdIsNotThatOfItsNeighbour) {
    // Numbers of this size are 128 apart in a double, so these ids would merge if they passed
    // through one. An id written as text must equal the same number.
    mails().updateMailList(json(R"([{"MailId": 980000000000005001}, {"MailId": 980000000000005002},
                                    {"MailId": "980000000000005003"}, {"MailId": "letter"}])"));
    mails().deleteMailList(json(R"([980000000000005002, "letter"])"));
    EXPECT_THAT(ids(), ElementsAre(980000000000005001, 980000000000005003));
}

TEST_F(MailHandlerTest, SenselessAnswersChangeNothing) {
    mails().updateMailRead(9);
    // Unknown ids are passed over silently, while the malformed answers below each give a warning.
    mails().deleteMailList(json("[8, 9]"));
    mails().deleteMailList({});
    expectWarning("invalid mailList");
    mails().updateMailList("mails");
    expectWarning("invalid mailDetail");
    mails().updateMailDetail({});
    expectWarning("no match exist mailDetail");
    mails().updateMailDetail(json(R"({"MailId": 9})"));
    EXPECT_THAT(ids(), ElementsAre(1, 2, 3));
    EXPECT_THAT(heard, IsEmpty());
}

}  // namespace
