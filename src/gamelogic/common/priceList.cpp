/*
 * Supplies the price of requests that raise heroes, gear, techs and artifacts, buy goods, turn
 * wheels or run a legion. Each message id is tied to terms whose callbacks get the request, find
 * what it names in the present game data, and turn that into a list of awards to pay. Some terms
 * also tell what stands in the way, or what the player gets. Nothing is kept here between calls,
 * so a price follows the player's present state. Where a lookup by id or index finds nothing, it
 * ends in an empty entry, an empty list or a zero, not in an error.
 */
#include "base/data/entryWith.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/activity/turntable.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/AskFirst.h"
#include "protocol/activity/Messages.h"
#include "protocol/artifact/Messages.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/campaign/Messages.h"
#include "protocol/chat/Messages.h"
#include "protocol/god/GodRules.h"
#include "protocol/god/Messages.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/records/EquipSlot.h"
#include "protocol/records/GmExchange.h"
#include "protocol/records/SevenDays.h"
#include "protocol/shop/Messages.h"
#include "protocol/tavern/Messages.h"
#include "protocol/tech/Messages.h"
#include "protocol/tech/TechRules.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/wheelRates.h"
#include "protocol/world/Messages.h"
#include "tables/artifact/qyArtiFactQualityTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/chat/ChatLimits.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/addAward.h"
#include "tables/common/qyDataConfig.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyTempleTable.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/world/WorldSettings.h"

