/*
 * Ties the artifact and wheel tables to their data, states which references between their rows
 * have to hold, and enters the wheel's prizes as ways to get an item. The references run from sets
 * to artifacts, from both of these to skills, and from skills to buffs. Costs and prizes go
 * through the shared award check instead of a named reference.
 */
#include "tables/artifact/qyActArtifactWheelPoolTable.h"
#include "tables/artifact/qyActArtifactWheelRankTable.h"
#include "tables/artifact/qyActArtifactWheelScoreTable.h"
#include "tables/artifact/qyArtiFactQualityTable.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactStarTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"
#include "tables/common/DesignData.h"

TABLE(g_ArtiFactTable, "artifact/artifact");
TABLE(g_ArtiFactSetTable, "artifact/artifactSet");
TABLE(g_ArtiFactSkillTable, "artifact/artifactSkill");
TABLE(g_ArtiFactQualityTable, "artifact/artifactQuality");
TABLE(g_ArtiFactUpGradeTable, "artifact/artifactUpgrade");
TABLE(g_ArtiFactStarTable, "artifact/artifactStar");
TABLE(g_ActArtifactWheelScoreTable, "artifact/actArtifactWheelScore");
TABLE(g_ActArtifactWheelRankTable, "artifact/actArtifactWheelRank");
TABLE(g_ActArtifactWheelPoolTable, "artifact/actArtifactWheelPool");

CHECKS() {
    // The item behind templateId is asked for twice: it has to be an item, and it has to have a
    // source, since copies of it pay for the artifact's levels.
    Rows(g_ArtiFactTable, &qyArtiFactRecord::id)
        .need("skill", hasRow<g_ArtiFactSkillTable>, &qyArtiFactRecord::skillList)
        .need("skill", hasRow<g_ArtiFactSkillTable>, &qyArtiFactRecord::phaseSkillList)
        .need("item", isItem, &qyArtiFactRecord::templateId)
        .need("source of", hasSource, &qyArtiFactRecord::templateId);
    // A set names its members and its skills by id, so renumbering an artifact or a skill means
    // changing these lists too.
    Rows(g_ArtiFactSetTable, &qyArtiFactSetRecord::id)
        .need("artifact", hasRow<g_ArtiFactTable>, &qyArtiFactSetRecord::setList)
        .need("skill", hasRow<g_ArtiFactSkillTable>, &qyArtiFactSetRecord::skillList)
        .need("skill", hasRow<g_ArtiFactSkillTable>, &qyArtiFactSetRecord::phaseSkillList);
    Rows(g_ArtiFactSkillTable, &qyArtiFactSkillRecord::id)
        .need("buff", isBuff, &qyArtiFactSkillRecord::buffId);
    Rows(g_ArtiFactUpGradeTable, &qyArtiFactUpRecord::lv).needAwards(&qyArtiFactUpRecord::costList);
    Rows(g_ActArtifactWheelScoreTable, &qyActArtifactWheelScoreRecord::score)
        .needAwards(&qyActArtifactWheelScoreRecord::awardList);
    Rows(g_ActArtifactWheelRankTable, &qyActArtifactWheelRankRecord::rank)
        .needAwards(&qyActArtifactWheelRankRecord::rankAward);
    // A pool row holds a single award, so the lambda wraps it in a vector of one to fit a check
    // that takes lists.
    Rows(g_ActArtifactWheelPoolTable, &qyActArtifactWheelPoolRecord::index)
        .needAwards([](const qyActArtifactWheelPoolRecord& row) { return std::vector{row.award}; });
}

WAYS() {
    addWays(EItemGetWayType::GetWay_ArtifactWheel, g_ActArtifactWheelPoolTable,
            [](const qyActArtifactWheelPoolRecord& row) { return std::vector{row.award}; });
}
