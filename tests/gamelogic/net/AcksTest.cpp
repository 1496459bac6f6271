/*
 * Runs the steps that hang on a server's answer against the shared game data, and checks that no
 * message gets two sets of them. The first test notes in steps what ran and in which order; the
 * second listens to the log while the handlers are plugged.
 */
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/net/Acks.h"
#include "protocol/task/Messages.h"

namespace {

std::vector<std::string> steps;

// Adds the answer's Day to its name, so "before3" also proves that the step was given the data
// inside RetData.
AckStep note(const char* step) {
    return [step](const Answer& answer) { steps.push_back(step + answer.data["Day"].text()); };
}

TEST(Acks, TakeTheirStepsInOrder) {
    steps.clear();
    g_GameEventMgr = createGameEventMgr();
    const auto owner = std::make_shared<int>();
    g_GameEventMgr->registerEvent(owner, [] { steps.push_back("event"); }, qyGameEvent::Event_Activity_Ack);
    g_GameData.store("ActivityAct", *readJson(R"({"Tili": [1], "DailySign": 7})"));

    // The named field alone is replaced: Tili changes and DailySign stays 7.
    inOrder({note("before"), store("ActivityAct.Tili", "Tili"), tell(qyGameEvent::Event_Activity_Ack),
             note("after")})(*readJson(R"({"RetData": {"Day": 3, "Tili": [2, 3]}})"));
    EXPECT_THAT(steps, testing::ElementsAre("before3", "event", "after3"));
    EXPECT_EQ(g_GameData["ActivityAct"], *readJson(R"({"Tili": [2, 3], "DailySign": 7})"));

    // Here the whole data takes the place of what was stored, so DailySign goes.
    inOrder({store("ActivityAct", "")})(*readJson(R"({"RetData": {"Tili": []}})"));
    EXPECT_EQ(g_GameData["ActivityAct"], *readJson(R"({"Tili": []})"));
    g_GameEventMgr.reset();
}

std::vector<std::string> complaintsOfPlugging() {
    std::vector<std::string> lines;
    const auto before =
        platform::setLogSink([&](platform::LogLevel, std::string_view line) { lines.emplace_back(line); });
    MessageHandlers handlers;
    plugAcks(handlers);
    // The sink writes into a local list, so the former one has to be back before the return.
    platform::setLogSink(before);
    return lines;
}

TEST(Acks, AreRegisteredOnlyOnce) {
    {
        // Registered by being constructed and gone at the end of the block, after which plugging
        // raises no complaint.
        const Acks twin = {{MSG_ID::WS_TargetTask_Award_Ack, {change}}};
        EXPECT_THAT(complaintsOfPlugging(),
                    testing::ElementsAre(testing::HasSubstr("TargetTask_Award_Ack has two")));
    }
    EXPECT_THAT(complaintsOfPlugging(), testing::IsEmpty());
}

}  // namespace
