/*
 * Shows one chest as turned or closed, and asks the server to turn it on a tap. A card with this
 * chest's index means it was taken and shows what it gave; without one the price is shown. The
 * mode picks between the request of the climb and that of a sweep.
 */
#include "gamelogic/tower/qyPataWnd_AwardItem.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/tower/Messages.h"
#include "tables/tower/TowerSettings.h"

qyPataWnd_AwardItem::qyPataWnd_AwardItem(Node& cell, int index, EPataStateType mode)
    : Parts(cell), index_(index), mode_(mode) {}

void qyPataWnd_AwardItem::refresh(const PataInfo::Cards& cards, int layer) {
    layer_ = layer;
    const auto card = std::ranges::find(cards.BrandList, index_, &PataInfo::Card::Index);
    isTurned_ = card != cards.BrandList.end();
    part("spBox").setGrey(isTurned_);
    setPicture("spBox", isTurned_ ? "image/pata/card_open.png" : "image/pata/card_closed.png");
    setShown("icon", false);
    // The price is worked out from the number of cards already turned, so the closed chests of a
    // layer all show the same one.
    if (isTurned_)
        showTurned(*card);
    else
        showPrice(pataCardPrice(layer, static_cast<int>(cards.BrandList.size())));
    whole<Control>().onTap([this] { turn(); });
}

void qyPataWnd_AwardItem::showTurned(const PataInfo::Card& card) {
    setShown("sale", false);
    // A turned card may carry no award; the icon, hidden by refresh(), then stays hidden.
    if (card.AwardList.empty()) return;
    setShown("icon", true);
    part<qyItem>("icon").refreshAward(card.AwardList.front(), {.name = false});
}

void qyPataWnd_AwardItem::showPrice(int price) {
    setShown("sale", true);
    setShown("price", price > 0);
    setShown("lbHint", price <= 0);
    setText("lbHint", getStringTable(texts::Free));
    part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, price});
}

void qyPataWnd_AwardItem::turn() const {
    if (isTurned_) return g_Bubble.bubbleInfo(texts::Taken);
    if (mode_ == EPataStateType::SaoDang)
        ask::WS_Pata_SaoDangTurnBrand_Req(layer_, index_);
    else
        ask::WS_Pata_GetAward_Req(index_);
}
