/*
 * States what is to be settled before the tower's requests go out: a price with its gain, or an
 * obstacle. The entries hold functions that read the player's handler when they are called, so a
 * price follows the present offers and cards. Climb and sweep share the same helpers and differ in
 * the part of PataInfo that they read.
 */
#include "base/data/entryWith.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/AskFirst.h"
#include "protocol/tower/Messages.h"
#include "tables/tower/TowerSettings.h"

// What is bought on the tower's layers, by climbers and by those who sweep.
namespace {

constexpr int kBuyBuff = 24100, kTurnCard = 24101;

PataInfo tower() { return g_Self->kPataHandler->info(); }

Terms buffOf(std::vector<PataInfo::Offer> (*offers)()) {
    return {.price =
                [=](const Value& request) {
                    // The offers are kept in a local because the entry found is a pointer into
                    // them. A BuffId that is not among them gives an empty price.
                    const auto all = offers();
                    const auto* offer = entryWith(all, &PataInfo::Offer::BuffId, request["BuffId"].integer());
                    return offer ? std::vector{offer->CostItem} : std::vector<Award>();
                },
            .gain = [](const Value&) { return getStringTable(kBuyBuff); }};
}

Terms cardOf(PataInfo::Cards (*cards)()) {
    return {.price =
                [=](const Value&) {
                    const PataInfo::Cards on = cards();
                    // The price depends on how many cards are already turned: with two in
                    // BrandList, pataCardPrice is asked with 2.
                    return inDiamonds(pataCardPrice(on.Layer, static_cast<int>(on.BrandList.size())));
                },
            .gain = [](const Value&) { return getStringTable(kTurnCard); }};
}

/// Of the boxes on a layer one is free, and nobody goes on without it.
Terms afterABox(bool (*waits)()) {
    return {.obstacle = [=](const Value&) { return waits() ? getStringTable(texts::OpenBoxFirst) : ""; }};
}

// Both conditions are needed: an empty BrandList holds nobody back on a layer of another type, and
// on an award layer a single entry is enough to go on.
bool boxWaits() {
    const PataInfo on = tower();
    return qyPataHandler::getLayerType(on.BaseInfo.Layer) == EPataLayerType::Award &&
           on.AwardLayerInfo.AwardLayerInfo.BrandList.empty();
}

bool boxWaitsInSweep() {
    const PataInfo::Sweep sweep = tower().SaoDangInfo.SaoDangInfo;
    return sweep.Index == EPataSaoDangStateType::Brand && sweep.TurnBrandInfo.BrandList.empty();
}

using namespace MSG_ID;
// The sweep's window leaves its cards by either of the last two requests, so both carry the
// obstacle. The last one also ends the buff step, where Index is not Brand and nothing is in the
// way.
const AskFirst terms = {
    {WS_Pata_BuyBuff_Req, buffOf([] { return tower().BuffLayerInfo.BuffBuyList; })},
    {WS_Pata_GetAward_Req, cardOf([] { return tower().AwardLayerInfo.AwardLayerInfo; })},
    {WS_Pata_SaoDangBuyBuff_Req,
     buffOf([] { return tower().SaoDangInfo.SaoDangInfo.BuffLayerInfo.BuyList; })},
    {WS_Pata_SaoDangTurnBrand_Req, cardOf([] { return tower().SaoDangInfo.SaoDangInfo.TurnBrandInfo; })},
    {WS_Pata_NextLayer_Req, afterABox(boxWaits)},
    {WS_Pata_SaoDangTurnBrandNext_Req, afterABox(boxWaitsInSweep)},
    {WS_Pata_SaoDangNext_Req, afterABox(boxWaitsInSweep)},
};

}  // namespace
