#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/vip/VipPages.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { NeedsVip = 10225, VipLevel = 13137 };

void claim(int vip) {
    if (vip > g_Self->getVipLevel()) return g_Bubble.bubbleInfo(NeedsVip, vip);
    g_WsMsgHandler->WS_ActivityAct_GetVipDailyAward_Req(vip);
}

void showLevel(Row& row, const Value& level) {
    const int vip = level["Vip"].integer();
    const Value& state = g_GameData["ActivityAct"]["VipAward"]["StateList"].entryWith("Vip", vip)["State"];
    row.setText("lbLevel", formatText(VipLevel, vip));
    showAwards(row.part("awards"), readAwards(level["AwardList"]));
    row.setClaim("btnClaim", claimState(vip <= g_Self->getVipLevel(), state.integer() != 0));
    row.onTap("btnClaim", [vip] { claim(vip); });
}

}  // namespace

void VipDailyAwardPage::refresh() {
    list().fill(g_GameData["ActivityAct"]["VipAward"]["ItemList"].items(), showLevel);
}
