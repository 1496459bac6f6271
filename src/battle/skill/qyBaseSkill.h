#pragma once
#include "battle/BattleView.h"
#include "battle/HeroList.h"
#include "battle/Hit.h"
#include "battle/Recycled.h"
#include "battle/qyCombatDefine.h"
#include "battle/skill/CastEnding.h"
#include "battle/skill/SkillEvents.h"
#include "battle/skill/qySkillDefine.h"
#include "tables/hero/qyHeroSkillTable.h"

class Battle;
class Cast;
class qyBuffSystem;

/// One skill of one unit, for the whole battle.
///
/// A skill sets its fields in `initMy` and lays out its cast in `action`, one line a step:
///
///     class qyDaobing_1 final : public qyBaseSkill {
///         void initMy() override {
///             aimAt(ESideType::Enemy, ETargetType::Default);
///             damageRatio = 3;
///         }
///         void action(Cast& cast) override {
///             cast.aim().opening().charge().rise().at(27_f).strike().rest().undark().retreat().finish();
///         }
///     };
class qyBaseSkill : public Recycled {
public:
    qyBaseSkill();
    qyBaseSkill(const qyBaseSkill&) = delete;
    virtual ~qyBaseSkill() = default;

    // What the rules ask all the time stands first, side by side.
    qyHero* hero = nullptr;
    const qyHeroSkillRecord* skillRecord = nullptr;
    int skillId = 0;
    /// 0 normal attack, 1 ultimate, 2 second active skill, 3 and 4 passives.
    int skillSeqIndex = 0;

private:
    bool actioning_ = false;
    bool isQteRedo_ = false;
    /// Since it last took aim or went home.
    bool hasStruck_ = false;
    /// It was cast for its morale, and nobody has heard of its end yet.
    bool owesUltimateEnd_ = false;

public:
    /// What it has an answer to: not much for most skills, which aren't told of the rest.
    SkillEvents hears = SkillEvents{}.set();

    // What `initMy` sets.
    ESideType sideType{};
    ETargetType targetType{};
    ESubTargetType subTargetType{};
    EPassiveTriggerType passiveTriggerType{};
    /// The animation of the cast, and how long it lasts; 0 for the animation's own length.
    std::string_view sequenceName;
    BattleTime skillDurationTime{};
    /// When the generic attacks hit, counted from the start of the animation.
    BattleTime hitFrame{};
    double damageRatio = 1;
    /// Into how many hits the damage is split.
    int damageSectionCount = 1;
    EPathType missilePathType = EPathType::Line;
    /// The lower of the target's two defences counts.
    bool weakDefendFormula = false;

    // The cast that runs.
    HeroList targetList;
    HeroList hitedTargetList;
    int thisRoundHitCount = 0;
    bool mustViolent = false;
    /// What its own hits have come to since it was last laid out.
    bool hasKilled = false;
    double damageDealt = 0;
    /// For skills that act once in a battle (`isFirstTime`).
    bool triggered = false;
    /// The skill in whose turn this one acts: itself, or a sibling that handed over.
    qyBaseSkill* srcSkill = this;

    virtual void initMy() {}
    virtual void action(Cast&) {}
    /// Whom it aims at: by its fields, or by a rule of its own, whose choice passes through `heeding`.
    virtual HeroList chooseTargets();
    /// Steps that it puts into a sibling's cast (`Cast::weave`).
    virtual void actionEx(Cast&) {}

    // What its hits do. The damage is already done.
    /// For each target that took damage.
    virtual void onHurt(const Hit&) {}
    /// For each target, also one that dodged or was immune.
    virtual void onStruck(const Hit&) {}
    /// A missile for a place has landed; and a moment later.
    virtual void hitTarget() {}
    virtual void hitEnd() {}

