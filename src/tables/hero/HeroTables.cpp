/*
 * Connects the hero tables to the names of their data and then states which ids in them must lead
 * somewhere. A chain begins with a table and the member that identifies its rows. Each need in it
 * adds a label, a test for a single id and a way to pull the ids out of a row, either a member or
 * a function. The costs and awards that rows carry go through needCosts and needAwards instead.
 */
#include "tables/bag/qyItemTable.h"
#include "tables/common/DesignData.h"
#include "tables/hero/HeroSettings.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyFvAttrTable.h"
#include "tables/hero/qyHeroAtlasRelationTable.h"
#include "tables/hero/qyHeroAtlasTable.h"
#include "tables/hero/qyHeroAwakeUpgradeTable.h"
#include "tables/hero/qyHeroExtraAttrUpgradeTable.h"
#include "tables/hero/qyHeroFragTable.h"
#include "tables/hero/qyHeroKnowledgeTable.h"
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"
#include "tables/hero/qyHeroQualityTable.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroSatisfyTable.h"
#include "tables/hero/qyHeroServantTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroSoulTable.h"
#include "tables/hero/qyHeroStarUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroTagTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "tables/hero/qyTempleTable.h"

TABLE(g_HeroTable, "hero/hero");
TABLE(g_HeroSkillTable, "hero/heroSkill");
TABLE(g_AvatarTable, "hero/avatar");
TABLE(g_HeroUpgradeTable, "hero/heroUpgrade");
TABLE(g_HeroQualityTable, "hero/heroQuality");
TABLE(g_HeroQualityUpgradeTable, "hero/heroQualityUpgrade");
TABLE(g_HeroStarUpgradeTable, "hero/heroStarUpgrade");
TABLE(g_HeroAwakeUpgradeTable, "hero/heroAwakeUpgrade");
TABLE(g_HeroSkillUpgradeTable, "hero/heroSkillUpgrade");
TABLE(g_HeroMainAttrUpgradeTable, "hero/heroMainAttrUpgrade");
TABLE(g_HeroExtraAttrUpgradeTable, "hero/heroExtraAttrUpgrade");
TABLE(g_HeroServantTable, "hero/heroServant");
TABLE(g_HeroSatisfyTable, "hero/heroSatisfy");
TABLE(g_HeroKnowledgeTable, "hero/heroKnowledge");
TABLE(g_HeroTagTable, "hero/heroTag");
TABLE(g_HeroFragTable, "hero/heroSoulFrag");
// Bonds with heroes and bonds with equipment come from two sources but share one table, so code
// that wants one kind has to filter by fateType.
TABLE(g_FateTable, "hero/fateHero", "hero/fateEquip");
TABLE(g_FvAttrTable, "hero/fvAttr");
TABLE(g_HeroAtlasTable, "hero/heroAtlas");
TABLE(g_HeroAtlasRelationTable, "hero/heroAtlasRelation");
TABLE(g_HeroSoulHallTable, "hero/heroSoulHall");
TABLE(g_HeroSoulTable, "hero/heroSoul");
TABLE(g_TempleTable, "hero/temple");
SETTINGS(m_kTempleBasetable, "hero/templeBase");

