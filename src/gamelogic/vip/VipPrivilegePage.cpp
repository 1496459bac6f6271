/*
 * Shows one VIP level at a time, with its privileges and the gift that can be bought for it. The
 * level shown is kept in level_ and counts from 1 while the pager counts from 0, so each crossing
 * between them adds or takes off one. A refresh sets the pager up again and redraws the same
 * level, and turning a page leads through the pager's callback to showLevel(), which ends with the
 * gift.
 */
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
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/records/Barrage.h"
#include "protocol/records/HeroComment.h"
#include "protocol/vip/Messages.h"
#include "tables/chat/ChatLimits.h"
#include "tables/common/ClaimState.h"
#include "tables/legion/LegionSettings.h"
#include "tables/vip/VipLevels.h"
#include "tables/vip/qyVipTable.h"
#include "tables/vip/qyVipTequanTable.h"

namespace {

enum Text {
    Opens = 27213,
    SkipFights = 27214,
    Horns = 27215,
    FoundLegion = 27216,
    JudgeHeroes = 27217,
    SweepByItself = 27218,
    ComposeAtOnce = 27219,
    Chat = 27220,
    Barrages = 27221,
};

int highestLevel() { return g_VipTable.highest(&qyVipRecord::vipLevel); }

ClaimState giftState(int level) { return g_Self->kVipHandler->getVipGiftDetailByLevel(level).State; }

int levelToShow() {
    // Levels beyond the player's own aren't searched. At VIP 5 with the gifts of 1 and 2 taken and
    // that of 3 waiting, the answer is 3, even if 4 waits too.
    for (int level = 1; level <= std::min(g_Self->getVipLevel(), highestLevel()); ++level) {
        if (giftState(level) == ClaimState::Waiting) return level;
    }
    // A player at VIP 0 is shown level 1, as there is no page for 0. std::clamp needs
    // highestLevel() to be at least 1.
    return std::clamp(g_Self->getVipLevel(), 1, highestLevel());
}

/// What opens at single levels, which are told wherever it is refused before.
constexpr std::pair<int, int> kOpenings[] = {
    {kFastResultVip, SkipFights},
    {kHornVipLevel, Horns},
    {LegionSettings::kLowestVip, FoundLegion},
    {HeroComment::kWriterVipLevel, JudgeHeroes},
    {kAutoSweepVip, SweepByItself},
    {kFastComposeVip, ComposeAtOnce},
    {kChatVipLevel, Chat},
    {kBarrageVipLevel, Barrages},
};

std::string privilegesOf(int level) {
    std::vector<std::string> lines = g_VipTequanTable.getVipLevelDesc(level);
    for (const auto& [opensAt, what] : kOpenings) {
        // Compares for equality, so an opening is listed on the page of its own level and not
        // repeated on the higher ones.
        if (opensAt == level) lines.push_back(formatText(Opens, getStringTable(what)));
    }
    std::string whole;
    for (const std::string& line : lines) {
        // The break goes in front of a line, and not before the first, so empty lines leave no
        // gap: "a", "" and "b" become "a\nb".
        if (!line.empty()) whole += (whole.empty() ? "" : "\n") + line;
    }
    return whole;
}

void buyGift(const qyVipRecord& level) {
    // Answers taps on the button that showGift() leaves grey but enabled for a level not reached.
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
    // std::exchange stores the new level and returns the old one. The text jumps to the top when
    // the level changes; a refresh passes the same level and leaves the player's scroll position
    // alone.
    if (std::exchange(level_, level) != level) part<ScrollView>("scroll").scrollToTop();
    setText("lbLevel", formatText(texts::VipNumber, level));
    part<RichLabel>("txtPrivileges").setRichString(privilegesOf(level));
    // Has to follow the texts, whose length differs from level to level.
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
    // Together with the line above this gives three looks: waiting is enabled and coloured, not
    // reached is enabled but grey, taken is disabled and grey.
    button.setGrey(state != ClaimState::Waiting);
    RedDot::on(button).setGrowth([level] { return g_Self->kVipHandler->canBuyLevelGift(level); });
    // Captures a reference to the table's record, not a copy, so the record must stay in place for
    // as long as the button is bound.
    onTap("btnBuyGift", [&record] { buyGift(record); });
}
