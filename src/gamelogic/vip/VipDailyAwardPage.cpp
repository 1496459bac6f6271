/*
 * Lists the daily gift of each VIP level, joining two lists of the told activity by level: the
 * gifts themselves and the states that say which are taken. While nothing is told, an empty record
 * gives an empty list.
 */
#include "base/data/entryWith.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/vip/VipPages.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"

namespace {

void claim(int vip) {
    // Checked at the tap against the level of that moment; a level too low gets a bubble and no
    // request is sent.
    if (vip > g_Self->getVipLevel()) return g_Bubble.bubbleInfo(texts::NeedsVip, vip);
    ask::WS_ActivityAct_GetVipDailyAward_Req(vip);
}

void showLevel(Row& row, const VipDailyAward::Gift& gift, bool isTaken) {
    const int vip = gift.Vip;
    row.setText("lbLevel", formatText(texts::VipNumber, vip));
    showAwards(row.part("awards"), gift.AwardList);
    row.setClaim("btnClaim", claimState(vip <= g_Self->getVipLevel(), isTaken));
    row.onTap("btnClaim", [vip] { claim(vip); });
}

}  // namespace

void VipDailyAwardPage::refresh() {
    const VipDailyAward daily = standing<VipDailyAward>("VipAward").value_or(VipDailyAward());
    list().fill(daily.ItemList, [levels = daily.StateList](Row& row, const VipDailyAward::Gift& gift) {
        // A gift for level 3 is taken if the states hold an entry for 3 with a State other than 0;
        // without an entry the pointer is null and the gift counts as not taken.
        const auto* level = entryWith(levels, &VipDailyAward::Level::Vip, gift.Vip);
        showLevel(row, gift, level && level->State != 0);
    });
}
