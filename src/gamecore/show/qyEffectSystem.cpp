#include "gamecore/show/qyEffectSystem.h"

#include <numbers>

#include "engine/Action.h"
#include "gamebase/util/qyUtil.h"
#include "gamecore/show/CombatSound.h"
#include "gamecore/show/UltimateSplash.h"
#include "gamecore/show/ZOrder.h"
#include "gamecore/show/qyHeroView.h"
#include "gamecore/table/qyAvatarTable.h"
#include "gamecore/table/qyEffectTable.h"
#include "platform/Log.h"

using namespace engine;

namespace {

// Effects whose art is drawn otherwise than their rows can say.
constexpr int kUnturnedMissiles[] = {140000,   140011,   300400011, 20020011, 10050021, 10010011, 30030011,
                                     30080021, 30080041, 40130011,  21140011, 20040011, 31020011};
constexpr int kReversedBombs[] = {1011012,  1061013,  20120011, 20160021, 30100011, 31020001,
                                  21030021, 31030001, 31030011, 21080001, 11090001};
constexpr std::pair<int, const char*> kLaunchBones[] = {
    {20110011, "bone19"}, {9010001, "bone40"}, {9020001, "bone40"}};

bool isAmong(std::span<const int> effects, int effectId) { return std::ranges::count(effects, effectId) > 0; }

/// The row's offset, towards the unit's enemies.
Vec2 offsetOf(const qyEffectRecord& record, const qyHeroView& unit) {
    const auto ahead = static_cast<float>(record.attackEffectPosX);
    return {unit.facesRight() ? ahead : -ahead, static_cast<float>(record.attackEffectPosY)};
}

Vec2 launchPoint(const qyHeroView& unit, const qyEffectRecord& record) {
    for (const auto& [effectId, bone] : kLaunchBones) {
        if (effectId == record.id) return unit.bonePlace(bone);
    }
    return unit.position() + offsetOf(record, unit);
}

int zOrderOf(const qyEffectRecord& record) {
    return record.heroBehide ? ZORDER_BEHIND_HEROS : ZORDER_BEFORE_HEROS;
}

/// A pooled animation that goes back to the pool when it is over.
SkeletonPtr take(const qyEffectRecord& record) {
    auto skeleton = createPooledAnimation(record.skeletonPath);
    skeleton->clearTracks();
    skeleton->setScale(static_cast<float>(record.scale));
    skeleton->setZOrder(zOrderOf(record));
    return skeleton;
}

/// Ends with the node.
void after(Node& node, double seconds, const std::function<void()>& start) {
    if (seconds <= 0) return start();
    addNew<Node>(node)->run(sequence(wait(seconds), call(start), removeNode()));
}

/// The same for the art of the game's units: drawn for the side on the right.
bool facesRight(ForceType side) { return side == ForceType::Left; }

}  // namespace

float getDegree(Vec2 from, Vec2 to) {
    if (from == to) return 0;
    const float angle = std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
    if (to.x > from.x) return -angle;
    return 180 - (angle < 0 ? angle + 360 : angle);
}

const qyEffectRecord* qyEffectSystem::recordOf(int effectId) {
    if (effectId == 0) return nullptr;
    const qyEffectRecord* record = g_EffectTable.getRecord(effectId);
    if (record && !record->skeletonPath.empty()) return record;
    platform::logWarning("warning: invalid effect, can not find effectId={}", effectId);
    return nullptr;
}

void qyEffectSystem::play(const qyEffectRecord& record, Node& parent, Vec2 place, bool mirrored) {
    const SkeletonPtr effect = take(record);
    effect->setPosition(place);
    effect->setMirrored(mirrored);
    parent.addChild(effect);
    double seconds = std::max(record.durationTime, 1.0);
    if (Track* track = effect->play(record.sequenceName, false)) {
        track->speed = record.timeScale;
        seconds = track->end / record.timeScale;
    }
    effect->run(sequence(wait(seconds), removeNode()));
    playCombatSound(record.sound);
}

double qyEffectSystem::leadOf(const qyEffectRecord& record) const {
    const double strike = createPooledAnimation(record.skeletonPath)->strikeTime(record.sequenceName);
    return strike > 0 ? std::max(strikeIn_ - strike, 0.0) : 0;
}

