/*
 * Checks a list that makes rows for what is in view and reuses a fill function to write them.
 * fill() numbers the entries and records in filled, tapped and chosen what the list calls back, so
 * the tests can tell which rows were made and which control took a touch. The later tests cover
 * where the list stands: a refresh keeps the place while the list is seen, and startAt() sets it
 * when the list comes up anew.
 */
#include <numeric>

#include "engine/Layout.h"
#include "gamebase/window/qyBaseWnd.h"
#include "tests/gamebase/GameFixture.h"

namespace {

struct RowListTest : GameTest {
    RowListTest() {
        // A row with its gap takes 110 by 50, so two columns of four lines, eight rows in all,
        // fill the height of 200.
        layout = engine::Layout::parse(R"(<layout>
            <list name="list" row="line" columns="2" gap="10,5" size="300,200" at="0,0" empty="none"/>
            <template name="line" is="button" size="100,45">
              <label name="lb" text=""/><button name="btn" size="30,45" at="right"/>
            </template>
        </layout>)",
                                       "test.xml");
        root = layout->build();
        scene->addChild(root);
        list = root->find<RowList>("list");
    }
    void fill(int count) {
        std::vector<int> numbers(static_cast<std::size_t>(count));
        std::iota(numbers.begin(), numbers.end(), 0);
        list->fill(numbers, [this](Row& row, int number) {
            ++filled;
            row.part<Label>("lb").setNumber(number);
            row.onTap("btn", [this, &row] { tapped = row.index(); });
            row.onTap([this, number] { chosen = number; });
        });
    }
    // Gives an empty text for a row the list holds no controls for, which is how the tests tell
    // that it is out of view.
    std::string textAt(int index) {
        Row* row = list->rowOf(index);
        return row ? row->part<Label>("lb").text() : "";
    }
    // The button covers x 70 to 100 of a row 100 wide, so (90, 22) is inside it.
    Vec2 buttonOf(int index) { return list->rowOf(index)->root().toWorld({90, 22}); }
    /// Drags upwards, and lets the list come to rest.
    void pull() {
        const Vec2 start = list->toWorld({150, 20});
        drag({start, start + Vec2{0, 30}, start + Vec2{0, 60}, start + Vec2{0, 90}});
        runSeconds(1);
    }

    std::shared_ptr<const engine::Layout> layout;
    NodePtr root;
    RowList* list;
    int filled = 0;
    int tapped = -1;
    int chosen = -1;
};

TEST_F(RowListTest, MakesOnlyTheRowsThatCanBeSeen) {
    fill(1001);
    // Eight rows are in sight, which leaves four to spare; making all 1001 would show here.
    EXPECT_LE(filled, 12);
    EXPECT_EQ(textAt(3), "3");
    EXPECT_EQ(list->rowOf(3)->root().position().x, list->rowOf(0)->root().position().x + 110);

    list->scrollTo(700);
    EXPECT_EQ(textAt(700), "700");
    EXPECT_EQ(textAt(3), "");
    EXPECT_LE(filled, 24);
    runSeconds(0.1);
    fill(1001);
    EXPECT_EQ(textAt(700), "700") << "stays where it was";
    tap(buttonOf(702));
    EXPECT_EQ(tapped, 702);

    // With 5 entries the old offset lies far past the end, so it must be brought back.
    fill(5);
    EXPECT_EQ(textAt(4), "4") << "what is short hangs at the top";
    EXPECT_EQ(textAt(5), "");
}

TEST_F(RowListTest, MakesRowsWhenItsLayoutIsForgotten) {
    // No row exists yet, so the template must stay reachable without the test's pointer to the
    // layout.
    layout.reset();
    fill(12);
    EXPECT_EQ(textAt(5), "5");
}

TEST_F(RowListTest, SaysWhenItIsEmpty) {
    const Label* note = list->find<Label>("empty");
    EXPECT_FALSE(note->isVisible()) << "nobody knows yet";
    fill(40);
    EXPECT_FALSE(note->isVisible());
    fill(0);
    EXPECT_TRUE(note->isVisible());
    EXPECT_TRUE(list->container()->children().empty());
}

