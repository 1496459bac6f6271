#pragma once
#include "battle/BattleView.h"
#include "gamecore/show/qyCombatBubble.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamecore/show/qyDarkNode.h"
#include "gamecore/show/qyEffectSystem.h"
#include "gamecore/show/qyHeroView.h"

class qyCombatPreLoad;
class qyLegendDarkNode;

/// What a battle looks and sounds like: it watches the rules and draws on the battlefield. Nothing here
/// decides anything.
///
/// Make it, make the battle with it as its view, put `scene` on the screen and call `update` after the rules
/// in every frame. With the show everything it drew is gone.
class CombatShow : public BattleView {
public:
    explicit CombatShow(int sceneId);
    ~CombatShow() override;

    const std::shared_ptr<qyCombatScene> scene;
    qyCameraShake cameraShake;

    /// Real seconds.
    void update(double seconds);
    /// Everything on the field stands still.
    void setPaused(bool paused) { scene->setFrozen(paused); }
    void hideHeros();
    qyHeroView* viewOf(const qyHero& hero) const;

    // What the rules tell.
    void waveEntered(ForceType side, int wave) override;
    void struck(const Hit& hit) override;
    void hpChanged(const qyHero& hero, double change, const HpShow& show) override;
    void cured(const qyHero& healer, const qyHero& target) override;
    void buffAdded(const qyBaseBuff& buff) override;
    void buffFlared(const qyBaseBuff&, std::string_view sequence) override;
    void died(const qyHero& hero) override;
    void revived(const qyHero& hero) override;
    void finished() override;
    void strikeDue(const qyHero& hero, BattleTime after) override;
    void animated(const qyHero& hero, std::string_view sequence, bool loop) override;
    void replayed(const qyHero& hero, std::string_view sequence, const Playback& how) override;
    void skillBegan(const qyBaseSkill& skill) override;
    void skillNamed(const qyBaseSkill& skill) override;
    void bubble(const qyHero& hero, ECombatBubble kind) override;
    void effect(const qyHero& hero, int effectId, BattleTime delay, const Playback& how = {}) override;
    void groundEffect(const qyHero& by, ForceType facing, CombatPos place, int effectId,
                      const Playback& how = {}) override;
    void slotMarked(ForceType side, int slot, std::string_view path, std::string_view animation,
                    bool loop) override;
    void effectRemoved(const qyHero& hero, int effectId) override;
    void missile(const qyHero& from, const qyHero& to, const qyBaseSkill& skill, BattleTime flight) override;
    void missileAt(const qyBaseSkill& skill, CombatPos from, CombatPos to, BattleTime flight) override;
    void sound(std::string_view path) override;
    void moved(const qyHero& hero, CombatPos to, BattleTime duration) override;
    void lunged(const qyHero& hero, CombatPos to, BattleTime duration) override;
    void entered(const qyHero& hero, BattleTime duration) override;
    void darkened(const qyHero& caster, bool splash) override;
    void lifted(const qyHero& target) override;
    void lightened() override;
    void frozen(const qyHero& hero, bool still) override;
    void ringShown(const qyHero& attacker, const qyHero& target, BattleTime closes) override;
    void ringTapped(const qyHero& attacker, EQTEEval grade) override;
    void jolted(const qyHero& hero, int effectId) override;
    void legendBegan(const qyCombatLegend& legend) override;
    void legendEnded(const qyCombatLegend& legend) override;
    void ballGathered(const EnergyBall& ball) override;

private:
    std::shared_ptr<qyHeroView> find(const qyHero& hero) const;
    /// False when it doesn't move the unit.
    bool showBlow(qyHeroView& target, int effectId, bool isHard);
    void showHeavyBlow(qyHeroView& target, int attackerAvatar);
    void endComboDarkness();

    qyCombatBubble bubbles_;
    qyEffectSystem effects_;
    qyDarkNode darkness_;
    qyLegendDarkNode& legendDarkness_;
    qyCombatPreLoad& preload_;
    std::vector<std::shared_ptr<qyHeroView>> heros_;
    /// What lies on the slots of the sides.
    std::map<std::pair<ForceType, int>, engine::Skeleton*> marks_;
    /// Whose first ring has darkened the field.
    const qyHero* darkForCombo_ = nullptr;
    /// From the start of the next animation to its blow.
    double strikeAfter_ = 0;
};
