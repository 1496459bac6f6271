/*
 * Runs the finds on the blank places of the world map, from unknown mark to reward. beginDay marks
 * free places in SpecialList; open takes a place off that list, draws a kind and files it in the
 * list or slot of that kind, where the box, game and bribe handlers look it up by NodeId. The
 * places live in kWorld, the day's draws and the promise of the first clue in kFinds. A request
 * for a place that no longer holds what the client expects is refused with WorldPlaceChanged.
 */
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/bag/BoxSets.h"
#include "localserver/world/WorldMap.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/vip/qyVipTable.h"
#include "tables/world/WorldSettings.h"

// What waits on the blank places of the world map. Each bears something new every day.
namespace {

// Today gets one entry for each opened place, repeats included, because drawKind counts them
// against a kind's dailyLimit.
struct Finds {
    /// The kinds that were found today.
    std::vector<int> Today;
    /// Whether the player has ever been told the way to the tombs.
    bool KnowsTombs = false;
};
BOOST_DESCRIBE_STRUCT(Finds, (), (Today, KnowsTombs))
const Note<Finds> kFinds{"WorldFinds"};

constexpr std::size_t kCaravanOwners = 4;
/// What the tombs' keepers give those who find them: magnifiers.
const Award kClueAward{ECommonAwardType::Item, 2041601, 10};

const WorldSettings::Specials& settings() { return m_kWorldBaseCfg.special; }

void sendMerchantOff(WorldInfo& world) {
    if (world.ShopInfo.EndTm <= serverTime()) world.ShopInfo = {};
}

Value lists(const WorldInfo& world) {
    Value all = toValue(world), told = Value::record();
    for (const char* list :
         {"SpecialList", "HorseCarList", "FaceList", "BgzInfo", "ShopInfo", "AwardBoxList"})
        told.set(list, all[list]);
    return told;
}

Reply tellSpecials(const Request& request) {
    WorldInfo& world = kWorld.of(request.role);
    // An expired merchant is cleared before the answer is built, so the client isn't told of one
    // that has left.
    sendMerchantOff(world);
    return lists(world);
}

// --- finding -----------------------------------------------------------------------------------------------

bool hasTombs(const Role& role) {
    return role.level() >= g_FunctionUnlockTable.getOrEmpty(EFuncType::Bgz).requireLevel;
}

/// Of clues and merchants there is one at a time, and a clue is worth nothing before the tombs are open.
bool canCome(const Role& role, EWorldSpecialNode kind) {
    const WorldInfo& world = kWorld.of(role);
    if (kind == EWorldSpecialNode::BgzClue) return world.BgzInfo.NodeId == 0 && hasTombs(role);
    return kind != EWorldSpecialNode::Shop || world.ShopInfo.NodeId == 0;
}

EWorldSpecialNode drawKind(const Role& role, Dice& dice) {
    // Whoever is shown the way to the tombs is promised a clue.
    if (!kFinds.of(role).KnowsTombs && canCome(role, EWorldSpecialNode::BgzClue))
        return EWorldSpecialNode::BgzClue;
    const std::vector<int>& today = kFinds.of(role).Today;
    // A kind that is used up or can't come weighs 0. With a dailyLimit of 2, two entries in Today
    // are enough to rule it out.
    const auto weightOf = [&](const WorldSettings::Special& kind) {
        const bool isUsedUp = std::ranges::count(today, static_cast<int>(kind.type)) >= kind.dailyLimit ||
                              !canCome(role, kind.type);
        return isUsedUp ? 0 : kind.weight;
    };
    return drawByWeight(settings().list, weightOf, dice).type;
}

void place(Role& role, EWorldSpecialNode kind, int nodeId, Dice& dice) {
    WorldInfo& world = kWorld.of(role);
    switch (kind) {
        case EWorldSpecialNode::HorseCar: {
            const auto owners = castLike(role.game, kCaravanOwners);
            // The node shifts the roll, so neighbouring places with the same roll get different
            // owners: of four, roll 5 gives owner 2 at node 21 and owner 3 at node 22. The
            // remainder is taken of the real size, not of kCaravanOwners.
            const GameData& owner = *owners[(dice() + static_cast<unsigned>(nodeId)) % owners.size()];
            world.HorseCarList.push_back({nodeId, owner.BaseInfo.PlayerId, guardsOf(role, owner, dice)});
            break;
        }
        case EWorldSpecialNode::Face:
            world.FaceList.push_back({nodeId});
            break;
        case EWorldSpecialNode::AwardBox:
            world.AwardBoxList.push_back({nodeId});
            break;
        case EWorldSpecialNode::BgzClue:
            world.BgzInfo = {nodeId};
            break;
        case EWorldSpecialNode::Shop:
            world.ShopInfo = {nodeId, serverTime() + settings().worldShop.expireSecond};
            break;
    }
}

Reply open(const Request& request) {
    Role& role = request.role;
    WorldInfo& world = kWorld.of(role);
    const int nodeId = request.body["NodeId"].integer();
    // Erasing is also the check: a place can be opened only while it is listed, so a repeated
    // request finds nothing to erase and draws nothing.
    if (std::erase(world.SpecialList, nodeId) == 0) return EErrorCode::WorldPlaceChanged;
    Dice dice = diceFor(request);
    // Must come before the draw, since canCome rules out a new merchant as long as ShopInfo names
    // a node, even an expired one.
    sendMerchantOff(world);
    const EWorldSpecialNode kind = drawKind(role, dice);
    kFinds.of(role).Today.push_back(static_cast<int>(kind));
    place(role, kind, nodeId, dice);

    Value answer = lists(world);
    answer.set("NodeId", nodeId);
    answer.set("SpecialType", kind);
    return answer;
}

// --- the treasure box --------------------------------------------------------------------------------------

Reply openBox(const Request& request) {
    auto& boxes = kWorld.of(request.role).AwardBoxList;
    const int nodeId = request.body["NodeId"].integer();
    if (!entryAt(boxes, nodeId)) return EErrorCode::WorldPlaceChanged;
    eraseAt(boxes, nodeId);
    giveAwards(request.role, drawFromBox(settings().awardBox.itemBox, diceFor(request)));
    return Value::record({{"AwardBoxList", toValue(boxes)}});
}

// --- rock, paper and scissors ------------------------------------------------------------------------------

constexpr int kHands = 3;

Reply playFace(const Request& request) {
    auto& games = kWorld.of(request.role).FaceList;
    auto* game = entryAt(games, request.body["NodeId"].integer());
    const int hand = request.body["Face"].integer();
    if (!game || game->isDecided()) return EErrorCode::WorldPlaceChanged;
    // Checked before either hand is written, so that a refused request leaves the game open.
    if (hand < 1 || hand > kHands) return EErrorCode::IllegalRequest;
    game->Face = static_cast<EWorldFace>(hand);
    // The remainder 0 to 2 is moved to the hands 1 to 3: a roll of 7 leaves 1 and gives hand 2.
    game->OtherFace = static_cast<EWorldFace>(diceFor(request)() % kHands + 1);
    return Value::record({{"FaceList", toValue(games)}});
}

Reply endFace(const Request& request) {
    auto& games = kWorld.of(request.role).FaceList;
    const int nodeId = request.body["NodeId"].integer();
    const auto* game = entryAt(games, nodeId);
    if (!game || !game->isDecided()) return EErrorCode::WorldPlaceChanged;
    // The result has to be read before eraseAt, because game points into the list. Anything but a
    // win pays nothing, yet the game is removed all the same.
    if (game->isWon()) giveAwards(request.role, {{ECommonAwardType::Gold, 0, settings().faceWorld.gold}});
    eraseAt(games, nodeId);
    return Value::record({{"FaceList", toValue(games)}});
}

// --- the trail to the tombs --------------------------------------------------------------------------------

Reply bribe(const Request& request) {
    WorldInfo::BgzClue& clue = kWorld.of(request.role).BgzInfo;
    // NodeId 0 means that there is no clue; without the first test a request for node 0 would
    // match it.
    if (clue.NodeId == 0 || clue.NodeId != request.body["NodeId"].integer() || clue.IsFound)
        return EErrorCode::WorldPlaceChanged;
    if (clue.BribeCount >= g_VipTable.getOrEmpty(request.role.game.BaseInfo.VipLevel).bgzBribery)
        return EErrorCode::IllegalRequest;
    // Price and chance are taken before BribeCount rises, so they belong to the attempt now being
    // paid. A player who can't pay keeps the attempt; one who pays and misses has used up both.
    const auto [food, hitRate] = nextBribe(clue);
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Food, 0, food}})) return *lack;
    ++clue.BribeCount;
    // Whoever is shown this for the first time has food for one attempt, and was promised the way.
    bool& knowsTombs = kFinds.of(request.role).KnowsTombs;
    // The first bribe ever succeeds without a roll. After that a roll of 0 to 99 must lie below
    // hitRate: at 30, the rolls 0 to 29 succeed.
    clue.IsFound = !knowsTombs || static_cast<int>(diceFor(request)() % 100) < hitRate;
    knowsTombs |= clue.IsFound;
    if (clue.IsFound) giveAwards(request.role, {kClueAward});
    return Value::record({{"BgzInfo", toValue(clue)}});
}

