#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/home/HomeEntry.h"

/// Fills a row or column of a layout with a button for each entry, made of the layout's template "entry".
/// Those that show stand side by side without gaps.
class EntryBar {
public:
    /// Events stand from the right, and call once: who has looked at one sees no dot there until more has
    /// come, or a new day.
    enum class Kind { Features, Events };
    EntryBar(Node& holder, const engine::Layout& layout, std::vector<HomeEntry> entries,
             Kind kind = Kind::Features);

    void refresh();
    /// Leaves only so many of those that show, the first ones, and hands the others over to another bar.
    void shareWith(Node& other, int most);
    /// Whether any that shows in the holder has a red dot.
    bool hasRedDotIn(const Node& holder) const;

private:
    struct Shown {
        HomeEntry entry;
        Parts button;
        bool isCalling = false;
        bool isAhead = false;
        /// Of what calls, as much as the player has looked at.
        int known = 0;
    };
    void open(Shown& shown) const;
    static void refresh(Shown& shown);

    Node& holder_;
    Kind kind_;
    std::int64_t day_ = 0;
    std::vector<Shown> entries_;
};
