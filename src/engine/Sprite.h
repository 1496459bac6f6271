#pragma once
#include "engine/Node.h"
#include "engine/Renderer.h"
#include "engine/Texture.h"

namespace engine {

/// A picture, standing on its centre. An empty sprite shows nothing.
class Sprite : public Node {
public:
    Sprite();
    explicit Sprite(std::string_view path);

    const std::string& path() const;
    /// Shows another picture. The sprite takes its size unless `setContentSize` fixed one. Skins stretch as
    /// their table says.
    void setPicture(std::string_view path);
    void clearPicture();
    void setContentSize(Size size) override;
    /// Stretches only the middle, the four edges keep their width.
    void setNineSlice(float left, float right, float top, float bottom);
    void setMask(std::string_view path);  ///< "" takes it off
    void setFlipped(bool horizontally) { flipped_ = horizontally; }

protected:
    void draw(Renderer& renderer) override;

private:
    TexturePtr texture_;
    TextureLook look_;
    std::optional<Edges> edges_;
    bool sizeFixed_ = false;
    bool flipped_ = false;
};

}  // namespace engine
