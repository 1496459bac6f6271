#include "gamelogic/tavern/DrawOffer.h"

#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/common/qyIconHelper.h"

namespace {

constexpr int kTenAgain = 11171, kOneAgain = 11172;

}  // namespace

DrawOffer DrawOffer::afterOne() {
    const bool hasTenCards = g_Self->kPubHandler->lastbarTab == EBarTab::Friend &&
                             g_GameData.Wealth[ECommonAwardType::BarCard] >= 10;
    return DrawOffer(hasTenCards ? 10 : 1, true);
}

void DrawOffer::bindAfterOne(qyBaseWnd& wnd) {
    const auto close = [&wnd] { wnd.requestClose(CloseReason::Button); };
    wnd.onTap("btnOk", close);
    wnd.onTap("btnAgain", [close] {
        if (afterOne().accept()) close();
    });
    wnd.onTap("btnOneMore", [close] {
        if (DrawOffer(1).accept()) close();
    });
    wnd.on(qyGameEvent::Event_Update_Wealth, [&wnd] { afterOne().show(wnd); });
}

void DrawOffer::show(Parts& wnd) const {
    const Award price =
        qyPubHandler::drawPrice(static_cast<EBarType>(g_Self->kPubHandler->lastbarTab), draws_);
    wnd.setPicture("spMoney", qyIconHelper::getMoneyPanelIconPath(price.awardType).icon);
    wnd.setText("lbMoney", fmt::format("x{}", price.awardCount));
    wnd.setShown("btnOneMore", isAfterOne_ && draws_ > 1 && wnd.part("btnAgain").isVisible());
    wnd.part<Button>("btnAgain").setTitle(getStringTable(draws_ > 1 ? kTenAgain : kOneAgain));
}

bool DrawOffer::accept() const { return drawInBar(draws_); }
