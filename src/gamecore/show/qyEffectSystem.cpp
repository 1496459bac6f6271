/*
 * Creates the effects of a fight and decides where, when and which way round they play. Effects on
 * units and bombs on the ground become Effect nodes, listed weakly so that they can be removed by
 * hero, by id or when their condition ends. Missiles are bare skeletons that carry their own
 * flight and removal, so those removals don't touch them. In all cases the row is looked up first,
 * and an effect without a usable one is skipped.
 */
#include "gamecore/show/qyEffectSystem.h"

#include <numbers>

#include "base/util/qyUtil.h"
#include "battle/Battle.h"
#include "engine/Action.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/show/UltimateSplash.h"
#include "gamecore/show/ZOrder.h"
#include "gamecore/show/qyHeroView.h"
#include "platform/Log.h"
#include "tables/combat/qyEffectTable.h"
#include "tables/hero/qyAvatarTable.h"

using namespace engine;

namespace {

// Effects whose art is drawn otherwise than their rows can say.
constexpr int kUnturnedMissiles[] = {140000,   140011,   300400011, 20020011, 10050021, 10010011, 30030011,
                                     30080021, 30080041, 40130011,  21140011, 20040011, 31020011};
constexpr int kReversedBombs[] = {1011012,  1061013,  20120011, 20160021, 30100011, 31020001,
                                  21030021, 31030001, 31030011, 21080001, 11090001};
constexpr std::pair<int, const char*> kLaunchBones[] = {
    {20110011, "bone19"}, {9010001, "bone40"}, {9020001, "bone40"}};
// The shift is added as it stands and doesn't turn with the unit's direction, unlike the row's own
// offset.
constexpr int kShiftedEffect = 101600012;
constexpr Vec2 kShift{-35, 30};
/// Turned over when it comes from the right.
constexpr int kArrowRain = 1094013;
/// Its first missiles leave from places of their own, the same on either side.
constexpr int kVolley = 31100021;
constexpr Vec2 kVolleyOffsets[] = {{78, 71.5F}, {26, 110.5F}};

/// Bombs that play over and over while something holds of their maker.
using Lasts = bool (*)(const qyHero& maker);
// addBomb copies the condition into the bomb, and update removes the bomb once it no longer holds.
constexpr std::pair<int, Lasts> kLoopingBombs[] = {
    {30170011, [](const qyHero& maker) { return maker.sideRoundReduce.enable; }},
    {11050012, [](const qyHero& maker) { return maker.is(EStatus::Yanmie); }},
};

constexpr double kMissileFadeIn = 0.125;
/// A row with a longer duration stays beyond its animation, until it is removed.
constexpr double kForGood = 10'000;

bool isAmong(std::span<const int> effects, int effectId) { return std::ranges::count(effects, effectId) > 0; }

/// The row's offset, towards the unit's enemies.
Vec2 offsetOf(const qyEffectRecord& record, const qyHeroView& unit) {
    // The row counts forwards: 40 becomes -40 for a unit that faces left.
    const auto ahead = static_cast<float>(record.attackEffectPosX);
    return {unit.facesRight() ? ahead : -ahead, static_cast<float>(record.attackEffectPosY)};
}

Vec2 launchPoint(const qyHeroView& unit, const qyEffectRecord& record) {
    // Effects in this list start exactly at their bone, and the row's offset is left out.
    for (const auto& [effectId, bone] : kLaunchBones) {
        if (effectId == record.id) return unit.bonePlace(bone);
    }
    return unit.position() + offsetOf(record, unit);
}

Vec2 volleyOffset(int effectId, std::size_t sentBefore) {
    // Only the first two missiles of the volley are shifted; later ones leave from the usual
    // point.
    return effectId == kVolley && sentBefore < std::size(kVolleyOffsets) ? kVolleyOffsets[sentBefore]
                                                                         : Vec2{};
}

Vec2 aimPoint(const qyHeroView& unit, const qyEffectRecord& record, bool inArc) {
    // A thrown missile comes down on one fixed bone, whatever bone the row names.
    return unit.bonePlace(inArc ? "fxdummy_behit" : record.dummy);
}

int zOrderOf(const qyEffectRecord& record) {
    return record.heroBehide ? ZORDER_BEHIND_HEROS : ZORDER_BEFORE_HEROS;
}

/// A pooled animation that goes back to the pool when it is over.
SkeletonPtr take(const qyEffectRecord& record) {
    auto skeleton = createPooledAnimation(record.skeletonPath);
    // A skeleton from the pool may still carry the tracks of its last use.
    skeleton->clearTracks();
    skeleton->setScale(static_cast<float>(record.scale));
    return skeleton;
}

/// Effects, like units, are drawn for the side on the right.
bool facesRight(ForceType side) { return side == ForceType::Left; }

}  // namespace

