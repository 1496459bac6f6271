#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/home/HomeEntry.h"

/// Fills a row or column of a layout with a button for each entry, made of the layout's template "entry".
/// Those that show stand side by side without gaps.
class EntryBar {
public:
    enum class Order { AsListed, FromTheRight };
    EntryBar(Node& holder, const engine::Layout& layout, std::vector<HomeEntry> entries,
             Order order = Order::AsListed);

    void refresh();
    bool isEmpty() const;
    /// Whether any that shows has a red dot.
    bool hasRedDot() const;

private:
    struct Shown {
        HomeEntry entry;
        Parts button;
    };
    static void refresh(Shown& shown);

    Node& holder_;
    std::vector<Shown> entries_;
};
