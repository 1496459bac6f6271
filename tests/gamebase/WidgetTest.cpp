/*
 * Runs small widgets in a scene built from layout snippets and checks what a player sees after
 * touches and passing time. build() puts a snippet into the scene, where controls are then found
 * by name, and the returned root lets a test take the whole tree out and back in. Much depends on
 * time: runSeconds() moves clock and stage together in frames of 1/30 s, and marks are given 1.1 s
 * to follow a change in what they are asked for.
 */
#include "base/util/Durations.h"
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/Reveal.h"
#include "gamebase/widget/heldTip.h"
#include "gamebase/widget/qyPrinterLabel.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamebase/widget/showClaim.h"
#include "gamebase/window/qyBaseWnd.h"
#include "tests/gamebase/GameFixture.h"

namespace {

using testing::ElementsAre;

/// Finds its controls below the scene.
struct WidgetTest : GameTest {
    // The caller's pointer keeps the tree alive while it is detached from the scene.
    NodePtr build(std::string_view contents) {
        const auto root =
            engine::Layout::parse(fmt::format("<layout>{}</layout>", contents), "test.xml")->build();
        scene->addChild(root);
        return root;
    }
    engine::Vec2 middleOf(std::string_view name) {
        const Size size = scene->find(name)->contentSize();
        return scene->find(name)->toWorld({size.width / 2, size.height / 2});
    }
};

TEST_F(WidgetTest, ATipStandsWhileItIsHeldAndLongEnoughToBeRead) {
    build("<button name='btnTip' size='100,50'/>");
    bool isShown = false;
    showWhileHeld(*scene->find<Control>("btnTip"), [&] { isShown = true; }, [&] { isShown = false; });
    const auto holdFor = [&](double seconds) {
        const Vec2 tip = middleOf("btnTip");
        stage.touch(engine::TouchPhase::Began, tip);
        runSeconds(seconds);
        EXPECT_TRUE(isShown);
        stage.touch(engine::TouchPhase::Ended, tip);
    };
    // Three seconds are longer than a tip has to stand, so it goes as the finger lifts. After a
    // shorter touch it stays for roughly 2 s counted from finger down: after 1 + 0.8 s it is still
    // there, 0.5 s later it is gone.
    holdFor(3);
    EXPECT_FALSE(isShown);
    holdFor(0.1);
    runSeconds(1.5);
    EXPECT_TRUE(isShown) << "after a tap";
    holdFor(1);
    runSeconds(0.8);
    EXPECT_TRUE(isShown) << "the second tap counts anew";
    runSeconds(0.5);
    EXPECT_FALSE(isShown);
}

TEST_F(WidgetTest, ATipMakesWayForTheNextOne) {
    build("<button name='one' size='100,50'/><button name='two' size='100,50' at='200,200'/>");
    std::string shown;
    // The callbacks run when the loop variable is gone, so they hold a copy of the name.
    for (const std::string name : {"one", "two"})
        showWhileHeld(*scene->find<Control>(name), [&, name] { shown = name; }, [&] { shown.clear(); });
    tapOn("one");
    runSeconds(1.5);
    // The first tip is about 1.5 s old, and its own ending would fall within the next second; it
    // must not clear the second tip.
    tapOn("two");
    runSeconds(1);
    EXPECT_EQ(shown, "two");
    runSeconds(1.1);
    EXPECT_EQ(shown, "");
}

TEST_F(WidgetTest, ACounterStepsRepeatsAndKeepsToItsRange) {
    build("<counter name='count' max='50'/>");
    auto& count = *scene->find<Counter>("count");
    auto& field = *scene->find<EditBox>("edCount");
    int changes = 0;
    count.onChange([&] { ++changes; });

    // A minus at the lower limit changes nothing and reports nothing, so minus and plus together
    // count as one change.
    tapOn("btnMinus");
    EXPECT_EQ(count.value(), 1) << "no further down";
    tapOn("btnPlus");
    EXPECT_EQ(field.text(), "2");
    EXPECT_EQ(scene->find<Label>("lbMost")->text(), "/50");
    EXPECT_EQ(changes, 1);

    const Vec2 plus = middleOf("btnPlus");
    stage.touch(engine::TouchPhase::Began, plus);
    runSeconds(0.25);
    EXPECT_EQ(count.value(), 2) << "waits before it repeats";
    // Holding for 0.8 s, less a wait of about 0.3 s, leaves 0.5 s or 15 frames of 1/30 s, so 2
    // becomes about 17.
    runSeconds(0.55);
    EXPECT_NEAR(count.value(), 17, 2) << "then steps with every frame";
    stage.touch(engine::TouchPhase::Moved, plus + Vec2{200, 0});
    const int held = count.value();
    runSeconds(0.5);
    // Letting go outside the button must not add the step of a tap.
    stage.touch(engine::TouchPhase::Ended, plus + Vec2{200, 0});
    EXPECT_EQ(count.value(), held) << "until the finger leaves";

    field.focus();
    stage.typeText("999");
    EXPECT_EQ(field.text(), "50");
    // Deleting leaves a 0 in the field while value() already answers with the lower limit, so
    // callers get an amount within the range.
    for (int i = 0; i < 3; ++i) stage.pressKey(engine::Key::Backspace);
    EXPECT_EQ(field.text(), "0") << "what is typed may be too low for a moment";
    EXPECT_EQ(count.value(), 1);
    // Fourteen digits do not fit a 32-bit int; the number has to end at the maximum, not wrap
    // around.
    stage.typeText("99999999999999");
    EXPECT_EQ(count.value(), 50);
    count.setValue(0);
    // Clamping 0 - 1 to the range would give 1, more than the 0 in the field.
    tapOn("btnMinus");
    EXPECT_EQ(field.text(), "0") << "minus never raises it";
}

TEST_F(WidgetTest, ACounterIsNoFasterOnAFastScreenAndReachesAnyMaximum) {
    build("<counter name='count' max='99999'><small name='btnMax' at='center,200'/></counter>");
    const auto& count = *scene->find<Counter>("count");
    stage.touch(engine::TouchPhase::Began, middleOf("btnPlus"));
    // 156 frames of 1/120 s are 1.3 s. After a wait of about 0.3 s, one step a frame would give
    // about 120, while 30 steps a second stay within the 30 to 50 allowed.
    for (int frame = 0; frame < 156; ++frame) {
        g_FrameClock.advance(1.0 / 120);
        stage.step(1.0 / 120);
    }
    stage.touch(engine::TouchPhase::Cancelled, {});
    EXPECT_NEAR(count.value(), 40, 10);
    tapOn("btnMax");
    EXPECT_EQ(count.value(), 99999);
}

TEST_F(WidgetTest, ACounterTakesOneStepOfTenHoweverLongItsButtonIsHeld) {
    build("<counter name='count' max='60'><small name='btnPlus10' at='center,200'/></counter>");
    // The value starts at 1, and the maximum of 60 leaves room for repeats to show, so 11 means a
    // single step.
    stage.touch(engine::TouchPhase::Began, middleOf("btnPlus10"));
    runSeconds(1);
    stage.touch(engine::TouchPhase::Ended, middleOf("btnPlus10"));
    EXPECT_EQ(scene->find<Counter>("count")->value(), 11);
}

TEST_F(WidgetTest, CentresWhatIsVisible) {
    build("<repeat n='3'><node name='icon' size='100,100' scale='0.9' at='0,7'/></repeat>");
    const std::vector icons{scene->find("icon.1"), scene->find("icon.2"), scene->find("icon.3")};
    icons[1]->setVisible(false);
    // Two visible icons of 100 * 0.9 = 90 with 30 between them stand around x = 500, so the gap
    // runs from 485 to 515; the hidden one takes no place.
    qyUIEffect::centerNodeItems(icons, 500, 30);
    EXPECT_FLOAT_EQ(icons[0]->boundingBox().right(), 485);
    EXPECT_FLOAT_EQ(icons[2]->boundingBox().left(), 515);
    EXPECT_FLOAT_EQ(icons[2]->position().y, 7);
}

TEST_F(WidgetTest, RedDotsFollowWhatTheyAreAskedFor) {
    const NodePtr root = build("<button name='btn'/>");
    bool isNew = false;
    RedDot& mark = RedDot::on(*scene->find("btn"));
    mark.setWanted([&] { return isNew; });
    // The mark asks its condition from time to time, so it lags behind this change for up to about
    // a second.
    isNew = true;
    EXPECT_FALSE(mark.isVisible());
    runSeconds(1.1);
    EXPECT_TRUE(mark.isVisible());
    root->detach();
    isNew = false;
    scene->addChild(root);
    // These are two frames, far less than the usual wait, so coming back must itself make the mark
    // ask again.
    runSeconds(0.07);
    EXPECT_FALSE(mark.isVisible()) << "a window that comes back shows no stale mark";

    auto& button = *scene->find<Button>("btn");
    showClaim(button, ClaimState::NotReached);
    EXPECT_TRUE(button.isGrey() && button.isEnabled() && !mark.isVisible())
        << "a tap may say what is missing";
    showClaim(button, ClaimState::Waiting);
    EXPECT_TRUE(!button.isGrey() && mark.isVisible());
    showClaim(button, ClaimState::Taken);
    EXPECT_FALSE(button.isEnabled());
    EXPECT_EQ(&mark, &RedDot::on(button)) << "one mark a control";
}

TEST_F(WidgetTest, OfAllThatCanBeRaisedTheFirstInSightBearsTheArrow) {
    // The button named first comes later in the layout and gets its arrow later, but lies further
    // left at the same height; place decides, not order of making.
    build("<button name='second' at='300,100'/><node name='page'><button name='first' at='100,100'/></node>");
    RedDot &first = RedDot::on(*scene->find("first")), &second = RedDot::on(*scene->find("second"));
    const auto settle = [&] { runSeconds(1.1); };
    second.setGrowth(true);
    EXPECT_TRUE(second.isVisible());
    first.setGrowth([&] { return true; });
    settle();
    EXPECT_TRUE(first.isVisible() && !second.isVisible()) << "whichever was made first";
    scene->find("page")->setVisible(false);
    settle();
    EXPECT_TRUE(second.isVisible());
    second.setWanted(true);
    scene->find("page")->setVisible(true);
    settle();
    EXPECT_TRUE(first.isVisible() && second.isVisible()) << "the dot takes no part";
    EXPECT_NE(first.path(), second.path());
}

TEST_F(WidgetTest, TheArrowLeadsOnIntoThePageOfTheChosenTab) {
    build(
        "<button name='tab1' at='100,300'/><button name='tab2' at='200,300'/>"
        "<node name='page'><button name='btn' at='100,100'/></node>");
    const auto marked = [this] {
        std::string names;
        for (const char* name : {"tab1", "tab2", "btn"})
            if (RedDot::on(*scene->find(name)).isVisible()) names += name;
        return names;
    };
    for (const char* name : {"tab1", "tab2", "btn"}) RedDot::on(*scene->find(name)).setGrowth(true);
    runSeconds(1.1);
    EXPECT_EQ(marked(), "tab1");
    const auto choose = [&](bool isChosen) {
        scene->find<Button>("tab1")->setSelected(isChosen);
        RedDot::on(*scene->find("btn")).setGrowth(true);  // as a page does when it comes up
        runSeconds(0.07);
    };
    // Once tab1 is chosen, the arrow passes over the unchosen tab2 and goes to the control on the
    // page.
    choose(true);
    EXPECT_EQ(marked(), "btn");
    choose(false);
    EXPECT_EQ(marked(), "tab1");
}

TEST_F(WidgetTest, TabsCallOneAfterTheOther) {
    // Dots on the tabs take turns, one tab at a time, while the dot on btn shows regardless of
    // them.
    const NodePtr root = build("<button name='tab1'/><button name='tab2'/><button name='btn'/>");
    for (const char* name : {"tab1", "tab2", "btn"}) RedDot::on(*scene->find(name)).setWanted(true);
    const auto calling = [&] {
        runSeconds(1.1);
        std::string names;
        for (const char* name : {"tab1", "tab2", "btn"}) {
            if (RedDot::on(*scene->find(name)).isVisible()) names += name;
        }
        return names;
    };
    EXPECT_EQ(calling(), "tab1btn");
    scene->find<Button>("tab1")->setSelected(true);
    EXPECT_EQ(calling(), "tab2btn");
    scene->find<Button>("tab1")->setSelected(false);
    scene->find<Button>("tab2")->setSelected(true);
    EXPECT_EQ(calling(), "btn") << "the player has been at both";
    scene->find<Button>("tab2")->setSelected(false);
    // Taking the tree out and in makes the tabs forget that they were chosen, so the round starts
    // over.
    root->detach();
    scene->addChild(root);
    EXPECT_EQ(calling(), "tab1btn") << "and comes again";
}

TEST_F(WidgetTest, WhatAListCutsOffTakesNoTurnFromWhatIsInSight) {
    // The list is as large as one cell, so of tab1 and tab2 one is cut off at a time, though
    // neither is set invisible.
    build("<cells name='cells' size='100,60'/><button name='tab3' size='100,60' at='300,0'/>");
    auto& cells = *scene->find<engine::CellList>("cells");
    for (const char* name : {"tab1", "tab2"}) {
        const auto tab = make<Button>();
        tab->setName(name);
        tab->setContentSize({100, 60});
        cells.addCell(tab);
    }
    cells.refresh();
    const auto marked = [&](bool isArrow) {
        std::string names;
        for (const char* name : {"tab1", "tab2", "tab3"}) {
            // Dot and arrow are switched against each other, so a pass of the loop below tests one
            // kind alone.
            RedDot::on(*scene->find(name)).setWanted(!isArrow);
            RedDot::on(*scene->find(name)).setGrowth(isArrow);
        }
        runSeconds(1.1);
        for (const char* name : {"tab1", "tab2", "tab3"})
            if (RedDot::on(*scene->find(name)).isVisible()) names += name;
        return names;
    };
    for (const bool isArrow : {false, true}) {
        cells.scrollToCell(0);
        EXPECT_EQ(marked(isArrow), "tab1");
        cells.scrollToCell(1);
        EXPECT_EQ(marked(isArrow), "tab2");
    }
}

TEST_F(WidgetTest, WhatEndsSoonestCallsFirstAndMereNewsLast) {
    build("<button name='tab1'/><button name='tab2'/><button name='tab3'/><button name='tab4'/>");
    std::map<std::string, Urgency> calls = {{"tab1", {Urgency::OnlyNews}},
                                            {"tab2", Urgency::endingIn(60 * kDay)},
                                            {"tab3", Urgency::endingIn(2 * kHour)},
                                            {"tab4", Urgency::endingIn(10 * kMinute)}};
    for (const auto& [name, urgency] : calls) {
        RedDot& dot = RedDot::on(*scene->find(name));
        dot.setWanted(true);
        // The lambda refers to the map entry itself. Entries of a std::map stay in place, so
        // assigning to calls["tab3"] later changes the answer without setting it again.
        dot.setUrgency([&urgency] { return urgency; });
    }
    const auto calling = [&] {
        runSeconds(1.1);
        std::string names;
        for (const auto& [name, urgency] : calls)
            if (RedDot::on(*scene->find(name)).isVisible()) names += name;
        return names;
    };
    EXPECT_EQ(calling(), "tab4");
    RedDot::on(*scene->find("tab4")).setWanted(false);
    EXPECT_EQ(calling(), "tab3");
    // 14 and 60 days count as equally far off, so place decides and not which of them ends first.
    calls["tab3"] = Urgency::endingIn(14 * kDay);
    EXPECT_EQ(calling(), "tab2") << "what lasts for weeks doesn't press, and the first calls";
    calls["tab3"] = {Urgency::Ready};
    EXPECT_EQ(calling(), "tab3") << "it can be taken with a tap";
    for (const char* name : {"tab2", "tab3"}) RedDot::on(*scene->find(name)).setWanted(false);
    EXPECT_EQ(calling(), "tab1");
}

TEST_F(WidgetTest, ACountdownEndsOnceAndWithItsLabel) {
    const NodePtr root = build("<label name='lb'/>");
    auto& label = *scene->find<Label>("lb");
    int ends = 0;
    auto& time = qyTimeLabel::create(label, "还有");
    time.setCustomCallback([&] { ++ends; });
    // 90061 s are 1 day, 1 hour, 1 minute and 1 second, of which the two largest units are shown.
    time.start(90061);
    runSeconds(0.1);
    EXPECT_EQ(label.text(), "还有1天1小时");
    // A negative time counts as run out: it shows zero and calls back once. The later starts have
    // time left and add no second call.
    time.start(-3);
    runSeconds(0.1);
    EXPECT_EQ(label.text(), "还有00:00:00");
    EXPECT_EQ(ends, 1);
    time.start(5);
    time.setSpecialString("");
    runSeconds(0.1);
    EXPECT_EQ(label.text(), "");
    EXPECT_EQ(ends, 1);
    // A started second counts in full, so 5.3 s reads 6, and start() writes it without waiting for
    // a frame.
    time.start(5.3);
    EXPECT_EQ(label.text(), "还有00:00:06");
    EXPECT_EQ(&time, &qyTimeLabel::create(label));
}

TEST_F(WidgetTest, TypesTextCharacterByCharacter) {
    const auto kept = make<Label>("old");
    qyPrinterLabel printer;
    EXPECT_TRUE(printer.isEnd());
    printer.start(*kept, "桃园a结义");
    EXPECT_EQ(kept->text(), "old");
    // start() leaves the old text alone; the first character comes with the first update and two
    // more by 0.2 s. The text is cut between characters, not bytes: 桃 takes three bytes in UTF-8.
    printer.update(0.01);
    EXPECT_EQ(kept->text(), "桃");
    printer.update(0.19);
    EXPECT_EQ(kept->text(), "桃园a");
    printer.addSpeed();
    // After addSpeed() an update of no time is enough to bring out the rest.
    printer.update(0);
    EXPECT_EQ(kept->text(), "桃园a结义");
    EXPECT_TRUE(printer.isEnd());
}

TEST_F(WidgetTest, RevealsThingsInTurnAndLetsTouchesInAfterwards) {
    const NodePtr root = build("<node name='a'/><node name='b' scale='0.5'/>");
    // The nodes start 0.2 s apart: at 0.15 s a is growing and b still waits at 0. By 0.55 s both
    // are done, b at its own scale of 0.5 rather than 1.
    reveal({scene->find("a"), scene->find("b")}, 0.2);
    runSeconds(0.15);
    EXPECT_GT(scene->find("a")->scaleX(), 0);
    EXPECT_EQ(scene->find("b")->scaleX(), 0);
    EXPECT_TRUE(stage.touchesLocked());
    runSeconds(0.4);
    EXPECT_FLOAT_EQ(scene->find("a")->scaleX(), 1);
    EXPECT_FLOAT_EQ(scene->find("b")->scaleX(), 0.5);
    EXPECT_FALSE(stage.touchesLocked());
}

}  // namespace
