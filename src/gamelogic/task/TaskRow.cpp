/*
 * Fills a task's row with its texts and awards and decides which of its buttons is seen. The claim
 * state drives this: a reached task offers its award, and an unreached one offers the way there,
 * or the lock's text where the link is closed.
 */
#include "gamelogic/task/TaskRow.h"

#include "gamebase/window/passOverSecondTap.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "tables/common/ClaimState.h"

void showTaskButtons(Row& row, ClaimState state, std::function<void()> claim, std::string_view link,
                     std::function<void()> go) {
    const bool isReached = state != ClaimState::NotReached;
    row.setShown("btnGetAward", isReached);
    row.setClaim("btnGetAward", state);
    row.onTap("btnGetAward", [claim = std::move(claim)] {
        passOverSecondTap();
        claim();
    });
    showTaskWay(row, isReached, link, std::move(go));
}

void showTaskWay(Row& row, bool isReached, std::string_view link, std::function<void()> go) {
    const std::string lock = isReached ? "" : qyLinkHelper::lockOf(link);
    row.setText("lbLock", lock);
    // The way needs a link that is not locked; with an empty link and no lock neither the button
    // nor a text appears.
    row.setShown("btnGo", !isReached && lock.empty() && !link.empty());
    row.onTap("btnGo", std::move(go));
}

void TaskRow::showIn(Row& row) const {
    row.setPicture("spIcon", icon);
    row.setText("lbTitle", title);
    row.setText("lbDesc", desc);
    showAwards(row.part("awards"), awards);
    showTaskButtons(row, state, claim, link, go);
}
