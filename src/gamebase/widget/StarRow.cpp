#include "gamebase/widget/StarRow.h"

#include "engine/layout/Controls.h"

namespace {

constexpr int kInARow = 5;

const engine::layout::AddControl kRegistered("stars",
                                             [](const engine::layout::Attributes& attributes,
                                                Size size) -> engine::layout::Made {
                                                 auto stars = make<StarRow>();
                                                 stars->setContentSize(size);
                                                 stars->show(std::atoi(sampleOf(attributes).c_str()));
                                                 return {stars};
                                             });

}  // namespace

void StarRow::show(int stars, bool awakened) {
    removeAllChildren();
    stars_ = stars;
    const auto [width, height] = contentSize();
    const float step = std::min(height * 0.8F, width / kInARow);
    const bool counted = stars > kInARow;
    const int places = counted ? 2 : stars;
    const float first = width / 2 - step * static_cast<float>(places - 1) / 2;
    for (int i = 0; i < (counted ? 1 : stars); ++i) {
        auto* star =
            addNew<Sprite>(*this, awakened ? "image/star/star_awake.png" : "image/star/star_herolist.png");
        star->setContentSize({height, height});
        star->setPosition(first + step * static_cast<float>(i), height / 2);
    }
    if (!counted) return;
    auto* number = addNew<DigitLabel>(*this, std::to_string(stars), DigitLabel::Font::Yellow);
    number->setScale(height / number->contentSize().height);
    number->setAnchor({0, 0.5F});
    number->setPosition(first + height / 2, height / 2);
}
