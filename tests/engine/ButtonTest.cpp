#include "engine/Button.h"
#include "engine/CellList.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;

class ButtonTest : public StageTest {
protected:
    ButtonTest() { place(*scene); }
    void place(Node& parent) {
        parent.addChild(button);
        button->setContentSize({100, 100});
        button->setPosition(50, 50);
        for (const auto& [event, name] :
             std::map<ControlEvent, std::string>{{ControlEvent::Down, "down"},
                                                 {ControlEvent::DragExit, "exit"},
                                                 {ControlEvent::ReleaseInside, "tap"},
                                                 {ControlEvent::ReleaseOutside, "outside"},
                                                 {ControlEvent::End, "end"}}) {
            button->on(event, [this, name] { log.push_back(name); });
        }
    }
    std::vector<std::string> heard(const std::vector<Vec2>& way) {
        log.clear();
        drag(way);
        return log;
    }
    std::shared_ptr<Button> button = make<Button>("", "title");
    std::vector<std::string> log;
};

TEST_F(ButtonTest, TellsOfATouchInOrder) {
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down", "tap", "end"));
    EXPECT_THAT(heard({{10, 50}, {90, 50}}), ElementsAre("down", "tap", "end")) << "any way inside is a tap";
    EXPECT_THAT(heard({{50, 50}, {500, 50}}), ElementsAre("down", "exit", "outside", "end"));
    EXPECT_THAT(heard({{50, 50}, {500, 50}, {50, 50}}), ElementsAre("down", "exit", "tap", "end"));

    button->setMoveTolerance(MOVE_TEST_DELTA);
    EXPECT_THAT(heard({{50, 50}, {70, 50}}), ElementsAre("down", "tap", "end"));
    EXPECT_THAT(heard({{50, 50}, {71, 50}, {50, 50}}), ElementsAre("down", "exit", "outside", "end"));
}

TEST_F(ButtonTest, AHandlerKeepsItsStateFromTapToTap) {
    button->onTap([this, taps = 0]() mutable { log.push_back(std::to_string(++taps)); });
    heard({{50, 50}});
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down", "2", "end"));
}

TEST_F(ButtonTest, DisabledIsDeadButGreyIsNot) {
    button->setEnabled(false);
    EXPECT_TRUE(button->isGrey());
    EXPECT_TRUE(heard({{50, 50}}).empty());
    button->setEnabled(true);
    button->setGrey(true);
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down", "tap", "end"));
}

TEST_F(ButtonTest, WhatVanishesUnderTheFingerIsNotTapped) {
    button->on(ControlEvent::Down, [this] { button->setEnabled(false); });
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
    button->onTap([&] {
        button.reset();
        std::exchange(window, nullptr)->remove();
    });
    button->on(ControlEvent::End, [raw = window.get(), this] { log.push_back(raw->name); });
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("down"));
    EXPECT_TRUE(weak.expired());
}

