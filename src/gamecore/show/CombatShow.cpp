/*
 * Turns the reports of the battle rules into figures, effects, bubbles, sounds and camera shakes.
 * A report about a unit first looks for its view in heros_, and where there is none it mostly
 * draws nothing. Two things are remembered between reports: strikeDue leaves the time of the blow
 * for the next animated, and darkForCombo_ tells whether a combo has darkened the field and must
 * lighten it again. update then moves on what the reports have started.
 */
#include "gamecore/show/CombatShow.h"

#include "base/util/qyUtil.h"
#include "battle/Battle.h"
#include "battle/Hit.h"
#include "battle/buff/qyBaseBuff.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/show/BubbleWords.h"
#include "gamecore/show/ZOrder.h"
#include "gamecore/show/qyCombatPreLoad.h"
#include "gamecore/show/qyLegendDarkNode.h"
#include "tables/combat/qyAvatarSoundTable.h"
#include "tables/hero/qyAvatarTable.h"

using namespace engine;

namespace {

/// Rows from the back; the right side stands in front of the left one.
int zOrderOf(const qyHero& hero) {
    // Row 2, column 3 gives (2 - 1) * 10 + 3 = 13 on the left and 113 on the right. The tens keep
    // rows apart while columns stay below 10, the hundred keeps the sides apart.
    const int slot = hero.getFormationIndex();
    const int order = (getTargetFormationRow(slot) - 1) * 10 + getTargetFormationColumn(slot);
    return hero.forceType == ForceType::Left ? order : order + 100;
}

qyEffectSystem::Flight flightOf(const qyBaseSkill& skill, BattleTime duration) {
    return {skill.skillRecord->flyEffectId, skill.missilePathType == EPathType::Bezier, toSeconds(duration)};
}

}  // namespace

// The members are built in the order of the header, where scene comes first, because the others
// are made on it. It is also destroyed last, which the references to nodes in it rely on.
CombatShow::CombatShow(int sceneId)
    : scene(make<qyCombatScene>()),
      effects_(*scene),
      darkness_(*scene),
      legendDarkness_(*addNew<qyLegendDarkNode>(*scene)),
      preload_(*addNew<qyCombatPreLoad>(*scene)) {
    // One below the marks that slotMarked lays down, so that they stay above this darkness.
    legendDarkness_.setZOrder(ZORDER_BEHIND_HEROS - 1);
    scene->load(sceneId);
    scene->addChild(bubbles_.bubbleLayer, ZORDER_NUMBERS);
    cameraShake.setWatchNode(scene->getShakeList());
}

// A parent shares ownership of the scene, so dropping our pointer alone would leave it on the
// screen.
CombatShow::~CombatShow() { scene->remove(); }

// Runs after the rules, so the ring is judged by its state in this frame. It has to be asked for,
// because ringTapped tells of taps alone.
void CombatShow::update(double seconds) {
    for (const auto& unit : heros_) unit->refresh(seconds);
    // A combo may end without a tap: with its wave.
    if (darkForCombo_ && !darkForCombo_->battle.qte.isRingShown()) endComboDarkness();
    effects_.update();
    bubbles_.update();
    cameraShake.update(seconds);
}

void CombatShow::hideHeros() {
    for (const auto& unit : heros_) unit->setVisible(false);
}

// Compares addresses, not ids: the hero must be the very object that entered was given. The shared
// pointer is for the darkness, which takes units that way; other callers use viewOf.
std::shared_ptr<qyHeroView> CombatShow::find(const qyHero& hero) const {
    const auto found =
        std::ranges::find_if(heros_, [&hero](const auto& unit) { return &unit->hero == &hero; });
    return found == heros_.end() ? nullptr : *found;
}
qyHeroView* CombatShow::viewOf(const qyHero& hero) const { return find(hero).get(); }

// ------------------------------------------------------------------------------------------- who is there

void CombatShow::waveEntered(ForceType side, int) {
    // The fallen stay in heros_ until their side's next wave, which is why revived can still find
    // them. Effects are removed while the unit and its hero reference are still at hand; the other
    // side keeps its units.
    std::erase_if(heros_, [this, side](const auto& unit) {
        if (unit->hero.forceType != side) return false;
        effects_.removeByHero(unit->hero);
        unit->remove();
        return true;
    });
    g_Audio.playSound("audio/sound/move.mp3");
}

