/*
 * Draws shapes and lettering with cairo into an array of pixels. Shape methods only add to the
 * current path; fill and stroke paint and clear it, while their Keep forms leave it for another
 * paint. Moves, turns and scales change how later coordinates, pens and gradients are read, until
 * restore takes back what came after save. The surface writes straight into the pixels of Inner,
 * and take hands these out, so it has to be the last call on a painter.
 */
#include "art/Painter.h"

#include <cairo-ft.h>
#include <cairo.h>
#include <ft2build.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>
#include FT_FREETYPE_H

#include "engine/draw/Font.h"
#include "platform/Utf8.h"

namespace art {

namespace {

constexpr double kRadians = std::numbers::pi / 180;

/// Faces for lettering, apart from those of the labels since sizes are set on them.
cairo_font_face_t* letterFace(bool serif) {
    // Runs once for each of the two faces, both at the first lettering, and shares one FreeType
    // library. A font that can't be opened gives way to cairo's own sans.
    const auto load = [](FontKind kind) -> cairo_font_face_t* {
        static FT_Library library = [] {
            FT_Library made = nullptr;
            FT_Init_FreeType(&made);
            return made;
        }();
        const FontFile file = findFont(kind);
        // FreeType reads the bytes in place and makes no copy, so they have to live as long as the
        // face.
        const auto bytes = fontBytes(file.path);
        FT_Face face = nullptr;
        if (FT_New_Memory_Face(library, bytes.data(), static_cast<FT_Long>(bytes.size()), file.face, &face) !=
            0)
            return cairo_toy_font_face_create("sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
        return cairo_ft_font_face_create_for_ft_face(face, FT_LOAD_NO_HINTING);
    };
    static cairo_font_face_t* const sansFace = load(FontKind::Bold);
    static cairo_font_face_t* const serifFace = load(FontKind::Serif);
    return serif ? serifFace : sansFace;
}

}  // namespace

// Each part follows the same curve, shifted by a third of the circle. Hue 120 with saturation 1
// and lightness 0.5 has a chroma of 1; the places are 2, 0 and 4, which give 0 for red, 1 for
// green and 0 for blue.
Ink Ink::hsl(double hue, double saturation, double lightness) {
    const double chroma = (1 - std::abs(2 * lightness - 1)) * saturation;
    const auto part = [&](double shift) {
        const double place = std::fmod(hue / 60 + shift, 6);
        return lightness - chroma / 2 + chroma * std::clamp(std::abs(place - 3) - 1, 0.0, 1.0);
    };
    return {part(0), part(4), part(2)};
}

Paint Paint::linear(double x0, double y0, double x1, double y1, std::vector<Stop> stops) {
    Paint paint{Ink()};
    paint.kind_ = Kind::Linear;
    paint.x0_ = x0, paint.y0_ = y0, paint.x1_ = x1, paint.y1_ = y1;
    paint.stops_ = std::move(stops);
    return paint;
}

Paint Paint::radial(double x, double y, double radius, std::vector<Stop> stops) {
    // Uses the fields of a line for a circle: x0 and y0 hold the middle, x1 the radius.
    Paint paint = linear(x, y, radius, 0, std::move(stops));
    paint.kind_ = Kind::Radial;
    return paint;
}

struct Painter::Inner {
    Size size;
    Pixels pixels;  ///< painted into, their colours multiplied by alpha until they are taken
    cairo_surface_t* surface;
    cairo_t* cairo;

