/*
 * Turns the kind and attributes of a layout element into a control. findMaker looks the kind up in
 * one table, which AddControl can extend, and the function found there reads the attributes and
 * returns a Made. Children then go into its holder, or into the node itself, and finish has to run
 * after that, because it lays out or hides what was added. Text, skins and arrangements go through
 * shared helpers, so that their attributes mean the same for each control that reads them.
 */
#include "engine/layout/Controls.h"

#include "engine/Arrangement.h"
#include "engine/Button.h"
#include "engine/CellList.h"
#include "engine/CircleScrollView.h"
#include "engine/ColorLayer.h"
#include "engine/DigitLabel.h"
#include "engine/EditBox.h"
#include "engine/MapView.h"
#include "engine/Progress.h"
#include "engine/ScrollBar.h"
#include "engine/ScrollView.h"
#include "engine/Skeleton.h"
#include "engine/Skins.h"
#include "engine/Spotlight.h"
#include "engine/Styles.h"
#include "engine/TickBox.h"
#include "engine/layout/Builder.h"
#include "engine/layout/Words.h"

namespace engine::layout {

template <class T>
using Words = std::initializer_list<Attributes::Choice<T>>;

Direction direction(const Attributes& attributes) {
    return attributes.choice<Direction>(
        "direction",
        Words<Direction>{
            {"down", Direction::Vertical}, {"across", Direction::Horizontal}, {"both", Direction::Both}},
        Direction::Vertical);
}

// The row number of the scope picks the sample and starts again after the last one: with
// "one|two", row 3 has turn 2, and 2 % 2 gives "one". Numbers below 1 count as 1.
std::string sampleOf(const Attributes& attributes) {
    const std::string samples = attributes.text("sample");
    if (!showsSamples()) return {};
    const auto each = splitWords(samples, '|');
    const auto turn = static_cast<std::size_t>(std::max(1, attributes.scope().number) - 1);
    return std::string(each[turn % each.size()]);
}

std::string textOf(const Attributes& attributes) {
    const std::string text = attributes.caption("text"), sample = sampleOf(attributes);
    return text.empty() ? sample : text;
}

namespace {

// The state goes between name and ending: "box" with "_pressed" gives skin/box_pressed.png.
std::string skinPath(std::string_view skin, std::string_view state = "") {
    return fmt::format("skin/{}{}.png", skin, state);
}

// Null both without a skin and for an unknown one, but only the unknown one is logged. Callers
// have to cope with null.
const Skin* skinOf(const Attributes& attributes) {
    const std::string name = attributes.text("skin");
    const Skin* skin = findSkin(name);
    if (!skin && !name.empty()) attributes.complain(fmt::format("there is no skin \"{}\"", name));
    return skin;
}

/// The side of a control that its place names is the one that its text leans to.
template <class Align>
Align alignAt(const Measure& measure) {
    // Doubling turns the edges 0, 0.5 and 1 into 0, 1 and 2, which are cast straight to the enum.
    // So HAlign has to count from the left and VAlign from the top: "top" has edge 1, and 2 * (1 -
    // 1) is 0. Without an edge the text is centred.
    const float side = measure.edge.value_or(0.5f);
    return static_cast<Align>(std::lround(2 * (std::is_same_v<Align, VAlign> ? 1 - side : side)));
}

// --- surfaces and containers ---------------------------------------------------------

void setUp(Sprite& surface, const Attributes& attributes, Size size) {
    surface.setAnchor({0, 0});
    if (const Skin* skin = skinOf(attributes)) surface.setPicture(skinPath(skin->name));
    surface.setContentSize(size);
}

// The attribute alone decides for a Sprite, so an unknown skin still gives one, just without a
// picture.
Made makeNode(const Attributes& attributes, Size size) {
    if (attributes.has("skin")) {
        auto surface = make<Sprite>();
        setUp(*surface, attributes, size);
        return {surface};
    }
    auto node = make<Node>();
    node->setContentSize(size);
    return {node};
}

Made makeStack(const Attributes& attributes, Size size) {
    Made made = makeNode(attributes, size);
    made.finish = [&stack = *made.node] {
        // Leaves the first child showing until code picks another. An empty stack is skipped,
        // since it has no front(). The lambda holds a bare reference, so it must run while the
        // node lives.
        if (!stack.children().empty()) showAlone(*stack.children().front());
    };
    return made;
}

/// A place that code fills, seen only in pictures of the layout.
Made makePlaceholder(const Attributes& attributes, Size size) {
    Made made = makeNode(attributes, size);
    // Added here, before the element's own children, and with the same size as the placeholder.
    if (showsSamples()) addNew<ColorLayer>(*made.node, styleColor("placeholder"), 90, size);
    return made;
}

// Fits types that are made from a color, a number and a size; the table uses it for ColorLayer and
// Spotlight.
template <class Layer>
Made makeLayer(const Attributes& attributes, Size size) {
    return {make<Layer>(attributes.color("color", kBlack), 255, size)};
}

// Shared by row, column, grid and the content of a scroll, which thus understand the same gap,
// padding, align and skin attributes. A length of 0 in `size` is one that the layout left open.
std::shared_ptr<Arrangement> arrangement(Arrangement::Way way, const Attributes& attributes, Size size) {
    auto made = make<Arrangement>(way);
    setUp(*made, attributes, size);
    made->setFixedSize(size);
    const Vec2 gap = attributes.pair("gap", {});
    made->setGap(gap.x, gap.y);
    const Edges padding = attributes.edges("padding");
    made->setPadding(padding.left, padding.right, padding.top, padding.bottom);
    // These are only the defaults: a row centres its children in its height, while columns and
    // grids begin at the top.
    const auto [across, up] =
        attributes.alignment(HAlign::Center, way == Arrangement::Way::Row ? VAlign::Center : VAlign::Top);
    made->setAlignment(across, up);
    return made;
}

// The way is a template argument because a Maker is a plain function pointer and cannot carry a
// value along; each way gets a function of its own.
template <Arrangement::Way way>
Made makeArrangement(const Attributes& attributes, Size size) {
    auto made = arrangement(way, attributes, size);
    if (way == Arrangement::Way::Grid) made->setColumns(attributes.whole("columns"));
    // One missing length is enough: 300 by 0 still grows in height, so its place has to know which
    // side stays put.
    const bool open = size.width == 0 || size.height == 0;
    // Arranging waits for finish, since there are no children yet at this point. The bare pointer
    // is good as long as the Made or a parent holds the node.
    return {made, nullptr, open, [raw = made.get()] { raw->arrange(); }};
}

// --- pictures ------------------------------------------------------------------------

/// With one length given, the other keeps the picture's shape.
Size keepShape(Size wanted, Size picture) {
    // For a picture of 200 by 100, a wanted 0 by 50 becomes 50 * 200 / 100 = 100 by 50. The lower
    // bound of 1 prevents a division by zero when the picture has no size. With both lengths 0 the
    // result stays 0, which is why callers ask only when a size is given.
    if (wanted.width == 0) wanted.width = wanted.height * picture.width / std::max(1.0f, picture.height);
    if (wanted.height == 0) wanted.height = wanted.width * picture.height / std::max(1.0f, picture.width);
    return wanted;
}

Made makeSprite(const Attributes& attributes, Size size) {
    const std::string picture = attributes.text("picture"), sample = sampleOf(attributes);
    auto sprite = make<Sprite>(picture.empty() ? sample : picture);
    sprite->setColor(attributes.color("color", kWhite));
    sprite->setFlipped(attributes.flag("flipped"));
    sprite->setMask(attributes.text("mask"));
    // Without any size in the layout the sprite keeps the one it got from its picture.
    if (size != Size()) sprite->setContentSize(keepShape(size, sprite->contentSize()));
    return {sprite};
}

// The size is ignored: a skeleton is as large as its own data makes it.
Made makeSkeleton(const Attributes& attributes, Size) {
    auto skeleton = make<Skeleton>(attributes.text("path"));
    if (const std::string animation = attributes.text("play"); !animation.empty())
        skeleton->play(animation, true);
    return {skeleton};
}

Made makeProgress(const Attributes& attributes, Size size) {
    // The words say where the bar grows to, the enum where it starts: "right" is FromLeft.
    const auto grow =
        attributes.choice<Progress::Grow>("grow",
                                          Words<Progress::Grow>{{"right", Progress::Grow::FromLeft},
                                                                {"left", Progress::Grow::FromRight},
                                                                {"up", Progress::Grow::FromBottom},
                                                                {"round", Progress::Grow::Radial}},
                                          Progress::Grow::FromLeft);
    const Skin* skin = skinOf(attributes);
    // A known skin wins over `picture` here; for buttons it is the other way round.
    auto progress = make<Progress>(skin ? skinPath(skin->name) : attributes.text("picture"), grow);
    if (size != Size()) progress->setContentSize(keepShape(size, progress->contentSize()));
    // The sample is a number here and replaces `percent` in pictures of layouts. Whichever of the
    // two is read, a missing one means a full bar.
    const bool sampled = attributes.has("sample") && showsSamples();
    progress->setPercent(attributes.number(sampled ? "sample" : "percent", 100));
    return {progress};
}

// --- text ----------------------------------------------------------------------------

Made makeLabel(const Attributes& attributes, Size size) {
    // `tag` wins over `label-tag`; the result also chooses the outline below.
    const int tag = attributes.whole("tag", attributes.whole("label-tag", Node::kNoTag));
    TextStyle style = attributes.textStyle();
    // An outline written in the layout stands; otherwise styleByTag may add one, and a gradient,
    // according to the tag.
    if (!attributes.has("outline")) style = styleByTag(style, tag);
    auto label = make<Label>(textOf(attributes), style);
    label->setTag(tag);

    const Place place = attributes.place();
    // Text leans to the side that the place names unless the layout aligns it itself: at
    // "right-10" the edge is 1, so the text ends at the right of its box.
    const auto [across, up] = attributes.alignment(alignAt<HAlign>(place.x), alignAt<VAlign>(place.y));
    if (size != Size()) label->setBox(size, across, up);
    label->setShrinksToFit(attributes.flag("shrinks"));
    // One open length suffices for the label to count as growing with its text.
    return {label, nullptr, size.width == 0 || size.height == 0};
}

/// With a width of their own: longer numbers shrink to it.
class ShrinkingDigits : public DigitLabel {
public:
    ShrinkingDigits(std::string_view text, Font font, float widest, float scale)
        : DigitLabel(text, font), widest_(widest), scale_(scale) {}
    // Works out the scale anew from each size it is given. With widest_ 100 and scale_ 1, a width
    // of 200 gives 0.5, while 80 stays at 1, because short numbers are never enlarged. The inner
    // bound of 1 keeps an empty label from dividing by zero.
    void setContentSize(Size size) override {
        DigitLabel::setContentSize(size);
        setScale(scale_ * std::min(1.0F, widest_ / std::max(size.width, 1.0F)));
    }

private:
    // The width up to which the digits keep their full scale_.
    float widest_;
    float scale_;
};

Made makeDigits(const Attributes& attributes, Size size) {
    const auto font = attributes.choice<DigitLabel::Font>(
        "digits",
        Words<DigitLabel::Font>{{"white", DigitLabel::Font::White}, {"yellow", DigitLabel::Font::Yellow}},
        DigitLabel::Font::White);
    // Without a width there is nothing to shrink to, so the plain label does.
    if (size.width == 0) return {make<DigitLabel>(textOf(attributes), font), nullptr, true};
    // ShrinkingDigits sets its scale outright, so the layout's factor has to be multiplied in
    // there; set from outside, it would be lost at the next change of size.
    const float scale = attributes.number("scale", 1);
    return {make<ShrinkingDigits>(textOf(attributes), font, size.width, scale), nullptr, true};
}

// --- controls for the finger ---------------------------------------------------------

void setPictures(Button& button, const Attributes& attributes) {
    // With a `picture` the skin is not even looked up, so an unknown skin beside it goes unlogged.
    const Skin* skin = attributes.has("picture") ? nullptr : skinOf(attributes);
    if (!skin) return button.setPicture(attributes.text("picture"));
    button.setPicture(skinPath(skin->name));
    // Only skins with hasStates name further files for pressed, disabled and selected; for others
    // just the normal picture is set.
    if (!skin->hasStates) return;
    button.setPicture(skinPath(skin->name, "_pressed"), ButtonState::Highlighted);
    button.setPicture(skinPath(skin->name, "_disabled"), ButtonState::Disabled);
    button.setPicture(skinPath(skin->name, "_selected"), ButtonState::Selected);
}

Made makeButton(const Attributes& attributes, Size size) {
    auto button = make<Button>("", textOf(attributes));
    setPictures(*button, attributes);
    button->setTitleStyle(attributes.textStyle());
    // Names a text style of the style sheet, not a set of attributes; without it no separate style
    // is set for the selected state.
    if (const std::string style = attributes.text("selected-style"); !style.empty()) {
        button->setTitleStyle(textStyle(style), ButtonState::Selected);
    }
    // Set after pictures and title, so that the layout's size is the last word.
    if (size != Size()) button->setContentSize(size);
    button->setZoomsOnPress(attributes.flag("zooms", true));
    button->setSelected(attributes.flag("selected"));
    button->setEnabled(attributes.flag("enabled", true));
    button->setSoundTag(attributes.whole("sound"));
    return {button};
}

Made makeTickBox(const Attributes& attributes, Size) {
    auto box = make<TickBox>(textOf(attributes), attributes.textStyle());
    box->setTicked(attributes.flag("ticked"));
    return {box};
}

Made makeEditBox(const Attributes& attributes, Size size) {
    auto edit = make<EditBox>(size);
    edit->setStyle(attributes.textStyle());
    edit->setPlaceholder(attributes.caption("hint"), attributes.color("hint-color", Color{150, 150, 150}));
    edit->setMaximumLength(attributes.whole("max"));
    edit->setInputMode(attributes.choice<InputMode>("mode",
                                                    Words<InputMode>{{"any", InputMode::Any},
                                                                     {"numeric", InputMode::Numeric},
                                                                     {"password", InputMode::Password},
                                                                     {"capitals", InputMode::Capitals}},
                                                    InputMode::Any));
    // Only the horizontal half of the alignment is used.
    edit->setAlignment(attributes.alignment(HAlign::Left, VAlign::Center).first);
    // Comes last, so that style, maximum length and input mode are already in place when the text
    // arrives.
    edit->setText(textOf(attributes));
    return {edit};
}

// --- what scrolls --------------------------------------------------------------------

Made makeScroll(const Attributes& attributes, Size size) {
    // Only "across" gives a row; "both" gets a column, like "down".
    const bool across = direction(attributes) == Direction::Horizontal;
    auto scroll = make<ScrollView>(size, direction(attributes));
    // The content is open, with length 0, in the direction it scrolls, and grows there with its
    // children. It also takes the element's skin, gap and padding, so the skin moves along with
    // the content.
    auto content = arrangement(across ? Arrangement::Way::Row : Arrangement::Way::Column, attributes,
                               across ? Size{0, size.height} : Size{size.width, 0});
    scroll->setContainer(content);
    // Belongs to the scroll view and not to the content, so it is neither arranged among the
    // children nor scrolled away.
    if (!across) addNew<ScrollBar>(*scroll);
    // Arranging has to come first: the top can only be found once the content has its final size.
    return {scroll, content.get(), false, [&scrolled = *scroll, &container = *content] {
                container.arrange();
                scrolled.scrollToTop();
            }};
}

Made makeMap(const Attributes& attributes, Size size) {
    // Without an extent the map is just as large as its view.
    const Vec2 extent = attributes.pair("extent", {size.width, size.height});
    const Vec2 zoom = attributes.pair("zoom", {1, 1});
    auto map = make<MapView>(size, Size{extent.x, extent.y}, zoom.x, zoom.y);
    return {map, map->container()};
}

/// Its cells, too, are made by code.
Made makeCarousel(const Attributes& attributes, Size size) {
    // The ring's own defaults serve as fallbacks, so a layout changes only what it mentions.
    CircleScrollView::Ring ring;
    ring.radii = attributes.pair("radii", ring.radii);
    ring.farthestScale = attributes.number("farthest", ring.farthestScale);
    ring.places = attributes.whole("places", ring.places);
    return {make<CircleScrollView>(size, ring)};
}

/// For cells of different sizes, which code makes.
Made makeCells(const Attributes& attributes, Size size) {
    auto list = make<CellList>(size, direction(attributes));
    list->setGap(attributes.number("gap"));
    return {list};
}

// A static inside a function is made on first use, so an AddControl in another source file can
// register during static initialization, whichever file comes first.
std::map<std::string_view, Maker>& makers() {
    using enum Arrangement::Way;
    static std::map<std::string_view, Maker> known = {
        {"node", makeNode},
        {"stack", makeStack},
        {"placeholder", makePlaceholder},
        {"layer", makeLayer<ColorLayer>},
        {"spotlight", makeLayer<Spotlight>},
        {"row", makeArrangement<Row>},
        {"column", makeArrangement<Column>},
        {"grid", makeArrangement<Grid>},
        {"sprite", makeSprite},
        {"skeleton", makeSkeleton},
        {"progress", makeProgress},
        {"label", makeLabel},
        {"digits", makeDigits},
        {"button", makeButton},
        {"tick", makeTickBox},
        {"edit", makeEditBox},
        {"scroll", makeScroll},
        {"cells", makeCells},
        {"map", makeMap},
        {"carousel", makeCarousel},
    };
    return known;
}

}  // namespace

Maker findMaker(std::string_view kind) {
    const auto found = makers().find(kind);
    return found == makers().end() ? nullptr : found->second;
}

// Assigning through [] is what lets a later control replace an earlier one. The table keeps only a
// view of `kind`, so the text must live as long as the program, as a literal does.
AddControl::AddControl(const char* kind, Maker maker) { makers()[kind] = maker; }

}  // namespace engine::layout
