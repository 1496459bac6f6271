/*
 * Fills the node with a row of star sprites, or above five with one star and a number, and centres
 * the row or moves it to the left edge. show() makes the children anew and places them by
 * contentSize(), so the size must be set first, as the layout control does.
 */
#include "gamebase/widget/StarRow.h"

#include "engine/layout/Controls.h"
#include "gamebase/widget/qyUIEffect.h"

namespace {

constexpr int kInARow = 5;

const engine::layout::AddControl kRegistered(
    "stars", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        const auto align = attributes.alignment(engine::HAlign::Center, engine::VAlign::Center);
        auto stars = make<StarRow>(align.first == engine::HAlign::Left);
        stars->setContentSize(size);
        stars->show(std::atoi(sampleOf(attributes).c_str()));
        return {stars};
    });

}  // namespace

void StarRow::show(int stars, bool awakened) {
    removeAllChildren();
    stars_ = stars;
    const auto [width, height] = contentSize();
    const bool counted = stars > kInARow;
    std::vector<Node*> row;
    for (int i = 0; i < (counted ? 1 : stars); ++i) {
        row.push_back(
            addNew<Sprite>(*this, awakened ? "image/star/star_awake.png" : "image/star/star_herolist.png"));
        row.back()->setContentSize({height, height});
    }
    if (counted) {
        row.push_back(addNew<DigitLabel>(*this, std::to_string(stars), DigitLabel::Font::Yellow));
        row.back()->setScale(height / row.back()->contentSize().height);
    }
    for (Node* each : row) each->setPosition(0, height / 2);
    // Stars step by 0.8 of their height, or less where five would not fit the width. The gap is
    // that step minus a star's width: height 50 and width 300 give min(40, 60) - 50 = -10, so they
    // overlap.
    const float starToStar = std::min(height * 0.8F, width / kInARow);
    qyUIEffect::centerNodeItems(row, width / 2, counted ? 0 : starToStar - height);
    if (!onTheLeft_ || row.empty()) return;
    const float indent = row.front()->boundingBox().left();
    for (Node* each : row) each->setPosition(each->position() - Vec2{indent, 0});
}
