/*
 * Gives tests a button that covers 0 to 100 in both directions and writes a word into a shared log
 * for five kinds of control events, so that a touch can be compared as a list of words.
 */
#pragma once
#include "engine/Button.h"
#include "tests/engine/StageFixture.h"

/// A button in the lower left corner that notes what it is told.
class ButtonTest : public StageTest {
protected:
    ButtonTest() { place(*scene); }
    void place(engine::Node& parent) {
        parent.addChild(button);
        button->setContentSize({100, 100});
        button->setPosition(50, 50);
        for (const auto& [event, name] :
             std::map<engine::ControlEvent, std::string>{{engine::ControlEvent::Down, "down"},
                                                         {engine::ControlEvent::DragExit, "exit"},
                                                         {engine::ControlEvent::ReleaseInside, "tap"},
                                                         {engine::ControlEvent::ReleaseOutside, "outside"},
                                                         {engine::ControlEvent::End, "end"}}) {
            // A control holds one handler per event, so a test that sets its own for one of these
            // events replaces the word noted here.
            button->on(event, [this, name] { log.push_back(name); });
        }
    }
    // Clears the log first, so the answer tells of this drag alone. A way of one point is a press
    // and a release in place.
    std::vector<std::string> heard(const std::vector<engine::Vec2>& way) {
        log.clear();
        drag(way);
        return log;
    }
    std::shared_ptr<engine::Button> button = engine::make<engine::Button>("", "title");
    std::vector<std::string> log;
};