void CombatShow::entered(const qyHero& hero, BattleTime duration) {
    auto unit = make<qyHeroView>(hero, *bubbles_.bubbleLayer, zOrderOf(hero));
    scene->addChild(unit);
    unit->enter(toSeconds(duration));
    // The pointer is moved away here, so whatever needs unit must come before. The scene and
    // heros_ now both hold it, and waveEntered has to take it out of both.
    heros_.push_back(std::move(unit));
    preload_.add(hero);
}

void CombatShow::died(const qyHero& hero) {
    qyHeroView* unit = viewOf(hero);
    if (!unit) return;
    unit->die(toSeconds(hero.getAnimDuration(ANIMATION_SEQUENCE_DIE)));
    bubbles_.showDiedBubble(*unit, 1);
}

void CombatShow::revived(const qyHero& hero) {
    qyHeroView* unit = viewOf(hero);
    if (!unit) return;
    unit->revive();
    bubbles_.showReviveBubble(*unit, 0);
}

// Hides both kinds of darkness, whether or not lightened or legendEnded came before the end.
void CombatShow::finished() {
    darkness_.hideDarkNode();
    legendDarkness_.hideDarkNode();
}

// ------------------------------------------------------------------------------------------- what they do

void CombatShow::strikeDue(const qyHero& hero, BattleTime after) {
    // The same moment is kept in two forms: the animation wants the seconds until the blow, the
    // effects want the time on the battle clock. At 12.0 with 0.4 to go, that is 0.4 and 12.4.
    strikeAfter_ = toSeconds(after);
    effects_.expectStrike(hero.battle.clock.now() + after);
}

void CombatShow::animated(const qyHero& hero, std::string_view sequence, bool loop) {
    // Taken before the view is looked up, so that the value is used up even if nothing is drawn.
    // Otherwise it would reach a later animation that it wasn't meant for. Without a strikeDue
    // before it, the time is 0.
    const double strike = std::exchange(strikeAfter_, 0);
    qyHeroView* unit = viewOf(hero);
    if (!unit) return;
    // A loop has no use for the time of the blow; a single run is also given the idle sequence
    // that follows it.
    loop ? unit->anim().play(sequence, true)
         : unit->anim().playOnce(sequence, unit->getIdleWeakSequence(), strike);
}

void CombatShow::replayed(const qyHero& hero, std::string_view sequence, const Playback& how) {
    if (qyHeroView* unit = viewOf(hero))
        unit->anim().replay(sequence, unit->getIdleWeakSequence(), toSeconds(how.from), how.speed);
}

void CombatShow::moved(const qyHero& hero, CombatPos to, BattleTime duration) {
    if (qyHeroView* unit = viewOf(hero)) unit->move(pointOf(to), toSeconds(duration));
}

void CombatShow::lunged(const qyHero& hero, CombatPos to, BattleTime duration) {
    if (qyHeroView* unit = viewOf(hero)) unit->lunge(pointOf(to), toSeconds(duration));
}

void CombatShow::frozen(const qyHero& hero, bool still) {
    if (qyHeroView* unit = viewOf(hero)) unit->freeze(still);
}

// Missiles are counted per skill, so the count begins again with the next one.
void CombatShow::skillBegan(const qyBaseSkill& skill) {
    if (qyHeroView* unit = viewOf(*skill.hero)) unit->missilesSent = 0;
}

void CombatShow::skillNamed(const qyBaseSkill& skill) {
    if (qyHeroView* unit = viewOf(*skill.hero)) unit->showSkillName(skill.skillRecord->name);
}

void CombatShow::missile(const qyHero& from, const qyHero& to, const qyBaseSkill& skill, BattleTime flight) {
    qyHeroView* source = viewOf(from);
    const qyHeroView* target = viewOf(to);
    if (!source || !target) return;
    // When the missile leaves from a unit other than the skill's own hero, the source no longer
    // tells whose missile it is, so the hero is passed as well.
    if (&from == skill.hero)
        effects_.createMissileEffect(*source, *target, flightOf(skill, flight));
    else
        effects_.createMissileEffectPath(*skill.hero, *source, *target, flightOf(skill, flight));
}

void CombatShow::missileAt(const qyBaseSkill& skill, CombatPos from, CombatPos to, BattleTime flight) {
    // Replaces the time that strikeDue may have left with a default one before the effect is made.
    effects_.expectStrike({});
    effects_.createMissileEffectPos(*skill.hero, from, to, flightOf(skill, flight),
                                    skill.skillRecord->targetEffectId);
}

// ----------------------------------------------------------------------------------- what becomes of them

