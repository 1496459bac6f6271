/*
 * Keeps the daily climb: the layer on which the player stands, what awaits them there and what
 * they may do with it. enterLayer empties the state of the layer before and fills in an opponent,
 * buff offers or cards by the new layer's type. The requests then work on that state, and goOn
 * leads one layer up once isDone agrees. Buying, turning cards and scoring get what they change
 * from the caller, so that the sweep can use them on its own lists.
 */
#include "localserver/tower/Climb.h"

#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/doubleDrops.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/HeldUp.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "protocol/tower/Messages.h"
#include "tables/tower/TowerSettings.h"
#include "tables/tower/qyPataBuffBaseTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataMatchBossTable.h"
#include "tables/tower/qyPataTurnBrandAwardTable.h"

const Note<PataInfo> kTower{"PataInfo", Told::AtLogin};

namespace {

constexpr int kPlaces = 3;
/// A layer is decided within its rounds.
constexpr double kToughness = 0.6;

/// In the middle of the tower the design's coefficients rise sooner than players do who have just come there.
double strengthOn(const qyPataMatchBossRecord& match) {
    return match.rate * opponentsOf("tower", match.rate);
}

Maybe<PataInfo::Opponent> opponentOn(const Role& role, int layer) {
    constexpr std::size_t kCandidates = 3;
    const auto near = castNear(g_PataMatchBossTable.getOrEmpty(layer).level, kCandidates);
    // Without a candidate the layer has no opponent, and a fight there is refused.
    if (near.empty()) return {};
    // Neighbouring layers with the same candidates show different ones: of three, layer 7 takes
    // the second, layer 8 the third and layer 9 the first.
    const GameData& other = *near[static_cast<std::size_t>(layer) % near.size()];
    PataInfo::Opponent opponent{.PlayerBaseInfo = playerCard(other)};
    // The card comes with the other player's own value. It is replaced by the sum over the heroes
    // as this layer makes them.
    opponent.PlayerBaseInfo.FV = 0;
    for (const BattleInfo::Hero& hero : towerWave(other, layer).HeroList) {
        opponent.PlayerBaseInfo.FV += hero.HeroBaseInfo.FV;
        opponent.HeroList.push_back(hero.HeroBaseInfo);
    }
    // Only the shown value is lowered here, not the heroes. The start of the fight compares the
    // two and carries the difference over into the battle.
    opponent.PlayerBaseInfo.FV *= wornOut(role, kTowerName, layer);
    return opponent;
}

bool isDone(const PataInfo& tower) {
    // A fight layer needs a win and an award layer one turned card. Other layers can be left at
    // once, so buying buffs is optional.
    switch (g_PataLayerBaseTable.typeOf(tower.BaseInfo.Layer)) {
        case EPataLayerType::Fight:
            return tower.FightLayerInfo.FightResultState == 1;
        case EPataLayerType::Award:
            return !tower.AwardLayerInfo.AwardLayerInfo.BrandList.empty();
        default:
            return true;
    }
}

Reply getInfo(const Request& request) { return towerAnswer(request.role); }

Reply goOn(const Request& request) {
    const PataInfo& tower = kTower.of(request.role);
    const int layer = tower.BaseInfo.Layer;
    // The request names the layer it wants to leave. When it arrives twice, the second one still
    // names the old layer and is refused instead of climbing again.
    if (tower.BaseInfo.Mode != EPataStateType::Normal || request.body["Layer"].integer() != layer ||
        layer >= g_PataLayerBaseTable.number())
        return EErrorCode::IllegalRequest;
    if (!isDone(tower)) return EErrorCode::LevelLocked;
    enterLayer(request.role, layer + 1);
    return towerAnswer(request.role);
}

Reply buyOnLayer(const Request& request) {
    PataInfo& tower = kTower.of(request.role);
    if (tower.BaseInfo.Mode != EPataStateType::Normal) return EErrorCode::IllegalRequest;
    const auto refused =
        buyBuff(request.role, tower.BuffLayerInfo.BuffBuyList, request.body["BuffId"].integer());
    if (refused) return *refused;
    // BaseInfo goes along because the buffs bought are held there, not with the offers.
    return towerAnswer(request.role, {"BaseInfo", "BuffLayerInfo"});
}

Reply turnOnLayer(const Request& request) {
    PataInfo& tower = kTower.of(request.role);
    if (tower.BaseInfo.Mode != EPataStateType::Normal) return EErrorCode::IllegalRequest;
    const auto refused =
        turnCard(request, tower.AwardLayerInfo.AwardLayerInfo, request.body["BrandIndex"].integer());
    if (refused) return *refused;
    return towerAnswer(request.role, {"AwardLayerInfo"});
}

/// Buffs were paid for, and last for as many battles as they say.
void beginAnew(Role& role) {
    PataInfo::Base& base = kTower.of(role).BaseInfo;
    base.Mode = EPataStateType::Normal;
    // The best layer was entered but not necessarily beaten, so the sweep ends one below: a best
    // of 46 allows it up to 45. A best of 1 gives 0, with which no sweep can start.
    base.TodaySaoDangLayer = base.BestLayer - 1;
    // TotalScore stays, as the score awards are claimed against it.
    base.DayScore = 0;
    enterLayer(role, 1);
}

const OnNewDay fresh{beginAnew};
const RegisterServices<EFuncType::Pata> services{
    {MSG_ID::WS_Pata_GetInfo_Req, getInfo},      {MSG_ID::WS_Pata_NextLayer_Req, goOn},
    {MSG_ID::WS_Pata_BuyBuff_Req, buyOnLayer},   {MSG_ID::WS_Pata_GetAward_Req, turnOnLayer},
    {MSG_ID::WS_Pata_RankData_Req, acknowledge},
};

}  // namespace

