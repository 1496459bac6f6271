/*
 * Answers what the client asks about the mines, and lets the player gather, take a free place or
 * buy attacks. Looking around runs enterMines first, which fills the map and the counts that the
 * answers are built from. Taking a place and buying check everything before they change kMines,
 * then answer with the state as it has become. The score kept there feeds the ranking at the end.
 */
#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/mine/Mines.h"
#include "localserver/rank/Ranking.h"
#include "protocol/mine/Messages.h"
#include "tables/vip/qyVipTable.h"

// Looking around at the mines, and holding a place there.
namespace {

constexpr int kScoreOfFreePlace = 5;
constexpr int kLogTookFreePlace = 1;

// --- looking around

Reply getData(const Request& request) { return mineWarData(request.role); }

Reply listServers(const Request& request) {
    // The people of other servers are chosen by FVOfToday, which is 0 until enterMines has first
    // set it; without this call they would be measured against no strength at all.
    enterMines(request.role);
    return Value::record({{"ServerList", toValue(mineServers(request.role))}});
}

Reply tellPoint(const Request& request) {
    enterMines(request.role);
    const int pointId = request.body["PointId"].integer();
    // An unknown point would otherwise be told as one with four free places.
    if (!g_MinenodeTable.getRecord(pointId)) return EErrorCode::IllegalRequest;
    return Value::record({{"MineWarPointTipsInfo", toValue(pointDetail(request.role, kOwnServer, pointId))}});
}

Reply tellForeignPoint(const Request& request) {
    enterMines(request.role);
    const int pointId = request.body["PointId"].integer();
    if (!g_MinenodeTable.getRecord(pointId)) return EErrorCode::IllegalRequest;
    return Value::record({{"TargetServerPointTipsInfo",
                           toValue(pointDetail(request.role, request.body["ServerId"].integer(), pointId))}});
}

Reply tellForeignMap(const Request& request) {
    enterMines(request.role);
    const int serverId = request.body["ServerId"].integer();
    const auto servers = mineServers(request.role);
    if (!std::ranges::count(servers, serverId, &MineServer::ServerId)) return EErrorCode::IllegalRequest;
    return Value::record({{"TargetServerMapInfo", toValue(mapOf(request.role, serverId))}});
}

Reply tellLog(const Request& request) {
    enterMines(request.role);
    return Value::record({{"LogList", toValue(kMines.of(request.role).LogList)}});
}

// --- holding a place

Reply collect(const Request& request) {
    Role& role = request.role;
    if (request.body["PointId"].integer() != kMines.of(role).BaseInfo.OccupyPointId)
        return EErrorCode::MineWarPointDataChanged;
    // collectOutput gives the awards itself; it answers nothing while less than one whole piece
    // has gathered, and the time waited is kept.
    if (collectOutput(role).empty()) return EErrorCode::NothingToGather;
    return Value::record({{"MineWarData", mineWarData(role)}});
}

Reply takeFreePlace(const Request& request) {
    Role& role = request.role;
    enterMines(role);
    const int pointId = request.body["PointId"].integer();
    const auto* garrison = garrisonAt(role, pointId);
    if (!garrison || garrison->Holders.size() >= kPlacesAtAPoint ||
        kMines.of(role).BaseInfo.OccupyPointId == pointId)
        return EErrorCode::MineWarPointDataChanged;
    // With nobody beaten the player is added after the other holders. What the old place had
    // gathered is given inside, so the answer can be dropped.
    takePlace(role, pointId);
    MineWarState& mines = kMines.of(role);
    // Moving about earns nothing more.
    if (!std::exchange(mines.TookFreePlaceToday, true)) mines.Score += kScoreOfFreePlace;
    logMines(role, kLogTookFreePlace, {role.game.BaseInfo.RoleName, mineName(pointId)});
    return mineWarDataAt(role, pointId);
}

Reply buyAttack(const Request& request) {
    Role& role = request.role;
    enterMines(role);
    MineWarState& mines = kMines.of(role);
    const bool areSold = g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).mineBuyNum > 0;
    // A cost of 0 means that nothing is for sale now. The VIP level tells why: it sells none at
    // all, or all of today's are bought.
    if (mines.BaseInfo.BuyCost == 0) return areSold ? EErrorCode::ExchangedOut : EErrorCode::LevelLocked;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, mines.BaseInfo.BuyCost}}))
        return *lack;
    // The count may rise above AttackMaxNum: recovery stops at that number but takes nothing away.
    ++mines.BoughtToday;
    ++mines.BaseInfo.AttackNum;
    // Works out the price of the next attack, which depends on BoughtToday, so that the client
    // isn't told the one just paid.
    enterMines(role);
    return toValue(mines.BaseInfo);
}

const RegisterServices<EFuncType::MineWar> services{
    {MSG_ID::WS_MineWar_GetData_Req, getData},
    {MSG_ID::WS_MineWar_ServerList_Req, listServers},
    {MSG_ID::WS_MineWar_GetPointData_Req, tellPoint},
    {MSG_ID::WS_MineWar_CrossServerPointData_Req, tellForeignPoint, EFuncType::CrossServerMineWar},
    {MSG_ID::WS_MineWar_CrossServerData_Req, tellForeignMap, EFuncType::CrossServerMineWar},
    {MSG_ID::WS_MineWar_GetLogData_Req, tellLog},
    {MSG_ID::WS_MineWar_CollectRes_Req, collect},
    {MSG_ID::WS_MineWar_OccupyEmptyPoint_Req, takeFreePlace},
    {MSG_ID::WS_MineWar_BuyCount_Req, buyAttack},
};

/// The others have won a place with every level that they are above the first miners.
const Rankings scores{{ERankType::MineWarScore,
                       [](const Role& role) { return static_cast<double>(kMines.of(role).Score); },
                       [](const GameData& other) { return 5.0 * (other.BaseInfo.Level - 45); }}};

}  // namespace