TEST_F(ButtonTest, ListenersSeeEveryEventAndHandlersMayReplaceThemselves) {
    std::vector<std::pair<ControlEvent, int>> seen;
    Control::setGlobalListener([&seen](ControlEvent event, Control& control) {
        seen.emplace_back(event, control.soundTag());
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
    EXPECT_EQ(look(), "a.png title 24");
    stage.touch(TouchPhase::Began, {50, 50});
    EXPECT_EQ(look(), "pressed.png title 24");
    stage.touch(TouchPhase::Ended, {50, 50});
    button->setSelected(true);
    EXPECT_EQ(look(), "selected.png title 40");
    button->setEnabled(false);
    EXPECT_EQ(look(), "a.png off 24");
    button->setSelected(false);
    button->setEnabled(true);
    EXPECT_EQ(look(), "a.png title 24");
    button->setPicture("b.png");
    EXPECT_EQ(button->background()->path(), "b.png");
    EXPECT_EQ(button->contentSize(), (Size{100, 100}));
}

class ListTest : public ButtonTest {
protected:
    ListTest() {
        scene->addChild(list);
        button->setAnchor({0, 0});
        list->addCell(button);
        for (int i = 1; i < 10; ++i) {
            cells.push_back(make<Node>());
            cells.back()->setContentSize({100, 100});
            list->addCell(cells.back());
        }
        list->refresh();
    }
    float fromTop() const { return list->contentOffset().y - list->minimumOffset().y; }
    void settle() {
        for (int i = 0; i < 300; ++i) stage.step(1 / 30.0);
    }
    std::shared_ptr<CellList> list = make<CellList>(Size{100, 300});
    std::vector<NodePtr> cells;
};

TEST_F(ListTest, LaysCellsOutFromTheTop) {
    EXPECT_EQ(list->minimumOffset(), (Vec2{0, -700}));
    EXPECT_EQ(list->contentOffset(), (Vec2{0, -700}));
    EXPECT_EQ(button->toWorld({0, 0}), (Vec2{0, 200}));

    list->setContentOffset({0, -500});
    list->removeCellAt(9);
    list->refresh();
    EXPECT_EQ(fromTop(), 200) << "keeps the place";
    list->scrollToCell(3);
    EXPECT_EQ(fromTop(), 300);
    list->scrollToCell(8);
    EXPECT_EQ(list->contentOffset().y, 0) << "no further than the end";

    list->removeAllCells();
    list->addCell(cells[0]);
    list->refresh();
    EXPECT_EQ(cells[0]->toWorld({0, 0}), (Vec2{0, 200})) << "a short list hangs at the top";
    EXPECT_FALSE(button->isRunning());
    list->removeCellAt(5);
    list->removeAllCells();
    list->refresh();
    EXPECT_EQ(list->cellCount(), 0);
}

TEST_F(ListTest, AcrossItBeginsAtTheLeft) {
    auto across = make<CellList>(Size{250, 100}, Direction::Horizontal);
    scene->addChild(across);
    across->setGap(10);
    for (const NodePtr& cell : cells) across->addCell(cell);
    across->refresh();
    EXPECT_EQ(across->minimumOffset(), (Vec2{250 - 980, 0}));
    EXPECT_EQ(cells[1]->position(), (Vec2{110, 0}));
    across->scrollToCell(2);
    EXPECT_EQ(across->contentOffset(), (Vec2{-220, 0}));
}

TEST_F(ListTest, TakesOverFromAButtonThatIsDragged) {
    EXPECT_THAT(heard({{50, 250}, {50, 265}}), ElementsAre("down", "tap", "end"));
    EXPECT_EQ(fromTop(), 0);
    EXPECT_THAT(heard({{50, 250}, {50, 271}, {50, 291}}), ElementsAre("down", "exit", "outside", "end"));
    EXPECT_EQ(fromTop(), 20);
    EXPECT_THAT(heard({{30, 270}, {60, 270}}), ElementsAre("down", "exit", "outside", "end"));
    EXPECT_EQ(fromTop(), 20);
}

TEST_F(ListTest, GlidesOnAndATouchOnlyStopsIt) {
    stage.touch(TouchPhase::Began, {50, 100});
    for (float y = 125; y < 250; y += 25) {
        stage.touch(TouchPhase::Moved, {50, y});
        stage.step(1 / 30.0);
    }
    stage.touch(TouchPhase::Ended, {50, 225});
    const float released = fromTop();
    stage.step(1 / 30.0);
    EXPECT_GT(fromTop(), released + 10);
    EXPECT_TRUE(list->isGliding());

    list->container()->addChild(button);
    button->setPosition(0, 600);
    button->setContentSize({100, 400});
    EXPECT_TRUE(heard({{50, 250}}).empty());
    const float stopped = fromTop();
    settle();
    EXPECT_EQ(fromTop(), stopped);
}

TEST_F(ListTest, SpringsBackFromBeyondItsEnds) {
    stage.touch(TouchPhase::Began, {50, 280});
    stage.touch(TouchPhase::Moved, {50, 255});
    stage.touch(TouchPhase::Moved, {50, 55});
    stage.touch(TouchPhase::Moved, {50, 5});
    EXPECT_LT(fromTop(), -50);
    stage.touch(TouchPhase::Ended, {50, 5});
    settle();
    EXPECT_EQ(fromTop(), 0);

    list->setBounces(false);
    drag({{50, 280}, {50, 255}, {50, 55}});
    EXPECT_EQ(fromTop(), 0);
}

TEST_F(ListTest, LockedItMovesOnlyByCode) {
    list->setScrollable(false);
    EXPECT_THAT(heard({{50, 210}, {50, 290}}), ElementsAre("down", "tap", "end"));
    EXPECT_EQ(fromTop(), 0);
    int scrolled = 0;
    list->onScroll([&scrolled] { ++scrolled; });
    list->setContentOffset({0, -300}, true);
    settle();
    EXPECT_EQ(list->contentOffset().y, -300);
    EXPECT_GT(scrolled, 3);
}

TEST_F(ListTest, WithoutAnythingToScrollItLetsTouchesThrough) {
    Node* city = addNew<Node>(*scene);
    city->setZOrder(-1);
    city->setContentSize({1480, 720});
    int touches = 0;
    city->setTouchHandler([&touches](const Touch&) { return ++touches; });
    tap({50, 50});
    EXPECT_EQ(touches, 0);
    list->removeAllCells();
    list->addCell(cells[0]);
    list->refresh();
    tap({50, 50});
    EXPECT_EQ(touches, 2);
}

TEST_F(ListTest, TheListThatMovesFirstLeavesTheOthersStill) {
    auto inner = make<CellList>(Size{100, 100}, Direction::Horizontal);
    auto wide = make<Node>();
    wide->setContentSize({500, 100});
    inner->addCell(wide);
    inner->refresh();
    list->removeAllCells();
    list->addCell(inner);
    for (const NodePtr& cell : cells) list->addCell(cell);
    list->refresh();

    drag({{80, 250}, {50, 275}, {20, 290}});
    EXPECT_EQ(inner->contentOffset().x, -30);
    EXPECT_EQ(fromTop(), 0);
    drag({{50, 250}, {50, 280}, {20, 290}});
    EXPECT_EQ(inner->contentOffset().x, -30);
    EXPECT_EQ(fromTop(), 10);
}

TEST_F(ListTest, MarkersShowWhereMoreLies) {
    auto above = make<Node>();
    auto below = make<Node>();
    list->setEdgeMarkers(above, below);
    const auto shown = [&] { return std::pair(above->isVisible(), below->isVisible()); };
    EXPECT_EQ(shown(), std::pair(false, true));
    list->setContentOffset({0, -100});
    EXPECT_EQ(shown(), std::pair(true, true));
    list->setContentOffset({0, 0});
    EXPECT_EQ(shown(), std::pair(true, false));
}

}  // namespace