void CombatShow::struck(const Hit& hit) {
    // A miss ends in a dodge, and a hit without damage shows and sounds like nothing. For the rest
    // the sound depends on the attacker's avatar and the skill's index, and is played even if the
    // target doesn't flinch.
    qyHeroView* target = viewOf(hit.target);
    if (!target) return;
    if (hit.result == EDamageResult::Unhit) return target->playDodge();
    if (hit.damage <= 0) return;
    const int avatar = g_AvatarTable.getRecord(hit.attacker.avatarId)->templateId;
    if (const auto* sounds = g_AvatarSoundTable.getAttackSoundRecord(avatar, hit.skill.skillSeqIndex))
        g_Audio.playSound(sounds->attackSound);
    const bool isHeavy = hit.skill.isUltimate();
    // showBlow must stand before the test for isHeavy, or lighter blows would not be drawn at all.
    // A critical normal attack is hard but not heavy: it is passed on as hard, yet the camera
    // stays still.
    if (showBlow(*target, hit.skill.skillRecord->hitEffectId, isHeavy || hit.critical) && isHeavy)
        showHeavyBlow(*target, avatar);
}

/// Treasures and ultimates shake the ground; whoever is only startled flinches.
void CombatShow::jolted(const qyHero& hero, int effectId) {
    qyHeroView* target = viewOf(hero);
    // There is no Hit to ask here, so the weight is judged from the state of the battle and the
    // field. No attacker is known either, hence avatar 0 below.
    const bool isHeavy = hero.battle.isLegendActing() || darkness_.isDarking();
    if (target && showBlow(*target, effectId, isHeavy) && isHeavy) showHeavyBlow(*target, 0);
}

// If the unit doesn't flinch, the effect is left out too, and the callers then skip the heavy
// blow.
bool CombatShow::showBlow(qyHeroView& target, int effectId, bool isHard) {
    if (!target.playBehit(isHard)) return false;
    effects_.expectStrike({});
    effects_.createInstantEffect(target, effectId);
    return true;
}

void CombatShow::showHeavyBlow(qyHeroView& target, int attackerAvatar) {
    effects_.createInstantEffect(target, kHeavyBlowEffect);
    cameraShake.shake(attackerAvatar);
}

void CombatShow::hpChanged(const qyHero& hero, double change, const HpShow& show) {
    qyHeroView* unit = viewOf(hero);
    if (!unit) return;
    unit->hud().triggerVisible();
    constexpr double kFirst = 0.1;
    constexpr int kScatter = 25;
    // Splits the change so that the bubbles add up to it exactly: the last takes what is left. For
    // -1000 in 4 bubbles and draws of 98, 103 and 100, the parts are -245, -257 (from -257.5, as
    // ceil rounds losses towards zero), -250 and the remaining -248. With 0 bubbles just the bars
    // are shown.
    double left = change;
    for (int i = 0; i < show.bubbles; ++i) {
        const bool isLast = i + 1 == show.bubbles;
        const double part = isLast ? left : std::ceil(change / show.bubbles * qyUtil::random(96, 104) / 100);
        left -= part;
        // With no delay and an interval of 0.2, the numbers start after 0.1, 0.3 and 0.5 seconds.
        // Several numbers are scattered even if the rules didn't ask for it.
        bubbles_.showNumber(*unit, part, show.critical, show.scattered || show.bubbles > 1 ? kScatter : 0,
                            toSeconds(show.delay) + kFirst + i * toSeconds(show.interval));
    }
}

// The healer's avatar chooses the effect, but it is drawn on the target.
void CombatShow::cured(const qyHero& healer, const qyHero& target) {
    if (qyHeroView* unit = viewOf(target))
        effects_.createCureEffect(g_AvatarTable.getRecord(healer.avatarId)->templateId, *unit);
}

void CombatShow::buffAdded(const qyBaseBuff& buff) {
    qyHeroView* unit = viewOf(*buff.hero);
    if (!unit) return;
    // showBuff has to run in any case, as it also draws the buff; a key that is empty or unknown
    // merely means no words. A hero who is dead or a buff already dropped gets no words either.
    const BubbleWords* words = findBubbleText(unit->showBuff(buff));
    const bool isInVain = buff.hero->isDie() || buff.hero->battle.buffs.isDropped(*buff.hero, buff);
    if (words && !isInVain) bubbles_.showText(*unit, *words, toSeconds(buff.bubbleDelayTime));
}

