#pragma once

class Battle;
class qyHero;

/// The enemy that the player wants struck first. After each pick the choice is locked for three rounds.
class qyCombatFocus {
public:
    explicit qyCombatFocus(Battle& battle) : battle_(battle) {}

    /// Rounds until the player may choose again.
    int getCountdown() const { return cdRound_; }
    qyHero* getTarget() const { return target_; }
    /// False while locked, and for the target that it is already.
    bool setTarget(qyHero& hero);
    void clearTarget() { target_ = nullptr; }
    void heroDied(const qyHero& hero) {
        if (target_ == &hero) clearTarget();
    }
    void newRound() {
        if (cdRound_ > 0) --cdRound_;
    }

private:
    Battle& battle_;
    int cdRound_ = 0;
    qyHero* target_ = nullptr;
};
