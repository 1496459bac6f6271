/*
 * Checks the event manager's rules: an owner has one handler per event, a registration ends with
 * its owner, and the follower hears an event after the handlers. The handlers add lines to a
 * shared list, whose order shows who was called and when.
 */
#include <gmock/gmock.h>

#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/chat/Events.h"
#include "gamecore/player/task/Events.h"

namespace {

using namespace qyGameEvent;

struct GameEventMgr : testing::Test {
    qyGameEventMgr events;
    std::vector<std::string> heard;

    // Only the lifetime and identity of these owners matter, not the numbers in them.
    std::shared_ptr<int> window = std::make_shared<int>();
    std::shared_ptr<int> other = std::make_shared<int>();

    qyGameEventMgr::Handler hear(const std::string& line) {
        return [this, line] { heard.push_back(line); };
    }
};

TEST_F(GameEventMgr, RunsHandlersBeforeTheFollower) {
    events.setFollower([this](GameEvent event) { heard.push_back(event == Event_Task_Ack ? "guide" : "?"); });
    events.registerEvent(window, hear("first"), Event_Task_Ack);
    // The same owner and event again, so this replaces "first", which must not be heard.
    events.registerEvent(window, hear("window"), Event_Task_Ack);
    events.registerEvent(window, hear("chat"), Event_Chat_Msg);

    events.sendEvent(Event_Task_Ack);

    EXPECT_THAT(heard, testing::ElementsAre("window", "guide"));
}

TEST_F(GameEventMgr, EndsARegistrationWithItsOwner) {
    events.registerEvent(window, hear("window"), Event_Task_Ack);
    events.registerEvent(other, hear("other"), Event_Task_Ack);
    window.reset();
    events.sendEvent(Event_Task_Ack);
    EXPECT_THAT(heard, testing::ElementsAre("other"));
    events.unregisterEvent(other, Event_Task_Ack);
    events.sendEvent(Event_Task_Ack);
    EXPECT_EQ(heard.size(), 1);
}

TEST_F(GameEventMgr, StandsChangesWhileSending) {
    const auto late = std::make_shared<int>();
    // Does during a send what could upset a loop over the handlers: it removes itself, frees an
    // owner whose turn is still to come, adds enough registrations to make containers grow, and
    // sends another event. It must also stay alive until it returns, though already unregistered.
    const auto handler = [&] {
        heard.push_back("window");
        events.unregisterEvent(window, Event_Task_Ack);
        other.reset();
        for (int i = 0; i < 100; ++i) events.registerEvent(late, hear("late"), static_cast<GameEvent>(i));
        events.registerEvent(late, hear("late"), Event_Task_Ack);
        events.sendEvent(Event_Chat_Msg);
    };
    events.registerEvent(window, handler, Event_Task_Ack);
    events.registerEvent(other, hear("freed"), Event_Task_Ack);
    events.registerEvent(late, hear("nested"), Event_Chat_Msg);

    events.sendEvent(Event_Task_Ack);
    // "late" was registered for this event during the send, so it waits for the next one; "freed"
    // lost its owner before its turn.
    EXPECT_THAT(heard, testing::ElementsAre("window", "nested"));

    events.sendEvent(Event_Task_Ack);
    EXPECT_THAT(heard, testing::ElementsAre("window", "nested", "late"));
}

}  // namespace
