/*
 * Keeps a unit's card in step with the battle: its hit points, its ultimate's charge and its own
 * energy. refresh binds the card to a unit and sets what stays the same during the battle; update
 * then compares the unit with what is shown and changes what differs. A tap goes through canTouch
 * to an Ultimate order, so the card itself never changes the unit. Since the card keeps a bare
 * pointer, refresh must be called anew before that unit is gone.
 */
#include "gamelogic/combat/qyCombatHeroUI.h"

#include "battle/Battle.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "tables/common/qyIconHelper.h"

namespace {

constexpr double kLowHpPercent = 30;
constexpr Color kEmptyPip{90, 90, 90};

/// The tutorial's heroes look like what the player's may become.
HeroEntry::Base shownAs(const qyHero& hero) {
    HeroEntry::Base shown = hero.heroBattleData.HeroBaseInfo;
    // Only the copy is changed, so the tutorial's level 60, 5 stars and quality 11 show on the
    // card without touching the fight.
    if (g_FirstCombat.isActive()) std::tie(shown.Level, shown.Star, shown.Quality) = std::tuple(60, 5, 11);
    return shown;
}

std::string energyPicture(std::string_view name) {
    return fmt::format("image/combat/battleui/console/{}.png", name);
}

Parts partsOf(Node& pip) { return Parts(pip); }

void showPip(Node& pip, std::string_view picture, std::string_view halo, bool grey) {
    Parts parts = partsOf(pip);
    auto& dot = parts.part<Sprite>("dot");
    dot.setPicture(energyPicture(picture));
    dot.setGrey(grey);
    // The tint is set back to white for a full pip, as the same node may have been an empty one
    // before.
    dot.setColor(grey ? kEmptyPip : engine::kWhite);
    parts.setPicture("glow", energyPicture(halo));
}

void haloEnergyTip(Node& pip) {
    Parts parts = partsOf(pip);
    Node& glow = parts.part("glow");
    // A glow that is still fading is cut short, so that quick gains don't run two fades on one
    // node.
    glow.stopActions();
    glow.run(sequence(engine::fadeIn(0.5), engine::fadeOut(0.5)));
}

}  // namespace

qyCombatHeroUI::qyCombatHeroUI()
    : Parts(engine::Layout::load("combat/combat_hero")->buildTemplate("card"), "combat/combat_hero"),
      hpBar_(part<Progress>("barHp")),
      secondHpBar_(part<Progress>("barHp2")),
      mpBar_(part<Progress>("barMp")),
      warning_(part("spriteWarning")),
      hpSection_(part("lbHpSection")),
      finger_(part("nodeFinger")) {
    root().setAnchor({0, 0});
    for (Node* blinking : {&warning_, &part("spriteMpFull")}) qyUIEffect::runFadeToAction(*blinking, 20, 0.4);
    onTap("btnFrame", [this] { onTouch(); });
}

void qyCombatHeroUI::refresh(const qyHero* unit) {
    // Set before the early return, so that update and canTouch do nothing on a card without a
    // unit.
    hero = unit;
    showMpFinger = false;
    root().setVisible(hero != nullptr);
    if (!hero) return;

    const HeroEntry::Base shown = shownAs(*hero);
    part<Button>("btnFrame").setPicture(qyColor::getHeroFrameTex(shown.Quality));
    setPicture("spriteHead", qyIconHelper::getHeroIconPath(hero->avatarId));
    setDigits("lbLevel", shown.Level);
    part<StarRow>("stars").show(shown.Star, shown.isAwake());
    // Starts from not ready, so that the update below finds a change and plays the sound if the
    // new unit can cast at once.
    showReady(false);
    refreshEnergy();
    update();
}

void qyCombatHeroUI::update() {
    if (!hero) return;
    if (root().isGrey() != hero->isDie()) root().setGrey(hero->isDie());
    updateHp();
    mpBar_.glideTo(hero->getMpPercent());
    // showReady plays a sound, so it is called only when the state turns and not on each update.
    if (const bool ready = canTouch(); ready != isReady_) showReady(ready);
    updateEnergy();
    updateFinger();
}

