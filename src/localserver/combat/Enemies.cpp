#include "localserver/combat/Enemies.h"

#include "battle/Battle.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "protocol/hero/Strength.h"

namespace {

/// Ratings, which are held against those of others, don't grow with the strength.
double strengthIn(EAttrType attribute, const Enemy& enemy) {
    const bool isDefence = attribute == EAttrType::PhysicDefend || attribute == EAttrType::MagicDefend;
    if (attribute >= EAttrType::Violent || (isDefence && !enemy.isArmoured)) return 1;
    return attribute == EAttrType::HP ? enemy.strength * enemy.toughness : enemy.strength;
}

}  // namespace

BattleInfo::Hero enemy(const Enemy& enemy) {
    HeroEntry hero = newHero(enemy.templateId, enemy.level);
    hero.HeroBaseInfo.Quality = qualityAt(enemy.templateId, enemy.level);
    openSkills(hero);
    // The quality raises no attribute: the strength counts all that players' heroes have grown by.
    for (AttributeValue& attribute : hero.HeroAttr) attribute.value *= strengthIn(attribute.type, enemy);
    hero.HeroBaseInfo.FV = fightValueOf(hero);
    return fighter(hero, enemy.slot, enemy.isBoss);
}

BattleInfo::Wave bossWave(int templateId, int level, double strength) {
    constexpr int kMiddle = 5;
    BattleInfo::Wave wave;
    wave.Factor = 1 / strength;
    wave.HeroList.push_back(enemy({templateId, level, kMiddle, true}));
    return wave;
}

double damageInFight(const GameData& other, const BattleInfo::Wave& boss, ECombatType kind, int rounds) {
    const auto& enemy = boss.HeroList.front().HeroBaseInfo;
    static std::map<std::tuple<std::int64_t, int, int>, double> known;
    const auto [dealt, isNew] =
        known.try_emplace({other.BaseInfo.PlayerId, enemy.TemplateId, enemy.Level}, 0);
    if (!isNew) return dealt->second;
    BattleInfo record;
    record.SelfFormation = {waveOf(other)};
    record.EnemyFormation = {boss};
    record.MaxRound = rounds;
    record.RandomSeed = other.BaseInfo.PlayerId;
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
