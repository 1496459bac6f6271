/*
 * Ties the trial tables to their data, checks that they refer to existing chapters, line-ups and
 * heroes, and registers the trials as a source of their awards. A trial's degree names its waves
 * by line-up, and getBossId finds the boss among the monsters of one.
 */
#include "tables/common/DesignData.h"
#include "tables/trial/qyHeroTrialBaseTable.h"
#include "tables/trial/qyHeroTrialBossTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"

TABLE(g_HeroTrialBaseTable, "trial/heroTrialBase");
TABLE(g_HeroTrialDegreeTable, "trial/heroTrialDegree");
TABLE(g_HeroTrialBossTable, "trial/heroTrialBoss");

CHECKS() {
    Rows(g_HeroTrialBaseTable, &qyHeroTrialBaseRecord::trialId)
        .need("chapter", isChapter, &qyHeroTrialBaseRecord::openForce);
    // Each wave needs a line-up, but only the last one needs a boss: with waves 11, 12 and 13 only
    // 13 is searched for it.
    Rows(g_HeroTrialDegreeTable, &qyHeroTrialDegreeRecord::trialId)
        .need("line-up", hasRow<g_HeroTrialBossTable>, &qyHeroTrialDegreeRecord::formatId)
        .need(
            "boss in line-up", [](int id) { return g_HeroTrialBossTable.getBossId(id) > 0; },
            [](const auto& degree) { return Ids{degree.lastFormatId()}; })
        .needAwards(&qyHeroTrialDegreeRecord::awardList);
    Rows(g_HeroTrialBossTable, &qyHeroTrialBossRecord::formatId).need("hero", isHero, [](const auto& lineUp) {
        return idsOf(lineUp.monsterList, &qyHeroTrialBossRecord::Monster::monsterId);
    });
}

WAYS() {
    addWays(EItemGetWayType::GetWay_Trial, g_HeroTrialDegreeTable, &qyHeroTrialDegreeRecord::awardList);
}

int qyHeroTrialBossTable::getBossId(int formatId) const {
    // An unknown line-up yields an empty record, in which no monster is marked, so the answer is 0
    // as for one without a boss.
    const auto& monsters = getOrEmpty(formatId).monsterList;
    // If several monsters are marked, the first in column order counts.
    const auto boss = std::ranges::find(monsters, true, &Record::Monster::isBoss);
    return boss == monsters.end() ? 0 : boss->monsterId;
}
