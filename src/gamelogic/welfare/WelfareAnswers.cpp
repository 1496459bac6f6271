/*
 * Takes in the server's answers about the standing activities. A table gives each message a row of
 * steps that change what the player has, store the activity's new state and send the event that
 * makes windows refresh. The functions above it serve the rows that need more: finding the awards
 * when they have to be worked out, merging the quiz's progress and telling a rank. The order
 * within a row matters where a step reads state that a later one replaces.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"

// The standing activities: what the welfare window offers, and awards that everybody gets once.
namespace {

using namespace MSG_ID;

// Has to stand above the table that uses it, because objects in one file are initialised from top
// to bottom.
const AckStep tellAll = tell(qyGameEvent::Event_Activity_Ack);

// --- heroes among the awards ----------------------------------------------------------------------------

std::vector<Award> ofLevel(const Answer& answer) {
    // The level is taken from asked, not from the data that came back.
    return g_ActCrazyUpgradeTable.getOrEmpty(answer.asked["Level"].integer()).AwardList;
}
/// The days that were signed are told with the answer.
std::vector<Award> ofToday(const Answer&) {
    // Reads the stored sign-in from before this answer, so its step stands ahead of the store in
    // the table. After the store, next() would start from the new state.
    return {standing<SignIn>("DailySign").value_or(SignIn()).next()};
}

/// The awards of a new role are many; the first hero among them is presented.
void takeFirstAwards(const Answer& answer) {
    changeAndReveal(answer, heroAmong(readAwards(answer.data["AwardList"])));
}

// --- the quiz, and the race for levels ------------------------------------------------------------------

/// The quiz's awards aren't told again.
void takeQuizProgress(const Answer& answer) {
    const Value& progress = answer.data["ActCrazyAnswer"];
    Value quiz = standingTold("CrazyAnswer");
    // Without a stored quiz there is nothing to merge into, and without progress in the answer the
    // stored quiz stays as it is.
    if (!quiz.isTable() || !progress.isTable()) return;
    // These five members are written over the stored quiz and the rest of it is kept. Storing the
    // answer whole would lose the awards.
    for (const char* member : {"SubjectIndex", "UniqueIndex", "SubjectCount", "TrueCount", "AwardState"})
        quiz.set(member, progress[member]);
    g_GameData.store("ActivityAct.CrazyAnswer", quiz);
}

/// Levels that don't race come with a negative rank.
void tellRank(const Answer& answer) {
    constexpr int kAmongTheFirst = 10040, kTooLate = 10041;
    // A missing rank counts as -1 and stays silent. Rank 3 brings the first text, rank 0 the
    // second.
    const int rank = answer.data["Rank"].integer(-1);
    if (rank > 0) toast(kAmongTheFirst)(answer);
    if (rank == 0) toast(kTooLate)(answer);
}

// --- the answers ----------------------------------------------------------------------------------------

const AckStep storeMeals = store("ActivityAct.Tili", "Tili");
const AckStep storeOnce = store("ActivityAct.AccountAward", "ActAccountAward");
const AckStep storeRecharge = store("ActivityAct.RechargeTotal", "RechargeTotal");
const AckStep tellQuiz = tell(qyGameEvent::Event_CrazyAnswerCommit_Ack);

// Some rows share a record: both meal answers, both recharge answers, and the four that go through
// storeOnce. Both quiz answers send the quiz event, but only the one for the award also runs
// change and tellAll.
const Acks registered = {
    {WS_ActivityAct_GetData_Ack, {store("ActivityAct", ""), tellAll}},
    {WS_ActivityAct_DailySign_Ack,
     {changeWith(ofToday), store("ActivityAct.DailySign", "DailySign"), tellAll}},
    {WS_ActivityAct_Tili_Ack, {change, storeMeals, tellAll}},
    {WS_ActivityAct_TiliAdded_Ack, {change, storeMeals, tellAll}},
    {WS_ActivityAct_SerialLogin_Ack, {change, store("ActivityAct.SerialLogin", "SerialLogin"), tellAll}},
    {WS_ActivityAct_CrazyUpgrade_Ack,
     {changeWith(ofLevel), store("ActivityAct.CrazyUpgrade", "CrazyUpgrade"), tellRank, tellAll}},
    {WS_ActivityAct_LoginVip_Ack,
     {change, storeGiven({"VipInfo"}), store("ActivityAct.LoginVip", "LoginVip"), takeBaseInfo, tellAll}},
    {WS_ActivityAct_LoginDiamondAward_Ack,
     {store("ActivityAct.LoginDiamond", "LoginDiamond"), change, tellAll}},
    {WS_ActivityAct_RechargeTotalDaily_Ack, {change, storeRecharge, tellAll}},
    {WS_ActivityAct_RechargeTotalTarget_Ack, {change, storeRecharge, tellAll}},
    {WS_ActivityAct_CrazyAnswerCommit_Ack, {takeQuizProgress, tellQuiz}},
    {WS_ActivityAct_CrazyAnswerGetAward_Ack, {takeQuizProgress, change, tellQuiz, tellAll}},
    {WS_ActivityAct_OnlineAward_Ack, {change, store("ActivityAct.OnlineAward", "OnlineAward"), tellAll}},
    {WS_ActivityAct_RedeemCode_Ack, {change}},
    {WS_ActivityAct_AccountBindAward_Ack, {change, storeOnce, tellAll}},
    {WS_ActivityAct_AppReviewAward_Ack, {change, storeOnce, tellAll}},
    {WS_ActivityAct_FollowOfficialAward_Ack, {change, storeOnce, tellAll}},
    {WS_ActivityAct_CreateRoleAward_Ack, {storeOnce, tellAll, takeFirstAwards}},
};

}  // namespace
