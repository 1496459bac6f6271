/*
 * Parses small layouts from text, builds their node trees and checks places, captions, templates
 * and timelines. Boxes are compared as short strings, which keeps the expected numbers readable.
 * The fixture collects every log line in complaints, so a test can demand a certain complaint or
 * none at all. Containers are drawn once before their boxes are read again after a change.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <pugixml.hpp>

#include "engine/Arrangement.h"
#include "engine/Button.h"
#include "engine/DigitLabel.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Renderer.h"
#include "engine/ScrollView.h"
#include "engine/Styles.h"
#include "platform/Log.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class LayoutTest : public StageTest {
protected:
    LayoutTest() {
        // The log sink and the translation belong to the whole program, so the destructor puts the
        // old sink back and clears the translation; otherwise they would leak into later tests,
        // and the sink would point to a dead fixture.
        before_ =
            platform::setLogSink([this](auto, std::string_view line) { complaints.emplace_back(line); });
    }
    ~LayoutTest() override {
        platform::setLogSink(before_);
        Layout::setTranslation({});
    }
    /// The tree of a layout with these contents.
    static NodePtr build(std::string_view contents) {
        return Layout::parse(fmt::format("<layout>\n{}\n</layout>", contents), "test.xml")->build();
    }
    void draw(const NodePtr& tree) {
        // A tree that already hangs in the scene is not added again, so a test may draw it
        // repeatedly.
        if (!tree->parent()) scene->addChild(tree);
        Renderer renderer;
        renderer.beginFrame({1480, 720});
        stage.draw(renderer);
        renderer.endFrame();
    }
    std::vector<std::string> complaints;

private:
    platform::LogSink before_;
};

// Gives left, bottom, width and height in the parent's coordinates, such as "20,120 100x40"; whole
// numbers carry no decimals.
std::string boxOf(const Node& node) {
    const Rect box = node.boundingBox();
    return fmt::format("{:g},{:g} {:g}x{:g}", box.left(), box.bottom(), box.size.width, box.size.height);
}

TEST_F(LayoutTest, TellsFileAndLineOfFaultsAndGoesOn) {
    const std::pair<const char*, const char*> faults[] = {
        {"<buton/>", "no such control"},
        {"<label txt='a'/>", "no use for txt=\"a\""},
        {"<node size='wide'/>", "size=\"wide\""},
        {"<node at='left+,top'/>", "at=\"left+,top\""},
        {"<label color='#12'/>", "color=\"#12\""},
        {"<label style='loud'/>", "style=\"loud\""},
        {"<node skin='velvet'/>", "no skin \"velvet\""},
        {"<progress percent='half'/>", "percent=\"half\""},
        {"<scroll direction='up'/>", "direction=\"up\""},
        {"<row>words</row>", "text belongs into attributes"},
        {"<include template='nothing'/>", "no such control or template"},
        {"<include file='nothing' template='nothing'/>", "no such file"},
    };
    for (const auto& [fault, complaint] : faults) {
        complaints.clear();
        const NodePtr root = build(fmt::format("<node/>\n{}\n<node name='after'/>", fault));
        EXPECT_TRUE(root->find("after")) << fault;
        ASSERT_FALSE(complaints.empty()) << fault;
        EXPECT_THAT(complaints.front(), HasSubstr(complaint));
        // The complaint about a missing file is not held to naming the place in the layout.
        if (std::string_view(complaint) != "no such file") {
            EXPECT_THAT(complaints.front(), testing::StartsWith("test.xml:3:"));
        }
    }
}

TEST_F(LayoutTest, GivesAnEmptyScreenForMissingAndMalformedFiles) {
    // One missing, one malformed and one empty layout. None gives a null pointer: the screen has
    // its full size, templates still build a node and settings read as empty, so callers can go on
    // without checks.
    for (const auto& layout :
         {Layout::load("no_such_window"), Layout::parse("<layout><node></layout>", "test.xml"),
          Layout::parse("", "test.xml")}) {
        EXPECT_TRUE(layout->isEmpty());
        EXPECT_EQ(layout->build()->contentSize(), (Size{1480, 720}));
        EXPECT_TRUE(layout->buildTemplate("row"));
        EXPECT_EQ(layout->setting("type"), "");
    }
    EXPECT_FALSE(complaints.empty());
}

TEST_F(LayoutTest, StopsAtTemplatesThatHoldThemselves) {
    const auto layout = Layout::parse(
        "<layout><template name='a'><include template='a'/></template><include template='a'/></layout>",
        "test.xml");
    // Without a stop this include would build itself for ever. It is cut off with a single
    // complaint.
    layout->build();
    EXPECT_THAT(complaints, ElementsAre(HasSubstr("holds itself")));
}

TEST_F(LayoutTest, PlacesControlsInTheirParent) {
    // Inside a parent of 400 by 200 whose padding leaves 360 by 140, from 20,20.
    const std::pair<const char*, const char*> places[] = {
        {"size='100,40'", "150,70 100x40"},
        {"size='100,40' at='center'", "150,70 100x40"},
        {"size='100,40' at='10,20'", "10,20 100x40"},
        {"size='100,40' at='left,top'", "20,120 100x40"},
        {"size='100,40' at='right-8,bottom+5'", "272,25 100x40"},
        {"size='100,40' at='top-10'", "150,110 100x40"},
        {"size='100,40' at='left'", "20,70 100x40"},
        {"size='100,40' at='25%,50%+10'", "110,100 100x40"},
        {"size='100,40' at='200,100' anchor='0.5,1'", "150,60 100x40"},
        {"size='100,40' at='right,top' scale='0.5'", "330,140 50x20"},
        {"size='50%,100%-40'", "110,40 180x100"},
        {"", "20,20 360x140"},
    };
    for (const auto& [attributes, box] : places) {
        // Percentages refer to the padded area: '25%' gives 20 + 90 = 110, and a width of '50%'
        // gives 180. An anchor names the point of the control that is placed, so '0.5,1' at
        // 200,100 leaves 150,60. Scaling shrinks the box before it is put against a side: 380 - 50
        // = 330. Without a size the node fills the area.
        const NodePtr root = build(fmt::format(
            "<node size='400,200' padding='20,20,40,20'><node name='it' {}/></node>", attributes));
        EXPECT_EQ(boxOf(*root->find("it")), box) << attributes;
    }
    EXPECT_THAT(complaints, IsEmpty());
}

TEST_F(LayoutTest, KeepsControlsInTheSeenPartOfTheScreen) {
    const auto layout = Layout::parse(R"(<layout><node name="corner" size="50,50" at="left,top"/>
        <node name="all"/></layout>)",
                                      "test.xml");
    // The seen part runs from x 100 to 1380. The root still covers the whole screen, while its
    // children are placed and sized within that part: the corner starts at 100 instead of 0.
    const NodePtr root = layout->build({{100, 0}, {1280, 720}});
    EXPECT_EQ(boxOf(*root), "0,0 1480x720");
    EXPECT_EQ(boxOf(*root->find("corner")), "100,670 50x50");
    EXPECT_EQ(boxOf(*root->find("all")), "100,0 1280x720");
}

TEST_F(LayoutTest, KeepsTheNamedSideWhereTextGrows) {
    const NodePtr root = build("<label name='it' text='a' at='right-20,top-10'/>");
    auto* label = root->find<Label>("it");
    // The new text is wider, yet the right edge stays at 1480 - 20 = 1460 and the top at 720 - 10
    // = 710, so the label grows to the left.
    label->setText("a much longer text");
    EXPECT_FLOAT_EQ(label->boundingBox().right(), 1460);
    EXPECT_FLOAT_EQ(label->boundingBox().top(), 710);
}

TEST_F(LayoutTest, ShrinksNumbersThatAreWiderThanTheirPlace) {
    const NodePtr tree = build("<digits name='count' at='100,100' size='130' scale='0.5'/>");
    auto& count = *tree->find<DigitLabel>("count");
    count.setText("12345");
    // The place is 130 * 0.5 = 65 wide, which five digits of 13 fill exactly.
    EXPECT_EQ(boxOf(count), "67.5,89.5 65x21");
    count.setText("1234567890");
    // Ten digits would take 130, so they are halved in both directions; the centre stays at
    // 100,100, since 94.75 + 10.5 / 2 = 100.
    EXPECT_EQ(boxOf(count), "67.5,94.75 65x10.5");
    count.setText("1");
    EXPECT_EQ(boxOf(count), "93.5,89.5 13x21") << "as large as ever afterwards";
}

TEST_F(LayoutTest, ArrangesVisibleChildrenAnewWhenAsked) {
    const NodePtr root = build(R"(
        <row name="row" size="400,100" gap="10" align="center,top">
          <repeat n="3"><node name="slot" size="50,50"/></repeat>
          <node name="tall" size="20,80"/>
          <node name="mark" size="400,2" at="0,0" z="-1"/>
        </row>
        <column name="column" gap="5" at="left,top">
          <node name="first" size="30,20"/>
          <node name="second" size="60,20"/>
        </column>
        <grid name="grid" columns="2" gap="10,5">
          <repeat n="3"><node name="cell" size="40,20"/></repeat>
        </grid>
        <grid columns="2" gap="10,5" align="right">
          <repeat n="3"><node name="fromRight" size="40,20"/></repeat>
        </grid>)");
    // Three slots, the tall node and three gaps take 150 + 20 + 30 = 200 of 400, so the row starts
    // at 100. The mark has a place of its own and takes no room.
    EXPECT_EQ(boxOf(*root->find("slot.1")), "100,50 50x50");
    EXPECT_EQ(boxOf(*root->find("tall")), "280,20 20x80");
    // The column wraps its children: as wide as the wider one and 20 + 5 + 20 = 45 high, which
    // puts its bottom at 720 - 45 = 675.
    EXPECT_EQ(boxOf(*root->find("column")), "0,675 60x45");
    EXPECT_EQ(boxOf(*root->find("first")), "15,25 30x20");
    EXPECT_EQ(boxOf(*root->find("grid")), "695,337.5 90x45");
    EXPECT_EQ(boxOf(*root->find("cell.3")), "0,0 40x20");
    // With align="right" the cells are filled from the right, so the odd third one stands at 50
    // instead of 0.
    EXPECT_EQ(boxOf(*root->find("fromRight.1")), "50,25 40x20");
    EXPECT_EQ(boxOf(*root->find("fromRight.3")), "50,0 40x20");

    root->find("slot.2")->setVisible(false);
    root->find("tall")->setVisible(false);
    root->find("second")->setVisible(false);
    // Hidden children give up their room and their gap. Two slots now take 50 + 10 + 50 = 110, so
    // the row starts at (400 - 110) / 2 = 145.
    draw(root);
    EXPECT_EQ(boxOf(*root->find("slot.1")), "145,50 50x50");
    EXPECT_EQ(boxOf(*root->find("slot.3")), "205,50 50x50");
    EXPECT_EQ(boxOf(*root->find("column")), "0,700 30x20") << "stays in its corner";
}

TEST_F(LayoutTest, ShowsOneViewOfAStack) {
    const NodePtr root =
        build("<stack name='pages'><node name='a'/><node name='b'/><node name='c'/></stack>");
    // Joins the names of all visible pages, so a second visible page would show up as a longer
    // string.
    const auto shown = [&] {
        std::string names;
        for (const NodePtr& page : root->find("pages")->children())
            names += page->isVisible() ? page->name() : "";
        return names;
    };
    EXPECT_EQ(shown(), "a");
    // Takes just the page to show; its siblings in the stack are hidden in turn.
    showAlone(*root->find("c"));
    EXPECT_EQ(shown(), "c");
}

TEST_F(LayoutTest, ScrollsFromTheTopAndStaysThereWhenContentGrows) {
    const NodePtr root = build(R"(<scroll name="scroll" size="100,100" gap="0">
        <node name="first" size="100,80"/><node name="second" size="100,80"/></scroll>)");
    auto* scroll = root->find<ScrollView>("scroll");
    // The place of the first node's top edge within the view, where 100 is the upper border. At
    // first the content is 160 high, so the offset has to be -60.
    const auto topOfFirst = [&] {
        return scroll->contentOffset().y + scroll->find("first")->boundingBox().top();
    };
    EXPECT_FLOAT_EQ(topOfFirst(), 100);
    scroll->find("second")->setContentSize({100, 300});
    // The content has grown to 380, and the offset must follow to -280 to keep the first node at
    // the top.
    draw(root);
    EXPECT_FLOAT_EQ(topOfFirst(), 100);
}

TEST_F(LayoutTest, CountsRepeatedControls) {
    const NodePtr root = build(R"(
        <repeat n="3">
          <node name="slot" tag="11"><label name="lbPlace" text="No. {n}"/></node>
          <button name="tab{n}" text="{n}"/>
        </repeat>)");
    // A name without {n} gets the number appended after a dot, and the dot also leads on to names
    // further inside. A name that contains {n} is used as filled in, and tags count up from the
    // one given: 11, 12, 13.
    EXPECT_EQ(root->find<Label>("slot.3.lbPlace")->text(), "No. 3");
    EXPECT_EQ(root->find("slot.2")->tag(), 12);
    EXPECT_EQ(root->find<Button>("tab2")->title(), "2");
}

TEST_F(LayoutTest, FillsTemplatesWithWhatTheIncludeSays) {
    const auto layout = Layout::parse(R"(<layout>
        <include template="cost" name="first" at="10,20" what="gold" amount="5"><node name="extra"/></include>
        <include template="cost" what="wood"/>
        <template name="cost" size="80,30">
          <label name="lbWhat" text="{what}"/>
          <label if="{amount}" name="lbAmount" text="x{amount}"/>
        </template>
        <template name="page" size="100%,50%"/>
        <template name="line" is="button" size="300,60" text="whole"/>
    </layout>)",
                                      "test.xml");
    // The includes stand before the templates they use, so the order in the file does not matter.
    const NodePtr root = layout->build();
    // The size comes from the template and the place from the include, whose own child is added to
    // the result.
    EXPECT_EQ(boxOf(*root->find("first")), "10,20 80x30");
    EXPECT_EQ(root->find<Label>("first.lbAmount")->text(), "x5");
    EXPECT_TRUE(root->find("first.extra"));
    // An include without a name takes that of its template. Its amount is missing, so the
    // condition is empty and the label is left out.
    EXPECT_EQ(root->find<Label>("cost.lbWhat")->text(), "wood");
    EXPECT_FALSE(root->find("cost.lbAmount"));
    EXPECT_FALSE(root->find("line")) << "templates are only built when asked for";
    // Percentages in a template refer to the size passed in: 50% of 300 is 150.
    EXPECT_EQ(layout->buildTemplate("page", {400, 300})->contentSize(), (Size{400, 150}));
    EXPECT_TRUE(std::dynamic_pointer_cast<Button>(layout->buildTemplate("line")));
    EXPECT_THAT(complaints, IsEmpty());
}

TEST_F(LayoutTest, OutlinesAndShadesLabelsByTheirTag) {
    struct Case {
        const char* attributes;
        bool outlined, shaded;
    };
    // Labels are outlined by default, and their tag or colour can change that. Tags 1000 and 9000
    // take the outline away, while 8000 and 8999 add a gradient and keep the outline even on
    // black. Without a tag, a colour with all channels at 0a loses the outline; a single channel
    // of 0b is enough to keep it.
    const Case cases[] = {
        {"", true, false},
        {"tag='999'", true, false},
        {"tag='1000'", false, false},
        {"tag='8000'", true, true},
        {"tag='8999' color='#000000'", true, true},
        {"tag='9000'", false, false},
        {"color='#0a0a0a'", false, false},
        {"color='#0b0000'", true, false},
        {"outline='0'", false, false},
        {"style='ink'", false, false},
        {"style='title'", true, true},
    };
    for (const Case& one : cases) {
        const NodePtr root = build(fmt::format("<label name='it' text='a' {}/>", one.attributes));
        const TextStyle& style = root->find<Label>("it")->style();
        EXPECT_EQ(style.outline > 0, one.outlined) << one.attributes;
        EXPECT_EQ(style.gradient.has_value(), one.shaded) << one.attributes;
    }
}

TEST_F(LayoutTest, TranslatesCaptionsOnce) {
    // The brackets make each pass visible: translating twice would give "<<Ok>>", and translating
    // an empty caption would give "<>".
    Layout::setTranslation([](std::string_view caption) { return fmt::format("<{}>", caption); });
    const NodePtr root = build(R"(<label name="a" text="@10013"/><button name="b" text="Ok"/>
        <label name="empty"/><panel title="Bag"/>)");
    EXPECT_EQ(root->find<Label>("a")->text(), "<@10013>");
    EXPECT_EQ(root->find<Button>("b")->title(), "<Ok>");
    EXPECT_EQ(root->find<Label>("empty")->text(), "");
    EXPECT_EQ(root->find<Label>("panel.lbTitle")->text(), "<Bag>");
}

TEST_F(LayoutTest, GivesAPanelItsTitleAndCloseButton) {
    const NodePtr root = build("<panel size='600,400' title='Bag'/><panel name='bare' close='false'/>");
    EXPECT_EQ(root->contentSize(), (Size{1480, 720}));
    EXPECT_EQ(root->find<Label>("panel.lbTitle")->text(), "Bag");
    // The close button can also be reached by the numbers 1 and 31, and both ways must lead to the
    // same node.
    EXPECT_EQ(root->child(1)->child(31), root->find<Button>("btnClose"));
    // Centred on the screen: (1480 - 600) / 2 = 440 and (720 - 400) / 2 = 160.
    EXPECT_EQ(boxOf(*root->find("panel")), "440,160 600x400");
    EXPECT_FALSE(root->find("bare.btnClose"));
    EXPECT_FALSE(root->find("bare.lbTitle"));
}

TEST_F(LayoutTest, PlaysTimelinesFromTheirPlaceInTheLayout) {
    const auto layout = Layout::parse(R"(<layout>
        <node name="box" size="100,100" at="200,200"/>
        <timeline name="appear">
          <move of="box" keys="0:0,-40 1:0,0"/>
          <scale of="box" keys="0:0.5 0.5:1.5 1:1"/>
          <opacity of="box" keys="0:0 1:255"/>
          <show of="box" keys="0:0 0.2:1"/>
        </timeline>
        <timeline name="sway" loop="true"><move of="box" keys="0:0,0 1:40,0"/></timeline>
    </layout>)",
                                      "test.xml");
    const NodePtr root = layout->build();
    scene->addChild(root);
    const Node& box = *root->find("box");

    // An unknown timeline is told by the return value alone; the test ends without any complaint.
    EXPECT_FALSE(layout->play("vanish", *root));
    ASSERT_TRUE(layout->play("appear", *root));
    // The keys at time 0 apply at once, before any step. Moves are offsets from the place in the
    // layout: 200 - 40 = 160.
    EXPECT_EQ(box.position(), (Vec2{200, 160}));
    EXPECT_FALSE(box.isVisible());
    stage.step(0.5);
    EXPECT_TRUE(box.isVisible());
    EXPECT_FLOAT_EQ(box.scaleX(), 1.5);
    // Halfway between -40 and 0 the offset is -20; the node has been visible since 0.2.
    EXPECT_EQ(box.position(), (Vec2{200, 180}));

    layout->play("appear", *root);
    // Were the offset added to the place reached so far, this would be 180 - 40 = 140.
    EXPECT_EQ(box.position(), (Vec2{200, 160})) << "begins again from the same place";
    // Stepping beyond the last key leaves the values of that key.
    stage.step(2);
    EXPECT_EQ(box.position(), (Vec2{200, 200}));
    EXPECT_EQ(box.opacity(), 255);

    layout->play("sway", *root);
    stage.step(3.25);
    // The loop lasts one second, so 3.25 is a quarter into the fourth round: 200 + 40 * 0.25 =
    // 210.
    EXPECT_NEAR(box.position().x, 210, 0.1) << "goes on for ever";
    EXPECT_THAT(complaints, IsEmpty());
}

}  // namespace
