/*
 * Drives rich text, toasts and question boxes through what a player would see. The rich text tests
 * need no scene; the others use the global g_Bubble and g_MessageBox within the scene that
 * GameTest sets up. Answers are gathered in order, so a lost, doubled or misdirected one changes
 * the list.
 */
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/window/qyBaseWnd.h"
#include "tests/gamebase/GameFixture.h"

namespace {

using testing::ElementsAre;
using Segment = RichLabel::Segment;

TEST(RichLabel, ReadsSpansAndFacesAndLeavesEverythingElseAsText) {
    constexpr Color kGreen{97, 226, 62};
    EXPECT_THAT(RichLabel::parseString("a[color=0x61E23E]曹[face=3][/color]b[face=12]"),
                ElementsAre(Segment{"a"}, Segment{"曹", kGreen}, Segment{"3", kGreen, true}, Segment{"b"},
                            Segment{"12", {}, true}));
    // Digits that are not hexadecimal still make a span, which falls back to black, whereas the
    // malformed tags below stay as text.
    EXPECT_THAT(RichLabel::parseString("[color=0xZZ]a[/color]"), ElementsAre(Segment{"a", engine::kBlack}));
    for (const char* plain :
         {"[color=#61E23E]a[/color]", "[color=0x61E23E]a", "[face=]", "[face=a]", "[/color]", "["})
        EXPECT_EQ(RichLabel::plainText(plain), plain);
}

TEST(RichLabel, KeepsFacesInTheirPlacesAndWithinItsBox) {
    RichLabel label("", {.size = 24});
    label.setBox({240, 60});
    // Three lines go into a box 60 high: the two faces become child nodes, and the one on the
    // third line falls outside and is hidden.
    label.setRichString("a\r\n[face=1]b\r\n[face=2]");
    ASSERT_EQ(label.children().size(), 2u);
    EXPECT_EQ(label.children()[0]->position(), (Vec2{12, 15}));
    EXPECT_TRUE(label.children()[0]->isVisible());
    EXPECT_FALSE(label.children()[1]->isVisible());
}

using MessageTest = GameTest;

TEST_F(MessageTest, AToastTakesThePlaceOfTheLastAndGoesByItself) {
    g_Bubble.bubbleInfo("one");
    runSeconds(1.9);
    // The first toast is 1.9 s old here; if its timer lived on, it would take the second one away
    // too early.
    g_Bubble.bubbleInfo(10735, 50, "two");
    EXPECT_EQ(toast(), "是否花费50钻石发放two？");
    EXPECT_EQ(scene->children().size(), 1u);
    runSeconds(1.9);
    EXPECT_EQ(scene->find("layerInfo")->opacity(), 255) << "what lies beneath doesn't shine through";
    runSeconds(0.2);
    EXPECT_TRUE(scene->children().empty());

    g_Bubble.bubbleInfo("later", 1.5);
    runSeconds(1.4);
    EXPECT_EQ(scene->find("layerInfo")->opacity(), 0);
    runSeconds(0.4);
    EXPECT_EQ(scene->find("layerInfo")->opacity(), 255);
}

TEST_F(MessageTest, AQuestionHasOneAnswer) {
    std::vector<std::string> answers;
    // The callbacks run after ask() has returned, so they keep their own copy of the name.
    const auto ask = [&](std::string name) {
        g_MessageBox.showYesNo(
            name, [&answers, name] { answers.push_back("yes " + name); },
            [&answers, name] { answers.push_back("no " + name); });
        runSeconds(0.3);
    };
    ask("1");
    ask("2");
    EXPECT_EQ(visibleWindows().size(), 1u) << "the second question takes the first one's place";
    tapOn("btnYes");
    ask("3");
    tapOn("btnNo");
    ask("4");
    // Backspace answers no. Question 1, replaced unanswered, has called neither of its callbacks.
    visibleWindows().back()->onBackspace();
    EXPECT_THAT(answers, ElementsAre("yes 2", "no 3", "no 4"));

    // Question 6 is opened from inside the answer to 5, so closing 5 must not clear it.
    g_MessageBox.showYesNo("5", [&] { ask("6"); });
    runSeconds(0.3);
    tapOn("btnYes");
    EXPECT_TRUE(g_MessageBox.isAsking()) << "an answer may ask the next question";
    tapOn("btnYes");
    EXPECT_FALSE(g_MessageBox.isAsking());
    runSeconds(0.3);
    EXPECT_TRUE(scene->children().empty());
}

}  // namespace
