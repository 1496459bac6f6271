#include "gamelogic/task/TaskRow.h"

#include "gamebase/widget/ClaimState.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamelogic/common/qyItem.h"

void showTaskButtons(Row& row, EAwardState state, std::function<void()> claim, std::function<void()> go) {
    const bool isReached = state != EAwardState::NotReached;
    row.setShown("btnGetAward", isReached);
    row.setClaim("btnGetAward", state == EAwardState::Taken ? ClaimState::Done : ClaimState::Ready);
    row.onTap("btnGetAward", [claim = std::move(claim)] {
        passOverSecondTap();
        claim();
    });
    row.setShown("btnGo", !isReached);
    row.onTap("btnGo", std::move(go));
}

void TaskRow::showIn(Row& row) const {
    row.setPicture("spIcon", icon);
    row.setText("lbTitle", title);
    row.setText("lbDesc", desc);
    showAwards(row.part("awards"), awards);
    showTaskButtons(row, state, claim, go);
}
