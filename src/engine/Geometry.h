#pragma once
#include <cstdint>

// Scene units are frame pixels, y upwards, the origin in the lower left corner.
namespace engine {

struct Vec2 {
    float x = 0;
    float y = 0;
    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend constexpr bool operator==(Vec2, Vec2) = default;
};

struct Size {
    float width = 0;
    float height = 0;
    friend constexpr Size operator*(Size a, float factor) { return {a.width * factor, a.height * factor}; }
    friend constexpr bool operator==(Size, Size) = default;
};

struct Rect {
    Vec2 origin;
    Size size;
    constexpr float left() const { return origin.x; }
    constexpr float right() const { return origin.x + size.width; }
    constexpr float bottom() const { return origin.y; }
    constexpr float top() const { return origin.y + size.height; }
    constexpr Vec2 center() const { return {origin.x + size.width / 2, origin.y + size.height / 2}; }
    /// Edges included.
    constexpr bool contains(Vec2 point) const {
        return point.x >= left() && point.x <= right() && point.y >= bottom() && point.y <= top();
    }
    friend constexpr bool operator==(Rect, Rect) = default;
};

/// Widths along the sides of a rectangle.
struct Edges {
    float left = 0, right = 0, top = 0, bottom = 0;
};

struct Color {
    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;
    static constexpr Color hex(std::uint32_t rrggbb) {
        return {static_cast<std::uint8_t>(rrggbb >> 16), static_cast<std::uint8_t>(rrggbb >> 8),
                static_cast<std::uint8_t>(rrggbb)};
    }
    friend constexpr bool operator==(Color, Color) = default;
};

inline constexpr Color kWhite{255, 255, 255};
inline constexpr Color kBlack{0, 0, 0};

/// x' = a x + c y + tx, y' = b x + d y + ty
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    constexpr Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// First `inner`, then this.
    constexpr Transform operator*(const Transform& inner) const {
        return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    /// The way back; the identity when there is none (a scale of 0).
    Transform inverse() const;
};

}  // namespace engine
