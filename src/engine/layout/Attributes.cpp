/*
 * Looks up what layout elements and the style sheet say about a control and turns the words into
 * numbers, colours, places and text styles. The getters of values, except size(), go through
 * find(), which asks the control's own elements before those behind them, fills in the braces and
 * notes the name in read_. refuse() reports words that don't fit, after which the caller's default
 * counts. complainOfUnread() goes by the notes, so it has to come after everything that reads.
 */
#include "engine/layout/Attributes.h"

#include "engine/layout/StyleSheet.h"
#include "engine/layout/Words.h"

namespace engine::layout {

namespace {

// Created at the first call, so it can be set at any time during start-up. Empty until then, which
// caption() checks.
std::function<std::string(std::string_view)>& translation() {
    static std::function<std::string(std::string_view)> present;
    return present;
}

// The first element that has the attribute decides, even with an empty value: an own skin="" hides
// the skin that the style sheet gives.
std::optional<std::string_view> valueIn(const std::vector<Element>& elements, std::string_view name) {
    for (const Element& element : elements) {
        for (const auto attribute : element.node.attributes()) {
            if (attribute.name() == name) return attribute.value();
        }
    }
    return std::nullopt;
}

}  // namespace

void setTranslation(std::function<std::string(std::string_view caption)> present) {
    translation() = std::move(present);
}

Attributes::Attributes(std::vector<Element> own, std::vector<Element> kinds, Scope scope)
    : own_(std::move(own)), behind_(std::move(kinds)), scope_(scope) {
    // Each look goes to the front of behind_, so the order of the two calls below matters: the
    // style, added last, is asked before the skin, and both before the kinds. As the skin is
    // already in place by then, it may name the style itself.
    const auto insertNamed = [this](const char* attribute, auto look) {
        const auto name = find(attribute);
        if (!name || name->empty()) return;
        if (const Element found = look(*name); found.node) behind_.insert(behind_.begin(), found);
    };
    const StyleSheet& sheet = StyleSheet::shared();
    insertNamed("skin", [&](const std::string& name) { return sheet.skin(name); });
    insertNamed("style", [&](const std::string& name) {
        const Element style = sheet.text(name);
        if (!style.node) refuse("style", name);
        return style;
    });
}

std::optional<std::string> Attributes::find(std::string_view name) const {
    // Noted even when nothing is found, so asking for a name is enough to make it a known one.
    read_.emplace_back(name);
    auto value = valueIn(own_, name);
    if (!value) value = valueIn(behind_, name);
    return value ? std::optional(filledIn(*value)) : std::nullopt;
}

// With number 2 and an owner whose title is "Bag", "{title} {n}" becomes "Bag 2". What is filled
// in isn't searched for braces again, since the text moves on past the closing one.
std::string Attributes::filledIn(std::string_view text) const {
    std::string filled;
    while (true) {
        const auto open = text.find('{');
        // Searched from the opening brace on, so that a lone "}" before it stays as plain text.
        const auto close = text.find('}', open == text.npos ? 0 : open);
        if (close == text.npos || open == text.npos) return filled += text;
        const std::string name(text.substr(open + 1, close - open - 1));
        filled += text.substr(0, open);
        // Outside a repeat the number is 0, and "{n}" then means the owner's attribute n like any
        // other name.
        if (name == "n" && scope_.number > 0) {
            filled += std::to_string(scope_.number);
        } else if (scope_.owner) {
            // This also marks the attribute as read in the owner. One that the owner lacks becomes
            // empty, whereas without an owner the braces stay as written.
            filled += scope_.owner->text(name.c_str());
        } else {
            filled += text.substr(open, close - open + 1);
        }
        text.remove_prefix(close + 1);
    }
}

void Attributes::refuse(std::string_view name, std::string_view value) const {
    complain(fmt::format("{} doesn't understand {}=\"{}\"", element().node.name(), name, value));
}

std::string Attributes::text(const char* name) const { return find(name).value_or(""); }

std::string Attributes::caption(const char* name) const {
    const std::string caption = text(name);
    // The translation gets the text with its braces already filled in, and is never asked about an
    // empty one.
    return caption.empty() || !translation() ? caption : translation()(caption);
}

float Attributes::number(const char* name, float otherwise) const {
    const auto value = find(name);
    if (!value) return otherwise;
    const auto number = readNumber(*value);
    if (!number) refuse(name, *value);
    return number.value_or(otherwise);
}

int Attributes::whole(const char* name, int otherwise) const {
    constexpr float kMost = 1'000'000;
    const float read = number(name, static_cast<float>(otherwise));
    // Checked before the cast, because converting a float beyond the range of int is undefined.
    // Not-a-number fails the comparison too and is refused. Fractions are cut off: 2.9 gives 2.
    if (std::abs(read) <= kMost) return static_cast<int>(read);
    refuse(name, text(name));
    return otherwise;
}

bool Attributes::flag(const char* name, bool otherwise) const {
    return choice<bool>(name, {{"true", true}, {"false", false}, {"1", true}, {"0", false}}, otherwise);
}

Color Attributes::color(const char* name, Color otherwise) const {
    const auto value = find(name);
    if (!value) return otherwise;
    const auto color = StyleSheet::shared().color(*value);
    if (!color) refuse(name, *value);
    return color.value_or(otherwise);
}

// Goes through the elements itself instead of using find(), because width and height may come from
// different ones: an own "300" before a style sheet's 200 and 80 gives 300 by 80.
Size Attributes::size(Size room) const {
    // Noted by hand, as find() isn't asked; otherwise complainOfUnread() would name every size.
    read_.push_back("size");
    std::optional<float> width;
    std::optional<float> height;
    const auto take = [&](std::optional<float>& length, std::string_view word, float of,
                          std::string_view whole) {
        // A length once found stays, and an empty word leaves it open for the next element.
        if (length || word.empty()) return;
        const auto measure = readLength(word);
        if (!measure) return refuse("size", whole);
        length = std::max(0.0f, measure->length(of));
    };
    for (const auto* elements : {&own_, &behind_}) {
        for (const Element& element : *elements) {
            const std::string value = filledIn(element.node.attribute("size").value());
            const auto words = splitWords(value);
            take(width, words[0], room.width, value);
            if (words.size() > 1) take(height, words[1], room.height, value);
        }
    }
    return {width.value_or(0), height.value_or(0)};
}

Place Attributes::place() const {
    const auto value = find("at");
    const auto place = value ? readPlace(*value) : std::nullopt;
    if (value && !place) refuse("at", *value);
    return place.value_or(Place{kMiddle, kMiddle});
}

std::pair<HAlign, VAlign> Attributes::alignment(HAlign across, VAlign up) const {
    const std::string value = text("align");
    // "center" names no direction, so its position decides: as the first word it means across,
    // later it means up. "left,center" is thus at the left and halfway up.
    bool first = true;
    for (const auto word : splitWords(value)) {
        if (word == "left")
            across = HAlign::Left;
        else if (word == "right")
            across = HAlign::Right;
        else if (word == "top")
            up = VAlign::Top;
        else if (word == "bottom")
            up = VAlign::Bottom;
        else if (word == "center")
            first ? void(across = HAlign::Center) : void(up = VAlign::Center);
        else if (!word.empty())
            refuse("align", value);
        first = false;
    }
    return {across, up};
}

Vec2 Attributes::pair(const char* name, Vec2 otherwise) const {
    const auto value = find(name);
    if (!value) return otherwise;
    const auto words = splitWords(*value);
    // A single word is both front and back, so "0.5" gives 0.5 for x and y. Three words would pass
    // unnoticed without the check of their number.
    const auto x = readNumber(words.front());
    const auto y = readNumber(words.back());
    if (x && y && words.size() <= 2) return {*x, *y};
    refuse(name, *value);
    return otherwise;
}

Edges Attributes::edges(const char* name) const {
    const auto value = find(name);
    if (!value) return {};
    std::vector<float> widths;
    // A word that isn't a number counts as 0 without a complaint; only a wrong number of words is
    // refused.
    for (const auto word : splitWords(*value)) widths.push_back(readNumber(word).value_or(0));
    switch (widths.size()) {
        case 1:
            return {widths[0], widths[0], widths[0], widths[0]};
        case 2:
            // The order is left, right, top, bottom, so two widths of 10 and 5 leave 10 at either
            // side and 5 above and below.
            return {widths[0], widths[0], widths[1], widths[1]};
        case 4:
            return {widths[0], widths[1], widths[2], widths[3]};
        default:
            refuse(name, *value);
            return {};
    }
}

TextStyle Attributes::textStyle() const {
    TextStyle style;
    style.size = number("font", style.size);
    style.color = color("color", style.color);
    style.bold = flag("bold");
    style.outline = number("outline", style.outline);
    style.outlineColor = color("outline-color", style.outlineColor);
    // "none" lets an element switch off a gradient that the style sheet would give it.
    if (const auto value = find("gradient"); value && *value != "none") {
        const auto words = splitWords(*value);
        const auto top = StyleSheet::shared().color(words.front());
        const auto bottom = StyleSheet::shared().color(words.back());
        if (words.size() == 2 && top && bottom)
            style.gradient = Gradient{*top, *bottom};
        else
            refuse("gradient", *value);
    }
    return style;
}

void Attributes::complainOfUnread() const {
    // The builder reads these straight from the node, past find(), so they are never in read_.
    constexpr std::string_view kForTheBuilder[] = {"is", "file", "template"};
    // Only the control's own elements are checked, not what the style sheet adds from behind.
    for (const Element& element : own_) {
        for (const auto attribute : element.node.attributes()) {
            if (std::ranges::find(read_, attribute.name()) != read_.end()) continue;
            if (std::ranges::find(kForTheBuilder, attribute.name()) != std::end(kForTheBuilder)) continue;
            element.complain(fmt::format("{} has no use for {}=\"{}\"", element.node.name(), attribute.name(),
                                         attribute.value()));
        }
    }
}

}  // namespace engine::layout
