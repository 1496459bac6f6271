/*
 * Splits marked text into plain characters and a map of how they look, and applies that map once
 * the label has laid the text out. setRichString parses the tags, fills looks_ and sets a text in
 * which one wide character stands for each face; onLaidOut then colours the glyphs and puts the
 * face sprites over those characters. The keys of looks_ count decoded characters of the very
 * string given to setText, so the two must be built together.
 */
#include "gamebase/widget/RichLabel.h"

#include <charconv>

#include "base/text/qyLanguage.h"
#include "engine/layout/Controls.h"
#include "platform/Utf8.h"
#include "tables/chat/ChatLimits.h"

namespace {

const engine::layout::AddControl kRegistered(
    "rich", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        auto label = make<RichLabel>("", attributes.textStyle());
        const auto [across, up] = attributes.alignment(engine::HAlign::Left, engine::VAlign::Top);
        label->setBox(size, across, up);
        label->setShrinksToFit(attributes.flag("shrinks"));
        label->setRichString(textOf(attributes));
        return {label, nullptr, size.height == 0};
    });

constexpr std::string_view kColorEnd = "[/color]";
constexpr std::string_view kFacePlace = "■";  // a character as wide as a face

/// Cuts a tag off the text and answers what stands in it after `opening`; "" when it is none.
template <class Allowed>
std::string takeTag(std::string_view& text, std::string_view opening, Allowed allowed) {
    if (!text.starts_with(opening)) return {};
    const std::string_view rest = text.substr(opening.size());
    const std::string_view value = rest.substr(0, rest.find(']'));
    // Without a ']' the value runs to the end of the rest, so equal sizes mean that the tag never
    // closes. The text is still untouched here, and the caller shows it as it is.
    if (value.empty() || value.size() == rest.size() || !std::ranges::all_of(value, allowed)) return {};
    text = rest.substr(value.size() + 1);
    return std::string(value);
}

/// The number of a face that there is; else the tag is text like any other.
std::string takeFace(std::string_view& text) {
    std::string_view rest = text;
    const std::string face = takeTag(rest, "[face=", [](char c) { return c >= '0' && c <= '9'; });
    // No tag gives "", which atoi makes 0, and 0 fails the range check as too many digits do.
    // Leading zeros go: "003" names the same face as "3".
    const int number = face.size() > 3 ? 0 : std::atoi(face.c_str());
    if (number < 1 || number > FACE_PNG) return {};
    text = rest;
    return std::to_string(number);
}

/// What is no number is black.
Color colorOf(const std::string& hexadecimal) {
    std::uint32_t rgb = 0;
    const char* end = hexadecimal.data() + hexadecimal.size();
    // Parsing has to reach the end: "61E23G" stops at the G and gives black.
    return std::from_chars(hexadecimal.data(), end, rgb, 16).ptr == end ? Color::hex(rgb) : engine::kBlack;
}

}  // namespace

std::vector<RichLabel::Segment> RichLabel::parseString(std::string_view marked) {
    const auto isAlphanumeric = [](unsigned char c) { return c < 128 && std::isalnum(c); };
    std::vector<Segment> segments;
    std::optional<Color> color;
    while (!marked.empty()) {
        // Faces come first, so they work inside a colour span as well as outside.
        if (const std::string face = takeFace(marked); !face.empty()) {
            segments.push_back({face, color, true});
            continue;
        }
        if (color && marked.starts_with(kColorEnd)) {
            marked.remove_prefix(kColorEnd.size());
            color.reset();
            continue;
        }
        // A colour opens only outside of a span and only when an end tag follows somewhere; a
        // second colour tag within a span is therefore text.
        if (!color && marked.front() == '[' && marked.find(kColorEnd) != marked.npos) {
            if (const std::string value = takeTag(marked, "[color=0x", isAlphanumeric); !value.empty()) {
                color = colorOf(value);
                continue;
            }
        }
        // Characters join the last segment until the colour changes or a face comes between:
        // "a[color=0xFF0000]b[/color]c" makes three segments.
        if (segments.empty() || segments.back().isFace || segments.back().color != color)
            segments.push_back({"", color});
        segments.back().text += marked.front();
        marked.remove_prefix(1);
    }
    return segments;
}

std::string RichLabel::plainText(std::string_view marked) {
    std::string plain;
    for (const Segment& segment : parseString(marked)) plain += segment.isFace ? "" : segment.text;
    return plain;
}

void RichLabel::setRichString(std::string_view marked) {
    removeAllChildren();
    looks_.clear();
    // Their letters are put together of several marks, which a colour or a face would part.
    if (g_eLanguage == ELanguageType::vi || g_eLanguage == ELanguageType::th)
        return setText(plainText(marked));
    std::string text;
    int place = 0;
    for (const Segment& segment : parseString(marked)) {
        // The key is the place of the segment's first character: "ab[face=3]c" gives 0, 2 and 3. A
        // segment of '\r' alone takes up no place, and the next one takes over its entry.
        Look& look = looks_[place];
        look.color = segment.color;
        if (segment.isFace) {
            look.face = make<Sprite>(fmt::format("face/{}.png", segment.text));
            addChild(look.face);
        }
        std::string shown(segment.isFace ? kFacePlace : segment.text);
        std::erase(shown, '\r');  // the layout of the text doesn't count them
        place += static_cast<int>(platform::decodeUtf8(shown).size());
        text += shown;
    }
    // The characters can be the same as before though the colours differ, so the text passes
    // through "" first.
    setText("");
    setText(text);
}

void RichLabel::onLaidOut(engine::TextBlock& block) {
    for (std::size_t i = 0; i < block.lines.size(); ++i) {
        auto& glyphs = block.lines[i].glyphs;
        const Vec2 corner = upperLeftOf(i);
        const float middle = corner.y - block.lineHeight / 2;
        // The first line stays even in a box that is too low for it.
        const bool isCutOff = i > 0 && middle < 0;
        std::erase_if(glyphs, [&](engine::TextBlock::Glyph& glyph) {
            // The look that began last at or before the glyph applies: with keys 0, 2 and 3, place
            // 5 gets that of 3. An empty map leaves the glyph's colour alone.
            const auto next = looks_.upper_bound(glyph.place);
            if (next == looks_.begin()) return isCutOff;
            const Look& look = std::prev(next)->second;
            glyph.color = look.color;
            if (!look.face) return isCutOff;
            look.face->setVisible(!isCutOff);
            look.face->setContentSize({block.fontSize, block.fontSize});
            look.face->setPosition(corner.x + glyph.x + block.fontSize / 2, middle);
            return true;
        });
    }
}
