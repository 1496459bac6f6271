#include "localserver/combat/Enemies.h"

#include "battle/Battle.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "localserver/ownNumber.h"
#include "protocol/hero/Strength.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// What players' heroes gain in ratings by techs, formations and refining would soon be more than the battle
/// makes use of, if their enemies gained nothing. Those who bear the blows have more against these, the
/// others more to get through with, and generals both.
double ratingGained(EAttrType attribute, const Enemy& enemy) {
    constexpr int kWithoutTechs = 10, kLastLevels = 95;
    // In the end players have all of these together.
    constexpr double kALevel = 4, kALastLevel = 12, kElsewhere = 1.0 / 3;
    const bool isGuard = attribute == EAttrType::Tough || attribute == EAttrType::Block;
    const bool isAim = attribute == EAttrType::Hit || attribute == EAttrType::PierceDamage;
    if (!enemy.gainsRatings || !(isGuard || isAim)) return 0;
    const bool bearsBlows = g_HeroTable.getOrEmpty(enemy.templateId).heroType == EHeroType::Tili;
    const double share = enemy.isBoss ? 1.8 : isGuard == bearsBlows ? 1 : kElsewhere;
    const double gained = std::max(enemy.level - kWithoutTechs, 0) * kALevel +
                          std::max(enemy.level - kLastLevels, 0) * kALastLevel;
    return std::round(gained * share);
}

/// Ratings, which are held against those of others, don't grow with the strength.
double strengthIn(EAttrType attribute, const Enemy& enemy) {
    const bool isDefence = attribute == EAttrType::PhysicDefend || attribute == EAttrType::MagicDefend;
    if (attribute >= EAttrType::Violent || (isDefence && !enemy.isArmoured)) return 1;
    // Where the ratings begin to tell, less of it makes up for them.
    const double strength =
        enemy.strength * (enemy.gainsRatings ? opponentsOf("troops and generals", enemy.level) : 1);
    return attribute == EAttrType::HP ? strength * enemy.toughness : strength;
}

}  // namespace

BattleInfo::Hero enemy(const Enemy& enemy) {
    HeroEntry hero = newHero(enemy.templateId, enemy.level);
    hero.HeroBaseInfo.Quality = qualityAt(enemy.templateId, enemy.level);
    openSkills(hero);
    // The quality raises no attribute: the strength counts all that players' heroes have grown by.
    for (AttributeValue& attribute : hero.HeroAttr)
        attribute.value =
            attribute.value * strengthIn(attribute.type, enemy) + ratingGained(attribute.type, enemy);
    hero.HeroBaseInfo.FV = fightValueOf(hero);
    return fighter(hero, enemy.slot, enemy.isBoss);
}

void sharpen(std::vector<AttributeValue>& attributes, double attack, double life) {
    using enum EAttrType;
    for (AttributeValue& attribute : attributes) {
        if (attribute.type == HP) attribute.value *= life;
        if (attribute.type == PhysicAttack || attribute.type == MagicAttack) attribute.value *= attack;
    }
}

BattleInfo::Wave bossWave(int templateId, int level, double strength) {
    constexpr int kMiddle = 5;
    BattleInfo::Wave wave;
    wave.Factor = 1 / strength;
    wave.HeroList.push_back(enemy(
        {.templateId = templateId, .level = level, .slot = kMiddle, .isBoss = true, .gainsRatings = false}));
    return wave;
}

double damageInFight(const GameData& other, const BattleInfo::Wave& boss, ECombatType kind, int rounds) {
    const auto& enemy = boss.HeroList.front().HeroBaseInfo;
    static std::map<std::tuple<std::int64_t, int, int>, double> known;
    const std::int64_t number = ownNumber(other.BaseInfo.PlayerId);
    const auto [dealt, isNew] = known.try_emplace({number, enemy.TemplateId, enemy.Level}, 0);
    if (!isNew) return dealt->second;
    BattleInfo record;
    record.SelfFormation = {waveOf(other)};
    record.EnemyFormation = {boss};
    record.MaxRound = rounds;
    record.RandomSeed = number;
    BattleView nobody;
    Battle battle(record, {.combatType = kind, .autoCombat = true}, nobody);
    battle.run();
    return dealt->second = std::floor(battle.leftPlayer.getBigBossHitHpStat());
}

double lifeInFight(const BattleInfo::Wave& boss, ECombatType kind) {
    BattleInfo record;
    record.EnemyFormation = {boss};
    BattleView nobody;
    return Battle(record, {.combatType = kind}, nobody).rightPlayer.getMaxTotalHp();
}

double damageReported(const Request& request, const BattleInfo::Wave& boss, ECombatType kind) {
    // A boss that heals itself takes somewhat more than it loses.
    constexpr double kAboveLoss = 1.25;
    const double lost = std::clamp(request.body["HpPercent"].number(), 0.0, 100.0) / 100;
    return std::clamp(request.body["HurtHp"].number(), 0.0, lifeInFight(boss, kind) * lost * kAboveLoss);
}
