/*
 * Shows one buff on sale and asks the server to buy it on a tap. The item keeps its own copy of
 * the offer, so a tap acts on what the last refresh() brought. A State of 1 means bought: the
 * picture is grey, the price is gone and a tap only brings a message.
 */
#include "gamelogic/tower/qyPataWnd_BuffItem.h"

#include "base/text/formatText.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/common/CostSlot.h"
#include "protocol/tower/Messages.h"
#include "tables/combat/qyBuffTable.h"

namespace {

enum Text { LastsForBattles = 10836, Times = 10837 };

}  // namespace

qyPataWnd_BuffItem::qyPataWnd_BuffItem(Node& cell, EPataStateType mode) : Parts(cell), mode_(mode) {}

void qyPataWnd_BuffItem::refresh(const PataInfo::Offer& offer) {
    offer_ = offer;
    const bool isBought = offer.State == 1;
    const qyBuffRecord& buff = g_BuffTable.getOrEmpty(offer.BuffId);
    setPicture("spIcon", fmt::format("image/pata/buff_{}.png", buff.buffType));
    part("spIcon").setGrey(isBought);
    setText("lbBuff", buff.description.text);
    setText("lbTimes", formatText(Times, offer.Count));
    setText("lbHint", getStringTable(isBought ? texts::Bought : LastsForBattles));
    part<Label>("lbHint").setColor(styleColor(isBought ? "green" : "dim"));
    setShown("sale", !isBought);
    part<CostSlot>("price").show(offer.CostItem);
    whole<Control>().onTap([this] { buy(); });
}

void qyPataWnd_BuffItem::buy() const {
    if (offer_.State == 1) return g_Bubble.bubbleInfo(texts::Bought);
    if (mode_ == EPataStateType::SaoDang)
        ask::WS_Pata_SaoDangBuyBuff_Req(offer_.BuffId);
    else
        ask::WS_Pata_BuyBuff_Req(offer_.BuffId);
}

void showOffers(std::vector<qyPataWnd_BuffItem>& items, const std::vector<PataInfo::Offer>& offers) {
    for (const PataInfo::Offer& offer : offers) {
        // Places count from 1. A SkillIndex of 0 gives -1, which the cast turns into a huge
        // unsigned number, so the one test against the size drops places that are too low as well
        // as too high.
        const auto place = static_cast<std::size_t>(offer.SkillIndex - 1);
        if (place < items.size()) items[place].refresh(offer);
    }
}