/// Against players the hit points are two bars of a half each.
void qyCombatHeroUI::updateHp() {
    const double hp = std::max(hero->getHpPercent(), 0.0);
    const bool isDouble = g_CombatSystem->isPvPCombatType();
    // The first bar is the upper half, the second the lower. At 80% they show 60 and 100; at 30%
    // they show 0 and 60.
    hpBar_.glideTo(isDouble ? std::max(2 * hp - 100, 0.0) : hp);
    isDouble ? secondHpBar_.glideTo(std::min(2 * hp, 100.0)) : secondHpBar_.jumpTo(0);
    // The mark goes at 50%, when the upper half is used up.
    hpSection_.setVisible(isDouble && hp > 50);
    warning_.setVisible(!hero->isDie() && hp <= kLowHpPercent);
}

bool qyCombatHeroUI::canTouch() const {
    return hero && hero->battle.takesTaps() && hero->isReadyForUltimate();
}

void qyCombatHeroUI::showReady(bool ready) {
    isReady_ = ready;
    setShown("halo", ready);
    setShown("spriteMpFull", ready);
    if (ready) g_Audio.playSound(AudioDefine::UI_BATTLE_MPFULL);
}

void qyCombatHeroUI::onTouch() {
    // The card can be tapped at any time, so readiness is asked anew here and not taken from
    // isReady_.
    if (!canTouch()) return;
    g_CombatSystem->battle()->order(BattleOrder::Kind::Ultimate, hero->getFormationIndex());
    auto& flash = part<Skeleton>("flash");
    flash.setVisible(true);
    flash.play("animation", false);
    showMpFinger = false;
    finger_.followed();
}

void qyCombatHeroUI::refreshEnergy() {
    energy_ = EnergyLook::of(*hero);
    // Energy that is a share, or that has more steps than there are pips, is written as a number;
    // otherwise each step has its pip.
    const bool asNumber = energy_.share || energy_.maxCount > EnergyLook::kPips;
    setShown("nodeCount", asNumber);
    setShown("nodePips", energy_.maxCount > 0 && !asNumber);
    if (energy_.maxCount <= 0) return;
    // A share carries its sign: 0.25 reads "+25%". A count of 3 reads "X3".
    setText("lbCount", energy_.share ? fmt::format("{:+.0f}%", *energy_.share * 100)
                                     : fmt::format("X{}", energy_.count));
    showPip(part("icon"), energy_.pips.front(), energy_.halo, false);
    for (int i = 1; const std::string_view picture : energy_.pips) {
        Node& pip = part(fmt::format("pip.{}", i));
        // Pips above the unit's maximum are hidden; those up to it stay, and may be grey until
        // they are filled.
        pip.setVisible(i <= energy_.maxCount);
        showPip(pip, picture, energy_.halo, energy_.greysEmptyPips && energy_.count < i);
        ++i;
    }
}

void qyCombatHeroUI::updateEnergy() {
    if (EnergyLook::of(*hero) == energy_) return;
    // refreshEnergy overwrites energy_, so the old look is kept to tell a gain from a loss.
    const EnergyLook before = energy_;
    refreshEnergy();
    if (energy_.count > before.count || energy_.share != before.share) haloEnergyTip(part("icon"));
    // Only newly filled pips glow: from 2 to 4 these are pips 3 and 4. After a loss the loop
    // doesn't run.
    for (int i = before.count + 1; i <= std::min(energy_.count, EnergyLook::kPips); ++i)
        haloEnergyTip(part(fmt::format("pip.{}", i)));
}

void qyCombatHeroUI::updateFinger() {
    const bool points = showMpFinger && isReady_;
    finger_.update(points);
    // The pointing card is lifted above its neighbours, which could otherwise cover the finger.
    root().setZOrder(points ? 1 : 0);
}
