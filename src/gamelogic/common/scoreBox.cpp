/*
 * Draws award boxes according to their claim state and decides what a tap on them does. The state
 * picks one of three pictures through lookOf, and only a waiting box gets the glow and the word to
 * claim. showScoreBox and showGiftBox do this for two different layouts and share offerClaim for
 * the word; tapScoreBox takes the same state, so that picture and tap agree.
 */
#include "gamelogic/common/scoreBox.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/welfare/Openers.h"

namespace {

/// At the end of the pictures' names: closed, shining or open.
int lookOf(ClaimState state) { return static_cast<int>(state) + 1; }

}  // namespace

void countLaterBoxes(Button& more, std::size_t later, const std::vector<Award>& contents) {
    more.setVisible(later > 0);
    more.setTitle(fmt::format("+{}", later));
    // The callback keeps its own copy of the awards, as the caller's list may be gone when the tap
    // comes.
    more.onTap([contents] { showOnlineAwardWnd(contents); });
}

// The word is made the first time a box waits, then found by its name and merely shown or hidden.
// Repeated calls therefore add no second label, and a box that has never waited gets none.
void offerClaim(Node& box, bool waits) {
    constexpr std::string_view kName = "lbClaim";
    auto* word = box.find<Label>(kName);
    if (!word && !waits) return;
    if (!word) {
        word = addNew<Label>(box, getStringTable(texts::Claim), textStyle("bar"));
        word->setName(std::string(kName));
        word->setColor(engine::styleColor("gold"));
        word->setPosition(box.contentSize().width / 2, box.contentSize().height / 2);
        word->setZOrder(1);
    }
    word->setVisible(waits);
}

std::string scoreBoxPicture(ClaimState state) {
    return fmt::format("image/warpath/forcedetail/giftbox3{}.png", lookOf(state));
}

void showScoreBox(Parts box, int needed, ClaimState state) {
    box.part<Button>("btnBox").setPicture(scoreBoxPicture(state));
    offerClaim(box.part("btnBox"), state == ClaimState::Waiting);
    box.setDigits("dgNeeded", needed);
    box.setShown("spGlow", state == ClaimState::Waiting);
    // Not each layout has a mark on its bar. The mark has two pictures, so waiting and taken look
    // alike there.
    if (box.hasPart("spPoint"))
        box.setPicture("spPoint", fmt::format("image/turntable/turntable_point{}.png",
                                              state == ClaimState::NotReached ? 2 : 1));
}

void showGiftBox(Parts box, std::string_view picture, int needed, ClaimState state) {
    box.setPicture("spBox", fmt::format("{}{}.png", picture, lookOf(state)));
    box.setNumber("lbNeeded", needed);
    box.setShown("spriteEffect", state == ClaimState::Waiting);
    offerClaim(box.root(), state == ClaimState::Waiting);
    RedDot::on(box.root()).setWanted(state == ClaimState::Waiting);
}

void tapScoreBox(ClaimState state, const std::function<void()>& open, const std::function<void()>& preview) {
    // Taken boxes end here with a message, so neither callback runs; `preview` is left for those
    // not reached.
    if (state == ClaimState::Taken) return g_Bubble.bubbleInfo(texts::Taken);
    state == ClaimState::Waiting ? open() : preview();
}
