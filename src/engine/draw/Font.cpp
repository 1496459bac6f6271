/*
 * Finds the font files and turns characters into advances and coverage through FreeType. A Font
 * holds a library and a list of faces, the main one before the spare, and a character comes from
 * the first face that has it, or else from the first face of all. The files are opened once and
 * shared under a lock, whereas a Font has no lock and changes while it is used, so only one thread
 * at a time may use it. An outline is made from finished coverage, without going back to the font.
 */
#include "engine/draw/Font.h"

#include <ft2build.h>
#include FT_ADVANCES_H
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H

#include <algorithm>
#include <array>
#include <filesystem>
#include <mutex>
#include <unordered_map>

#include "platform/Files.h"
#include "platform/Log.h"
#include "platform/MappedFile.h"

namespace engine {

namespace {

constexpr const char* kGameFont = "ui/font/qyft.ttf";

/// The simplified Chinese face of the system's font collections.
FontFile systemFont(FontKind kind) {
    const std::string name = kind == FontKind::Plain  ? "NotoSansCJK-Regular.ttc"
                             : kind == FontKind::Bold ? "NotoSansCJK-Bold.ttc"
                                                      : "NotoSerifCJK-Bold.ttc";
    for (const std::string folder : {"/usr/share/fonts/opentype/noto/", "/usr/share/fonts/noto-cjk/",
                                     "/usr/share/fonts/google-noto-cjk/"})
        if (std::filesystem::exists(folder + name)) return {folder + name, 2};
    return {};
}

/// For letters that the Chinese fonts lack: players write in all languages.
FontFile spareFont(bool bold) {
    const std::string path =
        fmt::format("/usr/share/fonts/truetype/noto/NotoSansThai-{}.ttf", bold ? "Bold" : "Regular");
    return {std::filesystem::exists(path) ? path : ""};
}

/// With the symbols and invisible characters from which they are put together.
bool isEmoji(char32_t c) {
    return (c >= 0x1F000 && c < 0x1FB00) || (c >= 0x2300 && c < 0x2C00) || (c >= 0x200B && c < 0x2010) ||
           (c >= 0xFE00 && c < 0xFE10) || (c >= 0xE0000 && c < 0xE1000) || c == 0x20E3;
}

// FreeType counts in 64ths of a pixel: 1.5 becomes 96.
FT_F26Dot6 fixed(float value) { return static_cast<FT_F26Dot6>(std::lround(value * 64)); }

/// For as long as the program runs, since faces read from them. Those who paint pictures have faces of their
/// own.
struct FontFiles {
    std::mutex opening;
    std::map<std::string, platform::MappedFile> files;
};
FontFiles& fontFiles() {
    // Never deleted, so that the bytes are still there when the static fonts, whose faces point
    // into them, are destroyed at the program's end.
    static auto& all = *new FontFiles;
    return all;
}

}  // namespace

FontFile findFont(FontKind kind) {
    const std::string own = platform::inGameFolder(kGameFont);
    // The game's font stands in for plain and bold alike; serif text goes to the system's fonts
    // even where the game's font exists.
    if (kind != FontKind::Serif && std::filesystem::exists(own)) return {own, 0};
    return systemFont(kind);
}

std::span<const unsigned char> fontBytes(const std::string& path) {
    auto& [opening, files] = fontFiles();
    const std::scoped_lock lock(opening);
    // Opens the file at the first request only. The span stays valid after the lock is released,
    // since a map doesn't move its entries and none is erased here.
    return files.try_emplace(path, path).first->second.bytes();
}

void forgetFontFiles() {
    auto& [opening, files] = fontFiles();
    const std::scoped_lock lock(opening);
    for (const auto& [path, file] : files) file.forget();
}

struct Font::Inner {
    FT_Library library = nullptr;  ///< of its own, as no two threads may use one
    std::vector<FT_Face> faces;    ///< the spare one last
    bool emboldens = false;        ///< the font has no bold face of its own
    std::unordered_map<char32_t, float> advances;

