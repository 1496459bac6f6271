#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Pager.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/vip/VipPages.h"
#include "protocol/vip/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/vip/qyVipTable.h"
#include "tables/vip/qyVipTequanTable.h"

namespace {

int highestLevel() { return g_VipTable.highest(&qyVipRecord::vipLevel); }

ClaimState giftState(int level) { return g_Self->kVipHandler->getVipGiftDetailByLevel(level).State; }

int levelToShow() {
    for (int level = 1; level <= g_Self->getVipLevel(); ++level) {
        if (giftState(level) == ClaimState::Waiting) return level;
    }
    return std::clamp(g_Self->getVipLevel(), 1, highestLevel());
}

std::string privilegesOf(int level) {
    std::string lines;
    for (const std::string& line : g_VipTequanTable.getVipLevelDesc(level)) {
        if (!line.empty()) lines += (lines.empty() ? "" : "\n") + line;
    }
    return lines;
}

void buyGift(const qyVipRecord& level) {
    if (giftState(level.vipLevel) != ClaimState::Waiting)
        return g_Bubble.bubbleInfo(texts::NeedsVip, level.vipLevel);
    ask::WS_Vip_VipGiftBuy_Req(level.vipLevel);
}

}  // namespace

void VipPrivilegePage::refresh() {
    part<Pager>("pager").set(highestLevel(), level_ - 1, [this](int index) { showLevel(index + 1); });
    showLevel(level_);
}

void VipPrivilegePage::turnToOffer() { part<Pager>("pager").turnTo(levelToShow() - 1); }

void VipPrivilegePage::showLevel(int level) {
    if (std::exchange(level_, level) != level) part<ScrollView>("scroll").scrollToTop();
    setText("lbLevel", formatText(texts::VipNumber, level));
    part<RichLabel>("txtPrivileges").setRichString(privilegesOf(level));
    arrange(root());
    showGift(level);
}

void VipPrivilegePage::showGift(int level) {
    const qyVipRecord& record = g_VipTable.getOrEmpty(level);
    showAwards(part("awards"), record.vipGift);
    setNumber("lbFullPrice", record.vipGiftInitDiamond);
    part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, record.vipGiftDiamond});
    auto& button = part<Button>("btnBuyGift");
    const ClaimState state = giftState(level);
    button.setTitle(getStringTable(state == ClaimState::Taken ? texts::Bought : texts::Buy));
    button.setEnabled(state != ClaimState::Taken);
    button.setGrey(state != ClaimState::Waiting);
    RedDot::on(button).setGrowth([level] { return g_Self->kVipHandler->canBuyLevelGift(level); });
    onTap("btnBuyGift", [&record] { buyGift(record); });
}