// The turn for art that points left and is mirrored when it flies right, so level flight gives 0
// either way. Up and to the right at 45 degrees gives -45, up and to the left 45. Equal points
// have no direction and give 0.
float getDegree(Vec2 from, Vec2 to) {
    if (from == to) return 0;
    const float angle = std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
    if (to.x > from.x) return -angle;
    return 180 - (angle < 0 ? angle + 360 : angle);
}

const qyEffectRecord* qyEffectSystem::recordOf(int effectId) {
    // An id of 0 stands for no effect and passes silently; an unknown row or one without a
    // skeleton is logged.
    if (effectId == 0) return nullptr;
    const qyEffectRecord* record = g_EffectTable.getRecord(effectId);
    if (record && !record->skeletonPath.empty()) return record;
    platform::logWarning("warning: invalid effect, can not find effectId={}", effectId);
    return nullptr;
}

/// An effect on a unit or on the ground, from when it is ordered to when it is over.
class qyEffectSystem::Effect final : public Node {
public:
    Effect(const qyEffectRecord& row, const qyHero& owner) : record(row), hero(owner) {}

    const qyEffectRecord& record;
    const qyHero& hero;
    /// Nothing for one that plays once.
    Lasts lasts = nullptr;

    // The wait runs on the effect's own node, so an effect removed before its time never starts.
    // Without a delay it starts within the call, not a frame later.
    void after(double seconds, const std::function<void()>& start) {
        if (seconds <= 0) return start();
        run(sequence(wait(seconds), call(start)));
    }
    void play(const Playback& how) {
        const SkeletonPtr skeleton = take(record);
        skeleton->setScale(static_cast<float>(record.scale * how.scale));
        // Added to the position, so the place must be set before this is called.
        setPosition(position() + Vec2{0, static_cast<float>(how.raised)});
        addChild(skeleton);
        // Used when the skeleton has no such animation: the node then still goes away, after at
        // least a second.
        double seconds = std::max(record.durationTime, 1.0);
        if (Track* track = skeleton->play(record.sequenceName, lasts != nullptr)) {
            track->speed = record.timeScale * how.speed;
            // Playback may begin partway in, but not past the end, so the time left can't fall
            // below 0.
            track->time = std::min(toSeconds(how.from), track->end);
            // What is left, at the speed it plays: from 0.5 to an end at 2 with speed 1.5 takes 1
            // second.
            seconds = ((record.durationTime > kForGood ? record.durationTime : track->end) - track->time) /
                      track->speed;
        }
        // A looping effect gets no end of its own and relies on update or one of the removals.
        if (!lasts) run(sequence(wait(seconds), removeNode()));
        g_Audio.playSound(record.sound);
    }
};

qyEffectSystem::Effect& qyEffectSystem::add(const qyEffectRecord& record, const qyHero& hero, Node& parent) {
    const auto effect = make<Effect>(record, hero);
    parent.addChild(effect, zOrderOf(record));
    // The parent owns the effect. The list only watches it, so one that has played out needs no
    // sign-off here.
    effectList_.push_back(effect);
    return *effect;
}

void qyEffectSystem::removeIf(const std::function<bool(const Effect&)>& isOver) {
    std::erase_if(effectList_, [&isOver](const std::weak_ptr<Effect>& listed) {
        const auto effect = listed.lock();
        if (effect && isOver(*effect)) effect->remove();
        // Also clears entries whose effect has ended by itself, which keeps the list from growing
        // through a long fight.
        return !effect || !effect->parent();
    });
}

void qyEffectSystem::removeByHero(const qyHero& hero) {
    removeIf([&hero](const Effect& effect) { return &effect.hero == &hero; });
}

void qyEffectSystem::removeByEffectId(const qyHero& hero, int effectId) {
    removeIf([&](const Effect& effect) { return &effect.hero == &hero && effect.record.id == effectId; });
}

void qyEffectSystem::update() {
    removeIf([](const Effect& effect) { return effect.lasts && !effect.lasts(effect.hero); });
}

/// In how many seconds it starts: after its delay, or later if it would burst before the blow falls.
double qyEffectSystem::startOf(const qyEffectRecord& record, const qyHero& maker, double delay) const {
    const double burst = createPooledAnimation(record.skeletonPath)->strikeTime(record.sequenceName);
    // With the blow 0.8 seconds away and a burst 0.3 into the animation, it starts after 0.5,
    // unless the delay is longer. An animation without a burst keeps its delay.
    return burst > 0 ? std::max(toSeconds(strikeAt_ - maker.battle.clock.now()) - burst, delay) : delay;
}

