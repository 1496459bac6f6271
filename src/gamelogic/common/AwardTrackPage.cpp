/*
 * Shows an event's levels from `track_`, a copy that `refresh` takes of what `read` returns; rows,
 * claim states and the milestone work from that copy until the next refresh. Each frame looks for
 * the milestone beyond the rows in sight and redraws it only when it has changed. Taps end in
 * `claim`, in `sell`, or in a bubble when the level is too high.
 */
#include "gamelogic/common/AwardTrackPage.h"

#include "base/text/AmountText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/common/showIconClaim.h"

namespace {

constexpr std::size_t kPlacesForBuyers = 2;

// Names count from 1: index 0 is "bought.1".
std::string placeForBuyers(std::size_t index) { return fmt::format("bought.{}", index + 1); }

void showAward(Parts& rung, std::string_view name, const std::vector<Award>& awards, std::size_t index,
               ClaimState state, std::function<void()> onTap) {
    // A level with fewer awards than places hides the rest, and nothing past the end of the list
    // is read.
    rung.setShown(name, index < awards.size());
    if (index >= awards.size()) return;
    Parts place(rung.part(name));
    auto& icon = place.part<qyItem>("icon");
    icon.refreshAward(awards[index], {.name = false});
    showClaim(icon, state);
    // An empty handler replaces the one a reused row may still have, so a taken award can't be
    // claimed again.
    icon.onTap(state == ClaimState::Taken ? std::function<void()>() : std::move(onTap));
}

}  // namespace

void AwardTrackPage::build() {
    onTap("btnActive", [this] {
        // Reads anew, as `track_` holds only defaults until a refresh has found an event.
        if (const auto track = read(); track && !track->isBought) sell();
    });
}

void AwardTrackPage::refresh() {
    const auto track = read();
    if (!track) return;
    track_ = *track;
    part<Button>("btnActive").setEnabled(!track_.isBought);
    list().fill(track_.levels, [this](Row& row, const AwardTrack::Level& level) { showRung(row, level); });
    list().startAt(track_.reached);
    // No milestone has the number 0, so the next frame draws it again even if it is the same one:
    // its claim state may have changed.
    shownMilestone_ = 0;
}

void AwardTrackPage::claimIfReached(int level) const {
    level > track_.reached ? g_Bubble.bubbleInfo(tooLow()) : claim(level);
}

ClaimState AwardTrackPage::stateForAll(int level) const {
    // The smaller number keeps a level that isn't reached from counting as taken. With 5 reached
    // and 8 taken, level 7 is neither.
    return claimState(level <= track_.reached, level <= std::min(track_.takenByAll, track_.reached));
}

ClaimState AwardTrackPage::stateForBuyers(int level) const {
    // Without the purchase even levels below the player's own stay closed.
    if (!track_.isBought) return ClaimState::NotReached;
    return claimState(level <= track_.reached, level <= std::min(track_.takenByBuyers, track_.reached));
}

void AwardTrackPage::showRung(Parts& rung, const AwardTrack::Level& level) {
    const int number = level.number;
    rung.setText("lbLevel", levelText(number));
    showAward(rung, "normal", level.forAll, 0, stateForAll(number),
              [this, number] { claimIfReached(number); });
    const ClaimState bought = stateForBuyers(number);
    for (std::size_t index = 0; index < kPlacesForBuyers; ++index)
        showAward(rung, placeForBuyers(index), level.forBuyers, index, bought,
                  [this, number] { track_.isBought ? claimIfReached(number) : sell(); });
}

/// It only announces: what it holds is claimed in the strip.
void AwardTrackPage::showMilestone(const AwardTrack::Level& level) {
    const auto announced = [](ClaimState state) {
        return state == ClaimState::Taken ? state : ClaimState::NotReached;
    };
    Parts rung(part("milestone"));
    rung.setText("lbLevel", levelText(level.number));
    showAward(rung, "normal", level.forAll, 0, announced(stateForAll(level.number)), {});
    // The milestone has no claim of its own; for who hasn't bought, a tap on these places leads to
    // the sale.
    const auto onTap = track_.isBought ? std::function<void()>() : [this] { sell(); };
    for (std::size_t index = 0; index < kPlacesForBuyers; ++index)
        showAward(rung, placeForBuyers(index), level.forBuyers, index,
                  announced(stateForBuyers(level.number)), onTap);
}

int AwardTrackPage::nextMilestone() {
    int lastSeen = 0;
    for (int index = 0; index < list().count(); ++index) {
        if (list().rowOf(index)) lastSeen = index + 1;
    }
    // With a milestone every 10 levels and row 13 the last in sight, this gives (13 / 10 + 1) * 10
    // = 20; with row 20 in sight, 30. A track of 25 levels ends at 25, an empty one gives 0, which
    // `onFrame` skips. `milestones` must not return 0.
    return std::min((lastSeen / milestones() + 1) * milestones(), static_cast<int>(track_.levels.size()));
}

void AwardTrackPage::onFrame(double) {
    const int next = nextMilestone();
    if (next > 0 && std::exchange(shownMilestone_, next) != next)
        showMilestone(track_.levels[static_cast<std::size_t>(next - 1)]);
}
