/*
 * Answers what the player owns and can pay. Counts are read from g_GameData at each question,
 * except for money panel materials, which the bag handler counts. getOwnedCount chooses the store
 * by the award's type, and paying compares its result with the price. New records come in through
 * updateWealth, which stores them before it sends the event, so listeners read the new amounts.
 */
#include "gamecore/player/qyWealthHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "protocol/common/Messages.h"

void qyWealthHandler::updateWealth(const Value& wealth) {
    if (!wealth.isRecord()) return;
    // When addToHeld takes the record, nothing is stored or announced here.
    if (g_Self && g_Self->kDataChange->addToHeld(wealth)) return;
    const double cap = g_GameData.CapacityInfo.Tili;
    // Must be read before store replaces the record, or the fall below the cap can't be seen.
    const double before = g_GameData.Wealth[ECommonAwardType::Tili];
    g_GameData.store("Wealth", wealth);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Wealth);

    // Stamina grows again from now on: the server's count is the one that matters.
    const bool fellBelowCap = before > cap && g_GameData.Wealth[ECommonAwardType::Tili] < cap;
    // With a cap of 100, going from 105 to 95 asks the server; going from 100 to 95 doesn't, as
    // 100 was not above the cap.
    if (fellBelowCap && g_WsMsgHandler) ask::WS_Common_HeartBeat_Req();
}

bool qyWealthHandler::hasEnoughMoney(ECommonAwardType type, double amount) const {
    return g_GameData.Wealth.has(type) && amount <= g_GameData.Wealth[type];
}

double qyWealthHandler::getWealthMoneyByType(EMoneyPanelResType type) const {
    const Currency* currency = findCurrency(type);
    // A currency kept as a material is counted in the bag, which needs g_Self; the others are read
    // from the wealth record.
    if (currency && currency->material) {
        return g_Self->kBagItemHandler->getItemCount(EItemType::Material,
                                                     static_cast<int>(*currency->material));
    }
    return g_GameData.Wealth[type];
}

double qyWealthHandler::getOwnedCount(const Award& award) const {
    const auto countOf = [&award](const auto& things) {
        const auto* owned = things.find(award.awardId);
        return owned ? owned->Count : 0;
    };
    switch (award.awardType) {
        case ECommonAwardType::Item:
            // Equipment comes under the same award type as items. An id that isn't in the bag's
            // item list is counted among the equipment instead, one for each piece with that
            // template.
            if (g_GameData.BagItemList.find(award.awardId)) return countOf(g_GameData.BagItemList);
            return static_cast<double>(
                std::ranges::count(g_GameData.BagEquipList, award.awardId, &EquipEntry::TemplateId));
        case ECommonAwardType::HeroFrag:
            return countOf(g_GameData.HeroFragList);
        case ECommonAwardType::EquipFrag:
            return countOf(g_GameData.EquipFragList);
        case ECommonAwardType::Hero:
            return g_GameData.HeroList.find(award.awardId) ? 1 : 0;
        default:
            return getWealthMoneyByType(award.awardType);
    }
}

bool qyWealthHandler::canPay(const std::vector<Award>& prices) const {
    // An empty list can be paid; one price out of reach fails the whole.
    return std::ranges::all_of(prices, [this](const Award& price) { return canPay(price); });
}
