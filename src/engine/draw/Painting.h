#pragma once
#include "engine/draw/GraphicsMemory.h"
#include "engine/draw/PackedPictures.h"
#include "engine/draw/SideWork.h"

namespace engine {

/// One look of a picture at one resolution, as any thread can paint it.
class Painting : public SideWork::Task {
public:
    Painting(const PictureWish& wish, float finest, std::shared_ptr<const PackedPixels> packedBefore)
        : texture(wish.texture),
          look(wish.look),
          resolution(finest),
          known(std::move(packedBefore)),
          path_(texture->path()),
          area_(texture->area()) {}

    void work() override;

    const Texture* const texture;  ///< for the game's own thread
    const TextureLook look;
    const float resolution;
    const std::shared_ptr<const PackedPixels> known;  ///< what it looked like before

    Pixels pixels;  ///< with a border if it is small
    PackedPixels packed;
    bool isOpaque = false;
    bool isSmall = false;

private:
    Pixels paint() const;

    const std::string path_;
    const Rect area_;
};

}  // namespace engine