void qyEffectSystem::createInstantEffect(qyHeroView& unit, int effectId, double delay) {
    const qyEffectRecord* record = recordOf(effectId);
    if (!record) return;
    delay += leadOf(*record);
    const auto start = [this, record, &unit] {
        const bool isWorn = record->parentNode != 0;
        const Vec2 bone = isWorn ? unit.findBonePosition(record->dummy) : unit.bonePlace(record->dummy);
        play(*record, isWorn ? static_cast<Node&>(unit) : field_, bone + offsetOf(*record, unit),
             unit.facesRight() && (isWorn || record->rotateY));
    };
    after(unit, delay, start);
}

void qyEffectSystem::createBombEffect(ForceType facing, CombatPos place, int effectId, double delay) {
    const qyEffectRecord* record = recordOf(effectId);
    if (!record) return;
    const Vec2 at = pointOf(place);
    const bool mirrored = record->rotateY && facesRight(facing) != isAmong(kReversedBombs, effectId);
    after(field_, delay + leadOf(*record),
          [this, record, at, mirrored] { play(*record, field_, at, mirrored); });
}

namespace {

/// From a start to an end as a thrown thing falls, turned along its way.
ActionPtr arc(Skeleton& missile, Vec2 from, Vec2 to, double seconds) {
    const float steepness =
        std::tan(static_cast<float>(qyUtil::random(40, 45)) * std::numbers::pi_v<float> / 180);
    const float rise = std::abs(to.x - from.x) * steepness;
    return tween(seconds, 0, 1, [&missile, from, to, rise, last = from](double share) mutable {
        const auto t = static_cast<float>(share);
        const Vec2 now = from + (to - from) * t + Vec2{0, rise * t * (1 - t)};
        missile.setPosition(now);
        if (now != last) missile.setRotation(getDegree(std::exchange(last, now), now));
    });
}

}  // namespace

void qyEffectSystem::createMissileEffect(const qyHeroView& from, const qyHeroView& to, int effectId,
                                         bool inArc, double seconds) {
    const qyEffectRecord* record = recordOf(effectId);
    if (!record) return;
    const Vec2 end = to.bonePlace(inArc ? "fxdummy_behit" : record->dummy);
    createMissileEffectPos(from.hero.forceType, launchPoint(from, *record), end, effectId, inArc, seconds);
}

void qyEffectSystem::createMissileEffectPos(ForceType side, Vec2 start, Vec2 end, int effectId, bool inArc,
                                            double seconds) {
    const qyEffectRecord* record = recordOf(effectId);
    if (!record) return;
    const SkeletonPtr missile = take(*record);
    missile->play(record->sequenceName, true);
    missile->setMirrored(record->rotateY && facesRight(side));
    missile->setPosition(start);
    if (!isAmong(kUnturnedMissiles, effectId)) missile->setRotation(getDegree(start, end));
    field_.addChild(missile, ZORDER_BEFORE_HEROS);
    missile->run(sequence(inArc ? arc(*missile, start, end, seconds) : moveTo(seconds, end), removeNode()));
    playCombatSound(record->sound);
}

void qyEffectSystem::createDazhaoScreenEffect(const qyHeroView& caster, double seconds) {
    field_.addChild(make<UltimateSplash>(caster, seconds), ZORDER_BEFORE_HEROS);
}

Node& qyEffectSystem::creatScrollEffect(Node& icon) {
    auto* shine = addNew<qyUIAnimation>(icon);
    shine->refresh("animation/effect/ui_gaojizhuangbei/ui_gaojizhuangbei");
    shine->setAnimation("animation", true);
    shine->setPosition(icon.contentSize().width / 2, icon.contentSize().height / 2);
    shine->setScale(1.08F);
    shine->setRotation(90);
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
    const auto* glow = std::ranges::find_if(kGlows, [healerAvatar](const Glow& each) {
        return std::ranges::find(each.healers, healerAvatar) != each.healers.end();
    });
    for (const int effect : glow == std::end(kGlows) ? std::vector{2001, 2002} : glow->effects)
        createInstantEffect(target, effect);
}
