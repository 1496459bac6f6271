/*
 * Plays seeded random battles and checks after each step that units which were hit or killed had
 * their passives asked. Listener puts an Ear among the skills of each unit as its wave enters. The
 * Ears note the answers, struck() notes the blows, and look() holds both against the battle's
 * clock.
 */
#include "tests/battle/BattleFixture.h"

// Whoever is hit or killed is asked for its answer, in battles of everybody against everybody.

namespace {

/// Sits in a unit and hears whether its passives are asked.
struct Ear final : qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    // Once heard, a death stays heard through later calls, until look() finds the unit alive
    // again.
    void action(Cast&) override { isDeathHeard |= hero->isDie(); }
    void onBeaten() override { hitSince = kNever; }
    bool isDeathHeard = false;
    BattleTime goneSince = kNever;
    BattleTime hitSince = kNever;
};

// Owns neither the battle nor the Ears: an Ear belongs to its unit's skill list, and the map keeps
// plain pointers for look() and struck().
struct Listener final : BattleView {
    Battle* battle = nullptr;
    std::map<const qyHero*, Ear*> ears;

    void waveEntered(ForceType side, int) override {
        for (qyHero* hero : battle->getHeros(side)) {
            auto ear = std::make_unique<Ear>();
            qySkillSystem::teach(*hero, *ear, hero->getTemplateId() * 10);
            // The pointer stays good after the move below, which hands over the Ear without
            // relocating it.
            ears[hero] = ear.get();
            hero->skillList.push_back(std::move(ear));
        }
    }
    void turnBegan(const qyHero&) override {
        if (!battle->options.isPvP() && battle->leftPlayer.legend.isCanExec())
            battle->order(BattleOrder::Kind::Legend);
    }
    void struck(const Hit& hit) override {
        const bool isBlow = hit.damage > 0 && !hit.isBurn;
        // The time of the first open blow is kept, so further blows don't put off the deadline.
        // Burns and hits without damage ask for no answer.
        if (Ear& ear = *ears.at(&hit.target); isBlow && ear.hitSince == kNever)
            ear.hitSince = battle->clock.now();
    }

    /// A cast asks when it ends, which may take a while.
    void look() {
        for (const qyHero* hero : battle->getAllHeros()) {
            const auto found = ears.find(hero);
            if (found == ears.end()) continue;
            Ear& ear = *found->second;
            const BattleTime now = battle->clock.tick();
            // The dead owe no answer to a blow. A unit that has risen forgets its last death, so
            // the next one must be heard anew.
            if (hero->isDie()) ear.hitSince = kNever;
            ear.isDeathHeard = ear.isDeathHeard && hero->isDie();
            const bool isLost = hero->isRealDied && !ear.isDeathHeard && !battle->isStruck(*hero);
            // Keeps the moment at which the loss was first seen, which works because kNever lies
            // later than the clock's times. Gone at 5 s, a unit fails the test once 6 s have
            // passed.
            ear.goneSince = isLost ? std::min(ear.goneSince, now) : kNever;
            EXPECT_FALSE(ear.goneSince != kNever && now - ear.goneSince > 1_s)
                << hero->describe() << " is gone without an answer, " << toSeconds(now) << " s";
            EXPECT_FALSE(ear.hitSince != kNever && !battle->isStruck(*hero) && now - ear.hitSince > 10_s)
                << hero->describe() << " never answered a blow, " << toSeconds(now) << " s";
        }
    }
};

}  // namespace

TEST(Answers, ComeFromEverybodyWhoIsHitOrKilled) {
    const char* wanted = std::getenv("RANDOM_BATTLES");
    // RANDOM_BATTLES sets how many seeds are played, 300 if it is unset.
    for (std::int64_t seed = 1; seed <= (wanted ? std::atoi(wanted) : 300); ++seed) {
        SCOPED_TRACE(seed);
        Listener view;
        Battle battle(randomRecord(seed), randomOptions(seed), view);
        // Has to be set before the first advance(), since the callbacks reach the units through
        // it.
        view.battle = &battle;
        while (!battle.isFinished() && !HasFailure()) {
            battle.advance();
            view.look();
        }
        ASSERT_FALSE(HasFailure());
    }
}