BattleInfo::Wave towerWave(const GameData& other, int layer) {
    const qyPataMatchBossRecord& match = g_PataMatchBossTable.getOrEmpty(layer);
    BattleInfo::Wave wave = waveOf(other);
    for (BattleInfo::Hero& hero : wave.HeroList) {
        const BattleInfo::Hero wanted =
            enemy({hero.HeroBaseInfo.TemplateId, match.level, hero.HeroBaseInfo.Index, false,
                   strengthOn(match), kToughness, false});
        // Of the hero made for the layer only attributes and fight value are taken over.
        // Everything else stays as in the other player's line-up.
        hero.HeroAttr = wanted.HeroAttr;
        hero.HeroBaseInfo.FV = wanted.HeroBaseInfo.FV;
    }
    return wave;
}

void enterLayer(Role& role, int layer) {
    PataInfo& tower = kTower.of(role);
    tower.BaseInfo.Layer = layer;
    tower.BaseInfo.BestLayer = std::max(tower.BaseInfo.BestLayer, layer);
    // All four parts are emptied whatever the new layer's type, so that no offer, card or win of
    // the layer before can be used here. A win left standing would let goOn pass the next fight
    // layer.
    tower.FightLayerInfo = {};
    tower.BuffLayerInfo = {};
    tower.AwardLayerInfo = {};
    tower.SaoDangInfo = {};
    switch (g_PataLayerBaseTable.typeOf(layer)) {
        case EPataLayerType::Fight:
            tower.FightLayerInfo.PlayerInfo = opponentOn(role, layer);
            break;
        case EPataLayerType::Buff:
            tower.BuffLayerInfo.BuffBuyList = offersOn(layer);
            break;
        case EPataLayerType::Award:
            tower.AwardLayerInfo.AwardLayerInfo = cardsOn(layer);
            break;
    }
}