// These rules reach from table to table, and to items, buffs and effects outside this folder, so
// they mean something only once all of those are loaded.
CHECKS() {
    // The curve tables are keyed by an id and a level or star, while a hero carries only the id.
    // That is why the quality curve and the awakening are looked up by 1 key.
    Rows(g_HeroTable, &qyHeroRecord::id)
        .need("avatar", isAvatar, &qyHeroRecord::avatarId)
        .need("skill", isSkill,
              [](const auto& hero) { return idsOf(hero.skills, &qyHeroRecord::Skill::skillId); })
        .need(
            "skill in slot", [](int) { return false; },
            [](const auto& hero) {
                // Gathers the entries of the skill sequence that point at a slot without a skill.
                // The test above refuses every number, so whatever lands in this list is an error,
                // and an empty list means that the sequence is sound.
                Ids empty;
                // The sequence counts slots from 0 and number counts from 1, so an entry 2 asks
                // for the third skill.
                std::ranges::copy_if(hero.skillSequence, std::back_inserter(empty),
                                     [&](int slot) { return hero.skills.number(slot + 1).skillId == 0; });
                return empty;
            })
        .need("quality level", hasRow<g_HeroQualityTable>,
              [](const auto& hero) { return Ids{hero.quality, hero.qualityMax}; })
        .need("star", hasRow<g_HeroStarUpgradeTable>,
              [](const auto& hero) { return Ids{hero.star, hero.startMax}; })
        .need("source of universal fragment", hasSource,
              [](const auto& hero) {
                  // A hero whose fragment kind isn't 1 to 3 gets -1 from the lookup. It becomes 0
                  // here, the number that stands for none in these tables.
                  return Ids{std::max(g_HeroTable.getUniversalFragIdByHeroId(hero.id), 0)};
              })
        .need("label", isBuff, [](const auto& hero) { return idsOf(hero.buff); })
        .need("quality curve", hasRow<g_HeroQualityUpgradeTable, 1>, &qyHeroRecord::qualityUpId)
        .need("awakening", hasRow<g_HeroAwakeUpgradeTable, 1>, &qyHeroRecord::awakeId);
    Rows(g_HeroSkillTable, &qyHeroSkillRecord::id)
        .need("upgrade curve", hasRow<g_HeroSkillUpgradeTable, 1>, &qyHeroSkillRecord::upgradeId)
        .need("effect", isEffect, [](const auto& skill) {
            // All the effects of a skill answer to the same test, so a new effect member has to
            // join this list to be checked.
            return Ids{skill.riseEffectId, skill.riseAttackEffectId, skill.flyEffectId, skill.hitEffectId,
                       skill.targetEffectId};
        });
    // A row's id is itself the hero's id, so the key is what gets checked. The tags below work the
    // same way with buffs.
    Rows(g_HeroServantTable, &qyHeroServantRecord::id).need("hero", isHero, &qyHeroServantRecord::id);
    // A dessert must be an item of the right material, not just any item. getOrEmpty lets an id
    // without a row face the same question.
    Rows(g_HeroSatisfyTable, &qyHeroSatisfyRecord::heroType)
        .need(
            "dessert", [](int id) { return g_ItemTable.getOrEmpty(id).isMaterial(EMaterialType::Dessert); },
            &qyHeroSatisfyRecord::dessertList);
    Rows(g_HeroKnowledgeTable, &qyHeroKnowledgeRecord::id).needAwards(&qyHeroKnowledgeRecord::item);
    Rows(g_HeroTagTable, &qyHeroTagRecord::id).need("buff", isBuff, &qyHeroTagRecord::id);
    Rows(g_HeroQualityUpgradeTable, &qyHeroQualityUpgradeRecord::quality)
        .needCosts(&qyHeroQualityUpgradeRecord::item);
    Rows(g_HeroAwakeUpgradeTable, &qyHeroAwakeUpgradeRecord::awakenId)
        .needCosts(&qyHeroAwakeUpgradeRecord::item);
    // fateCondition holds hero ids in some bonds and equipment ids in others, so an id may be
    // either. Whichever it is, it also needs a source.
    Rows(g_FateTable, &qyFateRecord::id)
        .need("hero", isHero, &qyFateRecord::templateId)
        .need(
            "hero or item", [](int id) { return isHero(id) || isItem(id); }, &qyFateRecord::fateCondition)
        .need("source of", hasSource, &qyFateRecord::fateCondition);
    Rows(g_HeroAtlasTable, &qyHeroAtlasRecord::id)
        .need("hero", isHero, &qyHeroAtlasRecord::tid)
        .needAwards(&qyHeroAtlasRecord::awardList);
    // It isn't enough that the hero exists: a relation joins portraits, so each of its heroes
    // needs an atlas row with that tid.
    Rows(g_HeroAtlasRelationTable, &qyHeroAtlasRelationRecord::id)
        .need(
            "portrait of hero", [](int id) { return g_HeroAtlasTable.getRecordByHero(id) != nullptr; },
            &qyHeroAtlasRelationRecord::tidList)
        .needAwards(&qyHeroAtlasRelationRecord::awardList);
    Rows(g_HeroSoulHallTable, &qyHeroSoulHallRecord::id).need("hero", isHero, [](const auto& hall) {
        return idsOf(hall.heroId);
    });
}
