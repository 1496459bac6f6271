/*
 * Keeps the battle treasures consistent: which are opened, which is placed, and what follows from
 * level and stars. The power is stored, so recountGods must run after either changes.
 */
#include "localserver/god/Gods.h"

#include "localserver/campaign/CampaignProgress.h"
#include "protocol/god/GodRules.h"
#include "tables/god/qyGodBaseTable.h"

void openGods(Role& role) {
    std::vector<int>& opened = role.game.GodInfo.GodList;
    for (const qyGodBaseRecord& god : g_GodBaseTable.records()) {
        const bool isReached =
            god.open == 0 || isLevelWon(role, g_ForceSetTable.getLastLevelId(god.open), ELevelType::Normal);
        if (isReached && !std::ranges::count(opened, god.id)) opened.push_back(god.id);
    }
}

void placeGod(GodInfo& gods, int godId) {
    const std::vector<int>& skills = g_GodBaseTable.getOrEmpty(godId).skills;
    gods.GodId = godId;
    // Entries that remain keep their level and blessing; just the index and skill id are
    // overwritten below.
    gods.SkillList.resize(skills.size());
    for (std::size_t i = 0; i < skills.size(); ++i) {
        gods.SkillList[i].Index = static_cast<int>(i) + 1;
        gods.SkillList[i].SkillId = skills[i];
    }
}

void recountGods(GodInfo& gods) {
    gods.Power = std::ceil(godPower(gods.Level, gods.Star));
    for (GodInfo::Skill& skill : gods.SkillList) {
        // With three stars, skills 1 to 3 get at least level 1.
        if (skill.Index <= gods.Star) skill.Level = std::max(skill.Level, 1);
    }
}
