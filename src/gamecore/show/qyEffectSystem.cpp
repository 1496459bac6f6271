#include "gamecore/show/qyEffectSystem.h"

#include <numbers>

#include "engine/Action.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "gamebase/util/qyUtil.h"
#include "gamecore/show/CombatSound.h"
#include "gamecore/show/ZOrder.h"
#include "gamecore/show/qyHeroView.h"
#include "gamecore/table/qyAvatarTable.h"
#include "gamecore/table/qyEffectTable.h"
#include "platform/Log.h"

using namespace engine;

namespace {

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
        const float ahead = unit.facesRight() ? 1 : -1;
        const Vec2 offset{ahead * static_cast<float>(record->attackEffectPosX),
                          static_cast<float>(record->attackEffectPosY)};
        const Vec2 bone = isWorn ? unit.findBonePosition(record->dummy) : unit.bonePlace(record->dummy);
        play(*record, isWorn ? static_cast<Node&>(unit) : field_, bone + offset,
             unit.facesRight() && (isWorn || record->rotateY));
    };
    after(unit, delay, start);
}

void qyEffectSystem::createBombEffect(ForceType facing, CombatPos place, int effectId) {
    const qyEffectRecord* record = recordOf(effectId);
    if (!record) return;
    const Vec2 at{static_cast<float>(place.x), static_cast<float>(place.y)};
    const bool mirrored = record->rotateY && facesRight(facing);
    after(field_, leadOf(*record), [this, record, at, mirrored] { play(*record, field_, at, mirrored); });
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
    const float ahead = from.facesRight() ? 1 : -1;
    const Vec2 start = from.position() + Vec2{ahead * static_cast<float>(record->attackEffectPosX),
                                              static_cast<float>(record->attackEffectPosY)};
    const Vec2 end = to.bonePlace("fxdummy_behit");

    const SkeletonPtr missile = take(*record);
    missile->play(record->sequenceName, true);
    missile->setMirrored(record->rotateY && from.facesRight());
    missile->setPosition(start);
    missile->setRotation(getDegree(start, end));
    field_.addChild(missile, ZORDER_BEFORE_HEROS);
    missile->run(sequence(inArc ? arc(*missile, start, end, seconds) : moveTo(seconds, end), removeNode()));
    playCombatSound(record->sound);
}

void qyEffectSystem::createDazhaoScreenEffect(const qyHeroView& caster, double seconds) {
    constexpr float kPortraitScale = 0.546875F;
    const bool isOurs = caster.facesRight();
    auto splash = make<Node>();
    splash->setPosition(740, isOurs ? 360 : 210);
    splash->setMirrored(!isOurs);
    field_.addChild(splash, ZORDER_BEFORE_HEROS);

    const SkeletonPtr band = createPooledAnimation("animation/effect/ui_jusedazhao2/ui_jusedazhao2");
    splash->addChild(band);
    band->play("animation", false);
    auto* portrait = addNew<Sprite>(*splash, caster.avatar.iconPath);
    portrait->setAnchor({0.5F, 0});
    portrait->setScale(kPortraitScale);
    portrait->setMirrored(true);
    portrait->setMask("image/combat/portrait_mask.png");
    auto* name =
        addNew<Label>(*splash, caster.hero.bigSkill ? caster.hero.bigSkill->skillRecord->name.text : "",
                      TextStyle{.size = 96, .outline = 4, .outlineColor = {70, 20, 12}, .bold = true});
    name->setGradient({255, 252, 224}, {255, 176, 48});
    name->setMirrored(!isOurs);
    name->setOpacity(0);
    name->setPosition(-560, -8);
    name->run(sequence(wait(seconds * 0.16), together(fadeIn(0.12), easeOut(moveTo(0.2, {-250, -8}), 3)),
                       moveTo(seconds * 0.45, {-215, -8}), fadeOut(0.15)));
    splash->run(tween(seconds, 0, 1, [band, portrait](double) {
        const auto across = band->bone("db"), up = band->bone("guanxian2");
        if (across && up) portrait->setPosition(across->local.x + 110, up->local.y - 65);
    }));
    splash->run(sequence(wait(seconds), removeNode()));
    playCombatSound("audio/sound/legend_jinguangxuanmu.mp3");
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