TEST_F(RowListTest, AsksForMoreOnlyWhenPulledBeyondItsEnd) {
    int ends = 0;
    list->onEnd([&] { ++ends; });
    // Two entries end within the view, and scrollTo(39) reaches the end by code; neither counts as
    // a pull.
    fill(2);
    fill(40);
    pull();
    list->scrollTo(39);
    EXPECT_EQ(ends, 0);
    pull();
    // The end is reported once until the next fill, which arms it again without calling.
    pull();
    EXPECT_EQ(ends, 1);
    fill(40);
    EXPECT_EQ(ends, 1) << "an answer without more entries asks nothing by itself";
    pull();
    EXPECT_EQ(ends, 2);
}

TEST_F(RowListTest, ATapGoesToOneControlAndOutlastsARefresh) {
    fill(8);
    const Vec2 finger = buttonOf(0);
    stage.touch(engine::TouchPhase::Began, finger);
    // Handlers are set anew between finger down and finger up, and the press must survive that.
    fill(9);
    stage.touch(engine::TouchPhase::Ended, finger);
    EXPECT_EQ(tapped, 0);
    EXPECT_EQ(chosen, -1) << "the row under the button gets nothing";
}

TEST_F(RowListTest, FillsRowsAgainWhenTheyComeBackIntoView) {
    std::map<int, int> fills;
    list->set(100, [&](Row&, int index) { ++fills[index]; });
    // Row 2 stays in sight and is not filled again, while row 0 leaves and needs a second fill on
    // its return.
    list->scrollTo(2);
    EXPECT_EQ(fills[2], 1);
    list->scrollTo(0);
    EXPECT_EQ(fills[0], 2);
    list->refill();
    EXPECT_EQ(fills[2], 2);
}

TEST_F(RowListTest, BeginsWhereItIsToldTo) {
    fill(100);
    const Vec2 top = list->contentOffset();
    // No frame passes between these calls, so the list does not yet count as seen and startAt()
    // may still move it.
    list->startAt(20);
    // Entry 20 is on the eleventh line; the twelfth ends at 12 * 50 = 600, and the view shows the
    // last 200 of that, so the list moves by 400.
    EXPECT_FLOAT_EQ(list->contentOffset().y, top.y + 12 * 50 - 200) << "the line after it shows, too";
    list->startAt(-1);
    EXPECT_NE(list->contentOffset(), top);
    list->startAt(100);
    EXPECT_FLOAT_EQ(list->contentOffset().y, 0) << "all are done";
    list->startAt(5);
    EXPECT_EQ(list->contentOffset(), top) << "the first screen has it";
}

TEST_F(RowListTest, StaysWhileItIsSeenAndBeginsAnewWhenItComesUp) {
    const auto wnd = createWnd<qyBaseWnd>("common/hint");
    wnd->show();
    const NodePtr tab = make<Node>();
    wnd->addChild(tab);
    tab->addChild(root);
    fill(100);
    const Vec2 top = list->contentOffset();
    list->startAt(20);
    const Vec2 start = list->contentOffset();
    // Asks for a start at 30 instead of 20, so a list that gave up its place would show another
    // offset.
    const auto refresh = [&] {
        fill(100);
        list->startAt(30);
        return list->contentOffset();
    };
    runSeconds(1);
    EXPECT_EQ(refresh(), start);

    // Making the whole window invisible does not count as leaving the list, whereas hiding the tab
    // inside it, further down, does.
    wnd->setVisible(false);  // it gives way to another
    runSeconds(1);
    EXPECT_EQ(refresh(), start);
    wnd->setVisible(true);
    EXPECT_EQ(refresh(), start);

    tab->setVisible(false);
    runSeconds(0.1);
    tab->setVisible(true);
    fill(100);
    EXPECT_EQ(list->contentOffset(), top);
    EXPECT_NE(refresh(), start);
    runSeconds(1);
    wnd->hide();
    fill(100);
    EXPECT_EQ(list->contentOffset(), top) << "it is filled before its window comes up";
}

TEST_F(RowListTest, StandsStillWhileLockedButItsButtonsWork) {
    const NodePtr above = make<Node>();
    // There is no lower marker here. The upper one appears once the list has left its top, so it
    // tells whether a pull has moved it.
    list->setEdgeMarkers(above, nullptr);
    fill(100);
    list->setScrollable(false);
    pull();
    EXPECT_FALSE(above->isVisible());
    tap(buttonOf(1));
    EXPECT_EQ(tapped, 1);
    list->setScrollable(true);
    pull();
    EXPECT_TRUE(above->isVisible());
}

}  // namespace
