/*
 * Runs the sweep as a sequence of steps whose position, Index, is saved with the tower. start pays
 * for the fights and opens the first step that has a layer; the other requests check the step
 * before they act, and goOnFrom leads from one to the next. BaseInfo.Layer keeps the layer where
 * the sweep began until the very end, since the searches for buff and award layers start from it.
 * When the day is over, free cards still waiting are drawn and handed over as awards left behind.
 */
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/doubleDrops.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/tower/Climb.h"
#include "protocol/tower/Messages.h"
#include "tables/common/addAward.h"
#include "tables/tower/qyPataAwardBaseTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataMatchBossTable.h"

// A sweep gives at once what the layers' opponents would. Then the player chooses on one buff layer after the
// other, on one award layer after the other, looks at what was given, and stands above the swept layers.
namespace {

PataInfo::Sweep& sweepOf(Role& role) { return kTower.of(role).SaoDangInfo.SaoDangInfo; }

bool isAt(const Role& role, EPataSaoDangStateType step) {
    // Index alone isn't enough: it has some value outside a sweep too, after enterLayer has
    // emptied the state.
    const PataInfo& tower = kTower.of(role);
    return tower.BaseInfo.Mode == EPataStateType::SaoDang && tower.SaoDangInfo.SaoDangInfo.Index == step;
}

/// The next layer of a kind that the sweep has yet to pass; 0 when there is none.
int nextLayer(const PataInfo& tower, EPataLayerType type, int above) {
    // The layer given is itself left out, so passing the current one finds its successor. The last
    // swept layer is included.
    for (int layer = above + 1; layer <= tower.BaseInfo.TodaySaoDangLayer; ++layer) {
        if (g_PataLayerBaseTable.typeOf(layer) == type) return layer;
    }
    return 0;
}

bool offerBuffs(Role& role, int above) {
    const int layer = nextLayer(kTower.of(role), EPataLayerType::Buff, above);
    // Nothing has been changed at this point, so the caller may still refuse or pick another step.
    if (layer == 0) return false;
    sweepOf(role).Index = EPataSaoDangStateType::BuyBuff;
    sweepOf(role).BuffLayerInfo = {layer, offersOn(layer)};
    return true;
}

bool offerCards(Role& role, int above) {
    const int layer = nextLayer(kTower.of(role), EPataLayerType::Award, above);
    if (layer == 0) return false;
    sweepOf(role).Index = EPataSaoDangStateType::Brand;
    sweepOf(role).TurnBrandInfo = cardsOn(layer);
    return true;
}

void showAwards(Role& role) { sweepOf(role).Index = EPataSaoDangStateType::GetAward; }

/// Goes to the first step after one for which there is a layer.
void goOnFrom(Role& role, EPataSaoDangStateType step) {
    // Cards are searched from the layer where the sweep began, not from the last buff layer,
    // because award layers may lie below that one.
    const int foot = kTower.of(role).BaseInfo.Layer;
    switch (step) {
        case EPataSaoDangStateType::BuyBuff:
            if (!offerCards(role, foot)) showAwards(role);
            return;
        case EPataSaoDangStateType::Brand:
            return showAwards(role);
        case EPataSaoDangStateType::GetAward:
            // The sweep ends on the first layer it didn't cover: swept up to 45, the player stands
            // on 46. enterLayer empties the sweep's state as well.
            kTower.of(role).BaseInfo.Mode = EPataStateType::Normal;
            return enterLayer(role, kTower.of(role).BaseInfo.TodaySaoDangLayer + 1);
    }
}

Reply start(const Request& request) {
    Role& role = request.role;
    PataInfo& tower = kTower.of(role);
    PataInfo::Base& base = tower.BaseInfo;
    // Beginning on a fight layer loses nothing: the searches for buffs and cards start one above,
    // and would pass over a buff or award layer on which the player stands.
    if (base.Mode != EPataStateType::Normal || base.TodaySaoDangLayer <= base.Layer ||
        g_PataLayerBaseTable.typeOf(base.Layer) != EPataLayerType::Fight)
        return EErrorCode::IllegalRequest;

    base.Mode = EPataStateType::SaoDang;
    // A battle that was left is swept with its layer, and can't be reported any more.
    forgetBattle(role, MSG_ID::WS_Pata_FightResult_Req);
    // An opponent who was beaten by hand has paid already.
    const int first = base.Layer + tower.FightLayerInfo.FightResultState;
    // A win has set FightResultState to 1. On layer 7 the sweep thus begins at 8 after a win, and
    // at 7 otherwise.
    for (int layer = first; layer <= base.TodaySaoDangLayer; ++layer) {
        if (g_PataLayerBaseTable.typeOf(layer) != EPataLayerType::Fight) continue;
        const auto awards = withDoubleDrops(role, EActDoubleDropType::Pata,
                                            g_PataAwardBaseTable.getOrEmpty(layer).baseAwardList);
        giveAwards(role, awards);
        addScore(tower, g_PataMatchBossTable.getOrEmpty(layer).baseScore);
        // Kept by layer, as the last step shows what each one gave.
        sweepOf(role).AwardList.push_back({layer, awards});
        // Every swept fight counts for the tasks like one fought by hand.
        reportDeed(role, Deed::FightInTower);
    }
    // Without a buff layer the step counts as done, and goOnFrom tries the cards, then the awards.
    if (!offerBuffs(role, base.Layer)) goOnFrom(role, EPataSaoDangStateType::BuyBuff);
    return towerAnswer(role);
}

/// The free card of an award layer is never left behind.
bool waitsForCard(Role& role) {
    return isAt(role, EPataSaoDangStateType::Brand) && sweepOf(role).TurnBrandInfo.BrandList.empty();
}

Reply goOn(const Request& request) {
    Role& role = request.role;
    if (kTower.of(role).BaseInfo.Mode != EPataStateType::SaoDang || waitsForCard(role))
        return EErrorCode::IllegalRequest;
    // From the buffs this leads straight to the cards, even if further buff layers would follow.
    // Those are visited through toNextOffers.
    goOnFrom(role, sweepOf(role).Index);
    return towerAnswer(role);
}

Reply buy(const Request& request) {
    Role& role = request.role;
    if (!isAt(role, EPataSaoDangStateType::BuyBuff)) return EErrorCode::IllegalRequest;
    const auto refused = buyBuff(role, sweepOf(role).BuffLayerInfo.BuyList, request.body["BuffId"].integer());
    if (refused) return *refused;
    return towerAnswer(role, {"BaseInfo", "SaoDangInfo"});
}

Reply toNextOffers(const Request& request) {
    Role& role = request.role;
    // offerBuffs makes the move itself while the condition is checked. If it finds no further
    // layer, the present offers stay.
    if (!isAt(role, EPataSaoDangStateType::BuyBuff) || !offerBuffs(role, sweepOf(role).BuffLayerInfo.Layer))
        return EErrorCode::IllegalRequest;
    return towerAnswer(role, {"BaseInfo", "SaoDangInfo"});
}

Reply turn(const Request& request) {
    Role& role = request.role;
    // The layer must be the one now laid out, so that a late request can't turn a card on the
    // layer after it.
    if (!isAt(role, EPataSaoDangStateType::Brand) ||
        request.body["Layer"].integer() != sweepOf(role).TurnBrandInfo.Layer)
        return EErrorCode::IllegalRequest;
    const auto refused = turnCard(request, sweepOf(role).TurnBrandInfo, request.body["Index"].integer());
    if (refused) return *refused;
    return towerAnswer(role, {"BaseInfo", "SaoDangInfo"});
}

Reply toNextCards(const Request& request) {
    Role& role = request.role;
    // The order matters: offerCards replaces the present cards, so the waiting free card has to be
    // looked for first.
    if (!isAt(role, EPataSaoDangStateType::Brand) || waitsForCard(role) ||
        !offerCards(role, sweepOf(role).TurnBrandInfo.Layer))
        return EErrorCode::IllegalRequest;
    return towerAnswer(role);
}

// --- the day's end ----------------------------------------------------------------------------------------

/// The award layers that were reached, on which the free card still waits.
std::vector<int> layersWithFreeCard(const PataInfo& tower) {
    std::vector<int> layers;
    const auto add = [&layers](const PataInfo::Cards& cards) {
        if (cards.Layer != 0 && cards.BrandList.empty()) layers.push_back(cards.Layer);
    };
    const PataInfo::Sweep& sweep = tower.SaoDangInfo.SaoDangInfo;
    // The climb's own award layer counts in either mode.
    add(tower.AwardLayerInfo.AwardLayerInfo);
    if (tower.BaseInfo.Mode != EPataStateType::SaoDang || sweep.Index == EPataSaoDangStateType::GetAward)
        return layers;
    add(sweep.TurnBrandInfo);
    // While buffs are still being chosen no cards are laid out, and the search starts where the
    // sweep began: max(3, 0) is 3. With the cards of layer 20 laid out it goes on above 20.
    const int passed = std::max(tower.BaseInfo.Layer, sweep.TurnBrandInfo.Layer);
    for (int layer = nextLayer(tower, EPataLayerType::Award, passed); layer != 0;
         layer = nextLayer(tower, EPataLayerType::Award, layer))
        layers.push_back(layer);
    return layers;
}

const OnDayOver mailed{"tower", [](Role& role, std::vector<Award>& left) {
                           // One dice serves all the layers in turn, so two of them don't simply
                           // repeat the same draw.
                           Dice dice(static_cast<unsigned>(serverDay()));
                           for (const int layer : layersWithFreeCard(kTower.of(role))) {
                               for (const Award& award : drawCard(role, layer, dice)) addAward(left, award);
                           }
                       }};
const RegisterServices<EFuncType::Pata> services{
    {MSG_ID::WS_Pata_StartSaoDang_Req, start},    {MSG_ID::WS_Pata_SaoDangNext_Req, goOn},
    {MSG_ID::WS_Pata_SaoDangBuyBuff_Req, buy},    {MSG_ID::WS_Pata_SaoDangBuyBuffNext_Req, toNextOffers},
    {MSG_ID::WS_Pata_SaoDangTurnBrand_Req, turn}, {MSG_ID::WS_Pata_SaoDangTurnBrandNext_Req, toNextCards},
};

}  // namespace
