/*
 * Works out who stands where at the mines and what the player's own place yields. Holders at home
 * are stored in kMines, while those of other servers are worked out afresh at each question from
 * the cast and FVOfToday. A destroyed point counts as empty until its repair is over, and server
 * states, altars and maps follow from that because they read the holders through holdersOf.
 * enterMines has to run before such questions: it fills what a first look needs and brings the
 * counts up to now.
 */
#include "localserver/mine/Mines.h"

#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/SetBack.h"
#include "tables/common/stepAt.h"
#include "tables/mine/MineSettings.h"
#include "tables/vip/qyVipTable.h"

const Note<MineWarState> kMines{"MineWar"};

namespace {

constexpr std::size_t kLongestLog = 40;

/// Where the players of a server have settled, one after the other: the strongest at the best places. Some of
/// them everybody of the player's strength beats, and some nobody. On the last server all but one have left.
std::vector<MineWarState::Holder> firstHolders(const Role& role, int serverId, int pointId) {
    // Point ids by rank of strength: the two strongest settlers share point 13, the third gets 12,
    // and the weakest gets 3.
    constexpr std::array kSettled{13, 13, 12, 14, 11, 15, 8, 18, 3};
    constexpr std::size_t kApart = 2;
    const bool isHome = serverId == kOwnServer;
    const auto& people = isHome ? cast() : castAbroad();
    // Abroad the strength of the morning counts. These holders aren't stored, so a value that grew
    // during the day could change who stands there between two requests.
    auto around =
        castLike(isHome ? role.game.Formation.FV : kMines.of(role).FVOfToday, people.size(), people);
    std::erase_if(around, [&](const GameData* other) { return serverOf(*other) != serverId; });
    // Raiders come for those of their own strength.
    constexpr std::size_t kRaided = 5;
    const std::size_t most = serverId == kServers ? 1 : isHome ? kSettled.size() * kApart : kRaided;
    around.resize(std::min(around.size(), most));
    std::ranges::stable_sort(around, std::greater(),
                             [](const GameData* other) { return other->Formation.FV; });
    const std::size_t settlers = std::min(around.size(), kSettled.size());
    std::vector<MineWarState::Holder> holders;
    // Spreads the settlers evenly over those found. At home 18 people and 9 settlers take every
    // second one: place 1 is 1 * 18 / 9 = 2, place 8 is 16. Abroad 5 people fill the first five
    // places. Multiplying before dividing keeps the steps even, and with nobody found the loop
    // doesn't run, so nothing is divided by 0.
    for (std::size_t place = 0; place < settlers; ++place)
        if (kSettled[place] == pointId)
            holders.push_back({around[place * around.size() / settlers]->BaseInfo.PlayerId, startOfToday()});
    return holders;
}

/// Every day all come back to their places; the player stays.
void fillGarrisons(Role& role) {
    MineWarState& mines = kMines.of(role);
    mines.Garrisons.clear();
    for (const qyMinenodeRecord& point : g_MinenodeTable.records()) {
        auto holders = firstHolders(role, kOwnServer, point.id);
        if (point.id == mines.BaseInfo.OccupyPointId)
            holders.push_back({role.game.BaseInfo.PlayerId, startOfToday()});
        // Points without holders are stored too, since garrisonAt must find them for the player to
        // settle there.
        mines.Garrisons.push_back({point.id, holders});
    }
}

void recoverAttacks(MineWarBaseInfo& own) {
    own.AttackMaxNum = m_kmineBaseCfg.initAttackNum;
    // Moves the clock on by whole periods, so time beyond the last attack still counts. With a
    // period of 600, 2 of 5 attacks and a moment 700 ago, two attacks come back and the next is
    // due in 500. Bought attacks above the most are left alone.
    for (; own.AttackNum < own.AttackMaxNum && own.AttackRecoverTm <= serverTime(); ++own.AttackNum)
        own.AttackRecoverTm += m_kmineBaseCfg.seconds(&MineSettings::attackRecoverCD);
}

/// How many of the day's hours of war have begun; 0 outside of them.
int warHour() {
    const auto now = static_cast<double>(serverTime() - startOfToday());
    const auto& hours = m_kmineBaseCfg.openTime;
    const auto hour = std::ranges::find_if(
        hours, [now](const auto& each) { return now >= each.begin() && now < each.end(); });
    // Counting from 1 leaves 0 free to mean that no hour is open.
    return hour == hours.end() ? 0 : static_cast<int>(hour - hours.begin()) + 1;
}

/// By how many places are held there. One server after the other is left in peace for an hour.
EServerMineState stateOf(const Role& role, int serverId) {
    // The remainder runs from 0 to kServers - 2, so the turn begins after the player's own server
    // and never falls on it. With 5 servers and the own one being 1, the hour that begins at 6
    // gives 6 % 4 + 2 = 4.
    const std::int64_t inPeace = (serverTime() - startOfToday()) / kHour % (kServers - 1) + kOwnServer + 1;
    if (inPeace == serverId) return EServerMineState::Protect;
    int held = 0;
    for (const qyMinenodeRecord& point : g_MinenodeTable.records())
        held += static_cast<int>(holdersOf(role, serverId, point.id).size());
    // Both ends of a range belong to it, and the first that fits wins. Destroyed points add
    // nothing to the number, so raids can change the state.
    for (const MineSettings::MapState& state : m_kmineBaseCfg.serverMapState)
        if (held >= state.min && held <= state.max) return state.state;
    return EServerMineState::Normal;
}

Value cardOf(const Role& role, int serverId, const ToldId& playerId) {
    const GameData* other = findInCast(playerId);
    // Whoever isn't found in the cast is taken to be the player.
    return toValue(other ? defenderOf(role, serverId, *other).card() : playerCard(role.game));
}

const OnNewDay morning{[](Role& role) {
    MineWarState& mines = kMines.of(role);
    mines.BoughtToday = 0;
    mines.TookFreePlaceToday = false;
    mines.FVOfToday = role.game.Formation.FV;
    std::erase_if(mines.Ruins, [](const auto& ruin) { return ruin.RepairTm <= serverTime(); });
    // Empty garrisons mean that the player has never looked. They stay so, because enterMines
    // takes that as the sign to do its first filling and write the first log.
    if (!mines.Garrisons.empty()) fillGarrisons(role);
}};

/// What was gathered from a moment on that is still to come has filled the store.
const OnSetBack filled{[](Role& role) {
    MineWarBaseInfo& own = kMines.of(role).BaseInfo;
    if (own.ResCollectTm <= serverTime()) return;
    // Both moments move back by the same amount, which keeps the time between them. At 100, with
    // gathering from 150 and full at 400, they become -150 and 100: the 250 that fill the store
    // have just passed.
    own.ResCollectTm -= own.ResFullTm - serverTime();
    own.ResFullTm = serverTime();
}};

}  // namespace

