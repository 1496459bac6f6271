/*
 * Routes the server's king road answers into the player's handler, by a table from message to the
 * steps that run for it. An answer carries either the whole state or one named part, and take()
 * builds the step for both cases.
 */
#include "base/text/texts.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "protocol/kingroad/Messages.h"

namespace {

// The handler is looked up when an answer arrives, not when the table is built at program start.
// The step keeps only a view of the field's name, so the name must live as long as the step, as a
// literal does.
template <void (qyKingRoadHandler::*update)(const Value&)>
AckStep take(std::string_view field = {}) {
    return [field](const Answer& answer) {
        (*g_Self->kKingRoadHandler.*update)(field.empty() ? answer.data : answer.data[field]);
    };
}
const AckStep takeAll = take<&qyKingRoadHandler::updateKingRoadInfoData>();

// Stands below takeAll because objects of one source file are initialised in order, and the table
// copies that step.
const Acks registered = {
    {MSG_ID::WS_KingRoad_GetBaseInfo_Ack, {takeAll}},
    {MSG_ID::WS_KingRoad_GetLevelAward_Ack,
     {change, take<&qyKingRoadHandler::updateKingRoadAwardInfo>("KingRoadAwardInfo")}},
    {MSG_ID::WS_KingRoad_BuyLevel_Ack, {change, takeAll, toast(texts::HasBought)}},
    {MSG_ID::WS_KingRoad_GetTaskAward_Ack, {takeAll, toast(texts::HasClaimed)}},
    {MSG_ID::WS_KingRoad_RefreshTask_Ack,
     {change, take<&qyKingRoadHandler::updateKingRoadWeekTaskInfo>("KingRoadWeekTaskInfo")}},
    {MSG_ID::WS_KingRoad_Exchange_Ack,
     {change, take<&qyKingRoadHandler::updateKingRoadExchangeInfo>("KingRoadExchangeInfo")}},
    {MSG_ID::WS_KingRoad_GetRankList_Ack, {take<&qyKingRoadHandler::updateKingRoadRankData>()}},
};

}  // namespace
