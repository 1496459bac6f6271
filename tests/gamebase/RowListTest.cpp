#include <numeric>

#include "engine/Layout.h"
#include "gamebase/window/RowList.h"
#include "tests/gamebase/GameFixture.h"

namespace {

struct RowListTest : GameTest {
    RowListTest() {
        layout = engine::Layout::parse(R"(<layout>
            <list name="list" row="line" columns="2" gap="10,5" size="300,200" at="0,0" empty="none"/>
            <template name="line" size="100,45"><label name="lb" text=""/><button name="btn" at="right"/></template>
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
        });
    }
    std::string textAt(int index) {
        Row* row = list->rowOf(index);
        return row ? row->part<Label>("lb").text() : "";
    }

    std::shared_ptr<const engine::Layout> layout;
    NodePtr root;
    RowList* list;
    int filled = 0;
    int tapped = -1;
};

TEST_F(RowListTest, MakesOnlyTheRowsThatCanBeSeen) {
    fill(1001);
    EXPECT_LE(filled, 12);
    EXPECT_EQ(textAt(3), "3");
    EXPECT_EQ(list->rowOf(3)->root().position().x, list->rowOf(0)->root().position().x + 110);

    list->scrollTo(700);
    EXPECT_EQ(textAt(700), "700");
    EXPECT_EQ(textAt(3), "");
    EXPECT_LE(filled, 24);
    fill(1001);
    EXPECT_EQ(textAt(700), "700") << "stays where it was";
    tap(list->rowOf(702)->root().toWorld({90, 22}));
    EXPECT_EQ(tapped, 702);

    fill(5);
    EXPECT_EQ(textAt(4), "4") << "what is short hangs at the top";
    EXPECT_EQ(textAt(5), "");
}

TEST_F(RowListTest, SaysWhenItIsEmptyAndWhenItsEndIsReached) {
    int ends = 0;
    list->onEnd([&] { ++ends; });
    fill(0);
    const Label* note = list->find<Label>("empty");
    EXPECT_TRUE(note->isVisible());
    fill(40);
    EXPECT_FALSE(note->isVisible());
    EXPECT_EQ(ends, 0);
    list->scrollTo(39);
    list->setContentOffset({0, -5});
    EXPECT_EQ(ends, 1);
}

}  // namespace
