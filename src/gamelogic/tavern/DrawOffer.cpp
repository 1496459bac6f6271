/*
 * Works out what another draw from the last used pool costs, labels the buttons with it, and
 * passes an accepted offer on to the tavern window through drawInBar. The pool is read from
 * lastbarTab each time, so an offer holds just the number of draws. After a single draw that
 * number depends on the cards left and is worked out anew at each tap and each change of wealth.
 */
#include "gamelogic/tavern/DrawOffer.h"

#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/common/qyIconHelper.h"

namespace {

constexpr int kTenAgain = 11171, kOneAgain = 11172;

void showDraws(Button& button, int draws) {
    const auto pool = static_cast<EBarType>(g_Self->kPubHandler->lastbarTab);
    const bool isFree = qyPubHandler::isFree(pool, draws);
    const Award price = qyPubHandler::drawPrice(pool, draws);
    button.setTitle(getStringTable(draws > 1 ? kTenAgain : kOneAgain));
    Parts parts(button);
    parts.setPicture("spMoney", qyIconHelper::getMoneyPanelIconPath(price.awardType).icon);
    parts.setShown("spMoney", !isFree);
    parts.setText("lbMoney", isFree ? getStringTable(texts::FreeNow) : fmt::format("x{}", price.awardCount));
    arrange(parts.part("price"));
}

}  // namespace

DrawOffer DrawOffer::afterOne() {
    // With 12 friends' cards the offer is for 10; once 2 are left it falls back to 1.
    const bool hasTenCards = g_Self->kPubHandler->lastbarTab == EBarTab::Friend &&
                             g_GameData.Wealth[ECommonAwardType::BarCard] >= 10;
    return DrawOffer(hasTenCards ? 10 : 1, true);
}

void DrawOffer::bindAfterOne(qyBaseWnd& wnd) {
    const auto close = [&wnd] { wnd.requestClose(CloseReason::Button); };
    wnd.onTap("btnOk", close);
    // The window closes only when the draw is accepted, so a refusal leaves the player where the
    // offer still stands.
    wnd.onTap("btnAgain", [close] {
        if (afterOne().accept()) close();
    });
    wnd.onTap("btnOneMore", [close] {
        if (DrawOffer(1).accept()) close();
    });
    wnd.on(qyGameEvent::Event_Update_Wealth, [&wnd] { afterOne().show(wnd); });
}

void DrawOffer::show(Parts& wnd) const {
    // The extra button follows "btnAgain": a window that hides that one must do so before calling
    // show, or the single draw stays on offer. With 1 draw on offer both would say the same, so it
    // is hidden.
    wnd.setShown("btnOneMore", isAfterOne_ && draws_ > 1 && wnd.part("btnAgain").isVisible());
    showDraws(wnd.part<Button>("btnOneMore"), 1);
    showDraws(wnd.part<Button>("btnAgain"), draws_);
}

bool DrawOffer::accept() const { return drawInBar(draws_); }
