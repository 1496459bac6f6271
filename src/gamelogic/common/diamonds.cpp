/*
 * Guards a payment in diamonds with a question and a check of the player's wealth.
 */
#include "gamelogic/common/diamonds.h"

#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"

bool hasDiamondsOrTell(double price) {
    constexpr int kTooFew = 10078;
    const bool hasThem = g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond, price);
    if (!hasThem) g_Bubble.bubbleInfo(kTooFew);
    return hasThem;
}

void askForDiamonds(const std::string& question, double price, std::function<void()> pay) {
    g_MessageBox.showYesNo(question, [price, pay = std::move(pay)] {
        // Checked on agreement and not when the question opens, since the diamonds may have
        // changed while the box was up.
        if (hasDiamondsOrTell(price)) pay();
    });
}