// --- the day -----------------------------------------------------------------------------------------------

/// Puts something unknown on every open blank place where nothing is.
void refillBlankPlaces(WorldInfo& world) {
    for (const int nodeId : world.NodeList) {
        // Looking in both keeps a node from being listed twice and leaves earlier finds alone, so
        // the refill may run more than once a day.
        const bool isTaken = std::ranges::count(world.SpecialList, nodeId) || world.specialAt(nodeId);
        if (!isTaken && g_WorldNodeTable.getOrEmpty(nodeId).nodeType == EWorldNodeType::NullNode)
            world.SpecialList.push_back(nodeId);
    }
}

// The clue and an expired merchant go before the refill, so that specialAt finds nothing of them
// and their places can bear something new the same day. A merchant whose time isn't up stays.
void beginDay(Role& role) {
    WorldInfo& world = kWorld.of(role);
    kFinds.of(role).Today.clear();
    world.BgzInfo = {};
    sendMerchantOff(world);
    refillBlankPlaces(world);
}

/// The lesson on the tombs needs a place where something waits.
void prepareLesson(const Role& before, Role& role, const Value&) {
    // Comparing the role before and after catches only the request that crosses the level: with a
    // requireLevel of 20, going from 19 to 20 refills, from 20 to 21 doesn't.
    if (!hasTombs(before) && hasTombs(role)) refillBlankPlaces(kWorld.of(role));
}

const OnNewDay freshFinds{beginDay};
const OnServed lesson{prepareLesson};
const RegisterServices<EFuncType::World> services{
    {MSG_ID::WS_WorldSpe_GetInfo_Req, tellSpecials}, {MSG_ID::WS_WorldSpe_Open_Req, open},
    {MSG_ID::WS_WorldSpe_AwardBox_Req, openBox},     {MSG_ID::WS_WorldSpe_FaceStart_Req, playFace},
    {MSG_ID::WS_WorldSpe_FaceEnd_Req, endFace},      {MSG_ID::WS_WorldSpe_BgzBribe_Req, bribe},
};

}  // namespace
