/*
 * Pairs a skill's description with a text for its level: nothing at exactly 10, a fixed text at 0,
 * and the number formatted in for any other.
 */
#include "tables/combat/qySkillTable.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"

qySkillTable::LevelDesc qySkillTable::getHeroSkillLevelDesc(int skillId, int level) const {
    constexpr int kHighestLevel = 10;
    constexpr int kNotLearnt = 400112;
    constexpr int kLevel = 400113;
    const std::string& description = getOrEmpty(skillId).desc;
    if (level == kHighestLevel) return {description, ""};
    return {description, level == 0 ? getStringTable(kNotLearnt) : formatText(kLevel, level)};
}
