#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/net/Acks.h"
#include "platform/Log.h"

// The answers that start a battle and those that settle it, for all kinds. A feature that keeps more of them,
// a rank or a conquered place, adds a step to its rows.
namespace {

using enum qyGameEvent;
using Steps = std::vector<AckStep>;

/// Takes all the steps, or none.
AckStep onlyIf(bool (*holds)(const Answer&), Steps steps) {
    return [holds, steps = std::move(steps)](const Answer& answer) {
        if (!holds(answer)) return;
        for (const AckStep& step : steps) step(answer);
    };
}

// --- starts -----------------------------------------------------------------------------------------------

/// Nothing of an answer counts while a battle is on the screen, or when its record isn't the server's.
AckStep verified(Steps steps) {
    return onlyIf([](const Answer& answer) { return g_CombatSystem && g_CombatSystem->accepts(answer.data); },
                  std::move(steps));
}

/// The player may have looked at another line-up meanwhile.
void goWhereAsked() {
    const Value& place = askedFrom();
    if (!place.has("scene")) return;
    g_CombatSystem->combatSceneId = place["scene"].integer();
    g_CombatSystem->combatTalkId = place["talk"].integer();
}

AckStep start(void (qyCombatSystem::*kind)(const Value&)) {
    return [kind](const Answer& answer) {
        goWhereAsked();
        (*g_CombatSystem.*kind)(answer.data);
    };
}

void startChallenge(const Answer& answer) {
    if (g_WsMsgHandler->lastCall(MSG_ID::WS_Common_FightStart_Req)["arenaCommon"].truth())
        g_CombatSystem->startArenaCommonBattle(answer.data);
    else
        g_CombatSystem->startChatBattle(answer.data);
}

void startCrossServerChallenge(const Answer& answer) {
    const Value& asked = g_WsMsgHandler->lastCall(MSG_ID::WS_CrossServer_CommonFightStart_Req);
    g_CombatSystem->startCSCommonBattle(answer.data, asked["kind"].integer());
}

void takeTrial(const Answer& answer) { g_Self->kHeroTrialHandler->updateTrialInfo(answer.data["TrialInfo"]); }
void takeArenaStart(const Answer& answer) {
    g_Self->kArenaHandler->updateArenaBaseInfoData(answer.data["ArenaBaseInfo"]);
    g_Self->kArenaHandler->updateArenaCombatInfoData(answer.data["ArenaCombatInfo"]);
}

/// The match window shows both players before it begins the battle.
void keepForMatch(const Answer& answer) { g_Self->kCrossServerHandler->matchFightData = answer.msg; }
AckStep tellOutsideBattles(qyGameEvent event) {
    return onlyIf([](const Answer&) { return g_CombatSystem && !g_CombatSystem->isFighting(); },
                  {tell(event)});
}

void takeWarDetails(const Answer& answer) {
    g_Self->kLegionWarHandler->updateLegionWarDetail(answer.data["LegionWarDetail"]);
    g_Self->kLegionWarHandler->updateLegionWarPointDetail(answer.data["LegionWarPointDetail"]);
}

/// In the legions' war it is the battlefield that begins the battle.
void handToBattlefield(const Answer& answer, bool isAgainstBoss) {
    qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
    war.warFightStartAckData = isAgainstBoss ? Value() : answer.data;
    war.warFightBossStartAckData = isAgainstBoss ? answer.data : Value();
    takeWarDetails(answer);
    g_GameEventMgr->sendEvent(isAgainstBoss ? Event_War_FightBossStart_Ack : Event_LegionWar_FightStart_Ack);
}
void takeWarBossFight(const Answer& answer) { handToBattlefield(answer, true); }
/// Whoever attacks at a point may meet its boss.
void takeWarFight(const Answer& answer) { handToBattlefield(answer, answer.data["BossId"].integer() != 0); }

const Acks starts = {
    {MSG_ID::WS_GameLevel_FightStart_Ack,
     {verified({hide("qyGuideWnd"), change, start(&qyCombatSystem::startLevelBattle),
                tell(Event_LevelBattleReady_Ack)})}},
    {MSG_ID::WS_Trial_FightStart_Ack,
     {verified({takeTrial, start(&qyCombatSystem::startTrial), tell(Event_Trial_FightStart_Ack)})}},
    {MSG_ID::WS_Pata_FightStart_Ack,
     {verified({start(&qyCombatSystem::startPataBattle), tell(Event_PataFight_Ack)})}},
    {MSG_ID::WS_Bgz_FightStart_Ack,
     {verified({start(&qyCombatSystem::startYuanzhengBattle), tell(Event_YuanzhengFight_Ack)})}},

    {MSG_ID::WS_FriendsBoss_FightStart_Ack,
     {verified({start(&qyCombatSystem::startFriendBossBattle), tell(Event_FriendFight_Ack)})}},
    {MSG_ID::WS_LegionBoss_StartFight_Ack,
     {verified({start(&qyCombatSystem::startLegionBossBattle), tell(Event_LegionBossFight_Ack)})}},
    {MSG_ID::WS_WorldBoss_StartFight_Ack,
     {verified({change, start(&qyCombatSystem::startWorldBossBattle), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_ActivityGm_ForceFightStart_Ack,
     {verified({start(&qyCombatSystem::startTimeForceBattle), tell(Event_LevelBattleReady_Ack)})}},

    {MSG_ID::WS_Arena_FightStart_Ack,
     {verified({takeArenaStart, start(&qyCombatSystem::startArenaBattle), tell(Event_Update_Arena),
                tell(Event_ArenaFight_Ack)})}},
    {MSG_ID::WS_Common_FightStart_Ack, {verified({startChallenge, tell(Event_ChatFight_Ack)})}},
    {MSG_ID::WS_Friends_FightStart_Ack,
     {verified({start(&qyCombatSystem::startFriendBattle), tell(Event_FriendFight_Ack)})}},
    {MSG_ID::WS_WorldRes_FightStart_Ack,
     {verified({change, start(&qyCombatSystem::startWorldResInfoBattle), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_WorldSpe_HCFightStart_Ack,
     {verified({start(&qyCombatSystem::startHorseBattle), tell(Event_WorldHorseFight_Ack)})}},
    {MSG_ID::WS_MineWar_FightStart_Ack,
     {verified({start(&qyCombatSystem::startMineCrossBattle), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_LegionWar_FightStart_Ack, {verified({takeWarFight})}},
    {MSG_ID::WS_LegionWar_BossFightStart_Ack, {verified({takeWarBossFight})}},

    {MSG_ID::WS_MineWar_CrossServerFightStart_Ack,
     {verified({start(&qyCombatSystem::startServerMineCrossBattle), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_CrossServer_MatchFightStart_Ack, {keepForMatch, tellOutsideBattles(Event_CSMatchStart_Ack)}},
    {MSG_ID::WS_CrossServer_DanRaceFightStart_Ack,
     {keepForMatch, tellOutsideBattles(Event_CSDanRaceStart_Ack)}},
    {MSG_ID::WS_CrossServer_CombatFightStart_Ack,
     {verified({start(&qyCombatSystem::startCSCombatBattle), tell(Event_CSFightStart_Ack)})}},
    {MSG_ID::WS_CrossServer_LadderFightStart_Ack,
     {verified({start(&qyCombatSystem::startCSLadderBattle), tell(Event_CSFightStart_Ack)})}},
    {MSG_ID::WS_CrossServer_CommonFightStart_Ack,
     {verified({startCrossServerChallenge, tell(Event_CSFightStart_Ack)})}},
};

// --- results ----------------------------------------------------------------------------------------------

bool followsBattle(const Answer&) { return g_CombatSystem && g_CombatSystem->combatData; }

bool hasGrade(const Answer& answer) {
    if (answer.data["Result"].isNumber()) return followsBattle(answer);
    platform::logWarning("A battle's result came without a grade");
    return false;
}

/// An answer without the server's grade is none: the report goes out again.
AckStep graded(Steps steps) { return onlyIf(hasGrade, std::move(steps)); }
/// For bosses, against which the damage counts and nobody loses.
AckStep ungraded(Steps steps) { return onlyIf(followsBattle, std::move(steps)); }

void settleAs(EBattleResult grade, const Answer& answer) {
    g_CombatSystem->combatData->setBalanceAwards(answer.data, grade, answer.data["AwardList"]);
}
void settle(const Answer& answer) { settleAs(readAs<EBattleResult>(answer.data["Result"]), answer); }
void settleAsWon(const Answer& answer) { settleAs(EBattleResult::Win1, answer); }

/// What a fight against others brings is left to the result window: told before, it would give that away.
void changeAndSettle(const Answer& answer) {
    const std::vector<Award> gains = g_Self->kDataChange->take(answer.msg);
    settle(answer);
    g_CombatSystem->combatData->awardList = toValue(gains);
}

void tellRank(int before, int now) {
    constexpr int kRisen = 22210;
    if (before > 0 && now > 0 && now < before)
        g_CombatSystem->combatData->outcome = formatText(kRisen, before, now);
}

void settleArena(const Answer& answer) {
    changeAndSettle(answer);
    for (const Award& gain : readAwards(g_CombatSystem->combatData->awardList))
        if (gain.awardType == ECommonAwardType::Arena)
            g_CombatSystem->combatData->awardRank = gain.awardCount;
    const qyArenaHandler& arena = *g_Self->kArenaHandler;
    if (arena.ArenaBaseInfo) tellRank(arena.oldRank, arena.ArenaBaseInfo->Rank);
}

void takeArena(const Answer& answer) {
    qyArenaHandler& arena = *g_Self->kArenaHandler;
    arena.IsBestRank = answer.data["IsBestRank"].integer();
    arena.updateAwardListData(answer.data["AwardList"]);
    arena.updateArenaInfoData(answer.data["ArenaInfo"]);
}
void takeChapter(const Answer& answer) {
    g_Self->kWarPathHandler->updateForceDetail(answer.data["ForceId"].integer(), answer.data["ForceDetail"]);
}
void takeTower(const Answer& answer) { g_Self->kPataHandler->updateParts(answer.data); }
/// More stars make more of a level's score.
void takeExpedition(const Answer& answer) {
    constexpr int kScore = 24311;
    qyYuanzhengHandler& expedition = *g_Self->kYuanzhengHandler;
    const int before = expedition.info().TotalScore;
    expedition.updateYuanzhengInfo(answer.data["BgzInfo"]);
    if (const int score = expedition.info().TotalScore - before; score > 0)
        g_CombatSystem->combatData->outcome = formatText(kScore, score);
}
void takeGod(const Answer& answer) { g_Self->kGodHandler->updateGodInfo(answer.data["GodInfo"]); }
void takeNewGod(const Answer& answer) { g_Self->kGodHandler->updateGodInfo(answer.data["GodInfo"], true); }
void takeFriendsBoss(const Answer& answer) { g_Self->kFriendHandler->curBossInfo = answer.data["BossInfo"]; }
void takeLegionBosses(const Answer& answer) {
    g_Self->kLegionHandler->updateLegionBossInfoAndBase(answer.data);
}
void takeWorldBoss(const Answer& answer) {
    g_Self->kWorldHandler->updateWorldBossInfo(answer.data["BossInfo"]);
    g_Self->kWorldHandler->updateWorldBossSelfInfo(answer.data["SelfInfo"]);
    g_Self->kWorldHandler->updateWorldBossBuffList(answer.data["BuffList"]);
}
/// A beaten resource point is the player's from now on.
void takeWorldNode(const Answer& answer) {
    const Value& node = answer.data["WorldHoldNode"];
    if (!node.isRecord() || readAs<EBattleResult>(answer.data["Result"]) < EBattleResult::Win1) return;
    g_Self->kWorldHandler->delNodeFromViewNodeList(answer.data["NodeId"].integer());
    g_Self->kWorldHandler->updateWorldHoldNode(node);
    g_GameEventMgr->sendEvent(Event_UpdateNodeInfo);
}
void takeHorseCars(const Answer& answer) {
    g_Self->kWorldHandler->updateWorldHorseCarInfo(answer.data["HorseCarList"]);
}
void takeMines(const Answer& answer) {
    g_Self->kMineCrossHandler->updatePointData(answer.data["MineWarPointTipsInfo"]);
    g_Self->kMineCrossHandler->updateMineWarData(answer.data["MineWarData"]);
}
void takeRaidedMines(const Answer& answer) {
    g_Self->kMineCrossHandler->updateMineWarData(answer.data["MineWarData"]);
    g_Self->kMineCrossHandler->updateMineWarServerData(answer.data["TargetServerMapInfo"]);
}
void takeDispute(const Answer& answer) {
    constexpr int kPrestige = 10064;
    g_Self->kLegionDisputeHandler->updateLegionDisputeDetail(answer.data["LegionDisputeDetail"]);
    g_CombatSystem->combatData->outcome = formatText(kPrestige, answer.data["Prestige"].integer());
}
void takeBossDamage(const Answer& answer) {
    g_Self->kLegionWarHandler->HurtHp = answer.data["HurtHp"].number();
}
void refreshCampaignMark(const Answer&) { g_Self->kRedPointHandler->refresh(ERedPointType::GameLevel); }

const AckStep keepStatistics = store("balanceData", "ResultInfo");

void takeContest(const Answer& answer) {
    g_Self->kCrossServerHandler->updateSelfDetail(answer.data["CrossServerSelfDetail"]);
}
/// The ladder tells more of it when the player is back.
void announceNewPlace(const Answer&) {
    qyCrossServerHandler& contest = *g_Self->kCrossServerHandler;
    contest.showResult = ECSResult::Ladder;
    tellRank(contest.oldLadderRank, contest.detail().SelfAchieveInfo.LadderRank);
}
void tellScore(const Answer& answer) {
    constexpr int kGained = 10047, kLost = 10048, kSame = 10049;
    const int score = answer.data["Score"].integer();
    const int text = score > 0 ? kGained : score < 0 ? kLost : kSame;
    g_CombatSystem->combatData->outcome = formatText(text, std::abs(score));
}
const AckStep settleContest =
    graded({takeContest, changeAndSettle, keepStatistics, tell(Event_ArenaFightResultSyn_Ack),
            storeEach({"OfficeBaseInfo", "CrossServerBaseInfo"}), tell(Event_Office_Ack)});
const AckStep settleForScore = graded({settleContest, tellScore});

const Acks results = {
    {MSG_ID::WS_GameLevel_FightResult_Ack,
     {graded({changeShowingHeroes, takeChapter, takeNewGod, settle, takeBaseInfo, storeEach({"TeamHire"}),
              tell(Event_LevelBattleResultSyn_Ack), refreshCampaignMark})}},
    {MSG_ID::WS_Trial_FightResult_Ack,
     {graded(
         {takeTrial, changeShowingHeroes, takeGod, settle, takeBaseInfo, tell(Event_Trial_FightResultAck)})}},
    {MSG_ID::WS_Pata_FightResult_Ack,
     {graded({takeTower, changeShowingHeroes, takeGod, settle, tell(Event_Pata_FightResult_Ack)})}},
    {MSG_ID::WS_Bgz_FightResult_Ack,
     {graded({takeExpedition, changeAndSettle, takeGod, takeBaseInfo, tell(Event_Yuanzheng_FightResult_Ack),
              tell(Event_Bgz_RefreshInfo_Ack)})}},

    {MSG_ID::WS_FriendsBoss_FightResult_Ack,
     {ungraded({changeShowingHeroes, takeFriendsBoss, settle, tell(Event_FriendBossFightResultSyn_Ack)})}},
    {MSG_ID::WS_LegionBoss_FightResult_Ack,
     {ungraded(
         {changeShowingHeroes, settleAsWon, takeLegionBosses, tell(Event_LegionBossFightResultSyn_Ack)})}},
    {MSG_ID::WS_WorldBoss_FightResult_Ack,
     {ungraded({changeShowingHeroes, settleAsWon, takeWorldBoss, tell(Event_WorldBossFightResult_Ack)})}},
    {MSG_ID::WS_ActivityGm_ForceFightResult_Ack,
     {ungraded({settleAsWon, storeGiven({"ActivityGm.LimitTimeForce"}), changeShowingHeroes,
                tell(Event_GmForceBossFightResult_Ack)})}},
    {MSG_ID::WS_LegionWar_BossFightResult_Ack,
     {ungraded(
         {takeWarDetails, takeBossDamage, changeShowingHeroes, settle, tell(Event_LegionWar_Boss_Ack)})}},

    {MSG_ID::WS_Arena_FightResult_Ack,
     {graded({takeArena, settleArena, keepStatistics, tell(Event_Update_Arena),
              tell(Event_ArenaFightResultSyn_Ack)})}},
    {MSG_ID::WS_Common_FightResult_Ack, {graded({changeAndSettle, tell(Event_ChatFightResultSyn_Ack)})}},
    {MSG_ID::WS_Friends_FightResult_Ack, {graded({changeAndSettle, tell(Event_FriendFightResultSyn_Ack)})}},
    {MSG_ID::WS_WorldRes_FightResult_Ack,
     {graded({takeWorldNode, takeGod, settle, tell(Event_WorldRes_FightResult_Ack)})}},
    {MSG_ID::WS_WorldSpe_HCFightResult_Ack,
     {graded({changeShowingHeroes, takeGod, takeHorseCars, tell(Event_UpdateSpecialInfo), settle,
              tell(Event_WorldHorse_FightResult_Ack)})}},
    {MSG_ID::WS_MineWar_FightResult_Ack,
     {graded({keepStatistics, takeMines, changeAndSettle, tell(Event_MineCross_FightResult_Ack)})}},
    {MSG_ID::WS_LegionWar_FightResult_Ack,
     {graded({takeWarDetails, changeAndSettle, tell(Event_LegionWar_FightResult_Ack)})}},
    {MSG_ID::WS_LegionDispute_FightResult_Ack,
     {graded({takeDispute, changeAndSettle, tell(Event_LegionDispute_FightResult_Ack)})}},

    {MSG_ID::WS_MineWar_CrossServerFightResult_Ack,
     {graded(
         {keepStatistics, takeRaidedMines, changeAndSettle, tell(Event_ServerMineCross_FightResult_Ack)})}},
    {MSG_ID::WS_CrossServer_MatchFightResult_Ack, {settleForScore}},
    {MSG_ID::WS_CrossServer_CombatFightResult_Ack, {settleForScore}},
    {MSG_ID::WS_CrossServer_DanRaceFightResult_Ack, {settleContest}},
    {MSG_ID::WS_CrossServer_LadderFightResult_Ack, {graded({settleContest, announceNewPlace})}},
    {MSG_ID::WS_CrossServer_CommonFightResult_Ack,
     {graded({changeAndSettle, tell(Event_ArenaFightResultSyn_Ack)})}},
};

}  // namespace
