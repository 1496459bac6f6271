#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/home/HomeCall.h"
#include "gamelogic/home/HomeEntry.h"

/// Fills a row or column of a layout with a button for each entry, made of the layout's template "entry".
/// Those that show stand side by side without gaps.
class EntryBar {
public:
    enum class Kind { Features, Events };
    EntryBar(Node& holder, const engine::Layout& layout, std::vector<HomeEntry> entries,
             Kind kind = Kind::Features);

    void refresh();
    /// Leaves only so many of those that show, the first ones, and hands the others over to another bar.
    void shareWith(Node& other, int most);
    /// Of those in the holder that call, how much the first one presses; nothing where none calls.
    std::optional<Urgency> firstCallIn(const Node& holder) const;

private:
    struct Shown {
        HomeEntry entry;
        Parts button;
        bool isCalling = false;
        bool isAhead = false;
        Urgency urgency = {};
        HomeCall call = {};
    };
    static void refresh(Shown& shown);

    Node& holder_;
    std::vector<Shown> entries_;
};
