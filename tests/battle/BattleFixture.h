#pragma once
#include <gmock/gmock.h>

#include "battle/BattleLog.h"
#include "battle/BattlePump.h"
#include "battle/skill/Skills.h"
#include "tests/Warnings.h"
#include "tests/battle/CastTable.h"
#include "tests/battle/RandomBattle.h"

/// Teams as `./run battle` takes them; several of a side are its waves.
inline BattleInfo recordOf(std::vector<std::string_view> left, std::vector<std::string_view> right) {
    loadTables();
    const auto waveOf = [](std::string_view team) {
        return qyCombatTest::createRecord(qyCombatTest::readTeam(team), {}, 1).SelfFormation.front();
    };
    BattleInfo record;
    record.RandomSeed = 1;
    std::ranges::transform(left, std::back_inserter(record.SelfFormation), waveOf);
    std::ranges::transform(right, std::back_inserter(record.EnemyFormation), waveOf);
    return record;
}

/// Between these stand the rules that skills and buffs have for the damage.
constexpr HitPlace kBeforePassives{EHitStep::Zhuling, 1};
constexpr HitPlace kAfterPassives{EHitStep::DongBuff, 1000};

inline bool isSameRow(BattleDice one, BattleDice other) {
    for (int i = 0; i < 12; ++i) {
        if (one.draw() != other.draw()) return false;
    }
    return true;
}

/// A battle to look into: units by slot, time by hand.
struct Fight {
    explicit Fight(const BattleInfo& record, BattleOptions options = {}) : battle(record, options, log) {}
    Fight(std::string_view left, std::string_view right, BattleOptions options = {})
        : Fight(recordOf({left}, {right}), options) {}

    qyHero& left(int slot) { return *battle.getHeroOnSlot(ForceType::Left, slot); }
    qyHero& right(int slot) { return *battle.getHeroOnSlot(ForceType::Right, slot); }

    /// Takes the place of the skill that the unit has in that slot.
    template <class Skill>
    Skill& teach(qyHero& hero, int slot) {
        allowWarnings("invalid skill: attacker=");  // the plain unit has no such skill in the table
        auto skill = std::make_unique<Skill>();
        Skill& taught = *skill;
        qySkillSystem::teach(hero, taught, hero.getTemplateId() * 10 + slot);
        std::erase_if(hero.skillList, [&](const auto& old) { return old->skillSeqIndex == slot; });
        hero.skillList.push_back(std::move(skill));
        if (slot == 1) hero.bigSkill = &taught;
        return taught;
    }

    void runFor(BattleTime time) {
        for (const BattleTime end = battle.clock.tick() + time; battle.clock.tick() < end;) battle.advance();
    }
    template <class Test>
    bool runUntil(Test test) {
        for (int ticks = 0; ticks < 100000 && !battle.isFinished(); ++ticks) {
            if (test()) return true;
            battle.advance();
        }
        return false;
    }
    void runToRound(int round) {
        ASSERT_TRUE(runUntil([&] { return battle.round.getCurRound() >= round; }));
    }
    /// To the first round, in which nobody dies by accident.
    void begin(double hp = 1e7) {
        runToRound(1);
        for (qyHero* hero : battle.getAllHeros()) hero->maxHp = hero->curHp = hp;
    }
    /// The same, but only what the test starts happens, however long it takes.
    void beginQuietly(double hp = 1e7) {
        for (qyHero* hero : battle.getAllHeros()) hero->set(EStatus::Jiaoxie | EStatus::Canfei, true);
        battle.round.maxRound = 100000;
        begin(hp);
        lines.clear();
    }
    /// From now to the end of its steps.
    void cast(qyBaseSkill& skill, bool asCombo = false) {
        skill.execSkill(asCombo);
        ASSERT_TRUE(runUntil([&] { return !skill.isActioning() && !skill.hero->casting.busy(); }));
    }

    /// The lines of the log that begin so; `lines.clear()` forgets them.
    std::vector<std::string> said(std::string_view beginning) const {
        std::vector<std::string> found;
        std::ranges::copy_if(lines, std::back_inserter(found),
                             [&](const std::string& line) { return line.starts_with(beginning); });
        return found;
    }

    /// How many throws of the dice that costs.
    template <class Rule>
    int countDraws(Rule rule) {
        BattleDice before = battle.dice;
        rule();
        for (int draws = 0; draws < 100; ++draws, before.draw()) {
            if (isSameRow(before, battle.dice)) return draws;
        }
        return -1;
    }

    std::vector<std::string> lines;
    BattleLog log{[this](std::string_view line) { lines.emplace_back(line); }};
    Battle battle;
};

inline StatusSet only(EStatus status) { return status | status; }

/// Until nobody acts any more and every missile has landed.
inline void playOut(Battle& battle) {
    const auto isBusy = [&] {
        return battle.isAnyActing([](const qyBaseSkill&) { return true; }) ||
               std::ranges::any_of(battle.getAllHeros(),
                                   [](const qyHero* hero) { return hero->casting.busy(); });
    };
    constexpr int kLongestFlight = 30;
    for (int ticks = 0, quiet = 0; quiet < kLongestFlight && !battle.isFinished(); ++ticks) {
        ASSERT_LT(ticks, 3000) << "The casts never end.";
        battle.advance();
        quiet = isBusy() ? 0 : quiet + 1;
    }
}

/// The unit's attack begins, and nobody else's turn comes while it goes on.
inline void beginAttack(Fight& fight, qyHero& hero) {
    fight.battle.round.suspended = true;
    playOut(fight.battle);
    hero.curSkill = hero.skill(0);
    hero.curSkill->execSkill();
}

/// The unit's ultimate from now to its end.
inline void castUltimate(Fight& fight, qyHero& hero) {
    hero.curMp = hero.maxMp;
    ASSERT_TRUE(fight.runUntil([&] { return hero.checkAndExecBigSkill(); }));
    ASSERT_TRUE(fight.runUntil([&] { return !hero.bigSkill->isActioning(); }));
}
