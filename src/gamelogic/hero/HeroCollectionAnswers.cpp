/*
 * Handles the answers about hero comments, the temple, hero souls and the atlas. Each answer has a
 * list of steps that store the data, cheer or send the event on which windows redraw. Comments
 * belong to the one hero whose id the hero handler holds, and that id also goes into the request
 * that reads them again after a failure. One more table completes requests before they are sent.
 */
#include "base/event/qyGameEventMgr.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "protocol/hero/Messages.h"
#include "tables/common/EChengGongFX.h"

namespace {

using namespace qyGameEvent;

constexpr int kOffered = 11617;

void takeComments(const Answer& answer) {
    if (g_Self) g_Self->kHeroHandler->updateHeroCommentList(answer.data["CommentList"]);
}

void takeOwnComment(const Answer& answer) {
    const Value& comment = answer.data["Comment"];
    // An answer without a comment record, or with a result other than 1, changes nothing.
    if (!g_Self || answer.data["Result"].integer() != 1 || !comment.isRecord()) return;
    // The player may have turned to another hero since sending. A comment written for hero 7 must
    // not land in the list of hero 8.
    if (answer.asked["HeroTemplateId"].integer() != g_Self->kHeroHandler->commentHeroTemlatedId) return;
    g_Self->kHeroHandler->addHeroCommentToList(comment);
    g_GameEventMgr->sendEvent(Event_Update_HeroComment);
}

/// They may be on the server all the same.
void askForComments() {
    // A failure may be reported when the player is already gone.
    if (!g_Self) return;
    askUnnoticed(MSG_ID::WS_HeroComment_PullComment_Req,
                 Value::record({{"HeroTemplateId", g_Self->kHeroHandler->commentHeroTemlatedId}}));
}

void takeThumbBack() {
    if (!g_Self) return;
    // A failure brings no answer with it, so the comment is looked up in the last thumb request.
    // The thumb is taken back and redrawn at once, and the list from the server then settles the
    // true state.
    g_Self->kHeroHandler->setCommentThumb(g_WsMsgHandler->lastCall(MSG_ID::WS_HeroComment_Thumb_Req)["UUID"],
                                          false);
    g_GameEventMgr->sendEvent(Event_Update_HeroComment);
    askForComments();
}

void cheerSoul(const Answer&) { showEffectUIPlayWnd(EChengGongFX::Jihuo); }

/// The ranking is asked for only while none is held.
void forgetSoulRanking(const Answer&) {
    // An empty ranking makes the next look at it ask the server again, instead of showing one from
    // before the purchase.
    if (g_Self) g_Self->kRankHandler->HeroSoulRankData = {};
}

// Storing is listed ahead of telling, so that listeners read the new data. The answer to a thumb
// has no steps: success changes nothing more, and only a failure has something to undo.
const Acks registered = {
    {MSG_ID::WS_HeroComment_PullComment_Ack, {takeComments, tell(Event_Update_HeroComment)}},
    {MSG_ID::WS_HeroComment_AddComment_Ack, {takeOwnComment}},
    {MSG_ID::WS_HeroComment_Thumb_Ack, {}},
    {MSG_ID::WS_Temple_Upgrade_Ack,
     {change, storeGiven({"TempleInfo"}), toast(kOffered), tellAnyway(Event_Temple_Upgrade)}},
    {MSG_ID::WS_HeroSoul_Buy_Ack,
     {change, storeGiven({"HeroSoulHallInfo"}), forgetSoulRanking, cheerSoul,
      tellAnyway(Event_HeroSoulHall_Ack)}},
    {MSG_ID::WS_HeroSoul_GetInfo_Ack, {storeGiven({"HeroSoulHallInfo"}), tell(Event_HeroSoulHall_Ack)}},
    {MSG_ID::WS_HeroAtlas_Active_Ack, {storeGiven({"HeroAtlas"}), change, tellAnyway(Event_HeroAtlas_Ack)}},
    {MSG_ID::WS_HeroAtlas_RelationActive_Ack,
     {storeGiven({"HeroAtlas"}), change, tellAnyway(Event_HeroAtlas_Ack)}},
};

// askForComments sends only the hero's id; the time is filled in here, so callers need not know of
// it.
const BeforeSending prepared = {
    // 0 asks for the whole list.
    {MSG_ID::WS_HeroComment_PullComment_Req,
     [](Value& request, const Value&) {
         request.set("LastRecordTm", 0);
         return true;
     }},
};

// Listed under the answer that failed, not under the request. Both ways end in reading the
// comments again.
const Failures failures = {
    {MSG_ID::WS_HeroComment_AddComment_Ack, askForComments},
    {MSG_ID::WS_HeroComment_Thumb_Ack, takeThumbBack},
};

}  // namespace
