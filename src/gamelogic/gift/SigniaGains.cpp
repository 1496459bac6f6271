/*
 * Works out, values and shows what the signia card gives. signiaGains() joins two sources that can
 * be missing independently: the shop record of the goods on sale and the standing activity with
 * its daily awards.
 */
#include "gamelogic/gift/SigniaGains.h"

#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/StandingActivities.h"
#include "tables/vip/qyVipShopTable.h"

double SigniaGains::worthFor(int days) const {
    const auto diamondsIn = [](const std::vector<Award>& awards) {
        double diamonds = 0;
        for (const Award& award : awards)
            if (award.awardType == ECommonAwardType::Diamond) diamonds += award.awardCount;
        return diamonds;
    };
    // With 300 diamonds at once and 100 a day, 7 days give 300 + 7 * 100 = 1000. Awards of other
    // types add nothing.
    return diamondsIn(atOnce) + days * diamondsIn(daily);
}

SigniaGains signiaGains() {
    SigniaGains gains;
    const auto offer = readAs<SigniaOffer>(currentGmActivity("SigniaCard"));
    // Without a record for the goods atOnce stays empty, and showSigniaGains() hides its part.
    if (const auto* goods = g_VipShopTable.getRecord(offer.GoodsId))
        gains.atOnce = {{ECommonAwardType::Diamond, 0, goods->diamond}};
    gains.daily = standing<SigniaCard>("SigniaCard").value_or(SigniaCard()).AwardList;
    return gains;
}

void showSigniaGains(Parts& parts, const SigniaGains& gains) {
    parts.setShown("atOnce", !gains.atOnce.empty());
    showAwards(parts.part("atOnce.awards"), gains.atOnce, {});
    showAwards(parts.part("daily.awards"), gains.daily, {});
}
