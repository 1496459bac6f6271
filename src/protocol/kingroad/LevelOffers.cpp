/*
 * Checks a purchase of king road levels and names the first reason against it, or nothing if it
 * may go ahead.
 */
#include "protocol/kingroad/LevelOffers.h"

#include "base/data/entryWith.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"

// The check of times has to come before the division. Dividing the levels that are left, instead
// of multiplying, can't overflow: with 10 left and 3 times, an offer may add up to 3 levels.
std::optional<EErrorCode> refusalOf(const KingRoadInfo::Awards& road, int index, int times) {
    const auto* offer = entryWith(road.BuyLevelList, &KingRoadInfo::LevelOffer::Index, index);
    if (!offer || times < 1) return EErrorCode::IllegalRequest;
    if (!offer->isLeft(times)) return EErrorCode::ExchangedOut;
    // Nobody pays for levels beyond the last.
    if ((g_KingRoadLevelTable.maxLevel() - road.KingLevel) / times < offer->AddLevel)
        return EErrorCode::HeroAtItsHeight;
    return std::nullopt;
}
