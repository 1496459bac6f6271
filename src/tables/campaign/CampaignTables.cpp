/*
 * Binds the campaign's tables and settings to design data and checks the links between them.
 * Levels name their chapter, scene, drop lists and line-ups, and the last two name awards and
 * heroes. The chapter check asks the level index that qyForceSetTable builds in afterLoad, so the
 * checks need loaded tables. At the end the levels are handed on to the table of ways.
 */
#include "tables/campaign/CampaignSettings.h"
#include "tables/campaign/qyForceHeroTable.h"
#include "tables/campaign/qyForceLevelAwardTable.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceStarAwardTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/campaign/qyTreaSureTable.h"
#include "tables/combat/CombatSettings.h"
#include "tables/common/DesignData.h"

TABLE(g_ForceLevelAwardTable, "campaign/forceAward");
TABLE(g_ForceStarAwardTable, "campaign/forceStarAward");
TABLE(g_ForceHeroTable, "campaign/forceHero");
TABLE(g_ForceSetTable, "campaign/forceSet");
TABLE(g_ForceTable, "campaign/force");
TABLE(g_TreaSureTable, "campaign/forceTreasure");
SETTINGS(kForceBaseTable, "campaign/forceBase");

CHECKS() {
    // Makes a getter that gathers one field from the three difficulties of a level. A number such
    // as awardItemList is added as it is, a list such as heroList is appended whole: line-ups {5},
    // {6, 7} and {8} give 5, 6, 7, 8.
    const auto ofModes = [](auto qyForceSetMode::* member) {
        return [member](const qyForceSetRecord& level) {
            Ids ids;
            for (const auto& mode : level.modes) {
                // The mode is const here, so an int member has the type const int&; a test for
                // plain int would never match.
                if constexpr (std::is_same_v<decltype(mode.*member), const int&>) {
                    ids.push_back(mode.*member);
                } else {
                    ids.insert(ids.end(), (mode.*member).begin(), (mode.*member).end());
                }
            }
            return ids;
        };
    };
    // getLastLevelId gives 0 for a chapter without levels, so each chapter must have at least one.
    Rows(g_ForceTable, &qyForceRecord::id)
        .need(
            "level in chapter", [](int id) { return g_ForceSetTable.getLastLevelId(id) > 0; },
            &qyForceRecord::id);
    Rows(g_ForceSetTable, &qyForceSetRecord::id)
        .need("chapter", isChapter, &qyForceSetRecord::forceId)
        .need(
            "scene", [](int id) { return isValidSceneId(id); }, &qyForceSetRecord::sceneId)
        .need("drop list", hasRow<g_ForceLevelAwardTable>, ofModes(&qyForceSetMode::awardItemList))
        .need("line-up", hasRow<g_ForceHeroTable>, ofModes(&qyForceSetMode::heroList));
    Rows(g_ForceHeroTable, &qyForceHeroRecord::npcID).need("hero", isHero, [](const auto& lineUp) {
        Ids heroes;
        // heroList has already dropped the empty places, whose id of 0 names no hero.
        for (const auto& enemy : lineUp.heroList()) heroes.push_back(enemy.templateId);
        return heroes;
    });
    Rows(g_ForceLevelAwardTable, &qyForceLevelAwardRecord::awardID).needAwards([](const auto& list) {
        std::vector<Award> awards;
        // Type, id and count are passed on to the check, the drop rate is not.
        for (const auto& drop : list.awardList())
            awards.push_back({drop.awardType, drop.awardId, drop.awardCount});
        return awards;
    });
    Rows(g_ForceStarAwardTable, &qyForceStarAwardRecord::forceId)
        .need("chapter", isChapter, &qyForceStarAwardRecord::forceId)
        .needAwards([](const auto& box) {
            std::vector<Award> awards;
            // One row holds a box for each difficulty, so their awards are checked together.
            for (const auto& mode : box.modes) std::ranges::copy(mode.awards, std::back_inserter(awards));
            return awards;
        });
    Rows(g_TreaSureTable, &qyTreaSureRecord::chapterId)
        .need("level", hasRow<g_ForceSetTable>, &qyTreaSureRecord::levelId)
        .need("box set", isBoxSet,
              [](const auto& hunt) { return setsIn(joined(std::array{hunt.randAward, hunt.randAward2})); })
        .needAwards([](const auto& hunt) { return joined(hunt.boxAward); });
}

WAYS() {
    for (const auto& level : g_ForceSetTable.records()) g_GetWayItemTable.addItem(level);
}
