/*
 * Advertises the signia card with its gains and their worth, and leads to the gift window. The
 * gains come from signiaGains() and not from the activity's record, which supplies none of the
 * figures here. The button goes by whether the gift window has a tab for the card, and not by the
 * activity's period as on other pages.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/gift/SigniaGains.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/StandingActivities.h"

namespace {

enum Text { Title = 10011, Words = 14063 };

/// Praises the signia card, which is bought and claimed among the gifts.
class GmSigniaCardPage : public GmPageOf<SigniaOffer> {
public:
    GmSigniaCardPage(qyBaseWnd& window, const GmTab& tab) : GmPageOf(window, tab, "signia") {}

    void build() override {
        // Who has one goes on taking its diamonds.
        const auto obstacle = [] {
            // A tab of 0 is refused here, so showGiftWnd() below isn't handed one.
            return tellIf(giftTab(EGiftType::SigniaCard) == 0, texts::NotAtThisHour);
        };
        onTapUnless(part<Button>("btnGet"), obstacle, [] {
            showGiftWnd(giftTab(EGiftType::SigniaCard));
            showGmActivityWnd.hide();
        });
    }

private:
    void show() override {
        showHead();
        const SigniaGains gains = signiaGains();
        showSigniaGains(*this, gains);
        // The worth is reckoned over all the days that the card lasts.
        setText("lbMoney", formatText(texts::WorthInDiamonds, gains.worthFor(SigniaCard::kDays)));
        setText("lbDay", getStringTable(texts::LastsSevenDays));
    }
};

const GmPages registered = {gmPage<GmSigniaCardPage>(Title, Words)};

}  // namespace
