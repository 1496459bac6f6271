/*
 * Gathers what each fighter did in a battle, either from the heroes still on the field or from a
 * server's report. A record is read as it is. Number lists replace only the two fighter lists, so
 * statisticsOf first builds everything from the battle and then lays the reported rows over it.
 */
#include "gamelogic/result/statisticsOf.h"

#include "battle/Battle.h"
#include "gamelogic/combat/qyCombatSystem.h"

namespace {

using Fighter = BattleStatistics::Fighter;

// Healing and damage taken weigh more than damage dealt: 1000 dealt, 500 healed and 200 taken make
// 1000 + 600 + 300 = 1900.
double scoreOf(const Fighter& fighter) { return fighter.Damage + 1.2 * fighter.Cure + 1.5 * fighter.Behit; }

std::vector<Fighter> fightersOf(ForceType side) {
    std::vector<Fighter> fighters;
    for (const qyHero* hero : g_CombatSystem->getHeros(side)) {
        fighters.push_back({hero->heroBattleData.HeroBaseInfo, hero->damageStat, hero->behitStat,
                            hero->cureStat, 0, hero->isDie()});
    }
    // Of equals the first is best. Where nobody scored above 0, nobody is marked.
    const auto best = std::ranges::max_element(fighters, {}, scoreOf);
    if (best != fighters.end() && scoreOf(*best) > 0) best->IsBest = 1;
    return fighters;
}

std::vector<Fighter> asReported(const Value& rows, const std::vector<Fighter>& fought) {
    // The order of the numbers in a row. It differs from Fighter's, where Behit stands before
    // Cure.
    enum Column : std::size_t { TemplateId, Damage, Cure, Behit, IsBest, Kills, IsDead };
    std::vector<Fighter> fighters;
    for (const Value& row : rows.items()) {
        HeroEntry::Base hero{.TemplateId = row[TemplateId].integer()};
        const std::size_t place = fighters.size();
        // A row tells only the template. The full hero is taken from the battle when the same
        // template stands at the same place; otherwise the other fields keep their defaults.
        if (place < fought.size() && fought[place].HeroBaseInfo.TemplateId == hero.TemplateId)
            hero = fought[place].HeroBaseInfo;
        fighters.push_back({hero, row[Damage].number(), row[Behit].number(), row[Cure].number(),
                            row[IsBest].integer(), row[IsDead].integer()});
    }
    return fighters;
}

}  // namespace

BattleStatistics statisticsOfBattle() {
    BattleStatistics statistics;
    if (g_CombatSystem->combatData) statistics.Result = static_cast<int>(g_CombatSystem->combatData->result);
    statistics.SelfResultList = fightersOf(ForceType::Left);
    statistics.EnemyResultList = fightersOf(ForceType::Right);
    const Battle* battle = g_CombatSystem->battle();
    if (battle && battle->options.isPvP()) {
        if (const auto* own = battle->leftPlayer.getCurPlayerBaseInfo()) statistics.SelfBaseInfo = *own;
        if (const auto* enemy = battle->rightPlayer.getCurPlayerBaseInfo()) statistics.EnemyBaseInfo = *enemy;
    }
    return statistics;
}

BattleStatistics statisticsOf(const Value& resultInfo) {
    if (resultInfo.isRecord()) return readAs<BattleStatistics>(resultInfo);
    BattleStatistics statistics = statisticsOfBattle();
    if (resultInfo.items().empty()) return statistics;
    statistics.SelfResultList = asReported(resultInfo[0], statistics.SelfResultList);
    statistics.EnemyResultList = asReported(resultInfo[1], statistics.EnemyResultList);
    return statistics;
}
