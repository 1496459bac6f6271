#pragma once
#include "gamebase/window/Parts.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

// Boxes that wait until something has been done often enough.

void countLaterBoxes(Button& more, std::size_t later, const std::vector<Award>& contents);

/// Closed, shining or open.
std::string scoreBoxPicture(ClaimState state);

/// Shows one on a wheel's or a ring's bar: its button "btnBox", the count "dgNeeded", the glow "spGlow" while
/// it can be opened, and its mark on the bar, "spPoint", where there is one.
void showScoreBox(Parts box, int needed, ClaimState state);

/// Shows one that is a button as a whole, with a mark while it can be opened: "spBox", "lbNeeded" and
/// "spriteEffect". Its three pictures differ by the number behind `picture`.
void showGiftBox(Parts box, std::string_view picture, int needed, ClaimState state);

/// The boxes that have a place. Where there are too many, those that were taken make room for the next, and
/// the button "btnMore" counts the others, "+2", and shows what is in them.
template <class Box>
std::span<const Box> boxesInPlaces(Parts& window, const std::vector<Box>& boxes, std::size_t places,
                                   bool (*isTaken)(const Box&)) {
    const std::size_t shown = std::min(boxes.size(), places);
    std::size_t first = 0;
    while (first + shown < boxes.size() && isTaken(boxes[first])) ++first;
    std::vector<Award> later;
    for (const Box& box : boxes | std::views::drop(first + shown))
        later.insert(later.end(), box.AwardList.begin(), box.AwardList.end());
    countLaterBoxes(window.part<Button>("btnMore"), boxes.size() - first - shown, later);
    return std::span(boxes).subspan(first, shown);
}

/// "领取" on one that can be opened, as on the buttons of other awards.
void offerClaim(Node& box, bool waits);

/// What a tap does: one that was opened says so, one that can't be opened yet shows what is in it.
void tapScoreBox(ClaimState state, const std::function<void()>& open, const std::function<void()>& preview);
