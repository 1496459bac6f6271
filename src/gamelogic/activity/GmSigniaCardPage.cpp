#include "gamecore/player/gift/GiftTabs.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/Openers.h"
#include "protocol/records/GmGifts.h"

namespace {

enum Text { Words = 14063, Lasts = 14066, IsWorth = 14068 };

/// What the card brings in its seven days, more with every VIP level above the sixth.
int worthAt(int vipLevel) {
    constexpr int kAtOnce = 1980, kDays = 7, kADayPerLevel = 100, kLeastLevel = 6;
    return std::max(vipLevel, kLeastLevel) * kDays * kADayPerLevel + kAtOnce;
}

/// Praises the signia card, which is bought and claimed among the gifts.
class GmSigniaCardPage : public GmPageOf<SigniaOffer> {
public:
    GmSigniaCardPage(qyBaseWnd& window, const GmTab& tab) : GmPageOf(window, tab, "signia") {}

    void build() override {
        onTap("btnGet", [] {
            showGiftWnd(giftTab(EGiftType::SigniaCard));
            showGmActivityWnd.hide();
        });
    }

private:
    void show() override {
        showHead(Words);
        showAwards(part("awards"), activity().AwardList, {});
        setText("lbMoney", formatText(IsWorth, worthAt(g_Self->getVipLevel())));
        setText("lbDay", getStringTable(Lasts));
    }
};

const GmPages registered = {{"SigniaCard", gmPage<GmSigniaCardPage>}};

}  // namespace
