#include "gamelogic/common/scoreBox.h"

void showScoreBox(Parts box, int needed, bool isReached, bool isOpened) {
    const int look = isOpened ? 33 : isReached ? 32 : 31;
    box.part<Button>("btnBox").setPicture(fmt::format("image/warpath/forcedetail/giftbox{}.png", look));
    box.part<DigitLabel>("dgNeeded").setText(std::to_string(needed));
    box.setShown("spGlow", isReached && !isOpened);
    if (box.hasPart("spPoint"))
        box.setPicture("spPoint",
                       fmt::format("image/turntable/turntable_point{}.png", isReached || isOpened ? 1 : 2));
}
