/*
 * Checks how PanelHeight shrinks a panel to its content and when the height may change again.
 * begin() fits it afresh and centres it; fit() follows a change of content and, once the panel has
 * been seen for a while, lets it grow but not shrink. Rows are 50 high, so list heights can be
 * worked out by hand, and positions are compared in world coordinates because the panel itself
 * moves.
 */
#include "engine/Layout.h"
#include "gamebase/window/PanelHeight.h"
#include "gamebase/window/RowList.h"
#include "tests/gamebase/GameFixture.h"

namespace {

/// A pop-up of 700 by 500 with a list between two lines of text.
struct PanelHeightTest : GameTest {
    PanelHeightTest() { scene->addChild(root); }
    void fill(int count) {
        list->set(count, [](Row&, int) {});
    }
    // Moves the clock without stepping the stage, so time passes but no frame is run.
    void passSeconds(int seconds) {
        for (int second = 0; second < seconds; ++second) g_FrameClock.advance(1);
    }
    // World height of the control's lower edge; y counts upwards.
    float heightOf(const char* name) const { return root->find(name)->toWorld({0, 0}).y; }
    float top() const { return panel->toWorld({0, panel->contentSize().height}).y; }

    // Members are initialised in this order: the lookups need the built tree, and full is read
    // before begin() can shrink the panel.
    NodePtr root = engine::Layout::parse(R"(<layout size="1480,720">
            <panel title="名单" size="700,500">
              <label name="above" text="above" at="top"/>
              <node skin="panel_inner" size="100%,100%-80" padding="14"><list name="list" row="line"/></node>
              <label name="below" text="below" at="bottom"/>
            </panel>
            <template name="line" size="100%,50"/>
        </layout>)",
                                         "test.xml")
                       ->build();
    Node* panel = root->find("panel");
    RowList* list = root->find<RowList>("list");
    PanelHeight& height = *addNew<PanelHeight>(*root, *root);
    const float full = panel->contentSize().height;
};

TEST_F(PanelHeightTest, EndsWhereTheContentEndsAndOnlyGrowsOnceItIsSeen) {
    const float apart = heightOf("above") - heightOf("below");
    // Four rows of 50 need 200, less than the list has by design, so the panel closes up.
    fill(4);
    height.begin();
    const float closed = panel->contentSize().height;
    EXPECT_FLOAT_EQ(list->contentSize().height, 200);
    EXPECT_NEAR(heightOf("above") - heightOf("below"), apart - (full - closed), 0.1)
        << "what is around moves along";
    EXPECT_NEAR(panel->toWorld({0, closed / 2}).y, 360, 0.1) << "in the middle of the screen";

    passSeconds(1);
    // From here on the upper edge is held: the fifth row extends the panel downwards to a list of
    // 250, and going back to 3 rows keeps that height.
    const float place = top();
    for (const int count : {5, 3}) {
        fill(count);
        height.fit();
        EXPECT_FLOAT_EQ(list->contentSize().height, 250) << "nothing jumps away from the finger";
        EXPECT_NEAR(top(), place, 0.1);
    }
    fill(100);
    height.fit();
    EXPECT_FLOAT_EQ(panel->contentSize().height, full);
    // At full height the panel is centred again, which puts its upper edge above where it was
    // held.
    EXPECT_NEAR(top(), 360 + full / 2, 0.1) << "there is no room below";
}

TEST_F(PanelHeightTest, StaysTheSameOnEachTab) {
    const NodePtr tabs = engine::Layout::parse(R"(<layout size="1480,720">
            <panel title="名单" size="700,500"><tab name="tab1" at="top"/></panel>
        </layout>)",
                                               "test.xml")
                             ->build();
    scene->addChild(tabs);
    const Node& page = *tabs->find("panel");
    const float whole = page.contentSize().height;
    // A panel that carries a tab keeps its designed height, however little is on it.
    addNew<PanelHeight>(*tabs, *tabs)->begin();
    EXPECT_FLOAT_EQ(page.contentSize().height, whole);
}

TEST_F(PanelHeightTest, LeavesNoEmptyStripBetweenTextAndButtonUntilSomethingComesThere) {
    const NodePtr question = engine::Layout::parse(R"(<layout size="1480,720">
            <popup size="640,500">
              <label name="text" text="?" at="top"/><label name="answer" text="!" visible="false"/>
              <button name="btn" at="bottom"/>
            </popup>
        </layout>)",
                                                   "test.xml")
                                 ->build();
    const auto bottomOf = [&](const char* name) { return question->find(name)->toWorld({0, 0}).y; };
    const auto topOf = [&](const char* name) {
        const Node* node = question->find(name);
        return node->toWorld({0, node->contentSize().height}).y;
    };
    scene->addChild(question);
    PanelHeight& fitted = *addNew<PanelHeight>(*question, *question);
    fitted.begin();
    EXPECT_NEAR(bottomOf("text") - topOf("btn"), 48, 0.1);
    Node& answer = *question->find("answer");
    answer.setVisible(true);
    // At scale 0 the answer has no drawn extent, yet room is needed for the size it reaches 0.2 s
    // later.
    answer.setScale(0);  // it pops up
    answer.run(engine::scaleTo(0.2, 1));
    fitted.fit();
    runSeconds(0.5);
    EXPECT_GT(bottomOf("answer"), topOf("btn"));
    EXPECT_GT(bottomOf("text"), topOf("answer"));
}

TEST_F(PanelHeightTest, AnEmptyListSaysSoInItsMiddleOrTakesLessRoom) {
    // A list that was not filled gets the height of one row, 50; with a text for emptiness it gets
    // 100.
    height.begin();
    EXPECT_FLOAT_EQ(list->contentSize().height, 50);
    list->setEmptyText("nobody");
    height.begin();
    const Node& words = *list->find("empty");
    EXPECT_NEAR(words.toWorld({0, words.contentSize().height / 2}).y,
                list->toWorld({0, list->contentSize().height / 2}).y, 0.1);
    EXPECT_FLOAT_EQ(list->contentSize().height, 100);
}

}  // namespace
