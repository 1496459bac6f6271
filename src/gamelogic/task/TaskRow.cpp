#include "gamelogic/task/TaskRow.h"

#include "gamebase/window/passOverSecondTap.h"
#include "gamelogic/common/qyItem.h"
#include "tables/common/ClaimState.h"

void showTaskButtons(Row& row, ClaimState state, std::function<void()> claim, std::function<void()> go) {
    const bool isReached = state != ClaimState::NotReached;
    row.setShown("btnGetAward", isReached);
    row.setClaim("btnGetAward", state);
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
