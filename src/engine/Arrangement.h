#pragma once
#include "engine/Sprite.h"

namespace engine {

/// Lays out its visible children: in a row, in a column from the top, or in lines of equal cells. What lies
/// behind (a z-order below 0) is decoration and stays where it is. As a sprite it may have a skin of its own.
/// Before it is drawn it lays them out again where they came, went or changed in size.
class Arrangement : public Sprite {
public:
    enum class Way { Row, Column, Grid };
    explicit Arrangement(Way way);

    void setGap(float across, float down) { gap_ = {across, down}; }
    /// Cells in a line of a grid; 0 takes as many as fit.
    void setColumns(int columns) { columns_ = columns; }
    /// Where the children stand in a larger container, and smaller ones beside larger ones.
    void setAlignment(HAlign horizontal, VAlign vertical) { horizontal_ = horizontal, vertical_ = vertical; }
    void setPadding(float left, float right, float top, float bottom) {
        padding_ = {left, right, top, bottom};
    }
    /// Keeps a width or height of its own; where it is 0, the children decide.
    void setFixedSize(Size size) { fixed_ = size; }
    /// For whoever needs their places before that.
    void arrange();
    void arrangeIfOutdated();

protected:
    void beforeDraw() override { arrangeIfOutdated(); }

private:
    struct Arranged {
        const Node* node;
        Size size;
        bool operator==(const Arranged&) const = default;
    };
    std::vector<Arranged> present() const;
    bool isOutdated() const;
    struct Padding {
        float left = 0, right = 0, top = 0, bottom = 0;
    };
    struct Line;
    std::vector<Line> lines() const;

    Way way_;
    Vec2 gap_;
    int columns_ = 0;
    HAlign horizontal_ = HAlign::Center;
    VAlign vertical_;
    Padding padding_;
    Size fixed_;
    std::vector<Arranged> arranged_;
};

/// Arranges every row, column and grid of a tree, inner ones first; scroll views stay at their place.
void arrange(Node& tree);

/// Shows one of several views that share a place and hides its siblings.
void showAlone(Node& view);

}  // namespace engine