void qyEffectSystem::createInstantEffect(qyHeroView& unit, int effectId, double delay, const Playback& how) {
    const qyEffectRecord* record = recordOf(effectId);
    if (!record) return;
    // A worn effect is a child of the unit and moves with it. Any other is placed in the field and
    // stays where the bone was at its start.
    const bool isWorn = record->parentNode != 0;
    Effect& effect = add(*record, unit.hero, isWorn ? static_cast<Node&>(unit) : field_);
    // A worn effect turns with its unit in any case, one in the field only if its row allows it.
    effect.setMirrored(unit.facesRight() && (isWorn || record->rotateY));
    // The place is worked out when the effect starts, not when it is ordered, since the unit may
    // move during the delay.
    effect.after(startOf(*record, unit.hero, delay), [&effect, &unit, record, isWorn, how] {
        const Vec2 bone = isWorn ? unit.findBonePosition(record->dummy) : unit.bonePlace(record->dummy);
        effect.setPosition(bone + offsetOf(*record, unit) + (record->id == kShiftedEffect ? kShift : Vec2{}));
        effect.play(how);
    });
}

qyEffectSystem::Effect* qyEffectSystem::addBomb(const qyHero& maker, ForceType facing, CombatPos place,
                                                int effectId, double delay, const Playback& how) {
    const qyEffectRecord* record = recordOf(effectId);
    if (!record) return nullptr;
    Effect& bomb = add(*record, maker, field_);
    bomb.setPosition(pointOf(place));
    // Only rows that may turn are mirrored: ordinary bombs when they face right, the reversed ones
    // when they face left.
    bomb.setMirrored(record->rotateY && facesRight(facing) != isAmong(kReversedBombs, effectId));
    for (const auto& [looping, lasts] : kLoopingBombs) {
        if (looping == effectId) bomb.lasts = lasts;
    }
    bomb.after(delay, [&bomb, how] { bomb.play(how); });
    // The bomb may not have started yet; the caller can still turn it.
    return &bomb;
}

void qyEffectSystem::createBombEffect(const qyHero& maker, ForceType facing, CombatPos place, int effectId,
                                      double delay, const Playback& how) {
    // Looked up here as well because startOf needs a row. addBomb alone starts after the plain
    // delay, without regard to the blow.
    if (const qyEffectRecord* record = recordOf(effectId))
        addBomb(maker, facing, place, effectId, startOf(*record, maker, delay), how);
}

namespace {

/// From a start to an end as a thrown thing falls, turned along its way.
ActionPtr arc(Skeleton& missile, Vec2 from, Vec2 to, double seconds) {
    const float steepness =
        std::tan(static_cast<float>(qyUtil::random(40, 45)) * std::numbers::pi_v<float> / 180);
    // On level ground the missile leaves at the random angle. At 45 degrees over 400 points the
    // rise is 400, and halfway, where t * (1 - t) is a quarter, it flies 100 above the straight
    // line.
    const float rise = std::abs(to.x - from.x) * steepness;
    return tween(seconds, 0, 1, [&missile, from, to, rise, last = from](double share) mutable {
        const auto t = static_cast<float>(share);
        const Vec2 now = from + (to - from) * t + Vec2{0, rise * t * (1 - t)};
        missile.setPosition(now);
        // Turned along the step just made. Without movement the old angle stays, since equal
        // points would set it to 0.
        if (now != last) missile.setRotation(getDegree(std::exchange(last, now), now));
    });
}

/// From where the missile is; it is gone at the end.
ActionPtr fly(Skeleton& missile, Vec2 end, bool inArc, double seconds) {
    // An arc reads the missile's position when this is called, not when the flight begins, so the
    // start must be set before.
    return sequence(inArc ? arc(missile, missile.position(), end, seconds) : moveTo(seconds, end),
                    removeNode());
}

void pointAt(Skeleton& missile, int effectId, Vec2 end) {
    if (!isAmong(kUnturnedMissiles, effectId)) missile.setRotation(getDegree(missile.position(), end));
}

}  // namespace

Skeleton& qyEffectSystem::addMissile(const qyEffectRecord& record, const qyHero& attacker, Vec2 start) {
    const SkeletonPtr missile = take(record);
    // Loops because the length of the flight, not the animation, decides when the missile goes.
    missile->play(record.sequenceName, true);
    missile->setMirrored(record.rotateY && facesRight(attacker.forceType));
    missile->setPosition(start);
    field_.addChild(missile, ZORDER_BEFORE_HEROS);
    g_Audio.playSound(record.sound);
    return *missile;
}

