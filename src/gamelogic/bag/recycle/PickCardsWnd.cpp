/*
 * Fills the grid with the offers of the present tab and passes touches on to the subclass.
 */
#include "gamelogic/bag/recycle/PickCardsWnd.h"

#include "gamelogic/common/qyItem.h"

void PickCardsWnd::doSelectTab() {
    const auto show = [this](Row& card, const Pick& offer) {
        offer.showIn(card.part<qyItem>("icon"), false);
        card.setText("lbName", offer.award.name());
        // The offer is captured by value, so a tap doesn't depend on the list from offers().
        card.onTap("btnCard", [this, offer] { onTouch(offer); });
        decorate(card, offer);
    };
    list().fill(offers(), show);
    list().scrollTo(0);
}