    Inner() { FT_Init_FreeType(&library); }
    // This frees the faces, too, which belong to the library.
    ~Inner() { FT_Done_FreeType(library); }
    Inner(const Inner&) = delete;

    // A file that gives no face is passed over in silence; the constructor tells by the empty list
    // that the main font is missing.
    void add(const FontFile& file) {
        FT_Face face = nullptr;
        const auto bytes = fontBytes(file.path);
        if (FT_New_Memory_Face(library, bytes.data(), static_cast<FT_Long>(bytes.size()), file.face, &face) ==
            0)
            faces.push_back(face);
    }
    /// Null when none has the character.
    FT_Face findFace(char32_t character) const {
        const auto has = [character](FT_Face face) { return FT_Get_Char_Index(face, character) != 0; };
        const auto found = std::ranges::find_if(faces, has);
        return found == faces.end() ? nullptr : *found;
    }
    /// The first that has the character; null without any font.
    FT_Face faceOf(char32_t character) const {
        FT_Face found = findFace(character);
        return found || faces.empty() ? found : faces.front();
    }
};

Font& Font::get(bool bold) {
    static Font plainFont(false);
    static Font boldFont(true);
    return bold ? boldFont : plainFont;
}

// Objects apart from those of get(), because size, glyph slot and known advances of a Font change
// with each use.
Font& Font::beside(bool bold) {
    static Font plainFont(false);
    static Font boldFont(true);
    return bold ? boldFont : plainFont;
}

Font::Font(bool bold) : inner_(std::make_unique<Inner>()) {
    const FontFile file = findFont(bold ? FontKind::Bold : FontKind::Plain);
    inner_->add(file);
    // Checked before the spare font is added, which can't stand in for the main one. Without faces
    // every advance is 1 and every coverage empty.
    if (inner_->faces.empty()) {
        platform::logError("No font for texts: install fonts-noto-cjk or put one at {}", kGameFont);
        return;
    }
    inner_->add(spareFont(bold));
    // Only the game's font is used for both weights; the system's bold file needs no thickening.
    inner_->emboldens = bold && file.path.ends_with(kGameFont);
}

Font::~Font() = default;

bool Font::shows(char32_t character) const { return !isEmoji(character) || inner_->findFace(character); }

// Worked out once for each character, in the font's own units: 512 of 1024 to the em give 0.5. The
// 1 that is entered first stays where there is no face or FreeType fails.
float Font::advance(char32_t character) {
    const auto [slot, isNew] = inner_->advances.try_emplace(character, 1.0f);
    if (!isNew) return slot->second;
    const FT_Face face = inner_->faceOf(character);
    FT_Fixed advance = 0;
    if (face && FT_Get_Advance(face, FT_Get_Char_Index(face, character), FT_LOAD_NO_SCALE, &advance) == 0)
        slot->second = static_cast<float>(advance) / static_cast<float>(face->units_per_EM);
    return slot->second;
}

Font::Coverage Font::rasterise(char32_t character, float pixelSize, float shift) {
    Coverage coverage;
    const FT_Face face = inner_->faceOf(character);
    // At 72 dots per inch a point is a pixel, so the size can be given in pixels; the width of 0
    // means the same as the height.
    if (!face || FT_Set_Char_Size(face, 0, fixed(pixelSize), 72, 72) != 0) return coverage;
    if (FT_Load_Char(face, character, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0) return coverage;
    // The outline grows by a 24th of the size, 2 pixels at 48. This and the shift must come before
    // rendering, while the glyph is still an outline.
    if (inner_->emboldens) FT_Outline_Embolden(&face->glyph->outline, fixed(pixelSize / 24));
    FT_Outline_Translate(&face->glyph->outline, fixed(shift), 0);

    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return coverage;
    // On success the bitmap replaces the outline glyph, which is freed; on failure `glyph` is
    // still the outline. Either way exactly one is left to be freed below.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, 1) == 0) {
        const auto* image = reinterpret_cast<FT_BitmapGlyph>(glyph);
        coverage.width = static_cast<int>(image->bitmap.width);
        coverage.height = static_cast<int>(image->bitmap.rows);
        coverage.left = image->left;
        coverage.top = image->top;
        coverage.alpha.reserve(static_cast<std::size_t>(coverage.width) * coverage.height);
        for (int row = 0; row < coverage.height; ++row) {
            const auto* from = image->bitmap.buffer + static_cast<std::ptrdiff_t>(row) * image->bitmap.pitch;
            coverage.alpha.insert(coverage.alpha.end(), from, from + coverage.width);
        }
    }
    FT_Done_Glyph(glyph);
    return coverage;
}

// Each pixel of the result takes the strongest of its neighbours within reach, each weakened or
// strengthened by its distance. A glyph without pixels, such as a space, comes back as it is.
Font::Coverage Font::widened(const Coverage& glyph, float pixels) {
    if (glyph.alpha.empty()) return glyph;
    // What is uncovered lies so far below zero that no share lifts it above zero, as long as the
    // outline is narrower than some 32 pixels (32 * 255 = 8160, less than 0x2000).
    constexpr std::int16_t kFull = 255, kNone = -0x2000;
    const int reach = static_cast<int>(std::ceil(pixels));
    // With room for every neighbour of every pixel.
    const std::size_t width = static_cast<std::size_t>(glyph.width + 4 * reach);
    std::vector<std::int16_t> covered(width * static_cast<std::size_t>(glyph.height + 4 * reach), kNone);
    auto from = glyph.alpha.begin();
    for (int y = 0; y < glyph.height; ++y) {
        auto to = covered.begin() + static_cast<std::ptrdiff_t>((y + 2 * reach) * width) + 2 * reach;
        for (int x = 0; x < glyph.width; ++x, ++from, ++to)
            if (*from > 0) *to = *from;
    }

    // The upper edge is counted upwards from the base line, so it grows while the left edge
    // shrinks.
    Coverage wide{
        glyph.width + 2 * reach, glyph.height + 2 * reach, glyph.left - reach, glyph.top + reach, {}};
    std::vector<std::int16_t> reached(static_cast<std::size_t>(wide.width) * wide.height);
    for (int dy = -reach; dy <= reach; ++dy)
        for (int dx = -reach; dx <= reach; ++dx) {
            // The edge runs through a pixel as far as that is covered, and the outline ends `pixels` beyond.
            const float further = pixels - std::hypot(static_cast<float>(dx), static_cast<float>(dy));
            // From here on even a fully covered neighbour would add nothing: 255 - 255 = 0.
            if (further <= -1) continue;
            // With 1.5 pixels, a neighbour 1 away has 0.5 to spare and a share of 128, so full
            // coverage gives 383, cut to 255 at the end. One 2 away has a share of -128 and gives
            // 127, the soft edge.
            const auto share = static_cast<std::int16_t>(std::lround(further * kFull));
            for (int y = 0; y < wide.height; ++y) {
                // The glyph starts at 2 * reach in `covered` but at `reach` in the wide one, hence
                // the added `reach`. With `dx` from -reach to reach no index leaves the row.
                const std::int16_t* neighbour = &covered[(y + reach + dy) * width + reach + dx];
                std::int16_t* pixel = &reached[static_cast<std::size_t>(y) * wide.width];
                for (int x = 0; x < wide.width; ++x)
                    pixel[x] = std::max<std::int16_t>(pixel[x], neighbour[x] + share);
            }
        }
    wide.alpha.reserve(reached.size());
    for (const std::int16_t pixel : reached)
        wide.alpha.push_back(static_cast<std::uint8_t>(std::min(pixel, kFull)));
    return wide;
}

}  // namespace engine