// What growing and buying cost, where the window shows the price and asks by itself if it is much.
namespace {

using enum ECommonAwardType;
using Request = const Value&;
using Costs = std::vector<Award>;

// For requests that need a price and nothing else: no obstacle and no word of what they bring.
Terms shown(Terms::Of<Costs> price) { return {.price = std::move(price)}; }
// Takes a plain function pointer, so only functions and lambdas without captures fit. The number
// they return becomes an award of diamonds.
Terms diamonds(int (*price)(Request)) {
    return shown([price](Request request) { return inDiamonds(price(request)); });
}

int countIn(Request request) { return request["Count"].integer(); }
// Read when a price is asked for, not when the table below is built, so inheritance costs follow a
// rise in VIP level.
int vipLevel() { return g_GameData.BaseInfo.VipLevel; }

// --- heroes ------------------------------------------------------------------------------------------------

const HeroEntry& heroOf(Request request) {
    // Static, because a reference to it is returned. A hero that the player doesn't have is priced
    // as an empty entry.
    static const HeroEntry none;
    const HeroEntry* hero = g_GameData.HeroList.find(request["TemplateId"].integer());
    return hero ? *hero : none;
}
// Adapts cost rules that look only at a hero's base info, so that the table below can name them
// directly.
Terms ofHero(Costs (*costs)(const HeroEntry::Base&)) {
    return shown([costs](Request request) { return costs(heroOf(request).HeroBaseInfo); });
}
/// Of one, though a batch goes on for as long as it pays.
Costs trainingOf(Request request) {
    return {Training(heroOf(request)).price(readAs<TrainWith>(request["Type"]))};
}
Costs forgingOf(Request request) {
    // The gold held goes into the reckoning as well as the hero and the player's level, so this
    // price can change after any spending.
    return {{Gold, 0, forgeAll(heroOf(request), g_Self->getLevel(), g_GameData.Wealth[Gold]).gold}};
}
// A room type that isn't in TempleInfo gives a default room, whose level and experience then go
// into both the price and the obstacle.
TempleRoom roomOf(Request request) {
    const auto type = readAs<ETempleRoomType>(request["RoomType"]);
    const auto* room = entryWith(g_GameData.TempleInfo, &TempleRoom::RoomType, type);
    return room ? *room : TempleRoom();
}
Costs offeringOf(Request request) {
    // Counts fragments of all heroes together. Only the second value of each pair, the count,
    // matters here.
    int fragments = 0;
    for (const Value& pair : request["FragList"].items()) fragments += pair[1].integer();
    const TempleRoom room = roomOf(request);
    // The price is for what the room takes, not for what is offered: with pairs of 30 and 20
    // fragments, 50 are offered, and if the room takes 40, the souls for 40 are charged.
    const int taken = g_TempleTable.taken({room.Level, room.Exp}, fragments);
    return {{Soul, 0, static_cast<int>(qyTempleTable::costOf(taken))}};
}
// The room's level is compared with the table's highest, so that a full room is refused with a
// reason instead of being shown a price.
std::string whyNoOffering(Request request) {
    return tellIf(roomOf(request).Level >= g_TempleTable.maxLevel(), texts::HighestLevel);
}

// --- equipment ---------------------------------------------------------------------------------------------

EquipEntry pieceOf(Request request) {
    // SrcSlot names the piece by EquipId and perhaps the hero who wears it. That hero's gear is
    // searched first, then the bag, so a piece is still found there when HeroTid fits no hero.
    const auto slot = readAs<EquipSlot>(request["SrcSlot"]);
    const HeroEntry* hero = g_GameData.HeroList.find(slot.HeroTid);
    if (hero) {
        for (const HeroEntry::Worn& worn : hero->EquipList)
            if (worn.Equip.EquipId == slot.EquipId) return worn.Equip;
    }
    for (const EquipEntry& piece : g_GameData.BagEquipList)
        if (piece.EquipId == slot.EquipId) return piece;
    // An empty piece stands for one that is neither worn nor in the bag. The callers reckon with
    // it without a check of their own.
    return {};
}
Costs levelsOf(Request request) { return {equipLevelsCost(pieceOf(request), request["ToLevel"].integer())}; }
Costs starOf(Request request) {
    // The record of the present star holds the cost of the step from it, unlike artifacts, which
    // are looked up by their next level. Without a record there are no costs.
    const auto* star = g_EquipUpStarTable.getRecord(pieceOf(request).Star);
    return star ? equipStarCosts(*star) : Costs();
}

// --- the rest ----------------------------------------------------------------------------------------------

int techLevelOf(Request request) {
    // A tech that isn't in the list yet counts as level 0, so its first level can be priced too.
    const auto* studied = entryWith(g_GameData.TechList, &TechEntry::TechId, request["TechId"].integer());
    return studied ? studied->Level : 0;
}
Costs techOf(Request request) {
    return {{Food, 0, techCost(request["TechId"].integer(), techLevelOf(request))}};
}
// Starts from the same level as a single upgrade, but takes the price that the handler reckons for
// as many levels as it finds possible.
Costs techRunOf(Request request) {
    return {{Food, 0,
             g_Self->kTechHandler->getTechMaxUpgradeCost(request["TechId"].integer(), techLevelOf(request))
                 .price}};
}
// The request names the skill by its Index, and the cost depends on the level that the skill has
// now.
Costs godSkillOf(Request request) {
    const auto* skill =
        entryWith(g_GameData.GodInfo.SkillList, &GodInfo::Skill::Index, request["Index"].integer());
    return skill ? godSkillCosts(skill->Level) : Costs();
}
Costs temperingOf(Request request) {
    const EItemQuality quality = g_ArtiFactTable.getOrEmpty(request["Id"].integer()).quality;
    // The artifact's quality sets the cost of one go: at a cost of 5, a Count of 3 comes to 15.
    return {{ArtifactMoney, 0, g_ArtiFactQualityTable.getOrEmpty(quality).cuilianCost * countIn(request)}};
}
/// Of a shop, as it offers it now.
template <auto part>
Costs ofGoods(Request request) {
    // Price and Item are read through the same lookup, with `part` choosing the member, so what is
    // paid and what is brought belong to the same goods. An index that the shop doesn't hold gives
    // an empty list.
    const auto goods = g_Self->kShopHandler->getShopListByType(readAs<EShopType>(request["ShopType"]));
    const auto* wanted = entryWith(goods, &ShopItem::ShopIndex, request["ShopItemIndex"].integer());
    return wanted ? Costs{wanted->*part} : Costs();
}
int blessingOf(Request request) {
    // The list of blessings may not be there at all. An empty one then takes its place, nothing is
    // found in it, and the price is 0.
    const auto blessings =
        g_Self->kLegionHandler->detail().LegionBless.value_or(std::vector<LegionDetail::Blessing>());
    const auto* wanted =
        entryWith(blessings, &LegionDetail::Blessing::AttrType, readAs<EAttrType>(request["AttrType"]));
    return wanted ? wanted->Cost : 0;
}
Costs sweepOf(Request request) {
    // One run costs the Tili for entering and for winning together: with 2 and 8, three runs cost
    // (2 + 8) * 3 = 30.
    const auto [entry, win] = g_ForceSetTable.getLoginAndWinTili(request["LevelId"].integer(),
                                                                 readAs<ELevelType>(request["LevelType"]));
    return {{Tili, 0, (entry + win) * countIn(request)}};
}

// Prices the step to the next level: level 4 reads the record of 5, and an artifact that the
// player doesn't own yet reads that of 1. An empty list means that there is no next level, and the
// upgrade's obstacle relies on this.
Costs artifactLevelOf(Request request) {
    const int id = request["Id"].integer();
    const ArtifactEntry* artifact = g_Self->kArtiFactHandler->findArtifact(id);
    const auto* next = g_ArtiFactUpGradeTable.getRecord(artifact ? artifact->Level + 1 : 1);
    if (!next) return {};
    Costs costs = next->costList;
    // The artifact's own item is paid on top of the listed costs. Since it is always added, the
    // list can't be empty while a next level exists.
    costs.push_back({Item, g_ArtiFactTable.getOrEmpty(id).templateId, next->costSelf});
    return costs;
}
/// An offer of the operators that gives things for others.
template <auto offers>
Terms offerOf(std::string_view kind) {
    // Shared by price and brings: finds the activity and its offer, lets `partOf` choose which
    // side of the exchange to take, and multiplies it by Count. The activity is passed along
    // because the price is asked of it and not of the offer alone. `kind` is only a view that the
    // callbacks keep, so callers must pass text that lasts, such as a literal.
    const auto several = [kind](Request request, const auto& partOf) {
        const auto activity =
            readAs<GmExchange>(g_Self->kGmActivityHandler->getInfoByActId(kind, request["ActId"]));
        const auto* offer =
            entryWith(activity.*offers, &GmExchange::Offer::Index, request["Index"].integer());
        return offer ? timesOver(partOf(activity, *offer), countIn(request)) : Costs();
    };
    // One that the server no longer tells of is for it to refuse.
    const auto notNow = [kind](Request request) {
        const Value& activity = g_Self->kGmActivityHandler->getInfoByActId(kind, request["ActId"]);
        return activity.isTable() ? gmObstacle(activity) : "";
    };
    // The callbacks hold copies of the lambdas above, since they run long after this function has
    // returned.
    return {.obstacle = notNow,
            .price =
                [several](Request request) {
                    return several(request,
                                   [](auto& activity, auto& offer) { return activity.priceOf(offer); });
                },
            .brings =
                [several](Request request) {
                    return several(request, [](auto&, auto& offer) { return offer.gains(); });
                }};
}
// Without the event, or without an offer of that Index, a default offer comes back, and price and
// brings are both reckoned from it.
SevenDays::Offer scoreOfferOf(Request request) {
    const auto event = g_Self->kGmActivityHandler->getSevenDaysInfo().value_or(SevenDays());
    const auto* offer =
        entryWith(event.ScoreExchangeList, &SevenDays::Offer::Index, request["Index"].integer());
    return offer ? *offer : SevenDays::Offer();
}
const Terms kScoreOffer{
    .price =
        [](Request request) {
            // No type is set, which makes this an award of points. A ScoreCost of 20 with a Count
            // of 3 asks for 60.
            return Costs{{.awardCount = scoreOfferOf(request).ScoreCost * countIn(request)}};
        },
    .brings = [](Request request) { return timesOver(scoreOfferOf(request).AwardList, countIn(request)); }};

// The coin is a template argument so that each kind gives a plain function that the table can
// name. One coin is paid for each of Count.
template <ECommonAwardType coin>
Costs coins(Request request) {
    return {{coin, 0, countIn(request)}};
}

using namespace MSG_ID;
// Ties each message id to its terms. kScoreOffer has to stay above, since this initialiser reads
// it. The exchanges made by offerOf share one record type but differ in the kind of activity and
// in the member that lists their offers: a new one needs both.
const AskFirst registered = {
    {WS_Hero_UpgradeQuality_Req, ofHero(qualityCosts)},
    {WS_Hero_UpgradeStar_Req, ofHero(starCosts)},
    {WS_Hero_AwakeUpgrade_Req, ofHero(awakeCosts)},
    {WS_Hero_Xilian_Req, shown(trainingOf)},
    {WS_Hero_Tupo_Req,
     shown([](Request request) { return Costs{Training(heroOf(request)).breakThroughPrice()}; })},
    {WS_Hero_FastUpgradeEquip_Req, shown(forgingOf)},
    {WS_Hero_ExchangeFate_Req, shown([](Request request) {
         return Costs{{Gold, 0, g_FateTable.getOrEmpty(request["FateIdDes"].integer()).changeGold}};
     })},
    {WS_Temple_Upgrade_Req, {.obstacle = whyNoOffering, .price = offeringOf}},
    {WS_Hero_Chuangong_Req, diamonds([](Request) { return inheritanceCost(vipLevel()); })},
    {WS_Equip_Chuangong_Req, diamonds([](Request) { return inheritanceCost(vipLevel()); })},

    {WS_Equip_Upgrade_Req, shown(levelsOf)},
    {WS_Equip_UpStar_Req, shown(starOf)},
    {WS_Equip_QualityUpgrade_Req, shown([](Request request) { return equipQualityCosts(pieceOf(request)); })},

    {WS_God_UpgradeStar_Req, shown([](Request) { return godStarCosts(g_GameData.GodInfo.Star); })},
    {WS_God_UpgradeSkill_Req, shown(godSkillOf)},
    {WS_Tech_Upgrade_Req, shown(techOf)},
    {WS_Tech_FastUpgrade_Req, shown(techRunOf)},
    {WS_Artifact_Upgrade_Req,
     {.obstacle =
          [](Request request) { return tellIf(artifactLevelOf(request).empty(), texts::HighestLevel); },
      .price = artifactLevelOf}},
    {WS_Artifact_Cuilian_Req, shown(temperingOf)},
    {WS_GameLevel_SaoDang_Req, shown(sweepOf)},

    {WS_Shop_Buy_Req, {.price = ofGoods<&ShopItem::Price>, .brings = ofGoods<&ShopItem::Item>}},
    {WS_ActivityGm_LimitTimeShop_Req, offerOf<&GmExchange::GoodsList>("LimitTimeShop")},
    {WS_ActivityGm_ItemExchange_Req, offerOf<&GmExchange::ExchangeList>("ItemExchange")},
    {WS_ActivityGm_JiZiGet_Req, offerOf<&GmExchange::ExchangeList>("JiZiYouLi")},
    {WS_ActivityGm_MutualExchange_Req, offerOf<&GmExchange::MutualExchangeDetail>("MutualExchange")},
    {WS_ActivityGm_SevenDaysScoreAward_Req, kScoreOffer},
    {WS_Common_BuyHorn_Req, diamonds([](Request request) { return kHornPrice * countIn(request); })},
    {WS_Common_BarCardExchange_Req, shown([](Request request) {
         return Costs{
             {FriendPoint, 0, qyDataConfig::m_kCommonCfg.barCardExchange.friendPoint * countIn(request)}};
     })},
    {WS_Vip_PurpleConsume_Req, shown([](Request request) {
         return Costs{
             {PurpleDiamond, 0, g_VipShopTable.getOrEmpty(request["GoodsId"].integer()).purplePrice}};
     })},

    {WS_Dolls_PutCoin_Req, shown(coins<DollsMoney>)},
    {WS_ActivityGm_LimitTimeCatcherCoin_Req, shown(coins<CatcherCoin>)},
    {WS_ActivityGm_LocalTurntable_Req,
     shown([](Request request) { return Costs{turnsPrice(countIn(request))}; })},
    {WS_ActivityAct_ArtifactWheel_Req,
     shown([](Request request) { return Costs{artifactWheelPrice(countIn(request))}; })},
    {WS_ActivityAct_ArtifactWheelRefresh_Req, shown([](Request) { return Costs{artifactWheelPrice()}; })},

    {WS_Legion_Create_Req, diamonds([](Request) { return m_kLegionBaseCfg.createDiamond; })},
    {WS_Legion_NameChange_Req, diamonds([](Request) { return m_kLegionBaseCfg.nameChange.costDiamond; })},
    {WS_Legion_IconChange_Req, diamonds([](Request) { return m_kLegionBaseCfg.iconChange.costDiamond; })},
    {WS_LegionGame_BuyBless_Req, diamonds(blessingOf)},
    {WS_LegionWar_CancelBackCity_Req, diamonds([](Request request) {
         // Diamond is a choice here and not an amount: 1 costs reviveDiamond, and every other
         // value costs nothing.
         return request["Diamond"].integer() == 1 ? m_kLegionWarBasetable.reviveDiamond : 0;
     })},
    {WS_WorldRes_ClearCD_Req, diamonds([](Request) { return m_kWorldBaseCfg.res.clearCDCost; })},
};

}  // namespace
