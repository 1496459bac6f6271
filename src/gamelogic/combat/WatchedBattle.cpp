/*
 * Plays a battle's rules frame by frame and passes on what they tell. play first lets the opening
 * run its course, and only then lets the pump advance the rules; the field is updated either way.
 * The overrides let CombatShow deal with an event first, where it has a part in it, and then tell
 * the battle screen, the dialogues or the first combat's guide. opening_ and openingLeft_ link the
 * two halves: fightBegan sets them, and awaitsOpening works them off.
 */
#include "gamelogic/combat/WatchedBattle.h"

#include "battle/ECombatType.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/combatTalk.h"
#include "gamelogic/combat/formationBanners.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "protocol/legionwar/Messages.h"

namespace {

constexpr double kHeartBeatSeconds = 5;
constexpr double kBannerSeconds = 1.5;

qyCombatWnd& screen() { return *g_CombatSystem->screen(); }

}  // namespace

// The battle is declared before data_, so it has to be built from the parameter. It also gets this
// object as its listener while the later members aren't ready yet. Only a reference to data is
// kept, so data must outlive the show.
WatchedBattle::WatchedBattle(int sceneId, const qyCombatData& data, const BattleOptions& options)
    : CombatShow(sceneId),
      battle(readAs<BattleInfo>(data.readyAckData["BattleInfo"]), options, *this),
      data_(data) {}

void WatchedBattle::play(double seconds) {
    if (!awaitsOpening(seconds)) {
        keepLegionWarPoint(seconds);
        // Lifts the pause that fightBegan has set, unless the battle has been stopped meanwhile.
        pump.paused = isStopped_;
        pump.frame(seconds);
    }
    update(seconds);
}

void WatchedBattle::setStopped(bool stopped) {
    pump.paused = isStopped_ = stopped;
    setPaused(stopped);
}

// Goes through Banners, Talk, ReadyGo and Over, and returns true while the rules must wait. The
// talk has no time of its own: the next call after it starts the ready effect and takes its
// length. Time runs at the pump's speed, so banners of 1.5 s are gone after 0.75 s at double
// speed. Once Over, each call returns false.
bool WatchedBattle::awaitsOpening(double seconds) {
    if (opening_ == Opening::Talk) {
        opening_ = Opening::ReadyGo;
        openingLeft_ = screen().showReadyStartEffect();
    }
    openingLeft_ -= seconds * pump.speed;
    if (openingLeft_ > 0) return true;
    // waveEntered leaves out wave 1, so a fight whose first section is also its last gets its
    // warning here.
    if (opening_ == Opening::ReadyGo && battle.rightPlayer.isLastSection()) screen().showBossWarning();
    if (opening_ >= Opening::ReadyGo) {
        opening_ = Opening::Over;
        return false;
    }
    opening_ = Opening::Talk;
    startCombatTalk(battle.rightPlayer.getCurSection());
    return true;
}

/// The server gives a contested point to others when the one who fights for it falls silent.
void WatchedBattle::keepLegionWarPoint(double seconds) {
    const bool isBoss = data_.kind.type == COMBAT_TYPE_LEGIONWARBOSS;
    if (!isBoss && data_.kind.type != COMBAT_TYPE_LEGIONBATTLE) return;
    // The countdown runs only in the fight state, as the test before it cuts it off otherwise. It
    // starts at 0, so the first heartbeat goes out at once and the next ones about 5 s apart.
    if (battle.state.getCurrStateId() != CombatState_Fight || (untilHeartBeat_ -= seconds) > 0) return;
    untilHeartBeat_ = kHeartBeatSeconds;
    const Value& ready = data_.readyAckData;
    ask::WS_LegionWar_FightingHeartBeat_Req(
        ready["LegionWarPointDetail"]["PointTipsInfo"]["PointBaseInfo"]["PointId"],
        isBoss ? Value(0) : ready["PlayerId"], isBoss ? ready["BossId"] : Value(0));
}

// ----------------------------------------------------------------------------------- what the rules tell

void WatchedBattle::waveEntered(ForceType side, int wave) {
    CombatShow::waveEntered(side, wave);
    if (wave == 1) return;
    refreshFormationIcons(screen());
    if (side == ForceType::Left) return screen().refreshHeroUIList();
    screen().bossBar.refreshBossHud();
    if (battle.rightPlayer.isLastSection()) screen().showBossWarning();
}

void WatchedBattle::fightBegan() {
    CombatShow::fightBegan();
    pump.paused = true;
    opening_ = Opening::Banners;
    // Without a banner the time is 0, and the next frame goes straight on to the talk.
    openingLeft_ = showFormationEffect(screen()) ? kBannerSeconds : 0;
}

void WatchedBattle::waveStands() {
    CombatShow::waveStands();
    startCombatTalk(battle.rightPlayer.getCurSection());
}

void WatchedBattle::roundDue(int round) { roundCombatTalk(battle.rightPlayer.getCurSection(), round); }

void WatchedBattle::roundBegan(int round) {
    CombatShow::roundBegan(round);
    screen().newRound();
    if (g_FirstCombat.isActive()) g_FirstCombat.onRound(battle.rightPlayer.getCurSection(), round);
}

void WatchedBattle::mpChanged(const qyHero& hero, double change) {
    CombatShow::mpChanged(hero, change);
    // Stays set once a unit of the left side has had full mp, even after the mp is spent;
    // hasForgottenUltimates relies on that.
    couldCast_ |= hero.forceType == ForceType::Left && hero.curMp >= hero.maxMp;
}

void WatchedBattle::darkened(const qyHero& caster, bool splash) {
    CombatShow::darkened(caster, splash);
    // Some darken the field for another skill, too, which nobody asked for.
    hasCast_ |= caster.forceType == ForceType::Left && caster.bigSkill && caster.bigSkill->isActioning();
}

void WatchedBattle::ringShown(const qyHero& attacker, const qyHero& target, BattleTime closes) {
    CombatShow::ringShown(attacker, target, closes);
    screen().combo.showQteFx(target, toSeconds(closes));
}

void WatchedBattle::ringTapped(const qyHero& attacker, EQTEEval grade) {
    CombatShow::ringTapped(attacker, grade);
    screen().combo.showEval(grade);
}

void WatchedBattle::comboCounted(const qyHero&, int blows) { screen().combo.hitShowCombo(blows); }

void WatchedBattle::ballDropped(const EnergyBall& ball) {
    CombatShow::ballDropped(ball);
    screen().spawnEnergyBall(ball);
}

void WatchedBattle::ballGathered(const EnergyBall& ball) {
    CombatShow::ballGathered(ball);
    screen().burstEnergyBall(ball);
}

void WatchedBattle::legendBegan(const qyCombatLegend& legend) {
    CombatShow::legendBegan(legend);
    if (g_FirstCombat.isActive()) screen().showLegendTrigger();
}

void WatchedBattle::legendEnded(const qyCombatLegend& legend) {
    CombatShow::legendEnded(legend);
    if (g_FirstCombat.isActive()) g_FirstCombat.onLegendSkillOver();
}