std::vector<PataInfo::Offer> offersOn(int layer) {
    // The same all day, for everybody.
    Dice dice(static_cast<unsigned>(serverDay() * g_PataLayerBaseTable.number() + layer));
    std::vector<PataInfo::Offer> offers;
    for (int place = 1; place <= kPlaces; ++place) {
        const auto buffs = g_PataBuffBaseTable.having(&qyPataBuffBaseRecord::skillIndex, place);
        // A place without buffs is left out, so there may be fewer than three offers.
        if (buffs.empty()) continue;
        const qyPataBuffBaseRecord& buff = *drawByWeight(buffs, &qyPataBuffBaseRecord::weight, dice);
        offers.push_back({place, buff.buffId, 0, buff.times, buff.cost});
    }
    return offers;
}

std::optional<EErrorCode> buyBuff(Role& role, std::vector<PataInfo::Offer>& offers, int buffId) {
    const auto offer = std::ranges::find(offers, buffId, &PataInfo::Offer::BuffId);
    // State is 0 until the offer is bought, so each offer sells once.
    if (offer == offers.end() || offer->State != 0) return EErrorCode::IllegalRequest;
    // Paid first: when something is lacking, the offer stays open and no buff is added.
    if (const auto lack = payCosts(role, {offer->CostItem})) return lack;
    offer->State = 1;
    // Bought buffs land in BaseInfo, whether the offers are the climb's or the sweep's. The same
    // buff twice is one entry: 3 battles left and 2 bought make 5.
    std::vector<PataInfo::Buff>& held = kTower.of(role).BaseInfo.BuffList;
    const auto same = std::ranges::find(held, buffId, &PataInfo::Buff::BuffId);
    if (same == held.end())
        held.push_back({buffId, offer->Count});
    else
        same->Count += offer->Count;
    return std::nullopt;
}

PataInfo::Cards cardsOn(int layer) {
    return {layer, {}, g_PataTurnBrandAwardTable.getOrEmpty(layer).awards()};
}

std::vector<Award> drawCard(const Role& role, int layer, Dice& dice) {
    const auto& pools = g_PataTurnBrandAwardTable.getOrEmpty(layer).types;
    const auto& pool = pools[std::uniform_int_distribution<std::size_t>(0, pools.size() - 1)(dice)];
    // An empty pool gives no award, but the card still counts as turned.
    if (pool.empty()) return {};
    return withDoubleDrops(role, EActDoubleDropType::Pata,
                           {drawByWeight(pool, &qyPataCardAward::awardPro, dice).award});
}

std::optional<EErrorCode> turnCard(const Request& request, PataInfo::Cards& cards, int index) {
    const bool isTurned = std::ranges::count(cards.BrandList, index, &PataInfo::Card::Index) > 0;
    // Layer 0 means that no cards have been laid out.
    if (cards.Layer == 0 || index < 1 || index > kPlaces || isTurned) return EErrorCode::IllegalRequest;
    // The price goes by how many cards are turned already, not by which one is picked. It has to
    // be asked before the new card joins the list.
    const int price = pataCardPrice(cards.Layer, static_cast<int>(cards.BrandList.size()));
    if (price > 0) {
        if (const auto lack = payCosts(request.role, {{ECommonAwardType::Diamond, 0, price}})) return lack;
    }
    Dice dice = diceFor(request);
    const PataInfo::Card card{index, drawCard(request.role, cards.Layer, dice)};
    giveAwards(request.role, card.AwardList);
    cards.BrandList.push_back(card);
    reportDeed(request.role, Deed::TurnTowerCard);
    if (price > 0) reportDeed(request.role, Deed::PayForTowerCard);
    return std::nullopt;
}

void addScore(PataInfo& tower, double score) {
    // The fraction is dropped with every call, and equally for both sums: 12.7 adds 12 to each.
    tower.BaseInfo.TotalScore += static_cast<int>(score);
    tower.BaseInfo.DayScore += static_cast<int>(score);
}

Value towerAnswer(const Role& role, std::initializer_list<std::string_view> parts) {
    const Value tower = toValue(kTower.of(role));
    // The whole state is wrapped under its own name, while named parts stand directly in the
    // answer.
    if (parts.size() == 0) return Value::record({{"PataInfo", tower}});
    Value answer = Value::record();
    for (const std::string_view part : parts) answer.set(part, tower[part]);
    return answer;
}
