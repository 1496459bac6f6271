#pragma once
#include "gamebase/Ui.h"

/// Two arrows that lead through a list, hidden while there is nowhere to go. In layouts the arrows stand at
/// the control's ends: <pager name="pager" size="500,80"/>; `wraps="false"` stops at the list's ends, and a
/// label "lbPage" inside tells "2/5".
///
///     part<Pager>("pager").page(heroes, index, [this](const Hero& hero) { show(hero); });
class Pager : public Node {
public:
    /// Leads through a copy of the entries, from the one at `index` on, which it shows at once.
    template <class Entries, class Show>
    void page(const Entries& entries, int index, Show show) {
        std::vector copy(std::begin(entries), std::end(entries));
        const int count = static_cast<int>(copy.size());
        set(count, index,
            [copy = std::move(copy), show](int at) { show(copy[static_cast<std::size_t>(at)]); });
        turnTo(index_);
    }
    /// The same for entries that are only counted, from 0. It calls nothing yet, so a refresh may call it.
    void set(int count, int index, std::function<void(int index)> turned);
    /// An index beyond an end wraps around, or stops there.
    void turnTo(int index);
    int index() const { return index_; }

    /// Takes the parts that the layout gave it: "btnLeft", "btnRight" and "lbPage", of which any may be
    /// missing.
    void bindParts(bool wraps);

private:
    void showPlace();

    std::function<void(int)> turned_;
    int count_ = 0;
    int index_ = 0;
    bool wraps_ = true;
};
