#pragma once
#include "gamecore/battle/qyCombatGrid.h"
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

    /// The next effects belong to a blow that falls in so many seconds: those that burst wait for it.
    void expectStrike(double seconds) { strikeIn_ = seconds; }

    /// On a unit's bone. Waits `delay` seconds, and stands where the unit stands then.
    void createInstantEffect(qyHeroView& unit, int effectId, double delay = 0);
    /// On the ground, turned as a side faces.
    void createBombEffect(ForceType facing, CombatPos place, int effectId, double delay = 0);
    /// Flies from one unit to another and is gone when it arrives.
    void createMissileEffect(const qyHeroView& from, const qyHeroView& to, int effectId, bool inArc,
                             double seconds);
    /// The same between two places.
    void createMissileEffectPos(ForceType side, engine::Vec2 start, engine::Vec2 end, int effectId,
                                bool inArc, double seconds);
    /// An ultimate announces itself with its caster's portrait.
    void createDazhaoScreenEffect(const qyHeroView& caster, double seconds);
    /// What a healed unit glows in depends on who heals.
    void createCureEffect(int healerAvatar, qyHeroView& target);

    /// For windows: the shine around the icon of a precious thing.
    static engine::Node& creatScrollEffect(engine::Node& icon);

private:
    static const qyEffectRecord* recordOf(int effectId);
    /// Plays a record once on a parent, and ends.
    void play(const qyEffectRecord& record, engine::Node& parent, engine::Vec2 place, bool mirrored);

    double leadOf(const qyEffectRecord& record) const;

    engine::Node& field_;
    double strikeIn_ = 0;
};

/// The direction from one point to another, in degrees clockwise, for pictures that point to the right when
/// they fly to the right and to the left when they fly to the left.
float getDegree(engine::Vec2 from, engine::Vec2 to);