void qyEffectSystem::createMissileEffect(qyHeroView& attacker, const qyHeroView& to, const Flight& flight) {
    const qyEffectRecord* record = recordOf(flight.effectId);
    if (!record) return;
    // The unit's count rises with each missile sent this way, whatever its effect, and picks the
    // volley's offsets.
    const Vec2 start = launchPoint(attacker, *record) + volleyOffset(record->id, attacker.missilesSent++);
    // Read once at launch: the missile doesn't follow a target that moves on.
    const Vec2 end = aimPoint(to, *record, flight.inArc);
    Skeleton& missile = addMissile(*record, attacker.hero, start);
    pointAt(missile, record->id, end);
    missile.run(fly(missile, end, flight.inArc, flight.seconds));
}

void qyEffectSystem::createMissileEffectPath(const qyHero& attacker, const qyHeroView& from,
                                             const qyHeroView& to, const Flight& flight) {
    const qyEffectRecord* record = recordOf(flight.effectId);
    if (!record) return;
    Skeleton& missile = addMissile(*record, attacker, launchPoint(from, *record));
    // It leaves from any given unit while the attacker's side decides the mirroring. In straight
    // flight it isn't turned towards its end.
    missile.run(fly(missile, aimPoint(to, *record, flight.inArc), flight.inArc, flight.seconds));
}

void qyEffectSystem::createMissileEffectPos(const qyHero& attacker, CombatPos from, CombatPos to,
                                            const Flight& flight, int bombEffectId) {
    const ForceType side = attacker.forceType;
    // Ordered before the missile's row is checked, so the bomb plays even if there is no missile.
    // Its delay is the flight, so it starts as the missile arrives.
    Effect* bomb = addBomb(attacker, getFlipForceType(side), to, bombEffectId, flight.seconds);
    if (bomb && bombEffectId == kArrowRain && !facesRight(side)) bomb->setMirrored(!bomb->isMirrored());

    const qyEffectRecord* record = recordOf(flight.effectId);
    if (!record) return;
    Skeleton& missile = addMissile(*record, attacker, pointOf(from));
    pointAt(missile, record->id, pointOf(to));
    // A straight missile fades in on the spot first, and the flight is shortened by as much: 0.5
    // seconds become 0.125 and 0.375, so it still arrives with the bomb. A thrown one is visible
    // from the start.
    const double fade = flight.inArc ? 0 : kMissileFadeIn;
    missile.setOpacity(flight.inArc ? 255 : 0);
    missile.run(sequence(fadeTo(fade, 255), fly(missile, pointOf(to), flight.inArc, flight.seconds - fade)));
}

void qyEffectSystem::createDazhaoScreenEffect(const qyHeroView& caster, double seconds) {
    field_.addChild(make<UltimateSplash>(caster, seconds), ZORDER_SPLASH);
}

Node& qyEffectSystem::creatScrollEffect(Node& icon) {
    auto* shine = addNew<qyUIAnimation>(icon);
    shine->refresh("animation/effect/ui_gaojizhuangbei/ui_gaojizhuangbei");
    shine->setAnimation("animation", true);
    shine->setPosition(icon.contentSize().width / 2, icon.contentSize().height / 2);
    shine->setScale(1.08F);
    shine->setRotation(90);
    // The shine loops without an end and belongs to the icon; the caller gets it to remove or
    // change it sooner.
    return *shine;
}

void qyEffectSystem::createCureEffect(int healerAvatar, qyHeroView& target) {
    struct Glow {
        std::vector<int> healers;
        std::vector<int> effects;
    };
    static const Glow kGlows[] = {
        {{22}, {220021}},
        {{3013}, {}},
        {{3010, 4001, 3014, 4021}, {2004}},
        {{2,    25,   1002, 1003, 1008, 1017, 2002, 2004, 2007, 2009, 2010,
          2013, 2016, 3002, 3006, 3007, 3008, 3015, 3018, 4003, 4004, 4014},
         {2003}},
    };
    // The first row that names the healer counts. An empty list of effects means no glow at all,
    // while a healer in no row gets the two common effects.
    const auto* glow = std::ranges::find_if(kGlows, [healerAvatar](const Glow& each) {
        return std::ranges::find(each.healers, healerAvatar) != each.healers.end();
    });
    for (const int effect : glow == std::end(kGlows) ? std::vector{2001, 2002} : glow->effects)
        createInstantEffect(target, effect);
}
