/*
 * Routes the server's answers about the arena into the player's handlers and then tells the
 * interface. Small functions each take one part of an answer, and the table joins them into a list
 * of steps per message, ending in an event that the arena windows listen for. A failed sweep or
 * worship asks for newer data instead.
 */
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/tower/Openers.h"
#include "protocol/arena/Messages.h"
#include "protocol/rank/Messages.h"

namespace {

qyArenaHandler& arena() { return *g_Self->kArenaHandler; }

void takeArena(const Answer& answer) { arena().updateArenaInfoData(answer.data); }
void takeRecords(const Answer& answer) { arena().updateRecordListData(answer.data["RecordList"]); }
void takeFightsLeft(const Answer& answer) {
    arena().updateArenaCombatInfoData(answer.data["ArenaCombatInfo"]);
}
// Sweep and worship answers carry both records under SelfArenaInfo, unlike the answer to a fight's
// start, which has them at the top level.
void takeStanding(const Answer& answer) {
    const Value& standing = answer.data["SelfArenaInfo"];
    arena().updateArenaBaseInfoData(standing["ArenaBaseInfo"]);
    arena().updateArenaCombatInfoData(standing["ArenaCombatInfo"]);
}
/// The ranking that shows it was told before.
void countWorship(const Answer& answer) { g_Self->kRankHandler->countWorship(answer.asked["PlayerId"]); }
void showSweep(const Answer& answer) { showPataSaoDangAwardWnd(answer.data["AwardList"], true); }

const AckStep tellOfArena = tell(qyGameEvent::Event_Update_Arena);

// The fights themselves stand in ArenaFight.cpp.
const Acks registered = {
    {MSG_ID::WS_Arena_GetData_Ack, {takeArena, tellOfArena}},
    {MSG_ID::WS_Arena_RecordList_Ack, {takeRecords, tell(qyGameEvent::Event_ArenaRecord_Ack)}},
    {MSG_ID::WS_Arena_Reset_Ack, {takeFightsLeft, change, tellOfArena}},
    {MSG_ID::WS_Arena_SaoDang_Ack, {change, takeStanding, showSweep, tellOfArena}},
    {MSG_ID::WS_Arena_Like_Ack, {change, takeStanding, anyway(countWorship), tellOfArena}},
};

// Asks for the ranking again, marked refreshOnly, and does nothing while there is no g_Self.
void askForRanking() {
    if (g_Self) askUnnoticed(MSG_ID::WS_Rank_Arena_Req, Value::record({{"refreshOnly", true}}));
}

/// Others have changed places since the list was told.
const Failures failures = {
    {MSG_ID::WS_Arena_SaoDang_Ack, askAnew<MSG_ID::WS_Arena_GetData_Req>},
    {MSG_ID::WS_Arena_Like_Ack, askForRanking},
};

}  // namespace
