/*
 * Turns a text into lines of placed glyphs and measures them. layOutText decodes the text and cuts
 * it at its newlines; LineBreaker wraps each paragraph and appends the lines to the block, and the
 * widest line then gives the width. The breaker keeps a reference to the block and a pointer into
 * the decoded text, so both must stay in place while it works.
 */
#include "engine/Text.h"

#include <string>

#include "engine/draw/Font.h"
#include "platform/Utf8.h"

namespace engine {

namespace {

constexpr float kLineHeight = 1.25f;  // in parts of the font size
constexpr float kAscent = 1.0f;

bool isSpace(char32_t c) { return c == U' ' || c == U'\t' || c == U'\u3000'; }

/// Characters of scripts without spaces: a line may break on either side of them.
bool standsAlone(char32_t c) {
    // The last test has no upper end: full-width forms and whatever lies beyond U+FFFF, many emoji
    // among them, count as well.
    return (c >= 0x2E80 && c < 0xD7B0) || (c >= 0xF900 && c < 0xFB00) || c >= 0xFF00;
}

bool mayNotBeginLine(char32_t c) {
    return std::u32string_view(
               U"!%),.:;?]}\u00B7\u2019\u201D\u2026\u3001\u3002\u3009\u300B\u300D\u300F\u3011"
               U"\u3015\uFF01\uFF05\uFF09\uFF0C\uFF0E\uFF1A\uFF1B\uFF1F\uFF5D")
               .find(c) != std::u32string_view::npos;
}

bool mayNotEndLine(char32_t c) {
    return std::u32string_view(U"([{\u2018\u201C\u3008\u300A\u300C\u300E\u3010\u3014\uFF08\uFF5B").find(c) !=
           std::u32string_view::npos;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    // The prohibitions come first and win, so a full-width comma stays with the character before
    // it. A break falls behind a space, not before it, which leaves the space on the line that
    // ends.
    if (isSpace(after) || mayNotBeginLine(after) || mayNotEndLine(before)) return false;
    return isSpace(before) || before == U'-' || standsAlone(before) || standsAlone(after);
}

/// Cuts characters into lines of a font.
class LineBreaker {
public:
    LineBreaker(TextBlock& block, float wrapWidth, const char32_t* textStart)
        : block_(block), font_(Font::get(block.bold)), wrapWidth_(wrapWidth), textStart_(textStart) {}

    void addParagraph(std::u32string_view text) {
        // Without a wrap width the paragraph stays one line. An empty paragraph fits at once and
        // still adds a line, so blank lines keep their height.
        while (wrapWidth_ > 0) {
            const std::size_t fitting = countFitting(text);
            if (fitting == text.size()) break;
            addLine(text.substr(0, fitting));
            text.remove_prefix(fitting);
        }
        addLine(text);
    }

private:
    // A character that the font can't show takes no room, just as addLine makes no glyph of it.
    float advance(char32_t c) const { return font_.shows(c) ? font_.advance(c) * block_.fontSize : 0; }

    /// How many characters the next line takes, one at least. Spaces at its end may stand out.
    std::size_t countFitting(std::u32string_view text) const {
        // Keeps a rounding error from breaking a text that is just as wide as the wrap width.
        constexpr float kTolerance = 0.01f;
        float width = 0;
        std::size_t breakable = 0;
        for (std::size_t i = 0; i < text.size(); ++i) {
            // Remembers the last allowed break. With characters 10 wide and a wrap width of 50,
            // "abc defg" overflows at "e"; the break noted before "d" makes the lines "abc " and
            // "defg".
            if (i > 0 && mayBreakBetween(text[i - 1], text[i])) breakable = i;
            width += advance(text[i]);
            // A word too long for the line is cut where it overflows. The first character is taken
            // however wide it is; a count of 0 would keep addParagraph looping for ever.
            if (width > wrapWidth_ + kTolerance && !isSpace(text[i]) && i > 0)
                return breakable > 0 ? breakable : i;
        }
        return text.size();
    }

    void addLine(std::u32string_view text) {
        TextBlock::Line line;
        line.glyphs.reserve(text.size());
        float pen = 0;
        // Must be a reference into the decoded text: its address gives the glyph's place in the
        // whole text.
        for (const char32_t& c : text) {
            if (!isSpace(c) && font_.shows(c))
                line.glyphs.push_back({c, pen, static_cast<int>(&c - textStart_)});
            pen += advance(c);
            // When wrapping, spaces at the end don't count: "ab " with characters 10 wide measures
            // 20, but 30 without a wrap width.
            if (!isSpace(c) || wrapWidth_ <= 0) line.width = pen;
        }
        block_.lines.push_back(std::move(line));
    }

    TextBlock& block_;
    Font& font_;
    float wrapWidth_;
    const char32_t* textStart_;
};

}  // namespace

TextBlock layOutText(std::string_view utf8, const TextStyle& style, float wrapWidth) {
    TextBlock block;
    // Size and weight must be set before the breaker is made, which takes its font and advances
    // from them.
    block.fontSize = style.size;
    block.bold = style.bold;
    block.lineHeight = style.size * kLineHeight;
    block.ascent = style.size * kAscent;

    std::u32string characters = platform::decodeUtf8(utf8);
    // Makes "\r\n" a single break. It has to happen before the breaker takes its pointer, and
    // glyph places count without these characters.
    std::erase(characters, U'\r');
    std::u32string_view rest = characters;
    LineBreaker breaker(block, wrapWidth, characters.data());
    for (auto end = rest.find(U'\n'); end != rest.npos; end = rest.find(U'\n')) {
        breaker.addParagraph(rest.substr(0, end));
        rest.remove_prefix(end + 1);
    }
    // What follows the last newline is a line even when empty: "a\n" gives two lines, and an empty
    // text gives one.
    breaker.addParagraph(rest);

    for (const auto& line : block.lines) block.size.width = std::max(block.size.width, line.width);
    block.size.height = block.lineHeight * static_cast<float>(block.lines.size());
    return block;
}

}  // namespace engine
