/*
 * Describes expedition battles to the combat system: the requests that start and settle one, the
 * steps that follow each answer, and the line-up mode that precedes it. The score is noted when a
 * battle starts, and the result's answer compares the new total with it to word the outcome.
 */
#include "battle/ECombatType.h"
#include "gamecore/player/expedition/Events.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "protocol/expedition/Messages.h"

// The expedition.
namespace {

using namespace qyGameEvent;

const CombatKind kExpedition{
    .type = COMBAT_TYPE_YUANZHENG,
    .startRequest = MSG_ID::WS_Bgz_FightStart_Req,
    .resultRequest = MSG_ID::WS_Bgz_FightResult_Req,
};
const CombatKinds known = {&kExpedition};

qyYuanzhengHandler& expedition() { return *g_Self->kYuanzhengHandler; }

/// The game login after a broken line may tell the new one before the result does.
void noteScore(const Answer&) { expedition().scoreBefore = expedition().info().TotalScore; }

/// More stars make more of a level's score.
void takeExpedition(const Answer& answer) {
    constexpr int kScore = 24311;
    expedition().updateYuanzhengInfo(answer.data["BgzInfo"]);
    // The total was updated just above, so the difference is this battle's gain: 120 before and
    // 150 now give 30. Without a gain the outcome text stays as it was.
    if (const int score = expedition().info().TotalScore - expedition().scoreBefore; score > 0)
        g_CombatSystem->combatData->outcome = formatText(kScore, score);
}

// noteScore has to run at the start, since the result's takeExpedition relies on scoreBefore. That
// step in turn stands ahead of both events, so that listeners find the new run in the handler.
const Acks answers = {
    {MSG_ID::WS_Bgz_FightStart_Ack,
     {verified({begins(kExpedition), noteScore, tell(Event_YuanzhengFight_Ack)})}},
    {MSG_ID::WS_Bgz_FightResult_Ack,
     {graded({takeExpedition, changeAndSettle, takeGod, takeBaseInfo, tell(Event_Yuanzheng_FightResult_Ack),
              tell(Event_Bgz_RefreshInfo_Ack)})}},
};

// The first lambda starts the fight at the challenge's level, and the second shows the expedition
// window.
const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_YUANZHENG, otherPlayer, on<COMBAT_SCENE_YUANZHENG>,
     [](const Challenge& c) { ask::WS_Bgz_FightStart_Req(c.currBtnIndex); },
     [](const Challenge&) { showYuanZhengWnd(); }},
};

}  // namespace

void qyCombatSystem::startYuanzhengBattle(const Value& ready) { start(kExpedition, ready); }
