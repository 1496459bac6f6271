#pragma once
#include "battle/Timeline.h"
#include "battle/skill/qyBaseSkill.h"

/// How a cast starts to show, where it isn't as the skill's fields say.
struct Rise {
    std::string_view sequence{};
    BattleTime lasts{};
    bool name = true;
    bool effect = true;
    BattleTime effectAfter{};
};

/// A cast under construction: its steps in the order in which they play. Once nobody could be aimed at, every
/// further call does nothing.
class Cast {
public:
    /// Chooses the targets by the skill's own rule, and again if they all die before its first blow.
    Cast& aim();
    /// Takes these; a skill that strikes takes only those who stand.
    Cast& aim(const HeroList& targets);

    /// Chooses again when the cast has come this far, by the skill's rule or by that one. The steps after it
    /// go by the new targets; with nobody there they pass idly.
    Cast& aimAnew(std::function<HeroList()> choose = {});

    /// An ultimate begins: the field darkens and everybody else freezes.
    Cast& opening();
    /// The steps that another skill of the unit adds, if it is learnt. The blows of a combo come alone.
    template <class Skill>
    Cast& weave() {
        return isCombo() ? *this : weaveInCombosToo<Skill>();
    }
    template <class Skill>
    Cast& weaveInCombosToo() {
        return weave(siblingOf<Skill>(hero_));
    }
    /// Runs up to the first target; after `rise` that is part of the swing, and in no time it is a jump.
    Cast& charge(BattleTime duration = FIGHT_CHARGE_TIME);
    /// Runs to the middle, that far before the targets' side.
    Cast& chargeAtFront(double points = 80, BattleTime duration = FIGHT_CHARGE_TIME);
    /// Runs anywhere; at once when the time is 0.
    Cast& move(CombatPos to, BattleTime duration);
    /// Name, animation and effect of the skill. The times of `at` count from here.
    Cast& rise(Rise how = {});
    /// The same for a skill of the dead, whose body lies still.
    Cast& lastBreath(BattleTime lasts = COMBAT_DEATHATTACK_EFFECT_TIME);
    /// Another animation, or the same again, while the times of `at` count on.
    Cast& animate(std::string_view sequence, Playback how = {});
    Cast& at(BattleTime sinceRise);
    Cast& wait(BattleTime time);
    /// Hits every target.
    Cast& strike();
    /// Hits those instead, chosen at that moment.
    Cast& strike(std::function<HeroList()> whom);
    /// Sends every target a missile, which hits on arrival.
    Cast& volley();
    /// A step that launches its missiles itself.
    Cast& volley(std::function<void()> launch);
    /// Any other rule.
    Cast& run(Task&& step);
    Cast& each(std::function<void(qyHero& target)> step);
    /// What is left of the animation, or would be had it run that long already; a tenth of a second at least.
    Cast& rest();
    Cast& rest(BattleTime sinceRise);
    Cast& undark();
    /// Runs home.
    Cast& retreat();
    /// Another skill of the unit may take over the rest, though not in a combo, or another layout of this
    /// one.
    template <class Skill>
    Cast& offer(std::function<bool()> condition = {}) {
        return isCombo() ? *this : offerInCombosToo<Skill>(std::move(condition));
    }
    template <class Skill>
    Cast& offerInCombosToo(std::function<bool()> condition = {}) {
        return offer(siblingOf<Skill>(hero_), std::move(condition));
    }
    Cast& offer(std::function<void(Cast&)> layout);
    /// The unit rests, and those it hit react; missiles end the cast.
    Cast& settle(ECastEnd with = ECastEnd::FirstMissile);
    /// The same, and the cast ends by itself, whatever still flies.
    Cast& finish();
    /// As `settle`, but those hit react at the end of the turn.
    Cast& finishMissile(ECastEnd with = ECastEnd::FirstMissile);

    // How it looks and sounds at that moment.
    Cast& sound(std::string_view path);
    Cast& effect(int effectId, Playback how = {});
    Cast& riseEffect();
    /// On every target.
    Cast& targetEffect();
    /// The same effect at a place.
    Cast& groundEffect(CombatPos place);
    /// Any effect on the targets' side, in the middle of the column that holds the slot.
    Cast& bombEffect(int effectId, int slot = 5, Playback how = {});

private:
    friend class qyBaseSkill;
    struct RiseStep;
    explicit Cast(qyBaseSkill& skill);
    ~Cast();
    bool start();

    void markStrike();
    Cast& endWith(ECastEnd with);
    ForceType targetSide() const;
    bool isCombo() const { return skill_->isQteRedoing(); }
    Cast& weave(qyBaseSkill* sibling);
    Cast& offer(qyBaseSkill* sibling, std::function<bool()> condition);

    /// Whose steps are being laid; a woven skill's for a while.
    qyBaseSkill* skill_;
    qyHero& hero_;
    std::vector<Timeline::Step> steps_;
    BattleTime pause_{};
    BattleTime sinceRise_{};
    BattleTime lasts_{};
    /// The step of the last `rise`, which is told of the blow after it.
    std::optional<std::size_t> riseStep_;
    CastEnding ending_;
    bool nobody_ = false;
    /// Its targets are known only when it plays.
    bool aimsLate_ = false;
    /// Between `rise` and `rest`.
    bool swings_ = false;
};
