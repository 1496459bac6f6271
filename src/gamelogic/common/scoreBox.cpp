#include "gamelogic/common/scoreBox.h"

#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"

namespace {

/// At the end of the pictures' names: closed, shining or open.
int lookOf(ClaimState state) { return static_cast<int>(state) + 1; }

}  // namespace

std::string scoreBoxPicture(ClaimState state) {
    return fmt::format("image/warpath/forcedetail/giftbox3{}.png", lookOf(state));
}

void showScoreBox(Parts box, int needed, ClaimState state) {
    box.part<Button>("btnBox").setPicture(scoreBoxPicture(state));
    box.setDigits("dgNeeded", needed);
    box.setShown("spGlow", state == ClaimState::Waiting);
    if (box.hasPart("spPoint"))
        box.setPicture("spPoint", fmt::format("image/turntable/turntable_point{}.png",
                                              state == ClaimState::NotReached ? 2 : 1));
}

void showGiftBox(Parts box, std::string_view picture, int needed, ClaimState state) {
    box.setPicture("spBox", fmt::format("{}{}.png", picture, lookOf(state)));
    box.setNumber("lbNeeded", needed);
    box.setShown("spriteEffect", state == ClaimState::Waiting);
    RedDot::on(box.root()).setWanted(state == ClaimState::Waiting);
}

void tapScoreBox(ClaimState state, const std::function<void()>& open, const std::function<void()>& preview) {
    constexpr int kAlreadyOpened = 10089;
    if (state == ClaimState::Taken) return g_Bubble.bubbleInfo(kAlreadyOpened);
    state == ClaimState::Waiting ? open() : preview();
}