    // What the damage formula asks.
    virtual double getDamageRatio(const qyHero&) { return damageRatio; }
    virtual double getDamageAbs(const qyHero&) { return getDamageAbsBase(); }
    virtual bool isMustViolent(const qyHero&) { return mustViolent; }
    virtual bool isMustHit(const qyHero&) { return false; }
    /// Strips the target of its immunity shields first.
    virtual bool canClearImmuneShield(const qyHero&) { return false; }

    // What happens around its unit.
    /// Whether the unit, lying dead, has this skill still to run.
    virtual bool deathActionDue() const { return false; }
    /// What it does then; that must make it due no longer.
    virtual void deathAction(Cast& cast) { action(cast); }
    /// A round begins; and the unit's own turn in it.
    virtual void newBigRound(int /*round*/) {}
    virtual void newRound(int /*round*/) {}
    /// The unit has acted in its turn.
    virtual void onTurnEnded() {}
    virtual void onHpChanged(const qyHero* /*source*/, double /*change*/, double /*absorbed*/) {}
    /// A cast that hit the unit is over, whatever state that left it in.
    virtual void onBeaten() {}
    /// The unit falls.
    virtual void onDied() {}
    /// Somebody put a buff on the unit, which may yet bounce off.
    virtual void onBuffReceived(const qyBaseBuff&) {}
    /// An ultimate of anybody closed.
    virtual void onUltimateEnded(const qyHero& /*caster*/) {}

    int getLevel() const;
    double getDamageAbsBase() const { return skillRecord->valueAt(getLevel()); }
    bool isDamageSkill() const { return sideType == ESideType::Enemy; }
    bool isActioning() const { return actioning_; }
    bool isQteRedoing() const { return isQteRedo_; }
    bool isUltimate() const { return skillSeqIndex == 1; }

    /// Casts it as the unit's own doing.
    void execSkill(bool isQteRedo = false);
    /// Casts it in the turn of a sibling, whose acting and closing it takes over. False when it came to
    /// nothing.
    bool actFor(qyBaseSkill& source);
    bool actFor(qyBaseSkill& source, const std::function<void(Cast&)>& layout);
    void immediatelyEnd();
    /// For a change of waves: those it has hit are gone.
    void breakOff();
    void setActioning(bool);

    /// Closing step of a cast: its unit rests, and those it hit react.
    void enterIdle();
    /// The same for missiles still in flight: those hit react at the end of the turn.
    void enterIdleMissile();
    void checkHitedTargetPassiveSkill();
    void addHitedTarget(qyHero& target);

protected:
    // The words in which skills are written.
    void aimAt(ESideType side, ETargetType target, ESubTargetType sub = ESubTargetType::All) {
        sideType = side;
        targetType = target;
        subTargetType = sub;
    }
    /// Joins the damage formula at that place, for hits in which its unit has that role.
    void changesHit(HitPlace place, EHitRole role, HitRule rule);
    /// For such rules: the damage less, or with, this skill's ratio and flat value, so many times over.
    double lessened(double damage, const Hit&, double times = 1);
    double raised(double damage, const Hit& hit, double times = 1) { return lessened(damage, hit, -times); }
    /// True once in a battle.
    bool isFirstTime() { return !std::exchange(triggered, true); }
    /// For an ultimate that another skill has begun: it counts as one to the others, too.
    void closeAsUltimate();
    /// Ends the cast that it plays, be it its own or a sibling's.
    void endCast() { srcSkill->setActioning(false); }
    /// That other skill of the unit; nothing while it isn't learnt.
    template <class Skill>
    Skill* sibling() const;

