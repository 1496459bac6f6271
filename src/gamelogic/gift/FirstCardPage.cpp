/*
 * Shows three bonuses, and for each a button that claims it or leads to where its card is bought.
 * Nothing is stored here: drawing and tapping both read the record last told by the server. Both
 * also ask isForSale, so the title of a button and what it does follow one rule.
 */
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/showClaim.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/records/VipInfo.h"
#include "protocol/welfare/Messages.h"

namespace {

/// In the order of their numbers in requests, from 1.
constexpr FirstCardGift VipInfo::* kBonuses[] = {&VipInfo::FirstMonthCard, &VipInfo::FirstSuperMonthCard,
                                                 &VipInfo::FirstTwoCard};
// The last number in kBonuses, so the loops below also use it as the count.
constexpr int kForBoth = 3;

// Numbers start at 1 and the array at 0: card 3 reads kBonuses[2], FirstTwoCard. A number outside
// 1 to 3 would read beyond the array.
FirstCardGift bonusOf(int card) { return told(kBonuses[static_cast<std::size_t>(card - 1)]); }
ClaimState stateOf(int card) { return bonusOf(card).State; }
bool isForSale(int card) { return card != kForBoth && stateOf(card) == ClaimState::NotReached; }

void getGift(int card) {
    // Must come before the next check: this bonus is never for sale, so an unreached one would
    // otherwise be sent as a claim.
    if (card == kForBoth && stateOf(card) == ClaimState::NotReached)
        return g_Bubble.bubbleInfo(texts::TargetNotReached);
    if (!isForSale(card)) {
        ask::WS_Vip_FirstCardAward_Req(card);
        return;
    }
    showGiftWnd.hide();
    showVipBuyWnd();
}

/// An award each for the first month card, the first dearer one, and for having had both.
class FirstCardPage : public GiftPage {
public:
    explicit FirstCardPage(qyBaseWnd& window) : GiftPage(window, "first_card") {}

    void build() override {
        for (int card = 1; card <= kForBoth; ++card)
            onTap(fmt::format("bonus{}.btnGet", card), [card] { getGift(card); });
    }

    void refresh() override {
        for (int card = 1; card <= kForBoth; ++card) showBonus(card, fmt::format("bonus{}.", card));
    }

private:
    void showBonus(int card, const std::string& panel) {
        const std::vector<Award> awards = bonusOf(card).AwardList;
        setShown(panel + "icon", !awards.empty());
        if (!awards.empty())
            part<qyItem>(panel + "icon")
                .refreshAward(awards.front(), {.name = false, .glow = card == kForBoth});
        auto& button = part<Button>(panel + "btnGet");
        // Draws the button as for a claim. For a card on sale the grey and the title are replaced
        // below, so this has to come first.
        showClaim(button, stateOf(card));
        if (!isForSale(card)) return;
        button.setGrey(false);
        button.setTitle(getStringTable(texts::Buy));
    }
};

const GiftPages registered = {{EGiftType::FirstCard, giftPage<FirstCardPage>}};

}  // namespace
