#include "gamecore/player/arena/qyArenaHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "platform/Log.h"

namespace {

bool isSensible(const Value& record, std::string_view name) {
    if (!record.isTable()) platform::logWarning("warning: invalid {}", name);
    return record.isTable();
}

void takeOver(Value& list, const Value& told, std::string_view name) {
    if (isSensible(told, name)) list = told;
}

/// The copy that the game login brought, and that a new day replaces.
const Value& toldAtLogin() { return g_GameData["SelfArenaInfo"]; }

}  // namespace

bool qyArenaHandler::hasArenaCanFight() const {
    const auto today = readAs<ArenaInfo::Combat>(toldAtLogin()["ArenaCombatInfo"]);
    return today.left() > 0 || (ArenaCombatInfo && ArenaCombatInfo->left() > 0);
}

int qyArenaHandler::GetArenaCanSweepCount() const {
    return readAs<ArenaInfo::Combat>(toldAtLogin()["ArenaCombatInfo"]).left();
}

void qyArenaHandler::updateArenaInfoData(const Value& info) {
    if (!isSensible(info, "arenaInfo")) return;
    updateArenaBaseInfoData(info["ArenaBaseInfo"]);
    updateArenaCombatInfoData(info["ArenaCombatInfo"]);
    updatePlayerListData(info["PlayerList"]);
}

void qyArenaHandler::updateArenaBaseInfoData(const Value& info) {
    if (!isSensible(info, "arenaBaseInfo")) return;
    if (ArenaBaseInfo) oldRank = ArenaBaseInfo->Rank;
    ArenaBaseInfo = readAs<ArenaInfo::Base>(info);
    if (toldAtLogin().isRecord()) g_GameData.store("SelfArenaInfo.ArenaBaseInfo", info);
}

void qyArenaHandler::updateArenaCombatInfoData(const Value& info) {
    if (!isSensible(info, "arenaCombatInfo")) return;
    ArenaCombatInfo = readAs<ArenaInfo::Combat>(info);
    if (!toldAtLogin().isRecord()) return;
    g_GameData.store("SelfArenaInfo.ArenaCombatInfo", info);
    g_Self->kRedPointHandler->refresh(ERedPointType::Arena);
}

void qyArenaHandler::updatePlayerListData(const Value& players) {
    takeOver(PlayerList, players, "playerList");
}
void qyArenaHandler::updateAwardListData(const Value& awards) { takeOver(AwardList, awards, "awardList"); }
void qyArenaHandler::updateRecordListData(const Value& records) {
    takeOver(RecordList, records, "recordList");
}
