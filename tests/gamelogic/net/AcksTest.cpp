#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamelogic/net/Acks.h"

namespace {

std::vector<std::string> steps;

AckStep note(const char* step) {
    return [step](const Answer& answer) { steps.push_back(step + answer.data["Day"].text()); };
}

const Acks registered = {
    {MSG_ID::WS_ActivityAct_Tili_Ack,
     {note("before"), store("ActivityAct.Tili", "Tili"), tell(qyGameEvent::Event_Activity_Ack),
      note("after")}},
    {MSG_ID::WS_ActivityAct_GetData_Ack, {store("ActivityAct", "")}},
};

TEST(Acks, TakeTheirStepsInOrder) {
    g_GameEventMgr = createGameEventMgr();
    const auto owner = std::make_shared<int>();
    g_GameEventMgr->registerEvent(
        owner, [] { steps.push_back("event"); }, qyGameEvent::Event_Activity_Ack);
    MessageHandlers handlers;
    plugAcks(handlers);
    g_GameData.store("ActivityAct", *readJson(R"({"Tili": [1], "DailySign": 7})"));

    handlers.answers[MSG_ID::WS_ActivityAct_Tili_Ack](
        *readJson(R"({"RetData": {"Day": 3, "Tili": [2, 3]}})"));
    EXPECT_THAT(steps, testing::ElementsAre("before3", "event", "after3"));
    EXPECT_EQ(g_GameData["ActivityAct"], *readJson(R"({"Tili": [2, 3], "DailySign": 7})"));

    handlers.answers[MSG_ID::WS_ActivityAct_GetData_Ack](*readJson(R"({"RetData": {"Tili": []}})"));
    EXPECT_EQ(g_GameData["ActivityAct"], *readJson(R"({"Tili": []})"));
    g_GameEventMgr.reset();
}

}  // namespace
