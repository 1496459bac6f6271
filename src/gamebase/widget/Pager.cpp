/*
 * Keeps a count and an index, and moves the index by the arrows. A tap runs turnTo, which wraps or
 * clamps, redraws and then tells the handler. set only stores and redraws; page in the header
 * calls turnTo after it to show the first entry.
 */
#include "gamebase/widget/Pager.h"

#include "engine/layout/Builder.h"
#include "engine/layout/Controls.h"
#include "gamebase/widget/qyUIEffect.h"

namespace {

constexpr std::pair<std::string_view, int> kArrows[] = {{"btnLeft", -1}, {"btnRight", 1}};

const engine::layout::AddControl kRegistered(
    "pager", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        auto pager = make<Pager>();
        pager->setContentSize(size);
        return {pager, nullptr, false, [raw = pager.get(), wraps = attributes.flag("wraps")] {
                    raw->bindParts(wraps);
                    // With samples this shows "2/3"; otherwise the pager starts empty, with its
                    // arrows hidden.
                    raw->set(engine::layout::showsSamples() ? 3 : 0, 1, {});
                }};
    });

}  // namespace

void Pager::bindParts(bool wraps) {
    wraps_ = wraps;
    for (const auto& [name, step] : kArrows) {
        auto* arrow = find<Control>(name);
        if (!arrow) continue;
        arrow->onTap([this, step] { turnTo(index_ + step); });
        qyUIEffect::runFadeToAction(*arrow, 150);
    }
}

void Pager::set(int count, int index, std::function<void(int)> turned) {
    count_ = std::max(count, 0);
    index_ = std::clamp(index, 0, std::max(count_ - 1, 0));
    turned_ = std::move(turned);
    showPlace();
}

void Pager::turnTo(int index) {
    if (count_ == 0) return;
    // In C++ the remainder of a negative number is negative, hence the added count: left from 0 of
    // 5 gives -1, then 4.
    index_ = wraps_ ? (index % count_ + count_) % count_ : std::clamp(index, 0, count_ - 1);
    showPlace();
    // Calls a copy, because the handler may call set, which would replace turned_ while it runs.
    if (const auto handler = turned_) handler(index_);
}

void Pager::showPlace() {
    for (const auto& [name, step] : kArrows) {
        const int next = index_ + step;
        if (Node* arrow = find(name)) arrow->setVisible(wraps_ ? count_ > 1 : next >= 0 && next < count_);
    }
    if (auto* place = find<Label>("lbPage"))
        place->setText(count_ > 0 ? fmt::format("{}/{}", index_ + 1, count_) : "");
}
