#pragma once
#include "battle/BattlePump.h"
#include "gamecore/show/CombatShow.h"

class qyCombatData;

/// A battle that the player watches: the rules, played in the screen's frames and drawn on the field. What
/// they tell beyond the field goes to the battle screen and the dialogues.
class WatchedBattle final : public CombatShow {
public:
    WatchedBattle(int sceneId, const qyCombatData& data, const BattleOptions& options);

    Battle battle;
    BattlePump pump{battle};

    /// One frame; real seconds.
    void play(double seconds);
    /// Rules and field stand still.
    void setStopped(bool stopped);
    bool isStopped() const { return isStopped_; }
    /// The left side could have cast an ultimate, and cast none.
    bool hasForgottenUltimates() const { return couldCast_ && !hasCast_; }

    void waveEntered(ForceType side, int wave) override;
    void fightBegan() override;
    void waveStands() override;
    void roundDue(int round) override;
    void roundBegan(int round) override;
    void mpChanged(const qyHero& hero, double change) override;
    void darkened(const qyHero& caster, bool splash) override;
    void ringShown(const qyHero& attacker, const qyHero& target, BattleTime closes) override;
    void ringTapped(const qyHero& attacker, EQTEEval grade) override;
    void comboCounted(const qyHero& attacker, int blows) override;
    void ballDropped(const EnergyBall& ball) override;
    void ballGathered(const EnergyBall& ball) override;
    void legendBegan(const qyCombatLegend& legend) override;
    void legendEnded(const qyCombatLegend& legend) override;

private:
    /// What opens a fight, in this order, while the rules wait.
    enum class Opening { Banners, Talk, ReadyGo, Over };
    bool awaitsOpening(double seconds);
    void keepLegionWarPoint(double seconds);

    const qyCombatData& data_;
    bool isStopped_ = false;
    bool couldCast_ = false, hasCast_ = false;
    Opening opening_ = Opening::Over;
    double openingLeft_ = 0;
    double untilHeartBeat_ = 0;
};
