#pragma once
#include "battle/BattleTime.h"
#include "battle/qyCombatDefine.h"

class Battle;
class qyHero;

enum ECombatState { CombatState_Invalid, CombatState_Ready, CombatState_Fight, CombatState_Finish };
enum EFightSubState { FightSubState_Fight = 2, FightSubState_NextSection = 3 };

/// Carries a battle from the entrance of its units through waves and rounds to its end.
class qyCombatStateMachine {
public:
    explicit qyCombatStateMachine(Battle& battle) : battle_(battle) {}

    ECombatState getCurrStateId() const { return state_; }
    EFightSubState getSubStateId() const { return subState_; }
    bool isInRounds() const { return state_ == CombatState_Fight && subState_ == FightSubState_Fight; }
    /// Battles that nobody can pause end when their time is up.
    bool hasTimeLimit() const;
    BattleTime getTimeLeft() const;

    void update();
    /// Who dies on the way in isn't waited for.
    bool isEverybodyReady() const;
    /// Brings in the next wave of a side.
    void gotoNextSection(ForceType side);

private:
    void enterReady();
    void enterField(qyHero& hero);
    void updateReady();
    void updateFight();
    /// Waves that are over. True when nothing more can happen in this tick.
    bool checkSections();
    bool isFightOver() const;
    bool isTimeUp() const;
    void endSection(ForceType loser);
    void updateSubState();
    void finish();

    Battle& battle_;
    ECombatState state_ = CombatState_Invalid;
    EFightSubState subState_ = FightSubState_Fight;
    bool labelActived_ = false;
    BattleTime fightSince_{};
    bool roundsStarted_ = false;
};
