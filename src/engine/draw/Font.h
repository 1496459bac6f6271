#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

/// The glyphs of the game's font: "ui/font/qyft.ttf" or, where there is none, the system's Chinese font.
class Font {
public:
    static Font& get(bool bold);
    /// The same for those who work beside the game, one thread at a time.
    static Font& beside(bool bold);

    /// Emoji that it lacks are left out. Of a letter that it lacks, a box tells that something was written.
    bool shows(char32_t character) const;
    /// How far a character moves the pen, in parts of the font size.
    float advance(char32_t character);

    /// How much of each pixel a glyph covers.
    struct Coverage {
        int width = 0;
        int height = 0;
        int left = 0;  ///< from the pen to the left edge
        int top = 0;   ///< from the base line up to the upper edge
        std::vector<std::uint8_t> alpha;
    };
    /// `shift` moves the glyph right by a part of a pixel.
    Coverage rasterise(char32_t character, float pixelSize, float shift);
    /// A glyph with so many pixels around it, to lie beneath it as its outline.
    static Coverage widened(const Coverage& glyph, float pixels);

    ~Font();
    Font(const Font&) = delete;

private:
    explicit Font(bool bold);
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

/// A font file and the face inside it.
struct FontFile {
    std::string path;
    int face = 0;
};
enum class FontKind { Plain, Bold, Serif };
/// An empty path when the system has none.
FontFile findFont(FontKind kind);
/// The content of a font file, the same for all who write with it; empty when it can't be read.
std::span<const unsigned char> fontBytes(const std::string& path);
/// Gives back the memory of the letters that were read.
void forgetFontFiles();

}  // namespace engine
