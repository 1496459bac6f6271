#pragma once
#include "battle/BattleView.h"
#include "gamecore/show/SkeletonPool.h"

class qyHero;
class qyHeroView;
struct qyEffectRecord;

/// Comes on top of the usual one where an ultimate or a treasure hits.
constexpr int kHeavyBlowEffect = 1003;

/// The effects of skills and buffs on a battlefield, each a row of the effect table. An effect that is over
/// gives its animation back; those of a unit end with it.
class qyEffectSystem {
public:
    explicit qyEffectSystem(engine::Node& field) : field_(field) {}

    /// The next effects belong to a blow that falls at that moment: those that burst wait for it.
    void expectStrike(BattleTime moment) { strikeAt_ = moment; }

    /// On a unit's bone. Waits `delay` seconds, and stands where the unit stands then.
    void createInstantEffect(qyHeroView& unit, int effectId, double delay = 0, const Playback& how = {});
    /// On the ground, turned as a side faces. A few stay for as long as their maker is in some state.
    void createBombEffect(const qyHero& maker, ForceType facing, CombatPos place, int effectId,
                          double delay = 0, const Playback& how = {});

    struct Flight {
        int effectId = 0;
        bool inArc = false;
        double seconds = 0;
    };
    /// Flies to a unit and is gone when it arrives.
    void createMissileEffect(qyHeroView& attacker, const qyHeroView& to, const Flight& flight);
    /// The same when it leaps on from another unit.
    void createMissileEffectPath(const qyHero& attacker, const qyHeroView& from, const qyHeroView& to,
                                 const Flight& flight);
    /// Flies between two places and bursts.
    void createMissileEffectPos(const qyHero& attacker, CombatPos from, CombatPos to, const Flight& flight,
                                int bombEffectId);
    /// An ultimate announces itself with its caster's portrait.
    void createDazhaoScreenEffect(const qyHeroView& caster, double seconds);
    /// What a healed unit glows in depends on who heals.
    void createCureEffect(int healerAvatar, qyHeroView& target);

    /// What is on a unit or was made by it, be it playing or still waiting. Missiles fly on.
    void removeByHero(const qyHero& hero);
    void removeByEffectId(const qyHero& hero, int effectId);
    /// Once a frame, after the rules.
    void update();

    /// For windows: the shine around the icon of a precious thing.
    static engine::Node& creatScrollEffect(engine::Node& icon);

private:
    class Effect;
    static const qyEffectRecord* recordOf(int effectId);
    Effect& add(const qyEffectRecord& record, const qyHero& hero, engine::Node& parent);
    void removeIf(const std::function<bool(const Effect&)>& isOver);
    Effect* addBomb(const qyHero& maker, ForceType facing, CombatPos place, int effectId, double delay,
                    const Playback& how = {});
    engine::Skeleton& addMissile(const qyEffectRecord& record, const qyHero& attacker, engine::Vec2 start);

    double startOf(const qyEffectRecord& record, const qyHero& maker, double delay) const;

    engine::Node& field_;
    std::vector<std::weak_ptr<Effect>> effectList_;
    BattleTime strikeAt_{};
};

/// The direction from one point to another, in degrees clockwise, for pictures that point to the right when
/// they fly to the right and to the left when they fly to the left.
float getDegree(engine::Vec2 from, engine::Vec2 to);
