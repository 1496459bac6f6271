#include "gamelogic/combat/WatchedBattle.h"

#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

constexpr double kHeartBeatSeconds = 5;

qyCombatWnd& screen() { return *g_CombatSystem->screen(); }

}  // namespace

WatchedBattle::WatchedBattle(int sceneId, const qyCombatData& data, const BattleOptions& options)
    : CombatShow(sceneId),
      battle(readAs<BattleInfo>(data.readyAckData["BattleInfo"]), options, *this),
      data_(data) {}

void WatchedBattle::play(double seconds) {
    if (!awaitsReadyGo(seconds)) {
        keepLegionWarPoint(seconds);
        pump.frame(seconds);
    }
    update(seconds);
}

void WatchedBattle::setStopped(bool stopped) {
    pump.paused = stopped;
    setPaused(stopped);
}

bool WatchedBattle::awaitsReadyGo(double seconds) {
    if (std::exchange(isReadyGoDue_, false)) readyGoLeft_ = screen().showReadyStartEffect();
    readyGoLeft_ -= seconds * pump.speed;
    return readyGoLeft_ > 0;
}

/// The server gives a contested point to others when the one who fights for it falls silent.
void WatchedBattle::keepLegionWarPoint(double seconds) {
    const bool isBoss = data_.kind.type == COMBAT_TYPE_LEGIONWARBOSS;
    if (!isBoss && data_.kind.type != COMBAT_TYPE_LEGIONBATTLE) return;
    if (battle.state.getCurrStateId() != CombatState_Fight || (untilHeartBeat_ -= seconds) > 0) return;
    untilHeartBeat_ = kHeartBeatSeconds;
    const Value& ready = data_.readyAckData;
    g_WsMsgHandler->WS_LegionWar_FightingHeartBeat_Req(
        ready["LegionWarPointDetail"]["PointTipsInfo"]["PointBaseInfo"]["PointId"],
        isBoss ? Value(0) : ready["PlayerId"], isBoss ? ready["BossId"] : Value(0));
}

// ----------------------------------------------------------------------------------- what the rules tell

void WatchedBattle::waveEntered(ForceType side, int wave) {
    CombatShow::waveEntered(side, wave);
    if (wave == 1) return;
    if (side == ForceType::Left)
        screen().refreshHeroUIList();
    else if (battle.rightPlayer.isLastSection())
        screen().showBossWarning();
}

void WatchedBattle::fightBegan() {
    CombatShow::fightBegan();
    isReadyGoDue_ = true;
    startCombatTalk(battle.rightPlayer.getCurSection());
}

void WatchedBattle::waveStands() {
    CombatShow::waveStands();
    startCombatTalk(battle.rightPlayer.getCurSection());
}

void WatchedBattle::roundBegan(int round) {
    CombatShow::roundBegan(round);
    screen().newRound();
    if (round > 1 && round <= battle.round.maxRound)
        g_MainScene->roundCombatTalk(battle.rightPlayer.getCurSection(), round);
}

void WatchedBattle::ballDropped(const EnergyBall& ball) {
    CombatShow::ballDropped(ball);
    screen().spawnEnergyBall(ball);
}

void WatchedBattle::ballGathered(const EnergyBall& ball) {
    CombatShow::ballGathered(ball);
    screen().burstEnergyBall(ball);
}