std::string mineName(int pointId) { return g_MinenodeTable.getOrEmpty(pointId).name.text; }

void enterMines(Role& role) {
    MineWarState& mines = kMines.of(role);
    if (mines.FVOfToday == 0) mines.FVOfToday = role.game.Formation.FV;
    if (mines.Garrisons.empty()) {
        fillGarrisons(role);
        mines.BaseInfo.AttackNum = std::max(mines.BaseInfo.AttackNum, m_kmineBaseCfg.initAttackNum);
        for (const auto& garrison : mines.Garrisons) {
            if (garrison.Holders.empty()) continue;
            logMines(role, 1,
                     {cardOf(role, kOwnServer, garrison.Holders.front().PlayerId)["RoleName"].text(),
                      mineName(garrison.PointId)});
            // logMines puts its entry first and gives it the present time; these people have been
            // there since the day began.
            mines.LogList.front().LogTm = startOfToday();
        }
    }
    MineWarBaseInfo& own = mines.BaseInfo;
    recoverAttacks(own);
    // In the last hours of war others have been here.
    own.IsDestroy = warHour() == static_cast<int>(m_kmineBaseCfg.openTime.size());
    const int mostBought = g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).mineBuyNum;
    // buyAttack reads 0 as nothing left to buy.
    own.BuyCost = mines.BoughtToday < mostBought ? stepAt(m_kmineBaseCfg.buyNumCost, mines.BoughtToday) : 0;
}

