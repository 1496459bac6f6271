/*
 * Runs a unit's turn from its opening effects to its end, and lets the ultimate break in when
 * morale is full. roundBegin settles control effects and buffs, gives the round's gains and then
 * has act or actDead choose a skill. That skill stays in curSkill until it stops acting, when
 * endTurn closes the turn; if none was started, roundEnded_ is true at once. checkAndExecBigSkill
 * serves both the turn itself and the automatic ultimate, and replaces the skill that is running.
 */
#include "battle/Battle.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"

// What a unit does with its turn, and its ultimate between turns.

void qyHero::clearRoundFlag() {
    curSkill = nullptr;
    roundEnded_ = false;
}

void qyHero::roundBegin() {
    battle.view.turnBegan(*this);
    qyBuffSystem& buffs = battle.buffs;
    // Rolled before the Qingxing check, so that Qingxing can lift even a Hunmi that has just come
    // from this.
    if (is(EStatus::Hunluan) && battle.dice.isSucceedRate(500))
        buffs.createControlBuff(this, *this, BUFF_TYPE_CONTROL_HUNMI);
    if (is(EStatus::Hunmi) && is(EStatus::Qingxing)) {
        buffs.removeHeroBuffById(*this, BUFF_TYPE_CONTROL_HUNMI);
        buffs.removeHeroBuffById(*this, BUFF_TYPE_MISC_QINGXING);
        battle.view.bubble(*this, ECombatBubble::Qingxing);
    }
    buffs.turnBegins(*this);
    if (!isDie()) newMyRound();

    // Who acts counts the turn after its buffs did, who can't before them.
    const bool acts = !isDie() && !isTurnLost();
    if (!acts) ++accumRoundCount;
    buffs.newHeroRound(*this);
    if (acts) ++accumRoundCount;
    // The buffs may have killed it.
    roundEnded_ = isDie() ? !actDead() : !acts || !act();
}

void qyHero::roundBeginQteNormal() {
    roundEnded_ = false;
    curSkill = skill(0);
    if (curSkill) curSkill->execSkill(true);
}

bool qyHero::isTurnLost() const {
    // Jiaoxie costs the turn but not the ultimate; Chenmo and Fengyin do the reverse.
    return is(EStatus::Hunmi) || is(EStatus::Bingdong) || is(EStatus::GathersWounds) || is(EStatus::Jiaoxie);
}

void qyHero::newMyRound() {
    const int round = battle.round.getCurRound();
    // Buffs that have come and gone may leave a hair of their sum, which would round to a whole point.
    constexpr double kHair = 1e-6;
    // Nothing in round 1, and the loss can't kill. For scale, 0.1 + 0.2 - 0.3 leaves about
    // 5.6e-17, which would heal 1.
    if (std::abs(buffRoundHpAdd) > kHair && round > 1) addHp(nullptr, buffRoundHpAdd, {}, HpRule::KeepsOne);
    battle.buffs.newMyRound(*this);
    tellSkills(ESkillEvent::NewRound, [=](qyBaseSkill& each) { each.newRound(round); });
    // Given before the turn is checked for being lost, so a unit that can't act still gains morale
    // unless addMp refuses.
    addMp(isBigBoss() ? 25 : 20);
}

/// The dead have no turns but what their passives make of them.
bool qyHero::actDead() {
    isDeathAnswered = true;
    execPassiveSkill(EPassiveTriggerType::DeathAttack);
    for (const auto& each : skillList) {
        // If several are acting, the last in the list becomes the one whose end closes the turn.
        if (each->passiveTriggerType == EPassiveTriggerType::DeathAttack && each->isActioning())
            curSkill = each.get();
    }
    battle.buffs.carrierStruck(*this);
    return curSkill != nullptr;
}

bool qyHero::act() {
    // Here the ultimate takes the place of the ordinary skill, and the sequence doesn't advance.
    if (forceType == ForceType::Right && !battle.options.isPvP() && checkAndExecBigSkill()) return true;
    const qyFirstCombatScript& script = battle.firstCombat;
    curSkill = script.isActive() ? skill(script.getAttackSlot()) : nextSequenceSkill();
    if (curSkill) curSkill->execSkill();
    return curSkill != nullptr;
}

qyBaseSkill* qyHero::nextSequenceSkill() {
    if (is(EStatus::Fengyin)) return skill(0);
    if (mySkillSequence_.empty()) return nullptr;
    // Steps on before reading: with three entries, index 2 becomes 0. Under Fengyin the index
    // stands still.
    curSkillSequenceIndex_ = (curSkillSequenceIndex_ + 1) % static_cast<int>(mySkillSequence_.size());
    return skill(mySkillSequence_[static_cast<std::size_t>(curSkillSequenceIndex_)]);
}

void qyHero::endTurn() {
    curSkill->checkHitedTargetPassiveSkill();
    battle.buffs.turnEnds(*this);
    tellSkills(ESkillEvent::TurnEnded, [](qyBaseSkill& each) { each.onTurnEnded(); });
    // Cleared after the hooks, which still find the skill that acted.
    curSkill = nullptr;
    roundEnded_ = true;
    battle.clock.stir();
}

bool qyHero::isKeptFromUltimate() const {
    static const StatusSet any = (EStatus::Chenmo | EStatus::Hunmi) | (EStatus::Bingdong | EStatus::Fengyin) |
                                 (EStatus::GathersWounds | EStatus::Linghun) |
                                 (EStatus::Daocaoren | EStatus::Liufang);
    return isAny(any);
}

bool qyHero::isReadyForUltimate() const {
    if (curMp < maxMp || isDie() || !bigSkill || isKeptFromUltimate()) return false;
    if (!battle.isInRounds() || battle.qte.isRunning()) return false;
    // With all foes dead the morale is kept.
    return !battle.getCombatPlayer(getFlipForceType(forceType)).isAllDied();
}

bool qyHero::checkAndExecBigSkill() {
    if (battle.isLegendActing() || !isReadyForUltimate()) return false;

    if (curSkill) curSkill->immediatelyEnd();
    // Spent before the skill runs, so morale gained during the ultimate counts towards the next
    // one.
    battle.view.mpChanged(*this, -std::exchange(curMp, 0));
    curSkill = bigSkill;
    const HeroList targets = bigSkill->targetList;
    bigSkill->execSkill();
    if (bigSkill->isActioning()) return true;
    // With nobody to strike it is over at once, and what still plays of it keeps its targets.
    bigSkill->targetList = targets;
    battle.clock.stir();
    return true;
}

bool qyHero::checkAutoBigSkill() {
    if (!isMpFull() || isDie()) return false;
    // Outside PvP the right side isn't served here; it uses its ultimate in act.
    const bool isAllowed =
        battle.options.isPvP() || (forceType == ForceType::Left && battle.options.autoCombat);
    return isAllowed && battle.clock.passed(kBeforeUltimate, mpFullSince_) && checkAndExecBigSkill();
}