void CombatShow::buffFlared(const qyBaseBuff& buff, std::string_view sequence) {
    if (qyHeroView* unit = viewOf(*buff.hero)) unit->flareBuff(buff, sequence);
}

void CombatShow::bubble(const qyHero& hero, ECombatBubble kind) {
    const qyHeroView* unit = viewOf(hero);
    // Only the two kinds for MP ask takesMp, which may turn the bubble down.
    const bool isMp = kind == ECombatBubble::MpUp || kind == ECombatBubble::MpDown;
    if (unit && (!isMp || unit->takesMp(kind == ECombatBubble::MpUp)))
        bubbles_.showText(*unit, getBubbleText(kind));
}

void CombatShow::effect(const qyHero& hero, int effectId, BattleTime delay, const Playback& how) {
    if (qyHeroView* unit = viewOf(hero)) effects_.createInstantEffect(*unit, effectId, toSeconds(delay), how);
}

// Tied to a place rather than a unit, so it appears even if the hero has no view.
void CombatShow::groundEffect(const qyHero& by, ForceType facing, CombatPos place, int effectId,
                              const Playback& how) {
    effects_.createBombEffect(by, facing, place, effectId, 0, how);
}

void CombatShow::slotMarked(ForceType side, int slot, std::string_view path, std::string_view animation,
                            bool loop) {
    // The first call for a slot creates the entry and its skeleton; later ones play another
    // animation on the same skeleton and ignore path. The map holds a bare pointer, as the scene
    // owns the mark.
    Skeleton*& mark = marks_[{side, slot}];
    if (!mark) {
        const SkeletonPtr made = createPooledAnimation(path);
        made->setPosition(pointOf(getCombatHeroPos(side, slot)));
        scene->addChild(made, ZORDER_BEHIND_HEROS);
        mark = made.get();
    }
    mark->play(animation, loop);
}

void CombatShow::effectRemoved(const qyHero& hero, int effectId) {
    effects_.removeByEffectId(hero, effectId);
}

void CombatShow::sound(std::string_view path) { g_Audio.playSound(path); }

// ------------------------------------------------------------------------------------------- ultimates

void CombatShow::darkened(const qyHero& caster, bool splash) {
    const auto unit = find(caster);
    if (!unit) return;
    // The caster takes over the darkness. If the combo still counted as its owner, the end of its
    // ring would light up the field in the middle of the ultimate.
    darkForCombo_ = nullptr;
    darkness_.showDarkNode(unit);
    if (!splash) return;
    effects_.createDazhaoScreenEffect(*unit, toSeconds(FX_DAZHAO_SCREEN_DURATION));
    if (caster.forceType == ForceType::Left)
        sound(g_AvatarTable.getAvatarSoundPath(caster.avatarId, EAvatarSoundType::Skill));
}

void CombatShow::lifted(const qyHero& target) {
    if (const auto unit = find(target)) darkness_.pushTarget(unit);
}

void CombatShow::lightened() { darkness_.hideDarkNode(); }

// ---------------------------------------------------------------------------------------------- combos

void CombatShow::ringShown(const qyHero& attacker, const qyHero& target, BattleTime) {
    const auto unit = find(attacker);
    // A grade of Bad marks the first ring. Later rings, or a field that is already dark, leave
    // darkForCombo_ alone, so a combo doesn't end a darkness that it didn't start.
    const bool isFirst = attacker.battle.qte.getEval() == EQTEEval::Bad;
    if (!unit || !isFirst || darkness_.isDarking()) return;
    darkForCombo_ = &attacker;
    darkness_.showDarkNode(unit);
    lifted(target);
}

void CombatShow::ringTapped(const qyHero&, EQTEEval) { endComboDarkness(); }

void CombatShow::endComboDarkness() {
    // Both a tap and update may get here; the exchange lets the first of them hide the darkness
    // and makes the next call do nothing.
    if (std::exchange(darkForCombo_, nullptr)) darkness_.hideDarkNode();
}

// ------------------------------------------------------------------------------------------- treasures

void CombatShow::legendBegan(const qyCombatLegend&) {
    effects_.expectStrike({});
    // On a field already darkened the second darkness is left out, so that the two don't add up.
    if (!darkness_.isDarking()) legendDarkness_.showDarkNode();
}

void CombatShow::legendEnded(const qyCombatLegend&) { legendDarkness_.hideDarkNode(); }

void CombatShow::ballGathered(const EnergyBall& ball) {
    bubbles_.showEnergyBubble(pointOf(ball.position), ball.energy);
}
