/*
 * Keeps the registry of battle treasures and runs what their big skills share. cast() pauses every
 * unit, shows the opening, lets action1() schedule the treasure's own steps and, once the show's
 * length has passed, resumes the units. Those steps work through the helpers below, which reach
 * the battle through legend_, so legend_ must be set before any of them is called.
 */
#include "battle/legend/qyBaseLegendSkill.h"

#include "battle/Battle.h"

namespace {

// Built on first use, because treasures add themselves from initialisers in other files, and the
// order between files isn't fixed.
std::map<int, qyLegendSkillSystem::Treasure>& treasures() {
    static std::map<int, qyLegendSkillSystem::Treasure> all;
    return all;
}

}  // namespace

// The first treasure under a number stays; a second one is ignored and gets false.
bool qyLegendSkillSystem::add(int godId, Treasure treasure) {
    return treasures().try_emplace(godId, std::move(treasure)).second;
}

const qyLegendSkillSystem::Treasure* qyLegendSkillSystem::find(int godId) {
    const auto found = treasures().find(godId);
    return found == treasures().end() ? nullptr : &found->second;
}

Battle& qyBaseLegendSkill::battle() const { return legend_->battle; }

void qyBaseLegendSkill::cast() {
    const Show show = getShow();
    actioning_ = true;
    for (qyHero* hero : battle().getAllHeros()) hero->pause();
    battle().view.legendBegan(*legend_);
    // With no unit on the treasure's own side the opening isn't drawn, but the skill still runs.
    if (const qyHero* first = battle().getHeros(legend_->forceType).first())
        battle().view.groundEffect(*first, legend_->forceType, getCombatHeroPos(legend_->forceType, 5),
                                   show.openingEffect);
    sound("audio/sound/legend_jinguangxuanmu.mp3");
    action1();
    at(show.lasts, [this] {
        actioning_ = false;
        for (qyHero* hero : battle().getAllHeros()) hero->resume();
        battle().round.beginHold();
        battle().view.legendEnded(*legend_);
        battle().clock.stir();
    });
}

void qyBaseLegendSkill::at(BattleTime sinceStart, std::function<void()> run) {
    battle().later(sinceStart, std::move(run));
}

// Asked when called: a step that runs later gets those who are alive at that moment.
HeroList qyBaseLegendSkill::allies() const { return battle().getLivedHeros(legend_->forceType); }
HeroList qyBaseLegendSkill::enemies() const {
    return battle().getLivedHeros(getFlipForceType(legend_->forceType));
}

double qyBaseLegendSkill::points() const { return legend_->getSkillValue(1).points; }
double qyBaseLegendSkill::percent() const { return legend_->getSkillValue(1).percent; }

void qyBaseLegendSkill::strike(qyHero& target, double amount) {
    battle().formula.calcLegendDamage(target, EAttackType::Magic, amount);
    // The formula is asked even for nothing, but then there is neither jolt nor sound.
    if (amount <= 0) return;
    constexpr int kBlow = 1001;
    battle().view.jolted(target, kBlow);
    sound("audio/sound/attack_quantou.mp3");
}

void qyBaseLegendSkill::control(qyHero& target, int buffType, double perMille) {
    if (battle().firstCombat.isActive()) return;
    // No hero casts a treasure, so the target stands in as its own attacker.
    if (battle().dice.isSucceedRate(perMille)) battle().buffs.createControlBuff(&target, target, buffType);
}

void qyBaseLegendSkill::effectOnEnemies(int effectId) {
    const ForceType side = getFlipForceType(legend_->forceType);
    if (const qyHero* first = battle().getHeros(legend_->forceType).first())
        battle().view.groundEffect(*first, side, getCombatHeroPos(side, 5), effectId);
}

void qyBaseLegendSkill::sound(std::string_view path) { battle().view.sound(path); }
