/*
 * Watches a cast through the BattleView callbacks instead of its damage. Shown runs a whole battle
 * inside its constructor and keeps the times of the swings and the places of the bursts, which the
 * tests then compare with the expected frame or spot.
 */
#include "tests/battle/BattleFixture.h"

// What players see of blows that aren't the usual ones.

namespace {

/// A cast from the upper row, far from everybody's middle.
struct Shown final : BattleView {
    Shown(int unit, int slot) {
        Battle battle(recordOf({fmt::format("{}@1", unit)}, {"991@2,991@9"}), {}, *this);
        while (battle.round.getCurRound() < 1) battle.advance();
        battle.round.suspended = true;
        playOut(battle);
        // The first round may already have shown something. Emptying both lists here leaves only
        // what the one cast below adds.
        swings.clear();
        bursts.clear();
        for (qyHero* hero : battle.getAllHeros()) hero->curHp = hero->maxHp = 1e7;
        battle.getHeroOnSlot(ForceType::Left, 1)->skill(slot)->execSkill();
        playOut(battle);
    }
    void strikeDue(const qyHero&, BattleTime after) override { swings.push_back(after); }
    void missileAt(const qyBaseSkill& skill, CombatPos, CombatPos to, BattleTime) override {
        // A missile counts as a burst only if its skill has an effect for the target; ground
        // effects are all counted.
        if (skill.skillRecord->targetEffectId) bursts.push_back(to);
    }
    void groundEffect(const qyHero&, ForceType, CombatPos at, int, const Playback&) override {
        bursts.push_back(at);
    }

    std::vector<BattleTime> swings;
    std::vector<CombatPos> bursts;
};

}  // namespace

TEST(OddBlows, FallWhenTheFigureStrikes) {
    for (const auto& [unit, slot, frame] : {std::tuple{4108, 2, 42_f}, {2112, 2, 42_f}, {1005, 1, 59_f}})
        EXPECT_THAT(Shown(unit, slot).swings, testing::ElementsAre(frame)) << unit;
}

TEST(OddBlows, BurstOnTheGroundAmongTheEnemies) {
    // The enemies stand on slots 2 and 9, so a burst on slot 5 can't be mistaken for one on an
    // enemy's own place.
    const CombatPos midst = getCombatHeroPos(ForceType::Right, 5);
    for (const int unit : {902, 2004, 20003}) {
        const Shown shown(unit, 1);
        // Each also holds for an empty list, so a cast that shows no burst would pass without this
        // check.
        EXPECT_FALSE(shown.bursts.empty()) << unit;
        EXPECT_THAT(shown.bursts, testing::Each(midst)) << unit;
    }
}
