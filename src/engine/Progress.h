#pragma once
#include "engine/Node.h"
#include "engine/Texture.h"

namespace engine {

/// A picture of which a part shows, from an end or around the centre.
class Progress : public Node {
public:
    enum class Grow { FromLeft, FromRight, FromBottom, Radial };
    explicit Progress(std::string_view picture = "", Grow grow = Grow::FromLeft);
    void setPicture(std::string_view path);
    double percent() const { return percent_; }
    void setPercent(double percent);  ///< clamped to 0..100
    /// The change from one value to another, as an action of this bar.
    ActionPtr change(double seconds, double from, double to);
    void setContentSize(Size size) override;

protected:
    void draw(Renderer& renderer) override;

private:
    void drawSector(Renderer& renderer, float part) const;

    TexturePtr texture_;
    Grow grow_;
    double percent_ = 0;
    bool sizeFixed_ = false;
};

}  // namespace engine
