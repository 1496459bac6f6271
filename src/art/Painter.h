#pragma once
#include <initializer_list>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/draw/Pixels.h"

namespace art {

using namespace engine;

/// A colour with the share of it that covers.
struct Ink {
    double r = 0, g = 0, b = 0, a = 1;
    constexpr Ink() = default;
    constexpr Ink(double red, double green, double blue, double alpha = 1)
        : r(red), g(green), b(blue), a(alpha) {}
    constexpr Ink(Color color, double alpha = 1)
        : r(color.r / 255.0), g(color.g / 255.0), b(color.b / 255.0), a(alpha) {}
    constexpr Ink(std::uint32_t rrggbb, double alpha = 1) : Ink(Color::hex(rrggbb), alpha) {}
    constexpr Ink faded(double factor) const { return {r, g, b, a * factor}; }
    constexpr Ink mixed(Ink other, double share) const {
        return {r + (other.r - r) * share, g + (other.g - g) * share, b + (other.b - b) * share,
                a + (other.a - a) * share};
    }
    constexpr Ink lighter(double share) const { return mixed({1, 1, 1, a}, share); }
    constexpr Ink darker(double share) const { return mixed({0, 0, 0, a}, share); }
    /// 0 to 360, 0 to 1, 0 to 1
    static Ink hsl(double hue, double saturation, double lightness);
};

/// What a shape is filled with: one ink, or inks that run into each other.
class Paint {
public:
    struct Stop {
        double place;
        Ink ink;
    };
    Paint(Ink ink) : stops_{{0, ink}} {}
    Paint(Color color) : Paint(Ink(color)) {}
    /// Along the line from one point to another.
    static Paint linear(double x0, double y0, double x1, double y1, std::vector<Stop> stops);
    static Paint down(double top, double bottom, Ink first, Ink last) {
        return linear(0, top, 0, bottom, {{0, first}, {1, last}});
    }
    static Paint radial(double x, double y, double radius, std::vector<Stop> stops);

private:
    friend class Painter;
    enum class Kind { Plain, Linear, Radial } kind_ = Kind::Plain;
    double x0_ = 0, y0_ = 0, x1_ = 0, y1_ = 0;
    std::vector<Stop> stops_;
};

struct Lettering {
    double size = 24;
    Paint fill = Ink(1, 1, 1);
    Ink edge{0, 0, 0, 0};
    double edgeWidth = 0;
    bool serif = true;
    double spacing = 0;
};

/// Draws smooth shapes into a picture. Lengths are points, y runs downwards.
class Painter {
public:
    /// Only the area is kept, in points from the upper left corner of the picture of that size.
    Painter(Size size, Rect area, double resolution);
    ~Painter();
    double width() const;
    double height() const;
    /// Whether anything within a box would be kept; painting the rest is lost time.
    bool shows(double x, double y, double width, double height) const;
    Pixels take();

    // The present path; painting uses it up unless told to keep it.
    Painter& box(double x, double y, double width, double height, double radius = 0);
    Painter& circle(double x, double y, double radius);
    Painter& ellipse(double x, double y, double radiusX, double radiusY);
    Painter& polygon(std::initializer_list<Vec2> corners);
    Painter& star(double x, double y, double outer, double inner, int points, double turn = 0);
    Painter& ring(double x, double y, double outer, double inner);
    Painter& from(double x, double y);
    Painter& line(double x, double y);
    Painter& curve(double x1, double y1, double x2, double y2, double x, double y);
    Painter& arc(double x, double y, double radius, double fromDegrees, double toDegrees);
    Painter& close();

    Painter& fillKeep(const Paint& paint);
    void fill(const Paint& paint);
    Painter& strokeKeep(const Paint& paint, double width);
    void stroke(const Paint& paint, double width);
    /// A soft shadow of the path, below what is painted next.
    Painter& shadow(double dx, double dy, double blur, Ink ink);
    /// From here to `restore` only what lies inside the path shows.
    void clip();

    void save();
    void restore();
    void move(double dx, double dy);
    void turn(double degrees);
    void scale(double x, double y);

    /// Centred on a point. Shrinks where it would be wider than `room`.
    void write(std::string_view text, double x, double y, const Lettering& lettering, double room = 1e9);

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

}  // namespace art
