/*
 * Takes over the server's arena answers, in whole or part by part, into the handler's own fields.
 * The base and combat parts are also copied into the shared SelfArenaInfo, from which the sweep
 * count is read. Each part is checked on its own, so a missing one leaves its old data standing
 * while the others are still updated.
 */
#include "gamecore/player/arena/qyArenaHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "platform/Log.h"

namespace {

bool isSensible(const Value& record, std::string_view name) {
    if (!record.isTable()) platform::logWarning("warning: invalid {}", name);
    return record.isTable();
}

void takeOver(Value& list, const Value& told, std::string_view name) {
    if (isSensible(told, name)) list = told;
}

}  // namespace

bool qyArenaHandler::hasArenaCanFight() const {
    // The handler's own copy and the shared one can differ, so fights left in either are enough.
    return GetArenaCanSweepCount() > 0 || (ArenaCombatInfo && ArenaCombatInfo->left() > 0);
}

int qyArenaHandler::GetArenaCanSweepCount() const {
    // The copy that the game login brought, and that a new day replaces.
    return told(&ArenaInfo::ArenaCombatInfo).left();
}

void qyArenaHandler::updateArenaInfoData(const Value& info) {
    if (!isSensible(info, "arenaInfo")) return;
    updateArenaBaseInfoData(memberOf(info, &ArenaInfo::ArenaBaseInfo));
    updateArenaCombatInfoData(memberOf(info, &ArenaInfo::ArenaCombatInfo));
    updatePlayerListData(info["PlayerList"]);
}

void qyArenaHandler::updateArenaBaseInfoData(const Value& info) {
    if (!isSensible(info, "arenaBaseInfo")) return;
    // The exchange hands back the old record while storing the new one. Going from rank 50 to 40
    // sets oldRank to 50; being told 40 again leaves it at 50. The first answer has nothing to
    // compare with.
    const auto before = std::exchange(ArenaBaseInfo, readAs<ArenaInfo::Base>(info));
    // Told the same again, the player still has to hear of the last rise.
    if (before && before->Rank != ArenaBaseInfo->Rank) oldRank = before->Rank;
    if (isTold<ArenaInfo>()) g_GameData.store("SelfArenaInfo.ArenaBaseInfo", info);
}

void qyArenaHandler::updateArenaCombatInfoData(const Value& info) {
    if (!isSensible(info, "arenaCombatInfo")) return;
    ArenaCombatInfo = readAs<ArenaInfo::Combat>(info);
    if (!isTold<ArenaInfo>()) return;
    // Stored before the refresh, because GetArenaCanSweepCount reads the shared copy.
    g_GameData.store("SelfArenaInfo.ArenaCombatInfo", info);
    g_Self->kRedPointHandler->refresh(ERedPointType::Arena);
}

void qyArenaHandler::updatePlayerListData(const Value& players) {
    if (isSensible(players, "playerList")) PlayerList = readAs<std::vector<ArenaInfo::Opponent>>(players);
}
void qyArenaHandler::updateAwardListData(const Value& awards) { takeOver(AwardList, awards, "awardList"); }
void qyArenaHandler::updateRecordListData(const Value& records) {
    if (isSensible(records, "recordList")) RecordList = readAs<std::vector<ArenaRecord>>(records);
}
