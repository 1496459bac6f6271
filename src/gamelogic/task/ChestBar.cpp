/*
 * Places each chest along a progress bar by the points it requires, and shows the state that the
 * server has told for it. refresh can be repeated: it goes through the places chest.1, chest.2 and
 * so on in the table's order and gives each its handlers anew. Holding a chest previews its award,
 * and a tap claims it or says why it can't be had.
 */
#include "gamelogic/task/ChestBar.h"

#include "base/data/entryWith.h"
#include "base/text/texts.h"
#include "gamebase/widget/heldTip.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/common/qyAwardPreviewPop.h"
#include "gamelogic/common/scoreBox.h"

ChestBar::ChestBar(Node& bar, const qyActivenessRewardTable& chests, std::function<void(int points)> claim)
    : Parts(bar), chests_(chests), claim_(std::move(claim)), preview_(make<qyAwardPreviewPop>()) {
    preview_->setVisible(false);
    root().addChild(preview_, ZORDER_TOP);
}

void ChestBar::refresh(int points, const std::vector<DailyTask::Chest>& told) {
    // At least 1, for it divides below.
    const int most = std::max(chests_.highest(&qyActivenessRewardRecord::requireActive), 1);
    setNumber("lbPoints", points);
    part<Progress>("bar").setPercent(std::min(100.0 * points / most, 100.0));

    // Counts on after the loop: with four chests, hiding begins at chest.5 and ends at the first
    // number without a place.
    int number = 0;
    for (const auto& chest : chests_.records()) {
        Node& place = part(fmt::format("chest.{}", ++number));
        const float share = static_cast<float>(chest.requireActive) / static_cast<float>(most);
        // A chest for 60 points of at most 120 stands at half the bar's width; its height stays.
        place.setPosition(part("bar").contentSize().width * share, place.position().y);
        const auto* known = entryWith(told, &DailyTask::Chest::Active, chest.requireActive);
        showChest(number, chest, known ? known->State : ClaimState{});
    }
    while (hasPart(fmt::format("chest.{}", ++number))) setShown(fmt::format("chest.{}", number), false);
}

void ChestBar::showChest(int number, const qyActivenessRewardRecord& chest, ClaimState state) {
    auto& place = part<Control>(fmt::format("chest.{}", number));
    showGiftBox(Parts(place), chest.icon, chest.requireActive, state);

    const auto preview = [this, &place, &chest] {
        preview_->showBeside(place, qyAwardPreviewPop::Side::Below, chest.rewardItem);
    };
    showWhileHeld(place, preview, [this] { preview_->setVisible(false); });
    // The state is a copy from this refresh, so a tap goes by it until the next refresh sets a new
    // handler.
    place.onTap([this, state, points = chest.requireActive] {
        if (state != ClaimState::Waiting)
            return g_Bubble.bubbleInfo(state == ClaimState::Taken ? texts::AwardIsTaken
                                                                  : texts::TooLittleActivity);
        preview_->setVisible(false);
        claim_(points);
    });
}
