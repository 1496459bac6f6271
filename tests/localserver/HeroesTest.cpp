#include "localserver/combat/Enemies.h"
#include "localserver/hero/Heroes.h"
#include "tests/gamecore/DesignData.h"

namespace {

using NewHeroes = DesignData;

// Worked out on paper: a tenth of the hit points, the attack that they strike with, both defences, and the
// six ratings. What they have grown by since the first level counts three times, hit points twenty times.
TEST_F(NewHeroes, HaveTheFightValueOfTheirAttributes) {
    // 89.16 + 155.58 + 92.58 + 46.88 + 2215
    EXPECT_EQ(newHero(2002, 1).HeroBaseInfo.FV, 2599);
    // 212.58 + 375.52 + 486.48 + 243.24 + 2135
    EXPECT_EQ(newHero(4008, 21).HeroBaseInfo.FV, 3452);
}

/// How many of its skills somebody knows as an enemy.
int skillsKnown(int templateId, int level) {
    return static_cast<int>(std::ranges::count_if(
        enemy({templateId, level}).SkillList, [](const HeroEntry::Skill& skill) { return skill.Level > 0; }));
}

TEST_F(NewHeroes, KnowMoreAsEnemiesWithTheirLevel) {
    constexpr int kLuBu = 4001, kMonk = 25, kFriendBoss = 901;
    EXPECT_EQ(skillsKnown(kLuBu, 1), 3);
    EXPECT_EQ(skillsKnown(kLuBu, 5), 4);
    EXPECT_EQ(skillsKnown(kLuBu, 23), 5);
    EXPECT_EQ(skillsKnown(kMonk, 1), 4);
    EXPECT_EQ(skillsKnown(kFriendBoss, 1), 5);
}

}  // namespace
