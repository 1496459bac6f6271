#include "gamebase/widget/StarRow.h"

#include "engine/layout/Controls.h"

namespace {

constexpr float kStep = 20;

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
    const float middle = contentSize().width / 2 - kStep * static_cast<float>(stars - 1) / 2;
    for (int i = 0; i < stars; ++i) {
        auto* star =
            addNew<Sprite>(*this, awakened ? "image/star/star_awake.png" : "image/star/star_herolist.png");
        star->setPosition(middle + kStep * static_cast<float>(i), contentSize().height / 2);
    }
}