    Battle& battle() const;
    BattleView& view() const;
    bool isSucceedRate(double perMille) const;
    HeroList selectTarget(ESideType, ETargetType, ESubTargetType = ESubTargetType::All);
    /// As many as a skill has chosen for itself, and first whom the player marked or who taunts its unit. In
    /// a combo or a duel only those whom that holds it to.
    HeroList heeding(const HeroList& chosen) const;
    /// Whom a shot reaches that was meant for that one: somebody else of the targets if it has fallen
    /// meanwhile.
    qyHero& whoStandsFor(qyHero& meant) const;
    /// By the rules alone, whomever it must strike first or a duel or a combo holds its blows to.
    HeroList selectFreely(ESideType, ETargetType);
    HeroList selectAllies(ETargetType target) { return selectFreely(ESideType::Self, target); }
    /// The living of the unit's own side, itself among them, and of the other.
    HeroList allies() const;
    HeroList enemies() const;
    ForceType enemySide() const;

    /// Hits them now, each with `onHurt` and `onStruck` after it.
    void strike(HeroList targets);
    /// One hit on one target, without those.
    Hit hurt(qyHero& target, std::optional<double> fixedDamage = {});
    /// A missile that hits on arrival: from the unit, or on from one that it has struck.
    void launch(qyHero& target, const qyHero& from);
    /// A missile for a place, which leaves its hits to `hitTarget`.
    void launchAt(CombatPos from, CombatPos to);
    /// A heal by this skill's ratio of the unit's magic attack and its flat value.
    double cureValue();
    /// With the glow of the unit's heals, or with that effect.
    void cure(qyHero& target, double amount, std::optional<int> effectId = {});
    /// The same for the dead, who rise by it. Only skills that promise that say this word.
    void resurrect(qyHero& target, double amount, std::optional<int> effectId = {});
    /// Takes that much of its MP for the unit, or what there is. Answers how much.
    double stealMp(qyHero& target, double most);
    /// With the buff's usual strength and length, or with others.
    bool createBuff(qyHero& target, int buffType, BattleTime bubbleDelay = {});
    bool createBuff(qyHero& target, int buffType, double param1, double param2, int rounds,
                    BattleTime bubbleDelay = {});
    /// As the buff table has it; some units refuse control.
    bool createControlBuff(qyHero& target, int buffType, BattleTime bubbleDelay = {});
    /// Adds to a shield of that kind that still stands.
    bool createShield(qyHero& target, int buffType, double amount);
    /// Adds to the layers of such a buff that still stands.
    void createLayers(qyHero& target, int buffType, int layers = 1);
    /// For taking buffs off, and for what else there is to ask of them.
    qyBuffSystem& buffs() const;

    /// No damage reaches it for that many turns.
    bool createWudiImmuneShield(qyHero& target, int turns);

    /// Its name over its unit; normal attacks and ultimates have none.
    void popupSkillBubble(BattleTime delay = {}) const;
    void bubble(const qyHero& target, ECombatBubble, BattleTime delay = {}) const;
    void effect(const qyHero& target, int effectId, BattleTime delay = {}, const Playback& = {}) const;
    /// On the ground of a side.
    void bombEffect(ForceType side, CombatPos place, int effectId, const Playback& = {}) const;
    void sound(std::string_view path) const;

private:
    friend class Cast;
    /// Answers the number of the cast that waits for the missile, or 0.
    int missileLeaves();
    void missileArrived(int castNumber, const Hit* hit);
    void forgetHits();
    void endIfDue();
    bool isSettledByTurn() const;
    void settleSoon();
    void answerHit(const Hit&);
    void tellUltimateEnd();
    void aimAtTheLiving();
    void showTargets() const;
    bool mayActFor(const qyBaseSkill& source) const;
    void joinCast(bool isPromised);
    void checkControlledAnswer();
    void settleHit(qyHero& struck);
    bool mayAnswer(qyHero& struck);
    void showCure(const qyHero& target, std::optional<int> effectId) const;

    /// Of the cast that plays in its name.
    CastEnding ending_;
    /// The blow that it answers, or the first of a row of answers.
    BattleTime exchangeSince_{};
};

template <class Skill>
Skill* siblingOf(const qyHero& hero);

template <class Skill>
Skill* qyBaseSkill::sibling() const {
    return siblingOf<Skill>(*hero);
}
