#pragma once
#include <gmock/gmock.h>

#include "gamecore/battle/BattleLog.h"
#include "gamecore/battle/BattlePump.h"
#include "gamecore/skill/Skills.h"
#include "tests/battle/RandomBattle.h"

/// A battle to look into: units by slot, time by hand.
struct Fight {
    Fight(std::string_view left, std::string_view right, BattleOptions options = {}, std::int64_t seed = 1)
        : battle((loadTables(), qyCombatTest::createRecord(qyCombatTest::readTeam(left),
                                                           qyCombatTest::readTeam(right), seed)),
                 options, log) {}

    qyHero& left(int slot) { return *battle.getHeroOnSlot(ForceType::Left, slot); }
    qyHero& right(int slot) { return *battle.getHeroOnSlot(ForceType::Right, slot); }

    /// Takes the place of the skill that the unit has in that slot.
    template <class Skill>
    Skill& teach(qyHero& hero, int slot) {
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
        const auto rowOf = [](BattleDice dice) {
            std::array<int, 12> row{};
            for (int& value : row) value = dice.draw();
            return row;
        };
        const auto after = rowOf(battle.dice);
        for (int draws = 0; draws < 100; ++draws, before.draw()) {
            if (rowOf(before) == after) return draws;
        }
        return -1;
    }

    std::vector<std::string> lines;
    BattleLog log{[this](std::string_view line) { lines.emplace_back(line); }};
    Battle battle;
};

inline BattleOptions pvp() {
    BattleOptions options;
    options.combatType = COMBAT_TYPE_ARENA;
    return options;
}
