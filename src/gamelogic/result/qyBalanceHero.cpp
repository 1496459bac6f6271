/*
 * Fills one hero's slot in the victory window, in two steps. refresh draws the hero at once but
 * leaves the gains hidden, and the two anim methods bring those out when the slot is revealed. No
 * gain is stored: each is worked out anew as the difference between the hero as it is now and its
 * backup in the combat data, so that backup must still be the one of this battle when the
 * animations run. For a comrade the id is kNobody, and the code relies on now() finding no hero
 * for it, which makes all gains zero and both animations do nothing.
 */
#include "gamelogic/result/qyBalanceHero.h"

#include "battle/Battle.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/result/ResultReveal.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"

namespace {

std::string gain(double amount) { return fmt::format("+{:.0f}", amount); }

double expPercent(const HeroEntry::Base& hero) {
    return percentOf(hero.Exp, g_HeroUpgradeTable.getHeroUpgradeNeedExp(hero.Level));
}

}  // namespace

qyBalanceHero::qyBalanceHero(Node& slot) : Parts(slot), levelUpPlace_(part("lbLevelUp").position()) {}

const HeroEntry* qyBalanceHero::now() const {
    return g_Self->kHeroHandler->getHeroByTemplateId(heroTemplateId_);
}
// A hero without a backup is compared with itself, so it counts as having gained nothing.
const HeroEntry* qyBalanceHero::before() const {
    const HeroEntry* backup = g_CombatSystem->combatData->getBackupHero(heroTemplateId_);
    return backup ? backup : now();
}

void qyBalanceHero::hide() {
    root().setVisible(false);
    panel().setVisible(false);
}

void qyBalanceHero::refresh(const qyCombatResult::HeroRow& fighter) {
    const Battle& battle = *g_CombatSystem->battle();
    // Where the left side isn't the player's own team, a fighter found there is a comrade and is
    // drawn from the battle's data.
    const qyHero* comrade = battle.leftPlayer.isOwnTeam()
                                ? nullptr
                                : battle.getHeroByTemplateId(ForceType::Left, fighter.templateId);
    heroTemplateId_ = comrade ? kNobody : fighter.templateId;
    // This has to come before now() is dereferenced below; a comrade passes, as its data comes
    // from the battle.
    if (!comrade && (!now() || !g_HeroTable.getRecord(heroTemplateId_))) return hide();

    auto& icon = part<qyItem>("icon");
    icon.refreshHero(comrade ? comrade->heroBattleData.HeroBaseInfo : now()->HeroBaseInfo);
    icon.setNeedTip(false);
    icon.setGrey(fighter.dead);
    setShown("spMvp", fighter.mvp);
    setShown("lbDead", fighter.dead);
    setDigits("dgExp", gain(calcExpAdd()));
    part<Progress>("barExp").setPercent(0);
    for (const char* later : {"lbLevelUp", "lbExpFull", "dgExp", "dgSkillPoint"}) setShown(later, false);
    // The bar's visibility is also the switch that animHeroExpUp looks at later.
    setShown("barExp", calcExpAdd() > 0 || skillPointsAdded() > 0);
    setShown("skillPoints", skillPointsAdded() > 0);
    root().setVisible(true);
    panel().setVisible(true);
}

double qyBalanceHero::calcExpAdd() const {
    if (!now()) return 0;
    const HeroEntry::Base &from = before()->HeroBaseInfo, &to = now()->HeroBaseInfo;
    // Exp counts within a level, so the need of each level passed is added. From level 3 with 80
    // to level 5 with 10, needing 100 and 150, it is 10 - 80 + 100 + 150 = 180.
    double exp = to.Exp - from.Exp;
    for (int level = from.Level; level < to.Level; ++level)
        exp += g_HeroUpgradeTable.getHeroUpgradeNeedExp(level);
    return exp;
}

double qyBalanceHero::skillPointsAdded() const {
    return !now() ? 0 : now()->HeroSubInfo.SkillPoint - before()->HeroSubInfo.SkillPoint;
}

void qyBalanceHero::animHeroExpUp() {
    if (!now() || !part("barExp").isVisible()) return;
    const HeroEntry::Base& hero = now()->HeroBaseInfo;
    const int levels = std::max(hero.Level - before()->HeroBaseInfo.Level, 0);
    playExpGain(part<Progress>("barExp"), levels, expPercent(hero));

    Node& tip = part("lbLevelUp");
    tip.setVisible(levels > 0);
    // Starts from the place kept at construction, not from where the label is now, so repeated
    // runs don't make it drift.
    tip.setPosition(levelUpPlace_ - Vec2{0, 25});
    tip.run(engine::moveTo(0.3, levelUpPlace_));

    // At the cap that the player's level sets, with the bar full, the notice takes the place of
    // the number.
    const bool isFull = hero.Level == heroLevelCap(g_Self->getLevel()) && expPercent(hero) >= 100;
    setShown("lbExpFull", isFull);
    setShown("dgExp", !isFull);
}

void qyBalanceHero::animSkillExpUp() {
    if (!now()) return;
    auto& points = part<DigitLabel>("dgSkillPoint");
    points.setText(gain(skillPointsAdded()));
    points.setVisible(true);
}