std::vector<MineWarState::Holder> holdersOf(const Role& role, int serverId, int pointId) {
    if (repairTime(role, serverId, pointId) > 0) return {};
    if (serverId != kOwnServer) return firstHolders(role, serverId, pointId);
    const auto& garrisons = kMines.of(role).Garrisons;
    const auto found = std::ranges::find(garrisons, pointId, &MineWarState::Garrison::PointId);
    return found == garrisons.end() ? std::vector<MineWarState::Holder>{} : found->Holders;
}

Rival defenderOf(const Role& role, int serverId, const GameData& holder) {
    // Raiders find nobody alone at a point: others of that server help who is weaker than they are, and hold
    // back who is stronger.
    constexpr double kOfRaiders = 0.92;
    if (serverId == kOwnServer) return holder;
    // With FVOfToday at 10000 the strength asked for is 9200, whoever the holder is.
    return {holder, about(holder, kOfRaiders * kMines.of(role).FVOfToday)};
}

// The pointer leads into the stored list and holds only until fillGarrisons builds that anew.
MineWarState::Garrison* garrisonAt(Role& role, int pointId) {
    auto& garrisons = kMines.of(role).Garrisons;
    const auto found = std::ranges::find(garrisons, pointId, &MineWarState::Garrison::PointId);
    return found == garrisons.end() ? nullptr : &*found;
}

std::int64_t repairTime(const Role& role, int serverId, int pointId) {
    // A point can be in the list twice, since ruins already repaired stay until the next morning.
    // So the search passes over those instead of stopping at the first with the right ids.
    for (const MineWarState::Ruin& ruin : kMines.of(role).Ruins) {
        if (ruin.ServerId == serverId && ruin.PointId == pointId && ruin.RepairTm > serverTime())
            return ruin.RepairTm;
    }
    return 0;
}

bool isProtected(const MineWarState::Holder& holder) {
    return holder.Since + m_kmineBaseCfg.seconds(&MineSettings::occupyProtectCD) > serverTime();
}

bool isRaidingTime() { return warHour() > 0; }

std::vector<MineServer> mineServers(const Role& role) {
    std::vector<MineServer> servers;
    for (int id = 1; id <= kServers; ++id) {
        const EServerMineState state = stateOf(role, id);
        // The peace ends with the next whole hour: at 3.5 hours, 3 + 1 = 4.
        servers.push_back(
            {.ServerId = id,
             .SortId = id,
             .MineState = state,
             .AttackCost = state == EServerMineState::Busy ? 2 : 1,
             .ProtectTm = state == EServerMineState::Protect ? (serverTime() / kHour + 1) * kHour : 0,
             .SelfServer = id == kOwnServer});
    }
    return servers;
}

bool helps(const qyMinebuffRecord& altar, int pointId) {
    const qyMinenodeRecord& point = g_MinenodeTable.getOrEmpty(pointId);
    return altar.actValue == (altar.actCondition == EMineLine::Row ? point.row() : point.column());
}

std::vector<Award> takePlace(Role& role, int pointId, const ToldId& beatenId) {
    MineWarState& mines = kMines.of(role);
    const ToldId self = role.game.BaseInfo.PlayerId;
    // Has to come first: the lines below overwrite the point and the moment from which its output
    // is counted.
    std::vector<Award> gathered = collectOutput(role);
    for (auto& garrison : mines.Garrisons)
        std::erase_if(garrison.Holders, [self](const auto& holder) { return holder.PlayerId == self; });

    // The point must have a garrison, so enterMines has to have run and the id must be in the
    // table. Whoever was beaten is overwritten where they stood, so the other holders keep their
    // index.
    auto& holders = garrisonAt(role, pointId)->Holders;
    const auto beaten = std::ranges::find(holders, beatenId, &MineWarState::Holder::PlayerId);
    (beaten == holders.end() ? holders.emplace_back() : *beaten) = {self, serverTime()};
    mines.BaseInfo.OccupyPointId = pointId;
    mines.BaseInfo.ResCollectTm = serverTime();
    const qyMinenodeRecord& point = g_MinenodeTable.getOrEmpty(pointId);
    // The time to fill the store is what it holds divided by what an hour brings: 120 pieces at 10
    // an hour take 12 hours. The 1 keeps an output of 0 from dividing by zero.
    mines.BaseInfo.ResFullTm = serverTime() + point.maxOut * kHour / std::max(point.resOut.awardCount, 1);
    return gathered;
}

