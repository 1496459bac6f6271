/*
 * Builds battles at random out of a seed, and judges whether a battle ended soundly.
 * `randomRecord` takes its choices from one dice in a fixed order or from the seed itself, so a
 * seed gives the same record again; a draw added in between changes what follows it. `EagerPlayer`
 * gives the orders a player would give while such a battle runs, and `endedByTheRules` looks at it
 * afterwards.
 */
#pragma once
#include "battle/Battle.h"
#include "battle/qyCombatTest.h"
#include "battle/skill/qySkillSystem.h"
#include "tables/common/qyDataConfig.h"

/// Loads the design tables once.
inline void loadTables() { static const qyDataConfig tables; }

/// With every skill, and ready to strike.
inline BattleInfo::God fullTreasure(int id) {
    BattleInfo::God god{.GodId = id, .Energy = 100, .Power = 300};
    // Skill ids follow from the treasure's: treasure 2 gets 201 to 209.
    for (int slot = 1; slot <= 9; ++slot) god.SkillList.push_back({slot, id * 100 + slot, 1, 0});
    return god;
}

/// Five units against five out of everybody who has a file, and now and then one who hasn't. Sometimes
/// another wave comes in, or a side brings some buffs along. Some units may be sure to come.
inline BattleInfo randomRecord(std::int64_t seed, std::span<const int> onTheLeft = {},
                               std::span<const int> onTheRight = {}) {
    // Must come first, as the units and buffs below are looked up in the tables.
    loadTables();
    BattleDice dice(seed);
    std::vector<int> units = qySkillSystem::getUnits();
    constexpr std::array kCommonFighters{991, 992, 993};
    units.push_back(kCommonFighters[static_cast<std::size_t>(dice.random(0, 2))]);
    const auto team = [&](std::span<const int> sure) {
        std::array<int, 9> slots{1, 2, 3, 4, 5, 6, 7, 8, 9};
        qyCombatTest::Team chosen;
        for (std::size_t i = 0; i < 5; ++i) {
            // Swaps in one of the slots not yet taken, so the five are all different. If the first
            // draw is index 6, slot 7 is taken and slot 1 moves there, to be drawn later perhaps.
            std::swap(slots[i], slots[static_cast<std::size_t>(dice.random(static_cast<int>(i), 8))]);
            // Drawn even if a sure unit takes the place, so that naming units doesn't shift the
            // later draws.
            const auto unit = static_cast<std::size_t>(dice.random(0, static_cast<int>(units.size()) - 1));
            chosen.push_back({i < sure.size() ? sure[i] : units[unit], slots[i], dice.random(1, 80)});
        }
        return chosen;
    };
    const auto someBuffs = [&] {
        const auto& all = g_BuffTable.records();
        std::vector<int> chosen(3);
        for (int& id : chosen) id = all[static_cast<std::size_t>(dice.random(0, std::ssize(all) - 1))].id;
        return chosen;
    };
    // Drawn in a statement of its own, because C++ doesn't fix the order in which the arguments of
    // a call are evaluated.
    const auto left = team(onTheLeft);
    BattleInfo record = qyCombatTest::createRecord(left, team(onTheRight), seed);
    if (seed % 4 == 0)
        record.EnemyFormation.push_back(
            qyCombatTest::createRecord({}, team(onTheRight), seed).EnemyFormation[0]);
    for (auto* side : {&record.SelfFormation, &record.EnemyFormation}) {
        side->front().BattleGod = fullTreasure(dice.random(0, 5));
        for (BattleInfo::Hero& hero : side->front().HeroList)
            hero.HeroBaseInfo.AwakeLevel = dice.random(0, 1);
    }
    if (seed % 10 == 2) {
        // Seeds 2 and 22 give a boss alone, 12 and 32 a boss with four others.
        record.EnemyFormation[0].HeroList.resize(seed % 20 == 2 ? 1 : 5);
        record.EnemyFormation[0].HeroList[0].HeroBaseInfo.Boss = 1;
    }
    if (seed % 5 == 0) record.SelfFormation[0].BuffList = someBuffs();
    if (seed % 6 == 0) record.EnemyFormation[0].BuffList = someBuffs();
    return record;
}

/// Somebody who taps every ring of a combo, and lets the treasure strike.
struct EagerPlayer final : BattleView {
    // Set this before the battle runs. It can't be given at the start, as the battle needs its
    // view to be built.
    Battle* battle = nullptr;

    void ringShown(const qyHero&, const qyHero&, BattleTime closes) override {
        battle->later(closes * 2 / 3, [this] { battle->order(BattleOrder::Kind::Tap); });
    }
    void turnBegan(const qyHero&) override {
        if (!battle->options.isPvP() && battle->leftPlayer.legend.isCanExec())
            battle->order(BattleOrder::Kind::Legend);
    }
};

inline bool endedByTheRules(const Battle& battle) {
    // One infinite or undefined number spoils the whole sum, so a single check covers all five.
    const auto isSound = [](const qyHero* hero) {
        return std::isfinite(hero->curHp + hero->maxHp + hero->curMp + hero->damageStat + hero->cureStat);
    };
    return battle.isFinished() && battle.lostCasts == 0 &&
           battle.round.getCurRound() <= battle.round.maxRound + 1 &&
           std::ranges::all_of(battle.getAllHeros(), isSound);
}
