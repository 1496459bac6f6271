/*
 * Lays a radial ring and a centred label over a sprite and sets both from one percentage. The
 * format drops trailing zeros: 50 shows as "50%", 12.5 as "12.5%".
 */
#include "gamebase/widget/qyCommonRadioProgress.h"

qyCommonRadioProgress::qyCommonRadioProgress() : Sprite("image/progress/radioprogress2.png") {
    setAnchor({0, 0});
    ring_ = addNew<Progress>(*this, "image/progress/radioprogress1.png", Progress::Grow::Radial);
    label_ = addNew<Label>(*this, "", TextStyle{.size = 20});
    label_->setPosition(contentSize().width / 2, contentSize().height / 2);
    setPercent(0);
}

void qyCommonRadioProgress::setPercent(double percent) {
    ring_->setPercent(percent);
    label_->setText(fmt::format("{:.14g}%", percent));
}
