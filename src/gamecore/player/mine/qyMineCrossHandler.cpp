/*
 * Stores what the server tells of the mine war and picks from it the map and the price that the
 * screens show. The player's own map and that of another server are held apart, and currentMap()
 * chooses between them by curServerId. Most updates send their event even when the answer held
 * nothing usable, so windows that wait for an answer are still told.
 */
#include "gamecore/player/mine/qyMineCrossHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "protocol/Calendar.h"

namespace {

void tell(GameEvent event) { g_GameEventMgr->sendEvent(event); }

template <class Record>
void take(std::optional<Record>& held, const Value& told) {
    // An answer that isn't a record leaves the earlier one in place.
    if (told.isRecord()) held = readAs<Record>(told);
}

}  // namespace

const MineMap* qyMineCrossHandler::currentMap() const {
    if (!isAtHome()) return mineWarCrossServerData ? &*mineWarCrossServerData : nullptr;
    return mineWarData ? &mineWarData->MineWarMapInfo : nullptr;
}

qyMineCrossHandler::Terms qyMineCrossHandler::present() {
    return {serverCalendar().dayOf(std::llround(serverNow())), g_Self->getVipLevel()};
}

// A noted sell-out holds only while day and VIP level stay the same: noted on day 100 at level 3,
// it gives 0 until day 101 or level 4.
int qyMineCrossHandler::priceOfAttack() const { return own() && soldOut_ != present() ? own()->BuyCost : 0; }

const MineServer* qyMineCrossHandler::getMineWarServerInfoById(int serverId) const {
    const auto found = std::ranges::find(mineWarServerListData, serverId, &MineServer::ServerId);
    return found == mineWarServerListData.end() ? nullptr : &*found;
}

void qyMineCrossHandler::updateMineWarData(const Value& data) {
    take(mineWarData, data);
    tell(qyGameEvent::Event_MineCrossData_Ack);
}

void qyMineCrossHandler::updateMineWarBaseInfo(const Value& own) {
    // The player's standing is part of the war data, so it has nowhere to go before that was told.
    if (mineWarData && own.isRecord()) mineWarData->MineWarBaseInfo = readAs<MineWarBaseInfo>(own);
    tell(qyGameEvent::Event_MineCrossData_Ack);
}

void qyMineCrossHandler::updateMineWarServerListData(const Value& list) {
    // Unlike the other updates, this one sends no event.
    if (list["ServerList"].isList())
        mineWarServerListData = readAs<std::vector<MineServer>>(list["ServerList"]);
}

void qyMineCrossHandler::updateMineWarServerData(const Value& map) {
    take(mineWarCrossServerData, map);
    tell(qyGameEvent::Event_MineWarServerData_Ack);
}

void qyMineCrossHandler::updateMineWarLogData(const Value& log) {
    readInto(mineWarLogList, log["LogList"]);
    tell(qyGameEvent::Event_MineWarLogData_Ack);
}

void qyMineCrossHandler::updatePointData(const Value& detail) {
    take(mineWarCurReqPointdata, detail);
    tell(qyGameEvent::Event_MineCross_PointData_Ack);
}

void qyMineCrossHandler::setMineWarInfoEmptyById(int point) const {
    const MineMap* map = currentMap();
    // A point that isn't on the shown map needs no redraw, so nothing is sent for it.
    if (map && std::ranges::count(map->PointList, point, &MineMap::Point::PointId))
        tell(qyGameEvent::Event_MineCrossData_Ack);
}
