/*
 * Reads pictures with stb_image, writes them as PNG with cairo, and changes them in memory:
 * halving, greying, masking and spreading colours into transparent pixels. The changes work on
 * colours that aren't multiplied by alpha, so wherever colours are averaged they are weighed by
 * alpha first. Cairo wants them multiplied, which happens just before writing.
 */
#include "engine/draw/Pixels.h"

#include <cairo.h>

#include <algorithm>

#include "platform/Log.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#ifdef __NO_INLINE__
#define STBI_NO_SIMD  // its vector code only compiles where calls are inlined
#endif
#include <stb/stb_image.h>

namespace engine {

namespace {

constexpr std::uint32_t pack(int alpha, int red, int green, int blue) {
    return static_cast<std::uint32_t>(alpha) << 24 | static_cast<std::uint32_t>(red) << 16 |
           static_cast<std::uint32_t>(green) << 8 | static_cast<std::uint32_t>(blue);
}

/// The mean colour of some pixels, weighed by their alpha.
class Mean {
public:
    void add(std::uint32_t argb) {
        const int a = alphaOf(argb);
        // Transparent pixels weigh nothing, so whatever colour they hold can't tint the mean.
        alpha_ += a, red_ += redOf(argb) * a, green_ += greenOf(argb) * a, blue_ += blueOf(argb) * a;
    }
    // The caller chooses the alpha, as the sum alone doesn't tell over how many pixels to spread
    // it. Without any visible pixel there is no colour to divide out, and the result is 0.
    std::uint32_t color(int alpha) const {
        if (alpha_ == 0) return 0;
        return pack(alpha, red_ / alpha_, green_ / alpha_, blue_ / alpha_);
    }
    int alpha() const { return alpha_; }

private:
    int alpha_ = 0, red_ = 0, green_ = 0, blue_ = 0;
};

}  // namespace

Pixels readPicture(const std::string& file) {
    int width = 0, height = 0, channels = 0;
    // The 4 asks for red, green, blue and alpha whatever the file has, so the loop below can step
    // by four bytes; `channels` tells what the file had.
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> rgba(
        stbi_load(file.c_str(), &width, &height, &channels, 4), stbi_image_free);
    if (!rgba) {
        platform::logWarning("{}: no readable picture: {}", file, stbi_failure_reason());
        return {};
    }
    Pixels pixels(width, height);
    const stbi_uc* from = rgba.get();
    for (auto& argb : pixels.argb) {
        argb = pack(from[3], from[0], from[1], from[2]);
        from += 4;
    }
    return pixels;
}

Size readPictureSize(const std::string& file) {
    int width = 0, height = 0, channels = 0;
    if (!stbi_info(file.c_str(), &width, &height, &channels)) return {};
    return {static_cast<float>(width), static_cast<float>(height)};
}

bool writePicture(const Pixels& pixels, const std::string& file) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels.width, pixels.height);
    auto* rows = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    cairo_surface_flush(surface);
    // A surface that couldn't be made has no rows; the loop is then passed over and the status
    // below reports the failure.
    for (int y = 0; rows && y < pixels.height; ++y) {
        // Rows may be padded, so each one is found by the stride and not by the width.
        auto* row = reinterpret_cast<std::uint32_t*>(rows + static_cast<std::ptrdiff_t>(y) * stride);
        for (int x = 0; x < pixels.width; ++x) {
            const std::uint32_t argb = pixels.at(x, y);
            const int alpha = alphaOf(argb);
            // Red 200 at alpha 128 is stored as 200 * 128 / 255 = 100.
            row[x] = pack(alpha, redOf(argb) * alpha / 255, greenOf(argb) * alpha / 255,
                          blueOf(argb) * alpha / 255);
        }
    }
    cairo_surface_mark_dirty(surface);
    const cairo_status_t status = cairo_surface_write_to_png(surface, file.c_str());
    cairo_surface_destroy(surface);
    if (status != CAIRO_STATUS_SUCCESS)
        platform::logError("{}: can't write the picture: {}", file, cairo_status_to_string(status));
    return status == CAIRO_STATUS_SUCCESS;
}

Pixels halved(const Pixels& pixels) {
    // The picture must not be empty, for even the smallest half has one pixel to fill. An odd last
    // column or row is left out: 5 wide becomes 2, made of the first four columns.
    Pixels half(std::max(1, pixels.width / 2), std::max(1, pixels.height / 2));
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            // The limit matters for a picture one pixel wide or high, where the same pixel is
            // counted twice.
            const int right = std::min(2 * x + 1, pixels.width - 1);
            const int below = std::min(2 * y + 1, pixels.height - 1);
            Mean mean;
            mean.add(pixels.at(2 * x, 2 * y));
            mean.add(pixels.at(right, 2 * y));
            mean.add(pixels.at(2 * x, below));
            mean.add(pixels.at(right, below));
            // Adding 2 rounds to the nearest. Two opaque pixels of red 200 beside two transparent
            // ones give alpha (510 + 2) / 4 = 128, and red stays 200.
            half.at(x, y) = mean.color((mean.alpha() + 2) / 4);
        }
    }
    return half;
}

Pixels greyed(Pixels pixels) {
    for (auto& argb : pixels.argb) {
        const int grey = brightnessOf(redOf(argb), greenOf(argb), blueOf(argb));
        argb = pack(alphaOf(argb), grey, grey, grey);
    }
    return pixels;
}

Pixels masked(Pixels pixels, const Pixels& mask) {
    if (mask.isEmpty()) return pixels;
    for (int y = 0; y < pixels.height; ++y) {
        for (int x = 0; x < pixels.width; ++x) {
            // Takes the nearest mask pixel without smoothing: with a mask 64 wide over a picture
            // 256 wide, column 200 reads column 50.
            const std::uint32_t shape =
                mask.at(x * mask.width / pixels.width, y * mask.height / pixels.height);
            const int shown =
                brightnessOf(redOf(shape), greenOf(shape), blueOf(shape)) * alphaOf(shape) / 255;
            auto& argb = pixels.at(x, y);
            // The colour stays as it is and just alpha shrinks: alpha 200 under an opaque mask
            // grey of 128 becomes 200 * 128 / 255 = 100.
            argb = (argb & 0xFFFFFF) | static_cast<std::uint32_t>(alphaOf(argb) * shown / 255) << 24;
        }
    }
    return pixels;
}

void spreadColors(Pixels& pixels) {
    for (int y = 0; y < pixels.height; ++y) {
        const int above = std::max(0, y - 1), below = std::min(y + 1, pixels.height - 1);
        // Joining the three pixels by "or" leaves an alpha of 0 only if all three have 0.
        const auto shows = [&](int x) {
            return x >= 0 && x < pixels.width &&
                   alphaOf(pixels.at(x, above) | pixels.at(x, y) | pixels.at(x, below)) != 0;
        };
        for (int x = 0; x < pixels.width; ++x) {
            if (alphaOf(pixels.at(x, y)) != 0 || !(shows(x - 1) || shows(x) || shows(x + 1))) continue;
            Mean beside;
            for (int ny = above; ny <= below; ++ny)
                for (int nx = std::max(0, x - 1); nx <= std::min(x + 1, pixels.width - 1); ++nx)
                    beside.add(pixels.at(nx, ny));
            // Alpha stays 0, so a pixel filled here weighs nothing in the means of its neighbours.
            // That is why this can work in place, and why colours spread by one pixel and no
            // further.
            pixels.at(x, y) = beside.color(0);
        }
    }
}

}  // namespace engine