std::vector<Award> collectOutput(Role& role) {
    MineWarBaseInfo& own = kMines.of(role).BaseInfo;
    const qyMinenodeRecord* point = g_MinenodeTable.getRecord(own.OccupyPointId);
    if (!point) return {};
    const double gathered = point->gatheredIn(static_cast<double>(serverTime() - own.ResCollectTm));
    Award output = point->resOut;
    const int anHour = std::max(output.awardCount, 1);
    // Cuts off the fraction, which is then turned back into time. Of 7.5 pieces at 10 an hour, 7
    // are given, and the half sets ResCollectTm 0.5 / 10 of an hour, 3 minutes, before now.
    output.awardCount = static_cast<int>(gathered);
    if (output.awardCount < 1) return {};
    giveAwards(role, {output});
    // What isn't a whole piece yet stays.
    own.ResCollectTm = serverTime() - std::llround((gathered - output.awardCount) / anHour * kHour);
    own.ResFullTm = own.ResCollectTm + point->maxOut * kHour / anHour;
    return {output};
}

void logMines(Role& role, int textNumber, const Value::List& values) {
    const std::string key = fmt::format("mineWarLog.temp.{}", textNumber);
    noteFirst(kMines.of(role).LogList, {serverTime(), serverText(key, values)}, kLongestLog);
}

Value mineWarData(Role& role) {
    enterMines(role);
    return toValue(MineWarData{kMines.of(role).BaseInfo, mapOf(role, kOwnServer)});
}

Value mineWarDataAt(Role& role, int pointId) {
    Value data = Value::record({{"MineWarData", mineWarData(role)}});
    // mineWarData has run enterMines by now, so the garrison read here is filled.
    return data.set("MineWarPointTipsInfo", toValue(pointDetail(role, kOwnServer, pointId)));
}

MineMap mapOf(const Role& role, int serverId) {
    MineMap map;
    const bool canBeAttacked =
        isRaidingTime() && (serverId == kOwnServer || stateOf(role, serverId) != EServerMineState::Protect);
    for (const qyMinenodeRecord& point : g_MinenodeTable.records()) {
        const auto holders = holdersOf(role, serverId, point.id);
        map.PointList.push_back({.PointId = point.id,
                                 .PlayerCount = static_cast<int>(holders.size()),
                                 .BreakRepairTm = repairTime(role, serverId, point.id),
                                 .FightState = canBeAttacked});
    }
    // An altar is lit while every point of its line is held.
    for (const qyMinebuffRecord& altar : g_MinebuffTable.records()) {
        // Points outside the line don't matter; within it a single empty or destroyed one puts the
        // altar out. The list of points has to be complete before this.
        const bool isLit = std::ranges::all_of(map.PointList, [&altar](const MineMap::Point& point) {
            return point.PlayerCount > 0 || !helps(altar, point.PointId);
        });
        map.BuffList.push_back({altar.id, isLit});
    }
    return map;
}

MinePointDetail pointDetail(const Role& role, int serverId, int pointId) {
    MinePointDetail detail;
    const auto holders = holdersOf(role, serverId, pointId);
    // Tells all four places, the free ones with nothing but their index. It counts from 1, as
    // startFight expects it back.
    for (std::size_t place = 0; place < kPlacesAtAPoint; ++place) {
        auto& slot = detail.IndexList.emplace_back();
        slot.Index = static_cast<int>(place) + 1;
        if (place >= holders.size()) continue;
        slot.PlayerBaseInfo = cardOf(role, serverId, holders[place].PlayerId);
        slot.OccupyProtectTm = holders[place].Since + m_kmineBaseCfg.seconds(&MineSettings::occupyProtectCD);
    }
    return detail;
}
