/*
 * Checks which events a button tells of, in which order, and how it looks in its states. Most
 * tests send a touch along a few points with heard() and compare the words that the fixture's
 * handlers noted. Where a test sets a handler of its own, the fixture's word for that event is
 * missing from the expected list. Several handlers change or free the button while it is still
 * telling of the touch, which the control has to survive.
 */
#include "tests/engine/ButtonFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;

TEST_F(ButtonTest, TellsOfATouchInOrder) {
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down", "tap", "end"));
    EXPECT_THAT(heard({{10, 50}, {90, 50}}), ElementsAre("down", "tap", "end")) << "any way inside is a tap";
    EXPECT_THAT(heard({{50, 50}, {500, 50}}), ElementsAre("down", "exit", "outside", "end"));
    // Without a tolerance, a finger that returns to the button still taps.
    EXPECT_THAT(heard({{50, 50}, {500, 50}, {50, 50}}), ElementsAre("down", "exit", "tap", "end"));

    // With a tolerance, the way from the first point counts: 20 is still a tap and 21 is not.
    // Having gone too far is final, so coming back gives "outside" instead of "tap".
    button->setMoveTolerance(MOVE_TEST_DELTA);
    EXPECT_THAT(heard({{50, 50}, {70, 50}}), ElementsAre("down", "tap", "end"));
    EXPECT_THAT(heard({{50, 50}, {71, 50}, {50, 50}}), ElementsAre("down", "exit", "outside", "end"));
}

TEST_F(ButtonTest, ATapMaySlipEquallyFarHoweverSmallItIsDrawn) {
    button->setMoveTolerance(MOVE_TEST_DELTA);
    for (const float scale : {1.0F, 0.1F}) {
        scene->setScale(scale);
        // At scale 0.1 the button is only 10 wide, so a slip of 15 leaves it and still taps.
        // Measured in the button's own units, the slip would be 150 and too far.
        const Vec2 middle{50 * scale, 50 * scale};
        EXPECT_THAT(heard({middle, middle + Vec2{15, 0}}), ElementsAre("down", "tap", "end")) << scale;
        EXPECT_THAT(heard({middle, middle + Vec2{21, 0}}), ElementsAre("down", "exit", "outside", "end"));
    }
}

TEST_F(ButtonTest, AHandlerKeepsItsStateFromTapToTap) {
    button->onTap([this, taps = 0]() mutable { log.push_back(std::to_string(++taps)); });
    heard({{50, 50}});
    // The 2 shows that both taps ran the same counter; a handler copied afresh for each call would
    // say 1 again.
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down", "2", "end"));
}

TEST_F(ButtonTest, DisabledIsDeadButGreyIsNot) {
    button->setEnabled(false);
    // Disabling makes the button grey, but grey alone is only a look and leaves the touches
    // working.
    EXPECT_TRUE(button->isGrey());
    EXPECT_TRUE(heard({{50, 50}}).empty());
    button->setEnabled(true);
    button->setGrey(true);
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down", "tap", "end"));
}

TEST_F(ButtonTest, WhatVanishesUnderTheFingerIsNotTapped) {
    button->on(ControlEvent::Down, [this] { button->setEnabled(false); });
    // The new handler took the place of the one that notes "down". Losing the button during the
    // touch ends it as a release outside.
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("outside", "end"));
    button->setEnabled(true);
    button->on(ControlEvent::Down, [this] { button->detach(); });
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("outside", "end"));
}

TEST_F(ButtonTest, ATapMayFreeTheWindowAroundIt) {
    struct Window : Node {
        std::string name = "a window whose handlers use its members";
    };
    auto window = make<Window>();
    scene->addChild(window);
    window->addChild(button);
    const std::weak_ptr<Button> weak = button;
    // The fixture and the window both own the button, so the handler lets go of both while the
    // button is still calling it.
    button->onTap([&] {
        button.reset();
        // The exchange empties the variable first but keeps the window alive until remove() has
        // returned.
        std::exchange(window, nullptr)->remove();
    });
    // Holds a bare pointer into the window, so it must not run once the tap has freed that. The
    // log accordingly ends with "down".
    button->on(ControlEvent::End, [raw = window.get(), this] { log.push_back(raw->name); });
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down"));
    EXPECT_TRUE(weak.expired());
}

TEST_F(ButtonTest, ListenersSeeEveryEventAndHandlersMayReplaceThemselves) {
    std::vector<std::pair<ControlEvent, int>> seen;
    Control::setGlobalListener([&seen](ControlEvent event, Control& control) {
        seen.emplace_back(event, control.soundTag());
        // The listener is shared by all controls and refers to a local list, so it has to be gone
        // before the test ends. It removes itself during its own call, and the second tap goes
        // unnoticed.
        if (event == ControlEvent::End) Control::setGlobalListener({});
    });
    button->setSoundTag(7);
    button->onTap([this] { button->onTap({}); });
    tap({50, 50});
    tap({50, 50});
    EXPECT_THAT(seen, ElementsAre(std::pair(ControlEvent::Down, 7), std::pair(ControlEvent::ReleaseInside, 7),
                                  std::pair(ControlEvent::End, 7)));
}

TEST_F(ButtonTest, ShowsThePictureAndTitleOfItsState) {
    button->setPicture("a.png");
    button->setPicture("pressed.png", ButtonState::Highlighted);
    button->setPicture("selected.png", ButtonState::Selected);
    button->setTitle("off", ButtonState::Disabled);
    TextStyle large;
    large.size = 40;
    button->setTitleStyle(large, ButtonState::Selected);
    const auto look = [this] {
        return fmt::format("{} {} {}", button->background()->path(), button->titleLabel()->text(),
                           button->titleLabel()->style().size);
    };
    // What a state has no value for comes from the normal state, separately for picture, title and
    // style.
    EXPECT_EQ(look(), "a.png title 24");
    stage.touch(TouchPhase::Began, {50, 50});
    EXPECT_EQ(look(), "pressed.png title 24");
    stage.touch(TouchPhase::Ended, {50, 50});
    button->setSelected(true);
    EXPECT_EQ(look(), "selected.png title 40");
    button->setEnabled(false);
    // Disabled wins over selected: its own title, but the normal picture and size, as it was given
    // neither.
    EXPECT_EQ(look(), "a.png off 24");
    button->setSelected(false);
    button->setEnabled(true);
    EXPECT_EQ(look(), "a.png title 24");
    button->setPicture("b.png");
    EXPECT_EQ(button->background()->path(), "b.png");
    // Pictures don't resize the button.
    EXPECT_EQ(button->contentSize(), (Size{100, 100}));
}

}  // namespace
