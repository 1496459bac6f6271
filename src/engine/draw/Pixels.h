#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/Geometry.h"

namespace engine {

/// A picture in memory: 0xAARRGGBB, row by row from the top, colours not multiplied by alpha.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> argb;

    Pixels() = default;
    Pixels(int w, int h)
        : width(w), height(h), argb(static_cast<std::size_t>(w) * static_cast<std::size_t>(h)) {}
    std::uint32_t& at(int x, int y) { return argb[static_cast<std::size_t>(y) * width + x]; }
    std::uint32_t at(int x, int y) const { return argb[static_cast<std::size_t>(y) * width + x]; }
    bool isEmpty() const { return argb.empty(); }
};

inline int alphaOf(std::uint32_t argb) { return static_cast<int>(argb >> 24); }
inline int redOf(std::uint32_t argb) { return static_cast<int>(argb >> 16 & 255); }
inline int greenOf(std::uint32_t argb) { return static_cast<int>(argb >> 8 & 255); }
inline int blueOf(std::uint32_t argb) { return static_cast<int>(argb & 255); }
inline int brightnessOf(int red, int green, int blue) { return (red * 77 + green * 150 + blue * 29) >> 8; }

/// Empty, with a log line, when the file can't be read.
Pixels readPicture(const std::string& file);
/// Without reading the pixels; 0 by 0 when the file can't be read.
Size readPictureSize(const std::string& file);
bool writePicture(const Pixels& pixels, const std::string& file);

/// Half as wide and high, each pixel the mean of four.
Pixels halved(const Pixels& pixels);
Pixels greyed(Pixels pixels);
/// Cuts the shape out that the mask's brightness shows, the mask stretched over the picture.
Pixels masked(Pixels pixels, const Pixels& mask);
/// Gives transparent pixels the colours beside them, so that smoothed edges don't darken.
void spreadColors(Pixels& pixels);

}  // namespace engine
