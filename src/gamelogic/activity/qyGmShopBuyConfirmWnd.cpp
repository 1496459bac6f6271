/*
 * Shows one offer of a limited-time shop for a chosen count and sends the purchase when the player
 * confirms. refresh() decodes the offer, works out the total and ties the buy button to it, then
 * fills the labels. The texts about attributes, fates and fragments come from helpers that return
 * an empty string when they have nothing to say, and showLine() hides such a line. So one layout
 * serves heroes, equipment, fragments and other goods.
 */
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/bag/itemTexts.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmExchange.h"
#include "tables/bag/qyEquipQualityUpgradeTable.h"
#include "tables/common/addAward.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { ToRiseAStar = 10425, ToCompose = 10426 };

std::string mainAttributeOf(const qyItemRecord& equip) {
    // back() needs a list with at least one entry, so an empty one leaves here.
    if (equip.mainAttrList.empty()) return "";
    // An upgrade id and quality without a record count as phase 1.
    const auto* step = g_EquipQualityUpgradeTable.getRecord(equip.qualityUpgradeId, equip.quality);
    return bonusText(equip.mainAttrList.back(), "+", step ? step->attrPhase : 1);
}

std::string subAttributeOf(const qyItemRecord& equip) {
    if (equip.subAttrList.empty()) return "";
    AttributeBonus bonus = equip.subAttrList.back();
    // Growth is added once to a copy, leaving the table record as it is: a value of 100 with a
    // growth of 10 is shown as 110.
    bonus.AttrValue += bonus.AttrValueGrow;
    return bonusText(bonus, "+");
}

/// How many fragments their hero or piece takes.
std::string needOf(const Award& award) {
    if (award.awardType == ECommonAwardType::EquipFrag)
        return getStringTable(ToCompose) +
               std::to_string(qyEquipFragHandler::getEquipComposeNeeds(award.awardId).frags);
    // What is neither kind of fragment gets no text, which hides its line.
    if (award.awardType != ECommonAwardType::HeroFrag) return "";
    // Owning the hero changes only the wording, from composing to rising a star; the number comes
    // from the same call in both cases.
    const bool isOwned = g_GameData.HeroList.find(award.awardId) != nullptr;
    return getStringTable(isOwned ? ToRiseAStar : ToCompose) +
           numberText(g_Self->kHeroFragHandler->getHeroComposeNeeds(award.awardId).needFrag);
}

/// Tells all about goods of a limited-time shop before the player buys them. The answer closes it.
class qyGmShopBuyConfirmWnd : public qyBaseWnd {
public:
    qyGmShopBuyConfirmWnd() : qyBaseWnd("activity/shop_confirm") {}

    void refresh(const Value& told, const Value& activityId, int count) {
        const auto goods = readAs<GmExchange::Offer>(told);
        const Award award = firstAward(goods.AwardList);
        const int total = goods.SalePrice * count;
        // The deal carries the same total and count as the labels below, so the player confirms
        // what is on the screen. At a sale price of 50 and a count of 3 it is 150 diamonds for
        // three times the award.
        const Deal shown{inDiamonds(total), timesOver({award}, count)};
        onTap("btnBuy",
              onTheseTerms(request::WS_ActivityGm_LimitTimeShop(activityId, goods.Index, count), shown));
        showFirstAward(part<qyItem>("icon"), goods.AwardList, {.name = false});
        setText("lbGoods", award.name());
        part<Label>("lbGoods").setColor(qyColor::getItemColor(award.colour()));
        setText("lbOwned",
                getStringTable(texts::Owned) + amountText(g_Self->kWealthHandler->getOwnedCount(award)));
        setText("lbDesc", descriptionOf(award));
        setNumber("lbCount", count);
        setNumber("lbTotal", total);
        setPicture("spMoney", qyIconHelper::getMoneyPanelIconPath(EMoneyPanelResType::Diamond).icon);
        showRarity(award);
        showDetails(award);
    }

private:
    void showRarity(const Award& award) {
        // The visibility is set for every award, not just for heroes, so a refresh with other
        // goods hides the rarity of an earlier hero.
        setShown("spRarity", award.isHero());
        if (award.isHero())
            setPicture("spRarity",
                       fmt::format("image/bar/bar_rarity{}.png", g_HeroTable.getHeroRarity(award.awardId)));
    }

    void showDetails(const Award& award) {
        const bool isEquip = award.isItem() && g_ItemTable.isEquip(award.awardId);
        // Award ids are item ids only for equipment here. For all else id 0 is looked up, so that
        // a hero's id, for example, is not taken for an item's.
        const qyItemRecord& equip = g_ItemTable.getOrEmpty(isEquip ? award.awardId : 0);
        showLine("lbMain", mainAttributeOf(equip));
        showLine("lbSub", subAttributeOf(equip));
        showLine("lbFates",
                 isEquip ? getStringTable(texts::Fates) + g_FateTable.getFateName(award.awardId) : "");
        showLine("lbNeed", needOf(award));
    }

    void showLine(std::string_view label, const std::string& text) {
        setShown(label, !text.empty());
        setText(label, text);
    }
};

const RegisterWnd<qyGmShopBuyConfirmWnd> registered(showGmShopBuyConfirm);

}  // namespace