    // cairo ties a source to the transform in force when it is set, so gradients lie in the
    // coordinates of the moment of painting.
    void use(const Paint& paint) const {
        const auto& stops = paint.stops_;
        if (paint.kind_ == Paint::Kind::Plain) {
            const Ink ink = stops.front().ink;
            return cairo_set_source_rgba(cairo, ink.r, ink.g, ink.b, ink.a);
        }
        cairo_pattern_t* pattern =
            paint.kind_ == Paint::Kind::Linear
                ? cairo_pattern_create_linear(paint.x0_, paint.y0_, paint.x1_, paint.y1_)
                : cairo_pattern_create_radial(paint.x0_, paint.y0_, 0, paint.x0_, paint.y0_, paint.x1_);
        for (const auto& [place, ink] : stops)
            cairo_pattern_add_color_stop_rgba(pattern, place, ink.r, ink.g, ink.b, ink.a);
        cairo_set_source(cairo, pattern);
        cairo_pattern_destroy(pattern);
    }
};

// The size is what width and height report; the area is the part of it that gets painted, at
// resolution pixels to a unit. An area 25 wide at 1.5 gives 37.5, rounded to 38 pixels.
Painter::Painter(Size size, Rect area, double resolution) : inner_(std::make_unique<Inner>()) {
    const int width = std::max(1, static_cast<int>(std::lround(area.size.width * resolution)));
    const int height = std::max(1, static_cast<int>(std::lround(area.size.height * resolution)));
    inner_->size = size;
    inner_->pixels = Pixels(width, height);
    inner_->surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(inner_->pixels.argb.data()),
                                            CAIRO_FORMAT_ARGB32, width, height, width * 4);
    inner_->cairo = cairo_create(inner_->surface);
    // The scale comes from the rounded numbers, 38 / 25 = 1.52 and not 1.5, so the area fills the
    // pixels exactly. It stands before the translation, whose offset is thus in units.
    cairo_scale(inner_->cairo, width / static_cast<double>(area.size.width),
                height / static_cast<double>(area.size.height));
    cairo_translate(inner_->cairo, -area.origin.x, -area.origin.y);
    cairo_set_line_join(inner_->cairo, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(inner_->cairo, CAIRO_LINE_CAP_ROUND);
}

Painter::~Painter() {
    cairo_destroy(inner_->cairo);
    cairo_surface_destroy(inner_->surface);
}

double Painter::width() const { return inner_->size.width; }
double Painter::height() const { return inner_->size.height; }

// The clip is read in current coordinates. A box that only touches its edge doesn't count as
// shown.
bool Painter::shows(double x, double y, double width, double height) const {
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_clip_extents(inner_->cairo, &left, &top, &right, &bottom);
    return x < right && x + width > left && y < bottom && y + height > top;
}

Pixels Painter::take() {
    // cairo may still hold back drawing, so it is flushed before the pixels are read.
    cairo_surface_flush(inner_->surface);
    // What covers fully is the same in both forms.
    for (std::uint32_t& argb : inner_->pixels.argb) {
        const int alpha = alphaOf(argb);
        if (alpha == 255) continue;
        if (alpha == 0) {
            argb = 0;
            continue;
        }
        // Divides the alpha out again, rounded: a part of 64 at alpha 128 becomes (16320 + 64) /
        // 128 = 128.
        const auto whole = [alpha](int part) {
            return static_cast<std::uint32_t>(std::min(255, (part * 255 + alpha / 2) / alpha));
        };
        argb =
            (argb & 0xFF000000u) | whole(redOf(argb)) << 16 | whole(greenOf(argb)) << 8 | whole(blueOf(argb));
    }
    return std::move(inner_->pixels);
}

Painter& Painter::box(double x, double y, double width, double height, double radius) {
    radius = std::min({radius, width / 2, height / 2});
    if (radius <= 0) {
        cairo_rectangle(inner_->cairo, x, y, width, height);
        return *this;
    }
    // Without a new sub path a line would run from the last point to the first corner. cairo joins
    // the arcs with straight lines by itself.
    cairo_new_sub_path(inner_->cairo);
    arc(x + width - radius, y + radius, radius, -90, 0);
    arc(x + width - radius, y + height - radius, radius, 0, 90);
    arc(x + radius, y + height - radius, radius, 90, 180);
    arc(x + radius, y + radius, radius, 180, 270);
    return close();
}

Painter& Painter::circle(double x, double y, double radius) {
    cairo_new_sub_path(inner_->cairo);
    return arc(x, y, radius, 0, 360).close();
}

// The path keeps its points as already scaled, and restore comes before any stroke, so the pen
// stays even all around. Neither radius may be 0, as cairo takes no such scale.
Painter& Painter::ellipse(double x, double y, double radiusX, double radiusY) {
    save();
    move(x, y);
    scale(radiusX, radiusY);
    circle(0, 0, 1);
    restore();
    return *this;
}

Painter& Painter::polygon(std::initializer_list<Vec2> corners) {
    cairo_new_sub_path(inner_->cairo);
    for (const Vec2 corner : corners) line(corner.x, corner.y);
    return close();
}

Painter& Painter::star(double x, double y, double outer, double inner, int points, double turn) {
    cairo_new_sub_path(inner_->cairo);
    for (int i = 0; i < points * 2; ++i) {
        // Starts at the top and alternates tips and notches: with 5 points the step is 36 degrees.
        const double angle = (turn - 90 + 180.0 * i / points) * kRadians;
        const double radius = i % 2 == 0 ? outer : inner;
        line(x + radius * std::cos(angle), y + radius * std::sin(angle));
    }
    return close();
}

Painter& Painter::ring(double x, double y, double outer, double inner) {
    circle(x, y, outer);
    cairo_new_sub_path(inner_->cairo);
    // Runs against the outer circle, so that the windings cancel and the inside stays empty.
    cairo_arc_negative(inner_->cairo, x, y, inner, 2 * std::numbers::pi, 0);
    return close();
}

Painter& Painter::from(double x, double y) {
    cairo_move_to(inner_->cairo, x, y);
    return *this;
}
Painter& Painter::line(double x, double y) {
    cairo_line_to(inner_->cairo, x, y);
    return *this;
}
Painter& Painter::curve(double x1, double y1, double x2, double y2, double x, double y) {
    cairo_curve_to(inner_->cairo, x1, y1, x2, y2, x, y);
    return *this;
}
Painter& Painter::arc(double x, double y, double radius, double fromDegrees, double toDegrees) {
    cairo_arc(inner_->cairo, x, y, radius, fromDegrees * kRadians, toDegrees * kRadians);
    return *this;
}
Painter& Painter::close() {
    cairo_close_path(inner_->cairo);
    return *this;
}

Painter& Painter::fillKeep(const Paint& paint) {
    inner_->use(paint);
    cairo_fill_preserve(inner_->cairo);
    return *this;
}
void Painter::fill(const Paint& paint) {
    fillKeep(paint);
    cairo_new_path(inner_->cairo);
}
Painter& Painter::strokeKeep(const Paint& paint, double width) {
    inner_->use(paint);
    cairo_set_line_width(inner_->cairo, width);
    cairo_stroke_preserve(inner_->cairo);
    return *this;
}
void Painter::stroke(const Paint& paint, double width) {
    strokeKeep(paint, width);
    cairo_new_path(inner_->cairo);
}

Painter& Painter::shadow(double dx, double dy, double blur, Ink ink) {
    constexpr int kLayers = 8;
    cairo_path_t* path = cairo_copy_path(inner_->cairo);
    save();
    cairo_new_path(inner_->cairo);
    move(dx, dy);
    cairo_append_path(inner_->cairo, path);
    const Ink layer = ink.faded(1.6 / kLayers);
    fillKeep(layer);
    // One fill and eight widening strokes add up to a soft edge. With a blur of 8 the strokes
    // reach 1 to 8 beyond the shape, so a point 4.5 outside lies under four of them.
    for (int i = 1; i <= kLayers; ++i) strokeKeep(layer, 2 * blur * i / kLayers);
    restore();
    // restore doesn't bring back the path, so the copy is put in place again for the caller to
    // fill or stroke.
    cairo_new_path(inner_->cairo);
    cairo_append_path(inner_->cairo, path);
    cairo_path_destroy(path);
    return *this;
}

// Uses up the path. Further clips can only shrink the region; restore brings the wider one back.
void Painter::clip() { cairo_clip(inner_->cairo); }
void Painter::save() { cairo_save(inner_->cairo); }
void Painter::restore() { cairo_restore(inner_->cairo); }
void Painter::move(double dx, double dy) { cairo_translate(inner_->cairo, dx, dy); }
void Painter::turn(double degrees) { cairo_rotate(inner_->cairo, degrees * kRadians); }
void Painter::scale(double x, double y) { cairo_scale(inner_->cairo, x, y); }

void Painter::write(std::string_view text, double x, double y, const Lettering& lettering, double room) {
    cairo_t* cairo = inner_->cairo;
    save();
    cairo_set_font_face(cairo, letterFace(lettering.serif));
    cairo_set_font_size(cairo, lettering.size);
    std::vector<std::string> letters;
    std::vector<double> widths;
    // Starts one spacing short, as each letter adds one and the last has no gap after it: three
    // advances of 10 with a spacing of 2 make 34.
    double width = -lettering.spacing;
    for (const char32_t letter : platform::decodeUtf8(text)) {
        cairo_text_extents_t extents;
        letters.push_back(platform::encodeUtf8({&letter, 1}));
        cairo_text_extents(cairo, letters.back().c_str(), &extents);
        widths.push_back(extents.x_advance + lettering.spacing);
        width += widths.back();
    }
    // Only shrinks, never enlarges: a width of 34 in a room of 17 gives 0.5. The lower bound of 1
    // covers empty text.
    const double fit = std::min(1.0, room / std::max(width, 1.0));
    move(x, y);
    scale(fit, fit);
    cairo_new_path(cairo);
    double pen = -width / 2;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        from(pen, lettering.size * 0.37);
        cairo_text_path(cairo, letters[i].c_str());
        pen += widths[i];
    }
    // Twice the width, since the fill covers the inner half. All edges are painted before the
    // fill, so no letter is cut by the edge of its neighbour.
    if (lettering.edgeWidth > 0) strokeKeep(lettering.edge, lettering.edgeWidth * 2);
    fill(lettering.fill);
    restore();
}

}  // namespace art
