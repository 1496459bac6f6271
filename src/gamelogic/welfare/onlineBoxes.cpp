#include "gamelogic/welfare/onlineBoxes.h"

#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "tables/welfare/WelfareSettings.h"

double secondsLeft(const OnlineBoxes::Slot& slot) { return std::max(secondsUntil(slot.EndTm), 0.0); }

int priceToOpen(const OnlineBoxes::Slot& slot) {
    return Value(secondsLeft(slot) / 60 * kOnlineTable.cdMinuteCost).integer();
}

bool isQueueing(const OnlineBoxes::Slot& slot) { return secondsLeft(slot) > getCdByBoxid(slot.BoxId); }

void payDiamonds(int price, const std::function<void()>& pay) {
    constexpr int kTooFewDiamonds = 10082;
    if (!g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond, price))
        return offerVip(kTooFewDiamonds);
    pay();
}

void offerVip(int text) {
    const std::function<void()> buy = [] { showVipBuyWnd(); };
    showMessageNewBoxWnd(getStringTable(text), std::string(), buy);
}
