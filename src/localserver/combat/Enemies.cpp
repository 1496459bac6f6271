#include "localserver/combat/Enemies.h"

#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// The highest that a player's hero of the level can have; troops and bosses have but one.
int qualityAt(const qyHeroRecord& hero, int level) {
    int quality = hero.quality;
    while (quality < hero.qualityMax &&
           g_HeroQualityUpgradeTable.getOrEmpty(hero.qualityUpId, quality).heroLvl <= level)
        ++quality;
    return quality;
}

}  // namespace

BattleInfo::Hero enemy(const Enemy& enemy) {
    HeroEntry hero = newHero(enemy.templateId, enemy.level);
    hero.HeroBaseInfo.Quality = qualityAt(g_HeroTable.getOrEmpty(enemy.templateId), enemy.level);
    openSkills(hero);
    // The quality raises no attribute: the strength counts all that players' heroes have grown by.
    for (AttributeValue& attribute : hero.HeroAttr) attribute.value *= enemy.strength;
    return fighter(hero, enemy.slot, enemy.isBoss);
}

BattleInfo::Wave bossWave(int templateId, int level) {
    constexpr int kMiddle = 5;
    BattleInfo::Wave wave;
    wave.Factor = 0.5;
    wave.HeroList.push_back(enemy({templateId, level, kMiddle, true}));
    return wave;
}
