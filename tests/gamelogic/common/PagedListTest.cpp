/*
 * Refills a scrolling list with a longer vector from its own end callback, and checks that each
 * pull adds a page without a jump to the top.
 */
#include "engine/Layout.h"
#include "gamebase/window/RowList.h"
#include "tests/gamelogic/InGame.h"

namespace {

using PagedList = InGame;

TEST_F(PagedList, GrowsByAPageWithEveryPullAndKeepsItsPlace) {
    const auto layout = engine::Layout::parse(R"(<layout>
        <list name="list" row="line" size="400,300"/>
        <template name="line" size="400,60"><label name="lbNumber" text=""/></template>
    </layout>)",
                                              "paged.xml");
    const NodePtr root = layout->build();
    g_MainScene->addChild(root, 100000);
    RowList& list = *root->find<RowList>("list");
    std::vector<int> numbers;
    const auto addPage = [&] {
        // The size is read before the push, so each value equals its index and a row can be
        // checked against its own position.
        for (int i = 0; i < 20; ++i) numbers.push_back(static_cast<int>(numbers.size()));
        list.fill(numbers, [](Row& row, int number) { row.part<Label>("lbNumber").setNumber(number); });
    };
    addPage();
    list.onEnd(addPage);

    // The first pull turns 20 rows into 40, and row 20, the first new one, reads 20.
    for (const int shown : {20, 40}) {
        player.pullBeyondEnd();
        player.rest(1);
        EXPECT_EQ(player.countRows(), shown + 20);
        EXPECT_FALSE(list.rowOf(0)) << "the list jumped back to its top";
        EXPECT_EQ(player.readRow(shown, "lbNumber"), std::to_string(shown));
    }
}

}  // namespace
