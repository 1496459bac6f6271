/*
 * Carries out what the player does on the map outside of fights: moving, marking a point, going
 * home and gathering. Each request enters the war, checks everything that could refuse it, and
 * only then changes the state, so a refusal costs nothing. Moving and gathering also earn merit
 * and write to the player's log. The answers carry the war's details, so the client sees the new
 * state at once.
 */
#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/WarFighters.h"
#include "localserver/legionwar/WarMap.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/qyWarMapPointTable.h"

// What the player does on the war's map.
namespace {

enum LogText { Moved = 3, Gathered = 4 };

Reply move(const Request& request) {
    LegionWar& war = enterWar(request.role);
    if (const auto refusal = whyNotAct(war)) return *refusal;
    const qyWarNodeRecord* goal = g_WarMapPointTable.getRecord(request.body["PointId"].integer());
    // The null check has to come first, as the client may send any number. Neighbours are judged
    // from ToPoint, the goal of the last move.
    if (!goal || !goal->isNextTo(war.Self.ToPoint)) return EErrorCode::IllegalRequest;
    if (war.Self.ActionPower < goal->actionPowerCost) return EErrorCode::ActionPowerTooLow;
    war.Self.ActionPower -= goal->actionPowerCost;
    // ToPoint names the goal from the moment of leaving, while ArriveTm says when the player gets
    // there. The exchange puts the old point into FromPoint, which turnBack later swaps back.
    war.Self.FromPoint = std::exchange(war.Self.ToPoint, goal->pointId);
    war.Self.ArriveTm = serverTime() + m_kLegionWarBasetable.moveCD;
    // Free roads lead through one's own country, where there is nothing to earn.
    constexpr int kPowerAMerit = 5;
    // Whole fives count: a cost of 12 gives 2 merit, and a cost below 5 gives none and no log
    // entry.
    if (const int merit = goal->actionPowerCost / kPowerAMerit; merit > 0) {
        war.Self.DKP += merit;
        logWar(war.SelfLog, Moved, {goal->pointName.text, merit});
    }
    return toValue(warDetail(request.role));
}

// Needs an office in the legion but no ability to act, so whyNotAct isn't asked.
Reply mark(const Request& request) {
    LegionWar& war = enterWar(request.role);
    const int pointId = request.body["PointId"].integer();
    if (!g_WarMapPointTable.getRecord(pointId)) return EErrorCode::IllegalRequest;
    if (const auto refusal = refusalBelow(request.role, ELegionOffice::Adviser)) return *refusal;
    war.MarkPoint = pointId;
    return toValue(warDetail(request.role));
}

Reply backToCity(const Request& request) {
    LegionWar& war = enterWar(request.role);
    const auto refusal = whyNotAct(war);
    // A beaten player may go home even while whyNotAct refuses; only without a defeat does the
    // refusal stand.
    if (refusal && war.Defeat.PointId == 0) return *refusal;
    goHome(war);
    return withWarDetail(request.role);
}

Reply gather(const Request& request) {
    Role& role = request.role;
    LegionWar& war = enterWar(role);
    if (const auto refusal = whyNotAct(war)) return *refusal;
    WarSelfInfo& own = war.Self;
    const qyWarNodeRecord& point = g_WarMapPointTable.getOrEmpty(own.ToPoint);
    // An unknown point yields an empty record, so it ends here as well.
    if (point.resAwardList.empty() || own.ResGainNum <= 0) return EErrorCode::NothingToGather;
    if (own.ResGainNextTm > serverTime()) return EErrorCode::CoolingDown;

    const int crowd = static_cast<int>(fightersAt(role, own.ToPoint).size());
    // A copy, because the counts are changed below and the table's record serves everyone. The
    // product is cut to a whole number: 15 at a rate of 0.5 gives 7.
    std::vector<Award> output = point.resAwardList;
    for (Award& award : output)
        award.awardCount =
            static_cast<int>(award.awardCount * crowdFactor(m_kLegionWarBasetable.resGainSpeed, crowd));
    giveAwards(role, output);

    const LegionWarSettings::Gathering& pauses = m_kLegionWarBasetable.resGain;
    // Recovery starts only with the first gathering from a full stock, which is why this comes
    // before the count goes down. With a maximum of 5, going from 5 to 4 sets the time, and going
    // from 4 to 3 leaves it running.
    if (own.ResGainNum == own.ResGainMaxNum) own.ResGainRecoverTm = serverTime() + pauses.recoverCD;
    --own.ResGainNum;
    own.ResGainNextTm = serverTime() + pauses.gainCD;
    const int merit = m_kLegionWarBasetable.dkp.resGain;
    own.DKP += merit;
    logWar(war.SelfLog, Gathered, {point.pointName.text, merit});
    return withWarDetail(role);
}

const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_LegionWar_Move_Req, move},
    {MSG_ID::WS_LegionWar_MarkPoint_Req, mark},
    {MSG_ID::WS_LegionWar_BackCity_Req, backToCity},
    {MSG_ID::WS_LegionWar_ResGain_Req, gather},
};

}  // namespace
