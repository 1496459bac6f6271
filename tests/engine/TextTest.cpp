/*
 * Checks how text is broken into lines, how large it measures, how outlines are widened and how a
 * label sizes itself. Most numbers rest on one fact: at size 20 a Chinese character is 20 wide, so
 * expected widths can be counted in characters. Layout and measuring are called directly, without
 * a stage.
 */
#include <gmock/gmock.h>

#include "engine/Label.h"
#include "engine/Text.h"
#include "engine/draw/Font.h"
#include "platform/Utf8.h"

using namespace engine;

namespace {

const TextStyle kStyle{.size = 20};

std::vector<std::string> linesOf(std::string_view text, float wrapWidth) {
    std::vector<std::string> lines;
    // The lines are rebuilt from the laid-out glyphs, so they show what would be drawn, not the
    // text that was passed in.
    for (const auto& line : layOutText(text, kStyle, wrapWidth).lines) {
        std::u32string characters;
        for (const auto& glyph : line.glyphs) characters.push_back(glyph.character);
        lines.push_back(platform::encodeUtf8(characters));
    }
    return lines;
}

}  // namespace

// Spaces are no glyphs, so the lines read without them.
TEST(Text, BreaksWhereAReaderWould) {
    // A width of 60 holds three Chinese characters. In the second case those would be 桃园三, but
    // then the comma would begin the next line, so 三 moves down with it. A width of 0 means no
    // limit, and then only a line feed breaks; the carriage return leaves no trace. Two damaged
    // bytes give two replacement characters.
    const struct {
        const char* why;
        const char* text;
        float width;
        std::vector<std::string> lines;
    } cases[] = {
        {"between any two Chinese characters", "桃园三结义", 60, {"桃园三", "结义"}},
        {"but no line begins with a stop", "桃园三，结义", 60, {"桃园", "三，结", "义"}},
        {"nor ends with an opening bracket", "桃园（结义）", 60, {"桃园", "（结", "义）"}},
        {"words stay whole", "one two three", 80, {"onetwo", "three"}},
        {"also beside Chinese characters", "攻击Attack", 70, {"攻击", "Attack"}},
        {"unless one is wider than a line", "Wwwwwwwwwwww", 62, {"Www", "www", "www", "www"}},
        {"a line too narrow for anything takes one", "桃园", 5, {"桃", "园"}},
        {"where the text says so", "桃\n\r\n园", 0, {"桃", "", "园"}},
        {"nowhere without a width", "桃园三结义 one two", 0, {"桃园三结义onetwo"}},
        {"damaged bytes show as such", "a\xE6\xA1z", 0, {"a\uFFFD\uFFFDz"}},
    };
    for (const auto& [why, text, width, lines] : cases) EXPECT_EQ(linesOf(text, width), lines) << why;
}

TEST(Text, MeasuresWhatItWillDraw) {
    const Size one = Label::measure("桃", kStyle);
    EXPECT_FLOAT_EQ(one.width, 20);
    EXPECT_FLOAT_EQ(Label::measure("桃园", kStyle).width, 40);
    // A label that is emptied keeps its line height, so what is arranged around it doesn't jump.
    EXPECT_EQ(Label::measure("", kStyle), (Size{0, one.height})) << "an empty line is as high as another";
    EXPECT_FLOAT_EQ(Label::measure("桃园三结义", kStyle, 60).height, 2 * one.height);
    EXPECT_LE(Label::measure("one two three four five", kStyle, 90).width, 90);
    EXPECT_FLOAT_EQ(Label::measure("桃园   结义", kStyle, 40).width, 40)
        << "spaces at a line's end don't count";
    // The whole joined sequence takes no room, leaving the two characters around it.
    EXPECT_FLOAT_EQ(Label::measure("桃👨‍👩‍👧园", kStyle).width, 40) << "no font has it";
    EXPECT_GT(Label::measure("א", kStyle).width, 0) << "somebody wrote a letter there";
    EXPECT_GT(Label::measure("Attack", {.size = 20, .bold = true}).width,
              Label::measure("Attack", kStyle).width);
}

TEST(Font, AnOutlineReachesAsFarOnEverySide) {
    // 2.5 is rounded up to 3 pixels on each side: 1 + 2 * 3 = 7 wide and high, left 3 - 3 = 0, top
    // 5 + 3 = 8.
    const Font::Coverage dot{1, 1, 3, 5, {255}}, ring = Font::widened(dot, 2.5F);
    ASSERT_EQ((std::array{ring.width, ring.height, ring.left, ring.top}), (std::array{7, 7, 0, 8}));
    // Counts from the dot in the middle, so x and y run from -3 to 3.
    const auto at = [&](int x, int y) {
        return int{ring.alpha[static_cast<std::size_t>((y + 3) * 7 + x + 3)]};
    };
    for (const int sign : {-1, 1}) {
        for (const auto& [x, y] : {std::pair{sign, 0}, {0, 2 * sign}, {sign, -sign}})
            EXPECT_EQ(at(x, y), 255);
        // At distance 3 the edge at 2.5 leaves the pixel half covered, hence about 128.
        for (const auto& [x, y] : {std::pair{3 * sign, 0}, {0, 3 * sign}}) EXPECT_NEAR(at(x, y), 128, 1);
        // The corner is about 4.2 away, beyond the reach of a round outline, though a square one
        // would fill it.
        EXPECT_EQ(at(3 * sign, 3), 0) << "round";
    }
    EXPECT_TRUE(Font::widened({}, 2).alpha.empty());
}

TEST(Label, KeepsToItsBox) {
    Label label("桃园三结义", kStyle);
    EXPECT_FLOAT_EQ(label.contentSize().width, 100);
    // Zero height leaves the height to the text: five characters need two lines of 25 at this
    // width.
    label.setBox({60, 0});
    EXPECT_EQ(label.contentSize(), (Size{60, 50})) << "wraps and grows";
    label.setShrinksToFit(true);
    // Shrinking puts the text on one line, but the box keeps the height of an unshrunk line.
    EXPECT_EQ(label.contentSize(), (Size{60, 25})) << "smaller, but what stands below keeps its place";
    label.setText("桃");
    EXPECT_FLOAT_EQ(label.contentSize().width, 20) << "what stands beside it closes up";
    label.setBox({60, 30});
    // With both sides given, the box holds whatever the text needs.
    EXPECT_EQ(label.contentSize(), (Size{60, 30}));
}

TEST(Label, WritesNumbersAsTheGameDoes) {
    Label label;
    // Whole numbers get no decimal point, and large ones no exponent.
    for (const auto& [number, text] : std::vector<std::pair<double, std::string>>{
             {0, "0"}, {-12, "-12"}, {1.5, "1.5"}, {1e12, "1000000000000"}}) {
        label.setNumber(number);
        EXPECT_EQ(label.text(), text);
    }
}
