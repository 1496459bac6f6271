/*
 * Plays an ultimate's announcement once and takes itself off the field. The constructor builds a
 * band animation, a portrait whose place is read from two of the band's bones, and the skill's
 * name, all timed as shares of the same seconds. The closing sequence removes the node and
 * everything under it.
 */
#include "gamecore/show/UltimateSplash.h"

#include "engine/Sprite.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/show/qyHeroView.h"
#include "tables/hero/qyAvatarTable.h"

using namespace engine;

UltimateSplash::UltimateSplash(const qyHeroView& caster, double seconds) {
    // Where neither the goal nor the cards lie over it.
    setPosition(740, 360);
    setMirrored(!caster.facesRight());

    const SkeletonPtr band = createPooledAnimation(kBand);
    addChild(band);
    // Speed fits the animation to the wanted time: a track of 3 seconds shown for 1.5 runs at 2.
    if (Track* track = band->play("animation", false)) track->speed = track->end / seconds;
    auto* portrait = addNew<Sprite>(*this, caster.avatar.iconPath);
    portrait->setAnchor({0.5F, 0});
    portrait->setScale(kPortraitScale);
    portrait->setMirrored(true);
    portrait->setMask(kPortraitMask);
    auto* frame = addNew<Sprite>(*portrait, kPortraitFrame);
    frame->setAnchor({0, 0});
    frame->setContentSize(portrait->contentSize());
    const auto followBand = [band, portrait](double) {
        const auto across = band->bone("db"), up = band->bone("guanxian2");
        if (across && up) portrait->setPosition(across->local.x + 110, up->local.y - 65);
    };
    // Called once by hand, or the portrait would lie at the origin until the first step of the
    // tween.
    followBand(0);
    run(sequence(tween(seconds, 0, 1, followBand), removeNode()));
    addName(caster, seconds);
    g_Audio.playSound("audio/sound/legend_jinguangxuanmu.mp3");
}

void UltimateSplash::addName(const qyHeroView& caster, double seconds) {
    if (!caster.hero.bigSkill) return;
    auto* name =
        addNew<Label>(*this, caster.hero.bigSkill->skillRecord->name.text,
                      TextStyle{.size = 96, .outline = 4, .outlineColor = {70, 20, 12}, .bold = true});
    name->setGradient({255, 252, 224}, {255, 176, 48});
    // The second mirroring undoes that of the whole splash, so the letters stay readable for a
    // caster who faces left.
    name->setMirrored(!caster.facesRight());
    name->setOpacity(0);
    name->setPosition(-560, -8);
    name->run(sequence(wait(seconds * 0.12), together(fadeIn(0.12), easeOut(moveTo(0.2, {-230, -8}), 3)),
                       moveTo(seconds * 0.45, {-195, -8}), fadeOut(0.15)));
}
