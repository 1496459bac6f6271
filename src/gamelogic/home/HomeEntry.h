#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"
#include "tables/city/CityEnums.h"

/// How an entry shows this second. An entry that only comes and goes answers with a mere truth.
struct EntryLook {
    EntryLook(bool isShown = true) : shown(isShown) {}
    /// Shown, with a countdown or what stands in its place.
    static EntryLook timed(std::string time, std::string caption = "") {
        EntryLook look;
        look.time = std::move(time);
        look.caption = std::move(caption);
        return look;
    }
    /// Shown, and over in so many seconds.
    static EntryLook ending(double seconds, std::string caption = "") {
        EntryLook look = timed(qyUtil::TimeMainBtn(seconds), std::move(caption));
        look.urgency = Urgency::endingIn(seconds);
        return look;
    }
    /// Shown for as long as seconds are left.
    static EntryLook lasting(double seconds) { return seconds > 0 ? ending(seconds) : EntryLook(false); }
    /// It begins in so many seconds.
    static EntryLook ahead(double seconds) {
        constexpr int kOpensIn = 10825;
        const std::string wait = qyUtil::TimeMainBtn(seconds);
        EntryLook look = timed(wait.empty() ? wait : formatText(kOpensIn, wait));
        look.isAhead = true;
        return look;
    }

    bool shown;
    std::string time;
    /// Of the dots, the one calls whose event presses most.
    Urgency urgency{};
    /// In place of the entry's usual caption.
    std::string caption;
    /// The event has ended and only shows its results.
    bool isOver = false;
    bool isNew = false;
    /// It begins later, and leaves the home screen's places to what is open.
    bool isAhead = false;
};

/// A way from the home screen into a feature: a row in the table of the menu, of a shortcut bar or of the
/// column under the player's head.
struct HomeEntry {
    /// The button's name, by which the tutorial and the tests find it.
    std::string_view name;
    /// The picture in image/main/feature.
    std::string_view picture;
    /// An interface text.
    int caption = 0;
    std::function<void()> open;
    /// How many things wait there that are free or end today, for a red dot (HomeCall); a mere truth where
    /// they aren't counted. Fights that are left and offers don't count. Both are asked once a second.
    /// Without them an entry always shows, and never has a dot.
    std::function<int()> countCalls = {};
    std::function<EntryLook()> look = {};
    /// Whether something there can be raised, at a price: an arrow.
    std::function<bool()> canGrow = {};
    /// The feature without which the entry is locked.
    std::optional<EFuncType> feature = {};
};
