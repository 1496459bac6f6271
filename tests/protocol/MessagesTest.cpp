/*
 * Checks the catalogue of messages and the frames that carry them. The first tests go from ids to
 * names, answers and request fields; the others write frames, read them back and refuse text that
 * is no message. Settings may give messages numbers, which then replace the names on the way out.
 * At the end, answers with badly shaped members are tidied, so that later code finds either the
 * right shape or nothing.
 */
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "base/util/ClientSettings.h"
#include "protocol/Frame.h"
#include "protocol/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/mail/Messages.h"
#include "tests/Warnings.h"

namespace {

using testing::ElementsAre;

TEST(Messages, EveryIdHasOneNameAndBack) {
    std::set<MessageId> known;
    for (const MessageId id : allMessages()) {
        EXPECT_EQ(messageId(messageName(id)), id) << messageName(id);
        // insert() reports false for an id that is already there, which catches one that is listed
        // twice.
        EXPECT_TRUE(known.insert(id).second) << messageName(id);
    }
    // Keeps the loop above from passing on a list that is empty or cut short.
    EXPECT_GT(known.size(), 900U);
    EXPECT_EQ(messageId("WS_Chat_SendReq"), MessageId::None);
    EXPECT_EQ(messageId(""), MessageId::None);
    EXPECT_EQ(messageName(MessageId::None), "");
}

TEST(Messages, AnswersBelongToTheirRequests) {
    EXPECT_EQ(answerOf(MSG_ID::WS_Hero_Upgrade_Req), MSG_ID::WS_Hero_Upgrade_Ack);
    // A notification has no answer of its own, and None says so.
    EXPECT_EQ(answerOf(MSG_ID::WS_SyncData_Ntf), MessageId::None);
}

TEST(Messages, RequestsKnowTheirFields) {
    const RequestInfo& upgrade = requestInfo(MSG_ID::WS_Hero_Upgrade_Req);
    // The arguments are compared in order as well, so changing their order breaks this test just
    // as a new name does.
    EXPECT_THAT(upgrade.arguments, ElementsAre("HeroTid", "ItemTid", "Count"));
    EXPECT_THAT(upgrade.added, ElementsAre());

    const RequestInfo& result = requestInfo(MSG_ID::WS_GameLevel_FightResult_Req);
    // These fields are listed apart from the arguments, in added.
    EXPECT_THAT(result.added, ElementsAre("RandomSeed", "Energy", "TeamList"));
    EXPECT_TRUE(result.sends("Sign"));
    EXPECT_FALSE(upgrade.sends("Sign"));

    EXPECT_FALSE(requestInfo(MSG_ID::WS_GameLevel_SaoDang_Req).sends("sweepTarget"));
    EXPECT_TRUE(requestInfo(MSG_ID::WS_LegionWar_MapInfo_Req).isQuiet);
    EXPECT_TRUE(requestInfo(MSG_ID::WS_Login_Out_Req).arguments.empty());
    // An id that is no request still gets an info, with nothing in it, so callers needn't ask
    // first.
    EXPECT_TRUE(requestInfo(MSG_ID::WS_Login_Out_Ack).arguments.empty());
}

TEST(Frame, ArrivesAsItWasSent) {
    const Value body = Value::record({{"HeroTid", 3101}, {"ItemTid", 2020301}});
    const auto frame = readFrame(writeFrame(MSG_ID::WS_Hero_Upgrade_Req, body));
    ASSERT_TRUE(frame);
    EXPECT_EQ(frame->id, MSG_ID::WS_Hero_Upgrade_Req);
    EXPECT_EQ(frame->body, body);
}

TEST(Frame, RefusesWhatIsNoMessage) {
    expectWarning("is no message");
    expectWarning("No message is called");
    // Between them these lack JSON, a record, a name, a name that is known, or a name that is text
    // or a number in use.
    for (const char* text :
         {"", "nonsense", "[]", "7", "{}", R"({"Name": "WS_Nobody_Knows_Ack", "Body": {}})",
          R"({"Name": 12, "Body": {}})"}) {
        EXPECT_FALSE(readFrame(text)) << text;
    }
}

TEST(Frame, TravelsUnderTheNumbersThatTheServersHave) {
    // Only two messages get a number. The upgrade therefore travels as 2101, while the logout,
    // which has none, keeps its name.
    const OtherSettings numbered(*readJson(R"({"messageIds": {"WS_Hero_Upgrade_Req": 2101,
                                                              "WS_Mail_GetList_Req": 1205}})"));
    EXPECT_EQ(writeFrame(MSG_ID::WS_Hero_Upgrade_Req, Value::record()), R"({"Body":{},"Name":2101})");
    EXPECT_EQ(writeFrame(MSG_ID::WS_Login_Out_Req, Value::record()),
              R"({"Body":{},"Name":"WS_Login_Out_Req"})");
    // Reading is more generous than writing: the number, the number as text and the plain name
    // lead to the same message.
    for (const char* text :
         {R"({"Name": 1205})", R"({"Name": "1205"})", R"({"Name": "WS_Mail_GetList_Req"})"})
        EXPECT_EQ(readFrame(text)->id, MSG_ID::WS_Mail_GetList_Req) << text;
}

TEST(Frame, AnswersHaveTheirSharedMembersInShapeOrNotAtAll) {
    // Each pair holds a body and the RetData that is left of it. Nulls go, and so do known members
    // of the wrong kind, such as a Wealth of 12. Inside DataChange the same holds further down:
    // Update loses its 1 and keeps the empty record, and Item goes because it is a list. A RetData
    // that is itself a list stays, and a missing one becomes an empty record.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"RetData": [12, 13]})", R"([12, 13])"},
        {R"({"RetData": {"Gold": null, "Level": 3}})", R"({"Level": 3})"},
        {R"({"SyncId": "WS_Mail_GetList_Req"})", "{}"},
        {R"({"RetData": {"Wealth": 12, "AwardList": "many", "Formation": [], "BaseInfo": {"Level": 2}}})",
         R"({"BaseInfo": {"Level": 2}})"},
        {R"({"RetData": {"DataChange": {"Hero": {"Update": [{}, 1], "Del": [7], "New": null}, "Item": [1]}}})",
         R"({"DataChange": {"Hero": {"Update": [{}], "Del": [7]}}})"},
    };
    for (const auto& [body, data] : cases) {
        Frame answer{MSG_ID::WS_Hero_Upgrade_Ack, *readJson(body)};
        tidy(answer);
        EXPECT_EQ(answer.body["RetData"], *readJson(data)) << body;
    }
}

}  // namespace
