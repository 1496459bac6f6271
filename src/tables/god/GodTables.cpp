/*
 * Registers the five tables of divine weapons, their skills, levels and stars. The checks make
 * sure that each weapon's skills have rows and that the chapter which opens it is known.
 */
#include "tables/common/DesignData.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/god/qyGodSkillUpgradeTable.h"
#include "tables/god/qyGodStarTable.h"
#include "tables/god/qyGodUpgradeTable.h"

TABLE(g_GodBaseTable, "god/godBase");
TABLE(g_GodSkillTable, "god/godSkill");
TABLE(g_GodUpgradeTable, "god/godUpgrade");
TABLE(g_GodStarTable, "god/godStar");
TABLE(g_GodSkillUpgradeTable, "god/godSkillUpgrade");

CHECKS() {
    Rows(g_GodBaseTable, &qyGodBaseRecord::id)
        .need("god skill", hasRow<g_GodSkillTable>, &qyGodBaseRecord::skills)
        .need("chapter", isChapter, &qyGodBaseRecord::open);
}
