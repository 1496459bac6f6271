#include "gamelogic/task/TaskRow.h"

#include "gamebase/widget/ClaimState.h"
#include "gamelogic/common/qyItem.h"

void TaskRow::showIn(Row& row) const {
    row.setPicture("spIcon", icon);
    row.setText("lbTitle", title);
    row.setText("lbDesc", desc);
    showAwards(row.part("awards"), awards);

    const bool isReached = state != EAwardState::NotReached;
    row.setShown("btnGetAward", isReached);
    row.setClaim("btnGetAward", state == EAwardState::Taken ? ClaimState::Done : ClaimState::Ready);
    row.onTap("btnGetAward", claim);
    row.setShown("btnGo", !isReached);
    row.onTap("btnGo", go);
}
